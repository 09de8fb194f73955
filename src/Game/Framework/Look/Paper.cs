namespace Q8206.Util;

/// <summary>
/// Sheets of paper, the stuff that panels and controls are cut from, and plain strokes of a pen. Sizes are units of the canvas.
/// </summary>
public static class Paper
{
    /// <summary>A piece of paper on a table, its contour along the edge.</summary>
    /// <param name="shade">Width of the shadow tone on the lower right.</param>
    /// <param name="drop">How far its flat shadow falls on the table.</param>
    public static void Piece(this Sketch sketch, SKPath path, SKColor fill, float ink = 4, float shade = 5, float drop = 0, SKColor? contour = null)
    {
        if (drop > 0)
        {
            using var shadow = path.Moved(drop * .5f, drop);
            sketch.Fill(shadow, Palette.Ink.WithAlpha(50), ink / 2);
        }
        if (shade > 0)
        {
            using var moved = path.Moved(-shade, -shade * 1.1f);
            using var lit = path.Op(moved, SKPathOp.Intersect);
            sketch.Fill(path, Palette.Shade(fill, .13f));
            sketch.Fill(lit, fill);
        }
        else
        {
            sketch.Fill(path, fill);
        }
        if (ink > 0)
            sketch.Stroke(path, contour ?? Palette.Ink, ink);
    }

    public static void Piece(this Sketch sketch, string outline, SKColor fill, float ink = 4, float shade = 5, float drop = 0)
    {
        using var path = Outline.Read(outline);
        sketch.Piece(path, fill, ink, shade, drop);
    }

    /// <summary>The same for a plain sheet.</summary>
    public static void Piece(this Sketch sketch, SKRect sheet, float radius, int seed, SKColor fill, float ink = 4, float shade = 5, float drop = 0)
    {
        using var path = Cut.Sheet(sheet, radius, seed);
        sketch.Piece(path, fill, ink, shade, drop);
    }

    public static void Fill(this Sketch sketch, string outline, SKColor colour)
    {
        using var path = Outline.Read(outline);
        sketch.Fill(path, colour);
    }

    /// <summary>Draws only the part of a path that lies on the sheet.</summary>
    public static void FillOn(this Sketch sketch, SKPath sheet, SKPath path, SKColor colour)
    {
        using var part = path.Op(sheet, SKPathOp.Intersect);
        sketch.Fill(part, colour);
    }

    public static void FillOn(this Sketch sketch, SKPath sheet, SKRect box, SKColor colour)
    {
        using var path = Rounded(box, 0);
        sketch.FillOn(sheet, path, colour);
    }

    public static void Box(this Sketch sketch, SKRect r, float radius, SKColor colour)
    {
        if (r.Width <= 0 || r.Height <= 0)
            return;
        using var path = Rounded(r, MathF.Min(radius, MathF.Min(r.Width, r.Height) / 2));
        sketch.Fill(path, colour);
    }

    public static void Stroke(this Sketch sketch, string outline, SKColor colour, float width, params ReadOnlySpan<float> dash)
    {
        using var path = Outline.Read(outline);
        sketch.Stroke(path, colour, width, dash);
    }

    public static void Line(this Sketch sketch, float x0, float y0, float x1, float y1, SKColor colour, float width) =>
        sketch.Line(new Vector2(x0, y0), new Vector2(x1, y1), colour, width);

    /// <summary>Adhesive tape with torn ends; the strip that headings stand on.</summary>
    public static void Tape(this Sketch sketch, SKRect r, SKColor colour, float ink = 4, float drop = 4)
    {
        using var strip = Cut.Tape(r);
        sketch.Piece(strip, colour, ink, 0, drop);
        sketch.Line(r.Left + 16, r.Top + 8, r.Right - 16, r.Top + 8, Palette.Tint(colour, .35f), 3);
    }

    static SKPath Rounded(SKRect r, float radius)
    {
        using var path = new SKPathBuilder();
        if (radius > 0)
            path.AddRoundRect(r, radius, radius);
        else
            path.AddRect(r);
        return path.Detach();
    }

    static SKPath Moved(this SKPath path, float x, float y)
    {
        using var moved = new SKPathBuilder();
        moved.AddPath(path, x, y);
        return moved.Detach();
    }
}
