/*
 * Fills a page with a card for each drink that has a price here and, below the cards, packs of
 * lunches. The scene creates its list empty in the constructor and fills it in Load, once the item
 * master has arrived. The list picks the rows that it needs and turns them into cards and packs. A
 * click on a drink only reaches the owner of the scene through Wanted: nothing here takes a
 * payment or adds an item.
 */
namespace Q8206.Shop;

/// <summary>The drinks that give stamina back, by the numbers of their items.</summary>
[NothingLeadsHere]
public enum RecoveryType { EnergyDrinkSmall = 152, EnergyDrinkMiddle, EnergyDrinkBig }

/// <summary>A page that offers drinks and packed lunches. Nothing can be bought there.</summary>
[NothingLeadsHere]
public sealed class DrinkShop : CompanyScene
{
    readonly DrinkList _list;

    public DrinkShop()
    {
        Add(new ScrollBackGround(Palette.Tint(Palette.Mint, .4f)));
        _list = Add(new DrinkList());
        AddCounter();
        Add(HeaderManager);
    }

    /// <summary>Called with the drink that the player would like to buy.</summary>
    public Action<RecoveryType>? Wanted { get; init; }

    protected override async Task Load()
    {
        // Wanted is set by the initialiser, after the constructor has run, so it can only be
        // handed on from here. The list is filled before Open.
        _list.Show(await DataStore.Item.LoadItemMaster(), Wanted);
        await Open();
    }
}

[NothingLeadsHere]
sealed class DrinkList : ShopList
{
    /// <summary>The prices in seals.</summary>
    static readonly Dictionary<RecoveryType, long> Drinks = new()
    {
        [RecoveryType.EnergyDrinkSmall] = 30, [RecoveryType.EnergyDrinkMiddle] = 80, [RecoveryType.EnergyDrinkBig] = 130,
    };

    public void Show(List<MasterItemData> items, Action<RecoveryType>? wanted)
    {
        AddHeading(ScriptLocalization.Office.Shop_ItemShop);
        // The filter also protects the look-up of the price, which throws for a key that is not in
        // the table. Item 152 becomes a card for 30 seals, while item 64 is left out.
        AddCards(items.Where(static item => Drinks.ContainsKey((RecoveryType)item.Id))
            .Select(item => new DrinkCard(item, new(Drinks[(RecoveryType)item.Id], IsSeals: true), wanted)));
        foreach (var price in (Price[])[new(9000), new(120, IsSeals: true)])
            Content.Add(new LunchPack(items, price));
    }
}

/// <summary>A drink that gives stamina back.</summary>
[NothingLeadsHere]
sealed class DrinkCard : ShopCard
{
    public DrinkCard(MasterItemData item, Price price, Action<RecoveryType>? wanted) : base(item.Id, PriceTag.For(price))
    {
        // Without a listener the button gets no click action, only the sound of a cancel.
        if (wanted is null)
            BuyButton.SetSE(SeDefine.ButtonCancel);
        else
            BuyButton.SetClick(() => wanted((RecoveryType)item.Id));
        Add(new Drawn(static (sketch, box) => sketch.Box(box, 8, Palette.Tint(Palette.Orange, .65f))) { Bounds = new(14, 14, 176, 96) });
        Add(new Image(ItemPicture.Of(item)) { Bounds = new(55, 14, 135, 94) });
        this.Write(string.Format(ScriptLocalization.Office.Shop_ItemCount, 1), new SKRect(126, 62, 174, 98),
            Lettering.Number with { Size = 22, Align = Align.Right });
        this.Write(Localization.GetText(LocalizeSheet.ItemName, item.Id) ?? "", new SKRect(8, 98, 182, 136), Lettering.Word with { Size = 23 });
        this.Write(string.Format(ScriptLocalization.Office.Shop_StaminaRecovery, item.Value), new SKRect(8, 134, 182, 170),
            new(21) { Align = Align.Centre, Colour = Palette.Char, Wraps = false });
    }
}

/// <summary>Packed lunches for a trip, for funds or for seals. A banner above them tells which.</summary>
[NothingLeadsHere]
sealed class LunchPack : Node
{
    static readonly int[] Lunches = [64, 65, 66];

    public LunchPack(List<MasterItemData> items, Price price)
    {
        Size = new(600, 300);
        var pack = Add(new Panel(PanelKind.Ticket, price.IsSeals ? Palette.Yellow : Palette.Mint, 6) { Bounds = new(0, 10, 600, 290) });
        pack.Write(ScriptLocalization.Office.Shop_ItemPack, new SKRect(38, 20, 480, 72),
            Lettering.Heading with { Align = Align.Left, Wraps = false });
        // The index counts the rows left by the filter, in the order of the item list and not of
        // Lunches. With all three rows the labels say 3, 2 and 1, and the frames start at 36, 182
        // and 328. If a row were missing, the later ones would move up and take the higher counts.
        foreach (var (i, lunch) in items.Where(static item => Lunches.Contains(item.Id)).Index())
            pack.Add(new ItemFrame(lunch.Rarity, ItemPicture.Of(lunch), string.Format(ScriptLocalization.Office.Shop_ItemCount, Lunches.Length - i))
            {
                Bounds = SKRect.Create(36 + i * 146, 84, 130, 130),
            });
        var colour = price.IsSeals ? Palette.Red : Palette.Green;
        // A ribbon with a notch 22 deep in the middle of its lower edge; its colour tells funds
        // from seals.
        pack.Add(new Drawn((sketch, box) => sketch.Piece($"M0 0H{box.Right}V{box.Bottom}L{box.MidX} {box.Bottom - 22}L0 {box.Bottom}z", colour, drop: 4))
        {
            Bounds = new(486, -4, 566, 128),
        }).Icon(price.Icon, 8, 22, 64);
        var button = pack.Add(new StampButton("") { IsCostly = true, Bounds = new(418, 202, 582, 270) });
        PriceTag.For(price).WriteOn(button);
        button.SetSE(SeDefine.ButtonCancel);
    }
}
