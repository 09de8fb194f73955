/*
 * Starts the fight of a battle square by passing its enemy group and the event's id to
 * BattleEvent. For the two kinds of boss, a story scene and a text are awaited first, so the fight
 * begins only after them.
 */
namespace Q8206.World.Sugoroku;

static class BattleSquares
{
    public static Task Normal(SquareVisit at) => at.Event.BattleEvent(EnemyGroup.Normal, at.EventId);
    public static Task Hard(SquareVisit at) => at.Event.BattleEvent(EnemyGroup.Hard, at.EventId);

    public static async Task Middle(SquareVisit at)
    {
        await at.Event.Stories.Tell(ScenarioTiming.BeforeMiddle);
        await at.Tell(ScriptLocalization.Sugoroku.Square_BattleMiddle_Body_1);
        await at.Event.BattleEvent(EnemyGroup.Middle, at.EventId);
    }

    public static async Task Boss(SquareVisit at)
    {
        await at.Wake(HiddenTreasureEvent.StopSquare_BossHPHeal);
        await at.Event.Stories.Tell(ScenarioTiming.BeforeBoss);
        await at.Tell(ScriptLocalization.Sugoroku.Square_BattleBoss_Body_1);
        await at.Event.BattleEvent(EnemyGroup.Boss, at.EventId);
    }
}
