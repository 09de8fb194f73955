namespace Bake.Tests.Tables;

public class BalanceTests
{
    /// <summary>
    /// The tutorial's trip always ends as a clear, and its two battles are all that it pays: a share of the stage's base gold
    /// for each enemy. In the office the tutorial then hires somebody and raises him by a level.
    /// </summary>
    [Fact]
    public void The_first_trip_pays_for_the_first_colleague_and_his_first_level()
    {
        var stage = Content.Tables.Rows<MasterSugorokuWorldData>()
            .Single(row => (row.WorldId, row.StageId) == (Define.TutorialWorldId, Define.TutorialStageId));
        var baseGold = Define.GetRoundedToNearestHundred(stage.GoldRate * Define.BaseGold);
        var pay = new[] { EnemyGroup.Normal, EnemyGroup.Hard }
            .Select(group => Content.Tables.Rows<MasterEnemyAppearData>()
                .Single(row => (row.World, row.Stage, row.EnemyGroup) == (stage.WorldId, stage.StageId, group)))
            .Sum(battle => (int)MathF.Ceiling(battle.GoldRate * baseGold) * battle.EnemyList.Sum(enemy => enemy.Num));
        var colleague = Content.Tables.Rows<MasterCharacterProfileData>()
            .First(row => (row.ScoutId, row.ScoutArea) == (Define.TutorialWorldId, Define.TutorialStageId));

        Assert.Equal(2, colleague.Id);
        Assert.InRange(colleague.ScoutMoney + Define.GetCharacterNextRankMoney(1), 1, pay);
    }
}
