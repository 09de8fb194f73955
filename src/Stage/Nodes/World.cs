using System.Numerics;

namespace Stage;

/// <summary>
/// A view into a world with coordinates of its own: y up, seen by a camera without perspective. It shows in its own box
/// on the canvas; its descendants are drawn by sorting order, then from the far to the near, whatever their order in the tree.
/// </summary>
public class World : Node, ISpace
{
    readonly List<Drawn> _drawn = [];

    readonly record struct Drawn(Node Node, int Order, float Depth, int Index);

    /// <summary>Stands in the middle of the view.</summary>
    public Camera Camera { get; }

    public World() => Camera = Add(new Camera());

    public Matrix3x2 View
    {
        get
        {
            float scale = Size.Y / (2 * Camera.HalfHeight);
            return Matrix3x2.CreateTranslation(-Camera.WorldPosition) * Matrix3x2.CreateScale(scale, -scale) * Matrix3x2.CreateTranslation(Size / 2) * Matrix * (Space?.View ?? Matrix3x2.Identity);
        }
    }

    /// <summary>From a point of the canvas to the world, and back.</summary>
    public Vector2 FromCanvas(Vector2 point)
    {
        Matrix3x2.Invert(View, out var inverse);
        return Vector2.Transform(Vector2.Transform(point, Engine.Current.Canvas.View), inverse);
    }

    public Vector2 ToCanvas(Vector2 point)
    {
        Matrix3x2.Invert(Engine.Current.Canvas.View, out var inverse);
        return Vector2.Transform(Vector2.Transform(point, View), inverse);
    }

    /// <summary>Draws all that stands in the world, the far things first.</summary>
    internal void DrawContent(Painter painter)
    {
        _drawn.Clear();
        Collect(this, 0);
        _drawn.Sort(static (a, b) => a.Order != b.Order ? a.Order.CompareTo(b.Order) : a.Depth != b.Depth ? b.Depth.CompareTo(a.Depth) : a.Index.CompareTo(b.Index));
        foreach (var drawn in _drawn) painter.DrawAlone(drawn.Node);
    }

    void Collect(Node parent, int order)
    {
        foreach (var child in parent.ChildSpan)
        {
            if (!child.IsActive || child.Opacity <= 0) continue;
            int own = order + child.SortOrder;
            if (child.Draws) _drawn.Add(new(child, own, child.WorldPosition.Y + child.WorldZ, _drawn.Count));
            if (!child.DrawsChildren) Collect(child, own);
        }
    }
}
