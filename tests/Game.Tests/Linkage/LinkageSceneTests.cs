/*
 * Plays the list of partners and the page of missions by tapping, and checks what the screen shows
 * and, for a refusal, what the server still lists. Each test loads the few texts it needs, founds
 * a company, opens a scene and waits with See for the next element before it taps. The texts are
 * emptied again at the end, as they are shared beyond the test.
 */
using Game.Tests.Definitions;
using Game.Tests.Server;
using Q8206;
using Q8206.Cooperation;
using Q8206.Cooperation.Linkage;
using Q8206.Cooperation.Mission;
using Q8206.Network;

/// <summary>The screen of linked games, with the real server.</summary>
public sealed class LinkageSceneTests() : ServerTest(assets: new Assets(new NullGraphics(), BakedNamesTests.FindAssets()))
{
    [Fact]
    public void A_request_can_be_refused()
    {
        // Each entry is a key, a tab and its text. The buttons are later found by these texts, so
        // both must be loaded before the scene opens.
        ScriptLocalization.Load(ScriptLocalization.Language, "Cooperation/Linkage_CanCooperation\tAnswer\nCooperation/Receive_Rejection\tNo, thanks");
        Found("Soup & Co.");
        DataStore.User.SetLocalize(LocalizeType.English);
        Open(SceneName.CooperationLinkage);
        See<PartnerRow>();
        Step(60); // until the board has opened
        Assert.NotNull(See<StampButton>(static button => button.Text == "Answer").Above<PartnerRow>()!.Find<Badge>());
        Tap(See<StampButton>(static button => button.Text == "Answer").WorldPosition);
        See<CooperationCommonDialog>();
        Step(60);
        Tap(See<StampButton>(static button => button.Text == "No, thanks").WorldPosition);
        // The partner stays in the list and loses only its badge, while the server no longer has a
        // request from it.
        See<PartnerRow>(static row => row.Name == $"{CooperationAppli.Quillon}" && row.Find<Badge>() is null);
        Assert.Empty(Await(CooperationRestClient.GetAppList(Failure.Leaves)).ResultData!);
        Step(60);
        Assert.Null(Engine.Canvas.Find<CooperationCommonDialog>());
        ScriptLocalization.Load(ScriptLocalization.Language, "");
    }

    [Fact]
    public void A_mission_is_over_while_its_reward_is_still_shown()
    {
        ScriptLocalization.Load(ScriptLocalization.Language, "Cooperation/Mission_Received\tOver");
        Found("Soup & Co.");
        DataStore.User.SetLocalize(LocalizeType.English);
        Await(LinkageAccount.Enter());
        var partner = Await(CooperationRestClient.GetAppList(Failure.Leaves)).ResultData![0];
        Await(CooperationRestClient.CooperationAccept(partner.AppId, partner.UserId, Failure.Leaves));
        // The mission scene learns its partner from TempData, so this must be set before it is
        // opened.
        Director.TempData.Add(TempKey.TargetCooperationAppli, (CooperationAppli)partner.AppId);
        Open(SceneName.CooperationMission);
        See<MissionRow>(_ => !Director.Fade.IsFadeOut());
        Tap(See<StampButton>(static button => button.Name == "Receive1").WorldPosition);
        See<ItemGetDialog>();
        // Read while the dialog with the reward is still open, so the row must not wait for the
        // dialog to close.
        Assert.Equal("Over", See<StampButton>(static button => button.Name == "Receive1").Text);
        ScriptLocalization.Load(ScriptLocalization.Language, "");
    }
}
