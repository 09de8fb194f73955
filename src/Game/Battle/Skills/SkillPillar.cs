using System.Numerics;
using Q8206.Data;
using Q8206.Definition;

namespace Q8206.World.Battle;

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
        // All places are drawn before the first of them waits.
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
        SoundAnew(SeDefine.HugeThrustingVigorouslyOutOfTheEarth);
        pillar.Finish();
    }
}
