namespace Q8206.World.Data;

/// <summary>
/// The state of a trip while the board or a battle plays it. It is made from the save and the tables when the scene loads;
/// what changes waits in memory and reaches the save at the scene's save points, each of which is one commit.
/// </summary>
public abstract partial class DataBase
{
    readonly SortedSet<SaveKind> _pending = [];

    protected DataBase(RunTables tables, RunState state)
    {
        (Tables, State) = (tables, state);
        SugorokuWorldMaster = tables.SugorokuWorldMaster[(WorldId, StageId)];
        foreach (var unknown in BuffSave.Keys.Where(id => !tables.BuffMaster.ContainsKey(id)).ToList())
            BuffSave.Remove(unknown);
        ReadTeam();
    }

    /// <summary>The state of the trip. Changes are made here first, and reach the save with <see cref="SaveProcess"/>.</summary>
    public RunState State { get; }
    public RunTables Tables { get; }
    public int WorldId => State.WorldId;
    public int StageId => State.StageId;
    /// <summary>The sheet of stage names lacks the tutorial's stage, which has a text of its own.</summary>
    public string StageName => Localization.GetText(LocalizeSheet.StageName, WorldId, StageId) ?? ScreenWord.Board.FirstStage;
    public BgmDefine FieldBgm => State.FieldBgm;
    public MasterSugorokuWorldData SugorokuWorldMaster { get; }
    /// <inheritdoc cref="MasterSugorokuWorldData.BaseGold"/>
    public int BaseGoldAmount => SugorokuWorldMaster.BaseGold;
    /// <summary>The hidden treasures that the team wears.</summary>
    public IReadOnlySet<int> HiddenTreasureSaveList => State.HiddenTreasures;

    public long Gold => State.Gold;
    public int ContinueCount => State.ContinueCount;
    public Dictionary<int, UserItemData> ItemSave => State.Items;
    public Dictionary<int, UserTreasureData> TreasureSave => State.Treasures;
    /// <summary>What the company expects of the trip; <see cref="RunTables.MissionMaster"/> tells the reward.</summary>
    public IReadOnlyDictionary<int, UserMissionData> MissionSave => State.Missions;
    /// <summary>The fight that the board asks for, and its result.</summary>
    public UserBattleData BattleData => State.BattleData;

    /// <summary>The values of the team, its buffs or its gold have changed.</summary>
    public event Action? Changed;

    public bool IsTutorial() => State.IsTutorial;

    public bool IsEquippedHiddenTreasure(HiddenTreasureEvent treasure) => HiddenTreasureSaveList.Contains((int)treasure);

    /// <summary>How much of what it does a relic does, as a share; 0 when nobody wears it.</summary>
    public float ShareOf(HiddenTreasureEvent relic) =>
        IsEquippedHiddenTreasure(relic) ? Tables.HiddenTreasureMaster.GetValueOrDefault((int)relic)?.Share ?? 0 : 0;

    /// <summary>Adds or takes gold; it stays within what anybody can own.</summary>
    public void AddGold(long value)
    {
        State.Gold = Math.Clamp(Gold + value, 0, Define.MaxMoney);
        Queue(SaveKind.Gold);
    }

    /// <summary>Whether this is a relic that the company does not own yet.</summary>
    public bool IsNewRelic(MasterItemData item) =>
        Tables.HiddenTreasureMaster.Values.Any(relic => relic.ItemId == item.Id && !State.OwnedTreasures.Contains(relic.Id));

    /// <summary>A relic of this world, whether the company owns it or not; rare ones come seldom. Null when the tables have none.</summary>
    public MasterItemData? DrawRelic(IRandom random) => random.Draw(
        [.. Tables.HiddenTreasureMaster.Values.Where(relic => relic.WorldId == WorldId)
            .Select(relic => Tables.ItemMaster.GetValueOrDefault(relic.ItemId)).OfType<MasterItemData>()],
        static item => Define.HiddenTreasureRarityRate.ElementAtOrDefault(item.Rarity - 1));

    public void DecreaseContinueCount()
    {
        State.ContinueCount = Math.Max(ContinueCount - 1, 0);
        Queue(SaveKind.Continue);
    }

    public void AddTreasure(int id, int add)
    {
        if (!Tables.ItemMaster.ContainsKey(id))
            return;
        if (TreasureSave.TryGetValue(id, out var treasure))
            treasure.Quantity += add;
        else if (add > 0)
            TreasureSave[id] = new() { Id = id, Quantity = add };
        Queue(SaveKind.Treasure);
    }

    public void ClearAllItems()
    {
        ItemSave.Clear();
        Queue(SaveKind.Item);
    }

    public void ClearAllTreasures()
    {
        TreasureSave.Clear();
        Queue(SaveKind.Treasure);
    }

    /// <inheritdoc cref="Settlement.Settle"/>
    public Task<TripResult> Settle(TripEnd end, Action? also = null) => DiskNotice.Insist(() => Settlement.Settle(Tables, State, end, also));

    /// <summary>Has something written at the next save point, as it is then.</summary>
    protected void Queue(SaveKind kind)
    {
        _pending.Add(kind);
        Changed?.Invoke();
    }

    /// <summary>Writes changes that must not wait for the next save point.</summary>
    public async Task SaveAtOnce(params SaveKind[] kinds)
    {
        await DiskNotice.Insist(() => State.Store(kinds));
        _pending.ExceptWith(kinds);
    }

    /// <summary>A save point: one commit of all that has changed. The trip goes on when it is on the disk.</summary>
    /// <param name="also">Writes what belongs to the same commit.</param>
    protected async Task SaveProcess(Action? also = null)
    {
        await DiskNotice.Insist(() => State.Store(_pending, also));
        _pending.Clear();
    }
}
