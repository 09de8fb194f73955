using System.Runtime.InteropServices;
using System.Security.Cryptography;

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
        public int X, Y, Row, Right;
        public int Height => Y + Row;

        /// <summary>It is cut to what is used, in steps of four pixels: copies half and a quarter as large need whole ones, too.</summary>
        public int UsedWidth => (Right + 3) / 4 * 4;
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
        to.Right = Math.Max(to.Right, to.X);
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
        using var whole = new SKBitmap(new SKImageInfo(page.UsedWidth, page.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        var pixels = MemoryMarshal.Cast<byte, uint>(whole.GetPixelSpan());
        foreach (var (bitmap, x, y) in page.Pictures)
            for (var row = -Gap; row < bitmap.Height + Gap; row++)
            {
                var from = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan())
                    .Slice(Math.Clamp(row, 0, bitmap.Height - 1) * bitmap.Width, bitmap.Width);
                var to = pixels.Slice((y + row) * page.UsedWidth + x - Gap, Gap + from.Length + Gap);
                to[..Gap].Fill(from[0]);
                from.CopyTo(to[Gap..]);
                to[^Gap..].Fill(from[^1]);
            }
        Unmix(pixels);
        using var png = whole.PeekPixels().Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, 4));
        return png!.ToArray();
    }

    /// <summary>The full strength of a colour that was drawn with this opacity: row by opacity, column by colour.</summary>
    static readonly byte[] _full =
    [
        .. from opacity in Enumerable.Range(0, 256)
           from colour in Enumerable.Range(0, 256)
           select (byte)MathF.Round(255 * Math.Min(1, colour * (1 / 255f) * (1 / (opacity * (1 / 255f))))),
    ];

    /// <summary>PNG keeps colours apart from their opacity. The encoder would also part them, but work out each pixel anew.</summary>
    static void Unmix(Span<uint> pixels)
    {
        foreach (ref var pixel in pixels)
            if (pixel >> 24 is > 0 and < 255 and var opacity)
            {
                var full = _full.AsSpan((int)opacity << 8, 256);
                pixel = full[(byte)pixel] | (uint)full[(byte)(pixel >> 8)] << 8 | (uint)full[(byte)(pixel >> 16)] << 16 | opacity << 24;
            }
    }
}
