namespace Bake.Art;

public static partial class Worlds
{
    /// <summary>By "world name", in the order of placing.</summary>
    static readonly Dictionary<string, string> PropTable = ArtData.ReadTable("art/worlds/props.txt");

    /// <summary>
    /// What stands only where a stage says so. "6 hurry-mill+sails" is a part of the mill that moves by itself, before the rest of it;
    /// "6 hurry-mill~leg1" is one behind.
    /// </summary>
    static readonly Dictionary<string, string> SightTable = ArtData.ReadTable("art/worlds/sights.txt");

    /// <summary>What lies flat on the ground of any world, and moves there or covers it.</summary>
    static readonly Dictionary<string, string> GroundTable = ArtData.ReadTable("art/worlds/grounds.txt");

    /// <summary>Drawings with all their parts.</summary>
    static readonly Dictionary<string, string> Wholes = SightTable.Where(entry => WholeOf(entry.Key) == entry.Key).Select(entry => entry.Key)
        .ToDictionary(key => key, key => string.Concat(PiecesOf(key).Select(piece => SightTable[piece])));

    static string WholeOf(string name) => name.IndexOfAny(['+', '~']) is >= 0 and var end ? name[..end] : name;

    /// <summary>From back to front.</summary>
    static IEnumerable<string> PiecesOf(string key) =>
        [.. SightTable.Keys.Where(part => part.StartsWith(key + "~")), key, .. SightTable.Keys.Where(part => part.StartsWith(key + "+"))];

    /// <summary>What a world is strewn with.</summary>
    public static IEnumerable<string> Props(int world) => NamesOf(PropTable, world);

    /// <summary>Its landmarks and all else that has a place of its own.</summary>
    public static IEnumerable<string> Sights(int world) => NamesOf(Wholes, world);

    /// <summary>What a prop is put together from, the farthest first; most are one piece.</summary>
    public static IEnumerable<string> Pieces(int world, string name) => PropTable.ContainsKey($"{world} {name}")
        ? [name] : PiecesOf($"{world} {name}").Select(key => key[(key.IndexOf(' ') + 1)..]);

    static IEnumerable<string> NamesOf(Dictionary<string, string> table, int world) =>
        table.Keys.Where(key => key.StartsWith($"{world} ")).Select(key => key[(key.IndexOf(' ') + 1)..]);

    public static bool HasProp(int world, string name) => PropTable.ContainsKey($"{world} {name}") || Wholes.ContainsKey($"{world} {name}");

    public static Drawing Prop(int world, string name) =>
        Drawing.Read(PropTable.GetValueOrDefault($"{world} {name}") ?? Wholes.GetValueOrDefault($"{world} {name}")
            ?? throw new FormatException($"World {world} has no \"{name}\" in content/art/worlds."), World.Of(world).Dyes);

    /// <param name="floor">What "floor" means in it.</param>
    public static Drawing OnGround(int world, string name, SKColor floor = default) =>
        Drawing.Read(GroundTable[name], new Dictionary<string, string>(World.Of(world).Dyes) { ["floor"] = floor.ToString() });

    /// <summary>
    /// Draws a piece of a prop where it belongs when the whole stands on 0 0. Parts throw no shadow, and islands are pictures of their own.
    /// </summary>
    public static void DrawPiece(SKCanvas canvas, int world, string piece)
    {
        string name = WholeOf(piece);
        var whole = Prop(world, name);
        if (piece == name && world == 5 && Floats(name))
            InHarbour(canvas, World.Of(world), name, 0, 0, whole.Bounds.Width / 2 + 16);
        else if (piece == name && name is not ("crane" or "punch-moth")) // they fly too high
            Shadow(canvas, 0, 0, whole.Bounds.Width, 1);
        var text = PropTable.GetValueOrDefault($"{world} {piece}") ?? SightTable[$"{world} {piece}"];
        Drawing.Read(text, World.Of(world).Dyes).Draw(canvas, -whole.Bounds.MidX, -whole.Bounds.Bottom, ink: 4);
    }

    /// <summary>Props that mean something and would read wrong in a mirror.</summary>
    internal static bool MayFlip(string name) =>
        name is not ("fluid-bottle" or "key-tower" or "keys" or "ice" or "pencil-sign" or "name-card" or "pyramid" or "banner");

    /// <summary>A prop with its flat shadow; x is its middle, y its foot.</summary>
    public static void DrawProp(SKCanvas canvas, int world, string name, float x, float y, float scale = 1, bool flip = false, float ink = 4)
    {
        var prop = Prop(world, name);
        var width = prop.Bounds.Width * scale;
        if (world == 5)
            InHarbour(canvas, World.Of(world), name, x, y, width / 2 + 16);
        else
            Shadow(canvas, x, y, width, scale);
        prop.Stand(canvas, x, y, scale, ink / scale, flip);
    }

    static void Shadow(SKCanvas canvas, float x, float y, float width, float scale) =>
        Paper.Fill(canvas, $"O{x + width * .12f} {y - 2} {width * .5f} {MathF.Min(13, width * .12f) * scale}", Palette.Ink.WithAlpha(45));

    /// <summary>Whether it swims in the harbour; all else there needs something to stand on.</summary>
    public static bool Floats(string name) => name is "paper-boat" or "slip-ship" or "bottle-post" or "plug-hole";

    /// <summary>Things stand on small islands of sand, or float.</summary>
    static void InHarbour(SKCanvas canvas, World colours, string name, float x, float y, float radius)
    {
        if (Floats(name))
            Paper.Stroke(canvas, $"M{x - radius} {y + 3}q9 -8 18 0t18 0M{x + radius - 40} {y + 6}q9 -8 18 0t18 0",
                Palette.Tint(colours.Ground, .6f), 4);
        else
            Isle(canvas, x, y, radius);
    }

    /// <summary>An island of the harbour, for something that stands on (x, y).</summary>
    public static void Isle(SKCanvas canvas, float x, float y, float radius)
    {
        var colours = World.Of(5);
        Paper.Fill(canvas, $"O{x} {y + 4} {radius + 7} {radius * .3f + 7}", Palette.Tint(colours.Ground, .45f));
        Paper.Fill(canvas, $"O{x} {y + 2} {radius} {radius * .3f + 1}", colours.Edge);
        Paper.Fill(canvas, $"O{x} {y - 3} {radius} {radius * .3f + 1}", colours.Path);
    }
}
