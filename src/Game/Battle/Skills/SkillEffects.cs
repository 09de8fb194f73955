namespace Q8206.World.Battle;

/// <summary>The effects of all skills: those on the field and, by name, those that wait to be used again.</summary>
public sealed class SkillEffects(Fight fight, BattleFigures figures)
{
    readonly Dictionary<string, Stack<SkillEffect>> _idle = [];
    readonly List<SkillEffect> _shown = [];

    public IReadOnlyList<SkillEffect> Shown => _shown;

    /// <summary>Makes the first effect of each kind that the team's skills will need.</summary>
    public void Prepare()
    {
        foreach (var skill in fight.Skill.SkillList)
            foreach (string name in skill.Data.GetEffectNames(skill.SkillLv))
                Release(Take(name));
    }

    /// <param name="by">In whose time it lives; null for the fight's.</param>
    public SkillEffect Take(string name, SkillBase? by = null)
    {
        var effect = _idle.TryGetValue(name, out var idle) && idle.TryPop(out var free) ? free : new(this, figures.Effect(name));
        (effect.IsShown, effect.By) = (true, by);
        _shown.Add(effect);
        foreach (var part in effect.Parts)
            fight.Contacts.Add(part.Area);
        fight.Presenter.Appeared(effect);
        return effect;
    }

    public void Release(SkillEffect effect)
    {
        if (!_shown.Remove(effect))
            return;
        foreach (var part in effect.Parts)
            fight.Contacts.Remove(part.Area);
        effect.Reset();
        effect.IsShown = false;
        if (!_idle.TryGetValue(effect.Name, out var idle))
            _idle[effect.Name] = idle = [];
        idle.Push(effect);
    }

    /// <summary>Only the end of an effect: a blow, a puff of dust.</summary>
    public SkillEffect PlayOnce(string name, Vector2 at, SkillBase? by = null)
    {
        var effect = Take(name, by);
        effect.Position = at;
        effect.Finish();
        return effect;
    }

    /// <summary>An effect around a unit, as large as that.</summary>
    public SkillEffect TakeFor(UnitBase unit, string name, SkillBase? by = null)
    {
        var effect = Take(name, by);
        (effect.Follows, effect.Scale) = (unit, new(unit.HeightScale));
        return effect;
    }

    /// <summary>The effect of this name that already surrounds a unit, as long as a buff lasts.</summary>
    internal SkillEffect? FindShared(UnitBase unit, string name)
    {
        foreach (var effect in _shown)
            if (effect.Users > 0 && effect.Follows == unit && effect.Name == name)
                return effect;
        return null;
    }

    internal void Step()
    {
        for (int i = _shown.Count - 1; i >= 0; i = Math.Min(i, _shown.Count) - 1)
            if (_shown[i] is { Follows.IsAlive: false } orphan)
                Release(orphan);
            else
                _shown[i].Step(_shown[i].By?.DeltaTime ?? fight.Clock.Delta);
    }
}
