/*
 * Numbers what a run on the board is made of: squares, phases of a turn, ways, gates, flags,
 * effects, layout tiles and hidden treasures. The enums hold no logic themselves; Define branches
 * on SquareKind and PhaseStatus and does arithmetic on DebugTileKind, so there the order of
 * members counts as much as their names. Where a number is written out in the middle of a list,
 * the members after it count on from there. C# accepts two members with the same number without a
 * word, so an insertion must be checked against the next written number.
 */
namespace Q8206.Definition;

/// <summary>Kind of a square.</summary>
public enum SquareKind
{
    /// <summary>
    /// IsSaveToNextSquare and IsMoveToNextSquare answer false for this kind before they ask
    /// SquareEvents about it.
    /// </summary>
    None = 0,
    Start = 1,
    Normal = 2,
    /// <summary>
    /// The battle squares run beside EnemyGroup only at first: less 11, they give Normal, Hard and
    /// Middle, but BattleBoss gives 3, which is Mimic, while Boss is 4. Convert them by name.
    /// </summary>
    BattleNormal = 11,
    BattleHard = 12,
    BattleMiddle = 13,
    BattleBoss = 14,
    GoldPlus = 21,
    GoldMinus = 22,
    ChestNormal = 31,
    ChestRare = 32,
    ChestSuspicious = 33,
    Item = 41,
    Shop = 42,
    Heal = 51,
    /// <summary>
    /// GetRequiredGoldAmount_Inn asks 300 gold in world 1, 500 in world 2 and 1000 in any other.
    /// </summary>
    Inn = 52,
    Damage = 61,
    GodOfDeath = 62,
    /// <summary>
    /// Gain and loss are not mirror images: the tables for the buff squares run from 4 to 24
    /// percent, those for the debuff squares from −5 to −10.
    /// </summary>
    BuffMaxHp = 71,
    DebuffMaxHp = 72,
    BuffAttack = 73,
    DebuffAttack = 74,
    Warp_TypeStop = 81,
    Warp_TypeThrough = 82,
    WarpExit = 83,
    CheckPoint = 91,
    Witch = 501,
    ShintoShrine = 502,
    Casino = 503,
    Fountain = 504,
    Happening = 505,
    Devil = 506,
    Fairy = 507,
    MagicCircle = 508,
    /// <summary>
    /// The Stop_ members repeat the order N, E, W, S four numbers higher, so Direction_E, 902,
    /// pairs with Stop_E, 906.
    /// </summary>
    Direction_N = 901,
    Direction_E = 902,
    Direction_W = 903,
    Direction_S = 904,
    Stop_N = 905,
    Stop_E = 906,
    Stop_W = 907,
    Stop_S = 908,
    Stop_Middle = 909,
}

/// <summary>Phase of a turn, saved after every event.</summary>
public enum PhaseStatus
{
    /// <summary>
    /// A phase added before HiddenTreasure_Initial would push that one to 12, the number of
    /// HiddenTreasure_TurnEnd. GetAndroidBackkeyEnabledFromSugorokuPhaseStatus lists the phases in
    /// which the back key works, so a new phase leaves it off until it is added there.
    /// </summary>
    Start, Start_Tutorial, Opening, Action, Fork, Dice, Item, Move, Event, Battle, Buff, HiddenTreasure_Initial,
    HiddenTreasure_TurnEnd = 12, HiddenTreasure_UsedItem, HiddenTreasure_UniqueEvent, StoryScenario, End,
}

/// <summary>Way from one square to the next.</summary>
public enum Direction4
{
    /// <summary>
    /// Opposite ways add up to 3: Up 0 and Down 3, Right 1 and Left 2. A value that was never set
    /// reads as Up, not as None, which is 99.
    /// </summary>
    Up, Right, Left, Down, Fork = 10, End = 20, None = 99,
}

/// <summary>Which way somebody walks along a route.</summary>
[NothingLeadsHere]
public enum Direction
{
    Normal, Reverse,
}

/// <summary>What a gate asks of somebody who wants to pass it.</summary>
public enum CheckPointEventKind
{
    HighAndLow, PayGold,
}

/// <summary>What a trip counts, such as the gates that have been passed.</summary>
public enum FlagKind
{
    None, Checkpoint, DiceShuffleFunc, ShopLineup, TutorialBattleWin, StageClear,
    RemoveBossObj = 50, RemoveMiddleBossObj, BattleComment,
    HiddenTreasure_DiceBingo = 100, TurnEnd_UnderFiftyAttack, TurnEnd_UnderTwentyAttack,
    SelectDice_AttackGainedOverFive = 103,
}

/// <summary>The effects that can be seen on the board. Each is kept and used again.</summary>
public enum BoardEffectKind
{
    CharaUI, Buff, Debuff, Heal, Damage, Smoke, Warp, TensionUp, TensionDown, ProtectionAmulet, ShopTelephone, AttractionWhistle,
    GodOfDeath = 12, GodOfDeathSlashing, Devil, Fairy, SquareNumGuide, WarpEnd, DevilMagic, FairyMagic, Leaving,
}

/// <summary>Who can say something in a speech bubble on the board.</summary>
[NothingLeadsHere]
public enum BubbleKind
{
    Boss,
}

