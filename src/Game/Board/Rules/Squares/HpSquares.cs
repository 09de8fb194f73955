/*
 * Changes the health of the team by a fixed rate through ChangeHPProcess, which GodOfDeath goes
 * round: it changes the data directly and then wakes the relics for map damage itself.
 */
namespace Q8206.World.Sugoroku;

using Words = ScriptLocalization.Sugoroku;

/// <summary>Something strikes the team, and the board shakes.</summary>
public sealed record TeamIsStruck(SquareKind By) : Cue;

/// <summary>Squares that do everybody good, or none.</summary>
static class HpSquares
{
    public static Task Heal(SquareVisit at) => at.Event.ChangeHPProcess(Define.HealRate, EffectUnit.Rate);

    public static async Task Damage(SquareVisit at)
    {
        await at.Show(new TeamIsStruck(at.Kind));
        await at.Event.ChangeHPProcess(Define.DamageRate, EffectUnit.Rate);
    }

    public static async Task GodOfDeath(SquareVisit at)
    {
        await at.Show(new Heard(SeDefine.SignsWhenGodOfDeathCreepsUp));
        await at.Show(new Message(at.Title, Words.Square_GodOfDeath_Body_1, IsAuto: true));
        await at.Show(new TeamIsStruck(at.Kind));
        // Must be read before the next line changes anybody's health, since the relics are handed
        // the average from before the blow.
        float before = at.Data.GetAllCharacterHPAverageRate();
        at.Data.ChangeAllCharaHp_GodOfDeath();
        await at.Event.HiddenTreasures.EventsHiddenTreasure(HiddenTreasureKind.MapDamage, before);
        await at.Say(Words.Square_GodOfDeath_Body_2);
    }
}
