/*
 * Runs the office staff frame by frame on the real map and tables. Open must come first in a test
 * that uses _places and _staff: it loads the data, builds both and seats people through
 * UpdateFloors. After that a test calls Step for each frame and looks at actions, seats and the
 * flags of the furniture. Sixty frames stand for one second.
 */
using Q8206.DebugUtil;
using Q8206.OfficeTop;

namespace Game.Tests.Office;

/// <summary>A day of the staff, on the game's own map and tables, without a window.</summary>
public class StaffTests() : GameTest(BakedAssets())
{
    static readonly int[] AllFloors = [1, 2, 3, 4, 5, 6];

    static Assets BakedAssets()
    {
        // Climbs from the folder of the test binaries to the one with the solution, which holds
        // the assets. Outside that tree the climb ends in an exception, as Path.Combine takes no
        // null.
        var folder = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(folder, "Brindlemoor.slnx")))
            folder = Path.GetDirectoryName(folder)!;
        return new(new NullGraphics(), Path.Combine(folder, "assets"));
    }

    OfficePlaces _places = null!;
    OfficeCharacterManager _staff = null!;

    /// <summary>Hires employees, and gives them desks in some rooms.</summary>
    void Open(int employees, OfficePattern pattern, params int[] floors)
    {
        // Seeded before the staff exists, so that what is drawn from Chance repeats from run to
        // run.
        Chance.Seed(7);
        DataStore.Character.SetCharacterList(
            Enumerable.Range(1, employees).Select(id => new UserCharacterData { Id = id, Level = 1, CareerCount = 1 }));
        var map = Engine.Assets.Load<string>(OfficeMap.Address);
        Wait(Task.WhenAll(map, HomeTables.Load(Engine.Canvas)));
        _places = new(OfficeMap.Read(map.Result!));
        _staff = Engine.Canvas.Add(new Stage.World()).Add(new OfficeCharacterManager(_places));
        Wait(_staff.LoadAnimation());
        // The floors are passed twice: as rooms in use with their pattern, and as rooms opened for
        // new people.
        _staff.UpdateFloors(floors.ToDictionary(floor => floor, _ => pattern), floors);
    }

    void Wait(Task task)
    {
        // Keeps the frames going while waiting, since a load may need them to finish; blocking on
        // the task could then hang.
        while (!task.IsCompleted)
        {
            Thread.Sleep(1);
            Step();
        }
        // Throws the task's own exception instead of an AggregateException, so a failed load shows
        // its cause.
        task.GetAwaiter().GetResult();
    }

    [Fact]
    public void Desks_go_to_those_employed_first_and_the_chief_has_his_own()
    {
        Open(5, OfficePattern.Cheap, 1);
        // The cheap room 1 has three ordinary desks, so 4 and 5 wait until room 2 is opened for
        // new people.
        Assert.Equal([1, 2, 3, Define.SectionChiefCharacterId], _staff.OfficeCharacters.Select(one => one.CharacterId));
        Assert.All(_staff.OfficeCharacters, one => Assert.Equal((OfficeAction.Working, true), (one.CurrentAction, one.SeatObject.IsHidden)));

        var floors = new Dictionary<int, OfficePattern> { [1] = OfficePattern.Cheap, [2] = OfficePattern.Cheap };
        _staff.UpdateFloors(floors); // the room is in use, but not opened for new people yet
        Assert.Equal(4, _staff.OfficeCharacters.Count);
        _staff.UpdateFloors(floors, 2);
        Assert.Equal([4, 5], _staff.OfficeCharacters.Where(one => one.SeatObject.FloorId == 2).Select(one => one.CharacterId));
    }

    [Fact]
    public void Somebody_whom_the_tables_do_not_know_takes_no_desk()
    {
        Open(1, OfficePattern.Cheap);
        // The unknown 99 stands first in the list: if he were not skipped, he would come before 1
        // when desks are given out.
        DataStore.Character.SetCharacterList([new() { Id = 99, Level = 1, CareerCount = 1 }, new() { Id = 1, Level = 1, CareerCount = 1 }]);
        _staff.UpdateFloors(new Dictionary<int, OfficePattern> { [1] = OfficePattern.Cheap }, 1);
        Assert.Equal([1, Define.SectionChiefCharacterId], _staff.OfficeCharacters.Select(one => one.CharacterId).Order());
    }

    [Fact]
    public void Of_two_desks_the_chief_has_the_one_with_the_higher_number_whether_its_room_is_in_use_or_not()
    {
        FloorPlan Room(int id, int desk) => new(id, default, default,
            [new([], [new(OfficeObjectType.SectionChief, desk, OfficeDirection.LowerLeft, default, -1)], new(0, 0, ["."]))]);
        var places = new OfficePlaces(new([Room(1, 2), Room(2, 5)], []));
        places.Update(new Dictionary<int, OfficePattern> { [1] = OfficePattern.Cheap });
        // Desk 5 wins although its room 2 is not in use; desk 2 in room 1 is the one that gets
        // hidden.
        Assert.Equal(5, Assert.Single(places[OfficeObjectType.SectionChief]).Id);
        Assert.Equal([true, false], new[] { 1, 2 }.Select(room => places.In(room, OfficePattern.Cheap)[0].IsHidden));
    }

    [Fact]
    public void Nobody_leaves_a_desk_while_the_habits_rest()
    {
        Open(3, OfficePattern.Cheap, 1);
        // A tuple is evaluated from left to right, so the rest is measured first and the habits
        // start afterwards, with the same staff. Each call covers one minute.
        Assert.Equal((0, true), (Moves(() => _staff.StopManageAnimation()), Moves(() => _staff.StartManageAnimation()) > 0));

        int Moves(Action first)
        {
            first();
            int moves = 0;
            for (int i = 0; i < 60 * 60; i++)
            {
                Step();
                moves += _staff.OfficeCharacters.Count(one => one.CurrentAction is not OfficeAction.Working);
            }
            return moves;
        }
    }

    [Theory]
    [InlineData(OfficePattern.Cheap, 1)]
    [InlineData(OfficePattern.Gorgeous, 10)]
    public void In_ten_minutes_people_do_everything_and_nobody_gets_stuck(OfficePattern pattern, int speed)
    {
        Open(20, pattern, AllFloors);
        Time.Speed = speed;
        HashSet<OfficeAction> seen = [];
        // Keeps where and when each one last moved, for the check on jumps and the one on standing
        // still.
        var since = _staff.OfficeCharacters.ToDictionary(one => one, one => (At: one.Position, Time.Now));
        // Speed 10 needs a tenth of the frames, 3600 instead of 36,000, for the same ten minutes.
        for (int frame = 0; frame < 60 * 600 / speed; frame++)
        {
            Step();
            foreach (var one in _staff.OfficeCharacters)
            {
                seen.Add(one.CurrentAction);
                if (one.CurrentAction is not OfficeAction.ToOffice) // he may come in through another door than he left by
                    Assert.True(Vector2.Distance(since[one].At, one.Position) < 0.35f, $"{one} jumps while {one.CurrentAction}");
                // Working, dozing and doing nothing renew the time as well, so the limit of 30
                // applies to the other actions alone.
                if (since[one].At != one.Position || one.CurrentAction is OfficeAction.Working or OfficeAction.Doze or OfficeAction.None)
                    since[one] = (one.Position, Time.Now);
                Assert.True(Time.Now - since[one].Now < 30, $"{one} stands still while {one.CurrentAction}");
            }
            var used = AllKinds().Count(thing => thing.IsUse);
            // A thing in use needs somebody who rests, buys or does something special; a higher
            // count means that one was not given back.
            Assert.InRange(used, 0, _staff.OfficeCharacters.Count(one => one.CurrentAction is OfficeAction.Rest or OfficeAction.Vending
                or OfficeAction.Special));
        }
        // Fails if an action was not seen even once, so the ten minutes must be long enough for
        // the rare ones too.
        Assert.Equal(Enum.GetValues<OfficeAction>(), seen.Order());
        Assert.Equal(OfficeAction.Working, _staff.Chief!.CurrentAction);
    }

    IEnumerable<OfficeObject> AllKinds() => Enum.GetValues<OfficeObjectType>().SelectMany(type => _places[type]);

    [Fact]
    public void An_employee_hops_visibly_even_after_a_very_quick_tap()
    {
        Open(1, OfficePattern.Cheap, 1);
        var one = _staff.OfficeCharacters[0];
        var office = (Stage.World)_staff.Parent!;
        (office.Size, office.Camera.Position) = (Engine.Canvas.Size, one.Position);
        Step();
        Tap(office.ToCanvas(one.Find<TouchArea>()!.WorldPosition));
        float highest = 0, largest = 0;
        for (int frame = 0; frame < 20; frame++)
        {
            Step();
            (highest, largest) = (Math.Max(highest, one.Children[0].Y), Math.Max(largest, one.Scale.X));
        }
        // Peaks are collected over the 20 frames because the hop is over by the end, when height
        // and scale must be back at 0 and 1.
        Assert.True(highest > 0.15f && largest > 1.14f, $"{highest} high, {largest} large");
        Assert.Equal((0, 1), (one.Children[0].Y, one.Scale.X));
    }

    [Fact]
    public void New_furniture_calls_everybody_back_and_frees_what_they_used()
    {
        Open(20, OfficePattern.Cheap, AllFloors);
        var (sofa, machine) = (_places[OfficeObjectType.RestArea][0], _places[OfficeObjectType.Vending][0]);
        // Both sit outside floor 1, the one that gets new furniture, so they must come back
        // although the pattern of their own rooms stays the same.
        var away = _staff.OfficeCharacters.Where(one => one.SeatObject.FloorId > 1).Take(2).ToArray();
        away[1].Begin(OfficeAction.Rest, sofa);
        away[0].Begin(OfficeAction.Vending, machine);
        for (int frame = 0; frame < 60 * 60 && !machine.IsHidden; frame++)
            Step();
        Assert.True(machine is { IsUse: true, IsHidden: true } && sofa.IsUse);

        var patterns = AllFloors.ToDictionary(floor => floor, floor => floor == 1 ? OfficePattern.Normal : OfficePattern.Cheap);
        _staff.UpdateFloors(patterns);
        Assert.False(machine.IsUse || machine.IsHidden || sofa.IsUse);
        Assert.All(_staff.OfficeCharacters, one => Assert.Equal((OfficeAction.Working, patterns[one.SeatObject.FloorId], one.SeatObject.Place),
            (one.CurrentAction, one.SeatObject.Pattern, one.Position)));
        // 20 employees and the chief make 21: nobody shares a seat.
        Assert.Equal(21, _staff.OfficeCharacters.Select(one => one.SeatObject).Distinct().Count());
    }

    [Fact]
    public void Two_quick_taps_on_the_chief_count_as_one()
    {
        Open(1, OfficePattern.Cheap, 1);
        int wishes = 0;
        _staff.OpenOfflineRewardCallback = () => wishes++;
        var office = (Stage.World)_staff.Parent!;
        office.Fill();
        Step();
        var chief = office.ToCanvas(_staff.Chief!.Find<TouchArea>()!.WorldPosition);
        for (int i = 0; i < 2; i++)
            Tap(chief);
        Step(20);
        Assert.Equal(1, wishes);
    }

    [Fact]
    public void The_preview_goes_round_the_whole_staff()
    {
        Open(1, OfficePattern.Cheap, 1);
        var rows = DataStore.Character.GetOfficeAnimationMaster().ToLookup(static row => row.Id);
        // 1 leads to 2 and so on up to 21, which leads back to 1.
        Assert.Equal([.. Enumerable.Range(2, 20), 1], Enumerable.Range(1, 21).Select(id => OfficeTestManager.After(id, rows)));
        Assert.Equal(37, OfficeTestManager.Places.Count);
    }
}
