using Q8206.World.Battle;
using Q8206.World.Data;

namespace Simulate;

/// <summary>The fights of a stage, each kind so many times, with a team that has just set out.</summary>
static class Fights
{
    public static void Run(Options options)
    {
        using var engine = Campaign.Launch();
        var expedition = Expedition.Read(options);
        var (count, seed) = (options.Number("count", 1000), options.Number("seed", 1));
        expedition.FoundCompany(options);
        Console.WriteLine($"{count:N0} fights of each kind in {expedition}, seed {seed}."
            + " On a trip the road helps as well: companions, items and buffs.\n");
        Console.WriteLine($"{"",-10}{"won",8}{"lost",8}{"seconds",10}{"longest",10}{"life left, %",15}{"gold",12}");
        foreach (var group in Enum.GetValues<EnemyGroup>())
            Run(expedition, group, count, (uint)seed);
    }

    static void Run(Expedition expedition, EnemyGroup group, int count, uint seed)
    {
        var random = new SingleRandom(seed);
        var (won, seconds, longest, life, gold) = (0, 0.0, 0.0, 0.0, 0L);
        for (int i = 0; i < count; i++)
        {
            var trip = expedition.Begin();
            var board = new Q8206.World.Sugoroku.DataManager(BakedBoards.Tables, trip, expedition.Routes);
            board.ChangeAllCharaHp_Rate(1);
            if (!board.SetBattleData(group, 0, random))
                return;
            var fight = UnseenFight.Play(BakedBoards.Tables, BakedBoards.Figures, trip, random.Next(), random);
            if (fight.State is not BattleState.End)
                throw new InvalidOperationException($"Fight {i + 1} against {string.Join(", ", trip.BattleData.Ids)} never ends.");
            won += fight.IsWon ? 1 : 0;
            seconds += fight.Clock.Now;
            longest = Math.Max(longest, fight.Clock.Now);
            life += fight.Chara.CharaUnitList.Average(chara => chara.Param.HpShare);
            gold += trip.Gold;
        }
        Console.WriteLine($"{group,-10}{won,8:N0}{count - won,8:N0}{seconds / count,10:N1}{longest,10:N1}{life / count * 100,15:N0}{gold / count,12:N0}");
    }
}
