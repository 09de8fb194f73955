/*
 * Drives the result screen, the offer of a second chance and the hints on idle things as a player
 * would, by finding buttons by name and tapping them. NewRun writes a short trip to the save and
 * loads it back, Settle fixes its end, and a ResultDialog then shows it. Watch plays that screen
 * through to its last buttons, closing what comes up on the way. Wait steps the engine while
 * giving background work time, and Named sees active nodes only, so a null means that the player
 * cannot see the button.
 */
using Game.Tests.Definitions;
using Q8206;
using Q8206.OfficeTop;
using Q8206.World.Data;
using Q8206.World.UI;

/// <summary>The screens at the end of a trip and after a lost battle.</summary>
public class ResultTests : GameTest
{
    /// <summary>
    /// Gives each stage 130 company points, enough for two new ranks in one clear, so that the
    /// number of banners does not hang on the balance of the game's own table.
    /// </summary>
    static readonly RunTables Tables = BakedBoards.Tables with
    {
        SugorokuWorldMaster = BakedBoards.Tables.SugorokuWorldMaster.Values
            .Select(stage => stage with { CompanyExp = 130 }).ToDictionary(stage => (stage.WorldId, stage.StageId)),
    };

    public ResultTests() : base(new Assets(new NullGraphics(), BakedNamesTests.FindAssets()))
    {
        DataStore.Scenario.SetTutorial(TutorialState.End);
        DataStore.World.SetWorldProgressList([new(1, 1)]);
    }

    /// <summary>
    /// Changes to the trip must be in the save before RunState.Load reads it. Square 3 matters, as
    /// a trip that ends on square 0 is treated as if it had not begun.
    /// </summary>
    static Fought NewRun(long gold = 100)
    {
        // Otherwise the test runner would wait for tasks that go on behind the screens.
        TakeThread();
        RunRecord.Begin(Tables, 1, 1, [RunRecord.CreateMember(Tables, new() { Id = 1, Level = 1, CareerCount = 1 })]);
        DataStore.Dispatch.SetRouteListIndex(3);
        DataStore.Dispatch.SetPlayerGold(gold);
        return new(RunState.Load());
    }

    /// <summary>Ends a trip and waits for the buttons. Answers with the number of new ranks that were announced.</summary>
    int Watch(TripEnd end)
    {
        var run = NewRun();
        run.Settle(end);
        var screen = new ResultDialog(run);
        Engine.Canvas.Insert(screen, 0); // below the dialogs, as scenes are
        screen.OpenDialog();
        int banners = 0;
        // "Return" marks the end of the show. Until it appears, "Next" belongs to a rank banner
        // and is counted, while a reward dialog is closed without counting.
        for (int frames = 0; Named("Return") is null; frames++)
        {
            Assert.True(frames < 6000, "The buttons never come.");
            if (Named("Next") is { } next)
            {
                banners++;
                Press(next);
            }
            else if (Engine.Canvas.Find<RankUpRewardDialog>() is { CloseButton: { } close })
                Press(close);
            Wait(1);
        }
        return banners;
    }

    void Wait(int frames)
    {
        for (int i = 0; i < frames; i++)
        {
            // Receive answering true costs a millisecond of sleep, but the frame is stepped all
            // the same, so a Wait is an exact number of frames.
            if (Engine.Receive())
                Thread.Sleep(1);
            Step();
        }
    }

    /// <summary>
    /// A press takes at least 70 frames, which counts where a test relies on timing.
    /// </summary>
    void Press(Node button)
    {
        Wait(30);
        Tap(button.WorldPosition);
        Wait(40);
    }

    static Node? Named(string name) => Named(Engine.Current.Canvas, name);

    /// <summary>
    /// Searches depth first and returns the first match. An inactive node hides its whole branch,
    /// even if a child in it is itself active.
    /// </summary>
    static Node? Named(Node node, string name) =>
        !node.IsActive ? null : node.Name == name ? node : node.Children.Select(child => Named(child, name)).FirstOrDefault(found => found != null);

