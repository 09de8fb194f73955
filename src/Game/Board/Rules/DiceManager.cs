using Q8206.World.Data;

namespace Q8206.World.Sugoroku;

using static DiceKind;

/// <summary>The dice hand: three dice, four with an extra one. A used die is replaced by a newly drawn one.</summary>
public sealed class DiceManager
{
    /// <summary>A kind of die: its name on the button, how often it is drawn beside the others, and its faces.</summary>
    public readonly record struct DiceTable(DiceKind Kind, string Name, float Ratio, IReadOnlyList<int> RollList);

    static readonly DiceTable[] BaseTable =
    [
        new(Normal, "1～6", 0.07f, [1, 2, 3, 4, 5, 6]),
        new(Num1, "1", 0.2f, [1, 1, 1, 1, 1, 1]),
        new(Num2, "2", 0.2f, [2, 2, 2, 2, 2, 2]),
        new(Num3, "3", 0.2f, [3, 3, 3, 3, 3, 3]),
        new(Num4, "4", 0.13f, [4, 4, 4, 4, 4, 4]),
        new(Num5, "5", 0.11f, [5, 5, 5, 5, 5, 5]),
        new(Num6, "6", 0.09f, [6, 6, 6, 6, 6, 6]),
        new(Lower, "1～3", 0, [1, 2, 3, 3, 2, 1]),
    ];

    readonly DataManager _data;
    readonly IRandom _random;
    readonly DiceTable[] _table;

    /// <summary>Takes up the saved hand. The die that led to the square where the trip goes on has been used.</summary>
    public DiceManager(DataManager data, IRandom random)
    {
        (_data, _random) = (data, random);
        _table = Array.ConvertAll(BaseTable, row => row with { Ratio = row.Ratio + Shift(row.Kind) });
        if (data.IsEquippedHiddenTreasure(HiddenTreasureEvent.Other_ChangeNormalDiceToLowerDice))
            (_table[^1], _table[0]) = (_table[^1] with { Ratio = _table[0].Ratio }, _table[0] with { Ratio = 0 });

        if (Hand.Count == 0)
            Hand.AddRange([GetDiceRoll(), GetDiceRoll(), GetDiceRoll()]);
        if (data.IsInitialMove && data.State.NextSquareInfo.DiceIndex is >= 0 and var used && used < Hand.Count)
        {
            Selected = used;
            Hand[used] = GetDiceRoll();
            data.ChangeDiceListInfo();
        }
    }

    /// <summary>Treasures that bring low or high numbers up more often.</summary>
    float Shift(DiceKind kind)
    {
        if (kind is not (>= Num1 and <= Num6))
            return 0;
        var low = _data.ShareOf(HiddenTreasureEvent.Other_RateUpLowerDice);
        var high = _data.ShareOf(HiddenTreasureEvent.Other_RateUpHigherDice);
        return kind <= Num3 ? low - high : high - low;
    }

    List<DiceKind> Hand => _data.DiceList;

    /// <summary>The squares still to go.</summary>
    public int Remaining { get; set; }

    /// <summary>The place in the hand of the die that is in use; −1 for none.</summary>
    public int Selected { get; set; } = -1;

    public static DiceTable Row(DiceKind kind) => Array.Find(BaseTable, row => row.Kind == kind);

    /// <summary>The number of a die that has only one; −1 for the others.</summary>
    public static int GetDiceNum(DiceKind kind) => IsFixedDice(kind) ? (int)kind : -1;

    public static bool IsFixedDice(DiceKind kind) => kind is >= Num1 and <= Num6;

    /// <summary>Draws a die.</summary>
    public DiceKind GetDiceRoll() => _random.Draw(_table, static row => row.Ratio).Kind;

    /// <summary>Throws a die.</summary>
    public int Roll(DiceKind kind) => Row(kind).RollList[_random.Range(0, 6)];

    /// <summary>At the end of a turn a new die takes the place of the used one.</summary>
    public void RestartDiceRoll()
    {
        if (Selected < 0)
            return;
        Hand[Selected] = GetDiceRoll();
        Selected = -1;
        _data.ChangeDiceListInfo();
    }

    /// <summary>All dice of the hand are drawn anew.</summary>
    public void ShuffleAllDice()
    {
        for (int i = 0; i < Hand.Count; i++)
            Hand[i] = GetDiceRoll();
        _data.ChangeDiceListInfo();
    }

    /// <summary>Three dice of the hand are of a kind.</summary>
    public bool IsDiceBingo() => Hand.CountBy(static die => die).Any(static kind => kind.Value >= 3);

    /// <summary>The extra die comes or goes: the used one if there is one, else the last.</summary>
    public void ChangeDiceCount(bool isFour)
    {
        if (Hand.Count == (isFour ? 4 : 3))
            return;
        if (isFour)
            Hand.Add(GetDiceRoll());
        else
            Hand.RemoveAt(Selected < 0 ? Hand.Count - 1 : Selected);
        Selected = -1;
        _data.ChangeDiceListInfo();
    }
}
