namespace Q8206.Util;

/// <summary>The colours of rarity.</summary>
public static class Rarity
{
    /// <summary>1 to 5: steel, green, blue, plum, gold.</summary>
    public static SKColor Colour(int rarity) => rarity switch
    {
        <= 1 => Palette.Steel,
        2 => Palette.Leaf,
        3 => Palette.Mix(Palette.Blue, Palette.Sky, .25f),
        4 => Palette.Mix(Palette.Plum, Palette.Lilac, .25f),
        _ => Palette.Yellow,
    };

    /// <summary>Items have a rarity of one to three; they use every other colour.</summary>
    public static SKColor OfItem(int rarity) => Colour(rarity * 2 - 1);

    /// <summary>The icon for rarity. An item shows one to three of them.</summary>
    public const string Sign = "rarity";
}

/// <summary>An item's rarity as signs in a row. Its position is the middle of their upper edge.</summary>
public sealed class RarityRow : Node
{
    const int Most = 3;

    readonly Image[] _signs = new Image[Most];
    readonly float _step;

    /// <summary>1 to 3; 0 for items without a rarity.</summary>
    public int Count
    {
        set
        {
            for (int i = 0; i < Most; i++)
            {
                _signs[i].IsActive = i < value;
                _signs[i].X = (i - Math.Min(value, Most) / 2f) * _step;
            }
        }
    }

    /// <param name="size">The size of a sign.</param>
    /// <param name="step">The distance from one sign to the next.</param>
    public RarityRow(float size, float step, int count = 0)
    {
        _step = step;
        for (int i = 0; i < Most; i++)
            _signs[i] = this.Icon(Rarity.Sign, 0, 0, size);
        Count = count;
    }
}

/// <summary>A hexagon with the number of the rarity; (x, y) is its middle. Stars are for promotions.</summary>
public sealed class RaritySign : Drawn
{
    readonly Label _number;

    public int Rarity
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            _number.Text = value.ToString();
            _number.Colour = Palette.IsDark(Paper) ? Palette.Card : Palette.Ink;
            Redraw();
        }
    }

    SKColor Paper => Util.Rarity.Colour(Rarity);

    public RaritySign(float x, float y, float size, int rarity = 1)
    {
        Bounds = SKRect.Create(x - size / 2, y - size / 2, size, size);
        _number = this.Write("", new SKRect(0, size * .02f, size, size * 1.02f), Lettering.Word with { Size = size * .56f, MinSize = 10 });
        Rarity = rarity;
    }

    protected override void OnSketch(Sketch sketch, SKRect r)
    {
        float unit = r.Width / 64;
        sketch.Piece($"X{32 * unit} {33 * unit} {31 * unit} {31 * unit} 3", Paper, ink: 6 * unit, shade: 3 * unit);
    }
}

/// <summary>The frame of everything that has a rarity: relics, equipment, people. The content is added as a child.</summary>
public class RarityFrame(SKColor colour) : PaperNode
{
    public bool IsChosen { get; set => Set(ref field, value); }
    public SKColor Rarity { get; set => Set(ref field, value); } = colour;

    protected override void OnSketch(Sketch sketch, SKRect r)
    {
        if (IsChosen)
            sketch.Piece(SKRect.Inflate(r, 6, 6), 18, 1, Palette.Red, shade: 0);
        var paper = In(Rarity);
        sketch.Piece(r, 14, 1, paper, drop: IsChosen ? 0 : 5);
        using var inner = Cut.Sheet(SKRect.Inflate(r, -8, -8), 8, 1);
        sketch.Fill(inner, Palette.Tint(paper, .78f));
    }
}

/// <summary>An item in the frame of its rarity. Best at 96 or more.</summary>
public sealed class ItemFrame : RarityFrame
{
    static readonly TextStyle Letters = Lettering.Number with { Size = 24, Align = Align.Right, Outline = Palette.Card, OutlineWidth = 4 };

    readonly Image _icon;
    readonly RarityRow _signs;
    readonly Label _count;

    /// <summary>1 to 3; 0 for items without a rarity.</summary>
    public int Grade
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Rarity = Util.Rarity.OfItem(value);
            _signs.Count = value;
        }
    }

    /// <summary>The picture's address.</summary>
    public string? Picture
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            _icon.Show(value);
        }
    }

    public string? Count
    {
        get => _count.Text;
        set
        {
            _count.Text = value ?? "";
            Arrange();
        }
    }

    public ItemFrame(int grade = 0, string? picture = null, string? count = null) : base(Util.Rarity.OfItem(grade))
    {
        _icon = Add(new Image());
        _signs = Add(new RarityRow(24, 22));
        _count = Add(new Label("", Letters));
        (Grade, Picture, Count) = (grade, picture, count);
    }

    protected override void OnResize()
    {
        base.OnResize();
        Arrange();
    }

    protected override void OnGreyChange() => Match(_icon);

    void Arrange()
    {
        float size = MathF.Min(Width, Height) * .66f;
        _icon.Bounds = SKRect.Create((Width - size) / 2, (Height - size) / 2 - (Count != "" ? 4 : 0), size, size);
        _signs.Position = new(Width / 2, -12);
        _count.Bounds = new(0, Height - 41, Width - 13, Height - 9);
    }
}
