using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataSuperDash : MasterSkillData<MasterSkillLevelDataSuperDash>
{
    [Key("d")] public KonckbackLevel Konckback { get; init; }
}

public sealed record MasterSkillLevelDataSuperDash : MasterSkillEffectData
{
    [Key("f")] public float MoveSpeed { get; init; }
}

/// <summary>The owner draws back and shoots at the foe whom all attack, until he hits somebody or has flown past.</summary>
public sealed class SkillSuperDash(MasterSkillDataSuperDash data, CharacterUnit owner) : SkillBase<MasterSkillLevelDataSuperDash>(data, owner)
{
    /// <summary>Seconds until he has his full speed; for the most part of them he moves backwards.</summary>
    const float WindUp = 0.3f;

    /// <summary>How far he flies past his target, and how far when there is none.</summary>
    const float Beyond = 2, Ahead = 6;

    SkillEffect? _effect;
    Vector2 _way, _middle;
    float _left, _elapsed;
    bool _hits;

    protected override void Execute()
    {
        Fight.Presenter.Sounded(SeDefine.TackleActivationStarting, Owner);
        var target = CommonTarget;
        var way = target is null ? new(Ahead * Owner.Direction, 0) : target.Position - Owner.Position;
        float distance = way.Length();
        _way = distance > 0 ? way / distance : Vector2.UnitX;
        (_left, _elapsed, _hits) = (distance + Beyond, 0, false);
        Owner.SetDirectionForce(1);
        Owner.AddState(UnitState.Skill | UnitState.SkillAction);
        Owner.Rotation = MathF.Atan2(_way.Y, _way.X) * (180 / MathF.PI);

        var effect = _effect ?? Start(); // sent off once more on his way, he keeps what he has around him
        effect.SetOnTriggerEnter(null);
        (effect.Rotation, effect.Scale) = (Owner.Rotation, new(1, _way.X < 0 ? -1 : 1));
        // It is drawn standing on the ground, and flies around him.
        effect.Position = _middle - Vector2.TransformNormal(_middle, effect.Place);
    }

    SkillEffect Start()
    {
        Owner.OnUnitDie += Fallen;
        _middle = Owner.Body.Middle - Owner.Position; // once he flies, his body lies a step behind him
        _effect = Fight.Effects.Take(Level.EffectName, this);
        _effect.Follows = Owner;
        _effect.Fly(Dash);
        return _effect;
    }

    void Dash(float delta)
    {
        _elapsed += delta;
        float part = Math.Min(_elapsed / WindUp, 1), step = part * part * (6 * part - 5) * Level.MoveSpeed * delta;
        _left -= step;
        // He does not fly into the ground. Only when he draws back from somebody in the air may he sink in a little, or he would then fly over him.
        Owner.Position += step * (_way.Y < 0 && Owner.Position.Y <= 0 ? _way with { Y = 0 } : _way);
        if (step >= 0 && !_hits)
        {
            _hits = true;
            _effect!.SetOnTriggerEnter(Tackle);
        }
        if (_left < 0)
            Stop();
    }

    void Tackle(EnemyUnit foe)
    {
        if (_effect is not { } effect || !foe.IsAlive)
            return;
        Fight.Presenter.Sounded(SeDefine.PowerfulTackle, foe);
        Hit(foe, Level, effect.Area.Shape.Middle, push: data.Konckback);
        Stop();
    }

    void Fallen(UnitBase unit) => Stop();

    /// <summary>He stands upright again and looks where the fight is.</summary>
    void Stop()
    {
        if (_effect is not { } effect)
            return;
        _effect = null;
        Owner.OnUnitDie -= Fallen;
        Owner.RemoveState(UnitState.Skill | UnitState.SkillAction);
        Owner.Rotation = 0;
        if (Fight.Target.EnemyTarget is { } target)
            Owner.SetDirectionForce(target.Position.X > Owner.Position.X ? 1 : -1);
        effect.Position += Owner.Position;
        effect.Follows = null;
        effect.Finish();
    }
}
