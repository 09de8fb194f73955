namespace Q8206.Definition;

/// <summary>Values of the user file.</summary>
public enum UserDataKind
{
    UserName, Status, Year, Month, CompanyLevel, Money, History, SideMoney, BgmVolume, SeVolume, PaidBlackMoney,
    FreeBlackMoney = 11, Localize, UserId, UserPassword, LoginCount, LoginDateChange, ResetWeekly, GachaWeapon,
    GachaArmor = 19, GachaAccessory, GachaWorker, TitleType, CompanyExp, PotentialPoint, PotentialSeed, Tutorial,
    StoryScenario = 27, Stamina, StaminaTime, StaminaVideo, StaminaVideoTime, TransferId, AccountLock, DeleteData,
    OfflineTime = 35, OpenList, VideoBonus, StaminaSkipInfinity, StaminaSkipTime, VideoSkipInfinity, VideoSkipTime,
    BattleSpeedUpTime = 42, PushStamina, PushExpand, VideoBonusTimeBC, VideoBonusTimePP, PushOfflineReward,
    LocalMessages = 48, Bookings, Purchases, PaidLetters,
}

/// <summary>Values of the dispatch file.</summary>
public enum UserDispatchKind
{
    Dispatch, CharacterStatus, WorkerStatus, PlayerGold, PlayerTreasure, PlayerBuff, PlayerItem, DiceData,
    MissionData = 8, RouteListNum, RouteListIndex, ContinueCount, SugorokuMap, PhaseStatus, NextSquareInfo,
    Experience = 15,
    CompanionStatus = 17, PaidStamina,
    FlagData = 20,
    BattleData = 30,
    DeleteDispatch = 999,
}

/// <summary>Values of the employee file.</summary>
public enum UserCharacterKind
{
    CharacterList, DeckList, Deck, DeckIndex,
}

/// <summary>Values of the world file.</summary>
public enum UserWorldKind
{
    WorldList, BattleSpeed, BattleAutoSkill, BeforeWorldId,
}

/// <summary>Values of the item file.</summary>
public enum UserItemKind
{
    ItemList, PrevWorldItem,
}

/// <summary>Values of the office file.</summary>
public enum UserOfficeKind
{
    OfficeDataList, OpenFloor,
}

/// <summary>Values of the worker file.</summary>
public enum UserWorkerKind
{
    WorkerList, MaxWorker, MonthCount, MonthVideoCount,
}

/// <summary>Values of the equipment file.</summary>
public enum UserEquipKind
{
    EquipList,
}

/// <summary>Values of the collection file.</summary>
public enum UserCollectionKind
{
    CollectionList,
}

/// <summary>Values of the hidden-treasure file.</summary>
public enum UserHiddenTreasureKind
{
    HiddenTreasureList, SelectIndex, SetIdList, SetNameList, SortState,
}

/// <summary>Values of the potential file.</summary>
public enum UserPotentialKind
{
    SetIndex, SetList,
}

/// <summary>Values of the scenario file.</summary>
public enum UserScenarioKind
{
    Tutorial, Story, Character, Comic, Heard,
}

/// <summary>Values of the linkage file.</summary>
public enum UserCooperationKind
{
    Password, Achievement, PaidMissions,
}

/// <summary>Values of the temporary world files.</summary>
public enum UserTempWorldKind
{
    FieldPlayerPos, FieldBlock, FieldInit, PlayerGold, CharacterStatus, WorkerStatus, CurrentScene, CurrentArea,
    BattleData = 8, ItemData,
}
