using Q8206;
using Q8206.World.Battle;

namespace Gallery;

/// <summary>
/// Any team against any line-up: --team 1,5,7 --level 10 --workers 3 --companions 1,2,3 --foes 1,4,5 --foe-level 3 --stage 1-1 --group Boss --seed 3.
/// </summary>
class Fights : TripPage
{
    protected virtual int[] Team => [1, 2, 3, 5, 6];
    protected virtual int[] Foes => [1, 4, 5, 1];
    protected virtual string Group => "Normal";

    protected virtual int FoeLevel => 3;

    /// <summary>Seconds of the fight before the first picture.</summary>
    protected virtual float Start => 3.5f;

    public override (int, int) Motion => (10, 6);

    public Fights()
    {
        int[] team = Numbers("team", Team), foes = Numbers("foes", Foes);
        int level = Program.Number("level") ?? 10, foeLevel = Program.Number("foe-level") ?? FoeLevel;
        Director.I.Fade.SwitchFadeImmediately(true);
        Begin().Forget();

        async Task Begin()
        {
            var tables = await Load();
            Send(tables, team, level, Program.Number("skill-level") ?? 3, Program.Number("workers") ?? 2);
            DataStore.Dispatch.SetBattleData(new(foes, foes.Select(_ => foeLevel), (int)Enum.Parse<EnemyGroup>(Program.Option("group") ?? Group),
                0, 30, 0.3f, false, false, false));
            Add(new BattleManager { Seed = (uint)(Program.Number("seed") ?? 1), GoBack = fade => Director.I.Fade.FadeOut(fade).Forget() });
        }
    }

    public override void Before(int picture)
    {
        if (picture == 0)
            while (Find<BattleManager>()?.Fight is not { } fight || fight.Clock.Now < (Program.Number("after") ?? (int)(Start * 10)) / 10f)
                Settle(1);
    }
}

/// <summary>The widest view: the sides have lost sight of each other.</summary>
sealed class FightsFar : Fights
{
    protected override float Start => 3;

    public override (int, int) Motion => (1, 1);

    public override void Before(int picture)
    {
        base.Before(picture);
        var fight = Find<BattleManager>()!.Fight!;
        foreach (var (i, unit) in fight.Chara.AllAliveList.Concat<UnitBase>(fight.Enemy.EnemyUnitList).Index())
        {
            unit.Param.TimeScale = 0;
            unit.Position = new(unit is EnemyUnit ? 30 + i : -i, 0);
        }
        Settle(700);
    }
}

/// <summary>A boss is announced, and then fought.</summary>
sealed class FightsBoss : Fights
{
    protected override int[] Foes => [6];
    protected override string Group => "Boss";

    public override (int, int) Motion => (8, 60);

    public override void Before(int picture) => Settle(1);
}

/// <summary>Everybody's skill at once, with the blows that the player places.</summary>
sealed class FightsSkills : Fights
{
    protected override int[] Team => [1, 9, 12];

    public override void Before(int picture)
    {
        base.Before(picture);
        var skills = Find<BattleManager>()!.Fight!.Skill.SkillList;
        if (picture == 0)
            foreach (var skill in skills)
                skill.DoExecute();
        else if (picture > 4)
            skills.OfType<SkillPunch>().FirstOrDefault()?.Punch(new(picture % 3, picture % 2));
    }
}

/// <summary>What opens over a fight while it waits: the menu, the bag, and faster fights for a film.</summary>
sealed class FightsWaiting : Fights
{
    public override (int, int) Motion => (3, 1);

    public override void Before(int picture)
    {
        base.Before(picture);
        Director.I.Time.Synchronise(DateTimeOffset.UtcNow.ToUnixTimeSeconds());
        if (picture > 0)
            Tap("CloseButton");
        Tap(picture switch { 0 => "MenuButton", 1 => "Bag", _ => "Speed" });
    }
}

/// <summary>The end of a fight: --foe-level 90 loses it.</summary>
sealed class FightsEnd : Fights
{
    public override (int, int) Motion => (6, 15);

    public override void Before(int picture)
    {
        if (picture == 0)
            while (Find<BattleManager>()?.Fight is not { State: BattleState.End })
                Settle(1);
    }
}

/// <summary>The whole team has fallen, but its workers fight on. The first of the team has just used his skill: --team 12,1,5 opens blows.</summary>
sealed class FightsAlone : Fights
{
    protected override int[] Foes => [38, 38, 1, 4, 5];
    protected override string Group => "Boss";

    public override void Before(int picture)
    {
        base.Before(picture);
        var fight = Find<BattleManager>()!.Fight!;
        if (picture > 0)
            return;
        fight.Skill.SkillList[0].DoExecute();
        foreach (var member in fight.Chara.CharaUnitList)
            member.Damage(1e5f, fight.Enemy.LineUp[0], 0, out _);
    }
}
