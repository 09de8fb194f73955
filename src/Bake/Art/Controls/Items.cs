using SkiaSharp;

namespace Bake.Art;

public static partial class Controls
{
    /// <summary>The frame of all that has a rarity: relics, equipment, people. Draw what it holds over it.</summary>
    public static void RarityFrame(SKCanvas canvas, SKRect r, SKColor colour, bool chosen = false, State state = State.Normal)
    {
        var sunk = state == State.Pressed ? 3 : 0;
        r.Offset(0, sunk);
        if (chosen)
            Paper.Piece(canvas, SKRect.Inflate(r, 6, 6), 18, 1, Palette.Red, shade: 0);
        colour = In(state, colour);
        Paper.Piece(canvas, r, 14, 1, colour, drop: chosen ? 0 : 5 - sunk);
        using var inner = Paper.Sheet(SKRect.Inflate(r, -8, -8), 8, 1);
        Paper.Fill(canvas, inner, Palette.Tint(colour, .78f));
    }

    /// <summary>An item in the frame of its rarity. Best at 96 or more.</summary>
    /// <param name="stars">1 to 3; the first star is not shown.</param>
    public static void ItemFrame(SKCanvas canvas, SKRect r, int stars, string? icon = null, string? count = null, State state = State.Normal, bool chosen = false)
    {
        RarityFrame(canvas, r, Marks.StarColour(stars), chosen, state);
        var size = MathF.Min(r.Width, r.Height) * .66f;
        if (icon != null)
            Icons.Draw(canvas, icon, r.MidX - size / 2, r.MidY - size / 2 - (count != null ? 4 : 0), size, state == State.Disabled);
        for (var i = 0; i < stars && stars > 1; i++)
            Icons.Draw(canvas, "star", r.MidX - stars * 11 + i * 22, r.Top - 12, 24);
        if (count != null)
            Lettering.Draw(canvas, count, new(r.Left, r.Bottom - 41, r.Right - 13, r.Bottom - 9),
                TextStyle.Number with { Size = 24, Align = Align.Right, Outline = Palette.Card, OutlineWidth = 4 });
    }

    /// <summary>A piece of equipment, 1 to 50, in the frame of its grade.</summary>
    public static void Equipment(SKCanvas canvas, SKRect r, int number, bool chosen = false)
    {
        var grade = (number - 1) % 5 + 1;
        var size = MathF.Min(r.Width, r.Height);
        RarityFrame(canvas, r, Marks.RarityColour(grade), chosen);
        Icons.Draw(canvas, $"equip-{number}", r.MidX - size * .33f, r.MidY - size * .35f, size * .66f);
        Marks.Rarity(canvas, r.Left + 16, r.Bottom - 14, size * .32f, grade);
    }

    /// <summary>A row of a list: a file with its coloured spine. Height 88 to 120.</summary>
    /// <param name="free">Width to keep free on the right; that area is returned.</param>
    public static SKRect Row(SKCanvas canvas, SKRect r, string title, string? sub = null, string? icon = null, SKColor? spine = null,
        State state = State.Normal, float free = 0)
    {
        using var sheet = Paper.Sheet(r, 12, 2);
        Paper.Piece(canvas, sheet, In(state, state == State.Pressed ? Palette.Paper : Palette.Card), drop: state == State.Pressed ? 0 : 4);
        canvas.Save();
        canvas.ClipPath(sheet, SKClipOperation.Intersect, true);
        Paper.Box(canvas, r with { Right = r.Left + 18 }, 0, In(state, spine ?? Palette.Green));
        canvas.Restore();
        Paper.Stroke(canvas, sheet, Palette.Ink, 4);
        var left = r.Left + 32;
        if (icon != null)
        {
            var size = MathF.Min(72, r.Height - 24);
            Icons.Draw(canvas, icon, left - 2, r.MidY - size / 2, size, state == State.Disabled);
            left += size + 12;
        }
        var right = r.Right - 16 - free;
        var ink = InkOn(Palette.Card, state);
        var titleFoot = sub == null ? r.Bottom - 6 : r.MidY + 4;
        Lettering.Draw(canvas, title, new(left, r.Top + 6, right, titleFoot), new(28, Weight.Black, ink, Wrap: sub == null));
        if (sub != null)
            Lettering.Draw(canvas, sub, new(left, r.MidY + 2, right, r.Bottom - 8), new(22, Colour: Palette.Mix(ink, Palette.Card, .2f)));
        return new(right + 6, r.Top + 8, r.Right - 12, r.Bottom - 10);
    }
}
