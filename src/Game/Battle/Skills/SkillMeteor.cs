/*
 * Sends meteors down on the middle of the camera's view, to the number set by the skill's level.
 * Execute only starts Fall on the fight's clock; Fall waits, sounds and calls Drop once for each
 * meteor. Drop gives the effect one callback for contact and one for movement, which then carry it
 * to the ground without Fall, so several can be in the air together.
 */
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataMeteor : MasterSkillData<MasterSkillLevelDataMeteor>
{
    [Key("d")] public float Height { get; init; }
    [Key("e")] public float Angle { get; init; }
    [Key("f")] public float FallTime { get; init; }
    [Key("g")] public float Delay { get; init; }
    [Key("h")] public Ease Curve { get; init; }
}

public sealed record MasterSkillLevelDataMeteor : MasterSkillEffectData
{
    [Key("f")] public int Count { get; init; }
    [Key("g")] public float Range { get; init; }

    internal override IReadOnlyList<object> Extent => [Count];
}

/// <summary>Things fall from above on the middle of the view, one after the other, and hit whomever they meet on the way.</summary>
public sealed class SkillMeteor(MasterSkillDataMeteor data, CharacterUnit owner) : SkillBase<MasterSkillLevelDataMeteor>(data, owner)
{
    protected override void Execute() => Fight.Clock.Run(Fall());

    IEnumerator<float> Fall()
    {
        for (int i = 0; i < Level.Count; i++)
        {
            // Without a delay there is no yield, and all of them drop in the same step.
            if (data.Delay > 0)
                yield return data.Delay;
            Fight.Presenter.Sounded(SeDefine.FallingMeteors, Owner);
            Drop(i);
        }
    }

    /// <summary>None falls quite like another.</summary>
    void Drop(int look)
    {
        var to = new Vector2(Fight.Camera.X + Fight.Random.Range(-Level.Range, Level.Range), 0);
        // Degrees from the vertical. The owner's direction mirrors the slant, so that they come
        // from behind him and fall forwards.
        float angle = (data.Angle + Fight.Random.Range(-1f, 1f)) * Owner.Direction;
        var (sin, cos) = MathF.SinCos(angle * (MathF.PI / 180));
        // With 30 degrees, a height of 10 and an owner facing right, it starts about 5 to the left
        // of its goal and 8.7 above it, give or take the chance.
        var from = to + new Vector2(-sin, cos) * (data.Height + Fight.Random.Range(-1f, 1f));
        var meteor = Fight.Effects.Take(Level.EffectName, this);
        (meteor.Position, meteor.Rotation) = (from, angle);
        meteor.Wear(look);
        meteor.SetOnTriggerEnter(foe =>
        {
            SoundAnew(SeDefine.ExplodingMeteors, foe);
            Hit(foe, Level, meteor.Area.Shape.Middle);
        });
        float time = 0;
        meteor.Fly(delta =>
        {
            time += delta;
            // A curve may overshoot; the clamp keeps the meteor between its start and the ground.
            meteor.Position = Vector2.Lerp(from, to, Math.Clamp(data.Curve.At(time / data.FallTime, 1), 0, 1));
            if (time < data.FallTime)
                return;
            meteor.Rotation = 0;
            meteor.Finish();
        });
    }
}
