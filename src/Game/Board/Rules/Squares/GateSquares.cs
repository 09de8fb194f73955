namespace Q8206.World.Sugoroku;

using Words = ScriptLocalization.Sugoroku;

/// <summary>The keeper has named his toll. He would rather play for it. Null when the team turns round.</summary>
/// <param name="Purse">Whoever has less than the toll gives all of it, and passes too.</param>
public sealed record ChooseAtGate(long Toll, long Purse) : Question<CheckPointEventKind?>
{
    public override CheckPointEventKind? Answer(Policy policy) =>
        policy.IsGreedy ? CheckPointEventKind.HighAndLow : policy.Any<CheckPointEventKind?>([.. Enum.GetValues<CheckPointEventKind>(), null]);
}

/// <summary>Whether the team's die will show more than the keeper's, or less. The same number loses.</summary>
public sealed record BetOnDie(int Keeper) : Question<bool>
{
    public override bool Answer(Policy policy) => policy.IsGreedy ? Keeper < 4 : policy.Any([false, true]);
}

/// <summary>The keeper stands up for whoever has come, or squats down again when all is said.</summary>
public sealed record KeeperRises(GridPoint Gate, bool IsUp = true) : Cue;

/// <summary>The view looks closely at the gate on a square, or back at the team.</summary>
public sealed record GateIsNear(GridPoint? Gate) : Cue;

/// <summary>What the keeper says, page by page. Only what is new to the company waits for the player.</summary>
public sealed record KeeperSays(GridPoint Gate, params IReadOnlyList<string> Pages) : Cue;

/// <summary>The score board shows what is known of the duel.</summary>
public sealed record DuelStands(int Keeper, bool? IsHigh = null, int? Own = null) : Cue;

/// <summary>The score board goes.</summary>
public sealed record DuelRests : Cue;

/// <summary>The ruler goes up.</summary>
public sealed record GateOpens(GridPoint Gate) : Cue;

/// <summary>A filing cabinet bars the road. Whoever pays or wins may pass; all others try again in the next turn.</summary>
static class GateSquares
{
    static Task Speak(SquareVisit at, params IReadOnlyList<string> pages) => at.Show(new KeeperSays(at.Place, pages));

    public static async Task CheckPoint(SquareVisit at)
    {
        at.Event.IsSucceededEnterEvent = false;
        long toll = at.Random.Range(Define.MinTollRate, Define.MaxTollRate + 1) * (long)at.Data.BaseGoldAmount;
        await at.Show(new KeeperRises(at.Place));
        await at.Tell(Words.Square_CheckPoint_Body_1);
        await at.Show(new GateIsNear(at.Place));
        await Speak(at, Words.Square_CheckPoint_Talk_1, string.Format(Words.Square_CheckPoint_Talk_2, toll.ToString("N0")));
        bool isOpen = await at.Ask(new ChooseAtGate(toll, at.Data.Gold)) switch
        {
            CheckPointEventKind.HighAndLow => await Duel(at),
            CheckPointEventKind.PayGold => await Pay(at, toll),
            _ => false,
        };
        await at.Show(new GateIsNear(null));
        at.Event.IsSucceededEnterEvent = isOpen;
        if (isOpen)
            await at.Show(new GateOpens(at.Place));
        await at.Tell(isOpen ? Words.Square_CheckPoint_Body_Result_1 : Words.Square_CheckPoint_Body_Result_2);
        await at.Show(new KeeperRises(at.Place, IsUp: false));
    }

    /// <summary>Who has too little gives what he has, and passes all the same.</summary>
    static async Task<bool> Pay(SquareVisit at, long toll)
    {
        await Task.WhenAll(at.Event.ChangeGoldProcess(-toll), Speak(at, Words.Square_CheckPoint_TalkPay_1));
        return true;
    }

    static async Task<bool> Duel(SquareVisit at)
    {
        await Speak(at, Words.Square_CheckPoint_Talk_3, Words.Square_CheckPoint_Talk_4);
        await at.Show(new GateIsNear(null));
        await Speak(at, Words.Square_CheckPoint_Talk_5);

        int keeper = await at.Event.PlayEventDice();
        await at.Show(new DuelStands(keeper));
        await Speak(at, string.Format(Words.Square_CheckPoint_Talk_6, keeper));
        bool isHigh = await at.Ask(new BetOnDie(keeper));
        await at.Show(new DuelStands(keeper, isHigh));
        await Speak(at, string.Format(Words.Square_CheckPoint_Talk_7, keeper));
        await at.Show(new DuelRests());

        int own = await at.Event.PlayEventDice();
        bool isWon = isHigh ? own > keeper : own < keeper;
        await at.Show(new DuelStands(keeper, isHigh, own));
        await at.Show(new Heard(isWon ? SeDefine.OccurPositiveEvents : SeDefine.OccurNegativeEvents));
        await at.Say(string.Format(Words.Dice_Result, own) + "\n"
            + (isWon ? Words.Square_CheckPoint_JudgeWin_1 : Words.Square_CheckPoint_JudgeLose_1));
        await at.Show(new DuelRests());
        await at.Show(new GateIsNear(at.Place));
        await Speak(at, isWon ? Words.Square_CheckPoint_TalkWin_1 : Words.Square_CheckPoint_TalkLose_1);
        return isWon;
    }
}
