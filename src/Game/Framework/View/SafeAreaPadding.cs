namespace Q8206.Util;

/// <summary>Covers the part of the screen that no notch or rounded corner hides. Put into a box as large as the canvas.</summary>
[NothingLeadsHere]
public sealed class SafeAreaPadding : Node
{
    (SKRect, Vector2) _last;

    /// <summary>Raised when its place or size has changed.</summary>
    public event Action? OnSafeAreaUpdateCallback;

    protected override void OnUpdate()
    {
        var canvas = Engine.Current.Canvas;
        var (area, window) = (canvas.SafeArea, canvas.WindowSize);
        if (_last == (area, window))
            return;
        _last = (area, window);
        Fill();
        Anchors = (new Vector2(area.Left, area.Top) / window, new Vector2(area.Right, area.Bottom) / window);
        OnSafeAreaUpdateCallback?.Invoke();
    }

    protected override void OnDestroy() => OnSafeAreaUpdateCallback = null;
}
