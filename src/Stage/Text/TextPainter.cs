using System.Runtime.InteropServices;

namespace Stage;

/// <summary>
/// Draws letters from pictures that are rasterised once for each pixel size and outline width,
/// so a text that changes every frame costs no rasterising and no memory.
/// </summary>
public sealed class TextPainter(Atlas atlas, Fonts fonts)
{
    readonly record struct Entry(Sprite Sprite, Vector2 Offset, bool Empty);
    /// <summary>How a character is written, and how much room it takes at size 1.</summary>
    internal readonly record struct Shape(int Face, ushort Glyph, float Advance);

    /// <summary>Advances are measured at this size and scaled, without rounding.</summary>
    const float MeasuredSize = 100;

    /// <summary>Letters beyond so many pixels are drawn from smaller ones, so that each fits a page.</summary>
    const int Largest = 400;

    /// <summary>From this on one sees that letters are enlarged.</summary>
    const float Enlarged = 1.2f;

    // Keys are packed numbers: these two are asked for every letter of every frame.
    readonly Dictionary<ulong, Entry> _glyphs = [];
    readonly Dictionary<(int Face, int Size), SKFont> _fonts = [];
    readonly Dictionary<int, Shape> _shapes = [];

    /// <summary>The same for plain letters and digits, which counters change all the time.</summary>
    readonly Shape[] _plain = new Shape[fonts.Faces.Count * Plain];
    const int Plain = 128;

    public Fonts Fonts => fonts;

    /// <summary>Whose letter forms are drawn. Texts lay themselves out anew after a change.</summary>
    public Language Language
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Version++;
        }
    } = Language.Japanese;

    /// <summary>Grows whenever measured texts may be measured differently.</summary>
    public int Version { get; private set; } = 1;

    /// <summary>
    /// Pixels for each unit, which changes with the window only. Glyphs are rasterised for it;
    /// text that grows and shrinks for a moment does so through its transform and reuses them.
    /// Set it between frames: a change throws the old glyphs away.
    /// </summary>
    public float Scale
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            _glyphs.Clear();
            atlas.Clear();
        }
    } = 1;

    /// <summary>Uploads the glyphs that came new. Call it before the frame is played.</summary>
    public void Flush() => atlas.Flush();

    /// <summary>How a character is written in a face, or in the next that has it.</summary>
    internal ref readonly Shape Find(int rune, int face)
    {
        if (rune < Plain)
        {
            ref var plain = ref _plain[face * Plain + rune];
            if (plain.Advance == 0)
                plain = Measure(rune, face);
            return ref plain;
        }
        ref var shape = ref CollectionsMarshal.GetValueRefOrAddDefault(_shapes, face << 21 | rune, out bool known);
        if (!known)
            shape = Measure(rune, face);
        return ref shape;
    }

    Shape Measure(int rune, int face)
    {
        var (actual, glyph) = fonts.Find(rune, face);
        Span<float> advance = stackalloc float[1];
        Font(actual, (int)MeasuredSize).GetGlyphWidths([glyph], advance, []);
        return new(actual, glyph, advance[0] / MeasuredSize);
    }

    /// <summary>How letters of one size go to the window: worked out once for all of them.</summary>
    public readonly struct Pen
    {
        internal readonly int Pixels, Outline;
        internal readonly Matrix3x2 Place, Shape;
        internal readonly bool IsStill;

        /// <param name="place">From units to window pixels.</param>
        /// <param name="outline">Width around the letters, in units; 0 draws the letters themselves.</param>
        internal Pen(float scale, float size, float outline, in Matrix3x2 place, bool slanted)
        {
            Pixels = Math.Clamp((int)MathF.Round(size * scale), 4, Largest);
            Outline = (int)MathF.Round(outline * scale * 4);
            Place = place;
            float shrink = size / Pixels;
            var shape = new Matrix3x2(place.M11 * shrink, place.M12 * shrink, place.M21 * shrink, place.M22 * shrink, 0, 0);
            // Drawn as rasterised, but for the fraction of a pixel by which sizes are rounded.
            IsStill = !slanted && MathF.Abs(shape.M11 - 1) < 0.04f && MathF.Abs(shape.M22 - 1) < 0.04f && shape.M12 == 0 && shape.M21 == 0;
            Shape = IsStill ? Matrix3x2.Identity : slanted ? new Matrix3x2(1, 0, -0.2f, 1, 0, 0) * shape : shape;
        }
    }

    /// <param name="isSteady">As large as in the last frame. What stays enlarged gets letters of its own, or they would be blurred for good.</param>
    public Pen Take(float size, float outline, in Matrix3x2 place, bool slanted = false, bool isInWorld = false, bool isSteady = false)
    {
        float now = new Vector2(place.M21, place.M22).Length();
        return new(isInWorld ? DetailOf(now) : isSteady && now > Scale * Enlarged ? now : Scale, size, outline, place, slanted);
    }

    /// <summary>
    /// Pixels for each unit of a world, whose units may be large and whose camera zooms: as many as it shows now, in steps, so that a zoom
    /// rasterises letters only now and then.
    /// </summary>
    float DetailOf(float now) => now <= 0 ? Scale : Scale * MathF.Pow(2, MathF.Ceiling(MathF.Log2(now / Scale) * 2 - 0.1f) / 2);

    /// <summary>Draws one glyph, its foot at a place in units.</summary>
    public void Draw(DrawList list, in Pen pen, int face, ushort glyph, Vector2 at, Rgba color)
    {
        ref readonly var entry = ref Get(face, glyph, pen.Pixels, pen.Outline);
        if (entry.Empty)
            return;
        var matrix = pen.Shape;
        var foot = Vector2.Transform(at, pen.Place);
        matrix.Translation = pen.IsStill
            ? new Vector2(MathF.Round(foot.X), MathF.Round(foot.Y)) + entry.Offset // whole pixels are sharpest
            : foot + Vector2.Transform(entry.Offset, matrix);
        list.Quad(entry.Sprite, matrix, new(entry.Sprite.Width, entry.Sprite.Height), color);
    }

    SKFont Font(int face, int size)
    {
        ref var font = ref CollectionsMarshal.GetValueRefOrAddDefault(_fonts, (face, size), out _);
        return font ??= fonts.Faces[face].At(size);
    }

    /// <param name="outline">In quarters of a pixel.</param>
    ref readonly Entry Get(int face, ushort glyph, int size, int outline)
    {
        ref var entry = ref CollectionsMarshal.GetValueRefOrAddDefault(_glyphs,
            (ulong)face << 48 | (ulong)glyph << 32 | (ulong)size << 16 | (uint)outline, out bool known);
        if (!known)
            entry = Rasterise(face, glyph, size, outline);
        return ref entry;
    }

    Entry Rasterise(int face, ushort glyph, int size, int outline)
    {
        using var path = Font(face, size).GetGlyphPath(glyph);
        if (path is null || path.IsEmpty)
            return new(default, default, Empty: true);
        float width = outline / 4f;
        var box = path.TightBounds;
        box.Inflate(width + 1, width + 1);
        int left = (int)MathF.Floor(box.Left), top = (int)MathF.Floor(box.Top);
        using var paint = new SKPaint
        {
            IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = width * 2,
            Style = width > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill
        };
        var sprite = atlas.Add((int)MathF.Ceiling(box.Right) - left, (int)MathF.Ceiling(box.Bottom) - top, canvas =>
        {
            canvas.Translate(-left, -top);
            canvas.DrawPath(path, paint);
        });
        return new(sprite, new(left, top), Empty: false);
    }
}
