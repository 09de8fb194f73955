using Q8206.World.Battle;

namespace Gallery;

/// <summary>The skill of the first of the team, whenever it could be ready: --team 14,1,3 --skill-level 5 --pictures 10 --frames 12.</summary>
sealed class Skills : Fights
{
    protected override int[] Foes => [1, 4, 5, 1, 4, 5];
    protected override int FoeLevel => 25;
    protected override float Start => 2.6f;

    public override void Before(int picture)
    {
        base.Before(picture);
        var fight = Find<BattleManager>()!.Fight!;
        if (picture > 0)
        {
            (fight.Skill.SkillList[0] as SkillPunch)?.Punch(new(fight.Camera.X + picture % 3, picture % 2));
            return;
        }
        // Our people live to see it.
        foreach (var unit in fight.Chara.AllAliveList)
            unit.Param.Invincible++;
        fight.Skill.SkillList[0].DoExecute();
    }
}

/// <summary>Two colleagues go to lunch, and the first of the team calls them back.</summary>
sealed class SkillsReturn : Fights
{
    protected override int[] Team => [6, 1, 3, 5, 9];

    public override (int, int) Motion => (20, 6);

    public override void Before(int picture)
    {
        base.Before(picture);
        var fight = Find<BattleManager>()!.Fight!;
        if (picture == 1)
            foreach (var fallen in fight.Chara.CharaUnitList.Skip(2).Take(2))
                fallen.Damage(1e5f, fight.Enemy.LineUp[0], 0, out _);
        if (picture == 9)
            fight.Skill.SkillList[0].DoExecute();
    }
}
