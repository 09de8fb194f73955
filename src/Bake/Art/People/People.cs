namespace Bake.Art;

/// <summary>
/// Draws everybody with a name in people.json, "employee1" and so on, and their workers: "worker1" to "worker8" are those of the first.
/// People look right; flip turns them. Height is that of an ordinary grown-up, so that small people stay small.
/// </summary>
public static class People
{
    public const int WorkersEach = 8, WorkerCount = WorkersEach * (Define.SectionChiefCharacterId - 1);

    /// <param name="Comic">The same people as the comic needs them.</param>
    /// <param name="Employees">Names of the employees 1 to 20, and the chief.</param>
    /// <param name="Workers">What each may be made of.</param>
    sealed record Cast(Dictionary<string, Person> People, Dictionary<string, Person> Comic, string[] Employees, Dictionary<string, string[]> Workers);

    static readonly Cast Data = ArtData.ReadJson<Cast>("art/people/people.json");
    static readonly Dictionary<string, string> Motions = ArtData.ReadTable("art/people/motions.txt");
    static readonly Person[] Workers = [.. Enumerable.Range(1, WorkerCount).Select(Worker)];
    static readonly Dictionary<(Person, View), Rig> Rigs = [];
    static readonly Dictionary<(string, bool), Clip> Clips = [];

    public static Person Look(string id) => id switch
    {
        _ when Data.People.TryGetValue(id, out var person) || Data.Comic.TryGetValue(id, out person) => person,
        _ when id.StartsWith("employee") => Data.People[Data.Employees[int.Parse(id[8..]) - 1]],
        _ when id.StartsWith("worker") => Workers[int.Parse(id[6..]) - 1],
        _ => throw new ArgumentException($"There is nobody called \"{id}\"."),
    };

    /// <summary>Workers are small plain people in the colour of their employee; all else follows from the number.</summary>
    static Person Worker(int number)
    {
        var step = 0u;
        string Pick(string what)
        {
            var choice = Data.Workers[what];
            var k = (uint)number * 2654435761u + ++step * 0x9E3779B9u;
            k = (k ^ k >> 16) * 0x85EBCA6Bu;
            k = (k ^ k >> 13) * 0xC2B2AE35u;
            return choice[(k ^ k >> 16) % (uint)choice.Length];
        }
        return new()
        {
            Build = "tiny",
            Top = Look($"employee{(number - 1) / WorkersEach + 1}").Top,
            Tie = "char",
            Outfit = Pick("outfit"),
            Bottom = Pick("bottom"),
            Skin = Pick("skin"),
            Head = Pick("head"),
            Hair = Pick("hair"),
            HairColor = Pick("hairColor"),
            Eyes = Pick("eyes"),
            Brows = Pick("brows"),
            Mouth = Pick("mouth"),
            Extra = [.. new[] { Pick("extra") }.Where(extra => extra != "")],
        };
    }

    /// <summary>The skeleton with its papers, for those who move the parts themselves.</summary>
    public static Rig RigOf(Person person, View view)
    {
        lock (Rigs)
            return Rigs.TryGetValue((person, view), out var rig) ? rig : Rigs[(person, view)] = Tailor.Dress(person, view);
    }

    /// <summary>"name@front" serves the front and back views, "name@empty" people with free hands; else the plain name.</summary>
    public static Clip Motion(Person person, View view, string name)
    {
        var (front, empty) = (view == View.Side ? "" : "@front", person.Prop == null ? "@empty" : "");
        var key = new[] { name + front + empty, name + front, name + empty, name }.FirstOrDefault(Motions.ContainsKey)
            ?? throw new ArgumentException($"People have no motion \"{name}\".");
        var level = Wardrobe.StaysLevel(person.Prop);
        lock (Clips)
            return Clips.TryGetValue((key, level), out var clip) ? clip : Clips[(key, level)] = level ? HoldLevel(Read()) : Read();

        Clip Read() => Clip.Read(Motions[key], part => part == "all" || RigOf(person, view).Skeleton.Has(part));
    }

    /// <summary>The torch must not shine on its owner's feet, nor the soup leave its basket.</summary>
    static Clip HoldLevel(Clip clip)
    {
        return clip with { Keys = [.. clip.Keys.Select(key => key with { Joints = key.Joints.ToDictionary(joint => joint.Key, Held) })] };

        static Joint Held(KeyValuePair<string, Joint> joint) =>
            joint.Key == "prop" ? joint.Value with { Turn = Math.Clamp(joint.Value.Turn * .15f, -4, 4) } : joint.Value;
    }

    /// <param name="pose">A motion, "walk", or a moment of it, "walk:0.25".</param>
    /// <param name="mood">happy, angry, sad, surprised, hurt; otherwise what goes with the motion.</param>
    public static void Draw(SKCanvas canvas, string id, View view, string pose, float x, float ground, float height, bool flip = false,
        string? mood = null)
    {
        var moment = Moment.Read(pose);
        var person = Look(id);
        canvas.Save();
        canvas.Translate(x, ground);
        canvas.Scale(flip ? -height / 200 : height / 200, height / 200);
        var rig = RigOf(person.In(mood ?? moment.Mood), view);
        canvas.Translate(0, -rig.Contour);
        rig.Draw(canvas, Motion(person, view, moment.Motion).At(moment.Time));
        canvas.Restore();
    }
}
