using Q8206.World.Data;
using Q8206.World.Sugoroku;
using Q8206.World.Sugoroku.Dice;
using Q8206.World.Sugoroku.Map;
using Q8206.World.Sugoroku.UI;
using Q8206.World.Sugoroku.Unit;
using Q8206.World.UI;
using Q8206.World.Sugoroku.Util;

/// <summary>The whole scene on the game's own stages, played with a finger.</summary>
public class BoardSceneTests : SceneTest
{
    /// <summary>Opens a trip in the middle of stage 1-1, with these dice in the hand.</summary>
    void Open(int square, params DiceKind[] dice) => Open(new GlobalRandom(), square, dice);

    void Open(IRandom source, int square, params DiceKind[] dice) => Open(1, 1, source, square, dice);

    void Open(int world, int stage, IRandom source, int square, params DiceKind[] dice)
    {
        TakeThread();
        RunTables.Register();
        Director.Resource.SetCompletedAll(() =>
        {
            var tables = new RunTables();
            DataStore.Scenario.SetTutorial(TutorialState.End);
            DataStore.Scenario.SetStoryScenarioList(Enum.GetValues<StoryScenario>());
            RunRecord.Begin(tables, world, stage, [RunRecord.CreateMember(tables, new() { Id = 1, Level = 1, CareerCount = 1 })]);
            DataStore.Dispatch.SetPhaseStatus(PhaseStatus.Action);
            DataStore.Dispatch.SetRouteListIndex(square);
            DataStore.Dispatch.SetDiceList(dice.Select(die => new UserDiceData { Id = (int)die }));
            Engine.Canvas.Add(new SugorokuManager { Source = source });
        });
        Director.Resource.StartLoadAll();
        Until(() => Engine.Canvas.Find<DiceButton>() is { IsEnable: true });
    }

    [Fact]
    public void A_five_is_looked_at_and_then_walked_in_five_jumps()
    {
        Open(1, DiceKind.Num5, DiceKind.Num1, DiceKind.Num1);
        var team = Engine.Canvas.Find<CharacterManager>()!;
        var (start, jumper) = (team.Position, team.Children[^1]);
        float foot = jumper.Y;
        var die = Engine.Canvas.Find<DiceButton>()!;
        Tap(die);
        Assert.True(die.IsSelected);
        Assert.Single(All<SquareNumGuide>());
        Tap(die.WorldPosition);
        Until(() => !die.IsEnable);
        Assert.All(All<DiceButton>(), other => Assert.False(other.IsEnable));
        Assert.InRange(Until(() => team.Position != start), 0.4f * 60 - 1, 0.4f * 60 + 2);

        // Each jump takes 0.3 s; on the way down the team jumps twice as high.
        for (int jump = 1; jump <= 5; jump++)
        {
            float highest = 0;
            var from = team.Position;
            int frames = Until(() =>
            {
                highest = Math.Max(highest, jumper.Y - foot);
                return Vector2.Distance(team.Position, from) > 0.999f - (jump == 1 ? 1 / 18f : 0);
            });
            Assert.InRange(frames, 17, 18);
            Assert.Equal(team.Position.Y < from.Y - 0.5f ? 84 : 42, highest, 0.5f);
        }
        Until(() => All<SquareNumGuide>().Length == 0);
    }

    [Fact]
    public void A_die_that_flew_to_the_team_lies_in_its_old_place_next_time()
    {
        Open(1, DiceKind.Num5, DiceKind.Num1, DiceKind.Num1);
        var die = Engine.Canvas.Find<DiceButton>()!;
        Step(60);
        float place = die.Middle.X;
        Tap(die);
        Tap(die);
        Until(() => !die.IsEnable);
        Until(() => die.IsEnable);
        Assert.Equal(place, die.Middle.X, 0.5f);
    }

