/*
 * Drives the locker row, single lockers and the team pager through the engine frame by frame, and
 * checks team selection and first-clear pay on the data store. The finger tests share Drag, which
 * presses, moves and lifts one finger and then lets the motion end. A row gets its lockers from
 * Init before anything moves it, and results are read from the nodes, the store or the collected
 * sounds.
 */
using Q8206.Locker;
using Q8206.OfficeTop;

namespace Game.Tests.Office;

/// <summary>Rows and pages that follow a finger. Distances are in pixels of a screen that is 1080 wide.</summary>
public class LockerTests : GameTest
{
    static readonly Vector2 Start = new(320, 500);

    readonly List<SeDefine> _sounds = [];

    public LockerTests() => Director.Sound.Played += _sounds.Add;

    /// <param name="way">How far the finger moves to the right in each frame.</param>
    /// <param name="reports">How many positions the mouse reports in a frame.</param>
    void Drag(int reports, params int[] way)
    {
        float pixels = Engine.Canvas.PixelsPerUnit;
        var at = Start;
        Engine.Step([new(InputKind.PointerDown, at * pixels)]);
        foreach (int part in way)
        {
            var from = at;
            // The canvas counts 640 units across where the screen has 1080 pixels, so 27 pixels
            // become 16 units.
            at.X += part * 640f / 1080;
            // The reports split the frame's way evenly and the last one ends exactly at the new
            // place. So 1 and 17 reports describe the same drag and must give the same result.
            Engine.Step([.. Enumerable.Range(1, reports).Select(i =>
                new InputEvent(InputKind.PointerMove, Vector2.Lerp(from, at, (float)i / reports) * pixels))]);
        }
        Engine.Step([new(InputKind.PointerUp, at * pixels)]);
        // Frames without input let the row or page come to rest before the caller looks.
        for (int i = 0; i < 60; i++)
            Engine.Step();
    }

    [Theory]
    [InlineData(-25, 1, 0)]
    [InlineData(-30, 1, 1)]
    [InlineData(-30, 17, 1)]
    [InlineData(-90, 1, 3)]
    [InlineData(-90, 17, 3)]
    [InlineData(90, 1, 0)]
    public void Each_full_measure_of_a_drag_sends_the_lockers_on_by_one(int way, int reports, int lockers)
    {
        int begun = 0, ended = 0;
        var row = Engine.Canvas.Add(new MoveLockerScroll(Engine.Canvas.Add(new MoveLockerBackGround()))
        {
            Bounds = new(0, 222, 640, 868), StartMoveCallback = () => begun++, EndMoveCallback = () => ended++,
        });
        row.Init(Enumerable.Range(1, 6).Select(world => new LockerItem(world, "ui/icon/lock")));

        // Ten equal frames: 25 pixels make 250 and turn nothing, 30 make 300 and turn one locker,
        // 90 make 900 and turn three. To the right nothing lies before the first locker, so the
        // index stays 0.
        Drag(reports, [.. Enumerable.Repeat(way, 10)]);

        Assert.Equal(lockers, row.Index);
        Assert.Equal(lockers, _sounds.Count(sound => sound is SeDefine.ChangeLocker));
        // The callbacks enclose the movement as a whole, so three lockers still give one start and
        // one end.
        Assert.Equal((Math.Min(lockers, 1), Math.Min(lockers, 1)), (begun, ended));
    }

    [Fact]
    public void An_empty_row_stands_still_and_shows_no_world()
    {
        var row = Engine.Canvas.Add(new MoveLockerScroll(Engine.Canvas.Add(new MoveLockerBackGround())) { Bounds = new(0, 222, 640, 868) });
        row.Init([]);
        row.SetLockerIndex(1);
        row.MoveNextLocker(1);
        Drag(1, -300, -300);
        Assert.Equal((0, 0, false), (row.CurrentId, row.Index, row.IsMove));
    }

    [Fact]
    public void A_jump_ends_the_step_that_still_runs()
    {
        var row = Engine.Canvas.Add(new MoveLockerScroll(Engine.Canvas.Add(new MoveLockerBackGround())));
        row.Init(Enumerable.Range(1, 6).Select(world => new LockerItem(world, "ui/icon/lock")));
        row.MoveNextLocker(1);
        Engine.Step();
        // The step to index 1 has run for just one frame here. If it went on after the jump, it
        // would carry the row away from 4.
        row.SetLockerIndex(4);
        for (int i = 0; i < 30; i++)
            Engine.Step();
        Assert.Equal((4, 5, false), (row.Index, row.Current.WorldId, row.IsMove));
    }

