namespace Bake.Art;

/// <summary>
/// How cut paper looks, for figures, icons and panels alike: one contour around the whole, flat colour, a shadow tone on the lower right.
/// </summary>
public static class Press
{
    /// <summary>
    /// Outlines one paper. Drawn for all papers of a thing before the first of them is painted, the contours join around the whole
    /// and none is left between its parts.
    /// </summary>
    public static void Contour(SKCanvas canvas, SKPath paper, float width, SKColor ink)
    {
        using var pen = new SKPaint { IsAntialias = true, Color = ink, StrokeJoin = SKStrokeJoin.Round };
        canvas.DrawPath(paper, pen);
        if (width <= 0)
            return;
        // Filled and stroked in one go, holes would close.
        pen.Style = SKPaintStyle.Stroke;
        pen.StrokeWidth = width * 2;
        canvas.DrawPath(paper, pen);
    }

    /// <summary>Flat colour, with its shadow tone along the lower right edge.</summary>
    public static void Paper(SKCanvas canvas, SKPath paper, SKColor colour, SKColor shadow, float rim)
    {
        using var fill = new SKPaint { IsAntialias = true, Color = shadow };
        canvas.DrawPath(paper, fill);
        canvas.Save();
        canvas.ClipPath(paper, SKClipOperation.Intersect, true);
        canvas.Translate(-rim, -rim * 1.1f);
        fill.Color = colour;
        canvas.DrawPath(paper, fill);
        canvas.Restore();
    }

    /// <summary>Paints shapes from back to front, without contours. Each paper throws a little shadow on those below it.</summary>
    public static void Paint(SKCanvas canvas, IEnumerable<Shape> shapes, IReadOnlyDictionary<string, string>? dyes, Recolour recolour,
        bool shadows = true)
    {
        using var fill = new SKPaint { IsAntialias = true };
        SKPath? last = null;
        foreach (var (name, touch, path) in shapes)
        {
            var colour = recolour.Apply(Palette.Get(name, dyes));
            if (touch == Touch.Paper)
                last = path;
            if (touch == Touch.Paper && shadows)
            {
                fill.Color = recolour.Apply(Palette.Ink).WithAlpha(70);
                canvas.Save();
                canvas.Translate(1.4f, 1.8f);
                canvas.DrawPath(path, fill);
                canvas.Restore();
                var size = MathF.Min(path.Bounds.Width, path.Bounds.Height);
                Paper(canvas, path, colour, recolour.Apply(Palette.Get(name + "-", dyes)), Math.Clamp(size * .09f, 1.2f, 4.5f));
                continue;
            }
            fill.Color = colour;
            canvas.Save();
            if (touch == Touch.Inlay && last != null)
                canvas.ClipPath(last, SKClipOperation.Intersect, true);
            canvas.DrawPath(path, fill);
            canvas.Restore();
        }
    }
}
