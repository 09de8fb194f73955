using Q8206.Data;
using Q8206.Definition;

namespace Q8206.World.Data;

/// <summary>
/// The state of a trip while the board or a battle plays it. It is made from the save and the tables when the scene loads;
/// what changes waits in memory and reaches the save at the scene's save points, each of which is one commit.
/// </summary>
public abstract partial class DataBase
{
    /// <summary>What can have changed since the last save point.</summary>
    public enum SaveKind
    {
        Chara, Worker, Companion, Item, Gold, Treasure, Buff, Dice, Continue, Flag, Battle, Tutorial, Scenario,
    }

    readonly SortedSet<SaveKind> _pending = [];
    readonly bool _isTrial;

    /// <summary>Takes up the trip in the save, whose record must be usable: see <see cref="RunRecord.IsUsable"/>.</summary>
    /// <param name="isTrial">Nothing of this trip reaches the save: it is played for its numbers.</param>
    protected DataBase(RunTables tables, bool isTrial)
    {
        Tables = tables;
        _isTrial = isTrial;
        (WorldId, StageId, var music) = DataStore.Dispatch.GetSugorokuMap();
        FieldBgm = (BgmDefine)music;
        SugorokuWorldMaster = tables.SugorokuWorldMaster[(WorldId, StageId)];
        BaseGoldAmount = Define.GetRoundedToNearestHundred(SugorokuWorldMaster.GoldRate * Define.BaseGold);
        TutorialState = DataStore.Scenario.GetTutorial();
        HiddenTreasureSaveList = DataStore.HiddenTreasure.GetHiddenTreasureList()
            .Where(treasure => treasure.IsEquip != 0).Select(treasure => treasure.Id).ToHashSet();

        Gold = DataStore.Dispatch.GetPlayerGold();
        ContinueCount = DataStore.Dispatch.GetContinueCount();
        ItemSave = DataStore.Dispatch.GetItemList().ToDictionary(item => item.Id);
        TreasureSave = DataStore.Dispatch.GetTreasureList().ToDictionary(treasure => treasure.Id);
        FlagSave = DataStore.Dispatch.GetFlagList();
        BuffSave = new(DataStore.Dispatch.GetBuffList().Where(buff => tables.BuffMaster.ContainsKey(buff.Id))
            .GroupBy(buff => buff.Id).Select(group => KeyValuePair.Create(group.Key, group.ToList())));
        BattleData = DataStore.Dispatch.GetBattleData();
        ReadTeam();
    }

    public RunTables Tables { get; }
    public int WorldId { get; }
    public int StageId { get; }
    public BgmDefine FieldBgm { get; }
    public MasterSugorokuWorldData SugorokuWorldMaster { get; }
    /// <summary>What gold gains and losses of the stage are counted in.</summary>
    public int BaseGoldAmount { get; }
    public TutorialState TutorialState { get; set; }
    /// <summary>The hidden treasures that the team wears.</summary>
    public IReadOnlySet<int> HiddenTreasureSaveList { get; }

    public long Gold { get; private set; }
    public int ContinueCount { get; private set; }
    public Dictionary<int, UserItemData> ItemSave { get; private set; }
    public Dictionary<int, UserTreasureData> TreasureSave { get; private set; }
    /// <summary>The fight that the board asks for, and its result.</summary>
    public UserBattleData BattleData { get; protected set; }

    /// <summary>The values of the team, its buffs or its gold have changed.</summary>
    public event Action? Changed;

    public bool IsTutorial() => TutorialState is not TutorialState.End
        && (WorldId, StageId) is (Define.TutorialWorldId, Define.TutorialStageId);

    public bool IsEquippedHiddenTreasure(HiddenTreasureEvent treasure) => HiddenTreasureSaveList.Contains((int)treasure);

    /// <summary>Adds or takes gold; it stays within what anybody can own.</summary>
    public void AddGold(long value)
    {
        Gold = Math.Clamp(Gold + value, 0, Define.MaxMoney);
        Queue(SaveKind.Gold);
    }

    public void DecreaseContinueCount()
    {
        ContinueCount = Math.Max(ContinueCount - 1, 0);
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
        ItemSave = [];
        Queue(SaveKind.Item);
    }

    public void ClearAllTreasures()
    {
        TreasureSave = [];
        Queue(SaveKind.Treasure);
    }

    /// <summary>Has something written at the next save point, as it is then.</summary>
    protected void Queue(SaveKind kind)
    {
        _pending.Add(kind);
        Changed?.Invoke();
    }

    /// <summary>Writes a change that must not wait for the next save point.</summary>
    public void SaveAtOnce(SaveKind kind)
    {
        Commit(() => Save(kind));
        _pending.Remove(kind);
    }

    /// <summary>
    /// A save point: one commit of all that has changed, and of what <paramref name="more"/> writes. If it fails, the next one tries again.
    /// </summary>
    protected void SaveProcess(Action? more = null)
    {
        Commit(() =>
        {
            more?.Invoke();
            foreach (var kind in _pending)
                Save(kind);
        });
        _pending.Clear();
    }

    protected void Commit(Action changes)
    {
        if (!_isTrial)
            DataStore.Together(changes);
    }

    protected virtual void Save(SaveKind kind)
    {
        switch (kind)
        {
            case SaveKind.Chara: DataStore.Dispatch.SetCharacterList(CharaWorldSaveList); break;
            case SaveKind.Worker: DataStore.Dispatch.SetWorkerList(WorkerWorldSaveList); break;
            case SaveKind.Companion: DataStore.Dispatch.SetCompanionList(CompanionWorldSaveList); break;
            case SaveKind.Item: DataStore.Dispatch.SetItemList(ItemSave.Values); break;
            case SaveKind.Gold: DataStore.Dispatch.SetPlayerGold(Gold); break;
            case SaveKind.Treasure: DataStore.Dispatch.SetTreasureList(TreasureSave.Values); break;
            case SaveKind.Buff: DataStore.Dispatch.SetBuffList(BuffSave.Values.SelectMany(list => list)); break;
            case SaveKind.Continue: DataStore.Dispatch.SetContinueCount(ContinueCount); break;
            case SaveKind.Flag: DataStore.Dispatch.SetFlagList(FlagSave); break;
            case SaveKind.Battle: DataStore.Dispatch.SetBattleData(BattleData); break;
        }
    }
}
