using Q8206.OfficeTop;
using Q8206.World.Data;

namespace Q8206.World.UI;

/// <summary>What would have helped a beaten team, is open already and was not used.</summary>
static class IdleThings
{
    /// <summary>Norma's words about the first of them; null when everything was of use.</summary>
    public static string? Tell(RunState trip) =>
        trip.WereSkillsReady ? ScreenWord.Result.IdleSkills
        : trip.Employees.Values.Any(Personnel.LacksWorker) ? ScreenWord.Result.IdleWorkers
        : RelicSets.AreIdle ? ScreenWord.Result.IdleRelics
        : Talents.AreIdle ? ScreenWord.Result.IdleTalents
        : AreRoomsIdle ? ScreenWord.Result.IdleRooms
        : null;

    static bool AreRoomsIdle => DataStore.Office.GetFloorDataList() is var rooms
        && rooms.Exists(static room => room.FloorState is FloorState.Possible)
        && !rooms.Exists(static room => room.FloorState is FloorState.Progress);
}
