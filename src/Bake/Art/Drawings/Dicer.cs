/*
 * Steps a 32-bit xorshift state, so equal seeds give equal sequences.
 */
namespace Bake.Art;

/// <summary>Small even random numbers, the same everywhere.</summary>
public struct Dicer(int seed)
{
    uint _s = (uint)(seed * 7919 + 104729);
    public float Next()
    {
        _s ^= _s << 13;
        _s ^= _s >> 17;
        _s ^= _s << 5;
        // 24 bits fit a float exactly, which keeps the result below 1.
        return (_s & 0xFFFFFF) / (float)0x1000000;
    }
    public float Next(float a, float b) => a + (b - a) * Next();
    public int Int(int n) => (int)(Next() * n);
}
