/*
 * Lets bolts fall in one or more rounds. Execute plays the sound and gives the Strike iterator to
 * the fight's clock. For each round Strike has ChoosePlaces pick the X positions, then starts and
 * finishes one effect at each, yielding the delays in between. The list of targets outlives a
 * round, so that tracking can strike survivors again.
 */
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataThunder : MasterSkillData<MasterSkillLevelDataThunder>
{
    [Key("d")] public float DelayOverall { get; init; }
    [Key("e")] public float Delay { get; init; }
    [Key("f")] public int LoopCount { get; init; }
    [Key("g")] public float LoopDelay { get; init; }
    [Key("h")] public bool Tracking { get; init; }
}

public sealed record MasterSkillLevelDataThunder : MasterSkillEffectData
{
    [Key("f")] public int Count { get; init; }
    [Key("g")] public float Range { get; init; }

    internal override IReadOnlyList<object> Extent => [Count];
}

/// <summary>Strikes foes near the middle of the view from above, one after the other, and the ground when there are too few.</summary>
public sealed class SkillThunder(MasterSkillDataThunder data, CharacterUnit owner) : SkillBase<MasterSkillLevelDataThunder>(data, owner)
{
    readonly List<EnemyUnit> _targets = [];

    protected override void Execute()
    {
        Fight.Presenter.Sounded(SeDefine.FallOfThunder, Owner);
        Fight.Clock.Run(Strike());
    }

    IEnumerator<float> Strike()
    {
        if (data.DelayOverall > 0)
            yield return data.DelayOverall;
        // A LoopCount of 0 or 1 gives a single round, in which neither LoopDelay nor Tracking
        // plays a part.
        bool isRepeated = data.LoopCount > 1;
        for (int loop = 0; loop < Math.Max(data.LoopCount, 1); loop++)
        {
            // The places are fixed before the waits, so a bolt falls where its foe stood then,
            // even if he has moved on.
            float[] places = ChoosePlaces(keepsTargets: data.Tracking && isRepeated);
            if (isRepeated && data.LoopDelay > 0)
                yield return data.LoopDelay;
            foreach (float x in places)
            {
                var strike = Take(Level.EffectName, Level);
                strike.Position = new(x, 0);
                strike.Play(SkillEffectState.Start);
                if (data.Delay > 0)
                    yield return data.Delay;
                // Finishing after the delay keeps a bolt going until the next one is due.
                strike.Finish();
            }
        }
    }

    /// <param name="keepsTargets">Whoever has survived is struck again.</param>
    float[] ChoosePlaces(bool keepsTargets)
    {
        float middle = Fight.Camera.X;
        _targets.RemoveAll(foe => !keepsTargets || !foe.IsAlive);
        if (_targets.Count < Level.Count)
        {
            foreach (var foe in Fight.Enemy.EnemyUnitList)
                if (Math.Abs(foe.Position.X - middle) <= Level.Range && !_targets.Contains(foe))
                    _targets.Add(foe);
            // Shuffling decides who is struck when more foes are in range than there are bolts;
            // kept targets are mixed in as well.
            Fight.Random.Shuffle(_targets);
        }
        // Where foes are few, half of the missing strikes fall on them a second time.
        int found = _targets.Count, more = found > 0 && found < Level.Count ? (Level.Count - found) / 2 + 1 : 0;
        // With 5 bolts and 2 foes, 3 / 2 + 1 = 2 are added, and the fifth bolt falls at random
        // within Range. The index may reach entries just added, so a lone foe can be taken several
        // times.
        for (int i = 0; i < more; i++)
            _targets.Add(_targets[i]);
        var places = new float[Level.Count];
        for (int i = 0; i < places.Length; i++)
            places[i] = i < _targets.Count ? _targets[i].Position.X : middle + Fight.Random.Range(-Level.Range, Level.Range);
        return places;
    }
}
