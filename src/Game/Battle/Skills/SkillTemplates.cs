namespace Q8206.World.Battle;

using static SkillTemplate;

/// <summary>Makes the skill of somebody who is in a fight.</summary>
public delegate SkillBase SkillMaker<in TData>(TData data, CharacterUnit owner) where TData : MasterSkillData;

/// <summary>A way in which skills work.</summary>
/// <param name="Record">Has the numbers of such a skill.</param>
public sealed record SkillWay(Type Record, SkillMaker<MasterSkillData> Create);

/// <summary>What skills can do. Each has a class in a file of its own, beside the two records of its numbers.</summary>
public static class SkillTemplates
{
    public static IReadOnlyDictionary<SkillTemplate, SkillWay> All { get; } = new Dictionary<SkillTemplate, SkillWay>
    {
        // They fly, fall or roll.
        [Meteor] = Of<MasterSkillDataMeteor>(static (data, owner) => new SkillMeteor(data, owner)),
        [Missile] = Of<MasterSkillDataMissile>(static (data, owner) => new SkillMissile(data, owner)),
        [Mother] = Of<MasterSkillDataMother>(static (data, owner) => new SkillMother(data, owner)),
        [Pinball] = Of<MasterSkillDataPinball>(static (data, owner) => new SkillPinball(data, owner)),
        [RotatingBall] = Of<MasterSkillDataRotatingBall>(static (data, owner) => new SkillRotatingBall(data, owner)),
        [Shuriken] = Of<MasterSkillDataShuriken>(static (data, owner) => new SkillShuriken(data, owner)),
        // They strike where they are.
        [DamageZone] = Of<MasterSkillDataDamageZone>(static (data, owner) => new SkillDamageZone(data, owner)),
        [Laser] = Of<MasterSkillDataLaser>(static (data, owner) => new SkillLaser(data, owner)),
        [Pillar] = Of<MasterSkillDataPillar>(static (data, owner) => new SkillPillar(data, owner)),
        [Thunder] = Of<MasterSkillDataThunder>(static (data, owner) => new SkillThunder(data, owner)),
        [Voice] = Of<MasterSkillDataVoice>(static (data, owner) => new SkillVoice(data, owner)),
        [OmnipotentAttack] = Of<MasterSkillDataOmnipotentAttack>(static (data, owner) => new SkillOmnipotentAttack(data, owner)),
        [Punch] = Of<MasterSkillDataPunch>(static (data, owner) => new SkillPunch(data, owner)),
        [SuperDash] = Of<MasterSkillDataSuperDash>(static (data, owner) => new SkillSuperDash(data, owner)),
        // They help our side.
        [TimeStop] = Of<MasterSkillDataTimeStop>(static (data, owner) => new SkillTimeStop(data, owner)),
        [Buff] = Of<MasterSkillDataBuff>(static (data, owner) => new SkillBuff(data, owner)),
        [Clone] = Of<MasterSkillDataClone>(static (data, owner) => new SkillClone(data, owner)),
        [CD_Reduction] = Of<MasterSkillDataCD_Reduction>(static (data, owner) => new SkillCD_Reduction(data, owner)),
        [Recovery] = Of<MasterSkillDataRecovery>(static (data, owner) => new SkillRecovery(data, owner)),
        [Summon] = Of<MasterSkillDataSummon>(static (data, owner) => new SkillSummon(data, owner)),
    };

    static SkillWay Of<TData>(SkillMaker<TData> create) where TData : MasterSkillData =>
        new(typeof(TData), (data, owner) => create((TData)data, owner));
}
