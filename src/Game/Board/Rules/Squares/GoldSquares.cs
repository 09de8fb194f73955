/*
 * Gold won or lost is a random whole rate times BaseGoldAmount; the + 1 lets the highest rate be
 * drawn too.
 */
namespace Q8206.World.Sugoroku;

static class GoldSquares
{
    public static Task Plus(SquareVisit at) =>
        at.Event.ChangeGoldProcess(at.Random.Range(Define.MinRate_GoldPlus, Define.MaxRate_GoldPlus + 1) * (long)at.Data.BaseGoldAmount);

    public static Task Minus(SquareVisit at) =>
        at.Event.ChangeGoldProcess(-at.Random.Range(Define.MinRate_GoldMinus, Define.MaxRate_GoldMinus + 1) * (long)at.Data.BaseGoldAmount);
}
