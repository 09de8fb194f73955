using Q8206.Data;
using Q8206.Util;
using Q8206.World.Data;

namespace Q8206.World.Sugoroku;

/// <summary>Takes up the trip in the save: loads its tables and its map, and looks whether it can be played at all.</summary>
/// <param name="completed">The trip is ready.</param>
/// <param name="failed">
/// It is not. <see cref="RunRecord.State.NotLoaded"/> leaves the trip as it is, and the title is the place to try again from.
/// After <see cref="RunRecord.State.Deleted"/> the player hears of it and goes to the office, after
/// <see cref="RunRecord.State.Renewed"/> he hears of it and the board loads once more.
/// </param>
public sealed class BoardLoader(ResourceManager resource, CommonManager common, Action<DataManager> completed, Action<RunRecord.State> failed)
{
    public void Load()
    {
        RunTables.Register();
        resource.SetCompletedAll(PrepareRecord);
        resource.StartLoadAll();
    }

    private void PrepareRecord()
    {
        var tables = new RunTables();
        var state = tables.Missing.Count > 0 ? RunRecord.State.NotLoaded : RunRecord.Prepare(tables, common);
        if (state is not RunRecord.State.Usable)
        {
            failed(state);
            return;
        }
        var (world, stage, _) = DataStore.Dispatch.GetSugorokuMap();
        resource.RegisterListMapRoute(world, stage);
        resource.RegisterListBossObjInfo(world, stage);
        resource.SetCompletedAll(() => TakeMap(tables, world, stage));
        resource.StartLoadAll();
    }

    private void TakeMap(RunTables tables, int world, int stage)
    {
        if (resource.GetMapRoute(world, stage) is { Count: > 0 } routes)
            completed(new(tables, routes) { AllBossObjInfoList = resource.GetBossObjInfo(world, stage) ?? [] });
        else
            failed(RunRecord.State.NotLoaded);
    }
}
