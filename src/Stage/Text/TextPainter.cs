using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Stage;

/// <summary>
/// Draws letters from pictures that are rasterised once for each pixel size and outline width,
/// so a text that changes every frame costs no rasterising and no memory.
/// </summary>
public sealed class TextPainter(Atlas atlas, Fonts fonts)
{
    readonly record struct Entry(Sprite Sprite, Vector2 Offset, bool Empty);
    readonly record struct Shape(int Face, ushort Glyph, float Advance);

    /// <summary>Advances are measured at this size and scaled, without rounding.</summary>
    const float MeasuredSize = 100;

    // Keys are packed numbers: these two are asked for every letter of every frame.
    readonly Dictionary<ulong, Entry> _glyphs = [];
    readonly Dictionary<(int Face, int Size), SKFont> _fonts = [];
    readonly Dictionary<int, Shape> _shapes = [];

    public Fonts Fonts => fonts;

    /// <summary>Whose letter forms are drawn. Texts lay themselves out anew after a change.</summary>
    public Language Language
    {
        get;
        set
        {
            if (field == value) return;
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
            if (field == value) return;
            field = value;
            _glyphs.Clear();
            atlas.Clear();
        }
    } = 1;

    /// <summary>Uploads the glyphs that came new. Call it before the frame is played.</summary>
    public void Flush() => atlas.Flush();

    /// <summary>How a character is written in a face, or in the next that has it, and how much room it takes at size 1.</summary>
    public (int Face, ushort Glyph, float Advance) Find(int rune, int face)
    {
        ref var shape = ref CollectionsMarshal.GetValueRefOrAddDefault(_shapes, face << 21 | rune, out bool known);
        if (!known)
        {
            int actual = fonts.For(rune, face);
            ushort glyph = fonts.Faces[actual].GlyphOf(rune);
            Span<float> advance = stackalloc float[1];
            Font(actual, (int)MeasuredSize).GetGlyphWidths([glyph], advance, []);
            shape = new(actual, glyph, advance[0] / MeasuredSize);
        }
        return (shape.Face, shape.Glyph, shape.Advance);
    }

    /// <summary>Draws one glyph, its foot where <paramref name="place"/> puts <paramref name="at"/>.</summary>
    /// <param name="place">From units to window pixels.</param>
    /// <param name="outline">Width around the letter, in units; 0 draws the letter itself.</param>
    public void Draw(DrawList list, int face, ushort glyph, float size, float outline, Vector2 at, in Matrix3x2 place, Rgba color, bool slanted = false)
    {
        int pixels = Math.Max(4, (int)MathF.Round(size * Scale));
        var entry = Get(face, glyph, pixels, (int)MathF.Round(outline * Scale * 4));
        if (entry.Empty) return;
        float shrink = size / pixels;
        var matrix = new Matrix3x2(place.M11 * shrink, place.M12 * shrink, place.M21 * shrink, place.M22 * shrink, 0, 0);
        var foot = Vector2.Transform(at, place);
        if (slanted) matrix = new Matrix3x2(1, 0, -0.2f, 1, 0, 0) * matrix;
        else if (IsStill(matrix)) // whole pixels are sharpest
            (matrix, foot) = (Matrix3x2.Identity, new(MathF.Round(foot.X), MathF.Round(foot.Y)));
        matrix.Translation = foot + Vector2.Transform(entry.Offset, matrix);
        list.Quad(entry.Sprite, matrix, new(entry.Sprite.Width, entry.Sprite.Height), color);
    }

    /// <summary>Drawn as rasterised, but for the fraction of a pixel by which sizes are rounded.</summary>
    static bool IsStill(in Matrix3x2 m) => MathF.Abs(m.M11 - 1) < 0.04f && MathF.Abs(m.M22 - 1) < 0.04f && m.M12 == 0 && m.M21 == 0;

    SKFont Font(int face, int size)
    {
        ref var font = ref CollectionsMarshal.GetValueRefOrAddDefault(_fonts, (face, size), out _);
        return font ??= fonts.Faces[face].At(size);
    }

    /// <param name="outline">In quarters of a pixel.</param>
    Entry Get(int face, ushort glyph, int size, int outline)
    {
        ref var entry = ref CollectionsMarshal.GetValueRefOrAddDefault(_glyphs, (ulong)face << 48 | (ulong)glyph << 32 | (ulong)size << 16 | (uint)outline, out bool known);
        if (!known) entry = Rasterise(face, glyph, size, outline);
        return entry;
    }

    Entry Rasterise(int face, ushort glyph, int size, int outline)
    {
        using var path = Font(face, size).GetGlyphPath(glyph);
        if (path is null || path.IsEmpty) return new(default, default, Empty: true);
        float width = outline / 4f;
        var box = path.TightBounds;
        box.Inflate(width + 1, width + 1);
        int left = (int)MathF.Floor(box.Left), top = (int)MathF.Floor(box.Top);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round, StrokeWidth = width * 2, Style = width > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill };
        var sprite = atlas.Add((int)MathF.Ceiling(box.Right) - left, (int)MathF.Ceiling(box.Bottom) - top, canvas =>
        {
            canvas.Translate(-left, -top);
            canvas.DrawPath(path, paint);
        });
        return new(sprite, new(left, top), Empty: false);
    }
}
