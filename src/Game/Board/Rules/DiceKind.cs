namespace Q8206.World.Sugoroku;

/// <summary>A die of the hand; the number is stored. Dice 1 to 6 show the same number on every face.</summary>
public enum DiceKind
{
    Normal, Num1, Num2, Num3, Num4, Num5, Num6,
    /// <summary>1 to 3, each on two faces.</summary>
    Lower = 11,
    /// <summary>Asks for a die to be drawn; never in the hand.</summary>
    None = 99,
}