    [Fact]
    public void All_that_a_fast_row_will_pass_begins_to_load_at_once_and_the_rest_is_let_go_behind_it()
    {
        var row = Engine.Canvas.Add(new MoveLockerScroll(Engine.Canvas.Add(new MoveLockerBackGround())));
        row.Init(Enumerable.Range(1, 10).Select(world => new LockerItem(world, "ui/icon/lock")));
        int[] Near() => [.. row.Lockers.Where(locker => locker.IsNear).Select(locker => locker.WorldId)];
        row.SetLockerIndex(0);
        Assert.Equal([1, 2, 3], Near());
        row.MoveNextLocker(5);
        // The goal is index 5, world 6, with two neighbours on each side: 4 to 8. Until the row
        // has moved, 1 to 3 stay near as well.
        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8], Near());
        Step(30);
        Assert.Equal([4, 5, 6, 7, 8], Near());
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void A_locked_locker_never_opens(bool isLocked, int opened)
    {
        var locker = Engine.Canvas.Add(new LockerItem(2, "ui/icon/lock") { IsLock = isLocked });
        locker.OpenDoor();
        Step(90);
        Assert.Equal(opened, _sounds.Count(sound => sound is SeDefine.OpenLocker));
    }

    [Theory]
    [InlineData(60, 3)]
    [InlineData(50, 0)]
    [InlineData(-60, 1)]
    public void A_flick_turns_one_page_and_the_team_in_view_is_remembered(int way, int team)
    {
        var pager = Engine.Canvas.Add(new TeamPager(isViewMinusIcon: false));
        pager.UpdateGroup(new(BakedBoards.Home));
        // With the first 20 pixels the ways add up to 200, 170 and -160. A flick to the right from
        // page 0 leads to 3, so the pages go round.
        Drag(1, 20, way, way, way);
        Assert.Equal((team, team), (pager.Index, DataStore.Character.GetDeckIndex()));
    }

    [Fact]
    public void The_best_against_a_race_come_first_and_then_the_highest_levels()
    {
        var tables = BakedBoards.Home;
        var best = tables.WorkerMaster.Values.Where(worker => worker.Status is SpecialStatus.SlimeUp).DistinctBy(worker => worker.Value)
            .OrderByDescending(worker => worker.Value).Take(2).ToArray();
        int[] others = [.. tables.CharacterProfileMaster.Keys.Except(best.Select(worker => worker.EmployeeId)).Order().Take(4)];
        // Everyone is handed over in reverse, so the expected order can't come from the list
        // itself. The two best have level 1 and must win by their effect. Of the others level 12
        // comes first, the two with level 9 follow by id, and level 1 finds no place.
        DataStore.Character.SetCharacterList(
        [
            .. best.Reverse().Select(worker => new UserCharacterData
            {
                Id = worker.EmployeeId, Level = 1, CareerCount = 1, WorkerIds = [worker.WorkerId],
            }),
            .. others.Zip([1, 9, 12, 9], (id, level) => new UserCharacterData { Id = id, Level = level, CareerCount = 1 }).Reverse(),
        ]);

        DataStore.Scenario.SetTutorial(TutorialState.End);

        new Teams(tables).UpdateAutoSelect(2, AutoSelect.Slime);

        Assert.Equal([.. best.Select(worker => worker.EmployeeId), others[2], others[1], others[3]], DataStore.Character.GetDeck()[2]);
    }

    [Fact]
    public void A_first_clear_pays_once()
    {
        var stage = BakedBoards.Home.SugorokuWorldMaster[(1, 1)];
        DataStore.World.SetWorldProgressList([new(1, 1)]);
        Assert.False(FirstClear.Claim(stage));
        DataStore.World.SetWorldProgressList([new(1, 1) { ClearCount = 1 }]);
        Assert.True(FirstClear.IsWaiting(1) && FirstClear.Claim(stage));
        // Both halves must be false, so Claim is really called a second time and the amount below
        // proves that it paid once.
        Assert.False(FirstClear.IsWaiting(1) || FirstClear.Claim(stage));
        Assert.Equal(stage.BlackCoinAmount, DataStore.User.GetBlackMoney());
    }
}
