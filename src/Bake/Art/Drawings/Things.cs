namespace Bake.Art;

/// <summary>
/// Single drawings by name, such as "office/desk": entries of the tables in content/art/things. Behind the name may stand the width
/// of the contour: "[bowl 5]".
/// </summary>
public static class Things
{
    static readonly Dictionary<string, (Drawing Drawing, float Ink)> Table = Read();

    public static IEnumerable<string> Names => Table.Keys;

    public static Drawing Get(string name) => Table[name].Drawing;

    public static float InkOf(string name) => Table[name].Ink;

    static Dictionary<string, (Drawing, float)> Read() =>
        (from file in ArtData.Files("art/things")
         from entry in ArtData.ReadTable(file)
         let words = entry.Key.Split(' ')
         select (Name: $"{Path.GetFileNameWithoutExtension(file)}/{words[0]}", Drawing: Drawing.Read(entry.Value),
             Ink: words.Length > 1 ? ArtData.Quote("name and width", entry.Key, _ => float.Parse(words[1])) : 4))
        .ToDictionary(thing => thing.Name, thing => (thing.Drawing, thing.Ink));
}