    [Fact]
    public void A_fork_shows_an_arrow_for_each_way_and_the_flags_stand_on_all_of_them()
    {
        Open(15, DiceKind.Num3, DiceKind.Num1, DiceKind.Num1);
        var die = Engine.Canvas.Find<DiceButton>()!;
        Tap(die);
        Assert.Equal(2, All<SquareNumGuide>().Length);
        Tap(die);
        Until(() => All<ArrowButton>().Length > 0);
        Step(20);
        var arrows = All<ArrowButton>();
        Assert.Equal(2, arrows.Length);

        // Looking around takes the arrows along, and the button brings everything back.
        var place = arrows[0].WorldPosition;
        Tap(new Vector2(500, 700), new(400, 700), new(300, 700));
        Step(30);
        Assert.True(arrows[0].WorldPosition.X < place.X - 20);
        Tap(All<MainUIManager>()[0].BtnCameraReset);
        Assert.Equal(place, arrows[0].WorldPosition);

        var team = Engine.Canvas.Find<CharacterManager>()!;
        var start = team.Position;
        Tap(arrows.Single(arrow => arrow.Name == "ArrowRight"));
        Until(() => team.Position != start);
        Assert.True(team.Position.X > start.X);
    }

    [Fact]
    public void Whoever_greets_the_team_ends_his_greeting_although_the_team_turns()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var team = Engine.Canvas.Find<CharacterManager>()!;
        bool hasCome = false;
        var greeting = team.Followers.Join(BuffType.Devil, () => hasCome = true);
        Until(() => hasCome);
        team.SetDirection(Direction4.Up);
        Until(() => greeting.IsCompleted);
    }

    [Fact]
    public void The_open_die_lands_with_the_walked_number_up()
    {
        Open(1, DiceKind.Normal, DiceKind.Num1, DiceKind.Num1);
        var team = Engine.Canvas.Find<CharacterManager>()!;
        var die = Engine.Canvas.Find<DiceButton>()!;
        Tap(die);
        Assert.Empty(All<SquareNumGuide>());
        Tap(die);
        Until(() => All<DiceBehaviour>().Length > 0);
        var solid = Engine.Canvas.Find<DiceBehaviour>()!;
        int top = 0;
        Until(() =>
        {
            if (solid.IsActive)
                top = solid.Top;
            return !solid.IsActive;
        });
        Assert.InRange(top, 1, 6);
        Assert.Equal(top, int.Parse(All<SquareNumGuide>()[0].Find<Label>()!.Text));
    }

    [Fact]
    public void The_view_looks_closely_and_goes_back_and_never_leaves_the_board()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var camera = Engine.Canvas.Find<CameraManager>()!;
        var place = camera.Place;
        camera.OrthographicSize = 12;
        Assert.Equal(place, camera.Place);
        camera.ZoomCamera(true, place + Vector2.One);
        Step(40);
        Assert.Equal(6, camera.OrthographicSize);
        camera.ZoomCamera(true, place);
        Step(40);
        camera.RefreshCamera();
        Step(40);
        Assert.Equal((12, place), (camera.OrthographicSize, camera.Place));

        camera.OrthographicSize = CameraManager.ScalingMin;
        camera.MoveCamera(new Vector2(-5, 200));
        Assert.Equal(new(3.2f, 100 - 568 / 84f), Engine.Canvas.Find<SugorokuMap>()!.Camera.Position);
    }

    [Theory]
    [InlineData(320, 320, 0)]
    [InlineData(10, 630, 1)] // at the left edge of the view, the name moves into it
    [InlineData(630, 10, -1)]
    [InlineData(-500, 1140, 0)] // a warp's exit beyond the edge, which the team has yet to reach
    public void A_square_that_is_not_in_view_keeps_its_name(float left, float right, int side)
    {
        TakeThread();
        var guide = Engine.Canvas.Add(new SquareNumGuide());
        guide.SetInfo(2, "Warp exit", left, right);
        Assert.Equal(side, Math.Sign(guide.Children[^1].X));
    }

    /// <summary>A square or somebody's feet, where nothing covers them: neither counters and tools nor somebody's stamp.</summary>
    static bool IsSeen(Vector2 place)
    {
        var seen = Engine.Current.Canvas.Find<SugorokuMap>()!.ToCanvas(place);
        return seen is { X: > 0 and < 640, Y: > 76 and < 784 } && !All<CharacterInfoMini>().Any(stamp =>
            SKRect.Create(stamp.WorldPosition.X, stamp.WorldPosition.Y, stamp.Width, stamp.Height).Contains(seen.X, seen.Y));
    }

    [Theory]
    [InlineData(1, 1, 1)]
    [InlineData(1, 1, 14)]
    [InlineData(6, 1, 4)]
    [InlineData(6, 1, 10)]
    [InlineData(3, 1, 6)]
    public void Whoever_chooses_a_die_sees_where_each_number_leads_and_the_team_stays_in_view_on_the_way(int world, int stage, int square)
    {
        Open(world, stage, new GlobalRandom(), square, DiceKind.Num6, DiceKind.Num1, DiceKind.Num1);
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        for (int i = 0; i < 4; i++)
            board.Data.AddCompanion(board.Data.Tables.CompanionMaster.Keys.First()); // stamps all the way down
        Step(60);
        var ahead = Enumerable.Range(0, 7).SelectMany(number =>
            board.Data.Square.GetSquareInfoAheadList(number, board.Data.RouteListNum, board.Data.RouteListIndex))
            .Where(info => info.Warp is null); // exits may lie anywhere
        Assert.All(ahead, info => Assert.True(IsSeen(CharacterManager.PlaceOf(info.Pos)), $"{info.Pos}"));

        for (int i = 0; i < 2; i++)
            Tap(Engine.Canvas.Find<DiceButton>()!);
        board.Camera.ShakeCamera_Damage(SquareKind.Damage, 0.5f); // it has no part in where the view goes
        var view = board.Map.Camera;
        Vector2 last = view.Position, speed = default;
        for (int frame = 0; frame < 150; frame++)
        {
            Step();
            Assert.True(IsSeen(board.Chara.Position + view.WorldPosition - view.Position));
            var next = view.Position - last;
            Assert.InRange((next - speed).Length(), 0, 0.09f); // what a corner takes, at the pace of a walk
            (last, speed) = (last + next, next);
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(8)]
    public void The_board_follows_a_drag_as_far_with_a_fast_mouse_as_with_a_slow_one(int reports)
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var camera = Engine.Canvas.Find<CameraManager>()!;
        var place = camera.Place;
        Drag(new(200, 700), new(0, 16), 10, reports);
        Step(120); // glides on
        Assert.Equal(3.3f, camera.Place.Y - place.Y, 0.1f);
    }

    [Fact]
    public void A_drag_that_comes_all_at_once_does_not_lose_the_road()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var camera = Engine.Canvas.Find<CameraManager>()!;
        var place = camera.Place;
        Drag(new(200, 500), new(0, 300), 1, 1);
        Step(240);
        Assert.InRange(camera.Place.Y - place.Y, 5, 8);
    }

    [Theory]
    [InlineData(0, 300)]
    [InlineData(0, -300)]
    [InlineData(300, 0)]
    [InlineData(-300, 0)]
    public void Whoever_drags_on_and_on_still_sees_some_of_the_road(int x, int y)
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var (view, board) = (Engine.Canvas.Find<SugorokuMap>()!.Camera, Engine.Canvas.Find<BoardPresenter>()!);
        for (int i = 0; i < 12; i++)
        {
            Drag(new(320 - x / 2, 400 - y / 2), new(x, y), 10, 1);
            Step(60);
        }
        Assert.Contains(board.Data.Square.GetAllPos(), square =>
            Math.Abs(square.X + 0.5f - view.Position.X) < 3 && square.Y + 0.5f - view.Position.Y is > -2.5f and < 5.5f);
    }

    [Fact]
    public void What_somebody_wants_to_see_of_the_board_lasts_until_the_trip_is_over()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        All<MoveSugorokuCamera>()[0].OnWheel(new(0, -4));
        float wide = Engine.Canvas.Find<CameraManager>()!.OrthographicSize;
        Assert.True(wide > CameraManager.ScalingMin);
        var board = Engine.Canvas.Find<SugorokuManager>()!;
        board.Destroy(); // for a fight
        Open(2, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Assert.Equal(wide, Engine.Canvas.Find<CameraManager>()!.OrthographicSize);
        Engine.Canvas.Find<BoardPresenter>()!.Data.Settle(TripEnd.Left);
        Engine.Canvas.Find<SugorokuManager>()!.Destroy();
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Assert.Equal(CameraManager.ScalingMin, Engine.Canvas.Find<CameraManager>()!.OrthographicSize);
    }

    [Theory]
    [InlineData(false, 0.3f)]
    [InlineData(true, 0.5f)] // in smoke one sees through him already
    public void A_touch_of_the_land_shows_what_is_behind_the_leader_and_the_way_back(bool isInSmoke, float seen)
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var (place, team) = (Engine.Canvas.Find<CameraManager>()!.Place, Engine.Canvas.Find<CharacterManager>()!);
        team.IsInSmoke = isInSmoke;
        Step(100);
        Tap(new Vector2(500, 700), new(508, 704), new(504, 706)); // a finger is never quite still
        Step(60);
        Assert.True(All<MainUIManager>()[0].BtnCameraReset.IsActive);
        Assert.Equal((place, seen), (Engine.Canvas.Find<CameraManager>()!.Place, team.Children[^1].Opacity));
    }

    /// <summary>On stage 6-1 the third square lies above the second, and an item on it; above that is a plain one.</summary>
    [Theory]
    [InlineData(2, 0, 0.5f)]
    [InlineData(2, 1, 1)]
    [InlineData(3, 0, 1)]
    public void The_leader_fades_only_before_a_sign_to_which_the_marked_die_leads(int square, int die, float seen)
    {
        Open(6, 1, new GlobalRandom(), square, DiceKind.Num1, DiceKind.Num2, DiceKind.Num6);
        var leader = Engine.Canvas.Find<CharacterManager>()!.Children[^1];
        Assert.Equal(1, leader.Opacity);
        Tap(All<DiceButton>()[die]);
        Step(60);
        Assert.Equal(seen, leader.Opacity);
        Tap(Named("Status"));
        Step(60);
        Assert.Equal((1f, 0), (leader.Opacity, All<SquareNumGuide>().Length));
    }

    [Fact]
    public void Taking_the_marked_die_ends_looking_around()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var (die, team, back) = (Engine.Canvas.Find<DiceButton>()!, Engine.Canvas.Find<CharacterManager>()!, All<MainUIManager>()[0].BtnCameraReset);
        Tap(die);
        Tap(new Vector2(500, 700), new(400, 700), new(300, 700));
        Assert.True(back.IsActive && team.NowTransparentRate < 1);
        Tap(die);
        Assert.True(!back.IsActive && team.NowTransparentRate == 1);
        Assert.Equal(team.Position, Engine.Canvas.Find<CameraManager>()!.Place);
    }

    /// <summary>Whoever always presses what lies in front gets through everything, and the board is as before.</summary>
    [Fact]
    public void Every_square_plays_to_its_end()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        board.Data.AddGold(100_000);
        Director.Common.IsSkipVideo = true;
        board.Data.AddBuff([new() { Id = (int)BuffType.Smoke, IsInfinity = 1 }]); // no fights
        foreach (var kind in SquareEvents.All.Keys.Where(kind => kind is not (SquareKind.BattleMiddle or SquareKind.BattleBoss)))
        {
            var play = new ProgressManager(board.Data, board, new SingleRandom(3), GameClock.Scaled).Event.EventSquare(kind, 0);
            Until(() =>
            {
                if (Time.Frame % 10 == 0 && !Engine.Pointers.Cover.IsOn && Front(board.Dialog) is { } button)
                    Tap(button.WorldPosition);
                return play.IsCompleted;
            }, $"The end of {kind}");
            Assert.True(play.IsCompletedSuccessfully, $"{kind}: {play.Exception}");
            Until(() => Front(board.Dialog) is null, $"Peace after {kind}");
        }

        static Node? Front(Node node) => !node.IsActive ? null : node is FrontCoverButton or ButtonBase { IsEnable: true, Name: not "Cancel" }
            ? node : node.Children.Reverse().Select(Front).FirstOrDefault(found => found != null);
    }

    /// <summary>Eight people: five can be seen, and the arrows stop wherever somebody begins.</summary>
    [Fact]
    public void The_windows_of_the_bag_open_in_the_players_turn_and_close_by_escape()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Until(() => !Engine.Pointers.Cover.IsOn);
        var data = Engine.Canvas.Find<BoardPresenter>()!.Data;
        for (int i = 0; i < 7; i++)
            data.AddCompanion(data.Tables.CompanionMaster.Keys.First());
        data.AddBuff([new() { Id = (int)BuffType.RatioAttack, ValueF = 0.125f, IsInfinity = 1 }]);
        data.TreasureSave[999] = new() { Id = 999, Quantity = 1 }; // another version of the game knew what it was
        Step(60);
        foreach (var (button, window) in ((string, Type)[])[("Status", typeof(StatusWindow)), ("Bag", typeof(TreasureInventoryWindow))])
        {
            Tap(Named(button));
            Step(40);
            Assert.Contains(All<SugorokuDialogBase>(), open => open.GetType() == window);
            if (button == "Status")
                Assert.Equal([145, 290, 435, 435, 290], ((string[])["Down", "Down", "Down", "Down", "Up"]).Select(arrow =>
                {
                    Tap(Named(arrow));
                    return All<MemberList>()[0].Place;
                }));
            Escape();
            Step(40);
            Assert.DoesNotContain(All<SugorokuDialogBase>(), open => open.GetType() == window);
        }
        foreach (var leave in (Action[])[Escape, () => Tap(Named("Buff2")), () => Tap(new Vector2(500, 700)), () => Tap(Named("Die1"))])
        {
            Tap(Named("Buff2"));
            Assert.Contains(All<Node>(), node => node.Name == "BuffDetails");
            leave();
            Step(5);
            Assert.DoesNotContain(All<Node>(), node => node.Name == "BuffDetails");
        }
        Assert.Empty(All<WorldMenuDialog>());
    }

    /// <summary>These belong to no button and no figure, and so are easily forgotten.</summary>
    [Fact]
    public void Smoke_that_is_still_there_a_full_roll_a_shop_on_the_last_step_and_a_bag_closed_by_key_are_heard()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Until(() => !Engine.Pointers.Cover.IsOn);
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        board.Data.AddBuff([new() { Id = (int)BuffType.Smoke, IsInfinity = 1 }]);
        List<SeDefine> heard = [];
        Director.Sound.Played += heard.Add;

        Assert.Equal(1, Heard(SeDefine.Smoke, () => board.Show(new Returning())));
        Assert.Equal(4, Heard(SeDefine.BouncingDice, () => board.Die.Roll(DiceKind.Normal, 3, from: null, () => { })));
        Tap(Named("Bag"));
        Step(40);
        Assert.Equal(1, Heard(SeDefine.CloseDialogRetro, Escape));
        Assert.Equal(1, Heard(SeDefine.OccurPositiveEvents,
            () => new ProgressManager(board.Data, board, new SingleRandom(3), GameClock.Scaled).Event.EventExactlyStop(SquareKind.Shop, 1)));

        int Heard(SeDefine sound, Action act)
        {
            heard.Clear();
            act();
            Step(120);
            return heard.Count(other => other == sound);
        }
    }

    [Fact]
    public void A_date_stamp_of_the_bag_takes_the_team_as_far_as_the_player_turns_it()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Until(() => !Engine.Pointers.Cover.IsOn);
        var data = Engine.Canvas.Find<BoardPresenter>()!.Data;
        data.GetItem(77);
        Step(10);
        Until(() => All<InventoryItem>().Length > 0);
        Tap(Named("Item77"));
        Until(() => All<ItemUseDialog>().Length > 0 && !Engine.Pointers.Cover.IsOn);
        Tap(Named("Use"));
        Until(() => All<ConfirmDialog>().Length > 0);
        Until(() => !Engine.Pointers.Cover.IsOn);
        Tap(Named("More"));
        Step(20);
        Tap(All<StampButton>().Single());
        Until(() => data.RouteListIndex == 3);
        Assert.Empty(data.ItemSave);
    }

    [Fact]
    public void A_film_brings_a_better_die()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Until(() => !Engine.Pointers.Cover.IsOn);
        Director.ToFront(); // as in the game, where scenes lie below the film
        _ = Director.Ad.SelectAdPlatform((int)AdPlatform.FirstNetwork);
        var again = Engine.Canvas.Find<BoardPresenter>()!.Ask(new RollAgain("", "", "", NeedsVideo: true));
        Step(30);
        Tap(All<NoteButton>().Single());
        Step(14 * 60);
        Assert.False(again.IsCompleted);
        Until(() => again.IsCompletedSuccessfully);
    }

    [Fact]
    public void Each_reel_runs_longer_than_the_one_before_and_all_rest_on_the_prize()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var play = Engine.Canvas.Find<BoardPresenter>()!.Show(new ReelsRun(2));
        Until(() => play.IsCompleted);
        var reels = All<MoveReelScroll>();
        Assert.Equal([11, 12, 13], reels.Select(reel => reel.Passed));
        var middles = reels.Select(static reel => reel.Children[0].Children.Single(cell => Math.Abs(cell.Y + reel.Children[0].Y) < 1));
        Assert.Single(middles.Cast<Image>().Select(static symbol => symbol.Picture).Distinct());
    }

    [Fact]
    public void Whatever_the_rules_show_or_ask_has_its_place_in_the_scene()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        bool IsMeant(Type type) => !type.IsAbstract && (type.IsAssignableTo(typeof(Cue))
            || type.BaseType is { IsGenericType: true } parent && parent.GetGenericTypeDefinition() == typeof(Question<>));
        Assert.DoesNotContain(typeof(Cue).Assembly.GetTypes(), type => IsMeant(type) && !board.Knows(type));
    }

    [Fact]
    public void An_error_in_the_rules_is_told_and_leads_to_the_title_with_the_trip_kept()
    {
        Open(new BrokenRandom(), 3, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Assert.IsType<TimeoutException>(Break(() =>
        {
            for (int i = 0; i < 2; i++)
                Tap(Engine.Canvas.Find<DiceButton>()!);
        }));
        Assert.Equal((3, 1), (DataStore.Dispatch.GetRouteListIndex(), DataStore.Dispatch.GetCharacterList().Count));
    }

    [Fact]
    public void A_trip_that_breaks_off_at_the_same_place_again_can_be_ended()
    {
        Open(new BrokenRandom(), 3, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        DataStore.Dispatch.SetPlayerGold(8);
        Director.TempData.Add(TempKey.BrokenTrip, (DataStore.Dispatch.GetSugorokuMap(), PhaseStatus.Action, 0, 3).ToString());
        Fault.Handler = static _ => { };
        for (int i = 0; i < 2; i++)
            Tap(Engine.Canvas.Find<DiceButton>()!);
        Until(() => Engine.Canvas.Find<CommonManagerDialog>() is not null);
        Step(40);
        Fault.Handler = null;
        Engine.Canvas.Find<CommonManagerDialog>()!.RightButton.ClickCallback!();
        Until(() => Engine.Canvas.Find<ResultDialog>() is not null);
        Assert.Equal(DispatchProgress.Return, DataStore.Dispatch.GetProgress());
    }

    /// <summary>It would lead back here at every start.</summary>
    [Fact]
    public void A_trip_that_cannot_even_be_read_is_given_up()
    {
        Open(3, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Engine.Canvas.Find<SugorokuManager>()!.Destroy();
        DataStore.Dispatch.SetBuffList([null!]);
        DataStore.Dispatch.SetPaidStamina(5);
        int stamina = Director.Common.Stamina;
        Break(() => Director.Scene.Begin(SceneName.Sugoroku), SceneName.OfficeTop);
        Assert.Equal((DispatchProgress.None, stamina + 5), (DataStore.Dispatch.GetProgress(), Director.Common.Stamina));
    }

    [Fact]
    public void The_game_waits_behind_its_menu_and_a_team_called_back_in_mid_jump_goes_no_further()
    {
        Open(1, DiceKind.Num5, DiceKind.Num1, DiceKind.Num1);
        Time.Speed = 0.5f;
        var team = Engine.Canvas.Find<CharacterManager>()!;
        var start = team.Position;
        for (int i = 0; i < 2; i++)
            Tap(Engine.Canvas.Find<DiceButton>()!);
        Until(() => team.Position != start);

        Tap(Named("MenuButton"));
        Step(30);
        var place = team.Position;
        Tap(Named("sound"));
        Step(30);
        Engine.Canvas.Find<VolumePanel>()!.BgmSlider.Value = 0.3f;
        Assert.Equal(0.3f, Director.Sound.BgmVolume);
        Engine.Canvas.Find<ChangeWorldVolumeDialog>()!.CloseDialog();
        Step(30);
        Assert.Equal((1, place), (Director.Sound.BgmVolume, team.Position));

        Engine.Canvas.Find<WorldMenuDialog>()!.CloseDialog();
        Step(20);
        Assert.Equal((0.5f, false), (Time.Scale, team.Position == place));

        Tap(Named("MenuButton"));
        Step(30);
        place = team.Position;
        Tap(Named("home"));
        Step(30);
        Tap(Named("Yes"));
        Until(() => Engine.Canvas.Find<ResultDialog>() is not null);
        Step(60);
        Assert.Equal((place, DispatchProgress.Return), (team.Position, DataStore.Dispatch.GetProgress()));
    }

    /// <summary>Does what ends in an error, reads the note about it and follows it.</summary>
    Exception Break(Action act, SceneName next = SceneName.Title)
    {
        List<Exception> errors = [];
        Fault.Handler = errors.Add;
        try
        {
            act();
            Until(() => Engine.Canvas.Find<CommonManagerDialog>() is not null);
        }
        finally
        {
            Fault.Handler = null;
        }
        Step(40);
        Engine.Canvas.Find<CommonManagerDialog>()!.CloseDialog();
        Until(() => Director.Scene.CheckScene(next));
        return Assert.Single(errors);
    }

    sealed class BrokenRandom : IRandom
    {
        public int Range(int min, int max) => throw new TimeoutException();
        public float Range(float min, float max) => throw new TimeoutException();
    }

    [Fact]
    public void A_record_that_nobody_can_play_is_told_and_leads_home()
    {
        TakeThread();
        DataStore.Scenario.SetTutorial(TutorialState.End);
        DataStore.Dispatch.SetSugorokuMap(9, 99);
        Director.Scene.Begin(SceneName.Sugoroku);
        Until(() => Engine.Canvas.Find<CommonManagerDialog>() is not null);
        Step(40);
        Assert.NotEqual(9, DataStore.Dispatch.GetSugorokuMap().WorldId);
        Engine.Canvas.Find<CommonManagerDialog>()!.CloseDialog();
        Until(() => Director.Scene.CheckScene(SceneName.OfficeTop));
    }
}
