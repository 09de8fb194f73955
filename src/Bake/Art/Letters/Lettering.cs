namespace Bake.Art;

/// <summary>Text in five languages, written in the face that belongs to the language.</summary>
public static class Lettering
{
    static readonly Fonts Fonts = Fonts.FromSystem();

    /// <summary>Which faces there are: on a computer that gets better ones, or its first, what is written is baked anew.</summary>
    public static string Faces => string.Concat(Fonts.Faces.Select(face => face.File).OfType<string>().Distinct()
        .Select(path => $"{Path.GetFileName(path)} {new FileInfo(path).Length}\n"));

    public static SKFont Font(Lang lang, Weight weight, float size)
    {
        var language = lang switch
        {
            Lang.Ja => Language.Japanese,
            Lang.Ko => Language.Korean,
            Lang.ZhHans => Language.SimplifiedChinese,
            Lang.ZhHant => Language.TraditionalChinese,
            _ => Language.English,
        };
        var font = Fonts.Faces[Fonts.Of(language, weight == Weight.Black ? FontWeight.Black : FontWeight.Bold)].At(size);
        font.Edging = SKFontEdging.Antialias;
        return font;
    }

    static SKFont Font(TextStyle style) => Font(style.Lang ?? Words.Language, style.Weight, style.Size);

    public static float Width(string text, TextStyle style)
    {
        using var font = Font(style);
        return font.MeasureText(text);
    }

    /// <summary>Draws into a box: wraps, shrinks down to MinSize, then squeezes.</summary>
    public static void Draw(SKCanvas canvas, string text, SKRect box, TextStyle style)
    {
        // An enlarged canvas enlarges the letters too.
        var smallest = style.MinSize / MathF.Max(1, canvas.TotalMatrix.ScaleX);
        string[] lines;
        float widest;
        while (true)
        {
            using var probe = Font(style);
            lines = style.Wrap ? LineBreaks.Wrap(text, probe, box.Width) : text.Split('\n');
            widest = lines.Max(line => probe.MeasureText(line));
            var fits = lines.Length * style.Size * style.LineHeight <= box.Height + style.Size * .35f && widest <= box.Width + 1;
            if (fits || style.Size <= smallest)
                break;
            style = style with { Size = MathF.Max(smallest, style.Size - 1) };
        }
        using var font = Font(style);
        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        var step = style.Size * style.LineHeight;
        var top = style.VAlign switch
        {
            VAlign.Top => box.Top,
            VAlign.Bottom => box.Bottom - step * lines.Length,
            _ => box.MidY - step * lines.Length / 2
        };
        var x = style.Align switch { Align.Left => box.Left, Align.Right => box.Right, _ => box.MidX };
        canvas.Save();
        if (widest > box.Width + 1)
            canvas.Scale(MathF.Max(.5f, box.Width / widest), 1, x, 0);
        for (var i = 0; i < lines.Length; i++)
        {
            var width = font.MeasureText(lines[i]);
            var left = style.Align switch { Align.Left => x, Align.Right => x - width, _ => x - width / 2 };
            var foot = top + step * (i + .5f) + style.Size * .37f;
            if (style.OutlineWidth > 0)
            {
                paint.Style = SKPaintStyle.StrokeAndFill;
                paint.StrokeWidth = style.OutlineWidth * 2;
                paint.Color = style.Outline ?? Palette.Card;
                canvas.DrawText(lines[i], left, foot, SKTextAlign.Left, font, paint);
            }
            paint.Style = SKPaintStyle.Fill;
            paint.Color = style.Colour ?? Palette.Ink;
            canvas.DrawText(lines[i], left, foot, SKTextAlign.Left, font, paint);
        }
        canvas.Restore();
    }

    /// <summary>One line at a point; y is the middle of the line.</summary>
    public static void Line(SKCanvas canvas, string text, float x, float y, TextStyle style)
    {
        var width = Width(text, style) + 2;
        var left = style.Align switch { Align.Left => x, Align.Right => x - width, _ => x - width / 2 };
        Draw(canvas, text, new(left, y - style.Size, left + width, y + style.Size), style with { Wrap = false, VAlign = VAlign.Middle });
    }

    public static void Number(SKCanvas canvas, string text, float x, float y, float size = 26, Align align = Align.Left, SKColor? colour = null) =>
        Line(canvas, text, x, y, TextStyle.Number with { Size = size, Align = align, Colour = colour });
}
