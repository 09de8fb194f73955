/*
 * Compares things a company can choose by playing the same trip with and without each of them. Run
 * reads the options, sets up one company at the wanted stage, and turns each choice into a
 * function from Way that staffs a team and then applies the choice. Comparison calls these
 * functions inside Rehearsal.Pretend, so what they write to DataStore is undone after each trip
 * and no choice leaks into the next. Skills go the other way round, through CompareSkills: there
 * the usual trip has them all and each other trip lacks one.
 */
using Q8206;
using Q8206.OfficeTop;
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Simulate;

/// <summary>
/// What everything is worth between which a player chooses: how much higher the levels of foes may be with it, how much more a trip pays, and
/// how much longer it takes. A company that has nothing else tries each by itself.
/// </summary>
static class Choices
{
    static readonly HomeTables Tables = BakedBoards.Home;
    /// <summary>
    /// The order matters: the first TeamSize make up the usual team, and an employee on trial is
    /// followed by the first four others. Trying 3 gives 3, 1, 5, 7, 9; trying 20 gives 20, 1, 3,
    /// 5, 7.
    /// </summary>
    static readonly int[] Mates = [1, 3, 5, 7, 9, 11];
    const int TeamSize = 5;

    /// <summary>For each kind, what there is, and how the company gets it.</summary>
    static readonly Dictionary<string, Func<IEnumerable<(string Name, Action<Travels> Take)>>> Kinds = new()
    {
        ["relics"] = () => Tables.HiddenTreasureMaster.Values.Select(relic =>
            ($"{relic.Id} {(HiddenTreasureEvent)relic.Id} {relic.StatusUpKind}, {relic.TreasurePoint} points", (Action<Travels>)(_ => Wear(relic.Id)))),
        ["items"] = () => Tables.ItemMaster.Values.Where(item => ItemEvents.All.ContainsKey(item.ItemEvent)).Select(item =>
            ($"{item.Id} {item.ItemEvent} {item.Value}, {item.BuyValue} gold", (Action<Travels>)(travels => travels.Packed = item.Id))),
        ["employees"] = () => Tables.CharacterProfileMaster.Keys.Select(id =>
            ($"{id} {Tables.SkillMaster[Tables.CharacterMaster[(id, 1)].SkillID].Template}",
                (Action<Travels>)(_ => Staff([id, .. Mates.Where(mate => mate != id).Take(TeamSize - 1)])))),
        ["talents"] = () => Tables.PotentialMaster.Values.Where(talent => talent.Rarity == 5)
            .Select(talent => ($"{talent.Type} {talent.Value} %", (Action<Travels>)(_ => Learn(talent.Id)))),
        ["rooms"] = () => Tables.OfficeMaster.Values.Select(room => ($"{room.Id} {room.Status} {room.FloorList[^1].Value} %",
            (Action<Travels>)(_ => DataStore.Office.SetOfficeDataList([new() { Id = room.Id, Level = room.FloorList.Count }])))),
    };

    /// <summary>
    /// Staff reads this whenever a way is played, so it has to be set before the first Begin.
    /// </summary>
    static int _level;

