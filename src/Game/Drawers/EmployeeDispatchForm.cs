/*
 * Puts together a trip: a team, the items to take along, and the start. The form keeps the chosen
 * ids, and its Show redraws the places, the cost, the start button and the item icons from them
 * after the team and item dialogs close. Tapping a place opens EmployeeSelectDialog, which works
 * on a choice of its own and hands the result back through Chosen. On start the figures in the
 * places give way to running ones, and StartCallback gets the ids only once these have left.
 * EmployeeSelectTeam and its icons serve both the form and the dialog; isSelect adds the minus
 * buttons.
 */
using Q8206.Locker;
using Q8206.OfficeTop;

namespace Q8206.Drawers;

/// <summary>The former form for a trip: ten people, four items to take along, and missions.</summary>
[NothingLeadsHere]
public sealed class EmployeeDispatchForm : DrawerPage
{
    public const int MaxItems = 4;

    readonly Recruits _recruits;
    readonly EmployeeSelectTeam _selectTeam;
    readonly ItemFrame[] _worldItemIcons;
    readonly Label _sumCostText;
    /// <summary>
    /// Ids in the order of their places. The list is swapped as a whole and not changed in place,
    /// so the dialog can be given it without a copy being made here.
    /// </summary>
    IReadOnlyList<int> _selectIds = [];

    public EmployeeDispatchForm(Recruits recruits, StageFacts stage) : base(ScriptLocalization.Office.Locker_SelectTransfer, Palette.Blue)
    {
        _recruits = recruits;
        var row = Body.Add(new FileRow(stage.Name, $"{stage.Number}  {stage.Level}") { Free = 150, Bounds = new(20, 18, 620, 118) });
        row.Icon("stamina", 470, 22, 52);
        row.Write($"{stage.Stamina}", new SKRect(530, 20, 590, 76), Lettering.Number with { Size = 34 });
        Body.Add(new EnemyTypeIcons(38, 42) { Position = new(28, 126) }).SetActiveEnemy(stage.EnemyTypes);
        Head(172, ScriptLocalization.Office.Status_TitleOrganization);
        // The tapped id is ignored: an empty place and a taken one both open the dialog for the
        // whole team.
        _selectTeam = Body.Add(new EmployeeSelectTeam(recruits, _ => SelectTeam().Forget()) { Position = new(24, 214) });
        Head(460, ScriptLocalization.Office.Locker_WorldItem);
        _worldItemIcons = SelectWorldItem.AddPlaces(Body, 24, 504);
        Body.Add(new TouchArea { Name = "Items", Bounds = new(24, 504, 616, 634) }).Tapped += () => SelectItems().Forget();
        var missions = Body.Add(new LabelButton(ScriptLocalization.Office.Locker_MissionButton)
        {
            Name = "Missions", Bounds = new(170, 672, 470, 758),
        });
        missions.SetClick(() => Director.I.Dialog.ShowDialog(new MissionDialog(), this));
        Body.Icon("funds", 520, 170, 42);
        _sumCostText = Body.Write("", new SKRect(568, 172, 616, 212), Lettering.Number with { Size = 28 });
        // Has to exist before Show runs at the end of the constructor, because Show sets IsEnable
        // on it. It is not added to Body here.
        StartButton = new(ScriptLocalization.Office.Locker_StartDispatch) { Name = "Start" };
        StartButton.SetClick(Start);
        SelectWorldItem.ForgetMissing();
        Show();
    }

    /// <summary>Starts the trip. Whoever makes the form has to add it to the page's buttons.</summary>
    public StampButton StartButton { get; }

    /// <summary>Called with the members' ids when all of them have run off the page.</summary>
    public Action<IReadOnlyList<int>>? StartCallback { get; init; }

    void Head(float y, string text) => Body.Write(text, new SKRect(28, y, 428, y + 40), new(26, FontWeight.Black) { Wraps = false });

    /// <summary>
    /// Run once by the constructor and again after either dialog, so everything that depends on the
    /// choice is set here. One member is enough to enable the start; the team need not be full.
    /// </summary>
    void Show()
    {
        _selectTeam.Show(_selectIds);
        _sumCostText.Text = string.Format(ScriptLocalization.Office.Locker_Cost, EmployeeSelectTeam.SumCost);
        StartButton.IsEnable = _selectIds.Count > 0;
        SelectWorldItem.Show(_recruits.Tables, _worldItemIcons, DataStore.Item.GetPrevWorldItem());
    }

