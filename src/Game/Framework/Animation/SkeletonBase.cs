using Stage.Skeletons;

namespace Q8206.Util;

/// <summary>A figure in a world: units of board and battle, office staff, effects.</summary>
public class SkeletonBase(SkeletonAnimation animation) : SkeletonPlayback<SkeletonAnimation>(animation)
{
    public SkeletonBase() : this(new SkeletonAnimation()) { }

    public SkeletonAnimation SkeletonAnimation => Figure;

    /// <summary>The node that is drawn, and sorted among others.</summary>
    public Node SkeletonRenderer => Figure;

    /// <summary>The bone "Main", on which the whole figure hangs; null without data.</summary>
    public Bone? MainBone { get; private set; }

    public override bool SetResource(SkeletonData? data)
    {
        bool changed = base.SetResource(data);
        MainBone = Figure.Skeleton?.FindBone(Define.BoneMain);
        return changed;
    }

    /// <summary>Name of the animation that plays; empty when none does.</summary>
    public string GetAnimationName() => Figure.Player?.Motion?.Name ?? "";

    public float GetAnimationTime() => Figure.Player?.Time ?? 0;

    /// <summary>Figures are drawn looking right; flipped ones look left.</summary>
    public virtual void SetFlipX(bool flip)
    {
        if (Figure.Skeleton is not { } skeleton)
            return;
        float width = Math.Abs(skeleton.Scale.X);
        skeleton.Scale = skeleton.Scale with { X = flip ? -width : width };
        skeleton.Place();
    }

    public bool GetFlipX() => Figure.Skeleton is { Scale.X: < 0 };

    public void SetTimeScale(float scale) => Figure.Speed = scale;
    public float GetTimeScale() => Figure.Speed;

    /// <summary>Width and height of what shows now, in world units.</summary>
    public Vector2 GetShowSize() => Figure.ShownSize;

    /// <summary>
    /// Shifts the drawing against the figure's own place. To turn a unit about its middle, move the unit there
    /// and the drawing back by the same way.
    /// </summary>
    public void SetRootBoneLocalPosition(Vector2 position)
    {
        if (MainBone?.Parent is not { } root)
            return;
        root.Position = position;
        Figure.Skeleton!.Place();
    }
}

/// <summary>A figure that can be tinted without touching others of the same look.</summary>
[NothingLeadsHere]
public class SkeletonCustomColor(SkeletonAnimation animation) : SkeletonBase(animation)
{
    public SkeletonCustomColor() : this(new SkeletonAnimation()) { }

    /// <summary>Takes every tint away.</summary>
    public virtual void Init() => Figure.Colour = Rgba.White;

    public virtual void SetColor(Rgba color) => Figure.Colour = color;
}
