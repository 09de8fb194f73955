using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Text;
using Stage.Skeletons;

namespace Bake;

/// <summary>Takes what a family bakes, by address, and writes its pack.</summary>
/// <param name="content">The folder of what people edit, for families that read it.</param>
public sealed class Output(string content)
{
    /// <summary>A picture to be drawn when all are known.</summary>
    sealed record Order(string Address, SKRect Box, Action<SKCanvas> Draw, float Reach, float Scale, Edges Borders, bool Repeats);

    /// <summary>Pixels for a unit; windows are rarely larger than 1280 × 2272.</summary>
    public const float Scale = 2;

    public string Content => content;

    readonly List<List<Order>> _groups = [[]];
    readonly ConcurrentDictionary<string, byte[]> _files = [];

    /// <summary>What was handed over, apart from pictures.</summary>
    public IReadOnlyDictionary<string, byte[]> Files => _files;

    /// <summary>Any bytes. Files, unlike pictures, may come from several threads at once.</summary>
    public void File(string address, byte[] bytes)
    {
        if (!_files.TryAdd(address, bytes))
            throw new InvalidOperationException($"{address} was baked twice.");
    }

    public void Skeleton(string address, SkeletonData data)
    {
        using var file = new MemoryStream();
        SkeletonFile.Write(data, file);
        File(address, file.ToArray());
    }

    public void Text(string address, string text) => File(address, Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// The pictures from here on are wanted together and lie on pages of their own: loading one picture brings all of its page.
    /// </summary>
    public void StartPage() => _groups.Add([]);

    /// <summary>
    /// A picture <paramref name="width"/> × <paramref name="height"/> units large, drawn from (0, 0). It may reach out of its box by
    /// <paramref name="reach"/>. What stays empty costs nothing. Pictures are drawn side by side, so drawing must not change anything shared.
    /// </summary>
    /// <param name="scale">Pixels for a unit, where large and simple pictures need fewer.</param>
    public void Picture(string address, float width, float height, Action<SKCanvas> draw, float reach = 16, float scale = Scale) =>
        Picture(address, new SKRect(0, 0, width, height), draw, reach, scale);

    /// <summary>The same for what is drawn around a point of its own.</summary>
    public void Picture(string address, SKRect box, Action<SKCanvas> draw, float reach = 16, float scale = Scale) =>
        _groups[^1].Add(new(address, box, draw, reach, scale, default, false));

    /// <summary>A panel that stretches between its borders. It is drawn as small as they allow.</summary>
    /// <param name="piece">How much of the edges is repeated instead of stretched.</param>
    public void Panel(string address, Edges borders, Action<SKCanvas, SKRect> draw, float reach = 16, float? piece = null)
    {
        var between = piece ?? 16;
        var box = new SKRect(0, 0, borders.Left + between + borders.Right, borders.Top + between + borders.Bottom);
        _groups[^1].Add(new(address, box, canvas => draw(canvas, box), reach, Scale, borders, piece != null));
    }

    /// <summary>Draws, packs and writes all that was handed over.</summary>
    internal void Write(string path, string recipe)
    {
        var pages = new List<byte[]>();
        var pictures = new Dictionary<string, PackedPicture>();
        var groups = new (PackedPicture[] Pictures, byte[][] Pages)[_groups.Count];
        Parallel.For(0, groups.Length, i => groups[i] = Lay(_groups[i]));
        foreach (var (orders, (places, own)) in _groups.Zip(groups))
        {
            foreach (var (order, place) in orders.Zip(places))
                if (!pictures.TryAdd(order.Address, place with { Page = pages.Count + place.Page }))
                    throw new InvalidOperationException($"{order.Address} was baked twice.");
            pages.AddRange(own);
        }
        // In one order, whichever thread was the first: so the same content gives the same pack.
        Pack.Write(path, recipe, pages, new SortedDictionary<string, byte[]>(_files, StringComparer.Ordinal), pictures);
    }

    /// <summary>The pages of one group, and where on them each picture lies.</summary>
    static (PackedPicture[] Pictures, byte[][] Pages) Lay(List<Order> orders)
    {
        var drawn = new (SKBitmap Bitmap, Edges Overhang)[orders.Count];
        Parallel.For(0, drawn.Length, i =>
        {
            try
            {
                drawn[i] = Draw(orders[i]);
            }
            catch (Exception e)
            {
                throw new InvalidOperationException($"{orders[i].Address} cannot be drawn: {e.GetBaseException().Message}", e);
            }
        });
        var pages = new Pages();
        var places = pages.Place([.. drawn.Select(d => d.Bitmap)]).Zip(orders, drawn).Select(static picture =>
        {
            var ((page, x, y), order, (bitmap, overhang)) = picture;
            return new PackedPicture(page, x, y, bitmap.Width, bitmap.Height, new(order.Box.Width, order.Box.Height), overhang, order.Borders,
                order.Repeats);
        }).ToArray();
        var encoded = pages.Encode();
        foreach (var (bitmap, _) in drawn)
            bitmap.Dispose();
        return (places, encoded);
    }

    static (SKBitmap, Edges) Draw(Order order)
    {
        var scale = order.Scale;
        var room = SKRect.Inflate(order.Box, order.Reach, order.Reach);
        using var whole = new SKBitmap(new SKImageInfo((int)MathF.Ceiling(room.Width * scale), (int)MathF.Ceiling(room.Height * scale),
            SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(whole))
        {
            canvas.Scale(scale);
            canvas.Translate(-room.Left, -room.Top);
            order.Draw(canvas);
        }
        var used = Used(whole);
        using var part = new SKBitmap();
        whole.ExtractSubset(part, used);
        var overhang = new Edges(order.Reach - used.Left / scale, order.Reach - used.Top / scale,
            used.Right / scale - order.Reach - order.Box.Width, used.Bottom / scale - order.Reach - order.Box.Height);
        return (part.Copy(), overhang);
    }

    /// <summary>The smallest box around all that is not clear; one pixel if nothing is.</summary>
    internal static SKRectI Used(SKBitmap bitmap)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(bitmap.GetPixelSpan());
        var (width, height) = (bitmap.Width, bitmap.Height);
        var (left, top, right, bottom) = (width, height, 0, 0);
        for (var y = 0; y < height; y++)
        {
            var row = pixels.Slice(y * width, width);
            if (row.IndexOfAnyExcept(0u) is not (>= 0 and var first))
                continue;
            (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1));
            (top, bottom) = (Math.Min(top, y), y + 1);
        }
        return bottom == 0 ? new(0, 0, 1, 1) : new(left, top, right, bottom);
    }
}
