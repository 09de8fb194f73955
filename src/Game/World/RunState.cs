using Q8206.World.Sugoroku;

namespace Q8206.World.Data;

/// <summary>
/// The state of a trip, which board and fights hand to each other. It works without a save, too: that is how tests and simulations play
/// thousands of trips.
/// </summary>
public sealed class RunState
{
    public required int WorldId { get; init; }
    public required int StageId { get; init; }
    public BgmDefine FieldBgm { get; init; }

    // What the company has given the team. The trip does not change it.

    public IReadOnlyDictionary<int, UserCharacterData> Employees { get; init; } = new Dictionary<int, UserCharacterData>();
    public IReadOnlyDictionary<int, UserWorkerData> EmployeesWorkers { get; init; } = new Dictionary<int, UserWorkerData>();
    /// <summary>Weapons and the like, worn or not, by the number of the piece.</summary>
    public IReadOnlyDictionary<int, UserEquipData> Equipment { get; init; } = new Dictionary<int, UserEquipData>();
    /// <summary>What the company expects of the trip.</summary>
    public IReadOnlyDictionary<int, UserMissionData> Missions { get; init; } = new Dictionary<int, UserMissionData>();
    /// <summary>The hidden treasures that the team wears.</summary>
    public IReadOnlySet<int> HiddenTreasures { get; init; } = new HashSet<int>();
    /// <summary>Those that the company has found so far.</summary>
    public IReadOnlySet<int> OwnedTreasures { get; init; } = new HashSet<int>();
    /// <summary>The stories that the company knows; those of the trip join them.</summary>
    public HashSet<StoryScenario> Stories { get; init; } = [];
    public TutorialState Tutorial { get; set; } = TutorialState.End;
    public bool IsTutorial =>
        Tutorial is not TutorialState.End && (WorldId, StageId) is (Define.TutorialWorldId, Define.TutorialStageId);
    /// <summary>What the player has paid for the trip.</summary>
    public int PaidStamina { get; init; }

    /// <summary>What came of the trip. Once there is a result, nothing more can happen: later changes reach no save.</summary>
    public TripResult? Result { get; set; }

    // Where the trip is taken up again.

    public PhaseStatus Phase { get; set; }
    public int RouteListNum { get; set; }
    public int RouteListIndex { get; set; }
    public NextSquareInfo NextSquareInfo { get; set; } = new();
    public UserBattleData BattleData { get; set; } = NoBattle;
    /// <summary>
    /// Whether all skills that were needed were ready when their owners were last on their feet. Only the receipt right after a lost fight asks, so
    /// it isn't stored.
    /// </summary>
    public bool WereSkillsReady { get; set; }

    // What the team has.

    public long Gold { get; set; }
    public int ContinueCount { get; set; } = Define.ContinueCount;
    public List<UserWorldCharacterData> Characters { get; init; } = [];
    public List<UserWorldWorkerData> Workers { get; init; } = [];
    public List<UserWorldCompanionData> Companions { get; init; } = [];
    public Dictionary<int, UserItemData> Items { get; init; } = [];
    public Dictionary<int, UserTreasureData> Treasures { get; init; } = [];
    /// <summary>By <see cref="BuffType"/>, in the order in which the kinds came.</summary>
    public OrderedDictionary<int, List<UserBuffData>> Buffs { get; init; } = [];
    public List<UserFlagData> Flags { get; init; } = [];
    /// <summary>The hand.</summary>
    public List<DiceKind> Dice { get; init; } = [];

    /// <summary>A trip that is not in the save, such as a sample fight, is never stored and pays nothing.</summary>
    public bool IsInSave { get; private init; }

    static UserBattleData NoBattle => new([], [], 0, 0, 0, 0, false, false, false);

