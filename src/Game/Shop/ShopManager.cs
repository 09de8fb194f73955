using Q8206.OfficeTop;
using R3;

namespace Q8206.Shop;

/// <summary>The company's shop: new colleagues, goods and passes, a tab each.</summary>
public sealed class ShopManager : CompanyScene
{
    public enum ShopType { Item, Scout, Pack }

    readonly Node _contentsRoot;
    readonly ShopDisplay _display;
    readonly Dictionary<ShopType, ShopList> _shops = [];
    ScoutShop _scout = null!;
    PackShop _packs = null!;
    Till? _till;
    bool _isShowing;

    public ShopManager()
    {
        Add(new ScrollBackGround(Palette.Tint(Palette.Mint, .4f)));
        _contentsRoot = Add(new Node { Name = "Contents" });
        _contentsRoot.Fill();
        _display = Add(new ShopDisplay());
        _display.ReturnButton.SetClick(Return);
        foreach (var tab in _display.TabButtons)
            tab.Tapped += () => ChangeShopType(tab.Type, isSound: true);
        Add(HeaderManager);
    }

    protected override SeDefine[] CommonSounds =>
    [
        SeDefine.JoinEmployee, SeDefine.IndicateGachaNormalIcon, SeDefine.IndicateGachaRareIcon, SeDefine.BeforeIndicateGachaIcon,
        SeDefine.CombineEquipment,
    ];

    protected override SeDefine[] Sounds => [SeDefine.TextAnimation];

    protected override async Task Load()
    {
        var earned = Director.I.Offerwall.Collect();
        var tables = await HomeTables.Load(this);
        var purchases = Director.I.Purchase;
        await purchases.Initialize(tables).WaitAsync(Gone);
        _till = new Till(this, HeaderManager) { Counted = () => ShowBadge(tables) };
        _shops[ShopType.Scout] = _scout = _contentsRoot.Add(new ScoutShop(tables, _till) { HiredCallback = () => ShowBadge(tables) });
        var items = _contentsRoot.Add(new ItemShop(tables, _till));
        _shops[ShopType.Item] = items;
        _shops[ShopType.Pack] = _packs = _contentsRoot.Add(new PackShop());
        ShowBadge(tables);
        OpenTab(items);
        var told = Offerwall.Tell(await earned.WaitAsync(Gone));
        await Open();
        await told;
        ShowDeliveries();
        purchases.Delivered += ShowDeliveries;
        Keep(Disposable.Create(() => purchases.Delivered -= ShowDeliveries));
        if (DataStore.Scenario.IsTutorial)
            await HiringLesson.Teach(new(this, tables.TutorialScenarioMaster), tables, _scout, _display.ReturnButton);
    }

    /// <summary>
    /// Opens the first tab. Whoever has tapped seals or funds in the header comes to those; others, and players in the tutorial, come to the staff.
    /// </summary>
    void OpenTab(ItemShop items)
    {
        bool isForSeals = Director.I.TempData.Remove(TempKey.ShopBlackCoin), isForFunds = Director.I.TempData.Remove(TempKey.ShopGold);
        ChangeShopType((isForSeals || isForFunds) && !DataStore.Scenario.IsTutorial ? ShopType.Item : ShopType.Scout, isSound: false);
        if (isForSeals)
            items.SetPositionBlackCoinContent();
        else if (isForFunds)
            items.SetPositionGoldContent();
    }

    void ShowDeliveries()
    {
        _packs.UpdateState(); // what is sold once can't be bought again while the player reads of it
        if (!_isShowing && !DataStore.Scenario.IsTutorial)
            ShowAllDeliveries().Forget();
    }

    /// <summary>Shows all deliveries that the player has not seen, one after the other. Some may have arrived long ago.</summary>
    async Task ShowAllDeliveries()
    {
        _isShowing = true;
        try
        {
            while (PurchaseManager.NextToShow is { } purchase)
            {
                if (purchase.Items is [{ Type: ItemType.Character, Id: var employee }])
                    await _scout.ShowHired(employee);
                else
                    await ItemGetDialog.Open(purchase.Items.Select(static item => new Reward(item.Type, item.Id, item.Quantity)), this);
                _till!.CountMoney();
                await DiskNotice.Insist(() => PurchaseManager.SetShown(purchase));
            }
        }
        finally
        {
            _isShowing = false;
        }
    }

    /// <summary>Somebody hired in the lesson is stored only at its end. His card has gone already, so he does not count for the badge.</summary>
    void ShowBadge(HomeTables tables) => Array.Find(_display.TabButtons, static tab => tab.Type is ShopType.Scout)!.HasBadge =
        Scouting.Affordable(tables).Any(profile => _scout.CardOf(profile.Id) is not null);

    public void ChangeShopType(ShopType type, bool isSound)
    {
        if (_shops.Count == 0 || _shops[type].IsActive && isSound)
            return;
        if (isSound)
            Director.I.Sound.PlaySe(SeDefine.ButtonOKSmall);
        if (isSound && type is ShopType.Scout)
            _scout.UpdateScoutItem(); // the company may have more or less money by now
        foreach (var (shop, list) in _shops)
            list.IsActive = shop == type;
        foreach (var tab in _display.TabButtons)
            tab.IsSelect = tab.Type == type;
    }
}
