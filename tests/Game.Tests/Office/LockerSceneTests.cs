using Q8206.Locker;
using Q8206.Network;

namespace Game.Tests.Office;

/// <summary>Which locker is in the middle when the changing room opens.</summary>
public class LockerSceneTests : SceneTest
{
    /// <param name="last">The world of the last trip, when all worlds have been visited. With 0 there is one that has not been.</param>
    [Theory]
    [InlineData(TempKey.None, 0, 2, false)] // nobody has visited the third world yet
    [InlineData(TempKey.CollectionIndex, 1, 1, false)]
    [InlineData(TempKey.InduceCharacter, 0, 0, true)]
    [InlineData(TempKey.InduceCharacter, 99, 2, true)]
    [InlineData(TempKey.None, 0, 1, false, 2)]
    [InlineData(TempKey.None, 0, 2, false, 9)] // a world that the company can no longer enter
    public void It_opens_where_the_player_is_sent(TempKey key, int value, int index, bool isChoosing, int last = 0)
    {
        if (key is not TempKey.None)
            Director.TempData.Add(key, value);
        Open(last);
        Assert.Equal((index, isChoosing), (All<MoveLockerScroll>().Single().Index, All<TransferDialog>().Length == 1));
        Assert.False(Director.TempData.Exists(key));
    }

    void Open(int last, int known = 3)
    {
        DataStore.Scenario.SetTutorial(TutorialState.End);
        // The last world belongs to a later version of the game.
        int[] worlds = [.. Enumerable.Range(1, known), 99];
        DataStore.World.SetWorldProgressList(worlds.Select(world => new UserWorldProgressData(world, 1) { IsFirstPlay = world < 3 || last > 0 }));
        DataStore.World.SetBeforeWorldId(last);
        DataStore.Character.SetCharacterList([new() { Id = 1, Level = 1, CareerCount = 1 }]);
        TakeThread();
        Director.Scene.Scenes.Set(SceneName.Locker, static () => new LockerManager());
        Director.Scene.ChangeScene(SceneName.Locker, true);
        Until(() => Director.Scene.CheckScene(SceneName.Locker) && All<LockerItem>().Length == known && !Director.Fade.IsFadeOut(), "The room");
        Step(30);
    }

    [Fact]
    public void A_shut_locker_that_is_clicked_comes_to_the_middle_and_a_double_click_goes_no_farther()
    {
        Open(last: 3);
        var beside = Named("Locker2").WorldPosition;
        for (int i = 0; i < 2; i++, Step(9))
            Tap(beside);
        Step(30);
        Assert.Equal((1, 0), (All<MoveLockerScroll>().Single().Index, All<TransferDialog>().Length));
        Tap(Named("Locker2"));
        Until(() => All<TransferDialog>() is [_], "The list of stages");
    }

    [Fact]
    public void A_shut_locker_keeps_its_size_until_it_comes_to_the_middle()
    {
        Open(last: 3);
        var (row, beside) = (All<MoveLockerScroll>().Single(), Named("Locker2"));
        float size = beside.Scale.X;
        Tap(beside.WorldPosition);
        Until(() => row.IsMove || beside.Scale.X > size, "Any change");
        Assert.True(row.IsMove);
    }

    [Fact]
    public void In_a_wider_window_no_locker_is_blank()
    {
        Open(last: 1, known: 8);
        Engine.Canvas.SetWindow(new(2600, 700));
        Assert.All(All<LockerItem>(), static locker => Assert.True(locker.IsNear));
    }

    [Fact]
    public void A_click_of_the_wheel_brings_the_next_locker()
    {
        Open(last: 3);
        Engine.Step([new(InputKind.PointerMove, Named("Locker3").WorldPosition), new(InputKind.Wheel, new(0, 1)), new(InputKind.Wheel, new(0, 1))]);
        Step(30);
        Assert.Equal(1, All<MoveLockerScroll>().Single().Index);
    }

    /// <summary>In which only "Go" has to be pressed.</summary>
    void OpenForm()
    {
        PrepareTrip();
        TakeThread();
        Director.Scene.ChangeScene(SceneName.Locker, true);
        Until(() => All<TransferDialog>() is [_], "The list of stages");
        Step(40);
        Tap(Named("Stage1"));
        Until(() => All<DispatchDialog>() is [_], "The form");
        Step(40);
    }

    /// <summary>The trip is paid for by then, and the room would stand there without a button.</summary>
    [Fact]
    public void A_departure_that_breaks_off_is_told_and_leads_to_the_title()
    {
        OpenForm();
        Director.Scene.Scenes.Set(SceneName.Title, static () => new PlainScene());
        Director.Sound.Played += static sound =>
        {
            if (sound is SeDefine.Footsteps)
                throw new InvalidOperationException("stumbled");
        };
        var errors = KeepErrors();
        Tap(Named("Go"));
        Until(() => All<CommonManagerDialog>() is [_], "The message");
        Step(40);
        Assert.Equal("stumbled", Assert.Single(errors).Message);
        Tap(All<CommonManagerDialog>()[0].MiddleButton);
        Until(() => Director.Scene.CheckScene(SceneName.Title), "The title");
    }

    /// <summary>Never says whether the company has moved.</summary>
    sealed class Hesitant : ITransport
    {
        public Task<WebReply> Send(WebRequest request) => request.Address.AbsolutePath.EndsWith("/login")
            ? new TaskCompletionSource<WebReply>().Task : Task.FromResult(new WebReply(200, """{"data":{"time":1700000000}}"""));
    }

    [Fact]
    public void A_departure_shows_that_it_waits_for_the_server()
    {
        OpenForm();
        DataStore.User.SetId("123456789");
        DataStore.User.SetPassword("secret");
        RestClient.Transport = new Hesitant();
        ServerConfig.Find = static () => Task.FromResult(new ServerSettings("http://127.0.0.1", "http://127.0.0.1", "", "", "", "", ""));
        Tap(Named("Go").WorldPosition);
        for (int i = 0; i < 300; i++)
            Engine.Step(); // without waiting for the answer
        Assert.Equal((true, true), (Director.Fade.IsFadeOut(), Director.Dialog.IsActiveLoadingDialog()));
    }

    [Fact]
    public void Without_lockers_nothing_leads_on_or_waits()
    {
        DataStore.Scenario.SetTutorial(TutorialState.End);
        DataStore.World.SetWorldProgressList([]);
        TakeThread();
        Director.Scene.Scenes.Set(SceneName.Locker, static () => new LockerManager());
        Director.Scene.ChangeScene(SceneName.Locker, true);
        Until(() => All<LockerDisplay>() is [_] && All<PageArrow>() is [], "An empty room");
        Assert.DoesNotContain(All<Node>(), static node => node.Name == "Reward");
    }
}
