namespace Q8206.Util;

/// <summary>
/// What lies above all scenes: content that must stay on top, and the invisible cover that blocks touches while something animates.
/// </summary>
public sealed class OverlayManager : Node
{
    public Node Content { get; }

    public OverlayManager()
    {
        Fill();
        Content = Add(new Node { Name = "Content" });
        Content.Fill();
    }

    /// <summary>Blocks all new touches, or lets them through. The last call wins.</summary>
    /// <param name="by">Who covers the screen. If that node is hidden or destroyed, the cover goes.</param>
    public void SetEnableCover(bool isEnable, Node? by = null)
    {
        var cover = Engine.Current.Pointers.Cover;
        if (isEnable)
            cover.On(by ?? this);
        else
            cover.Off();
    }

    /// <summary>The part of the screen that no notch or rounded corner hides, in pixels.</summary>
    public SKRect SafeArea => Engine.Current.Canvas.SafeArea;

    /// <summary>Blocks all touches for so many seconds of real time, or until the owner is destroyed.</summary>
    public async Task CoverFor(float seconds, Node owner)
    {
        SetEnableCover(true, owner);
        await owner.Pause(seconds);
        SetEnableCover(false);
    }
}
