/*
 * Each use throws a fan of cards, one after another, that can hit foes on the way. Execute plays
 * the sound and gives the Throw iterator to the fight's clock; the iterator yields the delays and
 * asks AngleOf for each card's direction. The second Throw works out two Bezier curves, takes an
 * effect and gives it a callback that moves it along the first curve, then the second, and
 * finishes it.
 */
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataShuriken : MasterSkillData<MasterSkillLevelDataShuriken>
{
    [Key("d")] public float CenterAngle { get; init; }
    [Key("e")] public float RangeAngle { get; init; }
    [Key("f")] public float UpDistance { get; init; }
    [Key("g")] public float DownDistanceRate { get; init; }
    [Key("h")] public float UpTime { get; init; }
    [Key("i")] public float DownTime { get; init; }
    [Key("j")] public Ease CurveUp { get; init; }
    [Key("k")] public Ease CurveDown { get; init; }
    [Key("l")] public float Delay { get; init; }
    [Key("m")] public float RotateSpeed { get; init; }
    [Key("n")] public bool HitOnce { get; init; }
}

public sealed record MasterSkillLevelDataShuriken : MasterSkillEffectData
{
    [Key("f")] public int Count { get; init; }

    internal override IReadOnlyList<object> Extent => [Count];
}

/// <summary>Cards fly from the owner's head like a fan: each rises along its own direction and then sweeps down to the ground.</summary>
public sealed class SkillShuriken(MasterSkillDataShuriken data, CharacterUnit owner) : SkillBase<MasterSkillLevelDataShuriken>(data, owner)
{
    protected override void Execute()
    {
        Fight.Presenter.Sounded(SeDefine.FlyingBusinessCards, Owner);
        Fight.Clock.Run(Throw());
    }

    IEnumerator<float> Throw()
    {
        // One set serves all cards of this use, so HitOnce means once for the whole fan, not once
        // for each card.
        var hit = new HashSet<EnemyUnit>();
        for (int i = 0; i < Level.Count; i++)
        {
            if (data.Delay > 0)
                yield return data.Delay;
            Throw(AngleOf(i), hit);
        }
    }

    /// <summary>From the middle outwards, by turns to both sides. An even number of cards leaves the middle free.</summary>
    internal float AngleOf(int card)
    {
        int steps = card / 2 + 1;
        // With 3 cards over 90 degrees the offsets are 0, 30, -30; with 4 over 80 they are -20,
        // 20, -40, 40.
        return data.CenterAngle + data.RangeAngle / Level.Count * (card % 2 == 1 ? steps : Level.Count % 2 == 1 ? 1 - steps : -steps);
    }

    void Throw(float angle, HashSet<EnemyUnit> hit)
    {
        var head = new Vector3(Owner.HeadPos, 0);
        var (sin, cos) = MathF.SinCos(angle * (MathF.PI / 180));
        // Angle 0 points straight up, and positive angles lean to the left.
        var turn = head + new Vector3(-sin, cos, 0) * data.UpDistance;
        // The fall goes on sideways in proportion to the rise: a turn 3 to the right with a rate
        // of 1 lands 6 to the right, at height 0.
        var end = new Vector3(turn.X + data.DownDistanceRate * (turn.X - head.X), 0, 0);
        int direction = end.X > head.X ? 1 : -1;
        // It leaves upwards, turns on the way outwards, and comes down from there.
        BezierCurve.GetControlPointQuadratic(head, turn, Vector3.UnitY, -Vector3.UnitX, out var rise, out var beforeTurn);
        // The second control point is dropped, because the fall uses its own end in that place.
        BezierCurve.GetControlPointQuadratic(turn, end, Vector3.UnitX, default, out var afterTurn, out _);

        var card = Fight.Effects.Take(Level.EffectName, this);
        (card.Position, card.Rotation, card.Scale) = (Owner.HeadPos, angle, new(direction, 1));
        card.SetOnTriggerEnter(foe =>
        {
            if (!data.HitOnce || foe.IsAlive && hit.Add(foe))
                Hit(foe, Level, card.Area.Shape.Middle);
        });
        float time = 0;
        bool isFalling = false;
        card.Fly(delta =>
        {
            time += delta;
            if (isFalling && time > data.DownTime)
            {
                card.Finish();
                return;
            }
            Vector3 at;
            float share = isFalling ? data.CurveDown.At(time / data.DownTime, 1) : data.CurveUp.At(time / data.UpTime, 1);
            if (isFalling)
                BezierCurve.GetPointCubic(turn, end, afterTurn, end, share, out at);
            else
                BezierCurve.GetPointCubic(head, turn, rise, beforeTurn, share, out at);
            card.Position = new(at.X, at.Y);
            card.Rotation -= (1 - share) * data.RotateSpeed * direction;
            // The time starts again from 0, since the fall is measured against DownTime alone.
            if (!isFalling && time >= data.UpTime)
                (time, isFalling) = (0, true);
        });
    }
}
