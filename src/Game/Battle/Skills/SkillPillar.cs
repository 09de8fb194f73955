using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataPillar : MasterSkillData<MasterSkillLevelDataPillar>
{
    [Key("d")] public SkillSpawnPosition SpawnPos { get; init; } = SkillSpawnPosition.ScreenCenter;
    [Key("e")] public float ColumnDelay { get; init; }
    [Key("f")] public float RowDelay { get; init; }
    /// <summary>How far a pillar can stand from its place.</summary>
    [Key("g")] public float Random { get; init; }
}

public sealed record MasterSkillLevelDataPillar : MasterSkillEffectData
{
    [Key("l")] public int Column { get => Math.Max(field, 1); init; }
    [Key("m")] public float ColumnSpace { get; init; }
    [Key("n")] public int Row { get => Math.Max(field, 1); init; }
    [Key("o")] public float RowSpace { get; init; }
}

/// <summary>Rows and columns of things that rise out of the ground, one column after the other.</summary>
public sealed class SkillPillar(MasterSkillDataPillar data, CharacterUnit owner) : SkillBase<MasterSkillLevelDataPillar>(data, owner)
{
    protected override void Execute()
    {
        int dir = Owner.Direction;
        // Before their owner they begin as many units ahead as there are columns.
        float start = data.SpawnPos is SkillSpawnPosition.CharacterPosition
            ? Owner.HeadPos.X + Level.Column * dir
            : Fight.Camera.X - Level.ColumnSpace * Level.Column / 2 * dir;
        // All places are drawn by chance first, and then the delays: in another order the same seed would give another fight.
        var places = new Vector2[Level.Column * Level.Row];
        for (int i = 0; i < places.Length; i++)
            places[i] = new Vector2(start + Level.ColumnSpace * (i / Level.Row) * dir, Level.RowSpace * (i % Level.Row)) + Jitter();
        for (int i = 0; i < places.Length; i++)
            Fight.Clock.Run(Rise(i / Level.Row, places[i], data.Random > 0
                ? Fight.Random.Range(0, data.ColumnDelay + data.RowDelay)
                : data.ColumnDelay * (i / Level.Row) + data.RowDelay * (i % Level.Row)));
    }

    Vector2 Jitter() => data.Random > 0
        ? new(Fight.Random.Range(-data.Random, data.Random), Fight.Random.Range(-data.Random, data.Random))
        : default;

    IEnumerator<float> Rise(int column, Vector2 at, float delay)
    {
        var pillar = Take(Level.EffectName, Level);
        (pillar.Position, pillar.IsBehind) = (at, true);
        pillar.Wear(column);
        pillar.Play(SkillEffectState.Start);
        if (delay > 0)
            yield return delay;
        SoundAnew(SeDefine.HugeThrustingVigorouslyOutOfTheEarth, Owner);
        pillar.Finish();
    }
}
