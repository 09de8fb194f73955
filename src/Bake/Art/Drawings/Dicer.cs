namespace Bake.Art;

/// <summary>Small even random numbers, the same everywhere.</summary>
public struct Dicer(int seed)
{
    uint s = (uint)(seed * 7919 + 104729);
    public float Next()
    {
        s ^= s << 13;
        s ^= s >> 17;
        s ^= s << 5;
        return (s & 0xFFFFFF) / (float)0x1000000;
    }
    public float Next(float a, float b) => a + (b - a) * Next();
    public int Int(int n) => (int)(Next() * n);
}
