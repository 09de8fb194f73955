/*
 * Runs a scene of two pages, the staff list and the gear list, with one of them active at a time.
 * Load fetches tables and sounds before it builds the pages, then shows the staff. The pages lead
 * to each other through callbacks into ChangeMode, which swaps them between a fade-out and a
 * fade-in, and both leave through Return.
 */
using Q8206.Definition;
using Q8206.Util;
using Stage;

namespace Q8206.Drawers;

/// <summary>
/// The filing cabinet: the staff register and the company's gear. Nothing in the game opens it, and nothing may: promotions are free here.
/// </summary>
public sealed class EmployeeManager : CompanyScene
{
    public enum EmployeeMode { None, Employee, Worker, Equip }

    static readonly SeDefine[] Sounds =
    [
        SeDefine.JoinWorker, SeDefine.CareerUp, SeDefine.CombineEquipment, SeDefine.SelectIcon, SeDefine.RemoveIcon, SeDefine.ChangePage,
    ];

    readonly Dictionary<EmployeeMode, DrawerPage> _pages = [];
    EmployeeMode _currentMode;

    public EmployeeManager() => Add(HeaderManager);

    protected override async Task Load()
    {
        var tables = await DrawerTables.Load(this);
        Director.I.Sound.RegisterSe(Sounds);
        // The wait ends with an exception if Gone is cancelled first, and then no page is built.
        await TaskExtension.CallbackAwait(Director.I.Sound.LoadSound).WaitAsync(Gone);
        _pages[EmployeeMode.Employee] = new EmployeeList(tables, HeaderManager)
        {
            EquipCallback = () => ChangeMode(EmployeeMode.Equip), ReturnCallback = Return,
        };
        _pages[EmployeeMode.Equip] = new EquipList(tables) { EmployeeCallback = () => ChangeMode(EmployeeMode.Employee), ReturnCallback = Return };
        // Index 0 puts the pages beneath the header, which the constructor has already added.
        foreach (var page in _pages.Values)
            Insert(page, 0);
        Show(EmployeeMode.Employee);
        Director.I.Fade.FadeIn(null, FadeManager.FadeTime);
    }

    /// <summary>Turns to another page, in the dark.</summary>
    public void ChangeMode(EmployeeMode mode)
    {
        if (mode == _currentMode)
            return;
        Director.I.Fade.FadeOut(() =>
        {
            // _currentMode changes here and not when the fade begins, so until then the old page
            // still counts as current.
            Show(mode);
            Director.I.Fade.FadeIn(null, FadeManager.FadeTime);
        }, FadeManager.FadeTime);
    }

    void Show(EmployeeMode mode)
    {
        _currentMode = mode;
        foreach (var (other, page) in _pages)
            page.IsActive = other == mode;
        HeaderManager.ChangeMode(mode is EmployeeMode.Employee ? HeaderManager.HeaderMode.Normal : HeaderManager.HeaderMode.Simple);
    }

    protected override void Return() => Director.I.Scene.FadeTo(SceneName.OfficeTop);
}