    /// <summary>Takes up the trip in the save, whose record must be usable: see <see cref="RunRecord.Prepare"/>.</summary>
    public static RunState Load()
    {
        var (world, stage, music) = DataStore.Dispatch.GetSugorokuMap();
        var treasures = DataStore.HiddenTreasure.GetHiddenTreasureList();
        return new()
        {
            IsInSave = true,
            WorldId = world, StageId = stage, FieldBgm = (BgmDefine)music,
            Employees = DataStore.Character.GetCharacterList().ToDictionary(employee => employee.Id),
            EmployeesWorkers = DataStore.Worker.GetWorkerList().ToDictionary(worker => worker.Id),
            Equipment = DataStore.Equip.GetEquipList().ToDictionary(piece => piece.Id),
            Missions = DataStore.Dispatch.GetMissionData().ToDictionary(mission => mission.Id),
            HiddenTreasures = treasures.Where(treasure => treasure.IsEquip != 0).Select(treasure => treasure.Id).ToHashSet(),
            OwnedTreasures = treasures.Select(treasure => treasure.Id).ToHashSet(),
            Stories = [.. DataStore.Scenario.GetStoryScenarioList()],
            Tutorial = DataStore.Scenario.GetTutorial(), PaidStamina = DataStore.Dispatch.GetPaidStamina(),
            Phase = DataStore.Dispatch.GetPhaseStatus(),
            RouteListNum = DataStore.Dispatch.GetRouteListNum(), RouteListIndex = DataStore.Dispatch.GetRouteListIndex(),
            NextSquareInfo = DataStore.Dispatch.GetNextSquareInfo(), BattleData = DataStore.Dispatch.GetBattleData(),
            Gold = DataStore.Dispatch.GetPlayerGold(), ContinueCount = DataStore.Dispatch.GetContinueCount(),
            Characters = DataStore.Dispatch.GetCharacterList(), Workers = DataStore.Dispatch.GetWorkerList(),
            Companions = DataStore.Dispatch.GetCompanionList(),
            Items = DataStore.Dispatch.GetItemList().ToDictionary(item => item.Id),
            Treasures = DataStore.Dispatch.GetTreasureList().ToDictionary(treasure => treasure.Id),
            Buffs = new(DataStore.Dispatch.GetBuffList().GroupBy(buff => buff.Id).Select(kind => KeyValuePair.Create(kind.Key, kind.ToList()))),
            Flags = DataStore.Dispatch.GetFlagList(), Dice = DataStore.Dispatch.GetDiceList().ConvertAll(die => ((DiceKind)die.Id).Known()),
        };
    }

    /// <summary>Writes parts of the trip in one commit. One that is over, or in no save, has nothing to write.</summary>
    /// <param name="also">Writes what belongs to the same commit.</param>
    public void Store(IReadOnlyCollection<SaveKind> parts, Action? also = null)
    {
        if (IsInSave && Result is null && parts.Count > 0)
            DataStore.Together(() =>
            {
                foreach (var part in parts)
                    Store(part);
                also?.Invoke();
            });
    }

    void Store(SaveKind part)
    {
        switch (part)
        {
            case SaveKind.Chara: DataStore.Dispatch.SetCharacterList(Characters); break;
            case SaveKind.Worker: DataStore.Dispatch.SetWorkerList(Workers); break;
            case SaveKind.Companion: DataStore.Dispatch.SetCompanionList(Companions); break;
            case SaveKind.Item: DataStore.Dispatch.SetItemList(Items.Values); break;
            case SaveKind.Gold: DataStore.Dispatch.SetPlayerGold(Gold); break;
            case SaveKind.Treasure: DataStore.Dispatch.SetTreasureList(Treasures.Values); break;
            case SaveKind.Buff: DataStore.Dispatch.SetBuffList(Buffs.Values.SelectMany(list => list)); break;
            case SaveKind.Dice: DataStore.Dispatch.SetDiceList(Dice.Select(die => new UserDiceData { Id = (int)die })); break;
            case SaveKind.Continue: DataStore.Dispatch.SetContinueCount(ContinueCount); break;
            case SaveKind.Flag: DataStore.Dispatch.SetFlagList(Flags); break;
            case SaveKind.Tutorial: DataStore.Scenario.SetTutorial(Tutorial); break;
            case SaveKind.Story: DataStore.Scenario.SetStoryScenarioList(Stories); break;
            case SaveKind.Battle when BattleData.Ids.Count == 0: DataStore.Dispatch.DeleteBattleData(); break;
            case SaveKind.Battle: DataStore.Dispatch.SetBattleData(BattleData); break;
            case SaveKind.Phase: DataStore.Dispatch.SetPhaseStatus(Phase); break;
            case SaveKind.NextSquare: DataStore.Dispatch.SetNextSquareInfo(NextSquareInfo); break;
            case SaveKind.Place:
                DataStore.Dispatch.SetRouteListNum(RouteListNum);
                DataStore.Dispatch.SetRouteListIndex(RouteListIndex);
                break;
        }
    }

    /// <summary>The fight has had its effect.</summary>
    public void ForgetBattle() => BattleData = NoBattle;
}

/// <summary>What can have changed since a trip was stored last.</summary>
public enum SaveKind
{
    Chara, Worker, Companion, Item, Gold, Treasure, Buff, Dice, Continue, Flag, Story, Tutorial, Battle, Phase, NextSquare, Place,
}
