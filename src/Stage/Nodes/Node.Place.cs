namespace Stage;

/// <summary>
/// Where a node is. Two kinds of space exist, and a node's place counts inside its own:
/// <para>
/// On the <b>canvas</b> y points down and a node is a box: <see cref="Position"/> is the place of its <see cref="Pivot"/>,
/// measured from the anchor, a point of the parent's box (the top left corner unless set). Children count from the box's
/// top left corner, so the places of a drawn screen carry over as they stand.
/// </para>
/// <para>
/// In a <see cref="World"/> y points up, a node is a point, and pictures stand upright on it.
/// </para>
/// </summary>
public partial class Node
{
    Vector2 _position, _scale = Vector2.One, _size, _pivot, _anchorMin, _anchorMax;
    float _rotation;
    Matrix3x2 _matrix;
    bool _isPlaced;

    /// <summary>The world or canvas whose coordinates its place counts in; null until the node is part of one.</summary>
    public ISpace? Space { get; private set; }

    /// <summary>Whether <see cref="Space"/> is one.</summary>
    internal bool InWorld { get; private set; }

    public Vector2 Position { get => _position; set => Place(ref _position, value); }
    public float X { get => _position.X; set => Position = _position with { X = value }; }
    public float Y { get => _position.Y; set => Position = _position with { Y = value }; }

    /// <summary>Degrees; positive turns from the x axis towards the y axis of its space, so clockwise on the canvas.</summary>
    public float Rotation { get => _rotation; set => Place(ref _rotation, value); }

    public Vector2 Scale { get => _scale; set => Place(ref _scale, value); }

    void Place<T>(ref T part, T value) where T : IEquatable<T>
    {
        if (part.Equals(value))
            return;
        part = value;
        Moved();
    }

    /// <summary>How far it is shaken from its place, and out of its size, for the moment. Tweens add to them and take that back.</summary>
    internal Vector2 Sway
    {
        get;
        set
        {
            field = OrNone(value);
            Moved();
        }
    }
    internal Vector2 Swell
    {
        get;
        set
        {
            field = OrNone(value);
            Moved();
        }
    }

    /// <summary>Tweens add and take back in small steps. What is left by rounding counts as nothing.</summary>
    static Vector2 OrNone(Vector2 trace) => trace.LengthSquared() < 1e-9f ? default : trace;

    /// <summary>Depth in a world: what has more of it lies behind, as does what stands higher up.</summary>
    public float Z { get; set; }

    /// <summary>Depth counted from the world, not from the parent.</summary>
    public float WorldZ => Z + (Parent is { } parent && !ReferenceEquals(parent, Space) ? parent.WorldZ : 0);

    /// <summary>The box's size; where the anchors stretch it, what is set counts on top of the stretched part.</summary>
    public Vector2 Size
    {
        get => _anchorMin == _anchorMax || Parent is null ? _size : _size + (_anchorMax - _anchorMin) * Parent.Size;
        set
        {
            if (_size != value)
            {
                _size = value;
                Resized();
            }
        }
    }
    public float Width { get => Size.X; set => Size = _size with { X = value }; }
    public float Height { get => Size.Y; set => Size = _size with { Y = value }; }

    /// <summary>The point of the box that <see cref="Position"/> places and scale and rotation leave where it is; (0.5, 0.5) is its middle.</summary>
    public Vector2 Pivot { get => _pivot; set => Place(ref _pivot, value); }

    /// <summary>
    /// The two corners of the parent's box, as shares, that the node's own corners follow. Equal ones pin it, different ones stretch it.
    /// </summary>
    public (Vector2 Min, Vector2 Max) Anchors
    {
        get => (_anchorMin, _anchorMax);
        set
        {
            if ((_anchorMin, _anchorMax) != value)
            {
                (_anchorMin, _anchorMax) = value;
                Resized();
            }
        }
    }

    /// <summary>Pins the node to a point of its parent's box: (1, 0) is the top right corner.</summary>
    public Vector2 Anchor { get => _anchorMin; set => Anchors = (value, value); }

    /// <summary>Where its box lies in the parent's, before it is turned or scaled: edges as a screen's drawing gives them.</summary>
    public SKRect Bounds
    {
        get
        {
            var size = Size;
            var corner = _position - _pivot * size + (Parent is null ? default : (_anchorMin + (_anchorMax - _anchorMin) * _pivot) * Parent.Size);
            return SKRect.Create(corner.X, corner.Y, size.X, size.Y);
        }
        set
        {
            Size = new(value.Width, value.Height);
            Anchors = default;
            Position = new Vector2(value.Left, value.Top) + _pivot * _size;
        }
    }

