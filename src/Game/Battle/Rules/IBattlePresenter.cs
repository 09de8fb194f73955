namespace Q8206.World.Battle;

/// <summary>
/// Hears what happens in a fight and is over at once. What lasts (places, health, cool-downs, who is there) is read from the
/// <see cref="Fight"/> whenever it is drawn. A fight that nobody watches has one that does nothing.
/// </summary>
public interface IBattlePresenter
{
    /// <summary>A unit steps onto the field: with the team, with a wave, called by a skill or back from the fallen.</summary>
    void Entered(UnitBase unit) { }

    /// <summary>One of ours who had fallen is back on the field.</summary>
    void Returned(CharacterBase unit) { }

    /// <summary>A blow has landed, or has glanced off.</summary>
    void Struck(in Spark spark) { }

    /// <summary>A unit has lost health; 0 is a hit, too.</summary>
    void Hurt(UnitBase unit, int damage, bool isCritical) { }

    void Healed(UnitBase unit, int amount) { }

    /// <summary>Somebody runs and leaves dust behind.</summary>
    /// <param name="look">One of <see cref="UnitBase.DustLooks"/>.</param>
    void Dusty(UnitBase unit, int look) { }

    /// <summary>A skill has put something on the field, where it stays as long as it stands in <see cref="SkillEffects.Shown"/>.</summary>
    void Appeared(SkillEffect effect) { }

    /// <summary>Somebody has used his skill.</summary>
    void Used(SkillBase skill) { }

    /// <summary>What a skill has done has reached a foe.</summary>
    void Landed(SkillBase skill, EnemyUnit foe) { }

    /// <summary>Foes stand still for so many seconds.</summary>
    void TimeStopped(float seconds) { }

    /// <param name="from">The unit that makes the sound, or is hit by what makes it.</param>
    void Sounded(SeDefine sound, UnitBase from) { }

    /// <summary>A sound that goes on until it is silenced, or the fight is left.</summary>
    void Hums(SeDefine sound, UnitBase from) { }

    /// <summary>Stops a sound, whether it would have ended by itself or not.</summary>
    void Silenced(SeDefine sound) { }

    /// <summary>A foe has fallen and paid.</summary>
    /// <param name="treasure">The item that it dropped; null for none.</param>
    void Paid(EnemyUnit foe, long gold, int? treasure) { }
}

/// <param name="Unit">Whom the blow has met.</param>
/// <param name="Angle">Degrees.</param>
public readonly record struct Spark(UnitBase Unit, Vector2 At, float Angle, Vector2 Scale, bool IsCritical);
