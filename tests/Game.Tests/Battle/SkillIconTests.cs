using Q8206.World.Battle;
using Q8206.World.Battle.UI;
using Q8206.World.Data;

namespace Game.Tests.Battle;

/// <summary>How the player sees when a skill is ready.</summary>
public class SkillIconTests : GameTest
{
    static Fight Begin(RunState trip) => new(new(BakedBoards.Tables, trip), BakedBoards.Figures, new(1), new SingleRandom(1), new UnseenFight());

    /// <summary>How much of the button is filled while the skill is not ready.</summary>
    float Filled(SkillBase skill)
    {
        var icon = Engine.Canvas.Add(new SkillIcon(skill));
        Step();
        var bar = icon.Children.SelectMany(static part => part.Children).OfType<Drawn>().First(static part => part.CutOff is not null);
        return bar.CutOff!.Value.Edge.X / bar.Width;
    }

    /// <summary>The first wait of a trip is shorter than those that follow.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(9)]
    public void The_button_fills_while_a_skill_cools_down_which_goes_on_in_the_next_battle(int employee)
    {
        var member = RunRecord.CreateMember(BakedBoards.Tables, new() { Id = employee, Level = 1, CareerCount = 1 });
        var trip = new RunState { WorldId = 1, StageId = 1, Characters = [member], BattleData = new([1], [1], 0, 0, 7, 0, false, false, false) };
        var fight = Begin(trip);
        Assert.Equal(0, Filled(fight.Skill.SkillList[0]));

        var skill = fight.Skill.SkillList[0];
        skill.DoExecute();
        skill.DoCoolDownReduction(skill.TotalCool / 4);
        Assert.Equal(0.25f, Filled(fight.Skill.SkillList[0]), 0.01f);
        (member.SkillCool, member.SkillUseTimes) = (skill.CurrentCool, skill.CurrentUseTimes);
        Assert.Equal(0.25f, Filled(Begin(trip).Skill.SkillList[0]), 0.01f);
    }

    /// <summary>Nobody has fallen whom it could call back, and there was nothing to wait for before.</summary>
    [Fact]
    public void The_button_of_a_skill_that_nobody_needs_yet_is_full_even_if_it_never_had_to_cool_down()
    {
        var member = RunRecord.CreateMember(BakedBoards.Tables, new() { Id = 1, Level = 1, CareerCount = 1 });
        member.SkillCool = 0;
        var fight = Begin(new() { WorldId = 1, StageId = 1, Characters = [member], BattleData = new([1], [1], 0, 0, 7, 0, false, false, false) });
        Assert.Equal(1, Filled(new SkillRecovery(new() { Levels = [new() { IsRevival = true }] }, fight.Chara.CharaUnitList[0])));
    }
}
