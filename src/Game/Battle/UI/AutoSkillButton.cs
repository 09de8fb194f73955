/*
 * Switches automatic skills on and off. A click flips the flag in the SkillManager, redraws the
 * button through Show and stores the choice in the save; the constructor calls Show once for the
 * state at the start.
 */
namespace Q8206.World.Battle.UI;

/// <summary>Lets all skills start by themselves as soon as they are ready.</summary>
public sealed class AutoSkillButton : CommonButton
{
    readonly Label _name, _state;

    public AutoSkillButton(SkillManager skills)
    {
        Name = "AutoSkill";
        (Size, Anchor) = (new(130, 74), new(0.5f, 1));
        IsCover = false;
        _name = BackImage.Top.Write("", new SKRect(8, 5, 122, 39), Lettering.Word);
        _state = BackImage.Top.Write("", new SKRect(8, 34, 122, 64), Lettering.Word with { Size = 22 });
        SetClick(() =>
        {
            Show(skills.IsAuto = !skills.IsAuto);
            DataStore.World.SetBattleAutoSkill(skills.IsAuto);
        });
        Show(skills.IsAuto);
    }

    void Show(bool isOn)
    {
        // The first line is the name and the last the state; a text without a line break would
        // appear in both.
        var lines = (isOn ? ScriptLocalization.Battle.UI_AutoSkillButton_On : ScriptLocalization.Battle.UI_AutoSkillButton_Off).Split('\n');
        (_name.Text, _state.Text) = (lines[0], lines[^1]);
        _name.Colour = _state.Colour = isOn ? Palette.Ink : Palette.Card;
        SetColor(isOn ? Palette.Card : Palette.Stone);
    }
}
