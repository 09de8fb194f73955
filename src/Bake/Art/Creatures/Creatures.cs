namespace Bake.Art;

/// <summary>A line of creatures.json.</summary>
/// <param name="Art">Its drawing, an entry in one of the files beside creatures.json; several are laid over each other.</param>
/// <param name="Motion">
/// Ways to move, such as "hop" or "float". Motions of its own, which stand beside its drawing, come first; what no way has, "any" gives.
/// </param>
/// <param name="Height">How high it stands beside an ordinary grown-up of 200.</param>
/// <param name="Colours">What the drawing's open colours mean.</param>
public sealed record Creature(string Name, string Art, string Race, string Rank, string Size, string Motion = "any", float Height = 150,
    Dictionary<string, string>? Colours = null);

/// <summary>
/// Draws everybody who is not a person: the enemies by their numbers, gatekeeper, president, hatstand and vendor. They look left; flip turns them.
/// </summary>
public static class Creatures
{
    sealed record Body(Rig Rig, SKRect Box);

    static readonly Dictionary<string, Creature> Data = ArtData.ReadJson<Dictionary<string, Creature>>("art/creatures/creatures.json");

    /// <summary>Drawings by their names, motions as "way.motion".</summary>
    static readonly Dictionary<string, string> Texts = ArtData.ReadTables(
        new[] { "slimes", "beasts", "ghosts", "machines", "daemons", "golems", "undead", "dragons", "others", "motions" }
            .Select(file => $"art/creatures/{file}.txt"));

    /// <summary>What motions can name. Not every creature has all of it: whoever has no tail wags none.</summary>
    static readonly HashSet<string> Parts =
        [.. from text in Texts.Values from line in text.Split('\n') where line.StartsWith("# ") select line.Split(' ')[1], "all", "dash", "hit"];

    static readonly Dictionary<string, Body> Bodies = [];

    /// <summary>Ways to strike, in the order in which the battle numbers them.</summary>
    public static readonly string[] Blows = ["attack", "charge"];

    /// <summary>The numbers of all enemies; the others have names.</summary>
    public static IEnumerable<int> Enemies => Data.Keys.Where(id => char.IsDigit(id[0])).Select(int.Parse);

    public static bool Has(string id) => Data.ContainsKey(id);
    public static Creature Of(string id) =>
        Data.GetValueOrDefault(id) ?? throw new FormatException($"creatures.json has no \"{id}\", whom a table names.");

    static Body BodyOf(string id)
    {
        lock (Bodies)
        {
            if (Bodies.TryGetValue(id, out var body))
                return body;
            var creature = Of(id);
            var height = -Build(creature, 5).Bounds(new Dictionary<string, Joint>()).Top;
            // The contour is as thick as that of the people beside it, within what still looks well alone.
            var rig = Build(creature, Math.Clamp(5 * height / creature.Height, 3.6f, 6.5f));
            return Bodies[id] = new(rig, rig.Bounds(new Dictionary<string, Joint>()));
        }
    }

    static Rig Build(Creature creature, float contour) =>
        creature.Motion.Split(' ').FirstOrDefault(way => !Texts.Keys.Any(motion => motion.StartsWith(way + '.'))) is { } lost
            ? throw new FormatException($"Nothing moves like \"{lost}\": no motion has its name.")
            : RigText.Read(string.Join('\n', creature.Art.Split(' ').Select(name => Texts[name])), creature.Colours ?? [], contour, facing: -1);

    public static Rig RigOf(string id) => BodyOf(id).Rig;

    /// <summary>Not everybody strikes: the others hurt by running into people.</summary>
    public static bool Has(string id, string motion) => KeyOf(id, motion) != null;

    public static Clip Motion(string id, string name) =>
        Clip.Read(Texts[KeyOf(id, name == "stand" ? "idle" : name) ?? throw new ArgumentException($"{Of(id).Name} has no motion \"{name}\".")],
            Parts.Contains);

    static string? KeyOf(string id, string motion) =>
        $"{Of(id).Art} {Of(id).Motion} any".Split(' ').Select(way => $"{way}.{motion}").FirstOrDefault(Texts.ContainsKey);

    /// <summary>How far it reaches to the left and to the right of the place where it stands, at rest and as high as told.</summary>
    public static (float Left, float Right) Reach(string id, float height)
    {
        var box = BodyOf(id).Box;
        float scale = height / -box.Top;
        return (-box.Left * scale, box.Right * scale);
    }

    /// <summary>Height is the creature's own at rest; <see cref="HeightBeside"/> tells its natural one.</summary>
    public static void Draw(SKCanvas canvas, string id, string pose, float x, float ground, float height, bool flip = false)
    {
        var (rig, box) = BodyOf(id);
        var moment = Moment.Read(pose);
        var scale = height / -box.Top;
        canvas.Save();
        canvas.Translate(x, ground);
        canvas.Scale(flip ? -scale : scale, scale);
        canvas.Translate(0, -rig.Contour);
        rig.Draw(canvas, Motion(id, moment.Motion).At(moment.Time));
        canvas.Restore();
    }

    /// <summary>The height a creature has beside people drawn with this height.</summary>
    public static float HeightBeside(string id, float person) => Of(id).Height * person / 200;
}
