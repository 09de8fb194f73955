/*
 * Surrounds the owner with balls that circle him at a changing distance. Execute calls Circle once
 * for each ball with its starting angle, and everything after that happens in the ball's
 * callbacks. Each ball keeps its own angle and time, but all get the same steps and speed, so the
 * ring stays evenly spaced.
 */
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataRotatingBall : MasterSkillData<MasterSkillLevelDataRotatingBall>
{
    [Key("d")] public float RotateSpeed { get; init; }
    [Key("e")] public Ease Curve { get; init; }
}

public sealed record MasterSkillLevelDataRotatingBall : MasterSkillEffectData
{
    [Key("l")] public int Count { get; init; }
    [Key("m")] public float DurationTime { get; init; }
    [Key("n")] public float ScalingTime { get; init; }
    [Key("o")] public float Distance { get; init; }

    internal override IReadOnlyList<object> Extent => [Count, DurationTime, ScalingTime, Distance];
}

/// <summary>A ring opens around the owner, circles him for a while, and closes again. Whoever touches it is hit. It ends when he falls.</summary>
public sealed class SkillRotatingBall(MasterSkillDataRotatingBall data, CharacterUnit owner)
    : SkillBase<MasterSkillLevelDataRotatingBall>(data, owner)
{
    protected override void Execute()
    {
        Fight.Presenter.Sounded(SeDefine.FireballAppearing, Owner);
        // The first ball starts ahead of the owner, the others at equal parts of a full turn: four
        // of them stand 90 degrees apart.
        for (int i = 0; i < Level.Count; i++)
            Circle((Owner.Direction > 0 ? 0 : MathF.PI) + MathF.Tau * i / Level.Count);
    }

    void Circle(float angle)
    {
        var ball = Fight.Effects.Take(Level.EffectName, this);
        ball.Position = Owner.Body.Middle;
        ball.SetOnTriggerEnter(foe =>
        {
            Fight.Presenter.Sounded(SeDefine.FireballHitting, foe);
            Hit(foe, Level, ball.Area.Shape.Middle);
        });
        // Opening and closing come on top of the duration: 5 seconds with a scaling time of 0.5
        // make 6.
        float time = 0, end = Level.DurationTime + 2 * Level.ScalingTime;
        ball.Fly(delta =>
        {
            time += delta;
            if (time >= end || !Owner.IsAlive)
            {
                ball.Finish();
                return;
            }
            // The speed is in radians per second; a positive one turns counterclockwise.
            angle += data.RotateSpeed * delta;
            var (sin, cos) = MathF.SinCos(angle);
            // It closes as it has opened.
            float open = data.Curve.At(Math.Min(time, end - time) / Level.ScalingTime, 1);
            // In those 6 seconds, the balls are equally far out at 0.25 and at 5.75. The owner's
            // middle is read anew at each step, so the ring moves along with him.
            ball.Position = Owner.Body.Middle + new Vector2(cos, sin) * (Math.Clamp(open, 0, 1) * Level.Distance);
        });
    }
}