/// <summary>The tiles with which a stage is laid out.</summary>
[NothingLeadsHere]
public enum DebugTileKind
{
    Warp_Enter0, Warp_Enter1, Warp_Enter2, Warp_Enter3, Warp_Enter4, Warp_Enter5, Warp_Enter6, Warp_Enter7, Warp_Enter8, Warp_Enter9,
    Warp_Exit0 = 10, Warp_Exit1, Warp_Exit2, Warp_Exit3, Warp_Exit4, Warp_Exit5, Warp_Exit6, Warp_Exit7, Warp_Exit8, Warp_Exit9,
    BossMiddle1 = 20, BossMiddle2, BossMiddle3, BossMiddle4, BossMiddle5, Boss, Checkpoint, Inn, Shop,
    /// <summary>
    /// GetCategoryIdFromBossObjDebugTileKind subtracts Obj_BossMiddle1 and adds 1, so
    /// Obj_BossMiddle3 gives 31 − 29 + 1 = 3; these five must stay together and in order. The tiles
    /// BossMiddle1 to Boss, without Obj_, give −1 there. None is 35 here, and 0 is Warp_Enter0.
    /// </summary>
    Obj_BossMiddle1 = 29, Obj_BossMiddle2, Obj_BossMiddle3, Obj_BossMiddle4, Obj_BossMiddle5, Obj_Boss, None,
}

/// <summary>When a hidden treasure acts.</summary>
public enum HiddenTreasureKind
{
    None, StatusUp,
    InitialItem = 11, InitialBuff, InitialOther,
    TurnEnd = 21, TurnEndOrUsedItem, MapDamage, SelectDice, StopSquare, StartBattle, TensionUp, Continue,
    DuringBattle = 29,
    Other = 100,
}

/// <summary>What a hidden treasure does; the number is its id.</summary>
public enum HiddenTreasureEvent
{
    None = 0,
    StatusUp_Speed01 = 1,
    StatusUp_Speed02 = 2,
    /// <summary>
    /// The advantages come in pairs in the order of EnemyType, at twice the race's number plus 1
    /// and plus 2: Ghost is 3 and has 7 and 8.
    /// </summary>
    StatusUp_AdvantageSlime01 = 3,
    StatusUp_AdvantageSlime02 = 4,
    StatusUp_AdvantageCreature01 = 5,
    StatusUp_AdvantageCreature02 = 6,
    StatusUp_AdvantageGhost01 = 7,
    StatusUp_AdvantageGhost02 = 8,
    StatusUp_AdvantageMachine01 = 9,
    StatusUp_AdvantageMachine02 = 10,
    StatusUp_AdvantageDeamon01 = 11,
    StatusUp_AdvantageDeamon02 = 12,
    StatusUp_AdvantageGolem01 = 13,
    StatusUp_AdvantageGolem02 = 14,
    StatusUp_AdvantageUndead01 = 15,
    StatusUp_AdvantageUndead02 = 16,
    StatusUp_AdvantageDragon01 = 17,
    StatusUp_AdvantageDragon02 = 18,
    InitialItem_DiceRafting = 19,
    InitialItem_DicePlus = 20,
    InitialItem_DrawingWhistle = 21,
    InitialItem_HealRank2 = 22,
    InitialItem_HealRank1 = 23,
    InitialItem_HealRank3 = 24,
    InitialItem_BuffAttack = 25,
    InitialItem_BuffCritical = 26,
    InitialItem_BuffMaxHp = 27,
    InitialBuff_AddDice = 28,
    InitialBuff_CompensatoryAttack = 29,
    InitialBuff_CompensatoryMaxHP = 30,
    InitialOther_Tension01 = 31,
    InitialOther_Tension02 = 32,
    TurnEnd_HPHeal = 33,
    TurnEndOrUsedItem_UnderFiftyAttack = 34,
    /// <summary>
    /// The front part of a name matches a member of HiddenTreasureKind, but the ids are not grouped
    /// by it: InitialItem has 19 to 27 and also 35, so a range of ids cannot stand for a kind.
    /// </summary>
    InitialItem_ProtectionAmulet = 35,
    MapDamage_MapDamageToGold = 36,
    SelectDice_AttackGainedOverFive = 37,
    SelectDice_GoldGainedOverFive = 38,
    StopSquare_TensionGainInNormal = 39,
    StopSquare_HPHealGainInNormal = 40,
    Continue_MaxHP = 41,
    StopSquare_ChangeNormalToGold = 42,
    StopSquare_ChangeNormalToNormalChest = 43,
    StartBattle_ReduceSkillCoolTime = 44,
    StartBattle_HPHeal = 45,
    TensionUp_HPHeal = 46,
    Continue_Attack = 47,
    Other_DiceBingo = 48,
    Other_RateUpLowerDice = 49,
    Other_RateUpHigherDice = 50,
    Other_DoubleFairyAndDevilMagicEffect = 51,
    StopSquare_BossHPHeal = 52,
    InitialBuff_OnlyOpening = 53,
    SelectDice_HPHeal_NormalDice = 54,
    StopSquare_ChangeNormalToHappening = 55,
    Other_ItemSquare = 56,
    DuringBattle_ReduceSkillCoolTime_WorkerDead = 57,
    DuringBattle_ReduceSkillCoolTime_UseSkill = 58,
    DuringBattle_WithstandAttack = 59,
    Other_ChangeNormalDiceToLowerDice = 60,
}
