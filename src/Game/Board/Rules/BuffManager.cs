/*
 * Settles the buffs' part of a turn's end in a fixed order: StartTurnProcess notes which buffs act
 * and how strongly, ages them all, lets the noted ones act through Act, and hands the ended ones
 * to Leave. Changes to life, gold and tension go through the EventManager, and what the player
 * sees goes through its presenter. Each step is awaited before the next, so effects and messages
 * come one at a time.
 */
namespace Q8206.World.Sugoroku;

using Words = ScriptLocalization.Sugoroku;

/// <summary>What buffs do at the end of a turn: some act, all get older, and some end.</summary>
public sealed class BuffManager(EventManager events)
{
    const int MaxDisplayRemoveBuffAmount = 3;
    const float MagicBuff_HP = 0.1f;
    const int MagicBuff_Gold = 2, MagicBuff_FairyTension = 50, MagicBuff_DevilTension = -30;

    DataManager Data => events.Data;
    IBoardPresenter Presenter => events.Presenter;

    public async Task StartTurnProcess()
    {
        // Reckoned before the buffs get a turn older, so that one that ends now still acts.
        (BuffType Type, float Sum)[] acting = [.. Data.BuffSave.Keys
            .Select(id => Data.Tables.BuffMaster[id]).Where(master => master.BuffActivation is BuffActivation.EveryTurn)
            .Select(master => (master.BuffType, Data.BuffValueSum(master.BuffType)))];
        var ended = Data.DecreaseBuffRemainingTurn();
        foreach (var (type, sum) in acting)
            await Act(type, sum);
        await Leave(ended);
    }

    /// <summary>
    /// The sum counts only for healing, as a rate, and for gold, where the cast drops any fraction.
    /// Fairy and Devil ignore it and take their strength from the constants; other types do nothing
    /// here.
    /// </summary>
    Task Act(BuffType type, float sum) => type switch
    {
        BuffType.RatioHpHeal => events.ChangeHPProcess(sum, EffectUnit.Rate),
        BuffType.GetGold => events.ChangeGoldProcess((long)sum),
        BuffType.Fairy => Cast(type, 1, MagicBuff_FairyTension),
        BuffType.Devil => Cast(type, -1, MagicBuff_DevilTension),
        _ => Task.CompletedTask,
    };

    /// <param name="sign">Whether life and gold come or go.</param>
    async Task Cast(BuffType who, int sign, int tension)
    {
        int rate = Data.IsEquippedHiddenTreasure(HiddenTreasureEvent.Other_DoubleFairyAndDevilMagicEffect)
            ? Define.HiddenTreasure_MagnificationOfIncrease_FairyAndDevilMagic
            : 1;
        var magic = (MagicKind)events.Random.Range(0, 3);
        // The rate multiplies whatever the switch yields. Tension brings its own sign, so only
        // life and gold use the parameter: at rate 1 and a base of 100 gold, a Devil's gold magic
        // gives 1 * -1 * 2 * 100 = -200.
        float amount = rate * magic switch
        {
            MagicKind.HP => sign * MagicBuff_HP,
            MagicKind.Gold => sign * MagicBuff_Gold * Data.BaseGoldAmount,
            _ => tension,
        };
        await Presenter.Show(new FollowerCasts(who));
        switch (magic)
        {
            case MagicKind.HP:
                await events.ChangeHPProcess(amount, EffectUnit.Rate);
                break;
            case MagicKind.Gold:
                await Presenter.Show(new Heard(sign > 0 ? SeDefine.OccurPositiveEvents : SeDefine.OccurNegativeEvents));
                await events.ChangeGoldProcess((long)amount);
                break;
            default:
                await events.ChangeTensionProcess((int)amount);
                break;
        }
    }

    /// <summary>Followers leave with a message of their own. All other buffs that have ended share one.</summary>
    async Task Leave(List<BuffType> ended)
    {
        // Remove also strikes the follower from the list, so the shared message below neither
        // counts nor names it.
        if (ended.Remove(BuffType.Devil))
            await SayGoodbye(BuffType.Devil, Words.SummonDisappear_Devil_Title, Words.SummonDisappear_Devil_Body);
        if (ended.Remove(BuffType.Fairy))
            await SayGoodbye(BuffType.Fairy, Words.SummonDisappear_Fairy_Title, Words.SummonDisappear_Fairy_Body);
        // Contains leaves the entry in the list, so this buff and Smoke are still named in the
        // shared message.
        if (ended.Contains(BuffType.DicePlus))
            events.Dice.ChangeDiceCount(false);
        if (ended.Contains(BuffType.Smoke))
            await Presenter.Show(new SmokeClears());
        // Three ended buffs are listed by name, four get the general text, and none shows nothing.
        if (ended.Count > 0)
            await Presenter.Show(new Told(Words.Buff_DialogTitle_Remove, ended.Count > MaxDisplayRemoveBuffAmount
                ? Words.Buff_DialogBody_RemoveMany
                : string.Format(Words.Buff_DialogBody_Remove, string.Join("\n", ended.Select(Define.GetBuffName)))));
    }

    async Task SayGoodbye(BuffType who, string title, string body)
    {
        await Presenter.Show(new FollowerLeaves(who));
        await Presenter.Show(new Told(title, body));
    }
}
