using System.Xml.Linq;

namespace Bake;

/// <summary>Under which terms others have made what a published game brings along, as their packages say.</summary>
static class Licences
{
    /// <param name="packages">The folders of the packages. What has none is our own.</param>
    public static void Write(string file, IEnumerable<string> packages)
    {
        var found = packages.Where(Directory.Exists).SelectMany(static folder => Directory.GetFiles(folder, "*.nuspec"));
        File.WriteAllText(file, "The game contains the following. Where only the name of a licence is given, its text stands further below.\n"
            + string.Concat(found.Select(Of).OrderBy(static text => text.Length)));
    }

    static string Of(string package)
    {
        var said = XDocument.Load(package).Descendants().ToLookup(static entry => entry.Name.LocalName, static entry => entry.Value);
        string[] heading = [$"{said["id"].First()} {said["version"].First()}", said["copyright"].Concat(said["authors"]).First(),
            .. said["license"].Where(static name => !name.StartsWith("LICENSE"))];
        var texts = from file in Directory.GetFiles(Path.GetDirectoryName(package)!).Order(StringComparer.Ordinal)
                    let name = Path.GetFileName(file).ToUpperInvariant()
                    where name.StartsWith("LICENSE") || name.StartsWith("THIRD-PARTY-NOTICES")
                    select $"\n{File.ReadAllText(file).ReplaceLineEndings("\n").Trim()}\n";
        return $"\n{string.Join(", ", heading)}\n{string.Concat(texts)}";
    }
}
