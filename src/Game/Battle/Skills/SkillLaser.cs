using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataLaser : MasterSkillData<MasterSkillLevelDataLaser>
{
    [Key("d")] public float Width { get; init; }
    [Key("e")] public string LaserTextureName { get; init; } = "";
    [Key("f")] public Rgba LaserTextureColor { get; init; }
    [Key("g")] public string NoiseTextureName { get; init; } = "";
    [Key("h")] public Rgba NoiseTextureColor { get; init; }
    [Key("j")] public float NoiseSpeed { get; init; }
    [Key("k")] public string HeadEffectName { get; init; } = "";
    [Key("l")] public string TrailEffectName { get; init; } = "";
    [Key("m")] public string HitEffectName { get; init; } = "";
    [Key("n")] public bool IsHitFirstOne { get; init; }

    public override IReadOnlyList<string> GetEffectNames(int level) =>
        [LaserTextureName, NoiseTextureName, HeadEffectName, TrailEffectName, HitEffectName];
}

public sealed record MasterSkillLevelDataLaser : MasterSkillHitData
{
    [Key("e")] public float DurationTime { get; init; }
    [Key("f")] public float Length { get; init; }

    internal override IReadOnlyList<object> Extent => [DurationTime, Length];
}

/// <summary>
/// The owner stands still, charges, and lets a beam shine from his head wherever he looks. It hurts whom it reaches several times a second.
/// </summary>
public sealed class SkillLaser : SkillBase<MasterSkillLevelDataLaser>
{
    const float FadeSeconds = 0.3f;

    /// <summary>How deep a beam that ends at a foe goes into it.</summary>
    const float Depth = 0.2f;

    readonly MasterSkillDataLaser _data;
    readonly Ticks _ticks;
    readonly List<EnemyUnit> _reached = [];

    /// <summary>What charges at the owner's head. It stays there while the beam shines.</summary>
    SkillEffect? _head;
    Beam? _beam;
    BattleClock.Sequence? _shining;

    /// <param name="Noise">Runs along the light.</param>
    /// <param name="Trail">Where the beam ends.</param>
    sealed record Beam(SkillEffect Head, SkillEffect Light, SkillEffect Noise, SkillEffect Trail)
    {
        public SkillEffect[] Parts { get; } = [Head, Trail, Light, Noise];
    }

    public SkillLaser(MasterSkillDataLaser data, CharacterUnit owner) : base(data, owner)
    {
        (_data, _ticks) = (data, new(Level.DurationTime));
        owner.OnUnitDie += _ => Break();
    }

    Vector2 Head => Owner.HeadPos - Owner.Position;

    /// <summary>Used again, a beam that still shines begins anew, without another charge.</summary>
    protected override void Execute()
    {
        if (_beam is { } beam)
        {
            Shine(beam);
            return;
        }
        Fight.Presenter.Sounded(SeDefine.ChargeBeam, Owner);
        if (_head is not null)
            return;
        Owner.AddState(UnitState.Skill);
        var head = _head = Take(_data.HeadEffectName);
        head.Play(SkillEffectState.Start, onComplete: () => Launch(head));
    }

    SkillEffect Take(string name)
    {
        var effect = Fight.Effects.Take(name, this);
        (effect.Follows, effect.Position, effect.Scale) = (Owner, Head, new(Owner.Direction, 1));
        // Drawn behind people, so that they can be seen in the light.
        effect.IsBehind = true;
        return effect;
    }

    void Launch(SkillEffect head)
    {
        Fight.Presenter.Silenced(SeDefine.ChargeBeam);
        Fight.Presenter.Hums(SeDefine.LaunchBeam, Owner);
        head.Play(SkillEffectState.Idle, isLoop: true);
        _beam = new(head, Take(_data.LaserTextureName), Take(_data.NoiseTextureName), Take(_data.TrailEffectName));
        _beam.Trail.Appear();
        Shine(_beam);
    }

