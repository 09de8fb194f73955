namespace Q8206.Shop;

/// <summary>A page of the shop between tabs and counter: sections with a heading on tape and cards below it, three in a row.</summary>
public abstract class ShopList : ScrollView
{
    const float Wide = 600, HeadingTall = 74, Room = 6;

    protected ShopList() : base(new Column { Across = .5f, Padding = new(0, 0, 0, 14) })
    {
        Anchors = (new(.5f, 0), new(.5f, 1));
        Position = new(-Canvas.Least.X / 2, ShopDisplay.Top);
        Size = new(Canvas.Least.X, -ShopDisplay.Top - ShopDisplay.Bottom);
    }

    /// <summary>Scrolls to a section, as far as the list goes.</summary>
    protected void ScrollTo(Node heading)
    {
        ((Layout)Content).ArrangeNow();
        Scroll = Vector2.Min(new(0, heading.Y), End);
    }

    protected Node AddHeading(string title, string note = "", SKColor? tape = null)
    {
        var heading = Content.Add(new Node { Size = new(Canvas.Least.X, HeadingTall) });
        var titleTape = heading.Add(new TitleTape(0, 40, title, tape, size: 28, minWidth: 190));
        titleTape.X = 24 + titleTape.Width / 2;
        heading.Write(note, new SKRect(40 + titleTape.Width, 18, Canvas.Least.X - 20, 62), new(22) { Wraps = false, Colour = Palette.Char });
        return heading;
    }

    protected void AddCards(IEnumerable<Node> cards)
    {
        var grid = Content.Add(new Grid { Columns = 3, Cell = ShopCard.Measure, Spacing = new(15, 18), Padding = new(0, 0, 0, Room) });
        foreach (var card in cards)
            grid.Add(card);
    }

    /// <summary>Adds a wide card with only a text on it.</summary>
    protected Node AddNotice(string text, float height = 96)
    {
        var card = Content.Add(new Node { Size = new(Wide, height + Room) });
        var sheet = card.Add(new Drawn(static (sketch, box) => sketch.Piece(box, 14, 1, Palette.Card, drop: 6)) { Bounds = new(0, 0, Wide, height) });
        sheet.Write(text, new SKRect(20, height - 82, Wide - 20, height - 14), Lettering.Heading with { Size = 30 });
        return sheet;
    }
}

/// <summary>A card on which somebody or something is offered, with the button that tells its price.</summary>
public abstract class ShopCard : Node
{
    public static readonly Vector2 Measure = new(190, 240);

    protected ShopCard(int seed, PriceTag tag, SKColor? paper = null)
    {
        Size = Measure;
        Add(new Drawn((sketch, box) => sketch.Piece(box, 14, seed, paper ?? Palette.Card, drop: 6))).Fill();
        BuyButton = Add(new StampButton("") { IsCostly = true, Bounds = new(8, 193, 182, 246) });
        tag.WriteOn(BuyButton);
    }

    public CommonButton BuyButton { get; }
}

/// <summary>How the button of a card looks, and what it says.</summary>
public readonly record struct PriceTag(string? Icon, string Text, SKColor Colour, bool IsGrey = false, bool HasBadge = false)
{
    const float Letters = 25;

    /// <summary>For money, at the store's price.</summary>
    public static PriceTag For(PurchaseData item) => Director.I.Purchase.GetProduct(item) is { } product
        ? new("shop", product.PriceText, Palette.Blue) : new(null, ScreenWord.Shop.NotAvailable, Palette.Blue, IsGrey: true);

    public static PriceTag For(Price price, bool hasBadge = false) => new(price.Icon, price.Text, Palette.Red, HasBadge: hasBadge);

    public void WriteOn(CommonButton button)
    {
        button.Text = Text;
        button.SetColor(Colour);
        (button.BackImage.Icon, button.BackImage.FontSize, button.BackImage.IsGrey) = (Icon, Letters, IsGrey);
    }
}
