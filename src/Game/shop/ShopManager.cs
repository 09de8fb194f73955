/*
 * Runs the shop screen: the constructor builds the frame, and Load, begun in OnStart, fetches
 * tables and sounds and then creates the three lists. They are kept in _shops, and ChangeShopType
 * makes one of them active and marks its tab. Until Load has filled _shops, the tabs do nothing.
 * All purchases go through one Till, which is given the header.
 */
using Q8206.Definition;
using Q8206.OfficeTop;
using Q8206.Util;
using Stage;

namespace Q8206.Shop;

/// <summary>The company's shop: new colleagues, goods and passes, a tab each.</summary>
public sealed class ShopManager : Node
{
    public enum ShopType { Item, Scout, Pack }

    /// <summary>
    /// Registered in Load before LoadSound is called, so that they are among the sounds it loads.
    /// </summary>
    static readonly SeDefine[] Sounds = [SeDefine.JoinEmployee, SeDefine.ItemGet];

    /// <summary>Employees who come only for an offer of the store.</summary>
    public static IReadOnlyDictionary<ShopItemType, int> ShopBuyCharacters { get; } = new Dictionary<ShopItemType, int>
    {
        [ShopItemType.Character01] = 18, [ShopItemType.Character02] = 20, [ShopItemType.Character03] = 8, [ShopItemType.Character05] = 15,
    };

    readonly Node _contentsRoot;
    readonly ShopDisplay _display;
    readonly HeaderManager _headerManager;
    readonly Dictionary<ShopType, ShopList> _shops = [];

    /// <summary>
    /// Children added later lie in front, so the order matters: background, lists, tabs and return
    /// button, header.
    /// </summary>
    public ShopManager()
    {
        Fill();
        Add(new ScrollBackGround(Palette.Tint(Palette.Mint, .4f)));
        _contentsRoot = Add(new Node { Name = "Contents" });
        _contentsRoot.Fill();
        _display = Add(new ShopDisplay());
        _display.ReturnButton.SetClick(Return);
        foreach (var tab in _display.TabButtons)
            tab.Tapped += () => ChangeShopType(tab.Type, isSound: true);
        _headerManager = Add(new HeaderManager());
    }

    static void Return() => Director.I.Scene.FadeTo(SceneName.OfficeTop);

    protected override void OnEnable() => Director.I.BackKey.AddKeyCallback(this, Return);

    /// <summary>
    /// The director may already be gone when the node is disabled, hence the question before the
    /// callback is taken back.
    /// </summary>
    protected override void OnDisable()
    {
        if (!Director.IsNull)
            Director.I.BackKey.RemoveKeyCallback(this);
    }

    protected override void OnStart() => this.Begin(Load, ScreenWord.Home.SomethingWrong);

    async Task Load()
    {
        var director = Director.I;
        _headerManager.LoadData();
        _headerManager.SetActive(true);
        var tables = await HomeTables.Load(this);
        director.Sound.RegisterBgm(BgmDefine.OfficeHome);
        director.Sound.RegisterSe(Sounds);
        await TaskExtension.CallbackAwait(director.Sound.LoadSound).WaitAsync(Gone);

        var till = new Till(this, _headerManager);
        // A hire changes who can still be afforded, so the callback works out the badge again from
        // the same tables.
        _shops[ShopType.Scout] = _contentsRoot.Add(new ScoutShop(tables, till) { HiredCallback = () => ShowBadge(tables) });
        _shops[ShopType.Item] = _contentsRoot.Add(new ItemShop(till));
        _shops[ShopType.Pack] = _contentsRoot.Add(new PackShop());
        ShowBadge(tables);
        // Without sound, the call goes through even if the chosen list is already active. That is
        // needed here, because it also switches off the other two.
        ChangeShopType(IsSentForMoney() ? ShopType.Item : ShopType.Scout, isSound: false);
        director.Sound.PlayMainBgm(BgmDefine.OfficeHome);
        director.Fade.FadeIn(null, FadeManager.FadeTime);
    }

    /// <summary>The header's buttons lead to what they count. They are asked once.</summary>
    static bool IsSentForMoney() => Director.I.TempData.Remove(TempKey.ShopBlackCoin) | Director.I.TempData.Remove(TempKey.ShopGold);

    void ShowBadge(HomeTables tables) =>
        Array.Find(_display.TabButtons, static tab => tab.Type is ShopType.Scout)!.HasBadge = Scouting.Affordable(tables).Any();

    /// <summary>
    /// A tap on the tab that is already open is dropped before the sound is played. A call without
    /// sound always sets lists and tabs anew, once the lists exist.
    /// </summary>
    public void ChangeShopType(ShopType type, bool isSound)
    {
        if (_shops.Count == 0 || _shops[type].IsActive && isSound)
            return;
        if (isSound)
            Director.I.Sound.PlaySe(SeDefine.ButtonOKSmall);
        foreach (var (shop, list) in _shops)
            list.IsActive = shop == type;
        foreach (var tab in _display.TabButtons)
            tab.IsSelect = tab.Type == type;
    }
}
