using Q8206;
using Q8206.Data;
using Q8206.Definition;
using Q8206.OfficeTop;
using Q8206.World.Sugoroku;

namespace Simulate;

/// <summary>
/// What everything is worth between which a player chooses: how much higher the levels of foes may be with it, how much more a trip pays, and
/// how much longer it takes. A company that has nothing else tries each by itself.
/// </summary>
static class Choices
{
    static readonly HomeTables Tables = BakedBoards.Home;
    static readonly int[] Mates = [1, 3, 5, 7, 9, 11];

    /// <summary>For each kind, what there is, and how the company gets it.</summary>
    static readonly Dictionary<string, Func<IEnumerable<(string Name, Action<Travels> Take)>>> Kinds = new()
    {
        ["relics"] = () => Tables.HiddenTreasureMaster.Values.Select(relic =>
            ($"{relic.Id} {(HiddenTreasureEvent)relic.Id} {relic.StatusUpKind}, {relic.TreasurePoint} points", (Action<Travels>)(_ => Wear(relic.Id)))),
        ["items"] = () => Tables.ItemMaster.Values.Where(item => ItemEvents.All.ContainsKey(item.ItemEvent)).Select(item =>
            ($"{item.Id} {item.ItemEvent} {item.Value}, {item.BuyValue} gold", (Action<Travels>)(travels => travels.Packed = item.Id))),
        ["employees"] = () => Tables.CharacterProfileMaster.Keys.Select(id =>
            ($"{id} {Tables.SkillMaster[Tables.CharacterMaster[(id, 1)].SkillID].Template}",
                (Action<Travels>)(_ => Staff(TeamWith(id))))),
        ["talents"] = () => Tables.PotentialMaster.Values.Where(talent => talent.Rarity == 5)
            .Select(talent => ($"{talent.Type} {talent.Value} %", (Action<Travels>)(_ => Learn(talent.Id)))),
        ["rooms"] = () => Tables.OfficeMaster.Values.Select(room => ($"{room.Id} {room.Status} {room.FloorList[^1].Value} %",
            (Action<Travels>)(_ => DataStore.Office.SetOfficeDataList([new() { Id = room.Id, Level = room.FloorList.Count }])))),
    };

    static int _level;

    public static void Run(Options options)
    {
        var expedition = Expedition.Read(options);
        var (kind, trips) = (options.Text("of", "relics"), options.Number("count", 300));
        string[] only = options.Text("only", "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (!Kinds.TryGetValue(kind, out var choices) && kind != "skills")
            throw new FormatException($"There are skills, {string.Join(", ", Kinds.Keys)}.");
        using var engine = Campaign.Launch();
        var stage = Tables.SugorokuWorldMaster[(expedition.World, expedition.Stage)];
        _level = expedition.Team[0].Level;
        DataStore.User.SetId("1");
        Director.I.Common.Init();
        Director.I.Common.SaveInitialData();
        Director.I.Time.Synchronise(1_767_268_800);
        DataStore.Scenario.SetTutorial(TutorialState.End);
        if (kind == "skills")
        {
            CompareSkills(stage, trips, only);
            return;
        }
        Staff(Mates[..5]);
        var usual = Measure(static _ => { });
        Console.WriteLine($"{stage.WorldId}-{stage.StageId} with employees {string.Join(", ", Mates[..5])} at level {_level}."
            + " How much more, in percent, with\n");
        Console.WriteLine($"{"",-60}{"foes",8}{"error",8}{"pay",8}{"time",8}");
        foreach (var (name, take) in choices!().Where(choice => only.Length == 0 || only.Contains(choice.Name.Split(' ')[0])))
        {
            var with = Measure(take);
            Console.WriteLine($"{name,-60}{100 * (with.Levels - usual.Levels) / _level,8:N1}"
                + $"{100 * double.Hypot(with.Error, usual.Error) / _level,8:N1}{100 * (with.Pay / usual.Pay - 1),8:N1}"
                + $"{100 * (with.Seconds / usual.Seconds - 1),8:N1}");
        }

        Rehearsal Measure(Action<Travels> take)
        {
            var travels = new Travels(new(1));
            return Rehearsal.Play(stage, travels, trips, () => take(travels));
        }
    }

    /// <summary>What the skill of each employee is worth to his team: how many levels stronger foes may be because he uses it.</summary>
    static void CompareSkills(MasterSugorokuWorldData stage, int trips, string[] only)
    {
        Console.WriteLine($"{stage.WorldId}-{stage.StageId} at level {_level}. How many levels stronger foes may be because of each skill\n");
        var worth = Tables.CharacterProfileMaster.Keys.Where(id => only.Length == 0 || only.Contains(id.ToString()))
            .Select(id => (Id: id, With: Bearable(id, null), Without: Bearable(id, other => other == id)))
            .Select(one => (one.Id, Levels: one.With.Levels - one.Without.Levels, Error: double.Hypot(one.With.Error, one.Without.Error)))
            .ToList();
        double usual = worth.Select(static skill => skill.Levels).Order().ElementAt(worth.Count / 2);
        foreach (var (id, levels, error) in worth)
            Console.WriteLine($"{id,-4}{Tables.SkillMaster[Tables.CharacterMaster[(id, 1)].SkillID].Template,-20}{levels,8:N2}{levels / usual,8:P0}"
                + $" ± {error / usual:P0}");

        Rehearsal Bearable(int id, Predicate<int>? neverUses) =>
            Rehearsal.Play(stage, new(new(1), neverUses), trips, () => Staff(TeamWith(id)));
    }

    static int[] TeamWith(int employee) => [employee, .. Mates.Where(mate => mate != employee).Take(4)];

    static void Wear(int relic)
    {
        DataStore.HiddenTreasure.SetHiddenTreasureList([new() { Id = relic, Quantity = 1, IsRelease = 1 }]);
        DataStore.HiddenTreasure.SetIdList(new Dictionary<int, List<int>> { [0] = [relic] });
    }

    static void Learn(int talent) =>
        DataStore.Potential.SetList(new Dictionary<int, List<UserPotentialData>> { [0] = [new() { MasterId = talent }] });

    static void Staff(int[] team)
    {
        DataStore.Character.SetCharacterList([.. team.Select(id => Expedition.Employee(id.ToString(), _level))]);
        DataStore.Character.SetDeck(new Dictionary<int, List<int>> { [0] = [.. team] });
    }
}
