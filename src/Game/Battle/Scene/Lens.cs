namespace Q8206.World.Battle;

/// <summary>
/// Decides which part of the field is drawn: all employees and companions, the foe whom they attack and all others close by, bosses, and every
/// skill at work. Its edges move outwards as fast as people run, but come back slowly, so that the picture stays calm when somebody runs to and fro.
/// It moves in the time of the fight.
/// </summary>
/// <param name="viewOf">Finds how somebody is seen.</param>
sealed class Lens(Fight fight, Func<UnitBase, UnitView> viewOf)
{
    /// <summary>
    /// How much the picture shows to both sides of the winners at the end. After a victory that is where the fight's own camera looks, since our
    /// people gather there for a photograph.
    /// </summary>
    public const float Photo = 2.6f;

    /// <summary>
    /// A foe who is farther away from ours is shown only where there is room for him. Elsewhere the picture runs with them until he is near.
    /// </summary>
    const float Near = 5;

    /// <summary>Whoever is no farther away from ours is fighting with them.</summary>
    const float AtHand = 1.5f;

    /// <summary>Beside whoever stands outermost, as he is seen.</summary>
    const float Margin = 0.8f;

    /// <summary>Canvas units for a unit of the field at most, and for a grown-up.</summary>
    public const float Largest = 92;

    /// <summary>
    /// Which part of its way the whole picture or an edge makes in a second, and the most that it moves in one: nobody runs faster than that.
    /// </summary>
    const float Along = 2, Outwards = 12, Inwards = 0.45f, OnTheWay = 3, Fastest = 12;

    /// <summary>Seconds in which the picture jumps to its place: the scene is still covered.</summary>
    const float Opening = 0.1f;

    /// <summary>Seconds of the fight for which the last blow is still looked at. In slow motion they are long.</summary>
    const float BlowSeconds = 0.15f;

    float _from, _to, _since;

    /// <summary>Canvas units for a unit of the field.</summary>
    public float Unit { get; private set; } = Largest;

    /// <summary>Along the field.</summary>
    public float Middle => (_from + _to) / 2;

    /// <summary>Where a foe has fallen last.</summary>
    public float Blow { get; set; }

    /// <summary>Whether the last blow has been seen, and the picture turns to whoever has won.</summary>
    public bool IsOver => _since >= BlowSeconds;

    /// <param name="width">Of the picture.</param>
    /// <param name="seconds">That have passed in the fight.</param>
    public void Follow(float width, float seconds)
    {
        if (fight.State is BattleState.End && !IsOver)
        {
            _since += seconds;
            seconds = Time.Delta; // it must be there before anybody draws breath again
        }
        if (fight.Camera.IsHeld)
            return;
        var (from, to, inwards) = Find(width / Largest);
        if (fight.Clock.Now < Opening)
            (_from, _to) = (from, to);
        // Or a fight that moves on would leave half of the picture empty behind it. The last blow is looked at from where it was seen.
        float along = inwards > 0 ? Way((from + to) / 2 - Middle, Along) : 0;
        (_from, _to) = (_from + along, _to + along);
        _from -= Edge(_from - from);
        _to += Edge(to - _to);
        Unit = Math.Min(width / (_to - _from), Largest);

        float Edge(float outwards) => Way(outwards, outwards > 0 ? Outwards : inwards);
        float Way(float way, float part) => Math.Clamp(way * Math.Min(1, part * seconds), -Fastest * seconds, Fastest * seconds);
    }

    /// <summary>What should be seen, and how fast the edges may come back to it.</summary>
    /// <param name="room">How much the picture shows in any case.</param>
    (float From, float To, float Inwards) Find(float room)
    {
        var (from, to, inwards) = (float.MaxValue, float.MinValue, OnTheWay);
        if (!IsOver)
            ShowOurs(all: fight.Chara.IsStaffOut); // then whoever is left fights on
        if (from > to)
        {
            if (fight is { State: BattleState.End, IsWon: false, Target.EnemyTarget: { } winner })
                ShowWinners(winner);
            else
                Show(fight.Camera.X); // where all come together for the photograph
            float middle = (from + to) / 2;
            Show(middle - Photo);
            Show(middle + Photo);
        }
        else if (fight.State is BattleState.End)
        {
            inwards = 0;
            Show(Blow - Margin);
            Show(Blow + Margin); // since the picture comes nearer for a moment
        }
        else
            ShowFoes();
        // By number, since this list would leave its enumerator behind in every frame.
        for (int i = 0; !IsOver && i < fight.Effects.Shown.Count; i++)
            if (fight.Effects.Shown[i] is { IsForAll: false, Beside: null, Position.X: var x }
                && Math.Abs(x - fight.Camera.X) < fight.Camera.HalfWidth) // whatever has left the fight's own view is gone
                Show(x);
        float margin = (to - from) * Margin / (room - 2 * Margin); // equally broad in the picture, however much that shows
        return (from - margin, to + margin, inwards);

        void ShowOurs(bool all)
        {
            foreach (var unit in fight.Chara.AllAliveList)
                if (all || !viewOf(unit).IsOfCrowd)
                    ShowWhole(unit);
        }

        void ShowWhole(UnitBase unit)
        {
            var (left, right) = viewOf(unit).Breadth;
            (from, to) = (Math.Min(from, left), Math.Max(to, right));
        }

        void ShowWinners(EnemyUnit one)
        {
            Show(one.Position.X); // he can have fallen together with the last of ours, before others come
            for (int i = 0; i < fight.Enemy.EnemyUnitList.Count; i++)
                if (fight.Enemy.EnemyUnitList[i] is { IsShown: true } foe && Math.Abs(foe.Position.X - one.Position.X) < Near)
                    ShowWhole(foe);
        }

        void ShowFoes()
        {
            var (least, most) = (from, to);
            foreach (var unit in fight.Chara.AllAliveList) // whoever runs ahead of the employees meets them first
                (least, most) = (Math.Min(least, unit.Position.X), Math.Max(most, unit.Position.X));
            for (int i = 0; i < fight.Enemy.EnemyUnitList.Count; i++)
                if (fight.Enemy.EnemyUnitList[i] is { IsAlive: true, IsShown: true, Position.X: var x } foe
                    && (foe == fight.Target.EnemyTarget || x > least - AtHand && x < most + AtHand || viewOf(foe).IsBoss))
                    ShowFoe(foe);

            void ShowFoe(EnemyUnit foe)
            {
                var (left, right) = viewOf(foe).Breadth;
                if (left < most + Near && right > least - Near || Math.Max(to, right) - Math.Min(from, left) + 2 * Margin < room)
                    inwards = Inwards;
                else
                    (left, right) = (Math.Max(left, least - Near), Math.Min(right, most + Near));
                (from, to) = (Math.Min(from, left), Math.Max(to, right));
            }
        }

        void Show(float x) => (from, to) = (Math.Min(from, x), Math.Max(to, x));
    }
}
