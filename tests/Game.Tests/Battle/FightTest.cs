/*
 * Sets up battles for the test classes derived from FightTest and drives them frame by frame. Trip
 * makes the record of a run, Begin turns it into a started Fight with seeded random numbers, and
 * Step, Kill and direct changes to units bring about the situation under test. Stand goes the same
 * way, but freezes the units and hands out a list that its Witness goes on filling while the fight
 * is stepped.
 */
using Q8206.World.Battle;
using Q8206.World.Data;

namespace Game.Tests.Battle;

/// <summary>For tests of battles without a save, with the game's own tables and figures.</summary>
public abstract class FightTest
{
    protected const int Slime = 1, Goat = 4, Mole = 29, Peacock = 6;

    protected static RunTables Tables => BakedBoards.Tables;
    protected static BattleFigures Figures => BakedBoards.Figures;

    protected static UserWorldCharacterData Member(int id = 1, int level = 1) =>
        RunRecord.CreateMember(Tables, new() { Id = id, Level = level, CareerCount = 1 });

    protected static UserWorldCharacterData Member(SkillTemplate skill) => Member(Tables.WhoHas(skill));

    protected static RunState Trip(EnemyGroup group, params int[] foes) => new()
    {
        WorldId = 1, StageId = 1, Characters = [Member()],
        BattleData = new(foes, foes.Select(_ => 1), (int)group, 0, 7, 0.3f, false, false, false),
    };

    protected static Fight Begin(RunState trip, uint seed = 1, WaveData? waves = null, IBattlePresenter? presenter = null)
    {
        // Both random sources get their seeds from the one argument, so a test can repeat a battle
        // by its seed.
        var fight = new Fight(new(Tables, trip), Figures, new(seed), new SingleRandom(seed + 1), presenter ?? new UnseenFight(), waves);
        fight.Begin();
        return fight;
    }

    protected static Fight Begin(params int[] foes) => Begin(Trip(EnemyGroup.Normal, foes));

    protected static void Step(Fight fight, float seconds)
    {
        // Rounds first, as the cast alone would drop a whole frame when the product falls just
        // below an integer.
        for (int left = (int)MathF.Round(seconds * 60); left > 0; left--)
            fight.Step(Time.FrameStep);
    }

    protected static void Kill(Fight fight, UnitBase unit) => unit.Damage(1e9f, fight.Chara.CharaUnitList[0], 0, out _);

    /// <summary>A battle in which nobody moves or strikes, so that all hits come from skills.</summary>
    /// <param name="hits">Is filled with the units that were hit, and the damage.</param>
    protected static Fight Stand(out List<(UnitBase Unit, int Damage)> hits, params int[] foes)
    {
        var witness = new Witness();
        hits = witness.Hits;
        var fight = Begin(Trip(EnemyGroup.Normal, foes), presenter: witness);
        // Reaches only the units present after Begin; those that join later, such as a double or
        // another wave, keep their own values.
        foreach (var unit in fight.Chara.AllAliveList.Concat<UnitBase>(fight.Enemy.LineUp))
            (unit.Param.TimeScale, unit.Param.Critical) = (0, -1);
        return fight;
    }

    sealed class Witness : IBattlePresenter
    {
        public List<(UnitBase, int)> Hits { get; } = [];

        public void Hurt(UnitBase unit, int damage, bool isCritical) => Hits.Add((unit, damage));
    }
}
