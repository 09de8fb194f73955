namespace Q8206.OfficeTop;

/// <summary>
/// The folder in which the company gets stronger between trips, with a page each for employees, teams, relics and talents. The pages exist only while
/// it is open, since their portraits take more memory than the office itself. It remembers what was open last.
/// </summary>
public sealed class StatusDialog : PageDialog
{
    public enum State { None, Organization, Employee, Treasure, Potential }

    const float TabTime = 0.15f, TabHeight = 124, TabLeft = 36, ThingSize = 128;

    /// <summary>Other things on the table, which can be seen beside the folder on a wide window.</summary>
    static readonly (string Icon, float X, float Y, float Turn)[] Things =
    [
        ("stamina", -520, -350, -8), ("document", -760, 20, -14), ("attack", -690, 70, 30), ("seal", -470, 330, 6), ("calendar", -1060, -210, 9),
        ("copy", 560, -300, 12), ("photo", 800, -60, -7), ("key", 500, 160, 40), ("search", 700, 370, -20), ("mail", 1080, 240, 14),
    ];

    /// <summary>
    /// Pages that are unlocked by clearing a stage, and how Norma announces them. Stages that are cleared later unlock them on the next screen.
    /// </summary>
    static (State State, int World, int Stage, OpenContent Content, string News)[] LaterPages =>
    [
        (State.Treasure, Define.TreasureOpenWorld, Define.TreasureOpenStage, OpenContent.HiddenTreasure, ScriptLocalization.Common.OpenContents_2),
        (State.Potential, Define.PotentialOpenWorld, Define.PotentialOpenStage, OpenContent.Potential, ScriptLocalization.Common.OpenContents_3),
    ];

    readonly HomeTables _tables;
    readonly StatusTabButton[] _tabButtons;
    readonly PaperNode _sheet;
    readonly CloseButton _closeButton;

    /// <summary>Each page with an action that updates it from the save, since other pages and screens may have changed that.</summary>
    readonly Dictionary<State, (Node Page, Action Update)> _pages = [];
    StatusTreasure _treasure = null!;
    StatusTabButton _chosen;
    int _lastFile, _lastRarity;

    /// <param name="tables">All tables of the company, loaded.</param>
    public StatusDialog(HomeTables tables) : base(new Drawn(DrawTable))
    {
        _tables = tables;
        foreach (var (icon, x, y, turn) in Things)
            Card.Insert(new Image($"ui/icon/{icon}") { Size = new(ThingSize), Pivot = new(.5f), Anchor = new(.5f), Position = new(x, y), Rotation = turn }, 0);
        _sheet = Page.Add(new PaperNode(DrawSheet) { Anchors = (new(0, 0), new(1, 1)), Size = new(0, -TabHeight) });
        _tabButtons =
        [
            Tab(State.Employee, "staff", ScriptLocalization.Office.Status_TitleEmployee, Palette.Mix(Palette.Green, Palette.Mint, .7f)),
            Tab(State.Organization, "team", ScriptLocalization.Office.Status_TitleOrganization, Palette.Mix(Palette.Blue, Palette.Sky, .75f)),
            Tab(State.Treasure, "relic", ScriptLocalization.Office.Status_TitleTreasure, Palette.Lilac),
            Tab(State.Potential, "talent", ScriptLocalization.Office.Status_TitlePotential, Palette.Mix(Palette.Yellow, Palette.Manila, .35f)),
        ];
        foreach (var (state, world, stage, _, _) in LaterPages)
            if (!Unlocks.IsCleared(world, stage))
                Find(state).SetLock(world, stage);
        _closeButton = Page.Add(new CloseButton(0, 0, 29) { Anchor = new(0, 1) });
        _closeButton.SetClick(() => CloseDialog());
        _chosen = Find(DataStore.Scenario.IsTutorial ? State.Organization : State.Employee);
    }

    void AddPages()
    {
        Organization = _sheet.Add(new StatusOrganization(_tables)
        {
            ChangeEmployeeCallback = id =>
            {
                Employee.ChangeCurrentId(id);
                ChangeState(State.Employee, isTabAnime: true);
                Director.I.Sound.PlaySe(SeDefine.ButtonOKSmall);
            },
        });
        Employee = _sheet.Add(new StatusEmployee(_tables, _lastFile));
        _treasure = _sheet.Add(new StatusTreasure(_tables, _lastRarity));
        var talents = _sheet.Add(new StatusPotential(_tables));
        _pages[State.Organization] = (Organization, Organization.UpdateOrganization);
        _pages[State.Employee] = (Employee, Employee.UpdateData);
        _pages[State.Treasure] = (_treasure, _treasure.UpdateTreasure);
        _pages[State.Potential] = (talents, talents.UpdatePotential);
    }

