using System.Security.Cryptography;
using SkiaSharp;

namespace Bake;

/// <summary>Lays pictures into pages, the highest first, row by row. Equal pictures are kept once.</summary>
/// <param name="side">Pixels along the edge of a page; a higher picture gets a page of its own size.</param>
sealed class Pages(int side = 1024)
{
    /// <summary>Around each picture its edge is repeated, so that neighbours never bleed in, also when drawn small.</summary>
    const int Gap = 4;

    sealed class Page(int width)
    {
        public readonly List<(SKBitmap Bitmap, int X, int Y)> Pictures = [];
        public readonly int Width = width;
        public int X, Y, Row;
        public int Height => Y + Row;
    }

    readonly List<Page> _pages = [];

    /// <summary>Where each picture lies, in the order given.</summary>
    public (int Page, int X, int Y)[] Place(SKBitmap[] pictures)
    {
        var places = new (int, int, int)[pictures.Length];
        var known = new Dictionary<(int, string), (int, int, int)>();
        foreach (var (i, picture) in pictures.Index().OrderByDescending(p => p.Item.Height).ThenByDescending(p => p.Item.Width))
        {
            var content = (picture.Width, Convert.ToHexString(SHA256.HashData(picture.GetPixelSpan())));
            if (!known.TryGetValue(content, out places[i]))
                known[content] = places[i] = Place(picture);
        }
        return places;
    }

    (int, int, int) Place(SKBitmap picture)
    {
        var (width, height) = (picture.Width + 2 * Gap, picture.Height + 2 * Gap);
        var page = _pages.FindIndex(p => Fits(p, width, height));
        if (page < 0)
        {
            page = _pages.Count;
            _pages.Add(new(Math.Max(side, width)));
        }
        var to = _pages[page];
        if (to.X + width > to.Width)
            (to.X, to.Y, to.Row) = (0, to.Y + to.Row, 0);
        var (x, y) = (to.X + Gap, to.Y + Gap);
        to.Pictures.Add((picture, x, y));
        to.X += width;
        to.Row = Math.Max(to.Row, height);
        return (page, x, y);
    }

    bool Fits(Page page, int width, int height) =>
        width <= page.Width && (page.X + width <= page.Width ? page.Y : page.Height) + height <= Math.Max(side, page.Height);

    public byte[][] Encode()
    {
        // Who starts such a loop works along; who reads a parallel query only waits, and with many families soon all do.
        var encoded = new byte[_pages.Count][];
        Parallel.For(0, encoded.Length, i => encoded[i] = Encode(_pages[i]));
        return encoded;
    }

    static byte[] Encode(Page page)
    {
        using var whole = new SKBitmap(new SKImageInfo(page.Width, page.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(whole))
        {
            using var copy = new SKPaint { BlendMode = SKBlendMode.Src };
            foreach (var (bitmap, x, y) in page.Pictures)
            {
                using var image = SKImage.FromBitmap(bitmap);
                using var shader = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, SKSamplingOptions.Default,
                    SKMatrix.CreateTranslation(x, y));
                copy.Shader = shader;
                canvas.DrawRect(x - Gap, y - Gap, bitmap.Width + 2 * Gap, bitmap.Height + 2 * Gap, copy);
            }
        }
        using var png = whole.PeekPixels().Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, 4));
        return png!.ToArray();
    }
}
