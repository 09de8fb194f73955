namespace Bake.Art;

/// <summary>
/// The office seen over a corner. A cell is a diamond of 80 × 40; a runs down to the right, b down to the left, h up in pixels.
/// Mirrored: a and b change sides, so that a room can be furnished once and stand either way round.
/// </summary>
public sealed record Iso(float X, float Y, bool Mirrored = false)
{
    public const float Half = 40;
    int Side => Mirrored ? -1 : 1;

    public SKPoint At(float a, float b, float h = 0) => new(X + (a - b) * Half * Side, Y + (a + b) * Half / 2 - h);
    public Iso Move(float a, float b)
    {
        var place = At(a, b);
        return this with { X = place.X, Y = place.Y };
    }

    /// <summary>Lays a flat drawing on the floor; 40 of its units are a cell.</summary>
    public SKMatrix Floor(float a, float b)
    {
        var place = At(a, b);
        return new(Side, -Side, place.X, .5f, .5f, place.Y, 0, 0, 1);
    }

    /// <summary>
    /// Hangs a flat drawing on a plane that runs along a (the main wall, the front of a desk). Writing stays readable: in a mirrored room it starts
    /// at the far end.
    /// </summary>
    public SKMatrix Along(float a, float b, float h, float width)
    {
        var place = At(Mirrored ? a + width / Half : a, b, h);
        return new(1, 0, place.X, .5f * Side, 1, place.Y, 0, 0, 1);
    }
    /// <summary>The same on a plane that runs along b.</summary>
    public SKMatrix Across(float a, float b, float h, float width)
    {
        var place = At(a, Mirrored ? b : b + width / Half, h);
        return new(1, 0, place.X, -.5f * Side, 1, place.Y, 0, 0, 1);
    }

    public SKPath Shape(params (float A, float B, float H)[] corners)
    {
        using var path = new SKPathBuilder();
        var first = true;
        foreach (var (a, b, h) in corners)
        {
            var corner = At(a, b, h);
            if (first)
                path.MoveTo(corner);
            else
                path.LineTo(corner);
            first = false;
        }
        path.Close();
        return path.Detach();
    }
}

/// <summary>A thing made of blocks: one contour around all, three flat tones.</summary>
public sealed class Blocks(Iso at)
{
    readonly List<(SKPath Path, SKColor Colour)> _faces = [];
    readonly List<(SKMatrix Plane, Action<SKCanvas> Draw)> _prints = [];

    /// <summary>A block whose back corner is a, b, h; w runs along a, d along b, t upwards.</summary>
    public Blocks Box(float a, float b, float h, float w, float d, float t, SKColor colour)
    {
        var (left, right) = at.Mirrored ? (Palette.Shade(colour, .2f), colour) : (colour, Palette.Shade(colour, .2f));
        _faces.Add((at.Shape((a, b + d, h), (a + w, b + d, h), (a + w, b + d, h + t), (a, b + d, h + t)), left));
        _faces.Add((at.Shape((a + w, b, h), (a + w, b + d, h), (a + w, b + d, h + t), (a + w, b, h + t)), right));
        _faces.Add((at.Shape((a, b, h + t), (a + w, b, h + t), (a + w, b + d, h + t), (a, b + d, h + t)), Palette.Tint(colour, .3f)));
        return this;
    }

    /// <summary>Something flat on a face that runs along a; 40 units are a cell, 0,0 is its upper corner.</summary>
    public Blocks OnAlong(float a, float b, float h, float width, Action<SKCanvas> draw)
    {
        _prints.Add((at.Along(a, b, h, width), draw));
        return this;
    }
    public Blocks OnAcross(float a, float b, float h, float width, Action<SKCanvas> draw)
    {
        _prints.Add((at.Across(a, b, h, width), draw));
        return this;
    }
    public Blocks OnTop(float a, float b, float h, Action<SKCanvas> draw)
    {
        _prints.Add((at.Floor(a, b).PostConcat(SKMatrix.CreateTranslation(0, -h)), draw));
        return this;
    }

    /// <summary>Draws all that was put together, once: its faces are gone afterwards.</summary>
    public void Draw(SKCanvas canvas, float ink = 3.2f)
    {
        using var paint = new SKPaint
        {
            IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = ink * 2,
            Color = Palette.Ink
        };
        foreach (var face in _faces)
            canvas.DrawPath(face.Path, paint);
        paint.StrokeWidth = .8f;
        foreach (var face in _faces)
        {
            paint.Color = face.Colour;
            canvas.DrawPath(face.Path, paint);
        }
        foreach (var (plane, draw) in _prints)
        {
            canvas.Save();
            canvas.Concat(plane);
            draw(canvas);
            canvas.Restore();
        }
        foreach (var face in _faces)
            face.Path.Dispose();
    }
}
