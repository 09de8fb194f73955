using Q8206.World.Data;

namespace Q8206.World.Battle;

/// <summary>
/// Code is slow when it runs for the first time, since it is compiled just then, and in a fight one would see that. So a team with skills that this
/// program has not used yet first fights for some seconds unseen, while the scene still loads, and uses them all.
/// </summary>
static class Rehearsal
{
    /// <summary>Until both sides have met, and until every skill has shown all that it does.</summary>
    const float FirstBlows = 2.5f, Skills = 6;

    /// <summary>Skills that this program has used before.</summary>
    static readonly HashSet<uint> Known = [];

    /// <param name="again">Reads the same trip once more. The rehearsal changes that copy, which is never saved.</param>
    public static void Begin(DataManager run, BattleFigures figures, Func<RunTables, RunState> again)
    {
        if (run.CharaList.Values.Count(static chara => Known.Add(chara.Master.SkillID)) == 0)
            return;
        Play(new(run.Tables, again(run.Tables)), figures);
    }

    static void Play(DataManager run, BattleFigures figures)
    {
        var fight = new Fight(run, figures, new(1), new SingleRandom(1), new UnseenFight());
        fight.Begin();
        GoOn(FirstBlows);
        foreach (var skill in fight.Skill.SkillList)
            skill.DoExecute();
        GoOn(Skills);

        void GoOn(float seconds)
        {
            for (double end = fight.Clock.Now + seconds; fight.Clock.Now < end && fight.State is BattleState.Battle;)
                fight.Step(Time.FrameStep);
        }
    }
}
