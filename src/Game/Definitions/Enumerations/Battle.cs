namespace Q8206.Definition;

/// <summary>Race of an enemy. <see cref="SpecialStatus"/> and <see cref="ExtraDamage"/> follow its order.</summary>
public enum EnemyType
{
    None = 0,
    Slime = 1,
    Creature = 2,
    Ghost = 3,
    Machine = 4,
    Daemon = 5,
    Golem = 6,
    Undead = 7,
    Dragon = 8,
}

/// <summary>Rank of an enemy.</summary>
public enum EnemyCategory
{
    None, Normal, MiddleBoss, Boss, Mimic,
}

/// <summary>Kind of battle that the board starts.</summary>
public enum EnemyGroup
{
    Normal, Hard, Middle, Mimic, Boss,
}

/// <summary>Rank of a dungeon's enemies.</summary>
[NothingLeadsHere]
public enum EnemyRank
{
    Normal, MediumBoss, BigBoss,
}

/// <summary>Size of an enemy's body.</summary>
public enum EnemySize
{
    S, S1, S2, M, M1, M2, L, L1, L2,
}

/// <summary>Rules for damage on top of a hit; the one for a race is 7 plus its <see cref="EnemyType"/>.</summary>
public enum ExtraDamage
{
    None, SelfMaxHP, SelfCurrentHP, SelfLossHP, TargetMaxHP, TargetCurrentHP, TargetLossHP, SelfMoveSpeed, Slime,
    Creature = 9, Ghost, Machine, Daemon, Golem, Undead, Dragon,
}

/// <summary>How hard a hit pushes.</summary>
public enum KonckbackLevel
{
    Normal, HighLv, Force,
}

/// <summary>Speed at which the player watches battles.</summary>
public enum BattleSpeed
{
    None, Normal, Fast, VeryFast,
}

/// <summary>How often one attack can hit.</summary>
public enum HitType
{
    OnceEachCollider, Once, EveryFrame,
}

/// <summary>What can touch what in a fight.</summary>
[NothingLeadsHere]
public enum Layer
{
    Object = 3, Enemy = 7, Character = 8,
    CharacterDamageReceiver = 14, EnemyDamageReceiver, CharacterDamageSender, EnemyDamageSender,
}

/// <summary>The ways in which skills work.</summary>
public enum SkillTemplate
{
    Meteor = 1,
    Recovery = 2,
    Buff = 3,
    CD_Reduction = 4,
    OmnipotentAttack = 5,
    Shuriken = 6,
    SuperDash = 7,
    Laser = 8,
    Summon = 9,
    TimeStop = 10,
    Mother = 11,
    Clone = 12,
    RotatingBall = 13,
    Voice = 14,
    Missile = 15,
    Thunder = 16,
    Pillar = 17,
    Pinball = 18,
    DamageZone = 19,
    Punch = 20,
}

/// <summary>What a skill is for.</summary>
public enum SkillCategory
{
    Attack = 1,
    Recovery = 2,
    Support = 3,
}

/// <summary>Where a skill appears.</summary>
public enum SkillSpawnPosition
{
    ScreenCenter = 1, CharacterPosition,
}

/// <summary>Whom a skill that changes values reaches.</summary>
public enum SkillBuffTarget
{
    Group = 1, All, Enemy,
}

/// <summary>Whom a skill that helps reaches.</summary>
public enum SkillTarget
{
    Group = 1, All,
}

/// <summary>How a skill effect is drawn.</summary>
public enum SkillEffectFormat
{
    Skeleton = 1, Sprite, SpriteAnimation = 4, Texture,
}

/// <summary>What a skill effect is doing.</summary>
public enum SkillEffectState
{
    Idle, Start, End,
}
