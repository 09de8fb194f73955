using Q8206.Util;
using SkiaSharp;
using Stage;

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

    protected void AddHeading(string title, string note = "", SKColor? tape = null)
    {
        var heading = Content.Add(new Node { Size = new(Canvas.Least.X, HeadingTall) });
        var titleTape = heading.Add(new TitleTape(0, 40, title, tape, size: 28, minWidth: 190));
        titleTape.X = 24 + titleTape.Width / 2;
        heading.Write(note, new SKRect(40 + titleTape.Width, 18, Canvas.Least.X - 20, 62), new(22) { Wraps = false, Colour = Palette.Char });
    }

    protected void AddCards(IEnumerable<Node> cards)
    {
        var grid = Content.Add(new Grid { Columns = 3, Cell = ShopCard.Measure, Spacing = new(15, 18), Padding = new(0, 0, 0, Room) });
        foreach (var card in cards)
            grid.Add(card);
    }

    /// <summary>One wide card where there is nothing to choose from.</summary>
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
    public static readonly System.Numerics.Vector2 Measure = new(190, 240);

    protected ShopCard(int seed, string icon, string price, SKColor colour)
    {
        Size = Measure;
        Add(new Drawn((sketch, box) => sketch.Piece(box, 14, seed, Palette.Card, drop: 6))).Fill();
        BuyButton = Add(new StampButton(price) { Bounds = new(8, 193, 182, 246) });
        BuyButton.SetColor(colour);
        BuyButton.BackImage.Icon = icon;
        BuyButton.BackImage.FontSize = 25;
    }

    public CommonButton BuyButton { get; }
}
