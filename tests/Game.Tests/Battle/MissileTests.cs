/*
 * Fires one volley at three foes and checks that its five missiles strike the one in the middle,
 * from two starting places of the owner, and leave no effect behind.
 */
using Q8206.World.Battle;

namespace Game.Tests.Battle;

public class MissileTests : FightTest
{
    [Theory]
    [InlineData(0)]
    [InlineData(20)]
    public void Missiles_pass_others_by_and_hit_the_strongest_foe_once_each(float from)
    {
        var fight = Stand(out var hits, Slime, Goat, Slime);
        var (owner, strong) = (fight.Chara.CharaUnitList[0], fight.Enemy.LineUp[1]);
        // So much health makes the goat the strongest and lets it outlive five hits.
        strong.Param.Hp = 1_000_000;
        owner.Position += new System.Numerics.Vector2(from, 0);
        var skill = new SkillMissile(new()
        {
            MoveSpeed = 8, EmitDelay = 0.15f, Scale = 1,
            Levels = [new() { EffectName = "BattleSkill_Missile00001", Count = 5, EmitMaxCount = 3, DamageRate = 1 }],
        }, owner);
        Assert.True(skill.DoExecute());
        Step(fight, 6);
        Assert.Equal(5, hits.Count);
        Assert.All(hits, hit => Assert.Same(strong, hit.Unit));
        Assert.Empty(fight.Effects.Shown);
    }
}
