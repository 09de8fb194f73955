using Q8206.World.Data;

namespace Q8206.World.Sugoroku;

/// <summary>Takes up the trip in the save: loads its tables and its map, and looks whether it can be played at all.</summary>
public sealed class BoardLoader(ResourceManager resource, CommonManager common)
{
    /// <returns>
    /// The trip, or why there is none. <see cref="RunRecord.State.NotLoaded"/> leaves the record as it is, and the title is the place to
    /// try again from. After <see cref="RunRecord.State.Deleted"/> the player hears of it and goes to the office, after
    /// <see cref="RunRecord.State.Renewed"/> he hears of it and the board loads once more.
    /// </returns>
    public async Task<(DataManager? Trip, RunRecord.State State)> Load()
    {
        var tables = await RunTables.Load();
        var state = tables.Missing.Count > 0 ? RunRecord.State.NotLoaded : RunRecord.Prepare(tables, common);
        if (state is not RunRecord.State.Usable)
            return (null, state);

        var (world, stage, _) = DataStore.Dispatch.GetSugorokuMap();
        await Task.WhenAll(resource.RegisterListMapRoute(world, stage), resource.RegisterListBossObjInfo(world, stage), resource.StartLoadAll());
        if (resource.GetMapRoute(world, stage) is not { Count: > 0 } routes)
            return (null, RunRecord.State.NotLoaded);
        return (new(tables, RunState.Load(), routes) { AllBossObjInfoList = resource.GetBossObjInfo(world, stage) ?? [] }, state);
    }
}
