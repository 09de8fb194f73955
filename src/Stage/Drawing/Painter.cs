namespace Stage;

/// <summary>Walks the tree and fills the draw list. What a node draws, it draws through this.</summary>
public sealed class Painter(DrawList list, TextPainter text, IGraphics graphics)
{
    readonly Sprite _white = White(graphics);

    /// <summary>One white texel, for what has only colours.</summary>
    public ITexture Blank => _white.Texture;

    static Sprite White(IGraphics graphics)
    {
        var texture = graphics.CreateTexture(1, 1);
        graphics.Upload(texture, 0, 0, 1, 1, [255, 255, 255, 255]);
        return new(texture, 0, 0, 1, 1);
    }

    public DrawList List => list;
    public TextPainter Text => text;

    /// <summary>From the box of the node being drawn to window pixels.</summary>
    public ref readonly Matrix3x2 Box => ref _box;
    Matrix3x2 _box;

    /// <summary>From the space of the node being drawn to window pixels.</summary>
    public Matrix3x2 View { get; private set; } = Matrix3x2.Identity;

    internal void DrawRoot(Canvas canvas)
    {
        View = canvas.View;
        list.Begin((int)canvas.WindowSize.X, (int)canvas.WindowSize.Y);
        text.Scale = canvas.PixelsPerUnit;
        DrawChildren(canvas);
    }

    void DrawChildren(Node parent)
    {
        foreach (var child in parent.ChildSpan)
            if (child.IsActive && child.Opacity > 0)
                DrawWhole(child);
    }

    void DrawWhole(Node node) => DrawFaded(node, node.Opacity, withChildren: true);

    /// <summary>A thing of a world, whose descendants are sorted apart from it unless it takes them along.</summary>
    internal void DrawAlone(Node node)
    {
        float opacity = 1;
        for (var above = node; above != null && above is not World; above = above.Parent)
            opacity *= above.Opacity;
        DrawFaded(node, opacity, node.DrawsChildren);
    }

    void DrawFaded(Node node, float opacity, bool withChildren)
    {
        if (opacity < 1)
            list.BeginLayer();
        if (node.Draws)
            Draw(node);
        if (withChildren && !node.ChildSpan.IsEmpty)
            DrawBelow(node);
        if (node.EndsDrawing)
            node.OnDrawEnd(this);
        if (opacity < 1)
            list.EndLayer(opacity);
    }

    /// <summary>Draws in a node's box again, after its children.</summary>
    internal void ReturnTo(Node node) =>
        _box = node.InWorld ? node.BoxMatrix * ((World)node.Space!).ViewOf(node, View) : node.Matrix.Times(View);

    int _face;

    /// <summary>What the node has drawn so far is the outline or shadow behind the thing itself.</summary>
    public void EndOutline() => _face = list.Vertices.Length;

    void Draw(Node node)
    {
        ReturnTo(node);
        int from = _face = list.Vertices.Length;
        try
        {
            node.OnDraw(this);
            node.Modifier?.Modify(list.Since(from), _face - from);
        }
        catch (Exception error)
        {
            Fault.Report(error);
        }
    }

    void DrawBelow(Node node)
    {
        if (node is not World world)
        {
            DrawChildren(node);
            return;
        }
        var outer = View;
        View = world.View;
        list.PushClip(Bounds(world.Size, world.Matrix * outer));
        world.DrawContent(this);
        list.PopClip();
        View = outer;
    }

    /// <summary>The upright rectangle of whole pixels around a placed box.</summary>
    public static ClipRect Bounds(Vector2 size, in Matrix3x2 matrix)
    {
        var a = Vector2.Transform(default, matrix);
        var b = Vector2.Transform(size, matrix);
        var c = Vector2.Transform(new(size.X, 0), matrix);
        var d = Vector2.Transform(new(0, size.Y), matrix);
        var min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        var max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        int x = (int)MathF.Floor(min.X + 0.01f), y = (int)MathF.Floor(min.Y + 0.01f);
        return new(x, y, (int)MathF.Ceiling(max.X - 0.01f) - x, (int)MathF.Ceiling(max.Y - 0.01f) - y);
    }

    /// <summary>A plain rectangle, in the node's coordinates.</summary>
    public void Fill(Vector2 at, Vector2 size, Rgba colour) => Fill(Matrix3x2.CreateTranslation(at), size, colour);

    /// <summary>The same, turned or stretched.</summary>
    public void Fill(in Matrix3x2 place, Vector2 size, Rgba colour) => list.Quad(_white, place * Box, size, colour);
}
