namespace Q8206.World.Data;

/// <summary>Where the rules of a trip take their chance from.</summary>
public interface IRandom
{
    /// <summary>A whole number from <paramref name="from"/> up to, but without, <paramref name="to"/>.</summary>
    int Range(int from, int to);

    /// <summary>A number between the two; whether the upper one can come up depends on the source.</summary>
    float Range(float from, float to);
}

public static class RandomExtension
{
    /// <summary>Draws one of several by weight; none when none has any.</summary>
    public static T? Draw<T>(this IRandom random, IReadOnlyList<T> from, Func<T, float> weight) =>
        from.Pick(random.Range(0, from.Sum(weight)), weight);
}

/// <summary>The game's common source, for the board as the player meets it.</summary>
public sealed class GlobalRandom : IRandom
{
    public int Range(int from, int to) => Chance.Range(from, to);
    public float Range(float from, float to) => Chance.Range(from, to);
}

/// <summary>A source of its own that gives the same numbers for the same seed.</summary>
/// <param name="seed">0 draws one.</param>
public sealed class SingleRandom(uint seed) : IRandom
{
    XorShift32 _value = new(seed != 0 ? seed : Math.Max(Chance.Next(), 1));

    /// <summary>32 fresh bits.</summary>
    public uint Next() => _value.Next();

    /// <summary>At least 0 and below 1.</summary>
    public float Fraction() => BitConverter.UInt32BitsToSingle(Next() >> 9 | 0x3F800000) - 1;

    public int Range(int from, int to) => from + (int)((ulong)Next() * (uint)(to - from) >> 32);
    public float Range(float from, float to) => from + Fraction() * (to - from);
    public void Shuffle<T>(IList<T> list) => list.Shuffle(ref _value);
}
