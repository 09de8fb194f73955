/*
 * Opens a door near the owner and lets runners out of it at a steady pace. Execute starts Open on
 * the fight's clock, which waits, sets up the door, waits again, calls Run for each runner and
 * closes the door at the end. From then on a runner moves by its own callback until it has covered
 * its distance.
 */
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataMother : MasterSkillData<MasterSkillLevelDataMother>
{
    [Key("d")] public float Delay { get; init; }
    [Key("e")] public float MoveSpeed { get; init; }
    [Key("f")] public KonckbackLevel Konckback { get; init; }
    [Key("g")] public string SpawnEffectName { get; init; } = "";
    [Key("h")] public float SpawnEventTime { get; init; }

    /// <summary>
    /// The door belongs to the skill and not to a level, so its effect has to be added to the
    /// level's own.
    /// </summary>
    public override IReadOnlyList<string> GetEffectNames(int level) => [GetLvData(level).EffectName, SpawnEffectName];
}

public sealed record MasterSkillLevelDataMother : MasterSkillEffectData
{
    [Key("f")] public int Count { get; init; }
    [Key("g")] public float Distance { get; init; }
}

/// <summary>A door opens beside the owner, and a crowd runs out of it, straight ahead and over every foe.</summary>
public sealed class SkillMother(MasterSkillDataMother data, CharacterUnit owner) : SkillBase<MasterSkillLevelDataMother>(data, owner)
{
    /// <summary>Seconds between two who come through the door.</summary>
    const float Gap = 0.08f;

    /// <summary>The figures who come through it were drawn larger than others.</summary>
    const float Size = 0.5f;

    /// <summary>How near to the owner the door stands.</summary>
    const float Beside = 2;

    protected override void Execute()
    {
        Fight.Presenter.Sounded(SeDefine.LockerSummoning, Owner);
        Fight.Clock.Run(Open());
    }

    IEnumerator<float> Open()
    {
        if (data.Delay > 0)
            yield return data.Delay;
        // Taken once, like the door's position below: all runners go the same way from the same
        // place, even if the owner turns or walks on meanwhile.
        int direction = Owner.Direction;
        var door = Fight.Effects.Take(data.SpawnEffectName, this);
        (door.Position, door.IsBehind) = (new(Owner.Position.X + Fight.Random.Range(-Beside, Beside), 0), true);
        door.Appear();
        var at = door.Position;
        if (data.SpawnEventTime > 0)
            yield return data.SpawnEventTime;
        Fight.Presenter.Sounded(SeDefine.RunningGiantCreature, Owner);
        for (int i = 0; i < Level.Count; i++)
        {
            Run(i, at, direction);
            // This wait follows the last runner too, so with 10 runners the door stays for about
            // 0.8 seconds after the first.
            yield return Gap;
        }
        door.Finish();
    }

    void Run(int look, Vector2 from, int direction)
    {
        // A direction of -1 gives a scale of (-0.5, 0.5), which mirrors the figure to face left.
        var runner = Fight.Effects.Take(Level.EffectName, this);
        (runner.Position, runner.Scale) = (from, new Vector2(direction, 1) * Size);
        runner.Wear(look);
        runner.SetOnTriggerEnter(foe => Hit(foe, Level, runner.Area.Shape.Middle, push: data.Konckback));
        float way = 0;
        runner.Fly(delta =>
        {
            // Only in this state does it cover ground; otherwise it stays where it is, and its way
            // does not grow.
            if (runner.State is not SkillEffectState.Idle)
                return;
            way += data.MoveSpeed * delta;
            runner.Position = from + new Vector2(way * direction, 0);
            if (way >= Level.Distance)
                runner.Finish();
        });
    }
}
