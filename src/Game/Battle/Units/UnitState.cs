namespace Q8206.World.Battle;

/// <summary>What a unit is doing; several can hold at once.</summary>
[Flags]
public enum UnitState
{
    /// <summary>Not on the field yet.</summary>
    None = 0,
    Wait = 1,
    Move = 2,
    /// <summary>Flies after a push, or falls.</summary>
    HitBack = 8,
    /// <summary>A foe looks for a moment to strike.</summary>
    WantAttack = 16,
    Attack = 32,
    /// <summary>A foe gets its breath back.</summary>
    AttackOver = 64,
    Skill = 128,
    /// <summary>A skill moves the unit.</summary>
    SkillAction = 256,
    /// <summary>A fallen foe.</summary>
    Dead = 1 << 30,
    /// <summary>One of ours who has fallen and can come back.</summary>
    Rest = 1 << 31,
}
