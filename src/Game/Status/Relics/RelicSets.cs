namespace Q8206.OfficeTop;

/// <summary>A relic that the company owns.</summary>
/// <param name="Quantity">How many of it there are. One can be taken on a trip, the others can be sold.</param>
public sealed record Relic(MasterHiddenTreasureData Master, MasterItemData Item, int Quantity)
{
    public int Id => Master.Id;
    public int Spares => Math.Max(Quantity - 1, 0);
}

/// <summary>
/// The five sets of relics, one of which goes on the next trip. The relics of a set cost points, of which there are as many as worlds and rooms have
/// earned.
/// </summary>
public sealed class RelicSets(HomeTables tables)
{
    const int BasePoints = 10, PointsPerWorld = 2;

    /// <summary>Whether there are relics, but none in the set in use.</summary>
    public static bool AreIdle => DataStore.HiddenTreasure.GetHiddenTreasureList().Exists(static relic => relic.Quantity > 0)
        && DataStore.HiddenTreasure.GetIdList().GetValueOrDefault(DataStore.HiddenTreasure.GetIndex(), []).Count == 0;

    readonly Dictionary<int, List<int>> _sets = DataStore.HiddenTreasure.GetIdList();

    public int Index { get; private set; } = DataStore.HiddenTreasure.GetIndex();

    /// <summary>Sorted by item. The sets are stored in the same order.</summary>
    public List<Relic> Owned { get; private set; } = ReadOwned(tables);

    /// <summary>How many points the set in use costs.</summary>
    public int Points => PointsOf(Index);

    /// <summary>The names of the sets. A set whose name is missing in the save is named by its number.</summary>
    public List<string> Names { get; } =
    [
        .. DataStore.HiddenTreasure.GetNameList().Take(Define.TreasureMaxSetGroup).Concat(
            Enumerable.Range(1, Define.TreasureMaxSetGroup).Skip(DataStore.HiddenTreasure.GetNameList().Count)
                .Select(static number => string.Format(ScriptLocalization.Office.Status_PotentialSetName, number))),
    ];

    static List<Relic> ReadOwned(HomeTables tables)
    {
        var owned = DataStore.HiddenTreasure.GetHiddenTreasureList().Where(static treasure => treasure.Quantity > 0)
            .ToDictionary(treasure => treasure.Id, treasure => treasure.Quantity);
        return
        [
            .. from master in tables.HiddenTreasureMaster.Values
               where owned.ContainsKey(master.Id) && tables.ItemMaster.ContainsKey(master.ItemId)
               orderby master.ItemId
               select new Relic(master, tables.ItemMaster[master.ItemId], owned[master.Id]),
        ];
    }

    public int MaxPoints
    {
        get
        {
            int cleared = DataStore.World.GetWorldProgressList().Count(static row => row is { StageId: Define.LastStage, ClearCount: > 0 });
            return Math.Clamp(BasePoints + PointsPerWorld * cleared + new EmployeeStatus(tables).RoomPercent(SpecialStatus.MaxTpUp), 0, Define.MaxTp);
        }
    }

    /// <summary>How many points a set costs. Relics that the company does not own any more are included.</summary>
    public int PointsOf(int set) =>
        (_sets.GetValueOrDefault(set) ?? []).Sum(id => tables.HiddenTreasureMaster.GetValueOrDefault(id)?.TreasurePoint ?? 0);

    public bool Contains(int id) => _sets.GetValueOrDefault(Index)?.Contains(id) ?? false;

    /// <summary>Adds a relic to the set in use, or removes it. False, and nothing is written, when there are not enough points for it.</summary>
    public bool Change(Relic relic)
    {
        var chosen = _sets.GetValueOrDefault(Index) ?? [];
        int taken = Owned.Where(one => chosen.Contains(one.Id)).Sum(one => one.Master.TreasurePoint); // those no longer owned leave the set now
        if (!chosen.Contains(relic.Id) && taken + relic.Master.TreasurePoint > MaxPoints)
            return false;
        Write(one => one.Id == relic.Id ? !chosen.Contains(one.Id) : chosen.Contains(one.Id));
        return true;
    }

    public void Clear() => Write(static _ => false);

    void Write(Func<Relic, bool> isChosen)
    {
        _sets[Index] = [.. Owned.Where(isChosen).Select(relic => relic.Id)];
        DataStore.HiddenTreasure.SetIdList(_sets);
    }

    public void Use(int set)
    {
        Index = set;
        DataStore.HiddenTreasure.SetIndex(set);
    }

    public void Rename(int set, string name)
    {
        Names[set] = name;
        DataStore.HiddenTreasure.SetNameList(Names);
    }

    public long SparesValue => Owned.Sum(static relic => (long)relic.Item.SaleValue * relic.Spares);

    /// <summary>Sells all but one of each; the relics go and the money comes in one commit.</summary>
    public void SellSpares()
    {
        long money = DataStore.User.GetMoney() + SparesValue;
        var owned = DataStore.HiddenTreasure.GetHiddenTreasureList();
        foreach (var treasure in owned.Where(treasure => Owned.Exists(relic => relic.Id == treasure.Id)))
            treasure.Quantity = Math.Min(treasure.Quantity, 1);
        DataStore.Together(() =>
        {
            DataStore.HiddenTreasure.SetHiddenTreasureList(owned);
            DataStore.User.SetMoney(money);
        });
        Owned = ReadOwned(tables);
    }
}
