/*
 * Builds a still picture of the office from layers: a mat with grid lines that fills the node,
 * then a centred room of fixed size holding floor, numbered pictures and staff figures. Everything
 * is placed in the constructor; ShowIncome later adds a mark to the same room.
 */
using Q8206.Data;
using Q8206.Util;
using SkiaSharp;
using Stage;

namespace Q8206.OfficeTop;

/// <summary>The first room on its cutting mat, with the people who have been there longest.</summary>
public sealed class DrawnOffice : Node
{
    const float Grid = 40, Grown = .46f;
    const string Room = "office/1-1";

    static readonly (float X, float Y)[] Places = [(250, 645), (440, 625), (130, 590), (505, 590), (190, 614)];

    readonly Node _middle;

    public DrawnOffice()
    {
        Fill();
        Add(new Drawn(static (sketch, box) =>
        {
            var mat = Palette.Mix(Palette.Green, Palette.Mint, .62f);
            sketch.Box(box, 0, mat);
            for (float x = 0; x < box.Right; x += Grid)
                sketch.Line(x, 0, x, box.Bottom, Palette.Tint(mat, .16f), 2);
            for (float y = 0; y < box.Bottom; y += Grid)
                sketch.Line(0, y, box.Right, y, Palette.Tint(mat, .16f), 2);
        })).Fill();
        _middle = Add(new Node { Name = "Room", Size = Canvas.Least, Anchor = new(.5f), Position = -Canvas.Least / 2 });
        _middle.Add(new Image($"{Room}/floor") { Bounds = SKRect.Create(60, 330, 520, 390) });
        // Pictures count up from 0 and the first missing number ends the row, so a gap hides all
        // after it.
        for (int i = 0; Engine.Current.Assets.Find($"{Room}/{i}") is not null; i++)
            _middle.Add(new Image($"{Room}/{i}") { Bounds = SKRect.Create(60, 330, 520, 390) });
        // Zip pairs staff with places in list order and drops whoever is beyond the fifth. Sorting
        // by Y adds the lower figures last, so that they cover those behind them.
        foreach (var (employee, (x, y)) in DataStore.Character.GetCharacterList().Zip(Places).OrderBy(pair => pair.Second.Y))
            _middle.Add(new ScreenFigure("Person", $"WorldPerson{employee.Id:000}") { Position = new(x, y), Scale = new(Grown) });
    }

    /// <summary>Hangs the bag over the chief's desk.</summary>
    public void ShowIncome(OfflineMark mark)
    {
        // Counted from the room's corner, so the mark stays with the room wherever that is
        // centred.
        mark.Position = new(320, 440);
        _middle.Add(mark);
    }
}
