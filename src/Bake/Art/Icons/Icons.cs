namespace Bake.Art;

/// <summary>All icons on a grid of 64: names of icons.txt, "item-33", and equipment "equip-1" to "equip-50", five grades of each thing.</summary>
public static class Icons
{
    static readonly Dictionary<string, string>[] Grades =
        [.. new[] { "shade", "green", "blue", "plum", "yellow" }.Select(colour => new Dictionary<string, string> { ["grade"] = colour })];
    static readonly Dictionary<string, string> Table = ArtData.ReadTable("art/icons/icons.txt");
    static readonly Dictionary<string, string> Items = ArtData.ReadTable("art/icons/items.txt");
    static readonly string[] Equipment = [.. ArtData.ReadTable("art/icons/equipment.txt").Values];

    public static IEnumerable<string> Names => Table.Keys;

    /// <summary>The numbers of all items.</summary>
    public static IEnumerable<int> ItemNumbers => Items.Keys.Select(static name => name.StartsWith("item-") && int.TryParse(name[5..], out int number)
        ? number : throw new FormatException($"\"{name}\" in items.txt is not called like an item, such as item-7."));

    public static Drawing Get(string name)
    {
        if (Table.TryGetValue(name, out var text) || Items.TryGetValue(name, out text))
            return Drawing.Read(text);
        if (name.StartsWith("equip-") && int.TryParse(name[6..], out var number) && number is >= 1 and <= 50)
            return Drawing.Read(Equipment[(number - 1) / 5], Grades[(number - 1) % 5]);
        throw new ArgumentException($"There is no icon \"{name}\" in content/art/icons.");
    }

    /// <summary>Draws into a square whose upper left corner is (x, y).</summary>
    public static void Draw(SKCanvas canvas, string name, float x, float y, float size = 64) =>
        Get(name).Draw(canvas, x, y, size / 64);
}
