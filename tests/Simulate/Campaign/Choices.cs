using Q8206;
using Q8206.Data;
using Q8206.Definition;
using Q8206.OfficeTop;

namespace Simulate;

/// <summary>
/// What everything is worth between which a player chooses: how much higher the levels of foes may be with it, how much more a trip pays, and
/// how much longer it takes. A company that has nothing else tries each by itself; a percent or two are chance.
/// </summary>
static class Choices
{
    static readonly HomeTables Tables = BakedBoards.Home;
    static readonly int[] Mates = [1, 3, 5, 7, 9, 11];

    /// <summary>For each kind, what there is, and how the company gets it.</summary>
    static readonly Dictionary<string, Func<IEnumerable<(string Name, Action Take)>>> Kinds = new()
    {
        ["relics"] = () => Tables.HiddenTreasureMaster.Values.Select(relic =>
            ($"{relic.Id} {(HiddenTreasureEvent)relic.Id} {relic.StatusUpKind}, {relic.TreasurePoint} points", (Action)(() => Wear(relic.Id)))),
        ["employees"] = () => Tables.CharacterProfileMaster.Keys.Select(id =>
            ($"{id} {Tables.SkillMaster[Tables.CharacterMaster[(id, 1)].SkillID].Template}",
                (Action)(() => Staff(TeamWith(id))))),
        ["talents"] = () => Tables.PotentialMaster.Values.Where(talent => talent.Rarity == 5)
            .Select(talent => ($"{talent.Type} {talent.Value} %", (Action)(() => Learn(talent.Id)))),
        ["rooms"] = () => Tables.OfficeMaster.Values.Select(room => ($"{room.Id} {room.Status} {room.FloorList[^1].Value} %",
            (Action)(() => DataStore.Office.SetOfficeDataList([new() { Id = room.Id, Level = room.FloorList.Count }])))),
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
        var usual = Measure(static () => { }, 2 * trips);
        Console.WriteLine($"{stage.WorldId}-{stage.StageId} with employees {string.Join(", ", Mates[..5])} at level {_level}."
            + " How much more, in percent, with\n");
        Console.WriteLine($"{"",-60}{"foes",8}{"pay",8}{"time",8}");
        foreach (var (name, take) in choices!().Where(choice => only.Length == 0 || only.Contains(choice.Name.Split(' ')[0])))
        {
            var with = Measure(take, trips);
            Console.WriteLine($"{name,-60}{100 * (with.Levels - usual.Levels) / _level,8:N1}{100 * (with.Pay / usual.Pay - 1),8:N1}"
                + $"{100 * (with.Seconds / usual.Seconds - 1),8:N1}");
        }

        Rehearsal Measure(Action take, int count) => Rehearsal.Play(stage, new(new(1)), count, take);
    }

    /// <summary>What the skill of each employee is worth to his team: how many levels stronger foes may be because he uses it.</summary>
    static void CompareSkills(MasterSugorokuWorldData stage, int trips, string[] only)
    {
        Console.WriteLine($"{stage.WorldId}-{stage.StageId} at level {_level}. How many levels stronger foes may be because of each skill\n");
        var worth = Tables.CharacterProfileMaster.Keys.Where(id => only.Length == 0 || only.Contains(id.ToString()))
            .Select(id => (Id: id, Levels: Bearable(id, null) - Bearable(id, other => other == id))).ToList();
        double usual = worth.Select(static skill => skill.Levels).Order().ElementAt(worth.Count / 2);
        foreach (var (id, levels) in worth)
            Console.WriteLine($"{id,-4}{Tables.SkillMaster[Tables.CharacterMaster[(id, 1)].SkillID].Template,-20}{levels,8:N2}{levels / usual,8:P0}");

        double Bearable(int id, Predicate<int>? neverUses) =>
            Rehearsal.Play(stage, new(new(1), neverUses), trips, () => Staff(TeamWith(id))).Levels;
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
