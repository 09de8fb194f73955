namespace Stage;

/// <summary>
/// Changes what a node has drawn on its way to the screen. Pictures and letters come as quads of four corners: upper left,
/// upper right, lower right, lower left, in pixels of the window.
/// </summary>
public interface IMeshModifier
{
    void Modify(Span<Vertex> vertices);
}
