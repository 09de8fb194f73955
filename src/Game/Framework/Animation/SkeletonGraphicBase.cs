using Stage.Skeletons;

namespace Q8206.Util;

/// <summary>A figure on a screen or in a dialog.</summary>
public class SkeletonGraphicBase(SkeletonGraphic graphic) : SkeletonPlayback<SkeletonGraphic>(graphic)
{
    public SkeletonGraphicBase() : this(new SkeletonGraphic()) { }

    public SkeletonGraphic SkeletonGraphic => Figure;

    /// <summary>Builds the figure anew from the data it holds.</summary>
    public virtual void Init() => Figure.Restart();

    /// <summary>
    /// Keeps figures that walk side by side from moving in step: each starts at another point of its animation, at a slightly different speed.
    /// </summary>
    /// <param name="rank">His place in the row, from 0.</param>
    public void GoOutOfStep(int rank)
    {
        // Legs look alike again after half a motion, so places are spread over one half by the golden ratio.
        float place = rank * 0.618f % 1;
        SkeletonGraphic.Speed *= 0.92f + 0.16f * place;
        if (SkeletonGraphic.Player?.Motion is { } motion)
            SkeletonGraphic.Step(motion.Seconds * place / 2 / SkeletonGraphic.Speed);
    }

    /// <summary>Shows or hides the figure; a hidden one stands still.</summary>
    public void SetEnable(bool isEnabled) => Figure.IsActive = isEnabled;
}

/// <summary>A figure that knows its look from the start but is built only when a wrapper asks, for screens that may never show it.</summary>
[NothingLeadsHere]
public sealed class ManualSkeletonGraphic(SkeletonData? look = null) : SkeletonGraphic
{
    public override void Restart()
    {
        Data ??= look;
        base.Restart();
    }
}
