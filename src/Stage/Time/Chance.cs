namespace Stage;

/// <summary>
/// A source of chance, which four words decide. The way it draws never changes: saves hold its seeds, and the same script with the same seed
/// must give the same play for ever.
/// </summary>
public struct ChanceSource
{
    uint _a, _b, _c, _d;

    public ChanceSource(int seed)
    {
        uint word = (uint)seed;
        State = (Spread(ref word), Spread(ref word), Spread(ref word), Spread(ref word));

        static uint Spread(ref uint word)
        {
            uint x = word += 0x9E3779B9;
            x = (x ^ (x >> 16)) * 0x85EBCA6B;
            x = (x ^ (x >> 13)) * 0xC2B2AE35;
            return x ^ (x >> 16);
        }
    }

    /// <summary>The four words that decide everything drawn from here on.</summary>
    public (uint A, uint B, uint C, uint D) State
    {
        readonly get => (_a, _b, _c, _d);
        set => (_a, _b, _c, _d) = value == default ? (1, 0, 0, 0) : value; // all zero would stay zero
    }

    /// <summary>32 fresh bits.</summary>
    public uint Next()
    {
        uint result = BitOperations.RotateLeft(_b * 5, 7) * 9, t = _b << 9;
        _c ^= _a;
        _d ^= _b;
        _b ^= _c;
        _a ^= _d;
        _c ^= t;
        _d = BitOperations.RotateLeft(_d, 11);
        return result;
    }

    /// <summary>A whole number from <paramref name="from"/> up to, but without, <paramref name="to"/>.</summary>
    public int Range(int from, int to) => to <= from ? from : from + (int)(((ulong)Next() * (uint)(to - from)) >> 32);

    /// <summary>A number between the two, each of which can come up.</summary>
    public float Range(float from, float to) => from + (to - from) * Fraction();

    /// <summary>From 0 to 1, both included.</summary>
    public float Fraction() => (Next() >> 8) / (float)0xFFFFFF;
}

/// <summary>The game's one global source of chance.</summary>
public static class Chance
{
    static ChanceSource _source = new(Environment.TickCount);

    /// <inheritdoc cref="ChanceSource.State"/>
    public static (uint A, uint B, uint C, uint D) State { get => _source.State; set => _source.State = value; }

    public static void Seed(int seed) => _source = new(seed);

    /// <inheritdoc cref="ChanceSource.Next"/>
    public static uint Next() => _source.Next();

    /// <inheritdoc cref="ChanceSource.Range(int, int)"/>
    public static int Range(int from, int to) => _source.Range(from, to);

    /// <inheritdoc cref="ChanceSource.Range(float, float)"/>
    public static float Range(float from, float to) => _source.Range(from, to);
}

/// <summary>A small source of its own, whose whole state is one word: for play that must be repeatable apart from everything else.</summary>
public struct XorShift32(uint seed)
{
    /// <summary>Never zero, since zero would stay zero.</summary>
    public uint State { get; private set; } = seed == 0 ? 1 : seed;

    /// <summary>Advances and answers the new state.</summary>
    public uint Next()
    {
        uint x = State;
        x ^= x << 13;
        x ^= x >> 17;
        x ^= x << 5;
        return State = x;
    }
}
