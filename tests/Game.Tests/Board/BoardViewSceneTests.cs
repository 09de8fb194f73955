/*
 * Opens boards, drives them frame by frame with taps, drags and direct calls, and checks where the
 * camera, names, arrows and figures end up in the picture. A test that plays on a board calls Open
 * first and then looks its parts up in the canvas; two tests put a single widget there instead. A
 * first tap on a die marks it and a second one takes it, and Step or Until lets the view settle
 * before it is measured. Places on the board count squares with y going up, while ToCanvas and
 * EdgesOf give pixels with y going down, so a smaller y is higher in the picture.
 */
using Q8206;
using Q8206.World.Data;
using Q8206.World.Sugoroku;
using Q8206.World.Sugoroku.Dice;
using Q8206.World.Sugoroku.Map;
using Q8206.World.Sugoroku.UI;
using Q8206.World.Sugoroku.Unit;

/// <summary>What can be seen of the board: where the camera looks, and what hides something.</summary>
public class BoardViewSceneTests : BoardSceneTest
{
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
        // This second zoom comes before any return. The camera must still go back to the 12 from
        // before the first one, not to the 6 at which it is now, so the size to return to may not
        // be noted again here.
        camera.ZoomCamera(true, place);
        Step(40);
        camera.RefreshCamera();
        Step(40);
        Assert.Equal((12, place), (camera.OrthographicSize, camera.Place));

