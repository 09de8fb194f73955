using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Bake;

/// <summary>Lays pictures into pages as small as they can be. Equal pictures are kept once.</summary>
/// <param name="side">Pixels along the edge of a page; a larger picture gets a page of its own size.</param>
sealed class Pages(int side = 1024)
{
    /// <summary>Around each picture its edge is repeated, so that neighbours never bleed in, also when drawn small.</summary>
    const int Gap = 4;

    /// <summary>Pixels by which pages are made narrower to see whether their pictures then leave less of them empty.</summary>
    const int Step = 32;

    /// <summary>Fills from the top. Each picture comes to lie as high as those before it let it.</summary>
    sealed class Page(int width, int height)
    {
        /// <summary>How far down it is filled, from each of these places on to the next, from left to right.</summary>
        readonly List<(int X, int Y)> _edge = [(0, 0)];
        int _right;

        public readonly List<(SKBitmap Bitmap, int X, int Y)> Pictures = [];
        public int Height { get; private set; }

        /// <summary>It is cut to what is used, in steps of four pixels: copies half and a quarter as large need whole ones, too.</summary>
        public int UsedWidth => (_right + 3) / 4 * 4;

        /// <summary>False if it has no room left.</summary>
        public bool Add(SKBitmap picture)
        {
            var (wide, high) = (picture.Width + 2 * Gap, picture.Height + 2 * Gap);
            var (x, y) = (0, height);
            for (int i = 0; i < _edge.Count && _edge[i].X + wide <= width; i++)
            {
                int top = 0;
                for (int under = i; under < _edge.Count && _edge[under].X < _edge[i].X + wide; under++)
                    top = Math.Max(top, _edge[under].Y);
                if (top < y)
                    (x, y) = (_edge[i].X, top);
            }
            var (right, bottom) = (x + wide, y + high);
            if (bottom > height)
                return false;

            int beside = _edge.FindLast(place => place.X <= right).Y;
            _edge.RemoveAll(place => place.X >= x && place.X <= right);
            int at = _edge.FindLastIndex(place => place.X < x) + 1;
            _edge.Insert(at, (x, bottom));
            if (right < width)
                _edge.Insert(at + 1, (right, beside));
            Pictures.Add((picture, x + Gap, y + Gap));
            (_right, Height) = (Math.Max(_right, right), Math.Max(Height, bottom));
            return true;
        }
    }

    readonly List<Page> _pages = [];

    /// <summary>Where each picture lies, in the order given.</summary>
    public (int Page, int X, int Y)[] Place(SKBitmap[] pictures)
    {
        var contents = Array.ConvertAll(pictures, picture => (picture.Width, Convert.ToHexString(SHA256.HashData(picture.GetPixelSpan()))));
        var first = contents.Zip(pictures).DistinctBy(p => p.First).ToDictionary();
        List<SKBitmap> open = [.. first.Values.OrderByDescending(picture => picture.Height).ThenByDescending(picture => picture.Width)];
        while (open.Count > 0)
        {
            int width = Math.Max(side, open[0].Width + 2 * Gap), height = Math.Max(side, open[0].Height + 2 * Gap);
            var page = new Page(width, height);
            open.RemoveAll(page.Add);
            _pages.Add(Narrow(page, width, height));
        }
        var places = _pages.Index().SelectMany(page => page.Item.Pictures, (page, p) => (p.Bitmap, (page.Index, p.X, p.Y))).ToDictionary();
        return Array.ConvertAll(contents, content => places[first[content]]);
    }

    /// <summary>The same pictures on the smallest page that holds them.</summary>
    static Page Narrow(Page page, int width, int height)
    {
        var smallest = page;
        while ((width -= Step) > 0)
        {
            var narrower = new Page(width, height);
            if (!page.Pictures.TrueForAll(picture => narrower.Add(picture.Bitmap)))
                break;
            if (narrower.UsedWidth * narrower.Height < smallest.UsedWidth * smallest.Height)
                smallest = narrower;
        }
        return smallest;
    }

    public byte[][] Encode()
    {
        // Here the calling thread works along. In a parallel query it would only wait, and with many families soon all threads would.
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
    static readonly byte[] Full =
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
                var full = Full.AsSpan((int)opacity << 8, 256);
                pixel = full[(byte)pixel] | (uint)full[(byte)(pixel >> 8)] << 8 | (uint)full[(byte)(pixel >> 16)] << 16 | opacity << 24;
            }
    }
}
