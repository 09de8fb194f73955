namespace Stage;

/// <summary>
/// How a picture differs from rest at a moment, 0 to 1, of its motion: turned counter-clockwise, moved in its own units, y up, and stretched.
/// </summary>
public readonly record struct TilePose(float Time, float Turn, Vector2 Way, Vector2 Size);

/// <summary>
/// A motion that pictures on cells repeat for ever. All that move alike share it, and each cell is a little ahead of the one before, so that
/// gusts cross the land. Only what is drawn is asked where it is.
/// </summary>
/// <param name="poses">In order of time, the first at 0. After the last comes the first again, unless the last is at 1.</param>
/// <param name="pivot">Turns and stretches leave it where it is. Counted from the place on the cell.</param>
/// <param name="isEven">It keeps one speed; otherwise it starts and stops softly at each pose.</param>
/// <param name="isTogether">All cells are at the same moment.</param>
public sealed class TileMotion(float seconds, TilePose[] poses, Vector2 pivot = default, bool isEven = false, bool isTogether = false)
{
    /// <summary>Of a whole motion, from one cell to the next.</summary>
    const double LeadAcross = 0.13, LeadUp = -0.07;

    /// <summary>How far it carries a picture away.</summary>
    internal Vector2 Reach { get; } = poses.Aggregate(Vector2.Zero, (most, pose) => Vector2.Max(most, Vector2.Abs(pose.Way)));

    internal Matrix3x2 At(int x, int y)
    {
        double moment = Time.Now / seconds + (isTogether ? 0 : LeadAcross * x + LeadUp * y);
        float at = (float)(moment - Math.Floor(moment));
        int last = 0;
        while (last + 1 < poses.Length && poses[last + 1].Time <= at)
            last++;
        ref readonly var from = ref poses[last];
        ref readonly var to = ref poses[(last + 1) % poses.Length];
        float share = (at - from.Time) / ((last + 1 < poses.Length ? to.Time : 1) - from.Time);
        if (!isEven)
            share *= share * (3 - 2 * share);
        var (sin, cos) = MathF.SinCos((from.Turn + (to.Turn - from.Turn) * share) * (MathF.PI / 180));
        var size = Vector2.Lerp(from.Size, to.Size, share);
        var turned = new Matrix3x2(size.X * cos, size.X * sin, -size.Y * sin, size.Y * cos, 0, 0);
        turned.Translation = pivot + Vector2.Lerp(from.Way, to.Way, share) - Vector2.TransformNormal(pivot, turned);
        return turned;
    }
}
