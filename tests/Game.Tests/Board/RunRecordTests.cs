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
        Assert.Equal(RunRecord.State.Usable, RunRecord.Prepare(Tables, Director.Common));
        Assert.Throws<ArgumentException>(() => RunRecord.Begin(Tables, 1, 2, []));
        Assert.Equal(2, DataStore.Dispatch.GetCharacterList().Count);
    }

    public static TheoryData<Action> Faults =>
    [
        () => DataStore.Dispatch.SetCharacterList([]),
        () => DataStore.Dispatch.SetCharacterList([new() { Id = 999, Class = 1 }]),
        () => DataStore.Dispatch.SetSugorokuMap(99, 1),
    ];

    [Theory, MemberData(nameof(Faults))]
    public void A_trip_that_nobody_could_play_goes_and_gives_its_stamina_back(Action spoil)
    {
        DataStore.Scenario.SetTutorial(TutorialState.End);
        DataStore.User.SetStamina(3);
        Director.Common.Stamina = 3;
        RunRecord.Begin(Tables, 1, 2, [Member(1)], stamina: 5);
        spoil();

        Assert.Equal(RunRecord.State.Deleted, RunRecord.Prepare(Tables, Director.Common));
        Assert.Equal((8, 8), (DataStore.User.GetStamina(), Director.Common.Stamina));
        Assert.Equal(DispatchProgress.None, DataStore.Dispatch.GetProgress());
    }

    [Fact]
    public void The_tutorial_begins_with_its_own_trip_and_begins_anew()
    {
        Assert.Equal(RunRecord.State.Usable, RunRecord.Prepare(Tables, Director.Common));
        Assert.Equal((1, 0), (DataStore.Dispatch.GetSugorokuMap().WorldId, DataStore.Dispatch.GetSugorokuMap().StageId));

        DataStore.Scenario.SetTutorial(TutorialState.Phase3);
        DataStore.Dispatch.SetSugorokuMap(99, 0);
        Assert.Equal(RunRecord.State.Renewed, RunRecord.Prepare(Tables, Director.Common));
        Assert.Equal(1, Assert.Single(DataStore.Dispatch.GetCharacterList()).Id);
    }
}
