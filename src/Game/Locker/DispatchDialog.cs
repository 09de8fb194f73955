using Q8206.OfficeTop;

namespace Q8206.Locker;

/// <summary>The dialog that starts a trip: the stage above, the team in the middle, the red start button below.</summary>
public sealed class DispatchDialog : PageDialog
{
    /// <summary>The same picture of the land, so many times side by side, fills the widest window.</summary>
    const int Views = 5;
    const float ViewWidth = 896, ViewHeight = 330, NumberLeft = 164, NameRight = 486, PagerTop = 318;

    readonly HomeTables _tables;
    readonly DispatchStart _start;
    readonly Image[] _views;
    readonly Drawn _ground;
    readonly Label _stageNumberText, _transferNameText, _recommendedLevelText;
    readonly Node _ticket, _clearImage, _hint;
    readonly EnemyTypeIcons _enemyTypes;
    readonly TeamPager _pager;
    readonly Teams _teams;
    readonly CommonButton _dispatchButton;
    readonly Pill _stamina;
    StageFacts _stage;
    (int, int, bool) _written;
    TaskCompletionSource<IReadOnlyList<int>?> _answer = new();

    public DispatchDialog(HomeTables tables, DispatchStart start) : base(new Drawn())
    {
        (_tables, _start, _stage, _teams) = (tables, start, new(tables, 1, 1), new(tables));
        _ground = new(DrawPaper) { Name = "Paper" };
        _ground.Fill();
        Card.Insert(_ground, 0);
        _views = [.. Enumerable.Range(0, Views).Select(_ => Page.Add(new Image { Pivot = new(.5f, 0), Size = new(ViewWidth, ViewHeight) }))];

        _ticket = Page.Add(new Node { Name = "Ticket" });
        _ticket.Add(new Panel(PanelKind.Ticket, Palette.Card, drop: 7) { Bounds = new(136, 92, 504, 292) });
        _ticket.Add(new TitleTape(320, 92, ScriptLocalization.Office.Locker_DispatchParty, Palette.Blue, -1, 28, 220, room: 260));
        _stageNumberText = _ticket.Write("", new SKRect(NumberLeft, 128, 240, 172), Lettering.Number with { Size = 34 });
        _transferNameText = _ticket.Write("", new SKRect(240, 128, NameRight, 172), new(32, FontWeight.Black) { Wraps = false });
        _recommendedLevelText = _ticket.Write("", new SKRect(164, 178, 390, 216), new(25) { Wraps = false });
        _clearImage = _ticket.Add(new ClearedMark(460, 204, 28));
        _enemyTypes = _ticket.Add(new EnemyTypeIcons(36, 41) { Position = new(158, 234) });
        Page.Add(new CloseButton(592, 52, 34)).SetClick(() => CloseDialog());

        _pager = Page.Add(new TeamPager(isViewMinusIcon: false) { Changed = UpdateEnableDispatchButton });
        _hint = _pager.Add(new Node { Name = "Hint", Position = new(0, -PagerTop) });
        _hint.Add(new Bubble(ScriptLocalization.Office.Locker_SelectMember, BubbleTail.Down, .12f, size: 26) { Bounds = new(110, 690, 530, 770) });

        var foot = Page.Add(new Node { Name = "Foot", Size = new(Canvas.Least.X, 248), Anchor = new(0, 1), Position = new(0, -248) });
        StatusUpButton = foot.Add(new IconButton("team", ScriptLocalization.Office.Locker_ChangeParty) { Name = "Staff", Bounds = new(18, 18, 222, 176) });
        StatusUpButton.BackImage.FontSize = 27;
        _dispatchButton = foot.Add(new StampButton("") { Name = "Go", Bounds = new(238, 0, 622, 176) });
        (_dispatchButton.BackImage.FontSize, _dispatchButton.BackImage.PriceIcon) = (56, "stamina");
        _dispatchButton.SetClick(BeginTrip);
        _stamina = foot.Add(new Pill("stamina", "") { HasPlus = true, Bounds = new(330, 186, 530, 230) });
        _stamina.Plus!.SetClick(() => RecoverStamina?.Invoke());
    }

    public CommonButton StatusUpButton { get; }

    /// <summary>Called to offer a refill of stamina.</summary>
    public Action? RecoverStamina { get; init; }

    /// <summary>
    /// Opens the form for a stage, and answers with the members of the team that departs. Their trip has been stored by then, and the form is only
    /// beginning to close. Null when the player closes it.
    /// </summary>
    public Task<IReadOnlyList<int>?> Ask(int worldId, int stageId)
    {
        _answer = new();
        SetTitleInfo(worldId, stageId);
        OpenDialog();
        return _answer.Task.WaitAsync(Gone);
    }

