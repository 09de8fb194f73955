namespace Stage;

/// <summary>
/// The root of everything on screen: 640 × 1136 units, y down, grown in one direction where the window's shape is
/// another. What lies below it in the tree is drawn in order, the last on top.
/// </summary>
public sealed class Canvas : Node, ISpace
{
    public const float LeastWidth = 640, LeastHeight = 1136;
    public static readonly Vector2 Least = new(LeastWidth, LeastHeight);

    internal Canvas() => SetWindow(Least);

    internal override bool IsRoot => true;

    /// <summary>Pixels of the window for one unit.</summary>
    public float PixelsPerUnit { get; private set; }

    public Vector2 WindowSize { get; private set; }

    /// <summary>The part of the window, in pixels, that no notch or rounded corner hides.</summary>
    public SKRect SafeArea { get; set; }

    public Matrix3x2 View => Matrix3x2.CreateScale(PixelsPerUnit);

    /// <summary>Takes the window's new size in pixels.</summary>
    public void SetWindow(Vector2 pixels)
    {
        WindowSize = Vector2.Max(pixels, Vector2.One);
        SafeArea = new(0, 0, WindowSize.X, WindowSize.Y);
        var fit = WindowSize / Least;
        PixelsPerUnit = Math.Min(fit.X, fit.Y);
        Size = WindowSize / PixelsPerUnit;
    }
}
