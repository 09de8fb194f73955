namespace Q8206.OfficeTop;

/// <summary>A relic that the company owns.</summary>
/// <param name="Quantity">One goes along; the others can be sold.</param>
public sealed record Relic(MasterHiddenTreasureData Master, MasterItemData Item, int Quantity)
{
    public int Id => Master.Id;
    public int Spares => Math.Max(Quantity - 1, 0);
}

/// <summary>The five sets in which relics travel. The points of a set's relics may not exceed what worlds and rooms have earned.</summary>
public sealed class RelicSets(HomeTables tables)
{
    const int BasePoints = 10, PointsPerWorld = 2;

    /// <summary>The company has some, and none goes along.</summary>
    public static bool AreIdle => DataStore.HiddenTreasure.GetHiddenTreasureList().Exists(static relic => relic.Quantity > 0)
        && DataStore.HiddenTreasure.GetIdList().GetValueOrDefault(DataStore.HiddenTreasure.GetIndex(), []).Count == 0;

    readonly Dictionary<int, List<int>> _sets = DataStore.HiddenTreasure.GetIdList();

    public int Index { get; private set; } = DataStore.HiddenTreasure.GetIndex();

    /// <summary>By item, in which order sets are stored, too.</summary>
    public List<Relic> Owned { get; private set; } = ReadOwned(tables);

    /// <summary>Of the set in use.</summary>
    public int Points => PointsOf(Index);

    /// <summary>A name for each set. Lost ones get their number back.</summary>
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

    /// <summary>Also what the company does not own any more takes its points.</summary>
    public int PointsOf(int set) =>
        (_sets.GetValueOrDefault(set) ?? []).Sum(id => tables.HiddenTreasureMaster.GetValueOrDefault(id)?.TreasurePoint ?? 0);

    public bool Contains(int id) => _sets.GetValueOrDefault(Index)?.Contains(id) ?? false;

    /// <summary>Takes a relic along, or leaves it at home. False, and nothing is written, when there are not enough points for it.</summary>
    public bool Change(Relic relic)
    {
        var chosen = _sets.GetValueOrDefault(Index) ?? [];
        int taken = Owned.Where(one => chosen.Contains(one.Id)).Sum(one => one.Master.TreasurePoint); // the others leave the set now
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
