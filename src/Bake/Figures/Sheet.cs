using System.Runtime.InteropServices;
using Bake.Art;
using Stage.Skeletons;

namespace Bake.Figures;

/// <summary>One part of a figure as a picture, with its place in the figure's drawing.</summary>
/// <param name="Box">In units of the drawing, y down.</param>
sealed record Cut(SKBitmap Bitmap, SKRect Box)
{
    public SKPointI At { get; set; }

    public Cut Part(SKRectI pixels, float scale)
    {
        using var part = new SKBitmap();
        Bitmap.ExtractSubset(part, pixels);
        return new(part.Copy(),
            SKRect.Create(Box.Left + pixels.Left / scale, Box.Top + pixels.Top / scale, pixels.Width / scale, pixels.Height / scale));
    }

    /// <param name="pivot">Of the bone it hangs on, in the drawing.</param>
    /// <param name="unit">World units for a unit of the drawing.</param>
    public PictureAttachment Hang(string name, SKPoint pivot, float unit) =>
        new(name, At.X, At.Y, Bitmap.Width, Bitmap.Height, new Vector2(Box.Left - pivot.X, pivot.Y - Box.Top) * unit,
            new Vector2(Box.Width, Box.Height) * unit);
}

/// <summary>Draws the parts of figures and lays them together on one texture. What several figures share is drawn once.</summary>
/// <param name="scale">Pixels for a unit of the drawing.</param>
/// <param name="side">Pixels along the texture's edge, doubled until all parts fit.</param>
sealed class Sheet(float scale, int side = 1024)
{
    readonly List<Cut> _cuts = [];
    readonly Dictionary<(Part, bool), Cut> _parts = [];

    /// <summary>The contour or the papers of one part; null where it has none.</summary>
    public Cut? Add(Rig rig, Part part, bool contour)
    {
        if (contour && part.Shapes.All(s => s.Touch != Touch.Paper))
            return null;
        if (_parts.TryGetValue((part, contour), out var known))
            return known;
        // A clear rim keeps the edges smooth when the part is turned.
        var box = SKRect.Inflate(part.Shapes.Select(s => s.Path.TightBounds).Aggregate(SKRect.Union), rig.Contour + 3, rig.Contour + 3);
        return _parts[(part, contour)] = Keep(Draw(box, canvas => rig.Draw(canvas, part, SKMatrix.Identity, contour)));
    }

    /// <summary>Anything else, drawn somewhere in the box.</summary>
    public Cut Add(SKRect box, Action<SKCanvas> draw)
    {
        var whole = Draw(box, draw);
        return Keep(whole.Part(Output.Used(whole.Bitmap), scale));
    }

    Cut Keep(Cut cut)
    {
        _cuts.Add(cut);
        return cut;
    }

    /// <summary>What must lie on <paramref name="face"/> so that it looks like the same part in another mood; null if nothing.</summary>
    public Cut? AddMood(Cut face, Rig rig, Part part)
    {
        var other = Draw(face.Box, canvas => rig.Draw(canvas, part, SKMatrix.Identity, contour: false));
        SKRectI changed = default;
        for (var y = 0; y < face.Bitmap.Height; y++)
        {
            var before = RowOf(face.Bitmap, y);
            var after = RowOf(other.Bitmap, y);
            var left = before.CommonPrefixLength(after);
            if (left == before.Length)
                continue;
            var right = before.Length;
            while (before[right - 1] == after[right - 1])
                right--;
            changed = changed.IsEmpty ? new(left, y, right, y + 1) : SKRectI.Union(changed, new(left, y, right, y + 1));
        }
        return changed.IsEmpty ? null : Keep(other.Part(changed, scale));

        static ReadOnlySpan<uint> RowOf(SKBitmap bitmap, int y) =>
            MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan().Slice(y * bitmap.RowBytes, bitmap.Width * 4));
    }

    Cut Draw(SKRect box, Action<SKCanvas> draw)
    {
        var (width, height) = ((int)MathF.Ceiling(box.Width * scale - .01f), (int)MathF.Ceiling(box.Height * scale - .01f));
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Scale(scale);
            canvas.Translate(-box.Left, -box.Top);
            draw(canvas);
        }
        return new(bitmap, SKRect.Create(box.Left, box.Top, width / scale, height / scale));
    }

    /// <summary>Settles where every part lies, and returns the texture as a PNG file.</summary>
    public byte[] Pack()
    {
        SKBitmap[] parts = [.. _cuts.Select(cut => cut.Bitmap)];
        var pages = new Pages(side);
        var places = pages.Place(parts);
        for (int wider = 2 * side; places.Any(place => place.Page > 0); wider *= 2)
            places = (pages = new(wider)).Place(parts);
        foreach (var (i, (_, x, y)) in places.Index())
            _cuts[i].At = new(x, y);
        return pages.Encode()[0];
    }
}
