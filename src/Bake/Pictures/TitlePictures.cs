using Bake.Art;
using SkiaSharp;

namespace Bake.Pictures;

/// <summary>title/noon, evening and night: landscapes that repeat every 1280 units; title/logo-LANGUAGE; wipe/NAME: masks for shaped fades.</summary>
static class TitlePictures
{
    /// <summary>Large and seldom sharp.</summary>
    const float LandscapeScale = 1.5f;

    /// <summary>As web addresses name them, too.</summary>
    public static readonly (Lang Language, string Code)[] Languages =
        [(Lang.Ja, "jp"), (Lang.En, "en"), (Lang.Ko, "kr"), (Lang.ZhHant, "tw"), (Lang.ZhHans, "cn")];

    public static void Bake(Output output)
    {
        foreach (var time in Enum.GetValues<DayTime>())
        {
            output.StartPage();
            output.Picture($"title/{time.ToString().ToLowerInvariant()}", new SKRect(0, Moor.Top, Moor.Width, Moor.Bottom),
                canvas => Moor.Tile(canvas, time), reach: 0, scale: LandscapeScale);
        }
        output.StartPage();
        foreach (var (language, code) in Languages)
            output.Picture($"title/logo-{code}", new SKRect(-310, -260, 310, 200),
                canvas => Words.In(language, () => Logo.Draw(canvas, 0, 0)), reach: 30);
        foreach (var (name, wipe) in Wipes.All)
            output.File($"wipe/{name}", Mask(wipe));
    }

    /// <summary>A grey picture of a third of the screen's size: what is darker than the moment is covered.</summary>
    static byte[] Mask(Func<float, float, float> wipe)
    {
        const int width = 214, height = 379;
        using var mask = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
            {
                var moment = (byte)(255 * Math.Clamp(wipe(x * 640f / width, y * 1136f / height), 0, 1));
                mask.SetPixel(x, y, new(moment, moment, moment));
            }
        }
        using var png = mask.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
