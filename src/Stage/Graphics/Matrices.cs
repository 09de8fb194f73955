using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace Stage;

static class Matrices
{
    /// <summary><c>a * b</c> to the last bit, but four numbers at a time: each frame places a thousand pictures.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Matrix3x2 Times(this in Matrix3x2 a, in Matrix3x2 b)
    {
        Vector128<float> left = Vector128.LoadUnsafe(in a.M11), right = Vector128.LoadUnsafe(in b.M11);
        var rows = Vector128.Shuffle(left, Vector128.Create(0, 0, 2, 2)) * Vector128.Shuffle(right, Vector128.Create(0, 1, 0, 1))
            + Vector128.Shuffle(left, Vector128.Create(1, 1, 3, 3)) * Vector128.Shuffle(right, Vector128.Create(2, 3, 2, 3));
        return new()
        {
            X = rows.AsVector2(), Y = Vector128.Shuffle(rows, Vector128.Create(2, 3, 2, 3)).AsVector2(), Z = a.M31 * b.X + a.M32 * b.Y + b.Z,
        };
    }
}