    void Shine(Beam beam)
    {
        _shining?.Stop();
        _shining = Fight.Clock.Run(Steps());

        IEnumerator<float> Steps()
        {
            for (int i = 0; _ticks.Interval * i < Level.DurationTime; i++)
            {
                Hit(beam);
                yield return _ticks.Interval;
            }
            End(beam);
        }
    }

    void Hit(Beam beam)
    {
        float length = FindReached();
        foreach (var foe in _reached)
            Hit(foe);
        foreach (var part in beam.Parts)
            (part.Position, part.Scale) = (Head, new(Owner.Direction, 1));
        beam.Trail.Position += new Vector2(length * Owner.Direction, 0);
        beam.Light.Band = new(length, _data.Width, _data.LaserTextureColor, 0);
        beam.Noise.Band = new(length, _data.Width, _data.NoiseTextureColor, _data.NoiseSpeed);
    }

    /// <summary>Answers how far the beam comes.</summary>
    float FindReached()
    {
        _reached.Clear();
        var (from, dir) = (Owner.HeadPos, Owner.Direction);
        EnemyUnit? nearest = null;
        foreach (var foe in Fight.Enemy.EnemyUnitList)
        {
            var (min, max) = (foe.Body.Min, foe.Body.Max);
            // What lies behind the beam's beginning, or beyond its end, is left out.
            bool isBeside = dir > 0 ? max.X < from.X || min.X > from.X + Level.Length : min.X > from.X || max.X < from.X - Level.Length;
            if (isBeside || !foe.IsTouchable || max.Y < from.Y - _data.Width / 2 || min.Y > from.Y + _data.Width / 2)
                continue;
            if (!_data.IsHitFirstOne)
                _reached.Add(foe);
            else if (Away(foe) <= Math.Min(nearest is null ? Level.Length : Away(nearest), Level.Length))
                nearest = foe;
        }
        if (nearest is null)
            return Level.Length;
        _reached.Add(nearest);
        return Math.Max(Math.Abs(nearest.EdgeTowards(from, out _).X - from.X) - Depth, 0);

        float Away(EnemyUnit foe) => Math.Abs(foe.Position.X - from.X);
    }

    void Hit(EnemyUnit foe)
    {
        if (!foe.IsAlive)
            return;
        Hurt(foe, Level, _ticks.Share);
        var spark = Fight.Effects.PlayOnce(_data.HitEffectName, default, this);
        int dir = foe.CommonHit(Owner.HeadPos, spark);
        // In the beam, however high the foe is.
        spark.Position = spark.Position with { Y = Owner.HeadPos.Y };
        if (Level.KnockbackX != 0 || Level.KnockbackY != 0)
            foe.SetHitBack(dir, Level.KnockbackX, Level.KnockbackY);
    }

    /// <summary>The light goes out slowly; by then the owner runs again.</summary>
    void End(Beam beam)
    {
        Fight.Presenter.Silenced(SeDefine.LaunchBeam);
        Owner.RemoveState(UnitState.Skill);
        beam.Head.Finish();
        beam.Trail.Finish();
        Fight.Clock.Run(Fade(beam.Light));
        Fight.Clock.Run(Fade(beam.Noise));
        Forget();
    }

    IEnumerator<float> Fade(SkillEffect light)
    {
        for (float width = light.Band.Width, left = width; left > 0 && light.Follows == Owner; left -= width * Fight.Clock.Delta / FadeSeconds)
        {
            light.Band = light.Band with { Width = left };
            yield return 0;
        }
        if (light.Follows == Owner)
            Fight.Effects.Release(light);
    }

    /// <summary>The owner has fallen. The beam goes at once, without fading, since another skill can revive him in the same step.</summary>
    void Break()
    {
        if (_head is not { } head)
            return;
        Fight.Presenter.Silenced(_beam is null ? SeDefine.ChargeBeam : SeDefine.LaunchBeam);
        _shining?.Stop();
        foreach (var part in _beam?.Parts ?? [head])
            Fight.Effects.Release(part);
        Forget();
    }

    void Forget() => (_head, _beam, _shining) = (null, null, null);
}
