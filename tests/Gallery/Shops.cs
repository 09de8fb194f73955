using Q8206;
using Q8206.OfficeTop;
using Q8206.Shop;

namespace Gallery;

/// <summary>
/// The shop: whom it offers to a young company, goods from seals to talent points, passes, one of them running, and all of them owned.
/// With --world 5 all the ordinary staff has joined.
/// </summary>
sealed class Shop : HomePage
{
    protected override int World => Program.Number("world") ?? 2;

    public override (int, int) Motion => (6, 1);

    public Shop()
    {
        if (World < 5)
            DataStore.Character.SetCharacterList([.. DataStore.Character.GetCharacterList().Take(1)]);
        Add(new ShopManager());
    }

    public override void Before(int picture)
    {
        Settle(picture == 0 ? 90 : 10);
        var shop = Engine.Current.Canvas.Find<ShopManager>()!;
        shop.ChangeShopType(
            picture switch { 0 => ShopManager.ShopType.Scout, 1 or 2 => ShopManager.ShopType.Item, _ => ShopManager.ShopType.Pack }, isSound: false);
        if (picture == 2)
            shop.Find<ItemShop>()!.Scroll = new(0, 2000);
        if (picture == 4)
            Payment.Pay([new(ItemType.StaminaSkip, Define.StaminaSkipItemId, 1)], []);
        if (picture == 5)
            Payment.Pay(PurchaseData.Of(ShopItemType.CompletePack).Goods(new()), []);
        if (picture > 3)
            shop.Find<PackShop>()!.UpdateState();
        Settle(20);
    }
}

/// <summary>What opens over the shop: the practice store's sheet, for a colleague too, odd jobs of which one is done, and gifts for films.</summary>
sealed class ShopDialogs : HomePage
{
    public override (int, int) Motion => (5, 1);

    public ShopDialogs()
    {
        DataStore.User.SetVideoBonus(2);
        Engine.Current.Preferences.Set("PracticeOffers", """{"Done":["shopkeeper"]}""");
        Add(new ShopManager());
    }

    public override void Before(int picture)
    {
        if (picture == 0)
            Settle(90);
        else if (picture == 1)
            Engine.Current.Canvas.Find<ShopManager>()!.ChangeShopType(ShopManager.ShopType.Item, isSound: false);
        Director.I.Dialog.RemoveAllDialog();
        DataStore.User.SetVideoBonusPpTime(990_000);
        Tap(((string[])["Hire18", "BC420", "OddJobs", "VideoBonusBlackCoin", "VideoBonusPotentialPoint"])[picture]);
    }
}

/// <summary>Old Vendor, eleven pieces of equipment on their way, and all of them.</summary>
sealed class EquipmentDraw : HomePage
{
    public override (int, int) Motion => (3, 1);

    public EquipmentDraw() => Add(new GachaShop());

    public override void Before(int picture)
    {
        if (picture == 0)
            Settle(90);
        else if (picture == 1)
            Tap("DrawEleven", 110);
        else
            Settle(400);
    }
}

/// <summary>Applications of somebody who comes for funds, somebody for seals, and somebody who cannot come yet.</summary>
sealed class Applications : HomePage
{
    public Applications()
    {
        Add(new ScrollBackGround(Palette.Tint(Palette.Mint, .4f)));
        Director.I.Fade.SwitchFadeImmediately(false);
        Show().Forget();
    }

    async Task Show()
    {
        var tables = await HomeTables.Load(this);
        foreach (var (i, profile) in tables.CharacterProfileMaster.Values.OrderBy(static profile => profile.ScoutBlackMoney > 0 ? 1 : 0)
            .Where(static profile => profile.ScoutMoney > 0 || profile.ScoutBlackMoney > 0).Take(3).Index())
        {
            string? closed = i == 1 ? ScriptLocalization.Office.Shop_ScoutNotAchieved : null;
            Add(new ScoutItem(tables, profile, static () => { }, static () => { }, closed) { Position = new(20, 160 + i * 220) });
        }
    }

    public override void Before(int picture) => Settle(60);
}

/// <summary>Drinks and packed lunches that nobody sells; a drink that is wanted is heard of.</summary>
sealed class Drinks : HomePage
{
    public override (int, int) Motion => (2, 1);

    public Drinks() => Add(new DrinkShop { Wanted = static drink => Director.I.Dialog.OpenDialog(null, $"{drink}") });

    public override void Before(int picture)
    {
        Settle(60);
        if (picture == 1)
            Press(Engine.Current.Canvas.Find<DrinkShop>()!.Find<StampButton>()!);
        Settle(40);
    }
}
