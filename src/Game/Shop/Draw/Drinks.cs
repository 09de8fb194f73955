namespace Q8206.Shop;

/// <summary>Drinks and packed lunches as the shop would sell them. Nobody has decided to: they are on show, and cannot be had.</summary>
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

    protected override async Task Load()
    {
        _list.Show(await TaskExtension.CallbackAwait<List<MasterItemData>>(DataStore.Item.LoadItemMaster).WaitAsync(Gone));
        await Open();
    }
}

sealed class DrinkList : ShopList
{
    /// <summary>In seals, by item.</summary>
    static readonly Dictionary<int, long> Drinks = new() { [152] = 30, [153] = 80, [154] = 130 };

    static readonly int[] Lunches = [64, 65, 66];
    const long LunchPrice = 120;

    public void Show(List<MasterItemData> items)
    {
        AddHeading(ScriptLocalization.Office.Shop_ItemShop);
        AddCards(items.Where(static item => Drinks.ContainsKey(item.Id))
            .Select(static item => new DrinkCard(item, new(Drinks[item.Id], IsSeals: true))));
        var pack = Content.Add(new Node { Size = new(600, 300) })
            .Add(new Panel(PanelKind.Ticket, Palette.Yellow, 6) { Bounds = new(0, 10, 600, 290) });
        pack.Write(ScriptLocalization.Office.Shop_ItemPack, new SKRect(38, 20, 560, 72),
            Lettering.Heading with { Align = Align.Left, Wraps = false });
        foreach (var (i, lunch) in items.Where(static item => Lunches.Contains(item.Id)).Index())
            pack.Add(new ItemFrame(lunch.Rarity, ItemPicture.Of(lunch), string.Format(ScriptLocalization.Office.Shop_ItemCount, Lunches.Length - i))
            {
                Bounds = SKRect.Create(36 + i * 146, 84, 130, 130),
            });
        var button = pack.Add(new StampButton("") { IsCostly = true, Bounds = new(418, 202, 582, 270) });
        PriceTag.For(new Price(LunchPrice, IsSeals: true)).WriteOn(button);
        button.SetSE(SeDefine.ButtonCancel);
    }
}

/// <summary>A drink that gives stamina back.</summary>
sealed class DrinkCard : ShopCard
{
    public DrinkCard(MasterItemData item, Price price) : base(item.Id, PriceTag.For(price))
    {
        BuyButton.SetSE(SeDefine.ButtonCancel);
        Add(new Drawn(static (sketch, box) => sketch.Box(box, 8, Palette.Tint(Palette.Orange, .65f))) { Bounds = new(14, 14, 176, 96) });
        Add(new Image(ItemPicture.Of(item)) { Bounds = new(55, 14, 135, 94) });
        this.Write(string.Format(ScriptLocalization.Office.Shop_ItemCount, 1), new SKRect(126, 62, 174, 98),
            Lettering.Number with { Size = 22, Align = Align.Right });
        this.Write(Localization.GetText(LocalizeSheet.ItemName, item.Id) ?? "", new SKRect(8, 98, 182, 136), Lettering.Word with { Size = 23 });
        this.Write(string.Format(ScriptLocalization.Office.Shop_StaminaRecovery, item.Value), new SKRect(8, 134, 182, 170),
            new(21) { Align = Align.Centre, Colour = Palette.Char, Wraps = false });
    }
}
