namespace Q8206.World.Sugoroku;

using Words = ScriptLocalization.Sugoroku;

/// <summary>A die decides how strong something gets. The player may roll once more.</summary>
/// <param name="Body">What the die has given.</param>
/// <param name="Again">What the other die brings; nothing for one that may bring anything.</param>
/// <param name="NeedsVideo">The other die costs a film.</param>
/// <param name="IsBest">No other die could bring more.</param>
public sealed record RollAgain(string Title, string Body, string Again, bool NeedsVideo, bool IsBest = false) : Question<bool>
{
    /// <summary>Nobody watches films without a screen.</summary>
    public override bool Answer(Policy policy) => !NeedsVideo && policy.Any([false, true]);
}

/// <summary>Squares on which a die decides how much stronger or weaker the team is for the rest of the trip.</summary>
static class DieSquares
{
    const int Guests = 3;

    public static Task BuffMaxHp(SquareVisit at) =>
        Roll(at, BuffType.RatioMaxHp, Define.BuffTable_BuffMaxHpSquare, Words.GetBuffRate_MaxHP);
    public static Task DebuffMaxHp(SquareVisit at) =>
        Roll(at, BuffType.RatioMaxHp, Define.BuffTable_DebuffMaxHpSquare, Words.GetDebuffRate_MaxHP);
    public static Task BuffAttack(SquareVisit at) =>
        Roll(at, BuffType.RatioAttack, Define.BuffTable_BuffAttackSquare, Words.GetBuffRate_Attack);
    public static Task DebuffAttack(SquareVisit at) =>
        Roll(at, BuffType.RatioAttack, Define.BuffTable_DebuffAttackSquare, Words.GetDebuffRate_Attack);

    public static async Task Witch(SquareVisit at)
    {
        await Visit(at, Words.Square_Witch_Body_1,
            Words.Square_Witch_Talk_1, Words.Square_Witch_Talk_2, Words.Square_Witch_Talk_3, Words.Square_Witch_Talk_4);
        await Roll(at, BuffType.RatioBattleExp, Define.BuffTable_Witch, Words.GetBuffRate_Exp, isWish: true);
    }

    public static async Task ShintoShrine(SquareVisit at)
    {
        await Visit(at, Words.Square_ShintoShrine_Body_1,
            Words.Square_ShintoShrine_Talk_1, Words.Square_ShintoShrine_Talk_2, Words.Square_ShintoShrine_Talk_3, Words.Square_ShintoShrine_Talk_4);
        await Roll(at, BuffType.RatioGold, Define.BuffTable_ShintoShrine, Words.GetBuffRate_Gold, isWish: true);
    }

    static async Task Visit(SquareVisit at, string body, params string[] talk)
    {
        await at.Tell(body);
        await at.Show(new PlaceOpens(at.Kind, Guests));
        await at.Show(new HostSays(talk));
        await at.Show(new PlaceCloses());
    }

    /// <param name="percent">What each number of the die gives.</param>
    /// <param name="effect">What gets stronger or weaker, with the place for its amount.</param>
    /// <param name="isWish">The other die is free and may bring anything, even less. Otherwise it costs a film and is always better.</param>
    static async Task Roll(SquareVisit at, BuffType type, int[] percent, string effect, bool isWish = false)
    {
        bool isGood = percent[0] > 0;
        string details = isGood ? Words.Dice_GetEffectDetails : Words.Dice_GetEffectDetails_Debuff;
        string range = string.Format(Words.Dice_GetEffectValueRange, Math.Abs(percent[0]), Math.Abs(percent[^1]));
        await at.Tell($"{Words.Dice_DetermineEffectValue}\n\n{string.Format(details, string.Format(effect, range))}");

        int die = await at.Event.PlayEventDice();
        bool isBest = die == (isGood ? 6 : 1), isAsked = isWish || !isBest;
        string again = isWish ? "" : isGood ? Words.ButtonCommon_DiceRetry_Up : Words.ButtonCommon_DiceRetry_Down;
        bool isRolledAgain = isAsked
            && await at.Ask(new RollAgain(at.Title, $"{Result()}{string.Format(details, Amount())}", again, NeedsVideo: !isWish, isBest));
        if (isRolledAgain)
            die = isWish ? await at.Event.PlayEventDice()
                : isGood ? await at.Event.PlayEventDice(minNum: die + 1)
                : await at.Event.PlayEventDice(maxNum: die - 1);

        at.Data.AddBuff([UserBuffData.Of(type, percent[die - 1] / 100f, at.Data.IconOf(at.Kind))]);
        await at.Show(new Effect(isGood ? BoardEffectKind.Buff : BoardEffectKind.Debuff));
        string gain = string.Format(isGood ? Words.GetBuff : Words.GetDebuff, Amount());
        if (isRolledAgain)
            await at.Say(Result() + gain);
        else if (isAsked) // and so the question has told already what the die gives
            await at.Show(new Told(at.Title, gain, IsKnown: true));
        else
            await at.Say(gain);

        string Result() => string.Format(Words.Dice_Result, die) + "\n";
        string Amount() => string.Format(effect, Math.Abs(percent[die - 1]));
    }
}
