using Stage.Skeletons;

namespace Q8206.Util;

/// <summary>A figure on a screen or in a dialog.</summary>
public class SkeletonGraphicBase(SkeletonGraphic graphic) : SkeletonPlayback<SkeletonGraphic>(graphic)
{
    public SkeletonGraphicBase() : this(new SkeletonGraphic()) { }

    public SkeletonGraphic SkeletonGraphic => Figure;

    /// <summary>Builds the figure anew from the data it holds.</summary>
    public virtual void Init() => Figure.Restart();

    /// <summary>Shows or hides the figure; a hidden one stands still.</summary>
    public void SetEnable(bool isEnabled) => Figure.IsActive = isEnabled;
}

/// <summary>A figure that knows its look from the start but is built only when a wrapper asks, for screens that may never show it.</summary>
public sealed class ManualSkeletonGraphic(SkeletonData? look = null) : SkeletonGraphic
{
    public override void Restart()
    {
        Data ??= look;
        base.Restart();
    }
}
