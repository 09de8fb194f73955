using Q8206.World.Data;

namespace Q8206.World.Battle;

/// <summary>A fight that nobody watches.</summary>
public sealed class UnseenFight : IBattlePresenter
{
    /// <summary>A fight that takes longer is broken off, and not won.</summary>
    const int MostSeconds = 600;

    /// <summary>
    /// Fights what waits in the record of a trip to its end, with every skill as soon as it is ready, and leaves the result there. The same
    /// seed gives the same fight that a player would see.
    /// </summary>
    public static Fight Play(RunTables tables, BattleFigures figures, RunState trip, uint seed, IRandom luck)
    {
        var fight = new Fight(new(tables, trip), figures, new(seed), luck, new UnseenFight()) { Skill = { IsAuto = true } };
        fight.Begin();
        while (fight.State is BattleState.Battle && fight.Clock.Now < MostSeconds)
            fight.Step(Time.FrameStep);
        return fight;
    }
}
