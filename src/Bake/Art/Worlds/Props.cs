using SkiaSharp;

namespace Bake.Art;

public static partial class Worlds
{
    /// <summary>By "world name", in the order of placing.</summary>
    static readonly Dictionary<string, string> PropTable = ArtData.ReadTable("worlds/props.txt");

    /// <summary>What stands only where a stage says so.</summary>
    static readonly Dictionary<string, string> SightTable = ArtData.ReadTable("worlds/sights.txt");

    /// <summary>What a world is strewn with.</summary>
    public static IEnumerable<string> Props(int world) => NamesOf(PropTable, world);

    /// <summary>Its landmarks and all else that has a place of its own.</summary>
    public static IEnumerable<string> Sights(int world) => NamesOf(SightTable, world);

    static IEnumerable<string> NamesOf(Dictionary<string, string> table, int world) =>
        table.Keys.Where(key => key.StartsWith($"{world} ")).Select(key => key[(key.IndexOf(' ') + 1)..]);

    public static Drawing Prop(int world, string name) =>
        Drawing.Read(PropTable.GetValueOrDefault($"{world} {name}") ?? SightTable[$"{world} {name}"], World.Of(world).Dyes);

    /// <summary>Props that mean something and would read wrong in a mirror.</summary>
    internal static bool MayFlip(string name) =>
        name is not ("fluid-bottle" or "key-tower" or "keys" or "ice" or "pencil-sign" or "name-card" or "pyramid" or "banner");

    /// <summary>A prop with its flat shadow; x is its middle, y its foot.</summary>
    public static void DrawProp(SKCanvas canvas, int world, string name, float x, float y, float scale = 1, bool flip = false, float ink = 4)
    {
        var prop = Prop(world, name);
        var colours = World.Of(world);
        var width = prop.Bounds.Width * scale;
        if (world == 5)
            InHarbour(canvas, colours, name, x, y, width / 2 + 16);
        else
            Paper.Fill(canvas, $"O{x + width * .12f} {y - 2} {width * .5f} {MathF.Min(13, width * .12f) * scale}", Palette.Ink.WithAlpha(45));
        prop.Stand(canvas, x, y, scale, ink / scale, flip);
    }

    /// <summary>Things stand on small islands of sand, or float.</summary>
    static void InHarbour(SKCanvas canvas, World colours, string name, float x, float y, float radius)
    {
        if (name == "paper-boat")
        {
            Paper.Stroke(canvas, $"M{x - radius} {y + 3}q9 -8 18 0t18 0M{x + radius - 40} {y + 6}q9 -8 18 0t18 0",
                Palette.Tint(colours.Ground, .6f), 4);
            return;
        }
        Paper.Fill(canvas, $"O{x} {y + 4} {radius + 7} {radius * .3f + 7}", Palette.Tint(colours.Ground, .45f));
        Paper.Fill(canvas, $"O{x} {y + 2} {radius} {radius * .3f + 1}", colours.Edge);
        Paper.Fill(canvas, $"O{x} {y - 3} {radius} {radius * .3f + 1}", colours.Path);
    }
}
