using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataPunch : MasterSkillData<MasterSkillLevelDataPunch>;

public sealed record MasterSkillLevelDataPunch : MasterSkillEffectData
{
    [Key("f")] public int Count { get; init; }
    [Key("g")] public float Time { get; init; }

    internal override IReadOnlyList<object> Extent => [Count, Time];
}

/// <summary>
/// A stock of blows for some seconds, each of which lands where the player taps. Those that are left when the time is over land somewhere in view.
/// </summary>
public sealed class SkillPunch(MasterSkillDataPunch data, CharacterUnit owner) : SkillBase<MasterSkillLevelDataPunch>(data, owner)
{
    const float Aside = 5, High = 3;

    /// <summary>Blows that are left.</summary>
    public int Count { get; private set; }

    /// <summary>Seconds that are left for them.</summary>
    public float Time { get; private set; }

    /// <summary>Used once more meanwhile, it adds to the stock, and the time begins anew.</summary>
    protected override void Execute()
    {
        Fight.Presenter.Sounded(SeDefine.FallingMeteors, Owner);
        Count += Level.Count;
        Time = Level.Time;
    }

    public void Punch(Vector2 at)
    {
        if (Count <= 0)
            return;
        Count--;
        Strike(Level, at, SeDefine.ExplodingMeteors);
    }

    internal override void DoUpdate()
    {
        base.DoUpdate();
        // Blows that are left when the fight is over are lost.
        if (Fight.State is not BattleState.Battle)
            Count = 0;
        if (Count == 0)
            return;
        Time = Math.Max(Time - DeltaTime, 0);
        while (Time == 0 && Count > 0)
            Punch(new(Fight.Camera.X + Fight.Random.Range(-Aside, Aside), Fight.Random.Range(0, High)));
    }
}
