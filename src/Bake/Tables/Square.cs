namespace Bake.Tables;

/// <summary>A kind of square as squares.txt has it.</summary>
/// <param name="Sign">On maps; empty for what no map can have.</param>
/// <param name="Surprise">A surprise can turn into it.</param>
public sealed record Square(SquareKind Kind, string Drawing, string Sign = "", bool Surprise = false)
{
    /// <summary>The name of its icon, as the game knows it.</summary>
    public string Icon => $"IconSquare{(int)Kind:0000}";

    public static IReadOnlyList<Square> ReadAll(string content)
    {
        Square[] all = [.. Sheet.Read<Square>(Path.Combine(content, "tables/squares.txt"))
            .Select(square => square with { Sign = square.Sign.Trim('"') })];
        foreach (var same in all.Where(square => square.Sign != "").GroupBy(square => square.Sign).Where(same => same.Count() > 1))
            throw new FormatException($"squares.txt: {string.Join(" and ", same.Select(square => square.Kind))} are both written \"{same.Key}\".");
        return all;
    }
}
