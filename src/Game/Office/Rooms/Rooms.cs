namespace Q8206.OfficeTop;

/// <summary>
/// The rooms of the company. Each level of one takes its time: the step is paid, goes on by the server's clock wherever the player is, and
/// counts when he comes to look. Until the time is known nothing begins and nothing ends.
/// </summary>
public sealed class Rooms
{
    /// <summary>The one that comes with the company.</summary>
    public const int GeneralAffairs = 1;

    readonly HomeTables _tables;
    readonly OrderedDictionary<int, Room> _byId = [];

    public Rooms(HomeTables tables)
    {
        _tables = tables;
        UpdateOpenFloorDataStore();
    }

    /// <summary>As they stand since the last change, also those that nobody knows of yet.</summary>
    public IReadOnlyList<Room> All => _byId.Values;

    public Room this[int id] => _byId[id];

    /// <summary>The tutorial's included.</summary>
    IEnumerable<MasterSugorokuWorldData> StagesOf(int world) => _tables.SugorokuWorldMaster.Values.Where(stage => stage.WorldId == world);

    bool IsWorldCleared(int world) => Unlocks.AreCleared(StagesOf(world));

    /// <summary>Whether the player may build in a room: the world that it waits for is cleared. One that waits for none is not for players.</summary>
    public bool IsReleased(Room room) => StagesOf(room.Master.OpenWorld).Any() && IsWorldCleared(room.Master.OpenWorld);

    /// <summary>Lets every room be opened whose conditions are met by now.</summary>
    void UpdateOpenFloorDataStore()
    {
        var (floors, levels) = (DataStore.Office.GetFloorDataList(), DataStore.Office.GetOfficeDataList());
        bool changed = false;
        foreach (var master in _tables.OfficeMaster.Values)
        {
            if (levels.Find(row => row.Id == master.Id) is not { } level)
                levels.Add(level = new() { Id = master.Id });
            if (floors.Find(row => row.Id == master.Id) is not { } floor)
            {
                floors.Add(floor = new() { Id = master.Id, FloorState = master.Id == GeneralAffairs ? FloorState.Open : FloorState.None });
                changed = true;
            }
            // Rooms of older companies may have had more levels.
            int top = master.FloorList.Count;
            if (level.Level > top || level.Level == top && floor.FloorState is FloorState.Progress)
            {
                (level.Level, floor.FloorState) = (top, FloorState.Open);
                changed = true;
            }
            if (floor.FloorState is FloorState.None && IsUsed(master.OpenId1) && IsUsed(master.OpenId2)
                && (master.OpenWorld <= 0 || IsWorldCleared(master.OpenWorld)))
            {
                floor.FloorState = FloorState.Possible;
                changed = true;
            }
            _byId[master.Id] = new(master, floor.FloorState, level.Level, floor.OpenTime, floor.VideoCount);
        }
        if (changed)
            Store(floors, levels);

        bool IsUsed(int id) => id <= 0 || levels.Exists(row => row.Id == id && row.Level > 0);
    }

    static void Store(List<UserFloorData> floors, List<UserOfficeData> levels) => DataStore.Together(() =>
    {
        DataStore.Office.SetFloorDataList(floors);
        DataStore.Office.SetOfficeDataList(levels);
    });

    /// <summary>Makes one commit of what becomes of a room and of its price, and looks what that opens.</summary>
    void Change(int id, Action<UserFloorData, UserOfficeData> change, Action? pay = null)
    {
        var (floors, levels) = (DataStore.Office.GetFloorDataList(), DataStore.Office.GetOfficeDataList());
        change(floors.First(row => row.Id == id), levels.First(row => row.Id == id));
        DataStore.Together(() =>
        {
            pay?.Invoke();
            Store(floors, levels);
        });
        UpdateOpenFloorDataStore();
        Announce(this[id]);
    }

    /// <summary>A finished room is announced when it is finished, and not at all when the player knows.</summary>
    static void Announce(Room room)
    {
        if (room.IsBuilding && room.Left is { } left)
            Director.I.Notice.PushExpandOffice(room.Id, left);
        else
            Director.I.Notice.DeleteExpandOffice(room.Id);
    }

    /// <summary>Pays the next level and calls the builders. False, and nothing has happened, when that cannot be.</summary>
    public bool Begin(int id)
    {
        var room = this[id];
        long money = DataStore.User.GetMoney(), now = Director.I.Time.GetNowTime();
        if (now == 0 || room.State is not (FloorState.Possible or FloorState.Open) || room.IsTop || money < room.NextStep.Cost)
            return false;
        Change(id, (floor, _) => (floor.FloorState, floor.OpenTime, floor.VideoCount) = (FloorState.Progress, now, 0),
            pay: () => DataStore.User.SetMoney(money - room.NextStep.Cost));
        return true;
    }

    /// <summary>The builders hurry, since a video has been seen.</summary>
    public void Shorten(int id)
    {
        if (this[id].TakesVideo)
            Change(id, static (floor, _) =>
            {
                floor.OpenTime -= Define.ExpandOfficeShortenTime * TimeManager.Minute;
                floor.VideoCount++;
            });
    }

    /// <summary>Sends the builders home for seals. Who has been thinking until they had left anyway pays nothing.</summary>
    /// <param name="price">As it was quoted.</param>
    /// <returns>False when there are too few seals.</returns>
    public bool Finish(int id, long price)
    {
        if (this[id] is not { IsBuilding: true, Left: { } left })
            return true;
        if (DataStore.User.GetBlackMoney() < price)
            return false;
        Change(id, (floor, _) => floor.OpenTime -= left, pay: () => DataStore.User.UseBlackMoney(price));
        return true;
    }

    /// <summary>The player looks at what has been built: from now on the new level counts.</summary>
    public void Complete(int id)
    {
        if (this[id].IsFinished)
            Change(id, (floor, room) =>
            {
                (floor.FloorState, floor.VideoCount) = (FloorState.Open, 0);
                room.Level = Math.Min(room.Level + 1, this[id].Master.FloorList.Count);
            });
    }
}
