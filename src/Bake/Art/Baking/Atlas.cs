using System.Security.Cryptography;
using SkiaSharp;

namespace Bake.Art;

/// <summary>Where a picture lies in the atlas, in pixels.</summary>
public sealed record Sprite(int X, int Y, int Width, int Height);

/// <summary>A sprite and where its upper left corner belongs, in units.</summary>
public sealed record Placed(string Sprite, float Left, float Top);

/// <summary>Draws small pictures, cuts off what is empty around them and packs them into one. Equal ones are kept once.</summary>
/// <param name="scale">Pixels for one unit.</param>
public sealed class Atlas(float scale)
{
    const int Side = 1024, Gap = 2;

    readonly List<(string Name, SKBitmap Bitmap)> entries = [];
    readonly Dictionary<string, string> nameOfContent = [];

    public float Scale => scale;

    /// <summary>Adds what is drawn within a box; null if that is nothing.</summary>
    public Placed? Add(string name, SKRect box, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)MathF.Ceiling(box.Width * scale), (int)MathF.Ceiling(box.Height * scale)));
        surface.Canvas.Scale(scale);
        surface.Canvas.Translate(-box.Left, -box.Top);
        draw(surface.Canvas);
        using var image = surface.Snapshot();
        using var whole = SKBitmap.FromImage(image);
        if (Used(whole) is not { } used)
            return null;
        using var part = new SKBitmap();
        whole.ExtractSubset(part, used);
        var cut = part.Copy();
        var content = $"{cut.Width} {Convert.ToHexString(SHA256.HashData(cut.GetPixelSpan()))}";
        if (nameOfContent.TryAdd(content, name))
            entries.Add((name, cut));
        return new(nameOfContent[content], box.Left + used.Left / scale, box.Top + used.Top / scale);
    }

    static SKRectI? Used(SKBitmap bitmap)
    {
        var (left, top, right, bottom) = (bitmap.Width, bitmap.Height, -1, -1);
        for (var y = 0; y < bitmap.Height; y++)
        {
            for (var x = 0; x < bitmap.Width; x++)
            {
                if (bitmap.GetPixel(x, y).Alpha == 0)
                    continue;
                (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x), Math.Max(bottom, y));
            }
        }
        return right < 0 ? null : new SKRectI(left, top, right + 1, bottom + 1);
    }

    /// <summary>Packs all in rows, the highest first.</summary>
    public (SKImage Image, Dictionary<string, Sprite> Sprites) Pack()
    {
        var sprites = new Dictionary<string, Sprite>();
        var (x, y, row) = (Gap, Gap, 0);
        foreach (var (name, bitmap) in entries.OrderByDescending(e => e.Bitmap.Height))
        {
            if (x + bitmap.Width + Gap > Side)
                (x, y, row) = (Gap, y + row + Gap, 0);
            sprites[name] = new(x, y, bitmap.Width, bitmap.Height);
            x += bitmap.Width + Gap;
            row = Math.Max(row, bitmap.Height);
        }
        using var surface = SKSurface.Create(new SKImageInfo(Side, y + row + Gap));
        foreach (var (name, bitmap) in entries)
            surface.Canvas.DrawBitmap(bitmap, sprites[name].X, sprites[name].Y, SKSamplingOptions.Default);
        return (surface.Snapshot(), sprites);
    }
}
