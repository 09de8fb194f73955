using Q8206.OfficeTop;

namespace Q8206.Collection;

/// <summary>The relics of a world: which of them the company has found, and the prize for all.</summary>
public sealed class WorldRelics
{
    /// <summary>What there is to do about the prize.</summary>
    public enum GetState { NoGet, Possible, Obtained }

    readonly HashSet<int> _released = [.. from treasure in DataStore.HiddenTreasure.GetHiddenTreasureList()
                                          where treasure.IsRelease != 0
                                          select treasure.Id];
    bool _isClaimed;

    public WorldRelics(HomeTables tables, int world)
    {
        World = world;
        Prize = tables.CollectionMaster.GetValueOrDefault(world);
        Treasures = [.. tables.HiddenTreasureMaster.Values.Where(treasure => treasure.WorldId == world).OrderBy(static treasure => treasure.ItemId)];
        _isClaimed = DataStore.Collection.GetCollectionList().Exists(page => page.Id == world && page.IsGetComplete);
    }

    public int World { get; }
    public MasterCollectionData? Prize { get; }
    public IReadOnlyList<MasterHiddenTreasureData> Treasures { get; }

    public bool IsReleased(MasterHiddenTreasureData treasure) => _released.Contains(treasure.Id);

    int Released => Treasures.Count(IsReleased);

    /// <summary>The share of the relics that have been found, from 0 to 1; 0 in a world without relics.</summary>
    public float Part => Treasures.Count == 0 ? 0 : (float)Released / Treasures.Count;

    /// <summary>In whole percent, rounded down.</summary>
    public int Rate => (int)(Part * 100);

    /// <summary>A world without relics has all of them.</summary>
    public GetState State => Released < Treasures.Count ? GetState.NoGet : _isClaimed ? GetState.Obtained : GetState.Possible;

    /// <summary>Pays the prize and marks it as taken, in one commit. Answers what there is to show.</summary>
    public IReadOnlyList<Reward> Claim()
    {
        if (Prize is null || State is not GetState.Possible)
            return [];
        IReadOnlyList<Reward> paid = [];
        DataStore.Together(() =>
        {
            paid = Payment.Pay([new(Prize.ItemType, 0, Prize.Quantity)], []);
            DataStore.Collection.SetCollectionList(
                [.. DataStore.Collection.GetCollectionList().Where(page => page.Id != World), new() { Id = World, IsGetComplete = true }]);
        });
        _isClaimed = true;
        return paid;
    }
}
