namespace Q8206.World.Sugoroku;

/// <summary>A wheel with these items turns and stops at one of them.</summary>
public sealed record WheelTurns(IReadOnlyList<MasterItemData> Items, int Won) : Cue;

/// <summary>A reel with these squares rolls and stops at one of them.</summary>
public sealed record ReelRolls(IReadOnlyList<MasterSquareData> Squares, int Won) : Cue;

/// <summary>Chance says what the team gets.</summary>
static class ChanceSquares
{
    public static async Task Item(SquareVisit at)
    {
        var items = at.Event.Rewards.GetRandomItemReward(Define.PieceCount_Item);
        if (items.Count == 0)
        {
            Fault.Note("No item can be come by on a board.");
            return;
        }
        int won = at.Random.Range(0, items.Count);
        await at.Show(new WheelTurns(items, won));
        at.Data.GetItem(items[won].Id);
        await at.Show(Got.Item(items[won]));
    }

    /// <summary>Another square happens here.</summary>
    public static async Task Happening(SquareVisit at)
    {
        List<MasterSquareData> squares = [.. at.Data.Tables.SquareMaster.Values.Where(square => square is { Icon: not "", IsAppearHappening: true })];
        if (squares.Count == 0)
        {
            Fault.Note("No square can come as a surprise.");
            return;
        }
        int won = at.Random.Range(0, squares.Count);
        await at.Show(new ReelRolls(squares, won));
        at.NextSquareEvent = squares[won].Kind;
    }
}
