/*
 * Checks, through the shared DataStore, which trip RunRecord leaves behind after Begin, Prepare
 * and Delete.
 */
using Q8206.World.Data;

namespace Game.Tests.World;

public class RunRecordTests : GameTest
{
    static readonly RunTables Tables = BakedBoards.Tables;

    static UserWorldCharacterData Member(int id) => RunRecord.CreateMember(Tables, new() { Id = id, Level = 1, CareerCount = 1 });

    [Fact]
    public void A_new_trip_holds_its_team_with_skills_that_still_have_to_get_ready()
    {
        RunRecord.Begin(Tables, 1, 2, [Member(1), Member(2)], stamina: 5);

        var skill = Tables.SkillMaster[Tables.CharacterMaster[(2, 1)].SkillID];
        var member = DataStore.Dispatch.GetCharacterList()[1];
        Assert.True(skill.StartCool(1) > 0);
        Assert.Equal((skill.StartCool(1), skill.UseTimes(1)), (member.SkillCool, member.SkillUseTimes));
        // Prepare has to keep a trip that is already under way, and the Begin that is refused for
        // its empty team must not wipe it: both members are still stored afterwards.
        RunRecord.Prepare(Tables);
        Assert.Throws<ArgumentException>(() => RunRecord.Begin(Tables, 1, 2, []));
        Assert.Equal(2, DataStore.Dispatch.GetCharacterList().Count);
    }

    [Fact]
    public void The_lessons_begin_with_a_trip_of_their_own_and_so_again_when_it_is_gone()
    {
        foreach (var lesson in new[] { TutorialState.None, TutorialState.Phase3 })
        {
            DataStore.Scenario.SetTutorial(lesson);
            RunRecord.Prepare(Tables);
            Assert.Equal((1, 0), (DataStore.Dispatch.GetSugorokuMap().WorldId, DataStore.Dispatch.GetSugorokuMap().StageId));
            Assert.Equal(1, Assert.Single(DataStore.Dispatch.GetCharacterList()).Id);
            // The second lesson has to start without a trip. If this one stayed, Prepare would
            // find it, and the new beginning would not be tested.
            RunRecord.Delete(Director.Common);
        }
    }
}
