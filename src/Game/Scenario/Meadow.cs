/*
 * Builds a still scene from a landscape, one drawing and two figures, all placed once in the
 * constructor. The drawing's coordinates are tied to the landscape: its path and locker meet the
 * ground at about 480.
 */
using Q8206.World.Battle;

namespace Q8206.Util;

/// <summary>The meadow behind the first locker, with Kasahara and Norma on it.</summary>
public sealed class Meadow : Node
{
    public Meadow()
    {
        Fill();
        BlocksTouches = true;
        Add(new Landscape { Ground = 480 }).Fill();
        // Starts 320 to the left of the middle, so x = 320 in DrawDelivery is the middle of any
        // screen, however wide.
        Add(new Drawn(DrawDelivery) { Anchor = new(0.5f, 0), Position = new(-320, 0), Size = Canvas.Least });
        Add(new ScreenFigure(Define.SectionChiefCharacterId) { Mood = "happy", Anchor = new(0.5f, 0), Position = new(-130, 760), Scale = new(1.55f) });
        Add(new ScreenFigure(ScreenFigure.Norma) { Anchor = new(0.5f, 0), Position = new(145, 770), Scale = new(1.6f) });
    }

    /// <summary>Draws the open locker, the path that leads from it, and a large pile of pencils.</summary>
    static void DrawDelivery(Sketch sketch, SKRect box)
    {
        sketch.Fill("M302 480H350L470 1136H120z", new SKColor(227, 213, 161)); // as on the battlefields
        sketch.Piece(new SKRect(298, 352, 354, 484), 6, 1, Palette.Stone, drop: 0);
        sketch.Fill("B310 364 32 112 2", Palette.Tint(Palette.Yellow));
        ReadOnlySpan<SKColor> colours = [Palette.Orange, Palette.Yellow, Palette.Blue, Palette.Red, Palette.Green];
        const float side = 40;
        // Row 0 has one pencil and row 5 has six, 21 in all. Each row is shifted by half a pencil
        // and lies 34 lower, so the hexagons fit into each other.
        for (int row = 0; row < 6; row++)
            for (int i = 0; i <= row; i++)
            {
                var (x, y) = (496 + (i - row / 2f) * side, 322 + row * side * .85f);
                // The colour number grows by 1 along a row and by 2 or 3 to the touching pencils
                // below, so with five colours no two that touch are alike.
                sketch.Piece($"M{x} {y - 23}L{x + 20} {y - 11.5f}V{y + 11.5f}L{x} {y + 23}L{x - 20} {y + 11.5f}V{y - 11.5f}z",
                    colours[(row * 2 + i) % colours.Length], 3, 0);
                sketch.Fill($"O{x} {y} 10", Palette.Card);
                sketch.Fill($"O{x} {y} 4", Palette.Ink);
            }
    }
}
