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

    static Dictionary<string, (Drawing, float)> Read()
    {
        var things = new Dictionary<string, (Drawing, float)>();
        foreach (var file in ArtData.Files("art/things"))
            foreach (var (heading, text) in ArtData.ReadTable(file))
            {
                var words = heading.Split(' ');
                var thing = (Drawing.Read(text), words.Length > 1 ? float.Parse(words[1]) : 4);
                if (!things.TryAdd($"{Path.GetFileNameWithoutExtension(file)}/{words[0]}", thing))
                    throw new FormatException($"\"{words[0]}\" stands twice in {file}.");
            }
        return things;
    }
}
