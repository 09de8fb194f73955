using Bake.Art;

namespace Bake.Figures;

/// <summary>
/// The staff as the office shows them: for each person a skeleton for every thing they do there, with the one motion "animation".
/// Who uses a thing brings it along, since the office hides its own meanwhile. All share one texture.
/// </summary>
static class OfficeStaff
{
    const string Folder = "Assets/AssetBundle/Character/Office/Person/";

    /// <summary>Canvas units for a cell of the floor, which is one unit of the office's world, and for a grown-up.</summary>
    const float Cell = 2 * Iso.Half, Grown = 84;

    /// <summary>Units of the figures' drawings for one of the office's; there a grown-up is 200 high.</summary>
    const float Size = 200 / Grown;

    const float Unit = 1 / Size / Cell;

    /// <summary>Something of the office, drawn around the feet at the office's size.</summary>
    /// <param name="Key">Equal things are drawn once.</param>
    sealed record Thing(string Key, bool InFront, Action<SKCanvas> Draw);

    /// <summary>What somebody does, and what of the office belongs to it.</summary>
    /// <param name="Name">With the furnishing where it differs, and the number of the phase or direction.</param>
    sealed record Act(string Name, View View, string Motion, string Mood = "", bool Asleep = false, params Thing[] Things);

    // Seen as they stand unmirrored: 1 faces us and looks to the lower right, 2 shows its back and looks to the upper left.
    static readonly Iso Floor = new(0, 0, Mirrored: true);

    static IEnumerable<Act> Acts(bool isChief, string special)
    {
        yield return new("Walk0001", View.Front, "walk");
        yield return new("Walk0002", View.Back, "walk");
        yield return new("Vending0001", View.Back, "buy",
            Things: new Thing("vendor", false, c => Floorplan.VendingMachine(c, Floor, Furnishing.Normal)));
        yield return new("Special0001", View.Front, special, special is "cheer" ? "happy" : special is "attack" ? "effort" : "", special == "snooze");
        foreach (var style in Enum.GetValues<Furnishing>())
        {
            string Name(string act, int number) => $"{act}{(int)style:00}{number:00}";
            foreach (var (i, motion) in new[] { "settle", "lounge", "rise" }.Index())
                yield return new(Name("Rest", i + 1), View.Front, motion);
            foreach (var front in new[] { true, false })
            {
                // The chief looks to the lower left.
                var floor = Floor with { Mirrored = !isChief };
                Thing desk = new($"desk {isChief} {style} {front}", front, c => Floorplan.Desk(c, floor, style, front, isChief));
                Thing chair = new($"chair {isChief} {style}", true, c => Floorplan.Chair(c, floor, style));
                Thing[] things = front ? [desk] : [desk, chair];
                var (view, number) = (front ? View.Front : View.Back, front ? 1 : 2);
                yield return new(Name("Desk", number), view, "work", Things: things);
                foreach (var (i, motion) in new[] { "nod", "snooze", "wake" }.Index())
                    yield return new(Name("Sleep", number + 2 * i), view, motion, Asleep: motion == "snooze", Things: things);
            }
        }
    }

    public static void Bake(Output output)
    {
        var sheet = new Sheet(scale: 1, side: 2560);
        var things = new Dictionary<string, Cut>();
        var figures = new List<(string Address, Figure Figure)>();
        for (var id = 1; id <= Define.SectionChiefCharacterId; id++)
        {
            var (person, name) = (People.Look($"employee{id}"), $"OfficePerson{id:000}");
            foreach (var act in Acts(isChief: id == Define.SectionChiefCharacterId, person.Special))
                figures.Add(($"{Folder}{name}/{name}_{act.Name}_SkeletonData.asset", FigureOf($"{name} {act.Name}", person, act)));
        }
        var atlas = Folder + "OfficePerson.png";
        output.File(atlas, sheet.Pack());
        foreach (var (address, figure) in figures)
            output.Skeleton(address, figure.Finish(atlas));

        Figure FigureOf(string name, Person person, Act act)
        {
            var figure = new Figure(name, Unit, sheet);
            AddThings(inFront: false);
            var rig = People.RigOf(person, act.View);
            var moods = new[] { act.Asleep ? "asleep" : act.Mood }.Where(m => m != "" && act.View == View.Front)
                .ToDictionary(m => m, m => People.RigOf(person.In(m), act.View));
            figure.Add(new(act.View.ToString(), rig, moods,
                [new("animation", People.Motion(person, act.View, act.Motion), moods.Keys.FirstOrDefault(""), act.Asleep)]));
            AddThings(inFront: true);
            return figure;

            void AddThings(bool inFront)
            {
                foreach (var thing in act.Things.Where(t => t.InFront == inFront))
                {
                    if (!things.TryGetValue(thing.Key, out var cut))
                        things[thing.Key] = cut = sheet.Add(new(-280, -300, 280, 200), canvas =>
                        {
                            canvas.Scale(Size);
                            thing.Draw(canvas);
                        });
                    figure.AddThing("thing", cut);
                }
            }
        }
    }
}
