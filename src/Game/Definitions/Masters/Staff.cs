using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.Data;

/// <summary>An employee at one class step; the status block holds the battle values of this step.</summary>
public sealed record MasterCharacterData : MasterStatusBase
{
    [Key("a")] public int Id { get; init; }
    /// <summary>The step, 1 when hired.</summary>
    [Key("b")] public int ClassId { get; init; }
    /// <summary>Level at which the step can be taken, and beyond which the step below cannot go.</summary>
    [Key("c")] public int ClassLevel { get; init; }
    [Key("d")] public int ClassUpGold { get; init; }
    [Key("s")] public uint SkillID { get; init; }
    [Key("t")] public int Rarity { get; init; }
}

/// <summary>How an employee looks and how he is hired.</summary>
public sealed record MasterCharacterProfileData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public long ScoutMoney { get; init; }
    /// <summary>World of the stage whose clearing opens the hiring.</summary>
    [Key("c")] public int ScoutId { get; init; }
    [Key("d")] public int ScoutArea { get; init; }
    [Key("e")] public string IconName { get; init; } = "";
    [Key("f")] public string IconSilhouette { get; init; } = "";
    [Key("g")] public string MiniIconName { get; init; } = "";
    [Key("h")] public string WorldIconName { get; init; } = "";
    /// <summary>Price in premium coins.</summary>
    [Key("i")] public long ScoutBlackMoney { get; init; }
    [Key("j")] public string AnimeName { get; init; } = "";
    [Key("k")] public int SortId { get; init; }
    [Key("l")] public string MiniIconSilhouette { get; init; } = "";
    /// <summary>The guide may announce this employee as the next one to win.</summary>
    [Key("r")] public bool IsInduce { get; init; }
    /// <summary>Stands in the special section, not in the ordinary hiring list.</summary>
    [Key("s")] public bool IsSpecial { get; init; }
}

/// <summary>A companion who can join a team during a trip. His values are shares of the team's average.</summary>
public sealed record MasterCompanionData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("c")] public float RateHp { get; init; }
    [Key("d")] public float RateAttack { get; init; }
    [Key("i")] public float BaseCritical { get; init; }
    [Key("j")] public float BaseMoveSpeed { get; init; }
    [Key("k")] public float BaseHitbackRate { get; init; }
    [Key("x")] public float BaseKnockbackRateX { get; init; }
    [Key("y")] public float BaseKnockbackRateY { get; init; }
    [Key("o")] public string WorldIconName { get; init; } = "";
    [Key("p")] public string AnimeName { get; init; } = "";
}

/// <summary>A worker of one employee.</summary>
public sealed record MasterWorkerData : MasterDataBase
{
    [Key("a")] public int EmployeeId { get; init; }
    /// <summary>Unique over all employees.</summary>
    [Key("b")] public int WorkerId { get; init; }
    /// <summary>Class step of the employee at which the worker joins.</summary>
    [Key("c")] public int OpenClassLevel { get; init; }
    [Key("d")] public string IconName { get; init; } = "";
    [Key("e")] public string AnimeName { get; init; } = "";
    [Key("f")] public SpecialStatus Status { get; init; }
    /// <summary>Percent.</summary>
    [Key("g")] public int Value { get; init; }
}

/// <summary>Abilities with which a recruited worker can come.</summary>
public sealed record MasterWorkerAbilityData : MasterStatusBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public int Rarity { get; init; }
    [Key("n")] public IReadOnlyList<MasterAdvantageData> Advantages { get; init; } = [];
}

/// <summary>Advantage over one race of enemies.</summary>
public sealed record MasterAdvantageData
{
    [Key("a")] public EnemyType EnemyType { get; init; }
    [Key("b")] public float Value { get; init; }
}

/// <summary>A family name that recruited workers can have.</summary>
public sealed record MasterWorkerFamilyData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
}

/// <summary>A given name that recruited workers can have.</summary>
public sealed record MasterWorkerNameData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public PersonType Type { get; init; } = PersonType.Male;
}

/// <summary>A look that recruited workers can have.</summary>
public sealed record MasterWorkerPersonData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public PersonType Type { get; init; } = PersonType.Male;
    [Key("c")] public string Icon { get; init; } = "";
    [Key("d")] public string AnimeName { get; init; } = "";
}

/// <summary>What an employee does for the others when he leads them. Not used: no table has such skills.</summary>
[NothingLeadsHere]
public sealed record MasterLeaderSkillData
{
    [Key("a")] public string SkillName { get; init; } = "";
    /// <summary>Whom it helps.</summary>
    [Key("b")] public Personality Personality { get; init; }
    [Key("c")] public TargetParameter TargetParameter { get; init; }
    [Key("d")] public float Value { get; init; }
}
