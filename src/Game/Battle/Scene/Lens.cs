namespace Q8206.World.Battle;

/// <summary>
/// What the picture shows of the field: all employees, the foe whom they attack, and every skill at work. Its edges make room as fast as people run,
/// and come back so slowly that nobody who runs to and fro rocks the picture. It hurries with the fight, and holds its breath with it.
/// </summary>
sealed class Lens(Fight fight)
{
    /// <summary>How much to both sides of whoever has won. Ours stand for a photograph then, where the fight's own camera looks.</summary>
    public const float Photo = 2.2f;

    /// <summary>A foe who is farther away from ours is not shown yet. The picture runs with them until he is near.</summary>
    const float Near = 5;

    /// <summary>Beside whoever stands outermost.</summary>
    const float Margin = 0.8f;

    /// <summary>Canvas units for a unit of the field at most: the highest giant still fits below the gauge of his life.</summary>
    public const float Largest = 100;

    /// <summary>What part of its way an edge makes in a second, and how far it comes at most: nobody runs faster.</summary>
    const float Outwards = 12, Inwards = 0.3f, OnTheWay = 3, Fastest = 12;

    /// <summary>Seconds in which the picture jumps to its place: the scene is still covered.</summary>
    const float Opening = 0.1f;

    float _from, _to;

    /// <summary>Canvas units for a unit of the field.</summary>
    public float Unit { get; private set; }

    /// <summary>Along the field.</summary>
    public float Middle => (_from + _to) / 2;

    /// <param name="width">Of the picture.</param>
    /// <param name="seconds">That have passed in the fight.</param>
    public void Follow(float width, float seconds)
    {
        if (fight.Camera.IsHeld)
            return;
        var (from, to, inwards) = Find();
        if (fight.Clock.Now < Opening)
            (_from, _to) = (from, to);
        _from -= Way(_from - from);
        _to += Way(to - _to);
        Unit = Math.Min(width / (_to - _from), Largest);

        float Way(float outwards) =>
            Math.Clamp(outwards * Math.Min(1, (outwards > 0 ? Outwards : inwards) * seconds), -Fastest * seconds, Fastest * seconds);
    }

    /// <summary>What should be seen, and how fast the edges may come back to it.</summary>
    (float From, float To, float Inwards) Find()
    {
        var (from, to, inwards) = (float.MaxValue, float.MinValue, OnTheWay);
        if (fight.State is not BattleState.End)
        {
            ShowOurs(all: false);
            if (from > to) // no employee stands any more, and whoever is left fights on
                ShowOurs(all: true);
        }
        if (from > to) // all come together for the photograph
        {
            float middle = fight is { State: BattleState.End, IsWon: false, Target.EnemyTarget: { } winner } ? winner.Position.X : fight.Camera.X;
            (from, to) = (middle - Photo, middle + Photo);
        }
        else if (fight.Target.EnemyTarget is { IsAlive: true, Body: { Min.X: var left, Max.X: var right } })
        {
            if (left < to + Near && right > from - Near)
                inwards = Inwards;
            (from, to) = (Math.Min(from, Math.Max(left - Margin, from - Near)), Math.Max(to, Math.Min(right + Margin, to + Near)));
        }
        // By number, since this list would leave its enumerator behind in every frame.
        for (int i = 0; i < fight.Effects.Shown.Count; i++)
            if (fight.Effects.Shown[i] is { IsForAll: false, Follows: null, Position.X: var x }
                && Math.Abs(x - fight.Camera.X) < fight.Camera.HalfWidth) // whatever has left the fight's own view is gone
                Show(x);
        return (from - Margin, to + Margin, inwards);

        void ShowOurs(bool all)
        {
            foreach (var unit in fight.Chara.AllAliveList)
                if (all || unit is CharacterUnit { IsDouble: false })
                    Show(unit.Position.X);
        }

        void Show(float x) => (from, to) = (Math.Min(from, x), Math.Max(to, x));
    }
}
