using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataPinball : MasterSkillData<MasterSkillLevelDataPinball>
{
    [Key("d")] public float MoveSpeed { get; init; }
    [Key("e")] public float Delay { get; init; }
}

public sealed record MasterSkillLevelDataPinball : MasterSkillEffectData
{
    [Key("f")] public int Times { get; init; }
    [Key("g")] public int Count { get => Math.Max(field, 1); init; }

    internal override IReadOnlyList<object> Extent => [Times, Count];
}

/// <summary>
/// Something flies to and fro between the edges of the view and the ground, until it has bounced so many times. It hits every foe that it meets.
/// </summary>
public sealed class SkillPinball(MasterSkillDataPinball data, CharacterUnit owner) : SkillBase<MasterSkillLevelDataPinball>(data, owner)
{
    /// <summary>How far from an edge it turns back.</summary>
    const float Rim = 0.5f;

    protected override void Execute() => Fight.Clock.Run(Launch());

    IEnumerator<float> Launch()
    {
        for (int i = 0; i < Level.Count; i++)
        {
            Fight.Presenter.Sounded(SeDefine.MissileExplosion, Owner);
            if (data.Delay > 0)
                yield return data.Delay;
            Pass();
        }
    }

    void Pass()
    {
        var ball = Take(Level.EffectName, Level);
        (ball.Position, ball.LeavesTrail) = (Owner.HeadPos, true);
        var way = CommonTarget is { } foe
            ? Vector2.Normalize(foe.Position - ball.Position) : new(Owner.Direction, 0);
        var (since, bounces) = (0f, 0);
        ball.Fly(delta =>
        {
            var back = Bounce(ball.Position, way);
            if (back != way)
            {
                (way, since, bounces) = (back, 0, bounces + 1);
                if (bounces > Level.Times + 1)
                {
                    ball.Rotation = 0;
                    ball.Wear(bounces);
                    ball.Finish();
                    return;
                }
                Fight.Effects.PlayOnce(Level.EffectName, ball.Position, this).Wear(bounces);
            }
            since += delta;
            // Each push makes it fast again, for a second.
            ball.Position += way * ((2 - Ease.OutCirc.At(since)) * data.MoveSpeed * delta);
            ball.Rotation = MathF.Atan2(way.Y, way.X) * (180 / MathF.PI);
        });
    }

    /// <summary>From the sides it always comes back downwards.</summary>
    Vector2 Bounce(Vector2 at, Vector2 way)
    {
        var view = Fight.Camera;
        if (way.X < 0 && at.X <= view.X - view.HalfWidth + Rim || way.X > 0 && at.X >= view.X + view.HalfWidth - Rim)
            return new(-way.X, -Math.Abs(way.Y));
        return way.Y < 0 && at.Y <= Rim || way.Y > 0 && at.Y >= view.Top - Rim ? way with { Y = -way.Y } : way;
    }
}
