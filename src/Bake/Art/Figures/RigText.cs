namespace Bake.Art;

/// <summary>
/// Drawings with bones. "# name x y [&lt; parent] [tilt degrees] [own]" begins a bone with its pivot, or goes on with one; the shapes below hang on
/// it.
/// All lies in one space: ground at y = 0, up negative.
/// </summary>
public static class RigText
{
    public static Rig Read(string text, IReadOnlyDictionary<string, string> dyes, float contour, int facing)
    {
        var lines = text.Split('\n', StringSplitOptions.RemoveEmptyEntries);
        var rig = new Rig(new(ReadBones(lines), facing), dyes, contour);
        var (bone, own) = ("", false);
        foreach (var line in lines)
        {
            if (line.Split(' ') is ["#", var name, .. var rest])
                (bone, own) = (name, rest is [.., "own"]);
            else
                rig.Add(bone, line, own: own);
        }
        return rig;
    }

    static Bone[] ReadBones(string[] lines)
    {
        var found = new List<Bone>();
        foreach (var line in lines.Where(l => l.StartsWith("# ") && l.Split(' ').Length > 3).DistinctBy(l => l.Split(' ')[1]))
            found.Add(ArtData.Quote("bone", line, ReadBone));
        var ordered = new List<Bone>();
        while (found.Count > 0)
        {
            var next = found.Find(b => b.Parent == null || ordered.Exists(p =>
                p.Name == b.Parent)) ?? throw new FormatException($"No bone is called \"{found[0].Parent}\", on which {found[0].Name} hangs.");
            ordered.Add(next);
            found.Remove(next);
        }
        return [.. ordered];
    }

    static Bone ReadBone(string line)
    {
        var words = line.Split(' ');
        string? After(string word) => Array.IndexOf(words, word) is var at and > 0 ? words[at + 1] : null;
        var name = words[1];
        var hangs = name.StartsWith("arm") || name.StartsWith("fore") || name.StartsWith("leg");
        return new(name, After("<"), float.Parse(words[2]), float.Parse(words[3]), hangs, Tilt: float.Parse(After("tilt") ?? "0"));
    }
}
