namespace Stage;

/// <summary>
/// Changes what a node has drawn on its way to the screen. Pictures and letters come as quads of four corners: upper left,
/// upper right, lower right, lower left, in pixels of the window.
/// </summary>
public interface IMeshModifier
{
    /// <param name="behind">How many of them, from the first on, are the outline and the shadow behind the thing itself.</param>
    void Modify(Span<Vertex> vertices, int behind);
}
