using Q8206.Data;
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
    static readonly (int World, int Stage)[] Stages = [(2, 2), (5, 2), (10, 2)];

    /// <summary>Line-ups of foes, and with how many fights each begins that count for nothing: in them its level changes by many steps.</summary>
    const int LineUps = 4, Search = 12;

    public static void Run(Options options)
    {
        var (count, seed) = (options.Number("count", 200), (uint)options.Number("seed", 1));
        int[] employees = [.. BakedBoards.Tables.CharacterMaster.Keys.Select(key => key.Item1).Distinct().Order()];
        Console.WriteLine($"How many levels stronger foes may be by the skill of each employee, in {count:N0} fights on each stage, seed {seed}\n");
        Console.WriteLine($"{"",-24}{string.Concat(Stages.Select(stage => $"{stage.World + "-" + stage.Stage,8}"))}{"of the usual",16}");
        double[][] worth = [.. Stages.Select(stage =>
        {
            var routes = BakedBoards.Routes(stage.World, stage.Stage);
            int level = BakedBoards.Tables.SugorokuWorldMaster[(stage.World, stage.Stage)].RecommendedLevel;
            return employees.AsParallel().AsOrdered().Select(id =>
            {
                int[] usual = [.. Expedition.TeamFor(stage.World)], team = [id, .. usual.Where(mate => mate != id).Take(usual.Length - 1)];
                var expedition = new Expedition(stage.World, stage.Stage, routes,
                    [.. team.Select(member => Expedition.Employee(member.ToString(), level))]);
                return Bearable(expedition, count, seed, true) - Bearable(expedition, count, seed, false);
            }).ToArray();
        })];
        double[] usual = [.. worth.Select(stage => stage.Order().ElementAt(stage.Length / 2))];
        foreach (var (i, id) in employees.Index())
        {
            Console.WriteLine($"{id,-4}{SkillOf(id).Template,-20}{string.Concat(worth.Select(stage => $"{stage[i],8:N1}"))}"
                + $"{worth.Zip(usual, (stage, middle) => stage[i] / middle).Average(),16:P0}");
        }
    }

    /// <summary>
    /// The level of foes at which a team wins as often as it loses: they rise with each victory and sink with each defeat. Each line-up has its
    /// own, for some are harder than others.
    /// </summary>
    static double Bearable(Expedition expedition, int count, uint seed, bool hasSkill)
    {
        var (tables, random) = (BakedBoards.Tables, new SingleRandom(seed));
        double start = expedition.Team[0].Level, step = Math.Max(start / 60, 0.2), sum = 0;
        double[] levels = [.. Enumerable.Repeat(start, LineUps)];
        uint[] lineUps = [.. levels.Select(_ => random.Next())];
        for (int i = 0; i < (Search + count / LineUps) * LineUps; i++)
        {
            var (round, lineUp) = Math.DivRem(i, LineUps);
            var trip = expedition.Begin();
            // Somewhere on the way: each skill has been cooling down for a while.
            foreach (var member in trip.Characters)
                member.SkillCool = random.Fraction() * SkillOf(member.Id).CoolDown(member.Class);
            if (!hasSkill)
                trip.Characters[0].SkillCool = float.MaxValue;
            var board = new Q8206.World.Sugoroku.DataManager(tables, trip, expedition.Routes);
            board.ChangeAllCharaHp_Rate(1);
            board.SetBattleData(EnemyGroup.Normal, 0, new SingleRandom(lineUps[lineUp]));
            trip.BattleData = new(trip.BattleData.Ids, trip.BattleData.Ids.Select(_ => (int)(levels[lineUp] + random.Fraction())),
                (int)EnemyGroup.Normal, 0, 0, 0, false, false, false);
            bool isWon = UnseenFight.Play(tables, BakedBoards.Figures, trip, random.Next(), random).IsWon;
            sum += round < Search ? 0 : levels[lineUp];
            levels[lineUp] = Math.Max(levels[lineUp] + (round < Search ? Math.Max(32 >> round / 2, 1) : 1) * step * (isWon ? 1 : -1), 1);
        }
        return sum / (count / LineUps * LineUps);
    }

    static MasterSkillData SkillOf(int employee) => BakedBoards.Tables.SkillMaster[BakedBoards.Tables.CharacterMaster[(employee, 1)].SkillID];
}
