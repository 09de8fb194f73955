using SkiaSharp;

namespace Bake.Art;

public static partial class Controls
{
    /// <summary>
    /// Paper printed with stationery, for quiet screens. One tile is 576 × 192 and drifts to the lower right: shift runs from 0 to 576.
    /// </summary>
    public static void Pattern(SKCanvas canvas, SKRect r, SKColor colour, float shift = 0)
    {
        string[] things = ["attack", "seal", "key", "stamina", "speed", "sq-companion"];
        var print = Recolour.Silhouette(Palette.Shade(colour, .07f));
        Paper.Box(canvas, r, 0, colour);
        canvas.Save();
        canvas.ClipRect(r);
        for (var row = -7; row < r.Height / 96; row++)
        {
            for (var column = -7; column < r.Width / 96; column++)
            {
                var thing = things[((column + row % 2 * 3) % 6 + 6) % 6];
                Icons.Get(thing).Draw(canvas, r.Left + column * 96 + shift + 20, r.Top + row * 96 + shift + 20, .85f, 0, colour: print);
            }
        }
        canvas.Restore();
    }
}
