/*
 * Plays the board as a player would: Open starts a trip on a stage, taps choose dice, ways and
 * answers, and the nodes on the canvas tell what came of it. Other tests skip the walk and hand
 * the BoardPresenter a cue through Show or a question through Ask, or run a single event by a
 * ProgressManager that uses the presenter as its player. Such calls return tasks that may need
 * many frames, so the tests do not await them but run frames with Step or Until and look at the
 * task in between.
 */
using Q8206.World.Data;
using Q8206.World.Sugoroku;
using Q8206.World.Sugoroku.Dice;
using Q8206.World.Sugoroku.Map;
using Q8206.World.Sugoroku.UI;
using Q8206.World.Sugoroku.Unit;
using Q8206.World.UI;
using Q8206.World.Sugoroku.Util;

/// <summary>What happens on the board, and what the player does there.</summary>
public class BoardSceneTests : BoardSceneTest
{
    /// <summary>
    /// The first tap selects the die and puts up a flag, the second one sends the team off. Until
    /// returns how many frames it has run, and by this the pace is measured, at 60 frames a second.
    /// </summary>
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
        // The wait before the first jump is 0.4 s, which is 24 frames; 23 to 26 are accepted.
        Assert.InRange(Until(() => team.Position != start), 0.4f * 60 - 1, 0.4f * 60 + 2);