    [Fact]
    public void Norma_names_unused_things_one_after_the_other()
    {
        UserCharacterData employee = new() { Id = 1, Level = 1, CareerCount = 1, WorkerIds = [] };
        // The trip holds the same employee object as the test, so giving that employee a worker in
        // a later step changes what the hint sees.
        RunState trip = new()
        {
            WorldId = 1, StageId = 1, Employees = new Dictionary<int, UserCharacterData> { [1] = employee },
            Characters = [RunRecord.CreateMember(Tables, employee)],
        };
        DataStore.HiddenTreasure.SetHiddenTreasureList([new() { Id = 1, Quantity = 1 }]);
        DataStore.World.SetWorldProgressList([new(Define.PotentialOpenWorld, Define.PotentialOpenStage) { ClearCount = 1 }]);
        DataStore.Office.SetFloorDataList([new() { Id = 2, FloorState = FloorState.Possible }]);
        (string Expected, Action Then)[] steps =
        [
            (ScreenWord.Result.IdleSkills, () => trip.WereSkillsReady = false),
            (ScreenWord.Result.IdleWorkers, () => employee.WorkerIds.Add(1)),
            (ScreenWord.Result.IdleRelics, static () => DataStore.HiddenTreasure.SetIdList(new Dictionary<int, List<int>> { [0] = [1] })),
            (ScreenWord.Result.IdleTalents,
                static () => DataStore.Potential.SetList(new Dictionary<int, List<UserPotentialData>> { [0] = [new() { MasterId = 1 }] })),
            (ScreenWord.Result.IdleRooms, static () => DataStore.Office.SetFloorDataList([new() { Id = 2, FloorState = FloorState.Progress }])),
        ];
        trip.WereSkillsReady = true;
        // Everything is idle at the start. Each round expects the hint that is now first in line
        // and then removes its cause, so the order of the steps is the order of precedence. After
        // the fifth nothing is left to tell.
        foreach (var (expected, then) in steps)
        {
            Assert.Equal(expected, IdleThings.Tell(trip));
            then();
        }
        Assert.Null(IdleThings.Tell(trip));
    }

    [Fact]
    public void Two_ranks_are_two_banners_and_the_first_clear_has_no_way_back_to_the_stage()
    {
        // The first clear offers the video but no retry, and the game's time stays paused behind
        // the screen.
        Assert.Equal(2, Watch(TripEnd.Cleared));
        Assert.Null(Named("Retry"));
        Assert.NotNull(Named("Video"));
        Assert.True(Time.IsPaused);
    }

    [Fact]
    public void A_touch_finishes_what_counts_with_one_ring_and_a_new_rank_still_waits_to_be_read()
    {
        int rings = 0;
        // Counts one kind of sound, the ring for a finished reward. Several counters that the
        // touch ends together must give one ring, not one each.
        Director.Sound.Played += se => rings += se == SeDefine.RewardIsUpOnResultScreen ? 1 : 0;
        var run = NewRun();
        run.Settle(TripEnd.Cleared);
        Engine.Canvas.Add(new ResultDialog(run)).OpenDialog();
        Wait(5);
        Tap(new System.Numerics.Vector2(320, 900));
        Wait(150); // the counters would take longer than this
        Assert.NotNull(Named("Next"));
        Assert.Equal(1, rings);
        // Another 300 frames without a touch must not get past the banner, or the player could
        // miss the new rank.
        Wait(300);
        Assert.Null(Named("Return"));
    }

    [Fact]
    public void Coins_ring_as_long_as_they_are_counted_and_only_a_new_relic_keeps_the_next_one_waiting()
    {
        List<SeDefine> heard = [];
        List<int> relics = [];
        int frame = 0;
        Director.Sound.Played += heard.Add;
        // The handler notes the value of frame at the moment of the sound. That works because the
        // loop below steps exactly one frame for each count.
        Director.Sound.Played += sound =>
        {
            if (sound is SeDefine.IndicateGachaRareIcon or SeDefine.IndicateGachaNormalIcon)
                relics.Add(frame);
        };
        var run = NewRun();
        // Takes a relic of world 1, the world of this trip, as relics from elsewhere are sold and
        // do not show up as relics.
        run.AddTreasure(Tables.HiddenTreasureMaster.Values.First(static relic => relic.WorldId == 1).ItemId, 3);
        run.Settle(TripEnd.Cleared);
        Engine.Canvas.Add(new ResultDialog(run)).OpenDialog();
        for (; frame < 300; frame++)
            Wait(1);
        Assert.Equal(13, heard.Count(static sound => sound is SeDefine.GetGold));
        // Three copies of one relic give three sounds. The first is new and holds the second back
        // for 24 frames, while the second is known by then and holds the third back for just 9.
        Assert.Equal([24, 9], relics.Zip(relics.Skip(1), static (one, next) => next - one));
    }

