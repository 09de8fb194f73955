/*
 * Maps each scene name to a function that makes its root node. SceneManager owns the list and
 * calls Create near the end of a change, once the former scene has been destroyed; Set replaces or
 * adds an entry.
 */
namespace Q8206.Util;

/// <summary>Every scene that can be entered, and what makes it. A new scene is a line here.</summary>
public sealed class SceneList
{
    /// <summary>
    /// Functions and not nodes, so no scene is built before it is entered, and each visit gets a
    /// new one. Battle asks SampleFight at each call, and makes a BattleManager with seed 0 only if
    /// that returns null.
    /// </summary>
    readonly Dictionary<SceneName, Func<Node>> _scenes = new()
    {
        [SceneName.First] = () => new First.FirstManager(),
        [SceneName.Splash] = () => new Splash.SplashManager(),
        [SceneName.Title] = () => new Title.TitleManager(),
        [SceneName.Comic] = () => new Comic.ComicManager(),
        [SceneName.OfficeTop] = () => new OfficeTop.OfficeTopManager(),
        [SceneName.Employee] = () => new Drawers.EmployeeManager(),
        [SceneName.Room] = () => new Drawers.RoomManager(),
        [SceneName.Locker] = () => new Locker.LockerManager(),
        [SceneName.Shop] = () => new Shop.ShopManager(),
        [SceneName.Draw] = () => new Shop.GachaShop(),
        [SceneName.Drinks] = () => new Shop.DrinkShop(),
        [SceneName.Collection] = () => new Collection.CollectionManager(),
        [SceneName.CooperationLinkage] = () => new Cooperation.Linkage.CooperationLinkageManager(),
        [SceneName.CooperationMission] = () => new Cooperation.Mission.CooperationMissionManager(),
        [SceneName.MailBox] = () => new MailBox.MailManager(),
        [SceneName.SampleScene] = () => new Sample.SampleManager(),
        [SceneName.DebugTop] = () => new DebugUtil.DebugTop.DebugTopManager(),
        [SceneName.DebugOfficeTop] = () => new DebugUtil.OfficeTestManager(),
        [SceneName.Sugoroku] = () => new World.Sugoroku.SugorokuManager(),
        [SceneName.Battle] = () => Sample.SampleFight.CreateScene() ?? new World.Battle.BattleManager { Seed = 0 },
    };

    /// <summary>
    /// Throws KeyNotFoundException for a name without an entry. The scene's constructor runs in
    /// here and may already ask for another scene; SceneManager then destroys this one instead of
    /// showing it.
    /// </summary>
    public Node Create(SceneName name) => _scenes[name]();

    /// <summary>For tests, which bring scenes of their own.</summary>
    internal void Set(SceneName name, Func<Node> create) => _scenes[name] = create;
}
