namespace Q8206.Definition;

/// <summary>Values of the user file.</summary>
public enum UserDataKind
{
    UserName = 0,
    Status = 1,
    Year = 2,
    Month = 3,
    CompanyLevel = 4,
    Money = 5,
    History = 6,
    SideMoney = 7,
    BgmVolume = 8,
    SeVolume = 9,
    PaidBlackMoney = 10,
    FreeBlackMoney = 11,
    Localize = 12,
    UserId = 13,
    UserPassword = 14,
    LoginCount = 15,
    LoginDateChange = 16,
    ResetWeekly = 17,
    GachaWeapon = 18,
    GachaArmor = 19,
    GachaAccessory = 20,
    GachaWorker = 21,
    TitleType = 22,
    CompanyExp = 23,
    PotentialPoint = 24,
    PotentialSeed = 25,
    Tutorial = 26,
    StoryScenario = 27,
    Stamina = 28,
    StaminaTime = 29,
    StaminaVideo = 30,
    StaminaVideoTime = 31,
    TransferId = 32,
    AccountLock = 33,
    DeleteData = 34,
    OfflineTime = 35,
    OpenList = 36,
    VideoBonus = 37,
    StaminaSkipInfinity = 38,
    StaminaSkipTime = 39,
    VideoSkipInfinity = 40,
    VideoSkipTime = 41,
    BattleSpeedUpTime = 42,
    PushStamina = 43,
    PushExpand = 44,
    VideoBonusTimeBC = 45,
    VideoBonusTimePP = 46,
    PushOfflineReward = 47,
    LocalMessages = 48,
    Bookings = 49,
    Purchases = 50,
    PaidLetters = 51,
}

/// <summary>Values of the dispatch file.</summary>
public enum UserDispatchKind
{
    Dispatch = 0,
    CharacterStatus = 1,
    WorkerStatus = 2,
    PlayerGold = 3,
    PlayerTreasure = 4,
    PlayerBuff = 5,
    PlayerItem = 6,
    DiceData = 7,
    MissionData = 8,
    RouteListNum = 9,
    RouteListIndex = 10,
    ContinueCount = 11,
    SugorokuMap = 12,
    PhaseStatus = 13,
    NextSquareInfo = 14,
    Experience = 15,
    CompanionStatus = 17,
    PaidStamina = 18,
    FlagData = 20,
    BattleData = 30,
    DeleteDispatch = 999,
}

/// <summary>Values of the employee file.</summary>
public enum UserCharacterKind
{
    CharacterList = 0,
    DeckList = 1,
    Deck = 2,
    DeckIndex = 3,
}

/// <summary>Values of the world file.</summary>
public enum UserWorldKind
{
    WorldList = 0,
    BattleSpeed = 1,
    BattleAutoSkill = 2,
    BeforeWorldId = 3,
}

/// <summary>Values of the item file.</summary>
public enum UserItemKind
{
    ItemList = 0,
    PrevWorldItem = 1,
}

/// <summary>Values of the office file.</summary>
public enum UserOfficeKind
{
    OfficeDataList = 0,
    OpenFloor = 1,
}

/// <summary>Values of the worker file.</summary>
public enum UserWorkerKind
{
    WorkerList = 0,
    MaxWorker = 1,
    MonthCount = 2,
    MonthVideoCount = 3,
}

/// <summary>Values of the equipment file.</summary>
public enum UserEquipKind
{
    EquipList = 0,
}

/// <summary>Values of the collection file.</summary>
public enum UserCollectionKind
{
    CollectionList = 0,
}

/// <summary>Values of the hidden-treasure file.</summary>
public enum UserHiddenTreasureKind
{
    HiddenTreasureList = 0,
    SelectIndex = 1,
    SetIdList = 2,
    SetNameList = 3,
    SortState = 4,
}

/// <summary>Values of the potential file.</summary>
public enum UserPotentialKind
{
    SetIndex = 0,
    SetList = 1,
}

/// <summary>Values of the scenario file.</summary>
public enum UserScenarioKind
{
    Tutorial = 0,
    Story = 1,
    Character = 2,
    Comic = 3,
    Heard = 4,
}

/// <summary>Values of the linkage file.</summary>
public enum UserCooperationKind
{
    Password = 0,
    Achievement = 1,
    PaidMissions = 2,
}

/// <summary>Values of the temporary world files.</summary>
[NothingLeadsHere]
public enum UserTempWorldKind
{
    FieldPlayerPos = 0,
    FieldBlock = 1,
    FieldInit = 2,
    PlayerGold = 3,
    CharacterStatus = 4,
    WorkerStatus = 5,
    CurrentScene = 6,
    CurrentArea = 7,
    BattleData = 8,
    ItemData = 9,
}