    async Task SelectTeam()
    {
        var dialog = new EmployeeSelectDialog(_recruits, _selectIds);
        await Director.I.Dialog.ShowDialog(dialog, this);
        // Null means the dialog was closed without confirming, and the former team stays. A
        // confirmed empty choice is a list of length 0, not null, so it does clear the team and
        // disables the start button.
        _selectIds = dialog.Chosen ?? _selectIds;
        Show();
    }

    async Task Start()
    {
        // Comes before the await, so that a second tap cannot start the trip again while the
        // members are still running.
        StartButton.IsEnable = false;
        // Leave empties the places but does not touch _selectIds, which is why the callback can
        // still be given the full team.
        await _selectTeam.Leave();
        StartCallback?.Invoke(_selectIds);
    }

    /// <summary>
    /// The dialog's result is not read. Show takes the items from DataStore instead, so it is
    /// enough to call it when the dialog has closed, in whatever way that happened.
    /// </summary>
    async Task SelectItems()
    {
        await Director.I.Dialog.ShowDialog(new SelectWorldItem(_recruits.Tables), this);
        Show();
    }
}

/// <summary>The team's ten places in two rows, 592 × 234. Members run on the spot; holding one down opens his card.</summary>
[NothingLeadsHere]
public sealed class EmployeeSelectTeam : Node
{
    /// <summary>
    /// Also limits the dialog's choice and the automatic selection, so no more people can be picked
    /// there than there are places to show them.
    /// </summary>
    public const int Places = Define.MaxCharacterDispatch;

    /// <summary>What the team costs. That is nothing, whoever belongs to it.</summary>
    public const int SumCost = 0;

    /// <summary>
    /// Place i stands in column i % 5 and row i / 5. For i = 7 that is column 2, row 1, with its
    /// middle at (56 + 240, 56 + 122) = (296, 178).
    /// </summary>
    const int Across = 5;
    /// <summary>
    /// Away is an x within the team and lies beyond its width of 592. From the first column a
    /// runner covers 720 - 56 = 664 units in about 1.2 seconds, from the last one 184 units in
    /// about 0.3.
    /// </summary>
    const float Speed = 560, Away = 720;

    readonly HomeTables _tables;
    readonly EmployeeDispatchIcon[] _employeeIcons;

    /// <param name="touch">Called with the id of the employee whose place was tapped, or 0 for an empty place.</param>
    public EmployeeSelectTeam(Recruits recruits, Action<int> touch, bool isSelect = false)
    {
        _tables = recruits.Tables;
        _employeeIcons =
        [
            .. Enumerable.Range(0, Places).Select(i =>
            {
                var icon = Add(new EmployeeDispatchIcon(isSelect)
                {
                    Name = $"Place{i + 1}", Position = new(56 + i % Across * 120, 56 + i / Across * 122),
                });
                // The id is read at the moment of the tap, not when the icon is made, since Show
                // gives the places other employees later.
                icon.SetClick(() => touch(icon.EmployeeId));
                icon.RemoveSelectButton?.SetClick(() => touch(icon.EmployeeId));
                icon.SetLongPressCallback(() => ShowCard(recruits, icon.EmployeeId, this));
                return icon;
            }),
        ];
    }

    /// <summary>
    /// Fills the places in the order of the ids and clears those left over. Ids beyond the last
    /// place are not shown.
    /// </summary>
    public void Show(IEnumerable<int> ids)
    {
        var staff = DataStore.Character.GetCharacterList();
        // An id without an employee in the store is dropped and the others move up: with ids 7,
        // 99, 3 and no employee 99, the first two places show 7 and 3.
        var team = ids.Select(id => staff.Find(employee => employee.Id == id)).OfType<UserCharacterData>().ToArray();
        var status = new EmployeeStatus(_tables);
        foreach (var (i, icon) in _employeeIcons.Index())
        {
            var employee = team.ElementAtOrDefault(i);
            icon.Show(employee);
            icon.SetTypeIcon(employee is null ? EnemyType.None : status.RaceOf(employee));
        }
    }

    /// <summary>Lets all members run off the page to the right. Ends when the last one is gone.</summary>
    public Task Leave() => Task.WhenAll([.. _employeeIcons.Where(static icon => icon.EmployeeId > 0).Select(icon =>
    {
        // The runner is made before the icon is cleared, because clearing sets EmployeeId to 0.
        // Spreading the query into an array starts all runners together; with no place taken, the
        // task is complete at once.
        var runner = Add(new EmployeeSelectAnimation(icon.EmployeeId));
        icon.Show(null);
        return runner.SetMove(Speed, icon.Position + EmployeeDispatchIcon.Feet, Away);
    })]);

