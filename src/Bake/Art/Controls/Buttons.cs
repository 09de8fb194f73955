using SkiaSharp;

namespace Bake.Art;

public enum State { Normal, Pressed, Disabled }

/// <summary>Primary is the stamp's red, one a screen; Secondary a label; Sticky a note that offers something extra.</summary>
public enum ButtonKind { Primary, Secondary, Sticky }

/// <summary>Everything that can be read, pressed or pulled, in units of the 640 × 1136 canvas.</summary>
public static partial class Controls
{
    /// <summary>Height of the side edge that a button loses when it is pressed.</summary>
    public const float Press = 8;

    /// <summary>Borders of buttons that are baked without text and stretched.</summary>
    public static readonly Slice ButtonSlice = new(28, 28, 28, 28);

    /// <summary>A button with text, and perhaps an icon before it. Good heights: 72 to 96.</summary>
    public static void Button(SKCanvas canvas, SKRect r, string text, ButtonKind kind = ButtonKind.Primary, State state = State.Normal, string? icon = null)
    {
        var face = kind switch { ButtonKind.Primary => Palette.Red, ButtonKind.Secondary => Palette.Card, _ => Palette.Yellow };
        var top = Key(canvas, r, face, state);
        var margin = 16f;
        switch (kind)
        {
            case ButtonKind.Primary:
                StampFrame(canvas, top, face, state);
                break;
            case ButtonKind.Secondary:
                var inset = top.Width < 130 ? 6 : 9;
                margin = inset + 14;
                foreach (var x in new[] { top.Left + inset, top.Right - inset - 6 })
                    Paper.Box(canvas, new(x, top.Top + 9, x + 6, top.Bottom - 9), 3, In(state, Palette.Green));
                break;
            case ButtonKind.Sticky:
                Paper.Box(canvas, new(top.Left + 4, top.Top + 2, top.Right - 4, top.Top + 12), 5, Palette.Shade(In(state, face), .07f));
                break;
        }
        Label(canvas, new(top.Left + margin, top.Top, top.Right - margin, top.Bottom), text, icon, Math.Clamp(top.Height * .46f, 21, 34), InkOn(face, state), state);
    }

    /// <summary>A button in any colour: a word with an icon, and under it perhaps a price.</summary>
    public static void Button(SKCanvas canvas, SKRect r, string text, SKColor colour, State state = State.Normal, string? icon = null, string? price = null,
        string? priceIcon = null, float size = 28)
    {
        var top = Key(canvas, r, colour, state);
        StampFrame(canvas, top, colour, state);
        var ink = InkOn(colour, state);
        var middle = price == null ? top.MidY : top.Top + top.Height * .35f;
        Label(canvas, new(top.Left + 14, middle - size, top.Right - 14, middle + size), text, icon, size, ink, state);
        if (price != null)
        {
            var line = top.Top + top.Height * .7f;
            Label(canvas, new(top.Left + 14, line - 17, top.Right - 14, line + 17), price, priceIcon, priceIcon == null ? 21 : 25, ink, state);
        }
    }

    /// <summary>A square button with an icon and perhaps a word under it.</summary>
    public static void IconButton(SKCanvas canvas, SKRect r, string icon, State state = State.Normal, string? label = null, SKColor? colour = null)
    {
        var top = Key(canvas, r, colour ?? Palette.Card, state);
        var size = MathF.Min(top.Width, top.Height) * (label == null ? .74f : .6f);
        Icons.Draw(canvas, icon, top.MidX - size / 2, label == null ? top.MidY - size / 2 : top.Top + 5, size, state == State.Disabled);
        if (label != null)
            Lettering.Draw(canvas, label, new(top.Left + 5, top.Bottom - 29, top.Right - 5, top.Bottom - 3),
                new(21, Weight.Black, InkOn(colour ?? Palette.Card, state), Align.Centre, Wrap: false));
    }

