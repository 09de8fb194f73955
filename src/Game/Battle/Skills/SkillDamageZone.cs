/*
 * Lays a field of effects around the middle of the view and hurts foes inside it at regular
 * intervals. Execute starts two sequences on the fight's clock that share one list: Lay fills it
 * with effects, and Hurt deals the damage, then stops the laying and finishes what is in the list.
 * The list belongs to a single use, while the running Lay is kept in a field.
 */
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataDamageZone : MasterSkillData<MasterSkillLevelDataDamageZone>;

public sealed record MasterSkillLevelDataDamageZone : MasterSkillEffectData
{
    [Key("l")] public float DurationTime { get; init; }
    /// <summary>
    /// Half the breadth: the zone reaches this far to either side of its middle.
    /// </summary>
    [Key("m")] public float Range { get; init; }
    [Key("o")] public int Count { get; init; }
    [Key("p")] public float Scale { get; init; }

    internal override IReadOnlyList<object> Extent => [DurationTime, Range];
}

/// <summary>Covers the middle of the view with things that hurt every foe among them, several times a second.</summary>
public sealed class SkillDamageZone(MasterSkillDataDamageZone data, CharacterUnit owner) : SkillBase<MasterSkillLevelDataDamageZone>(data, owner)
{
    const float Height = 2;

    readonly List<EnemyUnit> _touched = [];
    BattleClock.Sequence? _laying;

    protected override void Execute()
    {
        Fight.Presenter.Sounded(SeDefine.UsingSkill, Owner);
        // Read once, so the zone stays where it began when the view moves on.
        float middle = Fight.Camera.X;
        var laid = new List<SkillEffect>();
        _laying = Fight.Clock.Run(Lay(middle, laid));
        Fight.Clock.Run(Hurt(middle, laid));
    }

    /// <summary>One in each step: first an even row over the whole breadth, then others in between and above.</summary>
    IEnumerator<float> Lay(float middle, List<SkillEffect> laid)
    {
        float range = Level.Range;
        int half = Math.Max(Level.Count / 2, 1);
        // With Range 4 and Count 10, half is 5 and spacing 1.6: the first six stand from -4 to 4.
        // The other four lie around -1.92 to 1.92, 1.28 apart, each shifted by up to 0.8 and
        // raised by up to 0.8.
        float spacing = 2 * range / half, offset = spacing / 2, inner = (range - offset) * 2 / half;
        for (int i = 0; i < Level.Count; i++)
        {
            yield return 0;
            var at = new Vector2(middle, 0);
            if (Level.Count > 1)
                at += i <= half
                    ? new Vector2(spacing * i - range, 0)
                    : new(inner * (i - half) - (range - offset) + Fight.Random.Range(-offset, offset), Fight.Random.Range(0f, offset));
            // Only for show: it is given nothing to call on touch, so the damage comes from the
            // box in Hurt alone.
            var effect = Fight.Effects.Take(Level.EffectName, this);
            (effect.Position, effect.Scale, effect.IsBehind) = (at, new(Level.Scale), true);
            effect.Appear();
            laid.Add(effect);
        }
    }

    IEnumerator<float> Hurt(float middle, List<SkillEffect> laid)
    {
        var area = Shape.Box(new(middle - Level.Range, 0), new(middle + Level.Range, Height));
        area.Place(Matrix3x2.Identity);
        var ticks = new Ticks(Level.DurationTime);
        // Goes on only if a whole interval still fits. The tolerance keeps rounding from losing
        // the hit that falls exactly on the end.
        for (double end = Fight.Clock.Now + Level.DurationTime + BattleClock.Tolerance; Fight.Clock.Now + ticks.Interval <= end;)
        {
            yield return ticks.Interval;
            Fight.Enemy.EnemyUnitList.FindTouched(area, _touched);
            foreach (var foe in _touched)
                Hit(foe, Level, area.Middle, ticks.Share);
        }
        // No more of them are laid now, not even by a later use of the skill.
        _laying?.Stop();
        // The last one laid goes first, one in each step. They loop until finished, so one added
        // after this starts would stay.
        for (int i = laid.Count - 1; i >= 0; i--)
        {
            yield return 0;
            laid[i].Finish();
        }
    }
}
