using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataVoice : MasterSkillData<MasterSkillLevelDataVoice>
{
    [Key("d")] public SkillSpawnPosition SpawnPos { get; init; } = SkillSpawnPosition.ScreenCenter;
}

public sealed record MasterSkillLevelDataVoice : MasterSkillEffectData;

/// <summary>A shout that hits every foe at once and throws all of them back, whatever they are doing.</summary>
public sealed class SkillVoice(MasterSkillDataVoice data, CharacterUnit owner) : SkillBase<MasterSkillLevelDataVoice>(data, owner)
{
    protected override void Execute()
    {
        Fight.Presenter.Sounded(SeDefine.SuperVoice, Owner);
        var shout = Fight.Effects.Take(Level.EffectName, this);
        shout.Position = data.SpawnPos is SkillSpawnPosition.CharacterPosition ? Owner.Position : new(Fight.Camera.X, 0);
        shout.Scale = new(Owner.Direction, 1);
        shout.Play(SkillEffectState.Start, onComplete: shout.Finish);
        // A copy, since foes can fall by it and leave the list.
        foreach (var foe in Fight.Enemy.EnemyUnitList.ToArray())
        {
            if (!foe.IsAlive)
                continue;
            int dir = foe.CommonHit(Owner.Body.Middle, Hurt(foe, Level));
            float along = Level.KnockbackX + Fight.Random.Range(0f, 4f), up = Level.KnockbackY + Fight.Random.Range(0f, 2f);
            foe.SetHitBackForce(dir, along, up);
        }
    }
}
