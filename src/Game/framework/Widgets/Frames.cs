using SkiaSharp;
using Stage;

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

    /// <summary>Relics have one to three stars; they use every other colour.</summary>
    public static SKColor OfStars(int stars) => Colour(stars * 2 - 1);
}

/// <summary>A star with the number of the rarity; (x, y) is its middle.</summary>
public sealed class RarityStar : Drawn
{
    readonly SKColor _paper;

    public RarityStar(float x, float y, float size, int rarity)
    {
        _paper = Rarity.Colour(rarity);
        Bounds = SKRect.Create(x - size / 2, y - size / 2, size, size);
        this.Write(rarity.ToString(), size / 2, size * .52f,
            Lettering.Word with { Size = size * .56f, MinSize = 10, Colour = Palette.IsDark(_paper) ? Palette.Card : Palette.Ink });
    }

    protected override void OnSketch(Sketch sketch, SKRect r)
    {
        float unit = r.Width / 64;
        sketch.Piece($"X{32 * unit} {35 * unit} {35 * unit} {24 * unit} 5", _paper, ink: 6 * unit, shade: 3 * unit);
    }
}

/// <summary>The frame of all that has a rarity: relics, equipment, people. What it holds is its child.</summary>
public class RarityFrame(SKColor colour) : PaperNode
{
    public bool IsChosen { get; set
        {
            if (field == value)
                return;
            field = value;
            Redraw();
        }
    }
    public SKColor Rarity { get; set
        {
            field = value;
            Redraw();
        }
    } = colour;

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
/// <param name="stars">1 to 3; a single star is not shown.</param>
/// <param name="picture">The picture's address.</param>
public sealed class ItemFrame(int stars, string? picture = null, string? count = null) : RarityFrame(Util.Rarity.OfStars(stars))
{
    Image? _icon;

    protected override void OnWake()
    {
        float size = MathF.Min(Width, Height) * .66f;
        if (picture != null)
            _icon = Add(new Image(picture) { Bounds = SKRect.Create((Width - size) / 2, (Height - size) / 2 - (count != null ? 4 : 0), size, size) });
        for (int i = 0; i < stars && stars > 1; i++)
            this.Icon("star", Width / 2 - stars * 11 + i * 22, -12, 24);
        if (count != null)
            this.Write(count, new SKRect(0, Height - 41, Width - 13, Height - 9),
                Lettering.Number with { Size = 24, Align = Align.Right, Outline = Palette.Card, OutlineWidth = 4 });
        Match(_icon);
    }

    protected override void OnGreyChange() => Match(_icon);
}
