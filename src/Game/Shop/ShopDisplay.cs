namespace Q8206.Shop;

/// <summary>What surrounds the goods: awning and tabs above, and the counter below, on which the President sleeps.</summary>
public sealed class ShopDisplay : Node
{
    /// <summary>How much of the screen it takes above and below the goods.</summary>
    public const float Top = 220, Bottom = Counter.Tall;

    const float Stripe = 64;

    public ShopDisplay()
    {
        Fill();
        Add(new Drawn(DrawAwning) { Anchors = (default, new(1, 0)), Size = new(0, Top), BlocksTouches = true });
        var tabs = Add(new Node { Size = new(Canvas.Least.X, Top), Anchor = new(.5f, 0), Position = new(-Canvas.Least.X / 2, 0) });
        TabButtons =
        [
            new(ShopManager.ShopType.Scout, "staff", ScriptLocalization.Office.Shop_ScoutShop),
            new(ShopManager.ShopType.Item, "seal", ScriptLocalization.Office.Shop_ItemShop),
            new(ShopManager.ShopType.Pack, "skip", ScriptLocalization.Office.Shop_SpecialPackTitle),
        ];
        foreach (var (i, tab) in TabButtons.Index())
            tabs.Add(tab).Bounds = SKRect.Create(14 + i * 204, 152, 204, 68);

        var counter = Add(new Counter());
        ReturnButton = counter.ReturnButton;
        counter.Keys.Add(new President { Position = new(552, 66) });
        var sign = counter.Keys.Add(new Panel(PanelKind.Ticket, Palette.Card, 4) { Bounds = new(330, 24, 456, 78), Rotation = -5 });
        sign.Write(ScreenWord.Shop.NotForSale, new SKRect(14, 2, 112, 52), Lettering.Word with { Size = 25, Colour = Palette.Red });
    }

    public ShopTabButton[] TabButtons { get; }
    public CommonButton ReturnButton { get; }

    static void DrawAwning(Sketch sketch, SKRect box)
    {
        sketch.Box(new(0, 100, box.Right, 160), 0, Palette.Shade(Palette.Mint, .06f));
        for (int i = 0; i * Stripe < box.Right; i++)
            sketch.Piece($"M{i * Stripe} 96h{Stripe}v34a{Stripe / 2} 18 0 0 1 {-Stripe} 0z", i % 2 == 0 ? Palette.Green : Palette.Card, shade: 0, drop: 4);
        // The upper edge of the page that the tabs belong to.
        sketch.Piece(new SKRect(-10, 216, box.Right + 10, 226), 0, 0, Palette.Card, shade: 0, drop: 5);
    }
}
