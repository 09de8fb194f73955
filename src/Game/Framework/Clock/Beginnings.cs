namespace Q8206.Util;

/// <summary>
/// The times from which the save counts what the player waits for. While the server's clock ran ahead, some were written that are yet to come;
/// waiting for them could take years. So whatever begins in the future begins now, as soon as somebody knows when that is. A pass is no such
/// thing: it may be now that the clock is wrong, and whoever paid for a day would lose it; see <see cref="PassCountdown"/>.
/// </summary>
static class Beginnings
{
    static readonly (Func<long> Get, Action<long> Set)[] Single =
    [
        (DataStore.User.GetStaminaTime, DataStore.User.SetStaminaTime),
        (DataStore.User.GetStaminaVideoTime, DataStore.User.SetStaminaVideoTime),
        (DataStore.User.GetVideoBonusBcTime, DataStore.User.SetVideoBonusBcTime),
        (DataStore.User.GetVideoBonusPpTime, DataStore.User.SetVideoBonusPpTime),
        (DataStore.User.GetOfflineTime, DataStore.User.SetOfflineTime),
    ];

    public static void Mend(long now)
    {
        var late = Array.FindAll(Single, time => time.Get() > now);
        var floors = DataStore.Office.GetFloorDataList();
        var lateFloors = floors.FindAll(floor => floor.OpenTime > now);
        if (late.Length + lateFloors.Count == 0)
            return;
        lateFloors.ForEach(floor => floor.OpenTime = now);
        DataStore.Together(() =>
        {
            foreach (var time in late)
                time.Set(now);
            if (lateFloors.Count > 0)
                DataStore.Office.SetFloorDataList(floors);
        });
    }
}
