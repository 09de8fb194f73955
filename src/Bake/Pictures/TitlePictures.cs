using Bake.Art;
using Q8206.Title;

namespace Bake.Pictures;

/// <summary>
/// title/noon, evening and night: landscapes that repeat every 1280 units, each with its landmarks; title/logo-LANGUAGE;
/// wipe/NAME: masks for shaped fades.
/// </summary>
static class TitlePictures
{
    /// <summary>Large and seldom sharp.</summary>
    const float LandscapeScale = 1.5f;

    public static void Bake(Output output)
    {
        foreach (var time in Enum.GetValues<TitleType>())
        {
            output.StartPage();
            var name = $"title/{time.ToString().ToLowerInvariant()}";
            output.Picture(name, new SKRect(0, Moor.Top, Moor.Width, Moor.Bottom), canvas => Moor.Tile(canvas, time, hasLandmarks: false),
                reach: 0, scale: LandscapeScale);
            foreach (var (landmark, place) in new[] { ("sun", Landmarks.SunOf(time)), ("locker", Landmarks.Locker) })
                output.Picture($"{name}-{landmark}", place, canvas => Moor.Tile(canvas, time, hasLandmarks: true), reach: 0, scale: LandscapeScale);
        }
        output.StartPage();
        foreach (var (language, name) in Words.Languages)
            output.Picture($"title/logo-{name}", new SKRect(-310, -260, 310, 200),
                canvas => Words.In(language, () => Logo.Draw(canvas, 0, 0)), reach: 30);
        Parallel.ForEach(Wipes.All, wipe => output.File($"wipe/{wipe.Key}", Mask(wipe.Value)));
    }

    /// <summary>
    /// A picture of two thirds of the screen's size: what is darker than the moment is covered. Green carries the fractions of red, since
    /// 256 moments alone would leave stairs along slow edges.
    /// </summary>
    static byte[] Mask(Func<float, float, float> wipe)
    {
        const int width = 427, height = 757, samples = 3;
        using var mask = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        var pixels = mask.GetPixelSpan();
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                // Sudden edges are softened: each place is the mean of several.
                var moment = 0f;
                for (var i = 0; i < samples * samples; i++)
                {
                    var (right, down) = ((i % samples + .5f) / samples, (i / samples + .5f) / samples);
                    moment += Math.Clamp(wipe((x + right) * 640 / width, (y + down) * 1136 / height), 0, 1);
                }
                moment *= 255f / (samples * samples);
                var whole = (byte)moment;
                ReadOnlySpan<byte> colour = [whole, (byte)((moment - whole) * 255), 0, 255];
                colour.CopyTo(pixels[((y * width + x) * 4)..]);
            }
        }
        using var png = mask.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
