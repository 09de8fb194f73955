using SkiaSharp;
using static Bake.Art.Words;

namespace Bake.Art;

/// <summary>What board and battle have in common.</summary>
public static partial class Controls
{
    /// <summary>The bar on top of trips, y 0 to 78: gold, treasures, drive, pause.</summary>
    /// <param name="drive">Level and progress to the next; battles don't show it.</param>
    /// <param name="swollen">Size of the bag: it jumps when a treasure has flown in.</param>
    public static void TripBar(SKCanvas canvas, string gold, int treasures, (int Level, float Part)? drive = null, bool pause = true, float swollen = 1)
    {
        Paper.Piece(canvas, "M-10 -10H650V76H-10z", Palette.Manila, shade: 0, drop: 5);
        Paper.Line(canvas, 4, 68, 636, 68, Palette.Shade(Palette.Manila, .14f), 3, 10, 9);
        Pill(canvas, new(12, 12, 196, 58), "gold", gold);
        Paper.Piece(canvas, new(226, 14, 306, 56), 18, 2, Palette.Card, shade: 0);
        Lettering.Number(canvas, treasures.ToString(), 294, 35, 26, Align.Right);
        TreasureBag(canvas, 232, 34, swollen);
        if (drive is var (level, part))
            Drive(canvas, 330, 35, level, part);
        if (pause)
            IconButton(canvas, new(566, 4, 634, 72), "pause", colour: Palette.Green);
    }

    /// <summary>Drawn around (x, y).</summary>
    public static void TreasureBag(SKCanvas canvas, float x, float y, float size = 1) => Icons.Draw(canvas, "bag", x - 32 * size, y - 34 * size, 64 * size);

    /// <summary>A pencil that is coloured in as spirits rise; at the tip the next level begins.</summary>
    static void Drive(SKCanvas canvas, float x, float y, int level, float part)
    {
        Paper.Piece(canvas, $"M{x + 176} {y - 2}L{x + 216} {y + 11}L{x + 176} {y + 24}z", Palette.Paper, shade: 0, drop: 3);
        Paper.Fill(canvas, $"M{x + 202} {y + 6}L{x + 216} {y + 11}L{x + 202} {y + 16}z", Palette.Ink);
        Gauge(canvas, new(x + 20, y - 3, x + 182, y + 25), part, Palette.Orange);
        Paper.Piece(canvas, $"X{x + 20} {y} 35 28 12", Palette.Yellow, shade: 4, drop: 3);
        Lettering.Number(canvas, level.ToString(), x + 20, y, 29, Align.Centre);
        Lettering.Line(canvas, Say("テンション", "Drive"), x + 60, y - 18, new(20, Weight.Black));
    }

    /// <summary>The menu of a trip that stands still, 520 × 470.</summary>
    /// <param name="canReturn">Not before the first lesson is over.</param>
    public static void PauseMenu(SKCanvas canvas, float y, int world, string stage, int level, bool canReturn = true)
    {
        Dialog(canvas, new(60, y, 580, y + 470), Say("一時停止", "Paused"));
        Paper.Piece(canvas, new(92, y + 62, 548, y + 190), 12, 2, Palette.Tint(World.Of(world).Ground, .35f), shade: 4);
        var view = SKRect.Create(104, y + 74, 104, 104);
        canvas.Save();
        canvas.ClipRect(view);
        Worlds.View(canvas, world, view with { Bottom = view.Top + 56 }, 3);
        Worlds.Ground(canvas, world, view with { Top = view.Top + 56 });
        foreach (var (prop, x) in Worlds.Props(world).Zip([32f, 76]))
            Worlds.DrawProp(canvas, world, prop, view.Left + x, view.Bottom - 8, .55f);
        canvas.Restore();
        Paper.Stroke(canvas, $"B{view.Left} {view.Top} 104 104 6", Palette.Ink, 4);
        Lettering.Draw(canvas, stage, new(226, y + 76, 540, y + 128), new(30, Weight.Black, Wrap: false));
        Lettering.Draw(canvas, Say($"おすすめ Lv {level}", $"Recommended Lv {level}"), new(226, y + 130, 540, y + 172), new(25, Colour: Palette.Char, Wrap: false));
        Button(canvas, new(112, y + 216, 528, y + 308), Say("音量", "Volume"), ButtonKind.Secondary, icon: "sound");
        Button(canvas, new(112, y + 330, 528, y + 422), Say("オフィスへ戻る", "To the office"), ButtonKind.Secondary, canReturn ? State.Normal : State.Disabled, "home");
    }

    /// <summary>Music and sounds, each a row of 118.</summary>
    public static void Volume(SKCanvas canvas, SKRect area, float music, float sounds)
    {
        foreach (var (i, (icon, name, value)) in new[] { ("music", Say("音楽", "Music"), music), ("sound", Say("効果音", "Sound"), sounds) }.Index())
        {
            var y = area.Top + 42 + i * 118;
            Icons.Draw(canvas, icon, area.Left + 4, y - 26, 52);
            Lettering.Line(canvas, name, area.Left + 68, y, new(29, Weight.Black));
            Lettering.Number(canvas, $"{value * 100:0}%", area.Right - 8, y, 30, Align.Right);
            Slider(canvas, new(area.Left + 8, y + 28, area.Right - 8, y + 72), value);
        }
    }
}
