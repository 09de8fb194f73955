using Q8206.World.Battle.UI;

namespace Q8206.World.Battle;

/// <summary>
/// The lesson of the goat's fight: what a skill does, and how skills start by themselves. The field stands still while somebody talks, and a
/// fight that is decided in between ends the lesson.
/// </summary>
static class SkillLesson
{
    const float FirstBlows = 1, Effect = 1.5f, SwitchedOn = 0.8f;

    /// <summary>Answers whether it was taught to its end.</summary>
    public static async Task<bool> Teach(Tutor tutor, Fight fight, UIManager hud)
    {
        foreach (var row in hud.StatusArea.ItemList)
            row.SkillIcon.SetSkillEnable();
        if (!await StandStill(FirstBlows))
            return false;
        await tutor.Talk(TutorialState.Phase5, 0, about: hud.AutoSkillButton);
        var icon = hud.StatusArea.ItemList[0].SkillIcon;
        // Not by its event, which an error in something that shows the skill would keep from the lesson.
        await tutor.Use(icon, Direction4.Down, () => tutor.Until(() => icon.Skill.CurrentCool > 0));
        fight.State = BattleState.Battle;
        if (!await StandStill(Effect))
            return false;
        hud.AutoSkillButton.IsActive = true;
        await tutor.Talk(TutorialState.Phase5, 1, line =>
        {
            if (line is 4)
                tutor.PointAt(hud.AutoSkillButton, Direction4.Right);
        }, about: hud.AutoSkillButton);
        await tutor.Hush();
        if (fight.Skill.IsAuto)
            await tutor.Watch(SwitchedOn); // a hasty second tap would switch it off again
        fight.State = BattleState.Battle;
        return true;

        async Task<bool> StandStill(float after)
        {
            await tutor.Pause(after);
            if (fight.State is not BattleState.Battle)
                return false;
            fight.State = BattleState.Scenario;
            return true;
        }
    }
}
