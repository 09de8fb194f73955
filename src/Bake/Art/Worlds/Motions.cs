namespace Bake.Art;

/// <summary>How a thing of the land moves, over and over again.</summary>
/// <param name="IsEven">It keeps one speed.</param>
/// <param name="IsTogether">All of its kind do the same at the same moment.</param>
/// <param name="Pivot">A point of the drawing that turns leave where it is; null for the usual one.</param>
public sealed record LandMotion(Clip Clip, bool IsEven, bool IsTogether, SKPoint? Pivot);

public static partial class Worlds
{
    /// <summary>An entry is headed by all that move so.</summary>
    static readonly Dictionary<string, LandMotion> MotionTable = ArtData.ReadTable("art/worlds/motions.txt")
        .SelectMany(entry => entry.Key.Split(' '), (entry, name) => (name, Motion: ReadMotion(entry.Value)))
        .ToDictionary(entry => entry.name, entry => entry.Motion);

    /// <summary>Null for what stands still.</summary>
    public static LandMotion? MotionOf(string name) => MotionTable.GetValueOrDefault(name);

    static LandMotion ReadMotion(string text)
    {
        string[] head = text[..text.IndexOf(':')].Split(' ');
        SKPoint? pivot = Array.IndexOf(head, "at") is > 0 and var at && head[at + 1].Split(',') is [var x, var y]
            ? new(float.Parse(x), float.Parse(y)) : null;
        return new(Clip.Read(text, part => part == "all"), head.Contains("even"), head.Contains("together"), pivot);
    }

    /// <summary>
    /// The point about which a piece of a prop turns, to the right of and above the foot of the whole: what the motion says, or the foot; for
    /// a part before the whole its own middle, for one behind its top.
    /// </summary>
    public static SKPoint PivotOf(int world, string piece)
    {
        if (MotionOf(piece) is not { } motion)
            return default;
        string name = WholeOf(piece);
        if (motion.Pivot is null && piece == name)
            return default;
        var own = piece == name ? default : Drawing.Read(SightTable[$"{world} {piece}"], World.Of(world).Dyes).Bounds;
        var (pivot, whole) = (motion.Pivot ?? new(own.MidX, piece.Contains('~') ? own.Top : own.MidY), Prop(world, name).Bounds);
        return new(pivot.X - whole.MidX, whole.Bottom - pivot.Y);
    }
}
