using Q8206.World.Data;

namespace Q8206.World.Sugoroku;

/// <summary>The state of a trip while the board plays it: where the team stands, its dice, and the fight that waits.</summary>
public sealed class DataManager : DataBase
{
    public DataManager(RunTables tables, RunState state, IReadOnlyList<CreatedMapInfo> allMapInfoList) : base(tables, state)
    {
        Square = new(allMapInfoList);
        Phase = state.Phase;
        var next = state.NextSquareInfo;
        // If the event of the next square had begun, the team stands on it now and does not have the event twice. After a fight that is so only if it
        // was won.
        IsInitialMove = Define.IsMoveToNextSquare(next.Kind) || BattleData.IsWin && next.Kind is not SquareKind.None;
        (RouteListNum, RouteListIndex) = IsInitialMove
            ? Square.Nearest(next.Num, next.Index)
            : Square.Nearest(state.RouteListNum, state.RouteListIndex);
        // A new version can have shortened the road, which puts the team on its last square. If a boss waits there or a warp leads to one, the team
        // goes one back: the trip would be over without a fight.
        if (CurrentSquare?.Kind is SquareKind.BattleBoss or SquareKind.Warp_TypeThrough && BattleData is not { Group: EnemyGroup.Boss, IsWin: true })
            RouteListIndex--;
    }

    public SquareManager Square { get; }

    /// <summary>Where figures of bosses stand on the board.</summary>
    public IReadOnlyList<BossTileObjInfo> AllBossObjInfoList { get; init; } = [];

    /// <summary>Where the figures of those stand who end the stage.</summary>
    public IReadOnlyList<GridPoint> BossPlaces =>
        [.. from boss in AllBossObjInfoList where boss.Category is EnemyCategory.Boss select boss.Pos];

    /// <summary>Where nobody is to be seen now, although the map has a figure there.</summary>
    public IEnumerable<GridPoint> AbsentBosses =>
        IsTutorial() ? PlacesBehind : IsBossStillToCome ? BeatenBosses.Concat(BossPlaces) : BeatenBosses;

    /// <summary>Whether a boss waits there, or will appear when the team comes.</summary>
    public bool IsBossAt(GridPoint square) =>
        !IsTutorial() && AllBossObjInfoList.Any(boss => boss.Pos == square) && !BeatenBosses.Contains(square);

    /// <summary>On the first trip there is one road, and whoever waited on it up to here has been beaten.</summary>
    IEnumerable<GridPoint> PlacesBehind => Enumerable.Range(0, RouteListIndex + 1).Select(i => Square.GetSquarePos(RouteListNum, i));

    /// <summary>The very last boss appears only at the end of a talk, when the company comes there for the first time.</summary>
    bool IsBossStillToCome => FindStory(ScenarioTiming.BeforeBoss) is [{ Kind: StoryScenario.BeforeBoss_10_3 }, ..];

    /// <summary>Several roads can end with a boss. A flag does not say which of them was beaten: it is the one on the square of the team.</summary>
    IEnumerable<GridPoint> BeatenBosses =>
        from flag in FlagSave
        let beaten = AllBossObjInfoList.OrderByDescending(boss => boss.Pos == CurrentSquare?.Pos).FirstOrDefault(boss => (FlagKind)flag.Id switch
        {
            FlagKind.RemoveBossObj => boss.Category is EnemyCategory.Boss,
            FlagKind.RemoveMiddleBossObj => boss.Category is EnemyCategory.MiddleBoss && boss.EventId == flag.SubId,
            _ => false,
        })
        where beaten is not null
        select beaten.Pos;

    public PhaseStatus Phase { get; set; }

    /// <summary>The route on which the team stands, and its square there.</summary>
    public int RouteListNum { get; set; }
    public int RouteListIndex { get; set; }

    public SquareInfo? CurrentSquare => Square.GetSquareInfo(RouteListNum, RouteListIndex);

    /// <summary>The trip goes on from the square whose event had begun when it was left: the die that led there is used.</summary>
    public bool IsInitialMove { get; }

    /// <summary>The hand, in the order of its buttons.</summary>
    public List<DiceKind> DiceList => State.Dice;

    public bool IsClearStage => HasFlag(FlagKind.StageClear);

    /// <summary>The stage's music. The very last scene has a tune of its own, in which the motif of all others comes home.</summary>
    public BgmDefine Tune =>
        IsClearStage && FindStory(ScenarioTiming.Cleared) is [{ Kind: StoryScenario.End_10_3 }, ..] ? BgmDefine.Comic3 : FieldBgm;

    /// <summary>
    /// What the stage tells at this moment; nothing when the company knows it. Of several stories for one moment only the first is ever told.
    /// </summary>
    public IReadOnlyList<MasterStoryScenarioData> FindStory(ScenarioTiming moment)
    {
        var lines = Tables.StoryScenarioMaster.Where(line => (line.WorldId, line.StageId, line.Timing) == (WorldId, StageId, moment));
        var story = lines.FirstOrDefault()?.Kind ?? StoryScenario.None;
        return story is StoryScenario.None || State.Stories.Contains(story) ? [] : [.. lines.Where(line => line.Kind == story)];
    }

