namespace Bake.Art;

public enum CellState { Normal, Reachable, Passed }

public static partial class Worlds
{
    /// <summary>Boards are seen from above and in front: squares are so far apart.</summary>
    public const float Column = 100, Row = 84;

    /// <summary>Height of a square's side edge.</summary>
    const float Depth = 15;

    /// <summary>A square lying on the ground; (x, y) is the middle of its face.</summary>
    public static void Cell(SKCanvas canvas, int world, float x, float y, string? icon = null, CellState state = CellState.Normal)
    {
        var colours = World.Of(world);
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(1, Row / Column);
        var depth = Depth * Column / Row;
        Paper.Box(canvas, new(-38, -46 + depth + 10, 54, 46 + depth + 10), 17, Palette.Ink.WithAlpha(46));
        Paper.Box(canvas, new(-49.5f, -50, 49.5f, 50 + depth), 20, Palette.Ink);
        Paper.Box(canvas, new(-46, -46, 46, 46 + depth), 17, colours.Edge);
        var top = state switch
        {
            CellState.Reachable => Palette.Mix(Palette.Yellow, colours.Path, .15f),
            CellState.Passed => Palette.Mix(colours.Path, colours.Edge, .35f),
            _ => colours.Path,
        };
        Paper.Box(canvas, new(-46, -46, 46, 46), 17, top);
        var seam = state == CellState.Normal ? Palette.Mix(top, colours.Edge, .32f) : Palette.Tint(top, .5f);
        Paper.Stroke(canvas, "B-37 -37 74 74 11", seam, 3, state == CellState.Reachable ? [] : [9, 8]);
        canvas.Scale(1, 1.07f);
        if (icon != null)
            Icons.Get(icon).Draw(canvas, -32, -33, 1, 2.8f);
        canvas.Restore();
    }
}
