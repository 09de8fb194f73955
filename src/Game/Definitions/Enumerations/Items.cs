namespace Q8206.Definition;

/// <summary>Kind of an item.</summary>
public enum ItemType
{
    None, HpHeal,
    FieldHeal = 3, Treasure, Buff, QuestKey, Money, BlackMoney, Experience, Weapon, Armor, Accessory, Character,
    Sugoroku = 14, SugorokuAuto, StaminaRecovery, PotentialPoint, StaminaSkip, VideoSkip,
}

/// <summary>What an item does when it is used on the board.</summary>
public enum ItemEvent
{
    None, HPHeal, DiceFixed, DiceShuffle, DeliveryTelephone, SimplePortal, DrawingWhistle, DiceRafting, GoldCard,
    ProtectionAmulet = 9, Buff_Smoke, Buff_DicePlus, Buff_GetGold, Buff_RatioMaxHp, Buff_RatioAttack,
    Buff_RatioCritical = 15, Buff_RatioTreasureDrop, Buff_RatioBattleExp, Buff_RatioGold, Buff_RatioHpHeal,
    BringingItem_HpHeal = 20,
}

/// <summary>Where an item can be had.</summary>
public enum ItemGetRoute
{
    None, Office, Sugoroku, All,
}

/// <summary>Kind of a gain that the board shows.</summary>
public enum ItemGetKind
{
    TreasureCommon, HiddenTreasure, InventoryItem, Buff, NPC, BlackMoney,
}

/// <summary>Kind of a treasure.</summary>
public enum TreasureType
{
    None, Junk, Goods, HiddenTreasure, EnemyDrop,
}

/// <summary>Treasure chests; the number is the index in the tables of chances.</summary>
public enum ChestKind
{
    ChestSuspicious, ChestOld, ChestNormal, ChestRare, ChestSuperRare,
}

/// <summary>Whether an effect's value is an amount or a percentage.</summary>
public enum EffectUnit
{
    None, Value, Rate,
}

/// <summary>What a piece of equipment can raise.</summary>
public enum TargetParameter
{
    None = 0,
    Hp = 1,
    Attack = 2,
    Speed = 3,
    Critical = 4,
    All = 100,
    TreasureUp = 5,
    DropItemUp = 6,
    DropGoldUp = 7,
    DropExperienceUp = 8,
}

/// <summary>
/// What potentials, treasures, workers and floors raise. The advantage over a race is 99 plus its
/// <see cref="EnemyType"/>.
/// </summary>
public enum SpecialStatus
{
    None = 0,
    AttackUp = 1,
    HpUp = 2,
    MaxTpUp = 3,
    CriticalUp = 4,
    GoldUp = 5,
    TreasureUp = 6,
    SpeedUp = 7,
    RecoveryHpUp = 8,
    SlimeUp = 100,
    CreatureUp = 101,
    GhostUp = 102,
    MachineUp = 103,
    DeamonUp = 104,
    GolemUp = 105,
    UndeadUp = 106,
    DragonUp = 107,
}

/// <summary>Whether something counts by itself or only when all of its kind is there.</summary>
[NothingLeadsHere]
public enum CompleteType
{
    None, Only, Complete,
}

/// <summary>What a buff changes.</summary>
public enum BuffType
{
    None = 0,
    RatioMaxHp = 1,
    RatioAttack = 2,
    RatioCritical = 3,
    RatioTreasureDrop = 4,
    RatioBattleExp = 5,
    RatioHpHeal = 6,
    RatioGold = 7,
    GetGold = 8,
    Companion = 9,
    Smoke = 10,
    DicePlus = 11,
    Fairy = 12,
    Devil = 13,
    ExactlyStop = 9998,
    Continue = 9999,
}

/// <summary>When a buff acts.</summary>
public enum BuffActivation
{
    Given = 1, EveryTurn, StartBattle,
}

/// <summary>What a second buff of the same kind does.</summary>
public enum BuffDuplicationBehaviour
{
    AddNew, ExtentionExisting, DisableAddition,
}
