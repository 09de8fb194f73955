/*
 * Counts the buffs down at a turn's end, tells the dice when DicePlus has run out, and waits while
 * the player is shown what ended.
 */
using Q8206.Definition;

namespace Q8206.World.Sugoroku;

/// <summary>Lets buffs run out at the end of a turn.</summary>
public sealed class BuffManager(DataManager data, DiceManager dice, IBoardPresenter presenter)
{
    const int MaxDisplayRemoveBuffAmount = 3;

    public async Task StartTurnProcess()
    {
        var ended = data.DecreaseBuffRemainingTurn();
        if (ended.Contains(BuffType.DicePlus))
            dice.ChangeDiceCount(false);
        // Three ended buffs are named one per line; four get the general text.
        if (ended.Count > 0)
            await presenter.Show(new Message(ScriptLocalization.Sugoroku.Buff_DialogTitle_Remove, ended.Count > MaxDisplayRemoveBuffAmount
                ? ScriptLocalization.Sugoroku.Buff_DialogBody_RemoveMany
                : string.Format(ScriptLocalization.Sugoroku.Buff_DialogBody_Remove, string.Join('\n', ended.Select(Define.GetBuffName)))));
    }
}