    /// <summary>Covers the parent's whole box, whatever its size, less a margin.</summary>
    public void Fill(float margin = 0)
    {
        _size = new(-2 * margin);
        _position = _pivot * _size + new Vector2(margin);
        Anchors = (Vector2.Zero, Vector2.One);
    }

    /// <summary>From the node's own coordinates to those of its <see cref="Space"/>.</summary>
    public ref readonly Matrix3x2 Matrix
    {
        get
        {
            if (!_isPlaced)
            {
                _matrix = LocalMatrix();
                if (Parent is { } parent && !ReferenceEquals(parent, Space))
                    _matrix *= parent.Matrix;
                _isPlaced = true;
            }
            return ref _matrix;
        }
    }

    /// <summary>Written out, since moving things ask for it in every frame.</summary>
    Matrix3x2 LocalMatrix()
    {
        var (sin, cos) = _rotation == 0 ? (0, 1) : MathF.SinCos(_rotation * (MathF.PI / 180));
        var (at, scale) = (_position + Sway, _scale + Swell);
        var matrix = new Matrix3x2(scale.X * cos, scale.X * sin, -scale.Y * sin, scale.Y * cos, at.X, at.Y);
        if (InWorld)
            return matrix;
        if (_anchorMax != default && Parent is { } parent)
            at += (_anchorMin + (_anchorMax - _anchorMin) * _pivot) * parent.Size;
        if (_pivot != default)
            at -= Vector2.TransformNormal(_pivot * Size, matrix);
        matrix.Translation = at;
        return matrix;
    }

    /// <summary>From the box, y down from its top left corner, to the node's space: what pictures are drawn with.</summary>
    public Matrix3x2 BoxMatrix => InWorld ? Matrix3x2.CreateTranslation(-_pivot * Size) * Matrix3x2.CreateScale(1, -1) * Matrix : Matrix;

    /// <summary>Its place counted in its space: world units, or canvas units from the top left.</summary>
    public Vector2 WorldPosition
    {
        get => InWorld ? Matrix.Translation : Vector2.Transform(_pivot * Size, Matrix);
        set
        {
            if (Parent is not { } parent || ReferenceEquals(parent, Space))
            {
                Position += value - WorldPosition;
                return;
            }
            Matrix3x2.Invert(parent.Matrix, out var inverse);
            Position += Vector2.Transform(value, inverse) - Vector2.Transform(WorldPosition, inverse);
        }
    }

    /// <summary>Whether a point of its space lies in its box.</summary>
    public virtual bool Contains(Vector2 point)
    {
        if (!Matrix3x2.Invert(BoxMatrix, out var inverse))
            return false;
        var at = Vector2.Transform(point, inverse);
        var size = Size;
        return at.X >= 0 && at.Y >= 0 && at.X < size.X && at.Y < size.Y;
    }

    /// <summary>Its place, or that of something above it, changed.</summary>
    protected void Moved()
    {
        if (!_isPlaced)
            return; // then nothing below is placed either
        _isPlaced = false;
        foreach (var child in ChildSpan)
            child.Moved();
    }

    void Resized()
    {
        Moved();
        try
        {
            OnResize();
            if (IsShown)
                OnArrange();
        }
        catch (Exception error)
        {
            Fault.Report(error); // a window that changes its size must not end the game
        }
        Parent?.ChildrenChanged();
        foreach (var child in _children)
            if (child._anchorMin != child._anchorMax)
                child.Resized();
            else
                child.Moved();
    }

    /// <summary>Its size changed; children that hang on its corners follow by themselves.</summary>
    protected virtual void OnResize() { }

    /// <summary>Time to place whatever depends on its size: each time it is shown, and when the size changes meanwhile.</summary>
    protected virtual void OnArrange() { }

    /// <summary>A child came, went, or changed its size, its place in the order or whether it is active.</summary>
    protected virtual void OnChildrenChanged() { }

    void ChildrenChanged() => OnChildrenChanged();

    void SpaceChanged()
    {
        var space = Parent as ISpace ?? Parent?.Space;
        _isPlaced = false;
        Space = space;
        InWorld = space is World;
        foreach (var child in _children)
            child.SpaceChanged();
    }
}

/// <summary>A node whose descendants count their places in its coordinates.</summary>
public interface ISpace
{
    /// <summary>From its coordinates to window pixels.</summary>
    Matrix3x2 View { get; }
}
