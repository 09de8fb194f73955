namespace Q8206.Util;

/// <summary>
/// Repairs the start times in the save (of stamina, building work and the like) after the server's clock was wrong. If it was ahead, the save may
/// hold start times that lie in the future, and the player would wait for years. As soon as the time is known, they are set to now. Passes are
/// left alone: if it is today's clock that is wrong, the player would lose time that he has paid for; see <see cref="PassCountdown"/>.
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
