using Q8206.Definition;
using Q8206.World.Battle;
using Q8206.World.Data;

namespace Simulate;

/// <summary>
/// What the skill of each employee is worth: how many levels stronger foes may be until half the fights are lost, with it and without.
/// </summary>
static class Skills
{
    /// <summary>An early one, one from the middle and a late one. The team has the level that they recommend.</summary>
    static readonly (int World, int Stage)[] Stages = [(1, 2), (5, 2), (10, 2)];

    /// <summary>Who goes along, unless it is about him; then somebody from the end does.</summary>
    static readonly int[] Mates = [1, 5, 7, 8];

    /// <summary>Fights at the start in which foes change by several levels, until they are about as strong as the team.</summary>
    static readonly int[] Search = [.. Enumerable.Range(0, 40).Select(i => Math.Max(16 >> i / 6, 1))];

    public static void Run(Options options)
    {
        var (count, seed) = (options.Number("count", 200), (uint)options.Number("seed", 1));
        int[] employees = [.. BakedBoards.Tables.CharacterMaster.Keys.Select(key => key.Item1).Distinct().Order()];
        Console.WriteLine($"How many levels stronger foes may be by the skill of each employee, in {count:N0} fights on each stage, seed {seed}\n");
        Console.WriteLine($"{"",-24}{string.Concat(Stages.Select(stage => $"{stage.World + "-" + stage.Stage,8}"))}{"of the usual",16}");
        var worth = Stages.Select(stage =>
        {
            var routes = BakedBoards.Routes(stage.World, stage.Stage);
            int level = BakedBoards.Tables.SugorokuWorldMaster[stage].RecommendedLevel;
            return employees.AsParallel().AsOrdered().Select(id =>
            {
                int[] team = [id, .. Mates.Where(mate => mate != id).Take(3)];
                var expedition = new Expedition(stage.World, stage.Stage, routes,
                    [.. team.Select(member => Expedition.Employee(member.ToString(), level))]);
                return Bearable(expedition, count, seed, true) - Bearable(expedition, count, seed, false);
            }).ToArray();
        }).ToArray();
        double[] means = [.. employees.Select((_, i) => worth.Average(stage => stage[i]))];
        double usual = means.Order().ElementAt(means.Length / 2);
        foreach (var (i, id) in employees.Index())
        {
            var template = BakedBoards.Tables.SkillMaster[BakedBoards.Tables.CharacterMaster[(id, 1)].SkillID].Template;
            Console.WriteLine($"{id,-4}{template,-20}{string.Concat(worth.Select(stage => $"{stage[i],8:N1}"))}{means[i] / usual,16:P0}");
        }
    }

    /// <summary>The level of foes at which a team wins as often as it loses: they rise with each victory and sink with each defeat.</summary>
    static double Bearable(Expedition expedition, int count, uint seed, bool hasSkill)
    {
        var random = new SingleRandom(seed);
        int level = expedition.Team[0].Level;
        double sum = 0;
        for (int i = 0; i < Search.Length + count; i++)
        {
            var trip = expedition.Begin();
            var board = new Q8206.World.Sugoroku.DataManager(BakedBoards.Tables, trip, expedition.Routes);
            board.ChangeAllCharaHp_Rate(1);
            board.SetBattleData(EnemyGroup.Normal, 0, random);
            trip.BattleData = new(trip.BattleData.Ids, trip.BattleData.Ids.Select(_ => level), (int)EnemyGroup.Normal, 0, 0, 0, false, false, false);
            if (!hasSkill)
                trip.Characters[0].SkillCool = 1_000_000;
            bool isWon = UnseenFight.Play(BakedBoards.Tables, BakedBoards.Figures, trip, random.Next(), random).IsWon;
            sum += i < Search.Length ? 0 : level;
            level = Math.Max(level + (i < Search.Length ? Search[i] : 1) * (isWon ? 1 : -1), 1);
        }
        return sum / count;
    }
}
