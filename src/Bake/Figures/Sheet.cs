using System.Numerics;
using System.Runtime.InteropServices;
using Bake.Art;
using SkiaSharp;
using Stage.Skeletons;

namespace Bake.Figures;

/// <summary>One part of a figure as a picture, with its place in the figure's drawing.</summary>
/// <param name="Box">In units of the drawing, y down.</param>
sealed record Cut(SKBitmap Bitmap, SKRect Box)
{
    public SKPointI At { get; set; }

    /// <param name="pivot">Of the bone it hangs on, in the drawing.</param>
    /// <param name="unit">World units for a unit of the drawing.</param>
    public PictureAttachment Hang(string name, SKPoint pivot, float unit) =>
        new(name, At.X, At.Y, Bitmap.Width, Bitmap.Height, new Vector2(Box.Left - pivot.X, pivot.Y - Box.Top) * unit, new Vector2(Box.Width, Box.Height) * unit);
}

/// <summary>Draws the parts of one figure and lays them together on a texture of its own.</summary>
/// <param name="scale">Pixels for a unit of the drawing.</param>
sealed class Sheet(float scale)
{
    readonly List<Cut> _cuts = [];

    /// <summary>The contour or the papers of one part; null where it has none.</summary>
    public Cut? Add(Rig rig, Part part, bool contour)
    {
        if (contour && part.Shapes.All(s => s.Touch != Touch.Paper))
            return null;
        // A clear rim keeps the edges smooth when the part is turned.
        var box = SKRect.Inflate(part.Shapes.Select(s => s.Path.TightBounds).Aggregate(SKRect.Union), rig.Contour + 3, rig.Contour + 3);
        _cuts.Add(Draw(rig, part, contour, box));
        return _cuts[^1];
    }

    /// <summary>What must lie on <paramref name="face"/> so that it looks like the same part in another mood; null if nothing.</summary>
    public Cut? AddMood(Cut face, Rig rig, Part part)
    {
        var other = Draw(rig, part, contour: false, face.Box);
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
        if (changed.IsEmpty)
            return null;
        var patch = new SKBitmap();
        other.Bitmap.ExtractSubset(patch, changed);
        _cuts.Add(new(patch.Copy(), SKRect.Create(face.Box.Left + changed.Left / scale, face.Box.Top + changed.Top / scale, changed.Width / scale, changed.Height / scale)));
        return _cuts[^1];

        static ReadOnlySpan<uint> RowOf(SKBitmap bitmap, int y) => MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan().Slice(y * bitmap.RowBytes, bitmap.Width * 4));
    }

    Cut Draw(Rig rig, Part part, bool contour, SKRect box)
    {
        var (width, height) = ((int)MathF.Ceiling(box.Width * scale - .01f), (int)MathF.Ceiling(box.Height * scale - .01f));
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Scale(scale);
            canvas.Translate(-box.Left, -box.Top);
            rig.Draw(canvas, part, SKMatrix.Identity, contour);
        }
        return new(bitmap, SKRect.Create(box.Left, box.Top, width / scale, height / scale));
    }

    /// <summary>Settles where every part lies, and returns the texture as a PNG file.</summary>
    public byte[] Pack()
    {
        var pages = new Pages();
        foreach (var (i, (page, x, y)) in pages.Place([.. _cuts.Select(c => c.Bitmap)]).Index())
        {
            if (page > 0)
                throw new InvalidOperationException("A figure's parts must fit on one texture.");
            _cuts[i].At = new(x, y);
        }
        return pages.Encode()[0];
    }
}
