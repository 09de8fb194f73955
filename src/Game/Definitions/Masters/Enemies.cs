using System.Text.Json.Serialization;
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.Data;

/// <summary>An enemy.</summary>
public sealed record MasterEnemyData : MasterStatusBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public EnemyCategory EnemyCategory { get; init; }
    [Key("c")] public EnemyType EnemyType { get; init; }
    [Key("m")] public uint SkeletonID { get; init; }
    [Key("l")] public IReadOnlyList<MasterDropItemData> DropItems { get; init; } = [];

    /// <summary>Whether he is the leader of his kind. Leaders have no figure of their own, but that of another enemy of the kind.</summary>
    public bool LeadsHisKind => SkeletonID != Id;

    public string SkeletonName => Define.GetEnemySkeletonName(SkeletonID);
}

/// <summary>Body and attacks of an enemy's figure.</summary>
public sealed record MasterEnemySkeletonData : MasterDataBase
{
    static readonly MasterEnemySkeletonAttackData PlainAttack = new();

    [Key("a")] public uint Id { get; init; }
    [Key("b")] public EnemySize EnemySize { get; init; }
    /// <summary>The figure hurts whoever it runs into, not only when it attacks.</summary>
    [Key("c")] public bool IsMovingUseAttckCollider { get; init; }
    [Key("f")] public IReadOnlyList<MasterEnemySkeletonAttackData> Attacks { get; init; } = [];

    /// <summary>Settings of the attack with this index; a plain attack where the figure sets nothing special.</summary>
    public MasterEnemySkeletonAttackData GetAttack(int attackIndex) =>
        Attacks.FirstOrDefault(attack => attack.Index == attackIndex) ?? PlainAttack;
}

/// <summary>What is special about one attack of a figure. A rate that is not above 0 reads as the ordinary one.</summary>
public sealed record MasterEnemySkeletonAttackData
{
    [Key("a")] public int Index { get; init; }
    /// <summary>The body itself does not hit during this attack.</summary>
    [Key("b"), JsonConverter(typeof(OnlyOneConverter))] public bool IsExclusionBodyCollider { get; init; }
    [Key("c")] public float KnockbackAddRateX { get => OrDefault(field, Define.DefaultEnemyAttackKnockbackRate); init; }
    [Key("d")] public float KnockbackAddRateY { get => OrDefault(field, Define.DefaultEnemyAttackKnockbackRate); init; }
    [Key("e")] public float DamageRate { get => OrDefault(field, Define.DefaultEnemyAttackRate); init; }
    [Key("f")] public HitType HitType { get; init; }

    static float OrDefault(float value, float otherwise) => value > 0 ? value : otherwise;
}

/// <summary>A line-up that battles of a stage can draw.</summary>
public sealed record MasterEnemyAppearData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public int World { get; init; }
    [Key("c")] public int Stage { get; init; }
    /// <summary>Experience of the battle as a share of the stage's.</summary>
    [Key("d")] public float TensionRate { get; init; }
    /// <summary>Gold of the battle as a share of the run's base gold.</summary>
    [Key("e")] public float GoldRate { get; init; }
    [Key("f")] public float TreasureRate { get; init; }
    [Key("g")] public EnemyGroup EnemyGroup { get; init; }
    /// <summary>Squares that name this number get this line-up; 0 is for all others.</summary>
    [Key("h")] public int EnemyGroupSubId { get; init; }
    [Key("n")] public IReadOnlyList<MasterEnemyAppearPatternData> EnemyList { get; init; } = [];

    [JsonIgnore] public List<int> IdList => [.. EnemyList.Select(enemy => enemy.Id)];
}

/// <summary>Some enemies of one kind, each at a level from the lowest to the highest.</summary>
public sealed record MasterEnemyAppearPatternData
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public int Num { get; init; }
    [Key("c")] public int MinLevel { get; init; }
    [Key("d")] public int MaxLevel { get; init; }
}

/// <summary>What somebody says during a battle.</summary>
public sealed record MasterBattleCommentData : MasterDataBase
{
    [Key("a")] public int Id { get; init; }
    [Key("b")] public int WorldId { get; init; }
    /// <summary>0 is every stage of the world.</summary>
    [Key("c")] public int StageId { get; init; }
    /// <summary>Whether lines for the whole world, or for all worlds, can be spoken as well.</summary>
    [Key("d"), JsonConverter(typeof(OnlyOneConverter))] public bool IsAllowGeneral { get; init; }
    [Key("e")] public EnemyCategory Category { get; init; }
    [Key("f")] public BattleCommentTalker Talker { get; init; }

    /// <summary>
    /// The lines that can be spoken in a battle. These are the lines of its stage; those of its world, and then those of all worlds, are added as
    /// long as every line before allows it.
    /// </summary>
    public static List<MasterBattleCommentData> For(IEnumerable<MasterBattleCommentData> comments, int worldId, int stageId, EnemyGroup group)
    {
        var fitting = comments.Where(comment => comment.Category == Define.GetSpecialStatusFromEnemyType(group)).ToLookup(
            comment => (comment.WorldId, comment.StageId));
        List<MasterBattleCommentData> spoken = [.. fitting[(worldId, stageId)]];
        if (spoken.All(comment => comment.IsAllowGeneral))
        {
            spoken.AddRange(fitting[(worldId, 0)]);
            if (fitting[(worldId, 0)].All(comment => comment.IsAllowGeneral))
                spoken.AddRange(fitting[(0, 0)]);
        }
        return spoken;
    }
}
