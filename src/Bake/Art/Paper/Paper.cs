/*
 * Paints pieces of paper, flat shapes and pen strokes for the other drawing code. An outline comes
 * as a path, as text for Outline.Read or as a rectangle for Cut; the overloads that make a path
 * also dispose of it, while a path handed in stays the caller's. Piece lays down shadow, body and
 * contour in that order, each over the last. No state is kept here, and any change to the canvas
 * matrix is undone before returning.
 */
namespace Bake.Art;

/// <summary>Sheets of paper, the stuff that panels and controls are cut from, and plain strokes of a pen.</summary>
public static class Paper
{
    /// <summary>A piece of paper on a table, its contour along the edge.</summary>
    /// <param name="shade">Width of the shadow tone on the lower right.</param>
    /// <param name="drop">How far its flat shadow falls on the table.</param>
    public static void Piece(SKCanvas canvas, SKPath path, SKColor fill, float ink = 4, float shade = 5, float drop = 0)
    {
        if (drop > 0)
        {
            // The shadow is stroked as well as filled, with the width of the ink, so that it is as
            // large as the piece with its contour.
            using var shadow = new SKPaint
            {
                IsAntialias = true,
                Color = Palette.Ink.WithAlpha(50),
                Style = SKPaintStyle.StrokeAndFill,
                StrokeWidth = ink,
                StrokeJoin = SKStrokeJoin.Round
            };
            canvas.Save();
            // A drop of 8 shifts the shadow 4 to the right and 8 down, in the canvas's present
            // units: on a turned canvas the shadow turns too.
            canvas.Translate(drop * .5f, drop);
            canvas.DrawPath(path, shadow);
            canvas.Restore();
        }
        // Without a shade the body is one flat tone and Press is not called.
        if (shade > 0)
            Press.Paper(canvas, path, fill, Palette.Shade(fill, .13f), shade);
        else
            Fill(canvas, path, fill);
        // The contour is centred on the edge, so half its width lies outside: ink 4 needs 2 units
        // of room around the path.
        if (ink > 0)
            Stroke(canvas, path, Palette.Ink, ink);
    }

    public static void Piece(SKCanvas canvas, string outline, SKColor fill, float ink = 4, float shade = 5, float drop = 0)
    {
        using var path = Outline.Read(outline);
        Piece(canvas, path, fill, ink, shade, drop);
    }

    /// <summary>The same for a plain sheet.</summary>
    public static void Piece(SKCanvas canvas, SKRect sheet, float radius, int seed, SKColor fill, float ink = 4, float shade = 5, float drop = 0)
    {
        using var path = Cut.Sheet(sheet, radius, seed);
        Piece(canvas, path, fill, ink, shade, drop);
    }

    public static void Fill(SKCanvas canvas, SKPath path, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawPath(path, paint);
    }

    public static void Fill(SKCanvas canvas, string outline, SKColor colour)
    {
        using var path = Outline.Read(outline);
        Fill(canvas, path, colour);
    }

    public static void Box(SKCanvas canvas, SKRect r, float radius, SKColor colour)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = colour };
        canvas.DrawRoundRect(r, radius, radius, paint);
    }

    /// <summary>
    /// The dash gives lengths of stroke and gap in turn and must have an even count; none at all
    /// means a solid line.
    /// </summary>
    public static void Stroke(SKCanvas canvas, SKPath path, SKColor colour, float width, params float[] dash)
    {
        using var pen = Pen(colour, width, dash);
        canvas.DrawPath(path, pen);
    }

    public static void Stroke(SKCanvas canvas, string outline, SKColor colour, float width, params float[] dash)
    {
        using var path = Outline.Read(outline);
        Stroke(canvas, path, colour, width, dash);
    }

    /// <summary>
    /// The round caps reach half the width beyond both ends: a line of width 3 from x = 14 starts
    /// at 12.5.
    /// </summary>
    public static void Line(SKCanvas canvas, float x0, float y0, float x1, float y1, SKColor colour, float width, params float[] dash)
    {
        using var pen = Pen(colour, width, dash);
        canvas.DrawLine(x0, y0, x1, y1, pen);
    }

    /// <summary>
    /// The caller owns the pen and must dispose of it. Round caps also lengthen each dash, so a gap
    /// has to be wider than the pen to be seen.
    /// </summary>
    static SKPaint Pen(SKColor colour, float width, float[] dash) => new()
    {
        IsAntialias = true,
        Color = colour,
        Style = SKPaintStyle.Stroke,
        StrokeWidth = width,
        StrokeCap = SKStrokeCap.Round,
        StrokeJoin = SKStrokeJoin.Round,
        PathEffect = dash.Length > 0 ? SKPathEffect.CreateDash(dash, 0) : null,
    };

    /// <summary>Adhesive tape with torn ends; the strip that headings stand on.</summary>
    public static void Tape(SKCanvas canvas, SKRect r, SKColor colour, float turn)
    {
        using var strip = Cut.Tape(r);
        canvas.Save();
        // The turn is about the middle of r, so strip, shadow and light line can all be given in
        // the upright measures of r.
        canvas.RotateDegrees(turn, r.MidX, r.MidY);
        Piece(canvas, strip, colour, 4, 0, 4);
        Line(canvas, r.Left + 16, r.Top + 8, r.Right - 16, r.Top + 8, Palette.Tint(colour, .35f), 3);
        canvas.Restore();
    }
}
