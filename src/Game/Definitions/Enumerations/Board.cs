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

/// <summary>Marks that a running dispatch carries.</summary>
public enum FlagKind
{
    None, Checkpoint, DiceShuffleFunc, ShopLineup, TutorialBattleWin, StageClear,
    RemoveBossObj = 50, RemoveMiddleBossObj, BattleComment,
    HiddenTreasure_DiceBingo = 100, TurnEnd_UnderFiftyAttack, TurnEnd_UnderTwentyAttack,
    SelectDice_AttackGainedOverFive = 103,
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
