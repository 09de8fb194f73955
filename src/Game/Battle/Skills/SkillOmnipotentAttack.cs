using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Battle;

public sealed record MasterSkillDataOmnipotentAttack : MasterSkillData<MasterSkillLevelDataOmnipotentAttack>
{
    [Key("d")] public SkillSpawnPosition SpawnPos { get; init; } = SkillSpawnPosition.ScreenCenter;
}

public sealed record MasterSkillLevelDataOmnipotentAttack : MasterSkillEffectData;

/// <summary>One large blow in the middle of the view, or beside its owner, that hits whoever is there.</summary>
public sealed class SkillOmnipotentAttack(MasterSkillDataOmnipotentAttack data, CharacterUnit owner)
    : SkillBase<MasterSkillLevelDataOmnipotentAttack>(data, owner)
{
    protected override void Execute()
    {
        Fight.Presenter.Sounded(SeDefine.UsingSkill, Owner);
        bool isBeside = data.SpawnPos is SkillSpawnPosition.CharacterPosition;
        // Whichever way its owner looks: a stamp turned round would print mirror writing.
        Strike(Level, isBeside ? Owner.HeadPos : new Vector2(Fight.Camera.X, 0)).IsForAll = !isBeside;
    }
}
