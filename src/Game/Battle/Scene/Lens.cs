namespace Q8206.World.Battle;

/// <summary>
/// How near the player stands, and where he looks. Rules hang on the fight's own camera, which shows every fight alike; the lens picks from that
/// view what tells most: people as large as they fit, and in the middle the foe whom all of ours attack. What a skill does is always in the picture.
/// </summary>
sealed class Lens(Fight fight)
{
    /// <summary>Canvas units for a grown-up, when few stand close together and when many do.</summary>
    const float Largest = 146, Smallest = 88;

    /// <summary>Beside whoever is higher than this, people may be smaller.</summary>
    const float Giant = 2, BesideGiants = 76, AboveGiants = 1.3f;

    /// <summary>A picture shows a phone's part of the field, whatever else a wide window has room for.</summary>
    const float Widest = 760;

    /// <summary>Around those in the middle, and more for how far all are scattered. A straggler must not make the others small.</summary>
    const float Room = 0.85f, RoomForScattered = 1.05f, Straggler = 3.5f;

    /// <summary>Part of the way in a second: it draws back sooner than it closes in, so that nobody who comes is missed.</summary>
    const float ClosingIn = 1.5f, DrawingBack = 2.5f, ForSkills = 9, Following = 5;

    /// <summary>Beside the middle between the two whom the fight is about: more of ours, or of where their skill lands.</summary>
    const float Aside = 0.4f;

    /// <summary>
    /// While the sides are far apart ours stay in the picture, or the foes whom a skill is about to reach: so far from its middle, as a share of
    /// its half.
    /// </summary>
    const float Within = 0.5f;

    /// <summary>Around what must be seen, and how broad it may get. Skills can need as much as the fight's own view shows.</summary>
    const float Margin = 0.8f, Broadest = 7.5f;

    bool _isSet;

    /// <summary>The middle of our people, whom everybody looks at when no foe is left.</summary>
    float _ours;

    /// <summary>Canvas units for a grown-up.</summary>
    public float Grownup { get; private set; } = Smallest;

    /// <summary>Along the field.</summary>
    public float Middle { get; private set; }

    /// <summary>A skill is on its way to the foes.</summary>
    public bool LooksAhead { get; set; }

    /// <summary>Somebody who wants to be seen beside the foe whom all attack; null for nobody.</summary>
    public UnitBase? Caller { get; set; }

    /// <param name="width">Of the picture.</param>
    /// <param name="sky">From the ground line up to what lies over the picture.</param>
    public void Follow(float width, float sky, float seconds)
    {
        float wanted = Wanted(width, sky);
        bool isForSkill = Caller is not null || fight.Camera.Needed != default;
        var (from, to) = Needed(out float aim);
        if (from < to)
            wanted = Math.Min(wanted, width / (to - from));
        Grownup += (wanted - Grownup) * Part(wanted > Grownup ? ClosingIn : isForSkill ? ForSkills : DrawingBack);
        float half = width / 2 / Grownup;
        if (from == to)
            aim = from + Math.Clamp(aim - from, -half * Within, half * Within);
        else
            aim = to - from < 2 * half ? Math.Clamp(aim, to - half, from + half) : (from + to) / 2;
        if (!fight.Camera.IsHeld)
            Middle += (aim - Middle) * Part(isForSkill ? ForSkills : Following);
        _isSet = true;

        float Part(float rate) => _isSet ? 1 - MathF.Exp(-rate * seconds) : 1;
    }

    /// <summary>What must not be outside the picture: the foe whom all attack, whoever of ours is nearest to it, and skills at work.</summary>
    /// <param name="aim">Where the player looks.</param>
    (float From, float To) Needed(out float aim)
    {
        var foe = fight.Target.EnemyTarget is { IsAlive: true } target ? target : fight.Enemy.EnemyUnitList.Nearest(Middle);
        float ours = foe is null ? _ours : fight.Chara.AllAliveList.Nearest(foe.Position.X)?.Position.X ?? Middle;
        float theirs = foe?.Position.X ?? ours;
        aim = foe is null ? ours : (ours + theirs) / 2 + (LooksAhead ? Aside : -Aside);
        var (from, to) = fight.Camera.Needed;
        float broadest = from < to ? 2 * fight.Camera.HalfWidth : Broadest;
        if (from == to)
            from = to = LooksAhead ? theirs : ours;
        if (Caller is { Position.X: var caller })
            Include(caller);
        Include(ours);
        Include(theirs);
        return from < to ? (from - Margin, to + Margin) : (from, to);

        void Include(float x)
        {
            if (Math.Max(to, x) - Math.Min(from, x) < broadest)
                (from, to) = (Math.Min(from, x), Math.Max(to, x));
        }
    }

    float Wanted(float width, float sky)
    {
        var (sum, aside, count, highest) = (0f, 0f, 0, 0f);
        foreach (var unit in fight.Chara.AllAliveList)
            Count(unit);
        _ours = count > 0 ? Middle + aside / count : Middle;
        foreach (var foe in fight.Enemy.EnemyUnitList)
            Count(foe);
        float scattered = count > 0 ? MathF.Sqrt(sum / count) : 0, near = Math.Min(width, Widest) / 2 / (Room + RoomForScattered * scattered);
        near = highest > Giant
            ? Math.Clamp(near, BesideGiants, Math.Max(sky / (AboveGiants * highest), BesideGiants))
            : Math.Clamp(near, Smallest, Largest);
        return near * MathF.Sqrt(CameraManager.ZoomMin / fight.Camera.Size);

        void Count(UnitBase unit)
        {
            float away = Math.Clamp(unit.Position.X - Middle, -Straggler, Straggler);
            aside += away;
            sum += away * away;
            count++;
            highest = Math.Max(highest, unit.HeightScale * UnitBase.BaseHeight);
        }
    }
}
