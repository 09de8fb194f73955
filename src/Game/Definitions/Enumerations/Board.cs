namespace Q8206.Definition;

/// <summary>Kind of a square.</summary>
public enum SquareKind
{
    None, Start, Normal,
    BattleNormal = 11, BattleHard, BattleMiddle, BattleBoss,
    GoldPlus = 21, GoldMinus,
    ChestNormal = 31, ChestRare, ChestSuspicious,
    Item = 41, Shop,
    Heal = 51, Inn,
    Damage = 61, GodOfDeath,
    BuffMaxHp = 71, DebuffMaxHp, BuffAttack, DebuffAttack,
    Warp_TypeStop = 81, Warp_TypeThrough, WarpExit,
    CheckPoint = 91,
    Witch = 501, ShintoShrine, Casino, Fountain, Happening, Devil, Fairy, MagicCircle,
    Direction_N = 901, Direction_E, Direction_W, Direction_S, Stop_N, Stop_E, Stop_W, Stop_S, Stop_Middle,
}

/// <summary>Phase of a turn, saved after every event.</summary>
public enum PhaseStatus
{
    Start, Start_Tutorial, Opening, Action, Fork, Dice, Item, Move, Event, Battle, Buff, HiddenTreasure_Initial,
    HiddenTreasure_TurnEnd = 12, HiddenTreasure_UsedItem, HiddenTreasure_UniqueEvent, StoryScenario, End,
}

/// <summary>Way from one square to the next.</summary>
public enum Direction4
{
    Up, Right, Left, Down, Fork = 10, End = 20, None = 99,
}

/// <summary>Which way somebody walks along a route.</summary>
public enum Direction
{
    Normal, Reverse,
}

/// <summary>What somebody does who wants to get past a gate.</summary>
public enum CheckPointEventKind
{
    HighAndLow, PayGold,
}

/// <summary>Marks that a running dispatch carries.</summary>
public enum FlagKind
{
    None, Checkpoint, DiceShuffleFunc, ShopLineup, TutorialBattleWin, StageClear,
    RemoveBossObj = 50, RemoveMiddleBossObj, BattleComment,
    HiddenTreasure_DiceBingo = 100, TurnEnd_UnderFiftyAttack, TurnEnd_UnderTwentyAttack,
    SelectDice_AttackGainedOverFive = 103,
}

/// <summary>What can be seen on the board beside its squares, and is kept for the next time.</summary>
public enum BoardEffectKind
{
    CharaUI, Buff, Debuff, Heal, Damage, Smoke, Warp, TensionUp, TensionDown, ProtectionAmulet, ShopTelephone, AttractionWhistle,
    GodOfDeath = 12, GodOfDeathSlashing, Devil, Fairy, SquareNumGuide, WarpEnd, DevilMagic, FairyMagic, Leaving,
}

/// <summary>Who says something on the board without being asked.</summary>
public enum BubbleKind
{
    Boss,
}

/// <summary>The tiles with which a stage is laid out.</summary>
public enum DebugTileKind
{
    Warp_Enter0, Warp_Enter1, Warp_Enter2, Warp_Enter3, Warp_Enter4, Warp_Enter5, Warp_Enter6, Warp_Enter7, Warp_Enter8, Warp_Enter9,
    Warp_Exit0 = 10, Warp_Exit1, Warp_Exit2, Warp_Exit3, Warp_Exit4, Warp_Exit5, Warp_Exit6, Warp_Exit7, Warp_Exit8, Warp_Exit9,
    BossMiddle1 = 20, BossMiddle2, BossMiddle3, BossMiddle4, BossMiddle5, Boss, Checkpoint, Inn, Shop,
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
    None, StatusUp_Speed01, StatusUp_Speed02, StatusUp_AdvantageSlime01, StatusUp_AdvantageSlime02,
    StatusUp_AdvantageCreature01 = 5, StatusUp_AdvantageCreature02, StatusUp_AdvantageGhost01,
    StatusUp_AdvantageGhost02 = 8, StatusUp_AdvantageMachine01, StatusUp_AdvantageMachine02,
    StatusUp_AdvantageDeamon01 = 11, StatusUp_AdvantageDeamon02, StatusUp_AdvantageGolem01,
    StatusUp_AdvantageGolem02 = 14, StatusUp_AdvantageUndead01, StatusUp_AdvantageUndead02,
    StatusUp_AdvantageDragon01 = 17, StatusUp_AdvantageDragon02, InitialItem_DiceRafting, InitialItem_DicePlus,
    InitialItem_DrawingWhistle = 21, InitialItem_HealRank2, InitialItem_HealRank1, InitialItem_HealRank3,
    InitialItem_BuffAttack = 25, InitialItem_BuffCritical, InitialItem_BuffMaxHp, InitialBuff_AddDice,
    InitialBuff_CompensatoryAttack = 29, InitialBuff_CompensatoryMaxHP, InitialOther_Tension01,
    InitialOther_Tension02 = 32, TurnEnd_HPHeal, TurnEndOrUsedItem_UnderFiftyAttack, InitialItem_ProtectionAmulet,
    MapDamage_MapDamageToGold = 36, SelectDice_AttackGainedOverFive, SelectDice_GoldGainedOverFive,
    StopSquare_TensionGainInNormal = 39, StopSquare_HPHealGainInNormal, Continue_MaxHP,
    StopSquare_ChangeNormalToGold = 42, StopSquare_ChangeNormalToNormalChest, StartBattle_ReduceSkillCoolTime,
    StartBattle_HPHeal = 45, TensionUp_HPHeal, Continue_Attack, Other_DiceBingo, Other_RateUpLowerDice,
    Other_RateUpHigherDice = 50, Other_DoubleFairyAndDevilMagicEffect, StopSquare_BossHPHeal,
    InitialBuff_OnlyOpening = 53, SelectDice_HPHeal_NormalDice, StopSquare_ChangeNormalToHappening,
    Other_ItemSquare = 56, DuringBattle_ReduceSkillCoolTime_WorkerDead, DuringBattle_ReduceSkillCoolTime_UseSkill,
    DuringBattle_WithstandAttack = 59, Other_ChangeNormalDiceToLowerDice,
}
