/*
 * Holds three pages, for staff, recruits and gear, and shows one at a time below a common header.
 * Load reads the tables, builds the pages from them, shows the staff and only then opens the
 * scene. The keys on each page lead to the other two, except that the gear page has its merging
 * key in place of the one for recruits. Changes of page go through ChangeMode, which fades out,
 * switches and fades in again.
 */
namespace Q8206.Drawers;

/// <summary>
/// The filing cabinet: the staff register, recruits and gear. Nothing in the game opens it, and nothing should, since promotions are free here.
/// </summary>
[NothingLeadsHere]
public sealed class EmployeeManager : CompanyScene
{
    public enum EmployeeMode { None, Employee, Worker, Equip }

    readonly Dictionary<EmployeeMode, DrawerPage> _pages = [];
    EmployeeMode _currentMode;

    public EmployeeManager() => Add(HeaderManager);

    /// <summary>Creates the recruits; there are none unless a developer's tool sets this to make samples.</summary>
    public Func<DrawerTables, Recruits> Recruits { get; init; } = static tables => new(tables);

    protected override SeDefine[] Sounds =>
    [
        SeDefine.JoinWorker, SeDefine.CareerUp, SeDefine.CombineEquipment, SeDefine.SelectIcon, SeDefine.RemoveIcon, SeDefine.ChangePage,
        SeDefine.IndicateGachaRareIcon,
    ];

    protected override async Task Load()
    {
        var tables = await DrawerTables.Load(this);
        var recruits = Recruits(tables);
        var shelf = new EquipList(tables);
        AddPage(EmployeeMode.Employee, new EmployeeList(recruits, HeaderManager), Workers, Gear);
        AddPage(EmployeeMode.Worker, new WorkerList(recruits), Staff, Gear);
        AddPage(EmployeeMode.Equip, shelf, Staff, shelf.SynthesizeButton);
        Show(EmployeeMode.Employee);
        await Open();
    }

    /// <summary>
    /// Makes a new button at every call. Staff and Gear each appear on two pages, and each page
    /// needs a button of its own.
    /// </summary>
    CommonButton Staff => Key("Staff", "staff", ScriptLocalization.Office.Status_TitleEmployee, EmployeeMode.Employee);
    CommonButton Workers => Key("Workers", "team", ScriptLocalization.Office.Employee_Worker, EmployeeMode.Worker);
    CommonButton Gear => Key("Gear", "sq-item", ScriptLocalization.Office.Employee_EquipButton, EmployeeMode.Equip);

    CommonButton Key(string name, string icon, string text, EmployeeMode mode) => DrawerPage.Key(name, icon, text, () => ChangeMode(mode).Forget());

    void AddPage(EmployeeMode mode, DrawerPage page, params ReadOnlySpan<CommonButton> keys)
    {
        page.AddKeys([.. keys, DrawerPage.Key("Back", "back", ScriptLocalization.Common.Button_Return, Return)]);
        // Puts the page ahead of the header, which the constructor has already added as a child.
        Insert(_pages[mode] = page, 0);
    }

    /// <summary>Changes the page while the screen is faded out.</summary>
    public async Task ChangeMode(EmployeeMode mode)
    {
        if (mode == _currentMode)
            return;
        await Director.I.Fade.FadeOut(FadeManager.FadeTime).WaitAsync(Gone);
        Show(mode);
        await Director.I.Fade.FadeIn(FadeManager.FadeTime);
    }

    /// <summary>
    /// Sets every page, so exactly one is active afterwards. It does not fade, which lets Load use
    /// it before the scene opens.
    /// </summary>
    void Show(EmployeeMode mode)
    {
        _currentMode = mode;
        foreach (var (other, page) in _pages)
            page.IsActive = other == mode;
        HeaderManager.ChangeMode(mode is EmployeeMode.Employee ? HeaderManager.HeaderMode.Normal : HeaderManager.HeaderMode.Simple);
    }
}