    public static void Run(Options options)
    {
        var expedition = Expedition.Read(options);
        var (kind, trips) = (options.Text("of", "relics"), options.Number("count", 300));
        string[] only = options.Text("only", "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        // Skills have no entry in Kinds, so choices is null for them; they return before it is
        // used.
        if (!Kinds.TryGetValue(kind, out var choices) && kind != "skills")
            throw new FormatException($"There are skills, {string.Join(", ", Kinds.Keys)}.");
        using var engine = Campaign.Launch();
        var stage = Tables.SugorokuWorldMaster[(expedition.World, expedition.Stage)];
        _level = expedition.Level;
        // This happens outside Pretend, so it stays and is the state from which each trip starts.
        DataStore.User.SetId("1");
        Director.I.Common.Init();
        Director.I.Common.SaveInitialData();
        Director.I.Time.Synchronise(1_767_268_800);
        DataStore.Scenario.SetTutorial(TutorialState.End);
        DataStore.World.SetWorldProgressList([new(stage.WorldId, stage.StageId)]);
        uint seed = (uint)options.Number("seed", 1);
        // For skills the cost is the average loss per fight. Otherwise it is a sum over falls and
        // the end: two falls to 0 and an end at 0.4 cost 1 + 1 + 0.6 = 2.6.
        var comparison = new Comparison(stage, seed, kind == "skills" ? Comparison.LifeInFights : Comparison.LifeInAll);
        if (kind == "skills")
        {
            // The teams are drawn from a generator of their own, so shuffling takes no numbers
            // from the comparison's.
            CompareSkills(comparison, new(seed), trips, only);
            return;
        }
        // The first word of a name is what "only" matches: an id, or the type for talents.
        // Comparison gathers results by the whole name, so equal names would share a row.
        var ways = choices!().Where(choice => only.Length == 0 || only.Contains(choice.Name.Split(' ')[0]))
            .Select(static choice => (choice.Name, Way(Mates[..TeamSize], choice.Take))).ToList();
        // Must come before Play, which varies the foes around the strength found here.
        comparison.Begin(Way(Mates[..TeamSize]));
        for (int i = 0; i < trips; i++)
            comparison.Play(Way(Mates[..TeamSize]), ways);
        Console.WriteLine($"{stage.WorldId}-{stage.StageId} with employees {string.Join(", ", Mates[..TeamSize])} at level {_level}."
            + " How much more, in percent, with\n");
        Console.WriteLine($"{"",-60}{"foes",8}{"error",8}{"pay",8}{"time",8}");
        // Levels become a share of the team's level: 1.5 at level 50 prints 3.0. Pay and time are
        // shares already.
        foreach (var with in comparison.Results())
            Console.WriteLine($"{with.Name,-60}{100 * with.Levels / _level,8:N1}{100 * with.Error / _level,8:N1}"
                + $"{100 * with.Pay,8:N1}{100 * with.Seconds,8:N1}");
    }

    /// <summary>
    /// What the skill of each employee is worth to his team: how many levels stronger foes may be because he uses it. Every time all employees make
    /// new teams, and each team goes once with all of its skills and once without each.
    /// </summary>
    static void CompareSkills(Comparison comparison, SingleRandom draw, int trips, string[] only)
    {
        var everybody = Tables.CharacterProfileMaster.Keys.ToList();
        // Draws a new team for each searching trip, so that the foes suit teams in general and not
        // a single one.
        comparison.Begin(random =>
        {
            random.Shuffle(everybody);
            return Way([.. everybody.Take(TeamSize)])(random);
        });
        for (int i = 0; i < trips; i++)
        {
            draw.Shuffle(everybody);
            // The last team is smaller when the employees don't divide by five: 23 make four teams
            // of five and one of three.
            foreach (var team in everybody.Chunk(TeamSize))
                if (team.Where(id => only.Length == 0 || only.Contains(id.ToString())).ToList() is { Count: > 0 } asked)
                    comparison.Play(Way(team), asked.Select(id => (id.ToString(), Way(team, neverUses: id))));
        }
        // Levels are negative where leaving out a skill hurts, hence the minus signs below.
        var worth = comparison.Results().OrderBy(static skill => int.Parse(skill.Name)).ToList();
        // The median, or the upper of the two middle values for an even count. It counts as 100 %:
        // with a median of 2, a skill worth 3 levels shows 150 %.
        double usual = worth.Select(static skill => -skill.Levels).Order().ElementAt(worth.Count / 2);
        Console.WriteLine($"At level {_level}. How many levels stronger foes may be because of each skill\n");
        foreach (var without in worth)
            Console.WriteLine($"{without.Name,-4}{Tables.SkillMaster[Tables.CharacterMaster[(int.Parse(without.Name), 1)].SkillID].Template,-20}"
                + $"{-without.Levels,8:N2}{-without.Levels / usual,8:P0} ± {without.Error / usual:P0}");
    }

    /// <summary>A team sets out, with something or without somebody's skill.</summary>
    static Func<SingleRandom, Travels> Way(int[] team, Action<Travels>? take = null, int neverUses = 0) => random =>
    {
        var travels = new Travels(random) { GetsUp = true, NeverUses = id => id == neverUses };
        // Comes before take, since an employee on trial brings a whole team that must replace this
        // one.
        Staff(team);
        take?.Invoke(travels);
        return travels;
    };

    static void Wear(int relic)
    {
        // The company gets the relic first, then team 0 wears it; both calls set the whole list,
        // so nothing else is worn.
        DataStore.HiddenTreasure.SetHiddenTreasureList([new() { Id = relic, Quantity = 1, IsRelease = 1 }]);
        DataStore.HiddenTreasure.SetIdList(new Dictionary<int, List<int>> { [0] = [relic] });
    }

    static void Learn(int talent) =>
        DataStore.Potential.SetList(new Dictionary<int, List<UserPotentialData>> { [0] = [new() { MasterId = talent }] });

    static void Staff(int[] team)
    {
        // Only the team is employed, all at _level, and deck 0 names the same ids in the same
        // order.
        DataStore.Character.SetCharacterList([.. team.Select(id => Expedition.Employee(id.ToString(), _level))]);
        DataStore.Character.SetDeck(new Dictionary<int, List<int>> { [0] = [.. team] });
    }
}
