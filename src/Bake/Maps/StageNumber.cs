/*
 * Draws the figures first as a dark and a light outline, then clips to their shape and paints a
 * view, the ground and seven props of the world inside it.
 */
using Bake.Art;

namespace Bake.Maps;

/// <summary>The number of a stage in large figures, through which one looks into its world: 640 × 320.</summary>
static class StageNumber
{
    const float Horizon = 190;

    public static void Draw(SKCanvas canvas, int world, int stage)
    {
        var text = $"{world}-{stage}";
        using var font = Lettering.Font(Language.English, FontWeight.Black, text.Length > 3 ? 250 : 330);
        using var path = font.GetTextPath(text, new SKPoint(320 - font.MeasureText(text) / 2, 280));
        Paper.Stroke(canvas, path, Palette.Ink, 26);
        Paper.Stroke(canvas, path, Palette.Card, 12);
        canvas.Save();
        canvas.ClipPath(path, SKClipOperation.Intersect, true);
        Worlds.View(canvas, world, new(0, 20, 640, Horizon), stage + 1);
        Worlds.Ground(canvas, world, new(0, Horizon, 640, 320), stage + 1);
        string[] props = [.. Worlds.Props(world)];
        // Starting at twice the stage number shifts the choice by two from stage to stage: with
        // ten props, stage 3 takes 6, 7, 8, 9, 0, 1 and 2.
        for (var i = 0; i < 7; i++)
            Worlds.DrawProp(canvas, world, props[(stage * 2 + i) % props.Length], 50 + i * 92, 262 + i % 3 * 22, .85f);
        canvas.Restore();
    }
}
