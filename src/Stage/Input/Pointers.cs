namespace Stage;

/// <summary>One finger, or the mouse, from its press to its release. The same object comes with every event of it.</summary>
public sealed class Pointer
{
    /// <summary>0 for the mouse, otherwise the finger.</summary>
    public int Id { get; internal set; }

    /// <summary>On the canvas, in units.</summary>
    public Vector2 Position { get; internal set; }
    public Vector2 PressedAt { get; internal set; }

    /// <summary>The way since the last frame in which it moved.</summary>
    public Vector2 Moved { get; internal set; }

    public bool IsDown { get; internal set; }

    /// <summary>It went farther than a tap may wobble.</summary>
    public bool IsDragging { get; internal set; }

    internal Node? Pressed, Dragged;
    internal bool IsInside;
}

/// <summary>Takes presses. A press belongs to the node that it started on until it ends.</summary>
public interface IPressTarget
{
    /// <summary>Whether a tap would do anything now.</summary>
    bool TakesPresses => true;

    void OnPointerDown(Pointer pointer);
    /// <summary>Released, wherever the pointer is by now.</summary>
    void OnPointerUp(Pointer pointer);
    /// <summary>Left the node's box while pressed.</summary>
    void OnPointerExit(Pointer pointer);
}

/// <summary>Takes drags, also those that start on something above it that takes none.</summary>
public interface IDragTarget
{
    void OnDragBegin(Pointer pointer);
    void OnDrag(Pointer pointer);
    void OnDragEnd(Pointer pointer);
}

/// <summary>Takes the mouse wheel while the pointer is over it, or beside it where nothing else takes the wheel.</summary>
public interface IWheelTarget
{
    void OnWheel(Vector2 clicks);

    /// <summary>For what has pages: 1 if the next one is wanted, -1 for the previous one.</summary>
    static int Way(Vector2 clicks) => MathF.Sign(clicks.X != 0 ? clicks.X : -clicks.Y);
}

/// <summary>Finds what a pointer touches and tells it.</summary>
public sealed class Pointers(Canvas canvas)
{
    /// <summary>How far a tap may wobble: 24 pixels of a phone of 1080 × 1920, as phones have it, whatever the window measures.</summary>
    const float DragThreshold = 24f / 1080 * 640;

    readonly List<Pointer> _pointers = [];

    /// <summary>With more than one finger, those after the first count only in scenes that allow it.</summary>
    public bool AllowsMany { get; set; }

    /// <summary>While it is on, nothing new can be pressed; what is pressed already is still released.</summary>
    public HeldSwitch Cover { get; } = new();

    /// <summary>Where the mouse, or the last finger, is.</summary>
    public Vector2 Position { get; private set; }

    public IReadOnlyList<Pointer> Down => _pointers;

    /// <summary>Where a finger was lifted last, and when.</summary>
    public (Vector2 At, double Time)? LastTap { get; private set; }

    /// <summary>Handles an event if it is a pointer's.</summary>
    internal bool Take(in InputEvent e)
    {
        if (e.Kind > InputKind.Wheel)
            return false;
        if (e.Kind == InputKind.Wheel)
        {
            if (!Cover.IsOn)
                (Wheeled(Position) ?? Wheeled(Position with { X = canvas.Size.X / 2 }))?.OnWheel(e.At); // pages stand in the middle of a wide window
            return true;
        }
        var at = Position = e.At / canvas.PixelsPerUnit;
        int id = e.Finger;
        var pointer = Of(id);
        switch (e.Kind)
        {
            case InputKind.PointerDown when pointer is null && (AllowsMany || _pointers.Count == 0): Press(id, at); break;
            case InputKind.PointerMove when pointer != null: Move(pointer, at); break;
            case InputKind.PointerUp when pointer != null: Move(pointer, at); Release(pointer); break;
        }
        return true;
    }

    IWheelTarget? Wheeled(Vector2 at) => Hit(at)?.Above<IWheelTarget>();

    /// <summary>A loop, since a mouse moves many times a frame and a closure would be made each time.</summary>
    Pointer? Of(int finger)
    {
        foreach (var pointer in _pointers)
            if (pointer.Id == finger)
                return pointer;
        return null;
    }