    /// <summary>Opens an employee's card; does nothing for id 0.</summary>
    internal static void ShowCard(Recruits recruits, int employee, Node owner)
    {
        if (employee > 0)
            Director.I.Dialog.ShowDialog(new EmployeeDialog(recruits, employee), owner).Forget();
    }
}

/// <summary>An employee who runs to the left or to the right, and is hidden when he has arrived.</summary>
[NothingLeadsHere]
public sealed class EmployeeSelectAnimation : Node
{
    /// <summary>
    /// Stays hidden until SetMove gives it a place to start from.
    /// </summary>
    public EmployeeSelectAnimation(int employeeId)
    {
        IsActive = false;
        Add(new ScreenFigure(employeeId, Define.AnimRun) { Scale = new(EmployeeDispatchIcon.FigureScale) });
    }

    /// <summary>Ends when he has arrived.</summary>
    /// <param name="speed">In units a second.</param>
    public async Task SetMove(float speed, Vector2 start, float target)
    {
        Position = start;
        // With no distance to cover he stays hidden and the task ends at once. Going on would give
        // a horizontal scale of 0, since the sign of 0 is 0.
        IsActive = start.X != target;
        if (!IsActive)
            return;
        // 1 on the way to the right and -1 on the way to the left, which mirrors the figure.
        Scale = new(MathF.Sign(target - start.X), 1);
        // Distance over speed gives the seconds, and linear easing keeps the speed even all the
        // way: 280 units at 560 take half a second.
        await Tween.MoveX(this, target, MathF.Abs(target - start.X) / speed).Ease(Ease.Linear).Unscaled().End;
        IsActive = false;
    }
}

/// <summary>A place in the team, 112 × 112.</summary>
[NothingLeadsHere]
public sealed class EmployeeDispatchIcon : SheetButton
{
    /// <summary>
    /// Shared with EmployeeSelectAnimation, so that a member keeps his size when he leaves his
    /// place and runs off.
    /// </summary>
    public const float FigureScale = .4f;

    /// <summary>The point where a figure's feet stand, from the middle of the place.</summary>
    public static readonly Vector2 Feet = new(0, 28);

    readonly Label _levelText;
    readonly Image _enemyTypeIcon;
    /// <summary>
    /// Null while the place is empty. It belongs to EmployeeId, and both change together in Show.
    /// </summary>
    ScreenFigure? _employeeAnimation;

    /// <param name="isSelect">Whether there is a button that takes him out of the team.</param>
    public EmployeeDispatchIcon(bool isSelect) : base(new(112))
    {
        IsSe = IsCover = false;
        _levelText = Sheet.Write("", new SKRect(4, 84, 108, 110), Lettering.Word with { Size = 20 });
        _enemyTypeIcon = Sheet.Icon("race-slime", 2, 2, 34);
        if (isSelect)
            RemoveSelectButton = Sheet.Add(new MinusButton(103, 8) { IsSe = false });
    }

    /// <summary>0 while the place is empty.</summary>
    public int EmployeeId { get; private set; }

    public MinusButton? RemoveSelectButton { get; }

    /// <summary>
    /// The level is written each time, since it can change while the employee stays the same. The
    /// figure is rebuilt only for another id, so redrawing the team does not restart those who are
    /// already running.
    /// </summary>
    internal void Show(UserCharacterData? employee)
    {
        _levelText.Text = employee is null
            ? ScriptLocalization.Office.Employee_LevelReset
            : employee.Level >= Define.CharacterMaxLevel ? ScriptLocalization.Office.Employee_LevelMax
            : string.Format(ScriptLocalization.Office.Employee_Level, employee.Level);
        RemoveSelectButton?.IsActive = employee is not null;
        if (EmployeeId == (employee?.Id ?? 0))
            return;
        _employeeAnimation?.Destroy();
        EmployeeId = employee?.Id ?? 0;
        _employeeAnimation = employee is null ? null : new(employee.Id, Define.AnimRun)
        {
            Position = new Vector2(56) + Feet, Scale = new(FigureScale),
        };
        // Goes in as the first child, ahead of the level, the race icon and the minus button that
        // the constructor added.
        if (_employeeAnimation is not null)
            Sheet.Insert(_employeeAnimation, 0);
    }

