/*
 * Checks helpers for testers: loading a foreign backup, skipping the tutorial, and listing the
 * places of a character in the office. The first two change the DataStore, and the tests read the
 * result from there.
 */
using Q8206.DebugUtil;
using Q8206.OfficeTop;

public class WorkbenchTests : GameTest
{
    [Fact]
    public void A_loaded_backup_leaves_this_device_its_own_account()
    {
        DataStore.User.SetMoney(7);
        DataStore.User.SetId("222222222");
        DataStore.Cooperation.SetCooperationPassword("theirs");
        // The save includes the passwords, so there is something foreign that loading must not
        // take over.
        string theirs = DataStore.GenerateCompressSaveData(withPassword: true);
        DataStore.User.SetMoney(0);
        DataStore.User.SetId("111111111");
        DataStore.User.SetPassword("own");
        DataStore.Cooperation.SetCooperationPassword("ours");

        Assert.False(Workbench.LoadBackUp(theirs, "another digest"));
        Assert.Equal(0, DataStore.User.GetMoney());
        Assert.True(Workbench.LoadBackUp(theirs, Cryption.GetMD5Hash(theirs)));
        Assert.Equal((7, "111111111", "own", "ours"), (DataStore.User.GetMoney(), DataStore.User.GetId(), DataStore.User.GetPassword(),
            DataStore.Cooperation.GetCooperationPassword()));
    }

    [Fact]
    public void Skipping_the_tutorial_counts_as_clearing_it()
    {
        // Has to set both the tutorial's state and the cleared stage, as the two are asked
        // separately.
        Workbench.EndTutorial();
        Assert.Equal(TutorialState.End, DataStore.Scenario.GetTutorial());
        Assert.True(Unlocks.IsCleared(1, Define.TutorialStageId));
    }

    [Theory]
    [InlineData(4, 6, 34)]
    [InlineData(Define.SectionChiefCharacterId, 3, 31)]
    public void Only_the_chief_sits_at_his_desks(int id, int desks, int places)
    {
        // Apart from desks both have 28 places, 34 - 6 and 31 - 3, so only the desks differ.
        var own = OfficeTestManager.Places.Where(place => place.IsFor(id)).ToList();
        Assert.Equal((desks, places), (own.Count(static place => place.Animation is OfficeAnimation.Working), own.Count));
    }
}
