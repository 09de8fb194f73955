namespace Bake.Art;

/// <summary>Text in five languages, written in the face that belongs to the language. Of a style it knows size, colour and outline.</summary>
public static class Lettering
{
    static readonly Fonts Fonts = Fonts.FromSystem();

    /// <summary>Which faces there are: on a computer that gets better ones, or its first, what is written is baked anew.</summary>
    public static string Faces => string.Concat(Fonts.Faces.Select(face => face.File).OfType<string>().Distinct()
        .Select(path => $"{Path.GetFileName(path)} {new FileInfo(path).Length}\n"));

    /// <summary>Languages whose letters no font has: what is written in them is a row of boxes.</summary>
    public static IEnumerable<Language> Unwritten => Enum.GetValues<Language>().Where(static language => !Fonts.HasLettersOf(language));

    public static SKFont Font(Language language, FontWeight weight, float size)
    {
        var font = Fonts.Faces[Fonts.Of(language, weight)].At(size);
        font.Edging = SKFontEdging.Antialias;
        return font;
    }

    static SKFont Font(TextStyle style) => Font(Words.Language, style.Weight, style.Size);

    public static float Width(string text, TextStyle style)
    {
        using var font = Font(style);
        return font.MeasureText(text);
    }

    /// <summary>
    /// Draws into the middle of a box: shrinks down to the style's least size, then squeezes. Lines end only where the text says so.
    /// </summary>
    public static void Draw(SKCanvas canvas, string text, SKRect box, TextStyle style)
    {
        // An enlarged canvas enlarges the letters too.
        var smallest = style.MinSize / MathF.Max(1, canvas.TotalMatrix.ScaleX);
        var lines = text.Split('\n');
        float widest;
        while (true)
        {
            widest = lines.Max(line => Width(line, style));
            var fits = lines.Length * style.Size * style.LineHeight <= box.Height + style.Size * .35f && widest <= box.Width + 1;
            if (fits || style.Size <= smallest)
                break;
            style = style with { Size = MathF.Max(smallest, style.Size - 1) };
        }
        using var font = Font(style);
        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        var step = style.Size * style.LineHeight;
        canvas.Save();
        if (widest > box.Width + 1)
            canvas.Scale(MathF.Max(.5f, box.Width / widest), 1, box.MidX, 0);
        foreach (var (i, line) in lines.Index())
        {
            var left = box.MidX - font.MeasureText(line) / 2;
            var foot = box.MidY - step * lines.Length / 2 + step * (i + .5f) + style.Size * .37f;
            if (style.OutlineWidth > 0)
            {
                paint.Style = SKPaintStyle.StrokeAndFill;
                paint.StrokeWidth = style.OutlineWidth * 2;
                paint.Color = Solid(style.Outline);
                canvas.DrawText(line, left, foot, SKTextAlign.Left, font, paint);
            }
            paint.Style = SKPaintStyle.Fill;
            paint.Color = Solid(style.Colour);
            canvas.DrawText(line, left, foot, SKTextAlign.Left, font, paint);
        }
        canvas.Restore();

        static SKColor Solid(Rgba colour) => new(colour.R, colour.G, colour.B);
    }

    /// <summary>One line around a point.</summary>
    public static void Line(SKCanvas canvas, string text, float x, float y, TextStyle style)
    {
        var half = Width(text, style) / 2 + 1;
        Draw(canvas, text, new(x - half, y - style.Size, x + half, y + style.Size), style);
    }
}
