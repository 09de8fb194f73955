using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataMissile : MasterSkillData<MasterSkillLevelDataMissile>
{
    [Key("d")] public float MoveSpeed { get; init; }
    [Key("e")] public float EmitDelay { get; init; }
    [Key("f")] public float Scale { get; init; }
}

public sealed record MasterSkillLevelDataMissile : MasterSkillEffectData
{
    [Key("f")] public int Count { get; init; }
    /// <summary>Missiles that fly at once.</summary>
    [Key("g")] public int EmitMaxCount { get => Math.Min(field, Count); init; }

    internal override IReadOnlyList<object> Extent => [Count];
}

/// <summary>
/// Missiles leave the owner's head in salvos and look for the strongest foe. Each keeps to one side of the straight way, and so flies a curve.
/// </summary>
public sealed class SkillMissile(MasterSkillDataMissile data, CharacterUnit owner) : SkillBase<MasterSkillLevelDataMissile>(data, owner)
{
    /// <summary>So close to the middle of its target a missile hits.</summary>
    const float Reach = 0.5f;

    /// <summary>Degrees beside the straight way, at most.</summary>
    const float Aside = 40;

    EnemyUnit? _target;

    protected override void Execute()
    {
        Fight.Presenter.Sounded(SeDefine.MissileBeingFired, Owner);
        Fight.Clock.Run(Emit());
    }

    IEnumerator<float> Emit()
    {
        for (int left = Level.Count; left > 0;)
        {
            int salvo = Math.Min(left, 1 + Fight.Random.Range(0, Math.Max(Level.EmitMaxCount, 1)));
            left -= salvo;
            if (data.EmitDelay > 0)
                yield return data.EmitDelay;
            for (; salvo > 0; salvo--)
                Launch();
        }
    }

    void Launch()
    {
        var missile = Fight.Effects.Take(Level.EffectName, this);
        missile.Position = Owner.HeadPos;
        missile.Scale = new(data.Scale);
        missile.LeavesTrail = true;
        missile.Rotation = Owner.Direction < 0 ? 180 : 0;
        float aside = Fight.Random.Range(-Aside, Aside);
        missile.SetOnTriggerEnter(foe =>
        {
            if (foe == _target)
                Explode(missile, foe);
        });
        missile.Fly(delta => Steer(missile, aside, delta));
    }

    /// <summary>Without any foe it flies on.</summary>
    void Steer(SkillEffect missile, float aside, float delta)
    {
        if (FindTarget() is { } target)
        {
            var way = target.Body.Middle - missile.Position;
            if (way.LengthSquared() < Reach * Reach)
            {
                Explode(missile, target);
                return;
            }
            missile.Rotation = MathF.Atan2(way.Y, way.X) * (180 / MathF.PI) + aside;
        }
        var (sin, cos) = MathF.SinCos(missile.Rotation * (MathF.PI / 180));
        missile.Position += new Vector2(cos, sin) * (data.MoveSpeed * delta);
        // It is drawn flying to the right, and must not fly home on its back.
        missile.Scale = new(data.Scale, cos < 0 ? -data.Scale : data.Scale);
    }

    /// <summary>All go for the same one, until it falls: the one with the most health, among equals the last.</summary>
    EnemyUnit? FindTarget()
    {
        if (_target is not { IsAlive: true })
        {
            _target = null;
            foreach (var foe in Fight.Enemy.EnemyUnitList)
                if (foe.Param.Hp >= (_target?.Param.Hp ?? 0))
                    _target = foe;
        }
        return _target;
    }

    void Explode(SkillEffect missile, EnemyUnit foe)
    {
        if (missile.State is SkillEffectState.End || !foe.IsAlive)
            return;
        Fight.Presenter.Sounded(SeDefine.MissileExplosion, foe);
        Hit(foe, Level, missile.Area.Shape.Middle);
        missile.Finish();
    }
}