    public IReadOnlyList<StatusTabButton> TabButtons => _tabButtons;

    /// <summary>The pages exist only while the folder is open.</summary>
    public StatusOrganization Organization { get; private set; } = null!;
    public StatusEmployee Employee { get; private set; } = null!;

    /// <summary>Run when it begins to open, and to close.</summary>
    public Action? StartBeginningCallback { get; init; }
    public Action? CloseStartCallback { get; init; }

    StatusTabButton Tab(State state, string icon, string text, SKColor paper) => Page.Add(new StatusTabButton(state, icon, text, paper)
    {
        Anchor = new(0, 1), Position = new(0, -TabHeight), ButtonCallback = () => Choose(state),
    });

    StatusTabButton Find(State state) => Array.Find(_tabButtons, tab => tab.State == state)!;

    void Choose(State state)
    {
        var tab = Find(state);
        if (!tab.IsLock)
        {
            ChangeState(state, isTabAnime: true);
            return;
        }
        var (_, world, stage, _, _) = Array.Find(LaterPages, page => page.State == state);
        Director.I.Dialog.OpenDialog(ScriptLocalization.Office.Status_LockDialogTitle,
            string.Format(ScriptLocalization.Office.Status_LockDialogBody, tab.Title, world, stage));
    }

    /// <summary>Turns to a page.</summary>
    public void ChangeState(State state, bool isTabAnime)
    {
        _chosen = Find(state);
        foreach (var (other, (page, _)) in _pages)
            page.IsActive = other == state;
        if (IsShown)
            _pages[state].Update();
        foreach (var tab in _tabButtons)
        {
            if (isTabAnime)
                tab.ChangeSizeButton(tab == _chosen, TabTime);
            else
                tab.ChangeSize(tab == _chosen);
        }
        _chosen.ToFront();
        _closeButton.ToFront();
        _sheet.Redraw();
        PlaceTabs();
    }

    protected override void OnUpdate() => PlaceTabs();

    /// <summary>
    /// Places the tabs side by side, whatever their present widths. When they do not move any more, the chosen one has the close button on it.
    /// </summary>
    void PlaceTabs()
    {
        float left = TabLeft;
        foreach (var tab in _tabButtons)
        {
            tab.X = left;
            left += tab.Width + 1;
        }
        _closeButton.IsActive = !_chosen.IsChanging;
        _closeButton.Position = new(_chosen.X + StatusTabButton.SelectScale.X / 2, _chosen.Y + 80);
    }

    public override void OpenDialog()
    {
        StartBeginningCallback?.Invoke();
        if (!IsActive)
            AddPages();
        base.OpenDialog();
        ChangeState(_chosen.State, isTabAnime: false);
    }

    protected override void OnClosed()
    {
        if (IsActive)
            return; // the close action has opened it again
        (_lastFile, _lastRarity) = (Employee.CurrentId, _treasure.Rarity);
        _sheet.DestroyChildren();
        _pages.Clear();
        (Organization, Employee, _treasure) = (null!, null!, null!);
        FreedMemory.CollectAside();
    }

    protected override void OnOpened() => OpenContents().Forget();

    /// <summary>Lets Norma announce pages that have been unlocked, once each.</summary>
    async Task OpenContents()
    {
        List<(OpenContent, string)> untold = [.. from page in LaterPages
            where !Find(page.State).IsLock && !DataStore.User.GetOpenContent(page.Content)
            select (page.Content, page.News)];
        if (untold.Count > 0)
            await Director.I.Dialog.ShowDialog(new DevilDialog(untold), this);
    }

    public override void CloseDialog()
    {
        if (IsActive)
            CloseStartCallback?.Invoke();
        base.CloseDialog();
    }

    static void DrawTable(Sketch sketch, SKRect box)
    {
        box.Bottom += Below;
        sketch.Box(box, 0, Palette.Shade(Palette.Bark, .1f));
        for (float y = box.Bottom - 2; y > 0; y -= 26)
            sketch.Line(0, y, box.Right, y + 3, Palette.Shade(Palette.Bark, .22f), 4);
    }

    void DrawSheet(Sketch sketch, SKRect box)
    {
        var paper = _chosen.Paper;
        sketch.Piece(new SKRect(-12, -12, box.Right + 12, box.Bottom), 8, 1, paper, drop: 7);
        for (float y = 40; y < box.Bottom - 10; y += 40)
            sketch.Line(0, y, box.Right, y, Palette.Tint(paper, .22f), 2);
    }
}
