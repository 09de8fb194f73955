/*
 * Runs the prize draw from the opening of the place to its closing. The prize is drawn before the
 * reels run, since their cue needs its number, and is given to the team once that cue has been
 * awaited. What was won is shown only after the place has closed.
 */
namespace Q8206.World.Sugoroku;

using Words = ScriptLocalization.Sugoroku;

/// <summary>The lever is pulled. The reels stop on the prize with this number.</summary>
public sealed record ReelsRun(int Prize) : Cue;

/// <summary>The machine goes.</summary>
public sealed record ReelsRest : Cue;

/// <summary>Everybody wins something in the prize draw; it is only a question of what.</summary>
static class DrawSquares
{
    const int Guests = 10;

    /// <summary>The fourth prize is an item.</summary>
    static readonly (BuffType Type, float Rate)[] Buffs =
    [
        (BuffType.RatioAttack, Define.FixBuffRateAttack_Casino), (BuffType.RatioBattleExp, Define.FixBuffRateExp_Casino),
        (BuffType.RatioGold, Define.FixBuffRateGold_Casino),
    ];

    public static async Task Casino(SquareVisit at)
    {
        await at.Tell(Words.Square_Casino_Body_1);
        await at.Show(new PlaceOpens(at.Kind, Guests));
        await at.Show(new HostSays(Words.Square_Casino_Body_2));
        // The item is drawn before the prize is known, so without one the draw ends here and no
        // buff is given either. The place is already open and has to be closed on this way out
        // too.
        if (at.Event.Rewards.GetRandomItemReward(1) is not [var item])
        {
            Fault.Note("The prize draw has no item to give: the table of items has none for the board.");
            await at.Show(new PlaceCloses());
            return;
        }
        // The upper end is exclusive: with three buffs this gives 0 to 3, where 0 to 2 pick from
        // Buffs and 3 means the item.
        int prize = at.Random.Range(0, Buffs.Length + 1);
        await at.Show(new ReelsRun(prize));
        var won = prize < Buffs.Length ? GiveBuff(at, Buffs[prize]) : GiveItem(at, item);
        await at.Show(new HostSays(ScreenWord.Board.ThreeOfAKind));
        await at.Show(new ReelsRest());
        await at.Show(new PlaceCloses());
        await at.Show(won);
    }

    static Got GiveBuff(SquareVisit at, (BuffType Type, float Rate) prize)
    {
        at.Data.AddBuff([UserBuffData.Of(prize.Type, prize.Rate, at.Data.IconOf(at.Kind), Define.BuffDurationTurn_Default)]);
        return new(ItemGetKind.Buff, Define.GetBuffName(prize.Type), at.Data.IconOf(prize.Type));
    }

    static Got GiveItem(SquareVisit at, MasterItemData item)
    {
        at.Data.GetItem(item.Id);
        return Got.Item(item);
    }
}
