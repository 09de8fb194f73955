namespace Q8206.Drawers;

/// <summary>The pieces chosen for merging: one whose rarity will be raised, and up to three like it that will be used up.</summary>
[NothingLeadsHere]
public sealed class Synthesis(Gear gear, ItemType slot)
{
    readonly List<int> _materialIds = [];

    /// <summary>0 until a piece has been chosen.</summary>
    public int OriginalId { get; private set; }
    public IReadOnlyList<int> MaterialIds => _materialIds;
    public bool IsComplete => _materialIds.Count == Gear.MaxMaterialCount;

    /// <summary>The pieces that can be touched now.</summary>
    public IEnumerable<UserEquipData> Offered
    {
        get
        {
            var pieces = gear.Of(slot).Where(static piece => piece.Rare < Gear.MaxRarity);
            return Find(OriginalId) is { } original ? pieces.Where(piece => piece.Id == OriginalId || Gear.IsLike(piece, original)) : pieces;
        }
    }

    public UserEquipData? Find(int id) => gear.Find(slot, id);

    /// <summary>
    /// Chooses or removes a piece. The first one is the one to be raised, all others are materials. Removing the first one removes all.
    /// </summary>
    public void TouchItem(int id)
    {
        if (OriginalId == 0)
            OriginalId = id;
        else if (id == OriginalId)
            Reset();
        else if (!_materialIds.Remove(id) && !IsComplete)
            _materialIds.Add(id);
    }

    public void Reset()
    {
        OriginalId = 0;
        _materialIds.Clear();
    }

    public bool Merge() => Gear.Merge(OriginalId, _materialIds.ToHashSet());
}
