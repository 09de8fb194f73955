using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.Data;

/// <summary>
/// A row of one of the read-only tables. Tables are stored with keys of one or two letters, which each property names;
/// a key that a row lacks leaves 0, false, an empty text or an empty list. See <see cref="MasterJson"/> for the rest.
/// </summary>
public abstract record MasterDataBase;

/// <summary>Battle values of employees, enemies and workers.</summary>
public abstract record MasterStatusBase : MasterDataBase
{
    [Key("f")] public int BaseHp { get; init; }
    [Key("g")] public int BaseAttack { get; init; }
    /// <summary>Chance in percent.</summary>
    [Key("i")] public float BaseCritical { get; init; }
    [Key("j")] public float BaseMoveSpeed { get; init; }
    /// <summary>How far a unit is pushed back. At 0 and below nothing can push it.</summary>
    [Key("k")] public float BaseHitbackRate { get; init; }
    [Key("x")] public float BaseKnockbackRateX { get; init; }
    [Key("y")] public float BaseKnockbackRateY { get; init; }
    /// <summary>Hit points that each level above the first adds.</summary>
    [Key("ff")] public int UpHp { get; init; }
    /// <summary>Attack that each level above the first adds.</summary>
    [Key("gg")] public int UpAttack { get; init; }
}
