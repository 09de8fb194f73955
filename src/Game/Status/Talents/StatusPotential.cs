namespace Q8206.OfficeTop;

/// <summary>The page of talents, which help the whole company. There are five at a time, and new ones can be drawn for points.</summary>
public sealed class StatusPotential : Node
{
    const float PointTime = 0.35f, FootHeight = 320;

    readonly Talents _talents;
    readonly TalentPager _pager;
    readonly MoneyCounter _points;
    readonly CommonButton _changeButton, _autoChangeButton;
    readonly ScreenFigure _law;

    public StatusPotential(HomeTables tables)
    {
        Fill();
        _talents = new(tables);
        _pager = Add(new TalentPager(_talents) { Changed = UpdateUsePoint, LockCallback = UpdateUsePoint });
        var foot = Add(new Node { Name = "Foot", Size = new(Canvas.Least.X, FootHeight), Anchor = new(0, 1), Position = new(0, -FootHeight) });
        _law = foot.Add(new ScreenFigure(7) { Position = new(96, 220), Scale = new(.93f) });
        foot.Add(new Bubble(ScreenWord.Home.ArticleFive, BubbleTail.Left, .6f) { Bounds = new(176, 16, 618, 84) });
        var points = foot.Add(new Pill("talent", "") { Bounds = new(188, 100, 390, 150) });
        _points = new(this, points.Label, ScriptLocalization.Common.Header_BlackMoney, Define.MaxPotentialPoint);
        foot.Add(new LabelButton(ScriptLocalization.Office.Status_PotentialProvisionRatio) { Bounds = new(404, 94, 618, 158) })
            .SetClick(() => Director.I.Dialog.ShowDialog(new PotentialProvisionRatioDialog(tables), this));
        _autoChangeButton = foot.Add(new NoteButton(ScriptLocalization.Office.Status_PotentialChangeAutoButton) { Name = "Auto", Bounds = new(176, 174, 390, 280) });
        _autoChangeButton.BackImage.Icon = "auto";
        _autoChangeButton.SetClick(ChangeAutoPotential);
        _changeButton = foot.Add(new StampButton(ScriptLocalization.Office.Status_PotentialChangeButton) { Name = "Reroll", Bounds = new(402, 174, 622, 280) });
        _changeButton.BackImage.PriceIcon = "talent";
        _changeButton.SetClick(ChangePotential);
    }

    protected override void OnArrange() => _pager.Spread(Height - FootHeight);

    /// <summary>To be called when the points may have changed elsewhere.</summary>
    public void UpdatePotential()
    {
        _points.Set(DataStore.User.GetPotentialPoint());
        _pager.ShowSets();
        Cheer(false);
    }

    void UpdateUsePoint()
    {
        var price = _talents.PriceOf(_pager.Index);
        _changeButton.BackImage.Price = price is null ? ScriptLocalization.Office.Status_PotentialMinus : $"{price}";
        _changeButton.BackImage.PriceColour = price > DataStore.User.GetPotentialPoint() ? Palette.Red : null;
        _changeButton.IsEnable = _autoChangeButton.IsEnable = _talents.CanDraw(_pager.Index);
    }

    void Cheer(bool isHappy) => _law.Turn(isHappy ? "Cheer_Front" : "Idle_Front", isHappy ? "happy" : "");

    async Task ChangePotential()
    {
        if (!await MayGo())
            return;
        _talents.Begin();
        if (!Draw())
            Director.I.Sound.PlaySe(SeDefine.ButtonOKBig);
    }

    /// <summary>Asks before a draw that would replace a rare talent. True when there is none, or when the player agrees.</summary>
    Task<bool> MayGo() => _talents.RareAtStake(_pager.Index) is not { } rare ? Task.FromResult(true)
        : Director.I.Dialog.Ask(this, ScriptLocalization.Office.Status_PotentialChangeButton,
            string.Format(ScreenWord.Home.RareGoes, PotentialItem.NameOf(rare), PotentialItem.ValueOf(rare)), ScriptLocalization.Common.Button_No);

    /// <summary>Draws once. True when something rare has come, or when no further draw is possible.</summary>
    bool Draw()
    {
        long before = DataStore.User.GetPotentialPoint();
        int best = _talents.Draw(_pager.Index);
        if (best == 0)
            return true;
        _points.Count(before, DataStore.User.GetPotentialPoint(), PointTime);
        _pager.ShowDrawn();
        UpdateUsePoint();
        bool isRare = best >= Talents.RareFrom;
        Cheer(isRare);
        return isRare;
    }

    async Task ChangeAutoPotential()
    {
        if (!await MayGo() || !await Director.I.Dialog.Ask(this, ScriptLocalization.Office.Status_PotentialChangeAutoButton,
            ScriptLocalization.Office.Status_PotentialChangeAutoText + "\n"
                + string.Format(ScreenWord.Home.RollsItTakes, _talents.RollsForRare(_pager.Index), _talents.RollsLeft(_pager.Index)),
            ScriptLocalization.Common.Button_No, yes: SeDefine.ButtonOKBig))
        {
            return;
        }
        _talents.Begin();
        await Director.I.Dialog.ShowDialog(new PotentialRunDialog(Draw), this);
    }
}

/// <summary>Draws again and again, twenty times a second, until something rare comes, the points run out, or the player stops it.</summary>
public sealed class PotentialRunDialog : DialogBase
{
    const float Interval = 0.05f, Softly = 0.4f;

    readonly Func<bool> _draw;
    Routine? _draws;

    /// <param name="draw">Draws once, and answers whether to stop.</param>
    public PotentialRunDialog(Func<bool> draw) : base(new DialogCard(new(160, 848, 626, 996), "", close: false), 0)
    {
        _draw = draw;
        // It covers the buttons with which it was opened, so that the talents above can be watched.
        (Card.Anchor, Card.Position) = (new(.5f, 1), Card.Position - new Vector2(0, Canvas.Least.Y / 2));
        Card.Icon("auto", 24, 24, 100);
        Card.Add(new StampButton(ScriptLocalization.Office.Status_PotentialChangeStopButton) { Name = "Stop", Bounds = new(144, 26, 442, 118) })
            .SetClick(() => CloseDialog());
        SetOpenAction(() => _draws = Run(Draws()));
    }

    IEnumerator<Wait> Draws()
    {
        while (!_draw())
        {
            Director.I.Sound.PlaySe(SeDefine.IndicateGachaNormalIcon)?.Fade(0, Softly, 0);
            yield return Wait.UnscaledSeconds(Interval);
        }
        CloseDialog();
    }

    public override void CloseDialog()
    {
        _draws?.Stop();
        base.CloseDialog();
    }
}