    [Fact]
    public void Only_the_first_button_that_leaves_the_result_counts()
    {
        Assert.Equal(0, Watch(TripEnd.Lost));
        // Both buttons are looked up before the first press, because the second must still be
        // pressed when the screen is already being left.
        var (retry, home) = (Named("Retry")!, Named("Return")!);
        Press(retry);
        Press(home);
        // Had the second press counted, the scene would be the office and not the locker.
        Wait(200);
        Assert.Equal((SceneName.Locker, DispatchProgress.Retry), (Director.Scene.CurrentScene, DataStore.Dispatch.GetProgress()));
    }

    [Theory]
    [InlineData(49, false)]
    [InlineData(50, true)]
    public void Seals_buy_a_second_chance_when_there_are_enough(int seals, bool isEnough)
    {
        // The price is 50 seals, so 49 is the last amount that is refused and 50 leaves exactly
        // nothing. The count of chances falls from 3 to 2.
        DataStore.User.SetBlackMoney(seals, PaymentType.Free);
        var run = NewRun();
        var answer = Engine.Canvas.Add(new ContinueDialogs()).Offer(run);
        Press(Named("Coins")!);
        Assert.Equal(isEnough, Named("Yes") is not null);
        if (!isEnough)
            return;
        // Declining asks again, and closing the offer never ends the trip at once.
        Press(Named("No")!);
        // Closing the offer brings a question, and "No" returns to the offer, where the coins can
        // still be chosen.
        Press(Named("CloseButton")!);
        Press(Named("No")!);
        Press(Named("Coins")!);
        Press(Named("Yes")!);
        Wait(30);
        Assert.True(answer.IsCompletedSuccessfully);
        Assert.Equal((0, 2), (DataStore.User.GetBlackMoney(), DataStore.Dispatch.GetContinueCount()));
    }

    [Theory]
    [InlineData("walks", BgmDefine.Field01)]
    [InlineData("has hardly left the title", BgmDefine.Field01)]
    [InlineData("fights a boss", BgmDefine.Settlement)]
    public void A_receipt_has_one_tune_and_never_that_of_a_boss(string what, BgmDefine heard)
    {
        TakeThread();
        var sound = Director.Sound;
        sound.RegisterBgm(BgmDefine.TitleRaw, BgmDefine.Field01, BgmDefine.Boss01);
        // The sounds must be loaded before any is played, so the loop steps until that is done.
        for (var loading = sound.LoadSound(); !loading.IsCompleted;)
            Wait(1);
        if (what == "has hardly left the title")
        {
            sound.PlayMainBgm(BgmDefine.TitleRaw);
            // The fade lasts a second, so the title's tune is still fading when the next one is
            // asked for and the trip ends.
            sound.FadeOutMainBgm(fadeTime: 1);
        }
        sound.FollowMainBgm(BgmDefine.Field01);
        if (what == "fights a boss")
        {
            // Leaves two tunes in play, the paused one of the field and the one of the boss. The
            // result must silence both and play its own.
            sound.PauseMainBgm();
            sound.PlaySubBgm(BgmDefine.Boss01);
        }
        Watch(TripEnd.Left);
        // Compares the whole list of players that can be heard, so a second tune running along
        // would fail as well.
        Assert.Equal([heard],
            sound.BgmSoundPlayers.Where(static player => player is { IsPlaying: true, IsPause: false }).Select(static player => player.Bgm));
    }

    [Fact]
    public void After_an_error_on_the_result_the_player_can_still_leave()
    {
        var run = NewRun();
        run.Settle(TripEnd.Cleared);
        // The trip is already settled with full tables, and its state is handed to a run without
        // ranks. So the error arises in showing the result, not in paying it.
        Fought withoutRanks = new(run.State, Tables with { CompanyExpMaster = new Dictionary<int, MasterCompanyExpData>() });
        List<Exception> errors = [];
        Fault.Handler = errors.Add;
        try
        {
            Engine.Canvas.Insert(new ResultDialog(withoutRanks), 0);
            Engine.Canvas.Find<ResultDialog>()!.OpenDialog();
            Wait(600);
        }
        finally
        {
            // The handler is static and would otherwise go on collecting the errors of later
            // tests.
            Fault.Handler = null;
        }
        Assert.Single(errors);
        Press(Named("Return")!);
        Wait(200);
        Assert.Equal(SceneName.OfficeTop, Director.Scene.CurrentScene);
    }

    /// <summary>
    /// Uses the tables with 130 points per stage unless a test passes its own.
    /// </summary>
    sealed class Fought(RunState trip, RunTables? tables = null) : DataBase(tables ?? ResultTests.Tables, trip);
}
