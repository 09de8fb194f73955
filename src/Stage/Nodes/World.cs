namespace Stage;

/// <summary>
/// A view into a world with coordinates of its own: y up, seen by a camera without perspective. It shows in its own box
/// on the canvas; its descendants are drawn by sorting order, then from the far to the near, whatever their order in the tree.
/// </summary>
public class World : Node, ISpace
{
    readonly List<Node> _noted = [];
    readonly List<Entry> _drawn = [];

    /// <summary>What decides when something is drawn. The node itself stays where it was noted: sorting moves plain numbers faster.</summary>
    /// <param name="Index">Its place among those noted.</param>
    /// <param name="Cell">Which picture of a standing <see cref="TileLayer"/>.</param>
    readonly record struct Entry(int Order, float Depth, int Index, (int X, int Y)? Cell = null) : IComparable<Entry>
    {
        public int CompareTo(Entry other) => Order != other.Order ? Order.CompareTo(other.Order)
            : Depth != other.Depth ? other.Depth.CompareTo(Depth) : Index.CompareTo(other.Index);
    }

    /// <summary>
    /// How wide and high a unit of the ground looks, in the units of pictures and figures. Ground that is seen at a slant has cells that
    /// are wider than high; whatever stands on it stays upright and undistorted. Places of nodes that stand on the ground, and the
    /// camera's, count in ground units; what hangs on such a node counts in picture units and is sorted with it.
    /// </summary>
    public Vector2 Unit { get; set; } = Vector2.One;

    /// <summary>Stands in the middle of the view.</summary>
    public Camera Camera { get; }

    public World() => Camera = Add(new Camera());

    public Matrix3x2 View
    {
        get
        {
            float scale = Size.Y / (2 * Camera.HalfHeight);
            return Matrix3x2.CreateTranslation(-Camera.WorldPosition) * Matrix3x2.CreateScale(scale * Unit.X,
                -scale * Unit.Y) * Matrix3x2.CreateTranslation(Size / 2) * Matrix * (Space?.View ?? Matrix3x2.Identity);
        }
    }

    /// <summary>The view of one node, upright around the place where it, or what it hangs on, stands.</summary>
    internal Matrix3x2 ViewOf(Node node, in Matrix3x2 view)
    {
        if (Unit == Vector2.One)
            return view;
        while (node.Parent is { } parent && parent != this)
            node = parent;
        var upright = UprightIn(view);
        upright.Translation = Vector2.Transform(node.Position, view) - Vector2.TransformNormal(node.Position, upright);
        return upright;
    }

    /// <summary>How pictures are turned and sized by a view of the ground, wherever they are.</summary>
    internal Matrix3x2 UprightIn(in Matrix3x2 view) => Matrix3x2.CreateScale(Vector2.One / Unit) * view with { Translation = default };

    /// <summary>From a point of the canvas to the ground, and back; or to the space in which a node is drawn.</summary>
    public Vector2 FromCanvas(Vector2 point, Node? node = null)
    {
        Matrix3x2.Invert(node is null ? View : ViewOf(node, View), out var inverse);
        return Vector2.Transform(Vector2.Transform(point, Engine.Current.Canvas.View), inverse);
    }

    public Vector2 ToCanvas(Vector2 point, Node? node = null)
    {
        Matrix3x2.Invert(Engine.Current.Canvas.View, out var inverse);
        return Vector2.Transform(Vector2.Transform(point, node is null ? View : ViewOf(node, View)), inverse);
    }

    /// <summary>Draws all that stands in the world, the far things first.</summary>
    internal void DrawContent(Painter painter)
    {
        _drawn.Clear();
        _noted.Clear();
        Collect(painter, this, 0, null);
        _drawn.Sort();
        foreach (var drawn in _drawn)
            if (drawn.Cell is var (x, y))
                ((TileLayer)_noted[drawn.Index]).Draw(painter, x, y);
            else
                painter.DrawAlone(_noted[drawn.Index]);
    }

    /// <param name="standing">What the parent hangs on; null for the ground itself.</param>
    void Collect(Painter painter, Node parent, int order, Node? standing)
    {
        foreach (var child in parent.ChildSpan)
        {
            if (!child.IsActive || child.Opacity <= 0)
                continue;
            int own = order + child.SortOrder;
            var foot = standing ?? child;
            if (child is TileLayer { IsStanding: true } tiles)
            {
                var (low, high) = tiles.InView(painter);
                for (int y = low.Y; y <= high.Y; y++)
                    for (int x = low.X; x <= high.X; x++)
                        if (tiles[x, y]?.Picture != null)
                            Note(child, own, tiles.FootOf(x, y).Y, (x, y));
            }
            else if (child.Draws || child.DrawsChildren)
            {
                Note(child, own, DepthOf(child, foot));
            }
            if (!child.DrawsChildren)
                Collect(painter, child, own, foot);
        }
    }

    void Note(Node node, int order, float depth, (int X, int Y)? cell = null)
    {
        _drawn.Add(new(order, depth, _noted.Count, cell));
        _noted.Add(node);
    }

    float DepthOf(Node node, Node foot) => (Unit == Vector2.One ? node.WorldPosition.Y : foot.Y) + node.WorldZ;

    /// <summary>Who takes a touch at a point of the canvas: of several whoever the picture has in front.</summary>
    internal Node? Hit(Vector2 at)
    {
        (Node? Node, int Order, float Depth) front = default;
        Seek(at, this, 0, null, ref front);
        return front.Node;
    }

    void Seek(Vector2 at, Node parent, int order, Node? standing, ref (Node? Node, int Order, float Depth) front)
    {
        foreach (var child in parent.ChildSpan)
        {
            if (Pointers.IsBeyond(child, at))
                continue;
            int own = order + child.SortOrder;
            var foot = standing ?? child;
            if ((child.DrawsChildren ? Pointers.HitIn(child, at) : Pointers.HitAlone(child, at)) is { } hit)
            {
                float depth = DepthOf(child, foot);
                if (front.Node is null || own > front.Order || own == front.Order && depth <= front.Depth)
                    front = (hit, own, depth);
            }
            if (!child.DrawsChildren)
                Seek(at, child, own, foot, ref front);
        }
    }
}
