/*
 * Builds a layered picture in its constructor: room, chief, rookie, table and pile go into a
 * masked scene, and the border is added after it. From then on Hours drives it, by choosing
 * between two figures of the chief and redrawing the pile. Positions are fixed numbers that suit
 * the 484 by 248 units SideMoneyDialog gives it.
 */
namespace Q8206.OfficeTop;

/// <summary>Where the side income comes from: the chief and the rookie fold paper flowers in the evening. The pile grows with the hours.</summary>
public sealed class FlowerTable : Node
{
    static readonly SKColor[] Papers = [Palette.Red, Palette.Yellow, Palette.Mint, Palette.Pink, Palette.Sky];
    static readonly SKColor Wall = SKColor.Parse("#F6E3B8"), Floor = SKColor.Parse("#C99B6B");

    readonly Drawn _pile;
    readonly Node _proud, _puzzled;

    public FlowerTable()
    {
        var scene = Add(new Mask(static (sketch, box) => Fill(sketch, box, Palette.White)));
        scene.Fill();
        scene.Add(new Drawn(DrawRoom)).Fill();
        // Both figures of the chief stand at the same point, so just one may be active; the setter
        // of Hours sees to that.
        _proud = scene.Add(new Node());
        _proud.Add(new ScreenFigure(Define.SectionChiefCharacterId, "Cheer_Front") { Position = new(134, 218), Scale = new(.85f), Mood = "happy" });
        _puzzled = scene.Add(new Node());
        _puzzled.Add(new ScreenFigure(Define.SectionChiefCharacterId) { Position = new(134, 218), Scale = new(.85f), Mood = "sad" });
        scene.Add(new ScreenFigure(2) { Position = new(322, 218), Scale = new(.85f) });
        scene.Add(new Drawn(static (sketch, _) =>
        {
            sketch.Piece("M34 162h416l14 30h-444z", Palette.Manila, 4, 0);
            sketch.Piece("M20 192h444v16h-444z", Palette.Wood, 4, 0);
        })).Fill();
        _pile = scene.Add(new Drawn(DrawPile));
        _pile.Fill();
        // Added beside the masked scene, not inside it, so the mask can't cut the border. It uses
        // the same inset, 12 and 1 as Fill, which keeps the line on the mask's edge.
        Add(new Drawn(static (sketch, box) =>
        {
            using var frame = Cut.Sheet(SKRect.Inflate(box, -2, -2), 12, 1);
            sketch.Stroke(frame, Palette.Ink, 4);
        })).Fill();
    }

    public int Hours
    {
        get;
        set
        {
            field = value;
            (_proud.IsActive, _puzzled.IsActive) = (value > 0, value < 1);
            _pile.Redraw();
        }
    }

    static void Fill(Sketch sketch, SKRect box, SKColor colour)
    {
        using var sheet = Cut.Sheet(SKRect.Inflate(box, -2, -2), 12, 1);
        sketch.Fill(sheet, colour);
    }

    static void DrawRoom(Sketch sketch, SKRect box)
    {
        Fill(sketch, box, Wall);
        sketch.Box(new(0, 188, box.Right, box.Bottom), 0, Floor);
        sketch.Box(new(0, 184, box.Right, 190), 0, Palette.Shade(Floor, .16f));
        sketch.Box(new(344, 24, 440, 104), 4, Palette.Ink);
        sketch.Box(new(349, 29, 435, 99), 2, Palette.Night);
        sketch.Fill("O410 52 12", Palette.Paper);
        sketch.Fill("X368 48 5 2 4O384 78 2", Palette.Paper);
        sketch.Line(392, 29, 392, 99, Palette.Ink, 4);
        // Rings run from x = 6 to 477.5. The sine passes through three half waves and its absolute
        // value makes them three hanging bows, between y = 10 and 23.
        for (int i = 0; i < 42; i++)
            sketch.Stroke($"O{6 + i * 11.5f} {10 + 13 * MathF.Abs(MathF.Sin(i / 42f * MathF.PI * 3))} 7 5", Papers[i % Papers.Length], 4);
    }

    /// <summary>Two flowers are on the table from the start, and every hour adds to them.</summary>
    void DrawPile(Sketch sketch, SKRect box)
    {
        // Integer division rounds the count down: 0 hours give 2 flowers, 1 gives 3, 12 give 20.
        // Each layer holds six and sits 11 to the right and 16 higher, so flower 7 lies in layer 1
        // at (213, 160).
        const int row = 6;
        for (int i = 0; i < 2 + Hours * 3 / 2; i++)
        {
            int layer = i / row;
            float x = 180 + i % row * 22 + layer * 11, y = 176 - layer * 16;
            sketch.Piece($"X{x} {y} 14 9 7", Papers[i * 3 % Papers.Length], 3, 0);
            sketch.Fill($"O{x} {y} 4", Palette.Card);
        }
    }
}
