namespace Q8206.OfficeTop;

/// <summary>
/// The rooms of the company. A new level of a room is paid first, and then takes its time by the server's clock, wherever the player is. It counts
/// from the moment when he looks at the finished room. Until the time is known nothing can begin or end.
/// </summary>
public sealed class Rooms
{
    /// <summary>The room that every company has from the beginning.</summary>
    public const int GeneralAffairs = 1;

    readonly HomeTables _tables;
    readonly OrderedDictionary<int, Room> _byId = [];

    public Rooms(HomeTables tables)
    {
        _tables = tables;
        UpdateOpenFloorDataStore();
    }

    /// <summary>All rooms as they were after the last change, also those that are still locked.</summary>
    public IReadOnlyList<Room> All => _byId.Values;

    public Room this[int id] => _byId[id];

    /// <summary>The stages of a world, including the tutorial's.</summary>
    IEnumerable<MasterSugorokuWorldData> StagesOf(int world) => _tables.SugorokuWorldMaster.Values.Where(stage => stage.WorldId == world);

    bool IsWorldCleared(int world) => Unlocks.AreCleared(StagesOf(world));

    /// <summary>
    /// Whether the player may build in a room, which requires that a world has been cleared. Rooms without such a world cannot be built.
    /// </summary>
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

    /// <summary>Stores a change of a room together with its payment, and then opens the rooms that have become possible by it.</summary>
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

    /// <summary>Schedules the notice for the time when a room will be finished, or removes it when nothing is being built.</summary>
    static void Announce(Room room)
    {
        if (room.IsBuilding && room.Left is { } left)
            Director.I.Notice.PushExpandOffice(room.Id, left);
        else
            Director.I.Notice.DeleteExpandOffice(room.Id);
    }

    /// <summary>Pays the next level and starts building. False, and nothing has happened, when that is not possible.</summary>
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

    /// <summary>Shortens the building time, since the player has watched a video.</summary>
    public void Shorten(int id)
    {
        if (this[id].TakesVideo)
            Change(id, static (floor, _) =>
            {
                floor.OpenTime -= Define.ExpandOfficeShortenTime * TimeManager.Minute;
                floor.VideoCount++;
            });
    }

    /// <summary>Ends the building at once, for seals. If it has ended by itself since the player saw the price, he pays nothing.</summary>
    /// <param name="price">The price that the player was shown. If fewer minutes are left by now, he pays for these.</param>
    /// <returns>False when there are too few seals.</returns>
    public bool Finish(int id, long price)
    {
        if (this[id] is not { IsBuilding: true, Left: { } left } room)
            return true;
        price = Math.Min(price, room.SealPrice);
        if (DataStore.User.GetBlackMoney() < price)
            return false;
        Change(id, (floor, _) => floor.OpenTime -= left, pay: () => DataStore.User.UseBlackMoney(price));
        return true;
    }

    /// <summary>The player has looked at the finished room: from now on its new level counts.</summary>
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
