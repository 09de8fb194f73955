using Bake.Art;
using Stage.Skeletons;

namespace Bake.Figures;

/// <summary>Everybody who moves, by the address at which the game finds the skeleton.</summary>
public static class Cast
{
    const string Root = "Assets/AssetBundle/";

    /// <summary>World units for a unit of the drawings: a grown-up is 200 high there and 1 in the world.</summary>
    const float Unit = 1 / 200f;

    /// <summary>
    /// Pixels of the texture for a world unit, and for a whole figure at least and at most: also the smallest kinds have leaders who tower.
    /// </summary>
    const float Detail = 300, Smallest = 260, Tallest = 400;

    sealed record Movement(string Name, string Motion, string Mood = "", bool Stays = false);

    /// <summary>Names by which the game calls people's motions. Front and back views have "_Front" and "_Back" behind them.</summary>
    static readonly Movement[] Movements =
    [
        new("Stand", "stand"), new("Idle", "idle"), new("Walk", "walk"), new("Run", "run"), new("Sit", "sit"),
        new("Attack", "attack", "effort"), new("Hurt", "hurt", "hurt"), new("Fall", "fall", "down", Stays: true),
        new("Cheer", "cheer", "happy", Stays: true),
    ];

    static readonly Movement[] Magic = [new("INmotion", "appear"), new("Run_FrontEF", "magic"), new("Flying", "hover")];

    static readonly string[] Moods = ["happy", "angry", "effort", "sad", "surprised", "hurt", "down"];

    /// <summary>Who walks the worlds without being employed, from 1.</summary>
    static readonly string[] Others = ["norma", "bonnie", "shopkeeper", "innkeeper", "inkwitch", "drawhost", "deadline", "gate"];

    /// <summary>Who may go along with a team, from 1.</summary>
    public static readonly string[] Companions = ["president", "hatstand", "vendor"];

    public static void BakeEmployees(Output output) =>
        Parallel.For(1, Define.SectionChiefCharacterId + 1, i => Save(output, "Character/World/Person", $"WorldPerson{i:000}", name => Person(name, $"employee{i}")));

    public static void BakeOthers(Output output)
    {
        Parallel.ForEach(Others, (who, _, i) =>
            Save(output, "Character/World/Other", $"WorldOther{i + 1:000}", name => Creatures.Has(who) ? Creature(name, who) : Person(name, who)));
        Parallel.ForEach(Companions, (who, _, i) =>
            Save(output, "Character/World/Companion", $"WorldCompanion{i + 1:000}", name => Creature(name, who)));
    }

    public static void BakeEnemies(Output output) =>
        Parallel.ForEach(Creatures.Enemies, i => Save(output, "Enemy/Battle", $"BattleEnemy{i:0000}", name => Creature(name, i.ToString())));

    /// <summary>Where the game looks for all skeletons that have a texture of their own.</summary>
    public static void Save(Output output, string folder, string name, Func<string, (SkeletonData, byte[])> bake)
    {
        var address = $"{Root}{folder}/{name}/{name}";
        var (data, texture) = bake(address + ".png");
        output.Skeleton(address + "_SkeletonData.asset", data);
        output.File(address + ".png", texture);
    }

    /// <summary>An employee, a host or anybody else of people.json: from one line of data to a skeleton with its texture.</summary>
    public static (SkeletonData Data, byte[] Texture) Person(string atlas, string id)
    {
        var person = People.Look(id);
        return Bake(atlas, id, Unit, 1, [.. new[] { View.Side, View.Front, View.Back }.Select(LookFrom)]);

        Look LookFrom(View view)
        {
            var ending = view == View.Side ? "" : $"_{view}";
            var clips = Movements.Select(m => ClipOf(m, m.Name + ending));
            if (view == View.Front && id is "norma" or "bonnie")
                clips = clips.Concat(Magic.Select(m => ClipOf(m, m.Name)));
            // Nobody sees a face from behind.
            var moods = view == View.Back ? [] : Moods.ToDictionary(mood => mood, mood => People.RigOf(person.In(mood), view));
            return new(view.ToString(), People.RigOf(person, view), moods, [.. clips]);

            NamedClip ClipOf(Movement m, string name) => new(name, People.Motion(person, view, m.Motion), m.Mood, m.Stays);
        }
    }

    /// <summary>An enemy by its number, or one of those with names.</summary>
    public static (SkeletonData Data, byte[] Texture) Creature(string atlas, string id)
    {
        var (creature, rig) = (Creatures.Of(id), Creatures.RigOf(id));
        var names = new List<(string Name, string Motion)> { ("Idle", "idle"), ("Walk", "walk"), ("Run", "run"), ("Hurt", "hurt"),
            ("Hitback", "hitback"), ("Fall", "fall") };
        names.AddRange(Creatures.Blows.Index().Where(blow => Creatures.Has(id, blow.Item)).Select(blow => ($"Attack{blow.Index + 1}", blow.Item)));
        if (Companions.Contains(id))
            names.AddRange([("Run_Front", "run"), ("Run_Back", "run")]);
        if (id == "gate")
            names.AddRange([("Close", "close"), ("Talk", "talk"), ("OpenMotion", "openmotion"), ("Open", "open")]);
        var height = -rig.Bounds(new Dictionary<string, Art.Joint>()).Top;
        return Bake(atlas, id, creature.Height / height * Unit, creature.Height * Unit,
            new Look("Side", rig, [], [.. names.Select(n => new NamedClip(n.Name, Creatures.Motion(id, n.Motion)))],
            IsTurned: id != "gate")); // the gate is never mirrored
    }

    /// <param name="height">In world units.</param>
    static (SkeletonData, byte[]) Bake(string atlas, string id, float unit, float height, params Look[] looks)
    {
        var sheet = new Sheet(Math.Clamp(Detail * height, Smallest, Tallest) / height * unit);
        var figure = new Figure(id, unit, sheet);
        figure.AddBody(looks[0].Rig);
        foreach (var look in looks)
            figure.Add(look);
        var texture = sheet.Pack();
        return (figure.Finish(atlas), texture);
    }
}
