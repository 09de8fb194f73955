using System.Globalization;
using SkiaSharp;

namespace Bake.Art;

/// <summary>A line of creatures.json.</summary>
/// <param name="Art">Its drawing, an entry in one of the files beside creatures.json; several are laid over each other.</param>
/// <param name="Motion">Ways to move, such as "hop" or "float": the first that has the motion asked for counts, "any" comes last.</param>
/// <param name="Height">How high it stands beside an ordinary grown-up of 200.</param>
/// <param name="Colours">What the drawing's open colours mean.</param>
/// <param name="Strikes">Has blows of its own; the others hurt by running into people.</param>
public sealed record Creature(string Name, string Art, string Race, string Rank, string Size, string Motion = "any", float Height = 150, Dictionary<string,
    string>? Colours = null, bool Strikes = false);

/// <summary>Draws everybody who is not a person: the enemies "1" to "42", gatekeeper, president, hatstand and vendor. They look left; flip turns them.</summary>
public static class Creatures
{
    sealed record Body(Rig Rig, SKRect Box);

    static readonly Dictionary<string, Creature> Data = ArtData.ReadJson<Dictionary<string, Creature>>("creatures/creatures.json");
    static readonly Dictionary<string, string> Motions = ArtData.ReadTable("creatures/motions.txt");
    static readonly Dictionary<string, string> Drawings =
        new[] { "slimes", "beasts", "ghosts", "machines", "daemons", "golems", "undead", "dragons", "others" }
            .SelectMany(race => ArtData.ReadTable($"creatures/{race}.txt")).ToDictionary();
    static readonly Dictionary<string, Body> Bodies = [];

    public static IEnumerable<string> Names => Data.Keys;
    public static bool Has(string id) => Data.ContainsKey(id);
    public static Creature Of(string id) => Data[id];

    static Body BodyOf(string id)
    {
        lock (Bodies)
        {
            if (Bodies.TryGetValue(id, out var body))
                return body;
            var creature = Data[id];
            var height = -Build(creature, 5).Bounds(new Dictionary<string, Joint>()).Top;
            // The contour is as thick as that of the people beside it, within what still looks well alone.
            var rig = Build(creature, Math.Clamp(5 * height / creature.Height, 3.6f, 6.5f));
            return Bodies[id] = new(rig, rig.Bounds(new Dictionary<string, Joint>()));
        }
    }

    /// <summary>
    /// Reads a drawing with bones. "# name x y [&lt; parent] [tilt degrees] [own]" begins a bone with its pivot, or goes on with one; the shapes below hang on it.
    /// All lies in one space: ground at y = 0, up negative, about 200 high, looking left.
    /// </summary>
    static Rig Build(Creature creature, float contour)
    {
        var lines = creature.Art.Split(' ').SelectMany(name => Drawings[name].Split('\n', StringSplitOptions.RemoveEmptyEntries)).ToArray();
        var rig = new Rig(new(ReadBones(lines), Facing: -1), creature.Colours ?? [], contour);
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
        foreach (var words in lines.Where(l => l.StartsWith("# ")).Select(l => l.Split(' ')).Where(w => w.Length > 3).DistinctBy(w => w[1]))
        {
            string? After(string word) => Array.IndexOf(words, word) is var at and > 0 ? words[at + 1] : null;
            var name = words[1];
            var hangs = name.StartsWith("arm") || name.StartsWith("fore") || name.StartsWith("leg");
            found.Add(new(name, After("<"), Number(words[2]), Number(words[3]), hangs, Tilt: Number(After("tilt") ?? "0")));
        }
        var ordered = new List<Bone>();
        while (found.Count > 0)
        {
            var next = found.Find(b => b.Parent == null || ordered.Exists(p =>
                p.Name == b.Parent)) ?? throw new FormatException($"The parent of bone {found[0].Name} is missing.");
            ordered.Add(next);
            found.Remove(next);
        }
        return [.. ordered];
    }

    static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);

    public static Rig RigOf(string id) => BodyOf(id).Rig;

    public static Clip Motion(string id, string name)
    {
        var ways = Data[id].Motion.Split(' ').Append("any");
        var key = ways.Select(way => $"{way}.{(name == "stand" ? "idle" : name)}").FirstOrDefault(Motions.ContainsKey);
        return Clip.Read(Motions[key ?? throw new ArgumentException($"Creatures have no motion \"{name}\".")]);
    }

    /// <summary>Height is the creature's own at rest; <see cref="HeightBeside"/> tells its natural one.</summary>
    public static void Draw(SKCanvas canvas, string id, string pose, float x, float ground, float height, bool flip = false, Recolour colour = default)
    {
        var (rig, box) = BodyOf(id);
        var moment = Moment.Read(pose);
        var scale = height / -box.Top;
        canvas.Save();
        canvas.Translate(x, ground);
        canvas.Scale(flip ? -scale : scale, scale);
        canvas.Translate(0, -rig.Contour);
        rig.Draw(canvas, Motion(id, moment.Motion).At(moment.Time), colour);
        canvas.Restore();
    }

    /// <summary>The height a creature has beside people drawn with this height.</summary>
    public static float HeightBeside(string id, float person) => Data[id].Height * person / 200;
}
