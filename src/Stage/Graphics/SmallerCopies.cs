using System.Runtime.InteropServices;

namespace Stage;

/// <summary>
/// What a texture shows when it is drawn small. Graphics cards can make it themselves, but the game would wait for it, and long where the
/// processor draws. So workers do it, to the same pixels but for some roundings.
/// </summary>
public static class SmallerCopies
{
    /// <summary>Sizes of a texture with all its copies.</summary>
    const int Sizes = 3;

    /// <summary>The picture itself, half and a quarter of it.</summary>
    public static SKBitmap[] Make(SKBitmap picture)
    {
        List<SKBitmap> all = [picture];
        while (all.Count < Sizes && Math.Max(all[^1].Width, all[^1].Height) > 1)
            all.Add(Halve(all[^1]));
        return [.. all];
    }

    static SKBitmap Halve(SKBitmap from)
    {
        var to = new SKBitmap(from.Info.WithSize(Math.Max(from.Width / 2, 1), Math.Max(from.Height / 2, 1)));
        ReadOnlySpan<uint> pixels = MemoryMarshal.Cast<byte, uint>(from.GetPixelSpan());
        var halved = MemoryMarshal.Cast<byte, uint>(to.GetPixelSpan());
        Span<(int First, int Second, uint Part)> columns = new (int, int, uint)[to.Width];
        for (int x = 0; x < to.Width; x++)
            columns[x] = Between(x, from.Width, to.Width);
        for (int y = 0; y < to.Height; y++)
        {
            var (first, second, down) = Between(y, from.Height, to.Height);
            ReadOnlySpan<uint> upper = pixels.Slice(first * from.Width, from.Width), lower = pixels.Slice(second * from.Width, from.Width);
            var row = halved.Slice(y * to.Width, to.Width);
            for (int x = 0; x < row.Length; x++)
            {
                var (left, right, across) = columns[x];
                row[x] = Mix(Mix(upper[left], upper[right], across), Mix(lower[left], lower[right], across), down);
            }
        }
        return to;
    }

    /// <summary>The two places beside the middle of a smaller one, and how far it lies towards the second, in 256ths.</summary>
    static (int First, int Second, uint Part) Between(int at, int from, int to)
    {
        int middle = (int)(((2 * at + 1) * from * 256L + to) / (2 * to)) - 128;
        return (middle >> 8, Math.Min((middle >> 8) + 1, from - 1), (uint)middle & 255);
    }

    /// <summary>Two of the four bytes at a time.</summary>
    static uint Mix(uint a, uint b, uint part)
    {
        const uint even = 0x00FF00FF, half = 0x00800080;
        uint rest = 256 - part;
        return ((a & even) * rest + (b & even) * part + half) >> 8 & even | (a >> 8 & even) * rest + (b >> 8 & even) * part + half & ~even;
    }
}