    /// <summary>The company knows this story now. What is told at the end of a stage counts with the settlement.</summary>
    public Task RememberStory(StoryScenario story, ScenarioTiming moment)
    {
        State.Stories.Add(story);
        return moment is ScenarioTiming.Cleared ? Task.CompletedTask : SaveAtOnce(SaveKind.Story);
    }

    /// <summary>How far the player has come in the lessons. It counts from the next save point on.</summary>
    public void ChangeTutorial(TutorialState state)
    {
        State.Tutorial = state;
        Queue(SaveKind.Tutorial);
    }

    /// <summary>The figure of a beaten boss no longer stands on the board.</summary>
    void RemoveBossObject()
    {
        if (CurrentSquare is not { } square)
            return;
        if (BattleData.Group is EnemyGroup.Boss)
            AddFlag(FlagKind.RemoveBossObj);
        else if (BattleData.Group is EnemyGroup.Middle)
            AddFlag(FlagKind.RemoveMiddleBossObj, square.EventId);
    }

    /// <summary>The board shows no enemies; their figures come with the battle.</summary>
    protected override void RegisterGraphicData(ResourceManager resource)
    {
        base.RegisterGraphicData(resource);
        if (IsTutorial())
            resource.RegisterListWorldPerson(Define.SugorokuSkeletonName_Kakaricho);
        foreach (var worker in WorkerList.Values)
            resource.RegisterListIconWorldWorker(worker.Master.IconName);
        foreach (var companion in Tables.CompanionMaster.Values)
        {
            resource.RegisterListIconWorldCompanion(companion.WorldIconName);
            resource.RegisterListWorldCompanion(companion.AnimeName);
        }
        foreach (var square in Tables.SquareMaster.Values.Where(square => square.Icon != ""))
            resource.RegisterListSquare(square.Icon);
        resource.RegisterListTalkers(Talk);
    }

    /// <summary>What is said on this board, perhaps as soon as it can be seen.</summary>
    IEnumerable<MasterScenarioBase> Talk => IsTutorial() ? Tables.TutorialScenarioMaster.Where(static line => line.Scene is ScenarioScene.Sugoroku)
        : Enum.GetValues<ScenarioTiming>().SelectMany<ScenarioTiming, MasterScenarioBase>(FindStory);

    // Save points.

    /// <summary>Notes at once that the event of the team's square begins.</summary>
    public Task SaveNextSquareInfo(SquareKind kind, int diceIndex)
    {
        State.NextSquareInfo = new() { Kind = kind, Num = RouteListNum, Index = RouteListIndex, DiceIndex = diceIndex };
        return SaveAtOnce(SaveKind.NextSquare);
    }

    /// <summary>
    /// Stores what has changed so far, if a trip that is taken up again goes on after the event that runs now: after that of a square, or of an item
    /// whose use is stored already. Any other event comes again.
    /// </summary>
    public Task SaveEventSoFar() => Phase switch
    {
        PhaseStatus.Event when Define.IsMoveToNextSquare(State.NextSquareInfo.Kind) => SaveProcess(),
        PhaseStatus.Item when State.Phase is PhaseStatus.Item => SaveProcess(),
        _ => Task.CompletedTask,
    };

    /// <summary>The end of a turn: from here the trip can be taken up again. A fight that led here has had its effect.</summary>
    public Task SaveEventEnd()
    {
        State.ForgetBattle();
        Queue(SaveKind.Battle);
        SavePlace();
        return SavePhaseStatus();
    }

    /// <summary>
    /// The trip has been taken up again: once is enough to go on from a square and to draw a new die for it. Of a boss who has been beaten
    /// there the figure goes.
    /// </summary>
    public Task SaveReturn()
    {
        if (!IsInitialMove)
            return Task.CompletedTask;
        if (BattleData.IsWin)
            RemoveBossObject();
        SavePlace();
        return SaveProcess();
    }

    void SavePlace()
    {
        (State.NextSquareInfo, State.RouteListNum, State.RouteListIndex) = (new(), RouteListNum, RouteListIndex);
        Queue(SaveKind.NextSquare);
        Queue(SaveKind.Place);
    }

    /// <summary>A fight begins, or an item has been used. The team's square stays as it was saved.</summary>
    public Task SavePhaseStatus()
    {
        State.Phase = Phase;
        Queue(SaveKind.Phase);
        return SaveProcess();
    }

    public void ChangeDiceListInfo() => Queue(SaveKind.Dice);

    // The team.

    protected override void OnBuffsChange(IEnumerable<BuffType> types)
    {
        base.OnBuffsChange(types);
        if (types.Any(static type => type is BuffType.RatioMaxHp or BuffType.RatioAttack))
            UpdateCompanionStatus();
    }

