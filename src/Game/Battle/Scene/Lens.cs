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

    /// <summary>Around what must be seen.</summary>
    const float Margin = 0.6f;

    /// <summary>Sides that are so far from each other are not shown together; where others are nearer than so, they are what counts.</summary>
    const float Apart = 7.5f, Away = 4.5f;

    /// <summary>Whoever is so near to somebody else stands with him.</summary>
    const float Together = 2.5f;

    bool _isSet;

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
        var (ours, foe) = FindOpponents();
        var people = Show(ours, foe);
        var all = WithSkills(people);
        bool isForSkill = all != people;
        if (all.Breadth > 0)
            wanted = Math.Min(wanted, width / (all.Breadth + 2 * Margin));
        Grownup += (wanted - Grownup) * Part(wanted > Grownup ? ClosingIn : isForSkill ? ForSkills : DrawingBack);
        if (!fight.Camera.IsHeld)
            Middle += (Aim(ours, foe, all, width / 2 / Grownup) - Middle) * Part(isForSkill ? ForSkills : Following);
        _isSet = true;

        float Part(float rate) => _isSet ? 1 - MathF.Exp(-rate * seconds) : 1;
    }

    /// <summary>The foe whom all attack, and whoever of ours is nearest to it. While it is far away others are fought with.</summary>
    (float Ours, EnemyUnit? Foe) FindOpponents()
    {
        if (fight.Target.EnemyTarget is { IsAlive: true, Position.X: var x } target && OursAt(x) is var ours && Math.Abs(x - ours) < Away)
            return (ours, target);
        float people = FindPeople();
        return fight.Enemy.EnemyUnitList.Nearest(people) is { } foe ? (OursAt(foe.Position.X), foe) : (people, null);
    }

    float OursAt(float x) => fight.Chara.AllAliveList.Nearest(x)?.Position.X ?? Middle;

    /// <summary>The middle of those of ours who stand together: they can have been scattered to both sides.</summary>
    public float FindPeople()
    {
        var (at, sum, count) = (OursAt(Middle), 0f, 0);
        foreach (var unit in fight.Chara.AllAliveList)
            if (Math.Abs(unit.Position.X - at) < Together)
                (sum, count) = (sum + unit.Position.X, count + 1);
        return count > 0 ? sum / count : at;
    }

    /// <summary>Both of them, with all of a giant, or one as long as they are far apart.</summary>
    Stretch Show(float ours, EnemyUnit? foe) =>
        foe is null ? new(ours, ours)
        : Math.Abs(ours - foe.Position.X) < Apart ? new Stretch(foe.Body.Min.X, foe.Body.Max.X).With(ours)
        : LooksAhead ? new(foe.Position.X, foe.Position.X) : new(ours, ours);

    /// <summary>Skills at work are in the picture, and whoever has called one.</summary>
    Stretch WithSkills(Stretch seen)
    {
        var view = fight.Camera;
        if (fight.State is BattleState.End)
            return seen;
        if (Caller is { } caller)
            Add(caller.Position.X);
        // By number, since this list would leave its enumerator behind in every frame.
        for (int i = 0; i < fight.Effects.Shown.Count; i++)
        {
            var effect = fight.Effects.Shown[i];
            // What somebody only wears is seen with him, and what hits everybody comes down on those in the picture.
            if (effect.IsForAll || effect.Follows is { } unit && !unit.Has(UnitState.Skill))
                continue;
            Add(effect.Place.Translation.X);
            if (effect.NeedsView)
                seen = seen.With(view.X - view.HalfWidth + Margin).With(view.X + view.HalfWidth - Margin);
        }
        return seen;

        // Whatever has left the fight's own view is gone.
        void Add(float x) => seen = Math.Abs(x - view.X) < view.HalfWidth ? seen.With(x) : seen;
    }

    /// <param name="half">Of what the picture shows.</param>
    float Aim(float ours, EnemyUnit? foe, Stretch seen, float half)
    {
        float aim = foe is null ? ours : (ours + foe.Position.X) / 2 + (LooksAhead ? Aside : -Aside);
        if (seen.Breadth == 0)
            return seen.From + Math.Clamp(aim - seen.From, -half * Within, half * Within);
        half -= Margin;
        return seen.Breadth < 2 * half ? Math.Clamp(aim, seen.To - half, seen.From + half) : (seen.From + seen.To) / 2;
    }

    float Wanted(float width, float sky)
    {
        var (sum, count, highest) = (0f, 0, 0f);
        foreach (var unit in fight.Chara.AllAliveList)
            Count(unit);
        foreach (var foe in fight.Enemy.EnemyUnitList)
            Count(foe);
        float scattered = count > 0 ? MathF.Sqrt(sum / count) : 0, near = Math.Min(width, Widest) / 2 / (Room + RoomForScattered * scattered);
        near = highest > Giant
            ? Math.Clamp(near, BesideGiants, Math.Max(sky / (AboveGiants * highest), BesideGiants))
            : Math.Clamp(near, Smallest, Largest);
        return near * MathF.Sqrt(CameraManager.ZoomMin / Math.Min(fight.Camera.Size, CameraManager.EnterSize));

        void Count(UnitBase unit)
        {
            float away = Math.Min(Math.Abs(unit.Position.X - Middle), Straggler);
            sum += away * away;
            count++;
            highest = Math.Max(highest, unit.HeightScale * UnitBase.BaseHeight);
        }
    }
}

/// <summary>A part of the field.</summary>
readonly record struct Stretch(float From, float To)
{
    public float Breadth => To - From;

    public Stretch With(float x) => new(Math.Min(From, x), Math.Max(To, x));
}
