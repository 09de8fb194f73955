namespace Bake.Art;

using Pose = IReadOnlyDictionary<string, Joint>;

/// <summary>A joint; its pivot is given in the figure's own space: ground at y = 0, up is negative.</summary>
/// <param name="Hangs">Limbs that hang turn the other way, so that positive is always forwards.</param>
/// <param name="Upright">Keeps its angle, whatever its parents do.</param>
/// <param name="Tilt">Turns it for good.</param>
public sealed record Bone(string Name, string? Parent, float X, float Y, bool Hangs = false, bool Upright = false, float Tilt = 0);

/// <param name="Bones">Parents come first.</param>
/// <param name="Facing">-1 for figures that are drawn looking left; forwards is to the left for them.</param>
public sealed record Skeleton(Bone[] Bones, int Facing = 1)
{
    /// <summary>Where each bone's papers lie in a pose, drawn or baked.</summary>
    public Dictionary<string, SKMatrix> Solve(Pose pose)
    {
        var placed = new Dictionary<string, SKMatrix>();
        // "all" moves the whole figure about the ground under it.
        var all = pose.GetValueOrDefault("all", Joint.Rest);
        var ground = SKMatrix.CreateTranslation(all.X * Facing, all.Y).PreConcat(TurnAndStretch(all, all.Turn * Facing));
        foreach (var bone in Bones)
        {
            var joint = pose.GetValueOrDefault(bone.Name, Joint.Rest);
            var parent = bone.Parent == null ? ground : placed[bone.Parent];
            var pivot = parent.MapPoint(bone.X, bone.Y);
            var place = bone.Upright
                ? SKMatrix.CreateTranslation(pivot.X + joint.X * Facing, pivot.Y + joint.Y)
                : parent.PreConcat(SKMatrix.CreateTranslation(bone.X + joint.X * Facing, bone.Y + joint.Y));
            var turn = (bone.Hangs ? -joint.Turn : joint.Turn) * Facing + bone.Tilt;
            placed[bone.Name] = place.PreConcat(TurnAndStretch(joint, turn)).PreConcat(SKMatrix.CreateTranslation(-bone.X, -bone.Y));
        }
        return placed;
    }

    static SKMatrix TurnAndStretch(Joint joint, float turn) =>
        SKMatrix.CreateRotationDegrees(turn).PreConcat(SKMatrix.CreateScale(joint.Wide, joint.High));

    public bool Has(string bone) => Array.Exists(Bones, b => b.Name == bone);
}
