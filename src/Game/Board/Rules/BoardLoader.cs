using Q8206.World.Data;

namespace Q8206.World.Sugoroku;

/// <summary>Takes up the trip in the save.</summary>
public static class BoardLoader
{
    /// <summary>Loads its tables and its map, and throws where nobody could play it. Its record stays as it is.</summary>
    public static async Task<DataManager> Load(ResourceManager resource)
    {
        var tables = await RunTables.Load();
        RunRecord.Prepare(tables);
        var (world, stage, _) = DataStore.Dispatch.GetSugorokuMap();
        await Task.WhenAll(resource.RegisterListMapRoute(world, stage), resource.RegisterListBossObjInfo(world, stage), resource.StartLoadAll());
        if (resource.GetMapRoute(world, stage) is not { Count: > 0 } routes)
            throw new FileNotFoundException($"There is no map of stage {world}-{stage}");
        return new(tables, RunState.Load(), routes) { AllBossObjInfoList = resource.GetBossObjInfo(world, stage) ?? [] };
    }
}