    void Press(int id, Vector2 at)
    {
        var pointer = new Pointer { Id = id, Position = at, PressedAt = at, IsDown = true, IsInside = true };
        _pointers.Add(pointer);
        var hit = Cover.IsOn ? null : Hit(at);
        if (Engine.Current.Focused is { } focused && hit?.Above<InputField>() != focused)
            focused.Unfocus();
        if (hit is null)
            return;
        pointer.Dragged = AtOrAbove<IDragTarget>(hit);
        pointer.Pressed = AtOrAbove<IPressTarget>(hit);
        (pointer.Pressed as IPressTarget)?.OnPointerDown(pointer);
    }

    void Move(Pointer pointer, Vector2 at)
    {
        if (at == pointer.Position)
            return;
        (pointer.Moved, pointer.Position) = (at - pointer.Position, at);
        if (pointer.Pressed is { IsShown: true } pressed && pointer.IsInside != pressed.Contains(PointIn(pressed, at)))
        {
            pointer.IsInside = !pointer.IsInside;
            if (!pointer.IsInside)
                ((IPressTarget)pressed).OnPointerExit(pointer);
        }
        if (pointer.Dragged is not { IsShown: true } dragged)
            return;
        var target = (IDragTarget)dragged;
        if (!pointer.IsDragging && Vector2.Distance(at, pointer.PressedAt) >= DragThreshold)
        {
            pointer.IsDragging = true;
            target.OnDragBegin(pointer);
        }
        if (pointer.IsDragging)
            target.OnDrag(pointer);
    }

    void Release(Pointer pointer)
    {
        pointer.IsDown = false;
        _pointers.Remove(pointer);
        LastTap = (pointer.Position, Time.UnscaledNow);
        if (pointer.Pressed is { IsShown: true } pressed)
            ((IPressTarget)pressed).OnPointerUp(pointer);
        if (pointer.IsDragging && pointer.Dragged is { IsShown: true } dragged)
            ((IDragTarget)dragged).OnDragEnd(pointer);
    }

    /// <summary>Whether the player sees anything now that he can press.</summary>
    public bool CanPress => !Cover.IsOn && CanPressBelow(canvas);

    /// <summary>Begins in front, where most can be pressed: what lies under a cover would be asked in vain.</summary>
    bool CanPressBelow(Node parent)
    {
        for (int i = parent.Children.Count - 1; i >= 0; i--)
            if (parent.Children[i] is { IsActive: true, LetsTouchesThrough: false, Opacity: > 0 } child
                && (CanPressBelow(child) || child is IPressTarget target && TakesTaps(target)))
                return true;
        return false;
    }

    /// <summary>Whether a tap on its middle reaches it, and not something in front. Beyond the window's edge no finger does.</summary>
    public bool TakesTaps(IPressTarget target) =>
        target.TakesPresses && MiddleOf((Node)target) is var at && canvas.Contains(at) && Hit(at)?.Above<IPressTarget>() == target;

    /// <summary>The middle of a node, on the canvas.</summary>
    public static Vector2 MiddleOf(Node node)
    {
        var at = Vector2.Transform(node.Size / 2, node.BoxMatrix);
        return node.Space is World world ? world.ToCanvas(at, node) : at;
    }

    /// <summary>The front node at a point of the canvas that takes or blocks touches.</summary>
    public Node? Hit(Vector2 at) => HitBelow(canvas, at);

    static Node? HitBelow(Node parent, Vector2 at)
    {
        if (parent is World world)
            return world.Hit(at);
        for (int i = parent.Children.Count - 1; i >= 0; i--)
            if (parent.Children[i] is var child && !IsBeyond(child, at) && HitIn(child, at) is { } hit)
                return hit;
        return null;
    }

    /// <summary>Neither the node nor anything below it can be touched there.</summary>
    internal static bool IsBeyond(Node node, Vector2 at) =>
        !node.IsActive || node.LetsTouchesThrough || node.ClipsTouches && !node.Contains(PointIn(node, at));

    /// <summary>The front one of a node and all below it.</summary>
    internal static Node? HitIn(Node node, Vector2 at) => HitBelow(node, at) ?? HitAlone(node, at);

    internal static Node? HitAlone(Node node, Vector2 at) => node.TakesTouches && node.Contains(PointIn(node, at)) ? node : null;

    static Vector2 PointIn(Node node, Vector2 at) => node.Space is World world ? world.FromCanvas(at, node) : at;

    static Node? AtOrAbove<T>(Node node) where T : class => node.Above<T>() as Node;
}