        // Each jump takes 0.3 s; on the way down the team jumps twice as high.
        for (int jump = 1; jump <= 5; jump++)
        {
            float highest = 0;
            var from = team.Position;
            int frames = Until(() =>
            {
                highest = Math.Max(highest, jumper.Y - foot);
                // A jump of 0.3 s has 18 frames. When the first one is measured, the team has
                // already gone one frame of it, 1/18 of a square, so about 0.943 is enough there;
                // the later ones start from the square they have reached.
                return Vector2.Distance(team.Position, from) > 0.999f - (jump == 1 ? 1 / 18f : 0);
            });
            Assert.InRange(frames, 17, 18);
            // Y grows upwards on the map, so a lower Y means a jump down: 84 high instead of 42.
            Assert.Equal(team.Position.Y < from.Y - 0.5f ? 84 : 42, highest, 0.5f);
        }
        Until(() => All<SquareNumGuide>().Length == 0);
    }

    [Fact]
    public void A_die_that_flew_to_the_team_lies_in_its_old_place_next_time()
    {
        Open(1, DiceKind.Num5, DiceKind.Num1, DiceKind.Num1);
        var die = Engine.Canvas.Find<DiceButton>()!;
        // The die can be used before it has come to rest, and its place counts only after that.
        Step(60);
        float place = die.Middle.X;
        Tap(die);
        Tap(die);
        // Both waits are needed. Right after the tap the die may still be enabled, and the second
        // wait alone would end before it has flown.
        Until(() => !die.IsEnable);
        Until(() => die.IsEnable);
        Assert.Equal(place, die.Middle.X, 0.5f);
    }

    [Fact]
    public void A_tap_before_the_dice_have_risen_does_not_move_the_camera()
    {
        Open(1, DiceKind.Num5, DiceKind.Num1, DiceKind.Num1);
        var (die, back) = (Engine.Canvas.Find<DiceButton>()!, All<MainUIManager>()[0].BtnCameraReset);
        Until(() => die.IsEnable);
        Tap(die);
        Tap(die);
        Until(() => !die.IsEnable);
        // Taps again and again until the dice are back. The button for the camera appears when the
        // view has been moved, so it would betray a tap that reached the map.
        Until(() =>
        {
            Tap(new Vector2(30, 920)); // on the mat, which rises from below
            Assert.False(back.IsActive);
            return die.IsEnable;
        });
    }

    [Fact]
    public void A_fork_shows_an_arrow_for_each_way_and_the_flags_stand_on_all_of_them()
    {
        // Three steps from square 15 lead past the fork, so there is one end, and one flag, for
        // each of the two ways.
        Open(15, DiceKind.Num3, DiceKind.Num1, DiceKind.Num1);
        var die = Engine.Canvas.Find<DiceButton>()!;
        Tap(die);
        Assert.Equal(2, All<SquareNumGuide>().Length);
        Tap(die);
        Until(() => All<ArrowButton>().Length > 0);
        Step(200); // the view goes back until everybody is seen who waits at an end
        var arrows = All<ArrowButton>();
        Assert.Equal(2, arrows.Length);

        // Looking around takes the arrows along, and the button brings everything back.
        var place = arrows[0].WorldPosition;
        // Three points make a drag: the finger goes 200 to the left, and the arrows have to follow
        // by more than 20.
        Tap(new Vector2(500, 700), new(400, 700), new(300, 700));
        Step(30);
        Assert.True(arrows[0].WorldPosition.X < place.X - 20);
        Tap(All<MainUIManager>()[0].BtnCameraReset);
        Assert.Equal(0, Vector2.Distance(place, arrows[0].WorldPosition), 0.1f);

        var team = Engine.Canvas.Find<CharacterManager>()!;
        var start = team.Position;
        Tap(arrows.Single(arrow => arrow.Name == "ArrowRight"));
        Until(() => team.Position != start);
        Assert.True(team.Position.X > start.X);
    }

    /// <summary>Nothing would bring it back: only who has moved the view gets a button that returns to the team.</summary>
    [Fact]
    public void What_to_do_at_a_fork_can_still_be_read_from_farther_away()
    {
        Open(15, DiceKind.Num3, DiceKind.Num1, DiceKind.Num1);
        // The first tap selects the die, the second one starts the walk to the fork.
        for (int i = 0; i < 2; i++)
            Tap(Engine.Canvas.Find<DiceButton>()!);
        Until(() => All<ArrowButton>().Length > 0);
        All<MoveSugorokuCamera>()[0].OnWheel(new(0, -4));
        // The note has no name to look for, so it is found as a panel directly below the
        // ArrowDialog.
        Assert.Contains(All<Panel>(), static note => note.Parent is ArrowDialog);
    }

    [Fact]
    public void A_gate_that_stays_shut_leaves_the_flag_on_the_other_way()
    {
        Open(15, DiceKind.Num3, DiceKind.Num1, DiceKind.Num1);
        Tap(Engine.Canvas.Find<DiceButton>()!);
        // ToList takes the positions now. Without it the query would read them from the flags only
        // when they are compared.
        var flags = All<SquareNumGuide>().Select(flag => flag.Position).ToList();
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        var roads = board.Data.Square;
        GridPoint First(ForkInfo way) => roads.GetSquarePos(way.Num, 1);
        // Splits the ways by their first square: under true those that begin with a checkpoint,
        // under false the open ones.
        var ways = roads.GetNextForkInfo(board.Data.RouteListNum).ToLookup(way => roads.KindOf(First(way)) is SquareKind.CheckPoint);
        var gate = First(ways[true].Single());

        // The flags are compared right after each call, with no frame in between, so Show has to
        // change them at once: none while the keeper stands there, the same ones in the same order
        // when the gate opens.
        board.Show(new KeeperRises(gate));
        Assert.Empty(All<SquareNumGuide>());
        board.Show(new GateOpens(gate));
        Assert.Equal(flags, All<SquareNumGuide>().Select(flag => flag.Position));

        board.Show(new KeeperRises(gate));
        // Only the open ways are offered, with three steps to go. One flag has to be left, in a
        // place where one stood before.
        board.Ask(new ChooseWay([.. ways[false]], 3));
        Assert.Contains(Assert.Single(All<SquareNumGuide>()).Position, flags);
    }

    [Fact]
    public void A_greeting_of_the_team_goes_on_to_its_end_although_the_team_turns()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var team = Engine.Canvas.Find<CharacterManager>()!;
        var coming = team.Followers.Join(BuffType.Devil);
        Until(() => coming.IsCompleted);
        // The follower must have arrived before it can greet. The turn comes while the greeting
        // runs, and only success ends the wait, so a greeting that is broken off does not pass.
        var greeting = team.Followers.Greet(BuffType.Devil);
        team.SetDirection(Direction4.Up);
        Until(() => greeting.IsCompletedSuccessfully);
    }

    [Fact]
    public void Companions_stand_beside_the_leader_as_soon_as_they_have_joined_and_after_every_fight()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        var friend = board.Data.AddCompanion(1)!;
        // AddCompanion changes only the data; the figure on the board comes with this cue, and it
        // has to be there without a single frame.
        board.Show(new Returning(IsHushed: false)).Forget();
        Assert.Single(board.Chara.Companions.Children);
        foreach (var cue in (Cue[])[new RingLightsUp(), new CompanionComes(friend.Master.AnimeName)])
        {
            // A cue has to end before the next one starts, as it does when the rules wait for the
            // player to have seen it.
            var seen = board.Show(cue);
            Until(() => seen.IsCompleted);
        }
        var places = board.Chara.Companions.Children.Select(static figure => figure.X).ToArray();
        // The pattern asks for exactly two figures, one more than 30 to the left of the leader and
        // one more than 30 to the right.
        Assert.True(places is [< -30, > 30]);
    }

    [Fact]
    public void Nobody_climbs_out_of_a_coffee_ring_while_the_game_is_paused()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        board.Show(new RingLightsUp()).Forget();
        // The ring has to be under way before the menu opens. Two seconds in the pause may then
        // not bring it to the fade, while after the menu has closed it must get there.
        Step(20);
        board.UI.Menu.OpenDialog();
        Step(120);
        Assert.False(Director.Fade.IsFadeOut());
        board.UI.Menu.CloseDialog();
        Until(Director.Fade.IsFadeOut);
    }

    /// <summary>
    /// Where the road leads far to one side, the team stands at the other edge, and somebody who joins would be outside the picture.
    /// </summary>
    [Fact]
    public void The_camera_moves_to_somebody_who_joins_the_team_and_then_back_to_the_road()
    {
        Open(Define.TutorialWorldId, Define.TutorialStageId, new GlobalRandom(), 3, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Step(60);
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        // How far the team is from the middle of the canvas; negative means to the left of it.
        float Seen() => board.Map.ToCanvas(board.Chara.Position).X - Engine.Canvas.Size.X / 2;
        Assert.True(Seen() < -50);
        board.Show(new FollowerJoins(BuffType.Fairy));
        Step(90);
        Assert.Equal(0, Seen(), 2f);
        board.Show(new EventEnds());
        Step(90);
        Assert.True(Seen() < -50);
        // The place of a follower is measured in units of the canvas, while the team stands in
        // squares; dividing by Unit.X turns the one into the other before both are added.
        float bonnie = board.Map.ToCanvas(board.Chara.Position + new Vector2(Followers.PlaceOf(BuffType.Fairy).X / board.Map.Unit.X, 0)).X;
        Assert.True(bonnie - 30 > TeamStamps.Wide); // a companion on the team's left is visible, too
    }

    [Fact]
    public void The_people_of_a_scene_are_there_before_it_is_uncovered()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Director.Fade.SwitchFadeImmediately(true);
        Engine.Canvas.Find<BoardPresenter>()!.Show(new Meeting()).Forget();
        // Ends in the first frame in which the cover lets anything through. Exactly two figures
        // have to be there by then, both with their data loaded.
        Until(() => Named("FadeCover").Opacity < 1);
        Assert.Equal([true, true], All<ScreenFigure>().Select(figure => figure.Data is not null));
    }

    [Fact]
    public void The_open_die_lands_with_the_walked_number_up()
    {
        Open(1, DiceKind.Normal, DiceKind.Num1, DiceKind.Num1);
        var team = Engine.Canvas.Find<CharacterManager>()!;
        var die = Engine.Canvas.Find<DiceButton>()!;
        Tap(die);
        // Nobody knows yet what this die will show, so there is no square to put a flag on.
        Assert.Empty(All<SquareNumGuide>());
        Tap(die);
        Until(() => All<DiceBehaviour>().Length > 0);
        int top = 0;
        Until(() =>
        {
            // Read in every frame because the die disappears at the end; the last number seen
            // stays in top. If no die was ever seen, top is still 0 and the range below fails.
            if (Engine.Canvas.Find<SolidDie>() is { } die)
                top = die.Top;
            return All<DiceBehaviour>().Length == 0;
        });
        Assert.InRange(top, 1, 6);
        Assert.Equal(top, int.Parse(All<SquareNumGuide>()[0].Find<Label>()!.Text));
    }

    /// <summary>The leader steps back only after the last jump, since players count the jumps.</summary>
    [Fact]
    public void The_leader_reaches_the_square_of_a_boss_and_steps_back_so_that_he_is_seen_and_no_flag_before_them()
    {
        Open(1, 2, new GlobalRandom(), 12, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var (die, board) = (Engine.Canvas.Find<DiceButton>()!, Engine.Canvas.Find<BoardPresenter>()!);
        Tap(die);
        // The flag marks the square of the boss, one step ahead. Its position is taken now, since
        // the flag is gone when the team gets there.
        var boss = Assert.Single(All<SquareNumGuide>()).Position;
        Tap(die);
        // First the team has to stand exactly on the square, and only then may the talk begin. By
        // that time it has stepped back.
        Until(() => board.Chara.Position == boss);
        Until(() => board.Dialog.TextDialogDefault.IsActive);
        Assert.Empty(All<SquareNumGuide>());
        Assert.True(board.Chara.Position.Y > boss.Y); // over a small one
    }

    /// <summary>
    /// The boss stands on (5, 5), and the team comes to it in the given direction. Who walks up
    /// comes from (5, 4), so that is where the team has to stay.
    /// </summary>
    [Theory]
    [InlineData(Direction4.Up, 5, 4)]
    [InlineData(Direction4.Right, 4, 5)]
    [InlineData(Direction4.Left, 6, 5)]
    public void Before_a_tall_boss_the_team_stays_on_the_road(Direction4 dir, int x, int y)
    {
        // The casts drop fractions, so only the square counts and not the exact place on it.
        var place = new CharacterManager(square: 84).PlaceBeside(new(5, 5), dir, height: 150);
        Assert.Equal((x, y), ((int)place.X, (int)place.Y));
    }

    [Fact]
    public void A_gatekeeper_is_drawn_behind_the_leader_and_in_front_of_the_followers()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var (team, gate) = (Engine.Canvas.Find<CharacterManager>()!, Engine.Canvas.Find<CheckPoint>()!);
        gate.Rise(true);
        team.Place(gate.Pos with { X = gate.Pos.X - 1 });
        // The sum of height on the map and WorldZ decides the order, and the smaller sum lies in
        // front. The keeper has to be between leader and followers, with 0.01 to spare on either
        // side, so that no tie can pass.
        float keeper = gate.Position.Y + gate.WorldZ;
        Assert.InRange(keeper, team.Position.Y + team.WorldZ + 0.01f, team.Position.Y + team.Followers.WorldZ - 0.01f);
    }

    /// <summary>Always presses the frontmost button. Every event has to end that way, with nothing left open on the board.</summary>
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
            // The board answers as the player while the rules play one event. Every event gets a
            // fresh random source from the same number, so its draws do not depend on the events
            // before it; gold and buffs, however, carry over.
            var play = new ProgressManager(board.Data, board, new SingleRandom(3), GameClock.Scaled).Event.EventSquare(kind, 0);
            Until(() =>
            {
                // One tap in ten frames at most, and none while the cover is on.
                if (Time.Frame % 10 == 0 && !Engine.Pointers.Cover.IsOn && Front(board.Dialog) is { } button)
                    Tap(button.WorldPosition);
                return play.IsCompleted;
            }, $"The end of {kind}");
            // A task that failed is completed, too, so success is checked separately, with the
            // exception in the message.
            Assert.True(play.IsCompletedSuccessfully, $"{kind}: {play.Exception}");
            Until(() => Front(board.Dialog) is null, $"Peace after {kind}");
        }

        // Searches the children from the last to the first, since later ones lie in front, and
        // goes into the depth before it moves on. Hidden branches are left out. Cancel does not
        // count, or the search could leave an event instead of playing it.
        static Node? Front(Node node) => !node.IsActive ? null : node is FrontCoverButton or ButtonBase { IsEnable: true, Name: not "Cancel" }
            ? node : node.Children.Reverse().Select(Front).FirstOrDefault(found => found != null);
    }

    [Fact]
    public void Two_taps_on_the_same_place_of_a_shop_neither_leave_nor_buy()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        board.Data.AddGold(100_000);
        var play = new ProgressManager(board.Data, board, new SingleRandom(3), GameClock.Scaled).Event.EventSquare(SquareKind.Shop, 0);
        Listen(() => Shown("Cancel") is not null);
        Step(30); // until it stands in its place
        var (leave, buy) = (Edges("Cancel"), Edges("Buy"));
        // The question appears with its answers below the buttons of the shop, No under Cancel and
        // Yes under Buy. The lowest edge of Cancel is therefore the place from which a second tap
        // would hit No most easily.
        TapTwice(new Vector2(leave.MidX, leave.Bottom - 2), "Yes"); // where the answers are nearest
        var (no, yes) = (Edges("No"), Edges("Yes"));
        Assert.Equal(no.MidX, leave.MidX, 1f);
        Assert.Equal(yes.MidX, buy.MidX, 1f);
        // The same in the other direction: the upper edge of No is nearest to Cancel, and the shop
        // has to stay open after the second tap.
        TapTwice(new Vector2(no.MidX, no.Top + 2), "Cancel");
        Tap(new Vector2(leave.MidX, leave.MidY));
        Until(() => Shown("Yes") is not null);
        Step(90); // what costs something waits for a second where somebody has just tapped
        Tap(new Vector2(yes.MidX, yes.MidY));
        Listen(() => play.IsCompleted);

        SKRect Edges(string name) => Spotlight.EdgesOf(Shown(name)!);

        // The first tap has to bring up the button named by then. The second one, 90 frames later
        // on the same spot, must not make it go away within 60 frames.
        void TapTwice(Vector2 at, string then)
        {
            Tap(at);
            Until(() => Shown(then) is not null);
            Step(90);
            Tap(at);
            Step(60);
            Assert.NotNull(Shown(then));
        }

        // Reports nothing while the cover is on, so whoever waits for a button also waits until it
        // can be tapped.
        ButtonBase? Shown(string name) => Engine.Pointers.Cover.IsOn ? null : All<ButtonBase>().FirstOrDefault(button => button.Name == name);

        // Taps only the talk, the last FrontCoverButton, so that the buttons of the shop are left
        // to the test.
        void Listen(Func<bool> end) => Until(() =>
        {
            if (Time.Frame % 10 == 0 && !Engine.Pointers.Cover.IsOn && All<FrontCoverButton>() is [.., var talk])
                Tap(talk.WorldPosition);
            return end();
        });
    }

    /// <summary>These sounds belong to no button and no figure, so they are easily forgotten.</summary>
    [Fact]
    public void Events_without_a_button_or_a_figure_have_their_sounds()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Until(() => !Engine.Pointers.Cover.IsOn);
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        board.Data.AddBuff([new() { Id = (int)BuffType.Smoke, IsInfinity = 1 }]);
        List<SeDefine> heard = [];
        Director.Sound.Played += heard.Add;

        // The team has the Smoke buff in its data, and coming back with it has to sound once.
        Assert.Equal(1, Heard(SeDefine.Smoke, () => board.Show(new Returning())));
        Assert.Equal(4, Heard(SeDefine.BouncingDice, () => board.Die.Roll(DiceKind.Normal, 3, from: null)));
        // The bag has to be open first, or Escape would have nothing to close.
        Tap(Named("Bag"));
        Step(40);
        Assert.Equal(1, Heard(SeDefine.CloseDialogRetro, Escape));
        Assert.Equal(1, Heard(SeDefine.OccurPositiveEvents,
            () => new ProgressManager(board.Data, board, new SingleRandom(3), GameClock.Scaled).Event.EventExactlyStop(SquareKind.Shop, 1)));
        Assert.Equal(1, Heard(SeDefine.OccurSignificantNegativeEvents, () => board.Show(new TeamIsStruck(SquareKind.GodOfDeath))));

        // Counts how often one sound is played within two seconds of the act. Other sounds in that
        // time are ignored, and those from before are cleared.
        int Heard(SeDefine sound, Action act)
        {
            heard.Clear();
            act();
            Step(120);
            return heard.Count(other => other == sound);
        }
    }

    [Fact]
    public void After_a_video_the_die_can_be_rolled_again()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Until(() => !Engine.Pointers.Cover.IsOn);
        Director.ToFront(); // as in the game, where scenes lie below the film
        _ = Director.Ad.SelectAdPlatform((int)AdPlatform.FirstNetwork);
        var again = Engine.Canvas.Find<BoardPresenter>()!.Ask(new RollAgain("", "", "", NeedsVideo: true));
        Step(30);
        Tap(All<NoteButton>().Single());
        // After 14 seconds the video has to be still running and the question unanswered; the
        // answer may come only later.
        Step(14 * 60);
        Assert.False(again.IsCompleted);
        Until(() => again.IsCompletedSuccessfully);
    }

    [Fact]
    public void Each_reel_runs_longer_than_the_one_before_and_all_rest_on_the_prize()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var play = Engine.Canvas.Find<BoardPresenter>()!.Show(new ReelsRun(2));
        List<float[]> places = [];
        Until(() =>
        {
            // Notes in every frame how far the strip of each reel has moved. The last entry, from
            // the frame in which the play ends, holds the places of rest.
            places.Add([.. All<MoveReelScroll>().Select(static reel => reel.Children[0].Y)]);
            return play.IsCompleted;
        });
        var reels = All<MoveReelScroll>();
        // The first frame in which a reel is where it ends. Frames from before the reels existed
        // have shorter lists and are passed over.
        int RestsAt(int reel) => places.FindIndex(now => now.Length > reel && now[reel] == places[^1][reel]);
        Assert.True(RestsAt(0) < RestsAt(1) && RestsAt(1) < RestsAt(2));
        // The cell in the middle is the one whose own height cancels that of the strip: a cell at
        // 300 on a strip at -300. Single fails if a reel stops between two cells.
        var middles = reels.Select(static reel => reel.Children[0].Children.Single(cell => Math.Abs(cell.Y + reel.Children[0].Y) < 1));
        Assert.Single(middles.Cast<Image>().Select(static symbol => symbol.Picture).Distinct());
    }

    [Fact]
    public void The_scene_can_show_and_ask_everything_that_the_rules_need()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        // Finds every concrete cue, and every concrete question by its direct base class
        // Question<>. A new one that the presenter does not know makes this test fail, without any
        // list to keep up.
        bool IsMeant(Type type) => !type.IsAbstract && (type.IsAssignableTo(typeof(Cue))
            || type.BaseType is { IsGenericType: true } parent && parent.GetGenericTypeDefinition() == typeof(Question<>));
        Assert.DoesNotContain(typeof(Cue).Assembly.GetTypes(), type => IsMeant(type) && !board.Knows(type));
    }

    [Fact]
    public void An_open_menu_stops_the_game_and_a_team_that_gives_up_in_mid_jump_stops()
    {
        Open(1, DiceKind.Num5, DiceKind.Num1, DiceKind.Num1);
        // Not the usual speed, so that the end of the pause shows whether the player's own speed
        // comes back and not simply 1.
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
        // The slider is heard at once, but closing the window without saving has to bring the old
        // volume back. The team must not have moved in all that time.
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
        // The team has gone on since the first pause, so its place is taken anew before it gives
        // up.
        place = team.Position;
        Tap(Named("home"));
        Step(30);
        Tap(Named("Yes"));
        Until(() => Engine.Canvas.Find<ResultDialog>() is not null);
        // With the menu gone, a second is time enough for the broken jump to go on if nothing had
        // stopped it.
        Step(60);
        Assert.Equal((place, DispatchProgress.Return), (team.Position, DataStore.Dispatch.GetProgress()));
    }
}
