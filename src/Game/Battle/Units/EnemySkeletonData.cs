using System.Collections.Concurrent;
using Q8206.World.Data;
using Stage.Skeletons;

namespace Q8206.World.Battle;

/// <summary>
/// How a kind of foe strikes, as its figure says: each motion "Attack…" is a blow, each pair of "AttackBone…" and "AttackCollision…" an area that
/// hurts while the motion shows it. What a blow does stands in the table.
/// </summary>
public sealed record EnemySkeletonData(MasterEnemySkeletonData Master, SkeletonData Look)
{
    public IReadOnlyList<string> AttackColNames { get; } =
        [.. Look.Bones.Select(bone => bone.Name).Where(name => name.StartsWith(Define.BoneAttack))
            .Select(name => Define.CollisionAttack + Number(name, Define.BoneAttack)).Distinct()];

    public bool IsCanAttack => Blows.Count > 0;

    /// <summary>The motion of each blow, and what it does.</summary>
    public IReadOnlyList<(string Motion, MasterEnemySkeletonAttackData Attack)> Blows { get; } =
        [.. Look.Motions.Select(motion => motion.Name).Where(name => name.StartsWith(Define.AnimAttack))
            .OrderBy(name => Number(name, Define.AnimAttack))
            .Select((name, i) => (name, Master.GetAttack(i)))];

    static int Number(string name, string before) => int.TryParse(name.AsSpan(before.Length), out int number) ? number : 0;
}

/// <summary>The figures that fights need, each looked at once. Any number of fights can share them.</summary>
/// <param name="find">Finds a figure by its name in the tables; null where nobody needs to see it. Foes are always needed.</param>
/// <param name="clips">Finds effects that are no figures but pictures, one after the other.</param>
/// <param name="picture">Finds those that are one picture.</param>
public sealed class BattleFigures(
    RunTables tables, Func<string, SkeletonData?> find, Func<string, SkillSpriteAnimationClips?> clips, Func<string, Picture?> picture)
{
    readonly ConcurrentDictionary<string, EffectLook> _effects = [];
    readonly ConcurrentDictionary<MasterEnemyData, EnemySkeletonData> _enemies = [];

    public UnitFigure? Figure(string name) => find(name) is { } look ? new(look) : null;

    internal EffectLook Effect(string name) => _effects.GetOrAdd(name, name => Define.GetSkillEffectFormat(name) switch
    {
        SkillEffectFormat.Skeleton => new(name, find(name), SkillSpriteAnimationClips.NoSeconds),
        SkillEffectFormat.SpriteAnimation when clips(name) is { } phases => new(name, null, phases.Seconds, phases.First?.Size ?? default),
        SkillEffectFormat.Sprite => new(name, null, SkillSpriteAnimationClips.NoSeconds, picture(name)?.Size ?? default),
        _ => new(name, null, SkillSpriteAnimationClips.NoSeconds),
    });

    public EnemySkeletonData Enemy(MasterEnemyData master) => _enemies.GetOrAdd(master, master => new(tables.EnemySkeletonMaster[master.SkeletonID],
        find(master.SkeletonName) ?? throw new InvalidOperationException($"Foe {master.Id} has no figure")));
}