    /// <summary>Shows the race against which he is strong.</summary>
    public void SetTypeIcon(EnemyType type) => EnemyTypeIcons.Show(_enemyTypeIcon, type);

    protected override void DrawSheet(Sketch sketch, SKRect box) => sketch.Box(box, 12, Palette.PaperShade);
}

/// <summary>Chooses the team: its ten places above, all employees below.</summary>
[NothingLeadsHere]
public sealed class EmployeeSelectDialog : DialogBase
{
    readonly Teams _teams;
    /// <summary>
    /// The dialog's working choice, which begins with the ids passed in. The caller learns of
    /// changes only through Chosen, so closing without confirming discards them.
    /// </summary>
    readonly Choice _current;
    readonly EmployeeSelectTeam _selectTeam;
    readonly OrganizationScroll _employeeDispatchScroll;

    public EmployeeSelectDialog(Recruits recruits, IReadOnlyList<int> ids)
        : base(new DialogCard(new(11, 110, 629, 1060), ScriptLocalization.Office.Locker_SelectList, tape: Palette.Blue))
    {
        (_teams, _current) = (new(recruits.Tables), new(EmployeeSelectTeam.Places, ids));
        _selectTeam = Card.Add(new EmployeeSelectTeam(recruits, Select, isSelect: true) { Position = new(17, 56) });
        _employeeDispatchScroll = Card.Add(new OrganizationScroll
        {
            Bounds = new(2, 304, 616, 838), SelectButtonCallback = Select,
            SelectLongPressCallback = id => EmployeeSelectTeam.ShowCard(recruits, id, this),
        });
        Card.Add(new LabelButton(ScriptLocalization.Office.Locker_WorldItemReset) { Name = "Reset", Bounds = new(20, 848, 204, 936) }).SetClick(() =>
        {
            _current.Set([]);
            Show();
        });
        var auto = Card.Add(new LabelButton(ScriptLocalization.Office.Locker_AutoSelect) { Name = "Auto", Bounds = new(216, 848, 400, 936) });
        auto.BackImage.Icon = "auto";
        auto.SetClick(AutoSelect);
        Card.Add(new StampButton(ScriptLocalization.Office.Worker_Select) { Name = "Confirm", Bounds = new(412, 848, 596, 936) }).SetClick(() =>
        {
            // Set before closing, because the form reads Chosen as soon as its wait for the dialog
            // ends.
            Chosen = _current.Ids;
            CloseDialog();
        });
        // Fills the list for the first time. Later changes go through Show, which calls
        // UpdateSelect for the rows instead.
        _employeeDispatchScroll.UpdateData(Rows());
        _selectTeam.Show(_current.Ids);
    }

    /// <summary>Null when it was closed without a choice.</summary>
    public IReadOnlyList<int>? Chosen { get; private set; }

    /// <summary>
    /// Serves taps on the places, their minus buttons and the list. Id 0 is an empty place; when
    /// Change returns false there is neither a sound nor a redraw. Looking the id up after the
    /// change tells whether he has joined or left.
    /// </summary>
    void Select(int id)
    {
        if (id == 0 || !_current.Change(id))
            return;
        Director.I.Sound.PlaySe(_current.Ids.Contains(id) ? SeDefine.SelectIcon : SeDefine.RemoveIcon);
        Show();
    }

    async Task AutoSelect()
    {
        var dialog = new AutoSelectDialog();
        await Director.I.Dialog.ShowDialog(dialog, this);
        if (dialog.Chosen is OfficeTop.AutoSelect.None)
            return;
        // Replaces the whole choice, including members picked by hand.
        _current.Set(_teams.Best(dialog.Chosen, EmployeeSelectTeam.Places));
        Show();
    }

    void Show()
    {
        _selectTeam.Show(_current.Ids);
        _employeeDispatchScroll.UpdateSelect(Rows());
    }

    /// <summary>
    /// IndexOf gives -1 for somebody who is not chosen, so the number becomes 0, and chosen ones
    /// count from 1. With ids 7, 3 chosen, employee 3 gets 2 and employee 9 gets 0.
    /// </summary>
    List<OrganizationSelectData> Rows() =>
    [
        .. OrganizationSelectData.Of(_teams, -1).Select(row => row with
        {
            SelectNumber = _current.Ids.ToList().IndexOf(row.Id) + 1, Race = _teams.RaceOf(row.Id),
        }),
    ];
}