        camera.OrthographicSize = CameraManager.ScalingMin;
        // The target lies beyond two edges at once, so both coordinates have to be limited: x
        // rises from −5 to 3.2, and y falls from 200 to 100 − 568 / 84, about 93.2.
        camera.MoveCamera(new Vector2(-5, 200));
        Assert.Equal(new(3.2f, 100 - 568 / 84f), Engine.Canvas.Find<SugorokuMap>()!.Camera.Position);
    }

    /// <summary>Places the name of a square with so much of the picture to its left and right. The team may stand right below the square.</summary>
    static void Settle(SquareNumGuide guide, float left, float right, bool isTeamBelow = false) =>
        guide.Settle(new(-left, -500, right, 500), isTeamBelow ? [new(-60, -100, 60, 50)] : []);

    /// <summary>
    /// Left and right add up to 640 in each row, as if one picture were pushed along behind the
    /// square. The expected side is the sign of the name's x: 1 for right of the square, −1 for
    /// left, 0 for centred.
    /// </summary>
    [Theory]
    [InlineData(320, 320, 0)]
    [InlineData(10, 630, 1)] // at the left edge of the view, the name moves into it
    [InlineData(630, 10, -1)]
    [InlineData(640, 0, -1)] // only half of the square is seen
    [InlineData(-500, 1140, 0)] // a warp's exit beyond the edge, which the team has yet to reach
    [InlineData(320, 320, 1, true)] // beside the flag
    [InlineData(500, 140, -1, true)] // where there is no room, both are on the other side
    public void The_name_of_a_square_stays_in_view_as_long_as_the_square_does(float left, float right, int side, bool isTeamBelow = false)
    {
        TakeThread();
        var guide = Engine.Canvas.Add(new SquareNumGuide());
        guide.SetInfo(2, "Warp exit");
        Settle(guide, left, right, isTeamBelow);
        // The name is the last child of the guide, and its x is counted from the square, so only
        // the sign is needed to tell the side.
        Assert.Equal(side, Math.Sign(guide.Children[^1].X));
    }

    /// <summary>The square may be at one edge of the picture when it is chosen, and at the other when the team arrives.</summary>
    [Fact]
    public void A_flag_turns_when_the_view_has_moved_and_its_name_no_longer_fits()
    {
        TakeThread();
        var guide = Engine.Canvas.Add(new SquareNumGuide());
        var name = guide.Children[^1];
        guide.SetInfo(5, "Mid-boss");
        // The same guide is settled four times on purpose, because the side it has taken before
        // matters for the next one.
        Settle(guide, 500, 140, isTeamBelow: true);
        Assert.True(name.X < 0);
        // A new guide with these numbers goes to the right, as the test above shows. This one is
        // already on the left, where 320 is enough, and turning without need would make it flicker
        // while the view moves.
        Settle(guide, 320, 320, isTeamBelow: true);
        Assert.True(name.X < 0); // there is room, so it stays
        // Now 165 on the left is too little for the name, and the 475 on the other side make it
        // turn.
        Settle(guide, 165, 475, isTeamBelow: true);
        Assert.True(name.X > 0);
        Settle(guide, 165, 165, isTeamBelow: true);
        Assert.Equal((0, true), (name.X, name.Y > 75)); // no room on either side: on top of the flag
    }

    /// <summary>The team waits right below.</summary>
    [Fact]
    public void The_name_of_a_gate_does_not_cover_the_team_in_front_of_it()
    {
        Open(15, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        // Only marks the die, which is enough to bring up the flags; the team stays where it is.
        Tap(Engine.Canvas.Find<DiceButton>()!);
        var (map, road) = (Engine.Canvas.Find<SugorokuMap>()!, Engine.Canvas.Find<BoardPresenter>()!.Data.Square);
        var gate = CharacterManager.PlaceOf(road.GetAllCheckpointPos().First());
        // Single fails if the marked die has put no flag on the gate, or more than one, so the
        // check below can't pass for lack of a flag.
        var flag = All<SquareNumGuide>().Single(guide => guide.Position == gate);
        flag.SetInfo(1, "Gate"); // tests have no texts
        Step();
        var name = flag.Children[^1];
        // Both rectangles are relative to the flag and have y going up. The person's feet are one
        // square below the gate, at −Unit.Y, and the body reaches up from there by PersonHeight.
        // The name is placed by its centre, so half of its size is taken off to get its corner.
        var person = SKRect.Create(-40, -map.Unit.Y, 80, CharacterManager.PersonHeight);
        Assert.False(person.IntersectsWith(SKRect.Create(name.X - name.Width / 2, name.Y - name.Height / 2, name.Width, name.Height)));
    }

    /// <summary>There is just enough room for it between a flag and a name.</summary>
    [Fact]
    public void An_arrow_at_a_fork_covers_neither_a_flag_nor_a_name()
    {
        TakeThread();
        // Between the bottom of the name at 149 and the top of the flag at 253 there are 104
        // pixels. With 45 kept free on both sides of its centre, the arrow can only lie between
        // 194 and 208.
        SKRect name = new(-125, 115, 25, 149), flag = new(-2, 253, 70, 320);
        var dialog = Engine.Canvas.Add(new ArrowDialog(static () => default, static () => 1));
        // The dialog is given a function that tells how much of a box is covered, here the sum of
        // both overlaps. Nobody answers, so the task is not awaited; the arrow has to be in its
        // place as soon as the call returns.
        dialog.SetChoicesButton([new() { Dir = Direction4.Up }], box => Common(box, name) + Common(box, flag)).Forget();
        // The y of a widget goes up while that of the rectangles goes down, hence the minus.
        Assert.InRange(-dialog.Find<ArrowButton>()!.Y, name.Bottom + 45, flag.Top - 45);

        // The area that two boxes share, or 0 if they are apart. The var pattern always matches
        // and merely gives the intersection a name.
        static float Common(SKRect one, SKRect other) =>
            one.IntersectsWith(other) && SKRect.Intersect(one, other) is var both ? both.Width * both.Height : 0;
    }

    /// <summary>Otherwise a name near the lower edge would move up, below the arrow that points down.</summary>
    [Fact]
    public void At_a_fork_names_can_use_the_place_of_the_bag()
    {
        Open(6, 2, new GlobalRandom(), 12, DiceKind.Num3, DiceKind.Num1, DiceKind.Num1);
        var (die, board) = (Engine.Canvas.Find<DiceButton>()!, Engine.Canvas.Find<BoardPresenter>()!);
        // A function and not a value, since both the clear part and the camera change between the
        // two measurements. A larger result is lower in the picture.
        float Edge() => board.Map.ToCanvas(board.Camera.Clear.Low).Y;
        float above = Edge();
        Tap(die);
        Tap(die);
        Until(() => All<ArrowButton>().Length > 0);
        Assert.True(Edge() > above + 50);
    }

    [Theory]
    [InlineData(2, 0, 12, 640, 1136)]
    [InlineData(2, 0, 12, 1260, 540)]
    [InlineData(3, 3, 7, 1260, 540)] // the tallest
    public void Whoever_chooses_a_way_sees_the_bosses_at_all_ends_with_their_heads(int stage, int route, int square, int wide, int high)
    {
        Route = route;
        Open(6, stage, new GlobalRandom(), square, DiceKind.Num3, DiceKind.Num1, DiceKind.Num1);
        for (int i = 0; i < 2; i++)
            Tap(Engine.Canvas.Find<DiceButton>()!);
        Until(() => All<ArrowButton>().Length > 0);
        // The window changes only when the question is already on the screen, so the view has to
        // be fitted again and not just once when the fork is reached.
        Engine.Canvas.SetWindow(new(wide, high));
        Step(120);
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        var (lowest, highest) = board.Camera.Clear;
        var bosses = board.Data.BossPlaces;
        // With a single boss, or none, the checks below would pass without showing that several
        // ends fit into one picture.
        Assert.True(bosses.Count > 1);
        Assert.All(bosses, boss =>
        {
            var feet = CharacterManager.PlaceOf(boss);
            // Clamp gives back the same point only if it lies between the two corners, so this
            // checks both coordinates at once.
            Assert.Equal(feet, Vector2.Clamp(feet, lowest, highest));
            // The height is divided by the height of a square in pixels to add it to a place on
            // the board. This is the head; the feet alone could be in view with the head cut off.
            Assert.InRange(feet.Y + board.Map.HeightAt(boss) / board.Map.Unit.Y, lowest.Y, highest.Y);
        });
    }

    /// <param name="frames">After which he looks around: the view may still be widening.</param>
    [Theory]
    [InlineData(20)]
    [InlineData(120)]
    public void Whoever_looks_around_at_a_fork_and_then_chooses_a_way_sees_no_jump(int frames)
    {
        Open(15, DiceKind.Num3, DiceKind.Num1, DiceKind.Num1);
        for (int i = 0; i < 2; i++)
            Tap(Engine.Canvas.Find<DiceButton>()!);
        Until(() => All<ArrowButton>().Length > 0);
        Step(frames);
        var camera = Engine.Canvas.Find<BoardPresenter>()!.Camera;
        camera.LookAround(new(0.2f, 0));
        All<ArrowButton>()[0].Tap();
        // The size may change, but by no more than 0.01 from one frame to the next. A comparison
        // of only the first and the last frame would miss a jump that is made good later.
        for (int frame = 0; frame < 120; frame++)
        {
            float size = camera.UnitSize;
            Step();
            Assert.Equal(size, camera.UnitSize, 0.01f);
        }
    }

    [Fact]
    public void The_gatekeeper_can_be_seen_while_the_player_chooses_between_the_gate_and_another_way()
    {
        Open(15, DiceKind.Num3, DiceKind.Num1, DiceKind.Num1);
        var (board, map) = (Engine.Canvas.Find<BoardPresenter>()!, Engine.Canvas.Find<SugorokuMap>()!);
        var ways = board.Data.Square.GetNextForkInfo(board.Data.RouteListNum);
        // Looks at square 1 of each way. OfType drops the ways without a gate there, and Single
        // demands that exactly one has it.
        var keeper = ways.Select(way => map.GetCheckPoint(board.Data.Square.GetSquarePos(way.Num, 1))).OfType<CheckPoint>().Single();
        Assert.False(keeper.IsUp);
        // Asks directly, without a walk to the fork, so that the keeper can be checked before and
        // after the question.
        board.Ask(new ChooseWay([.. ways], 3));
        Step(60);
        Assert.True(keeper.IsUp);
        var (feet, head) = (map.ToCanvas(keeper.Position), map.ToCanvas(keeper.Position + new Vector2(0, 1.7f)));
        // The head gives the top and the feet the bottom, since y goes down on the canvas.
        var body = new SKRect(feet.X - 36, head.Y, feet.X + 36, feet.Y);
        // Each arrow's box is made 30 pixels smaller on all four sides, so its margin may touch
        // the keeper but its middle may not.
        Assert.All(All<ArrowButton>(), arrow => Assert.False(body.IntersectsWith(SKRect.Inflate(Spotlight.EdgesOf(arrow), -30, -30))));
    }

    /// <summary>Whether a square, or the feet of somebody on it, can be seen: not covered by counters, tools or stamps.</summary>
    static bool IsSeen(Vector2 place)
    {
        // Only a point is tested. A caller that needs a whole figure or flag in view asks again
        // with a place moved to its edge, such as 0.55 of a square to the side.
        var seen = Engine.Current.Canvas.Find<SugorokuMap>()!.ToCanvas(place);
        return seen is { X: > 0 and < 640, Y: > 76 and < 784 }
            && !All<CharacterInfoMini>().Any(stamp => Spotlight.EdgesOf(stamp).Contains(seen.X, seen.Y));
    }

    [Theory]
    [InlineData(1, 1, 1)]
    [InlineData(1, 1, 14)]
    [InlineData(6, 1, 4)]
    [InlineData(6, 1, 10)]
    [InlineData(3, 1, 6)]
    public void While_a_die_is_chosen_all_its_squares_can_be_seen_and_the_team_stays_in_view_on_its_way(int world, int stage, int square)
    {
        Open(world, stage, new GlobalRandom(), square, DiceKind.Num6, DiceKind.Num1, DiceKind.Num1);
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        for (int i = 0; i < 4; i++)
            board.Data.AddCompanion(board.Data.Tables.CompanionMaster.Keys.First()); // stamps all the way down
        Step(60);
        // Takes the squares for 0 to 6 steps, not just the last, as the whole way of the six has
        // to be in view. One number can give several squares where the road divides.
        var ahead = Enumerable.Range(0, 7).SelectMany(number =>
            board.Data.Square.GetSquareInfoAheadList(number, board.Data.RouteListNum, board.Data.RouteListIndex))
            .Where(info => info.Warp is null); // exits may lie anywhere
        Assert.All(ahead, info => Assert.True(IsSeen(CharacterManager.PlaceOf(info.Pos)), $"{info.Pos}"));

        for (int i = 0; i < 2; i++)
            Tap(Engine.Canvas.Find<DiceButton>()!);
        board.Camera.ShakeCamera_Damage(SquareKind.Damage, 0.5f); // shaking must not change where the camera goes
        var view = board.Map.Camera;
        Vector2 last = view.Position, speed = default;
        for (int frame = 0; frame < 150; frame++)
        {
            Step();
            // The difference between the two positions of the view is added to the team's place,
            // so that an offset from shaking cancels out and only the camera's own way is judged.
            Assert.True(IsSeen(board.Chara.Position + view.WorldPosition - view.Position));
            // Compares the step of this frame with that of the last one. Turning from 0.05 to the
            // right to 0.05 upwards changes it by about 0.07, which is allowed. As the speed
            // begins at 0, a sudden start would fail too.
            var next = view.Position - last;
            Assert.InRange((next - speed).Length(), 0, 0.09f); // what a corner takes, at the pace of a walk
            (last, speed) = (last + next, next);
        }
    }

    [Fact]
    public void However_many_have_joined_the_team_everybodys_face_and_life_are_in_view()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var data = Engine.Canvas.Find<BoardPresenter>()!.Data;
        // Both lists count towards the limit, because members and companions have their stamps in
        // the same column. The same companion may join again and again.
        while (data.CharaList.Count + data.CompanionList.Count < Define.OrganizationMaxEmployeeCount + Define.MaxCompanionCount)
            data.AddCompanion(1);
        foreach (var (wide, high) in new[] { (640, 1136), (1260, 540), (360, 800) })
        {
            Engine.Canvas.SetWindow(new(wide, high));
            Step(60);
            // Sorted from top to bottom, so that the last is the lowest and the pairs below are
            // real neighbours.
            var stamps = All<CharacterInfoMini>().Select(Spotlight.EdgesOf).OrderBy(static stamp => stamp.Top).ToArray();
            Assert.Equal(8, stamps.Length);
            Assert.True(stamps[^1].Bottom <= Spotlight.EdgesOf(Named("Status")).Top);
            Assert.All(stamps.Zip(stamps.Skip(1)), pair => Assert.True(pair.Second.Top - pair.First.Top > 80));
        }
    }

    [Fact]
    public void A_late_teams_gains_are_written_as_wide_as_the_first()
    {
        // The format writes a plus and separates thousands, so 12345 becomes +12,345. Without it
        // the labels would not have the width that is to be tested.
        ScriptLocalization.Load("English", "Common/Status_PlusValue\t+{0:#,0}");
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var change = All<CharacterInfoMini>()[0].All<LevelUpInfoMini>().Single();
        change.SetStatus(12_345, 1_000);
        // The upper limit is the room from the label's x to the right edge of the panel. The lower
        // one makes sure that there is a number at all and that it was not squeezed to fit.
        Assert.All(change.All<Label>(), number => Assert.InRange(number.Measure().X, 60, change.Width - number.X));
    }

    /// <summary>The road goes up, to where the icons of the effects are.</summary>
    [Fact]
    public void The_flag_on_a_square_ahead_is_not_hidden_by_the_icons_of_the_effects()
    {
        Open(10, 1, new GlobalRandom(), 3, DiceKind.Num6, DiceKind.Num1, DiceKind.Num1);
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        // Without an effect there would be no icon to measure against.
        board.Data.AddBuff([new() { Id = (int)BuffType.RatioAttack, ValueF = 0.3f, IsInfinity = 1 }]);
        Step(90);
        var effect = Spotlight.EdgesOf(Engine.Canvas.Find<BuffBar>()!.Find<PressButton>()!);
        var ahead = board.Data.Square.GetSquareInfoAheadList(6, board.Data.RouteListNum, board.Data.RouteListIndex);
        // The point is 0.75 of a square above the place, where the flag is, and must be lower in
        // the picture than the icon's bottom edge.
        Assert.All(ahead, info => Assert.True(board.Map.ToCanvas(CharacterManager.PlaceOf(info.Pos) + new Vector2(0, 0.75f)).Y > effect.Bottom));
    }

    /// <summary>
    /// Before a long climb the team stands low in the picture, so that the flags at the top can be seen below the icons of the effects.
    /// </summary>
    [Fact]
    public void The_leader_stands_above_a_message()
    {
        Open(4, 1, new GlobalRandom(), 9, DiceKind.Num6, DiceKind.Num1, DiceKind.Num1);
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        board.Data.AddBuff([new() { Id = (int)BuffType.RatioAttack, ValueF = 0.3f, IsInfinity = 1 }]);
        Step(90);
        // Shown only after the view has settled for the die, so the camera has to react to the
        // message itself.
        board.Show(new Message("", "A long way up."));
        Step(90);
        Assert.True(board.Map.ToCanvas(board.Chara.Position).Y < Spotlight.EdgesOf(board.Dialog.TextDialogDefault.Find<Panel>()!).Top);
    }

    /// <summary>The screen of a phone is a little narrower than the team, six squares, and the flag at their end together.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void A_long_straight_road_is_seen_from_all_of_the_team_to_the_end_of_a_six(int square)
    {
        Open(Define.TutorialWorldId, Define.TutorialStageId, new GlobalRandom(), square, DiceKind.Num6, DiceKind.Num6, DiceKind.Num6);
        Step(90);
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        var end = board.Data.Square.GetSquareInfoAheadList(6, board.Data.RouteListNum, board.Data.RouteListIndex).Single().Pos;
        foreach (float side in (float[])[-0.55f, 0.55f])
            Assert.True(IsSeen(board.Chara.Position + new Vector2(side, 0)));
        Assert.True(IsSeen(CharacterManager.PlaceOf(end) + new Vector2(0.4f, 0)));
    }

    /// <summary>On the first board the way for a six is too long to be seen together with the whole team.</summary>
    [Theory]
    [InlineData(0, DiceKind.Num3)]
    [InlineData(3, DiceKind.Num5)]
    [InlineData(8, DiceKind.Num3)]
    public void A_lesson_about_a_die_shows_all_of_the_team_and_of_the_square_to_which_the_die_leads(int square, DiceKind die)
    {
        DiceKind[] hand = [DiceKind.Num1, die, DiceKind.Num6];
        Open(Define.TutorialWorldId, Define.TutorialStageId, new GlobalRandom(), square, hand);
        var board = Engine.Canvas.Find<BoardPresenter>()!;
        // The place counts from 0, so 1 is the die in the middle of the hand, the one under test.
        board.Show(new DiceLieReady(hand, Place: 1));
        Step(90);
        // The die's value is used as the number of steps. Single holds because the road doesn't
        // divide on the way.
        var end = board.Data.Square.GetSquareInfoAheadList((int)die, board.Data.RouteListNum, board.Data.RouteListIndex).Single().Pos;
        Assert.True(IsSeen(board.Chara.Position - new Vector2(0.6f, 0)));
        Assert.True(IsSeen(CharacterManager.PlaceOf(end) + new Vector2(0.5f, 0)));

        board.Talk.Spare(board.UI.Hand.Buttons[0]);
        board.Talk.OpenDialog(); // for the person who explains it
        Step(90);
        // The point is 1.4 squares above the leader's feet, so the panel has to end above his head
        // and not only above the square.
        Assert.True(board.Map.ToCanvas(board.Chara.Position + new Vector2(0, 1.4f)).Y > Spotlight.EdgesOf(board.Talk.Find<Panel>()!).Bottom);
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
        // This includes the glide after the drag. Both rows expect the same distance, so a speed
        // that depended on how many reports arrive would fail in one of them.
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
        // The pointer goes down, which pulls the board down and moves the camera up. It must come
        // a good way, at least 5 squares, but a single huge report must not throw it further than
        // 8.
        Assert.InRange(camera.Place.Y - place.Y, 5, 8);
    }

    [Theory]
    [InlineData(0, 300)]
    [InlineData(0, -300)]
    [InlineData(300, 0)]
    [InlineData(-300, 0)]
    public void However_far_the_player_drags_some_of_the_road_stays_in_view(int x, int y)
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var (view, board) = (Engine.Canvas.Find<SugorokuMap>()!.Camera, Engine.Canvas.Find<BoardPresenter>()!);
        for (int i = 0; i < 12; i++)
        {
            // Starts half a move before the point (320, 400), for example at y 250 for a move of
            // 300 down. Twelve drags in the same direction add up, so the limit has to hold for
            // where the camera already is, not for one drag.
            Drag(new(320 - x / 2, 400 - y / 2), new(x, y), 10, 1);
            Step(60);
        }
        // One square in this part of the view is enough. The 0.5 leads to the middle of the
        // square, and more is allowed above the view's centre than below it.
        Assert.Contains(board.Data.Square.GetAllPos(), square =>
            Math.Abs(square.X + 0.5f - view.Position.X) < 3 && square.Y + 0.5f - view.Position.Y is > -2.5f and < 5.5f);
    }

    [Fact]
    public void The_chosen_zoom_of_the_board_is_kept_until_the_end_of_the_trip()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        All<MoveSugorokuCamera>()[0].OnWheel(new(0, -4));
        float wide = Engine.Canvas.Find<CameraManager>()!.OrthographicSize;
        // Makes sure that the wheel had an effect; otherwise the comparison after the second Open
        // would hold even if nothing were kept.
        Assert.True(wide > CameraManager.ScalingMin);
        var board = Engine.Canvas.Find<SugorokuManager>()!;
        // The board goes away but the trip is not settled, so the next board has to take over the
        // zoom.
        board.Destroy(); // for a fight
        Open(2, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Assert.Equal(wide, Engine.Canvas.Find<CameraManager>()!.OrthographicSize);
        // Settling ends the trip, and that is what drops the zoom. It needs the data of the board,
        // so it comes before Destroy.
        Engine.Canvas.Find<BoardPresenter>()!.Data.Settle(TripEnd.Left);
        Engine.Canvas.Find<SugorokuManager>()!.Destroy();
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Assert.Equal(CameraManager.ScalingMin, Engine.Canvas.Find<CameraManager>()!.OrthographicSize);
    }

    /// <summary>On the first board the way for a six is so long that the picture shows more than the player has chosen.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_farthest_zoom_is_the_same_everywhere_on_the_board(bool looksAround)
    {
        Open(Define.TutorialWorldId, Define.TutorialStageId, new GlobalRandom(), 0, DiceKind.Num6, DiceKind.Num6, DiceKind.Num6);
        Step(90);
        var (board, touch) = (Engine.Canvas.Find<BoardPresenter>()!, All<MoveSugorokuCamera>()[0]);
        // Confirms what the test relies on: the view is already wider than the chosen zoom before
        // the wheel is turned.
        Assert.True(board.Camera.UnitSize < 1);
        if (looksAround)
            Drag(new(200, 500), new(0, 30), 10, 1);
        touch.OnWheel(new(0, -40));
        for (int frame = 0; frame < 60; frame++)
        {
            Step();
            // The size of a square shrinks as the zoom grows, so the farthest zoom gives
            // ScalingMin / ScalingMax. It is checked in each frame because the view could go too
            // far on its way and come back; 0.001 is for rounding.
            Assert.InRange(board.Camera.UnitSize, CameraManager.ScalingMin / CameraManager.ScalingMax - 0.001f, 1);
        }
    }

    [Theory]
    [InlineData(false, 0.3f)]
    [InlineData(true, 0.5f)] // he is half transparent in smoke
    public void A_touch_of_the_land_fades_the_leader_and_shows_the_button_that_returns_to_him(bool isInSmoke, float seen)
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var (place, team) = (Engine.Canvas.Find<CameraManager>()!.Place, Engine.Canvas.Find<CharacterManager>()!);
        team.IsInSmoke = isInSmoke;
        // Gives the smoke time to take effect before the touch.
        Step(100);
        Tap(new Vector2(500, 700), new(508, 704), new(504, 706)); // a finger is never quite still
        Step(60);
        Assert.True(All<MainUIManager>()[0].BtnCameraReset.IsActive);
        // The camera has not moved, so the small wobble counted as a touch and not as a drag. In
        // smoke the leader stays at 0.5; the two effects are not multiplied, which would give
        // 0.15.
        Assert.Equal((place, seen), (Engine.Canvas.Find<CameraManager>()!.Place, team.Children[^1].Opacity));
    }

    /// <summary>On stage 6-1 the third square lies above the second, and an item on it; above that is a plain one.</summary>
    [Theory]
    [InlineData(2, 0, 0.5f)]
    [InlineData(2, 1, 1)]
    [InlineData(2, 2, 0.5f)] // it may lead there
    [InlineData(3, 0, 1)]
    public void The_leader_fades_only_if_he_hides_the_square_to_which_the_marked_die_leads(int square, int die, float seen)
    {
        Open(6, 1, new GlobalRandom(), square, DiceKind.Num1, DiceKind.Num2, DiceKind.Normal);
        var leader = Engine.Canvas.Find<CharacterManager>()!.Children[^1];
        // Nothing is marked yet, so a fade seen later comes from the tap on the die.
        Assert.Equal(1, leader.Opacity);
        Tap(All<DiceButton>()[die]);
        Step(60);
        Assert.Equal(seen, leader.Opacity);
        Tap(Named("Status"));
        Step(60);
        // Opening the status takes back the marking. Where the leader had not faded, the missing
        // flags are what shows it.
        Assert.Equal((1f, 0), (leader.Opacity, All<SquareNumGuide>().Length));
    }

    [Fact]
    public void When_the_marked_die_is_taken_the_camera_returns_to_the_team()
    {
        Open(1, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        var (die, team, back) = (Engine.Canvas.Find<DiceButton>()!, Engine.Canvas.Find<CharacterManager>()!, All<MainUIManager>()[0].BtnCameraReset);
        Tap(die);
        // Moves 200 pixels, far more than the wobble of a finger, so the camera really leaves the
        // team.
        Tap(new Vector2(500, 700), new(400, 700), new(300, 700));
        Step(60);
        Assert.True(back.IsActive && team.Children[^1].Opacity < 1);
        Tap(die);
        // No frame has passed since the tap: the button and the camera must be back at once,
        // before the team sets off. Only the leader's opacity may take its time, hence the steps
        // further down.
        Assert.False(back.IsActive);
        Assert.Equal(team.Position, Engine.Canvas.Find<CameraManager>()!.Place);
        Step(60);
        Assert.Equal(1, team.Children[^1].Opacity);
    }
}
