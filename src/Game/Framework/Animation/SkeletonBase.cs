using Stage.Skeletons;

namespace Q8206.Util;

/// <summary>A figure in a world: units of board and battle, office staff, effects.</summary>
public class SkeletonBase(SkeletonAnimation animation) : SkeletonPlayback<SkeletonAnimation>(animation)
{
    public SkeletonBase() : this(new SkeletonAnimation()) { }

    public SkeletonAnimation SkeletonAnimation => Figure;

    /// <summary>Name of the animation that plays; empty when none does.</summary>
    public string GetAnimationName() => Figure.Player?.Motion?.Name ?? "";

    /// <summary>Figures are drawn looking right; flipped ones look left.</summary>
    public virtual void SetFlipX(bool flip)
    {
        if (Figure.Skeleton is not { } skeleton)
            return;
        float width = Math.Abs(skeleton.Scale.X);
        skeleton.Scale = skeleton.Scale with { X = flip ? -width : width };
        skeleton.Place();
    }

    public void SetTimeScale(float scale) => Figure.Speed = scale;
}