    /// <summary>The round button that closes a dialog. Pale, so that it never competes with the red one. Touch area at least 72.</summary>
    public static void Close(SKCanvas canvas, float x, float y, float radius = 32, State state = State.Normal)
    {
        var top = Key(canvas, new(x - radius, y - radius, x + radius, y + radius + 4), Palette.Paper, state, radius);
        var arm = radius * .28f;
        var ink = InkOn(Palette.Paper, state);
        Paper.Line(canvas, top.MidX - arm, top.MidY - arm, top.MidX + arm, top.MidY + arm, ink, 7);
        Paper.Line(canvas, top.MidX + arm, top.MidY - arm, top.MidX - arm, top.MidY + arm, ink, 7);
    }

    /// <summary>The small red "+" that leads to the shop.</summary>
    public static void Plus(SKCanvas canvas, float x, float y)
    {
        Paper.Piece(canvas, new(x - 14, y - 14, x + 14, y + 14), 9, 1, Palette.Red, 3, 0);
        Paper.Line(canvas, x - 7, y, x + 7, y, Palette.Card, 5);
        Paper.Line(canvas, x, y - 7, x, y + 7, Palette.Card, 5);
    }

    static SKColor In(State state, SKColor colour) => state == State.Disabled ? Recolour.Greyed.Apply(colour) : colour;

    static SKColor InkOn(SKColor face, State state) => (Palette.IsDark(face), state) switch
    {
        (true, State.Disabled) => Palette.PaperShade,
        (false, State.Disabled) => Palette.Shade(Palette.Stone, .25f),
        (true, _) => Palette.Card,
        _ => Palette.Ink,
    };

    /// <summary>The body of all buttons: a face on a side edge, that sinks when pressed. Returns the face.</summary>
    static SKRect Key(SKCanvas canvas, SKRect r, SKColor colour, State state, float radius = 18)
    {
        var sunk = state == State.Pressed ? Press - 2 : 0;
        var face = In(state, colour);
        var side = Palette.IsDark(colour) ? Palette.Shade(face, .36f) : Palette.Shade(Palette.Mix(face, Palette.PaperShade, .3f), .2f);
        Paper.Piece(canvas, new(r.Left + 2, r.Top + 2 + sunk, r.Right - 2, r.Bottom - 2), radius, 1, side, shade: 0, drop: sunk > 0 ? 0 : 4);
        var top = new SKRect(r.Left + 4, r.Top + 4 + sunk, r.Right - 4, r.Bottom - 4 - Press + sunk);
        using var sheet = Paper.Sheet(top, radius - 2, 1);
        Paper.Fill(canvas, sheet, face);
        return top;
    }

    static void StampFrame(SKCanvas canvas, SKRect top, SKColor colour, State state)
    {
        using var frame = Paper.Sheet(new(top.Left + 6, top.Top + 6, top.Right - 6, top.Bottom - 6), 11, 3);
        Paper.Stroke(canvas, frame, Palette.Mix(In(state, colour), Palette.Card, .4f), 3);
    }

    /// <summary>An icon and a word, centred as one.</summary>
    static void Label(SKCanvas canvas, SKRect area, string text, string? icon, float size, SKColor ink, State state)
    {
        var style = new TextStyle(size, Weight.Black, ink, Align.Centre, Wrap: false);
        if (icon == null)
        {
            Lettering.Draw(canvas, text, area, style);
            return;
        }
        var picture = MathF.Min(48, area.Height * .78f);
        var gap = text == "" ? 0 : 8;
        var width = MathF.Min(Lettering.Width(text, style) + 2, area.Width - picture - gap);
        var left = area.MidX - (picture + gap + width) / 2;
        Icons.Draw(canvas, icon, left, area.MidY - picture / 2, picture, state == State.Disabled);
        Lettering.Draw(canvas, text, new(left + picture + gap, area.Top, left + picture + gap + width, area.Bottom), style);
    }
}