    /// <summary>Fills the form for a stage.</summary>
    void SetTitleInfo(int worldId, int stageId)
    {
        _stage = new(_tables, worldId, stageId);
        // On a wide window the same picture continues on both sides. It is not mirrored there, since that would mirror the writing on its signs.
        foreach (var view in _views)
            view.Show($"form/{worldId}/view");
        _ground.Redraw();
        (_stageNumberText.Text, _transferNameText.Text, _recommendedLevelText.Text) = (_stage.Number, _stage.Name, _stage.Level);
        float nameLeft = NumberLeft + _stageNumberText.Measure().X + 14;
        _transferNameText.Bounds = _transferNameText.Bounds with { Left = nameLeft };
        _clearImage.IsActive = Unlocks.IsCleared(worldId, stageId);
        _enemyTypes.SetActiveEnemy(_stage.EnemyTypes);
        UpdateData();
    }

    /// <summary>To be called when people or teams may have changed.</summary>
    public void UpdateData()
    {
        _teams.Update();
        _pager.UpdateGroup(_teams);
    }

    /// <summary>Without enough stamina the button looks grey. It can be pressed all the same, and then offers a refill.</summary>
    void UpdateEnableDispatchButton()
    {
        var common = Director.I.Common;
        bool isEmpty = _teams.IsEmpty(_pager.Index), canAfford = _start.CanAfford(_stage.Stamina);
        _written = (common.Stamina, common.MaxStamina, common.IsSkipStamina);
        _hint.IsActive = isEmpty;
        _recommendedLevelText.Colour = !isEmpty && _stage.IsAbove(_teams.Level(_pager.Index)) ? Palette.Red : Palette.Ink;
        _dispatchButton.IsEnable = !isEmpty;
        _dispatchButton.SetSE(canAfford ? SeDefine.ButtonOKBig : SeDefine.ButtonOKSmall);
        _dispatchButton.Text = canAfford ? ScriptLocalization.Office.Locker_StartDispatch : ScriptLocalization.Office.Locker_UseAp;
        _dispatchButton.BackImage.IsGrey = isEmpty || !canAfford;
        _dispatchButton.BackImage.Price = common.IsSkipStamina ? ScriptLocalization.Office.Locker_StaminaInfinity : $"−{_stage.Stamina}";
        _stamina.Text = common.IsSkipStamina ? ScriptLocalization.Common.Header_StaminaInfinity
            : string.Format(ScriptLocalization.Common.List_Count, common.Stamina, common.MaxStamina);
        _stamina.Plus!.IsActive = !common.IsSkipStamina;
    }

    protected override void OnUpdate()
    {
        var common = Director.I.Common;
        if (_written != (common.Stamina, common.MaxStamina, common.IsSkipStamina))
            UpdateEnableDispatchButton();
    }

    /// <summary>Begins the trip, or tells the player what is missing for it.</summary>
    async Task BeginTrip()
    {
        var director = Director.I;
        // A trip can only begin when the server's time is known.
        if (!director.Time.IsInitTime && !(await director.Time.UpdateServerTime(isBackGround: false) && director.Time.IsInitTime && IsShown))
            return;
        if (director.Common.MaxStamina < _stage.Stamina)
            director.Dialog.Refuse(ScriptLocalization.Office.Locker_UseAp, ScriptLocalization.Office.Locker_MaxStaminaNotEnough);
        else if (!_start.CanAfford(_stage.Stamina))
            RecoverStamina?.Invoke();
        else if (_start.Begin(_stage.World, _stage.Stage, _pager.Index, out bool isFirst))
        {
            // The trip is paid and stored by now: the team departs whatever else may fail.
            _answer.TrySetResult([.. _teams.Members(_pager.Index).Select(static employee => employee.Id)]);
            CloseDialog();
            if (isFirst)
                director.Tracking.TrackEventFirstPlayAnalytics(_stage.World, _stage.Stage);
        }
    }

    public override void CloseDialog()
    {
        _answer.TrySetResult(null); // unless a team has departed
        base.CloseDialog();
    }

    /// <summary>On a tall window the picture of the land gets larger, and the stage's ticket and the team are spread out below it.</summary>
    protected override void OnArrange()
    {
        float more = Math.Max(0, Page.Height - Canvas.Least.Y), scale = 1 + more * .45f / ViewHeight;
        foreach (var (i, view) in _views.Index())
            (view.Position, view.Scale) = (new(Canvas.Least.X / 2 + (i - Views / 2) * ViewWidth * scale, 0), new(scale));
        _ticket.Y = more * .22f;
        _pager.Y = PagerTop + more * .62f;
    }

    void DrawPaper(Sketch sketch, SKRect box)
    {
        var paper = Accent.PaperOf(_stage.World);
        box.Bottom += Below;
        sketch.Box(box, 0, paper);
        for (float y = 340; y < box.Bottom; y += 40)
            sketch.Line(0, y, box.Right, y, Palette.Tint(paper, .5f), 3);
    }
}
