namespace Bake.Art;

public static partial class Worlds
{
    /// <summary>Boards are seen from above and in front: squares are so far apart.</summary>
    public const float Column = 100, Row = 84;

    /// <summary>Height of a square's side edge.</summary>
    const float Depth = 15;

    /// <summary>A square lying on the ground, with the middle of its face at the origin.</summary>
    public static void Cell(SKCanvas canvas, int world, bool isReachable)
    {
        var colours = World.Of(world);
        canvas.Save();
        canvas.Scale(1, Row / Column);
        var depth = Depth * Column / Row;
        Paper.Box(canvas, new(-38, -46 + depth + 10, 54, 46 + depth + 10), 17, Palette.Ink.WithAlpha(46));
        Paper.Box(canvas, new(-49.5f, -50, 49.5f, 50 + depth), 20, Palette.Ink);
        Paper.Box(canvas, new(-46, -46, 46, 46 + depth), 17, colours.Edge);
        var top = isReachable ? Palette.Mix(Palette.Yellow, colours.Path, .15f) : colours.Path;
        Paper.Box(canvas, new(-46, -46, 46, 46), 17, top);
        var seam = isReachable ? Palette.Tint(top, .5f) : Palette.Mix(top, colours.Edge, .32f);
        Paper.Stroke(canvas, "B-37 -37 74 74 11", seam, 3, isReachable ? [] : [9, 8]);
        canvas.Restore();
    }
}