    /// <summary>Leaves everybody a single point.</summary>
    public void ChangeAllCharaHp_GodOfDeath() => ChangeAllHp((hp, _) => 1 - hp);

    public float GetAllCharacterHPAverageRate() =>
        (float)CharaList.Values.Sum(chara => chara.WorldSave.Hp) / CharaList.Values.Sum(MaxHp);

    /// <summary>The picture of a square, which also marks a buff won there.</summary>
    public string IconOf(SquareKind kind) => Tables.SquareMaster.Values.FirstOrDefault(square => square.Kind == kind)?.Icon ?? "";

    /// <summary>The picture of a relic, which also marks what it gives; empty when there is none.</summary>
    public string IconOf(HiddenTreasureEvent relic) => Tables.HiddenTreasureMaster.GetValueOrDefault((int)relic) is { } master
        && Tables.ItemMaster.TryGetValue(master.ItemId, out var item) ? item.Icon : "";

    public string IconOf(BuffType type) => Tables.BuffMaster.Values.FirstOrDefault(buff => buff.BuffType == type)?.Icon ?? "";

    // The fight that the board asks for.

    /// <summary>Draws a line-up for the battle; false when the stage has none of the group.</summary>
    /// <param name="eventId">The square's number, which can ask for a line-up of its own; 0 for any.</param>
    public bool SetBattleData(EnemyGroup group, int eventId, IRandom random)
    {
        List<MasterEnemyAppearData> lineUps =
            [.. Tables.EnemyAppearMaster.Where(row => (row.World, row.Stage, row.EnemyGroup) == (WorldId, StageId, group))];
        if (lineUps.Count == 0)
            return false;
        var lineUp = (eventId > 0 ? lineUps.Find(row => row.EnemyGroupSubId == eventId) : null) ?? lineUps[random.Range(0, lineUps.Count)];
        List<MasterEnemyAppearPatternData> enemies = [.. lineUp.EnemyList.SelectMany(enemy => Enumerable.Repeat(enemy, enemy.Num))];
        var experience = (int)MathF.Ceiling(lineUp.TensionRate * SugorokuWorldMaster.BaseTensionValue);
        State.BattleData = new(
            enemies.Select(enemy => enemy.Id), enemies.Select(enemy => random.Range(enemy.MinLevel, enemy.MaxLevel + 1)), (int)group,
            Define.GetBattleExperience(experience, BuffValueSum(BuffType.RatioBattleExp)),
            (int)MathF.Ceiling(lineUp.GoldRate * BaseGoldAmount), lineUp.TreasureRate,
            isContinue: false, isWin: false, isExistClearedScenario: FindStory(ScenarioTiming.Cleared).Count > 0);
        Queue(SaveKind.Battle);
        return true;
    }

    // Carried items.

    /// <summary>The item that does this, if the team carries it.</summary>
    public MasterItemData? Carried(ItemEvent itemEvent) =>
        Tables.ItemMaster.Values.FirstOrDefault(item => item.ItemEvent == itemEvent) is { } item && ItemSave.ContainsKey(item.Id) ? item : null;

    /// <summary>
    /// Whether the player can use it from the bag. Some items act by themselves, and a fourth die is of no use to a team whose relic gives it one.
    /// </summary>
    public bool IsUseableItem(MasterItemData item) => ItemEvents.All.ContainsKey(item.ItemEvent)
        && !(item.ItemEvent is ItemEvent.Buff_DicePlus && IsEquippedHiddenTreasure(HiddenTreasureEvent.InitialBuff_AddDice));

    /// <summary>How often the whole hand can still be rolled anew on this trip. The lessons do not speak of it, so it cannot be done there.</summary>
    public int RemainingDiceShuffles => IsTutorial() ? 0 : Math.Max(Define.MaxDiceShuffleFuncCount - FlagCount(FlagKind.DiceShuffleFunc), 0);

    public void CountDiceShuffle() => AddFlag(FlagKind.DiceShuffleFunc);

    /// <summary>Whether the bag takes one more of it.</summary>
    public bool CanGetItem(int id) => ItemSave.TryGetValue(id, out var item)
        ? item.Quantity < Define.MaxNumOfIdenticalItems : ItemSave.Count < Define.MaxInventoryStorage;

    /// <summary>What the bag does not take is lost; false when it takes no further kind.</summary>
    public bool GetItem(int id, int add = 1)
    {
        if (!ItemSave.TryGetValue(id, out var item))
        {
            if (!CanGetItem(id))
                return false;
            ItemSave[id] = item = new() { Id = id };
        }
        item.Quantity = Math.Min(item.Quantity + add, Define.MaxNumOfIdenticalItems);
        Queue(SaveKind.Item);
        return true;
    }

    public void UseItem(int id)
    {
        if (!ItemSave.TryGetValue(id, out var item))
            return;
        if (--item.Quantity < 1)
            ItemSave.Remove(id);
        Queue(SaveKind.Item);
    }
}
