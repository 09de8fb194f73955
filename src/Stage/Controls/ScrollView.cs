namespace Stage;

/// <summary>
/// A window onto content that is larger than itself. A finger drags it, it runs on when let go, and gives way a little at its ends.
/// A drag along a way that it does not scroll goes to the next view around it.
/// </summary>
public class ScrollView : Mask, IDragTarget, IWheelTarget
{
    /// <summary>How much of its speed is left after a second, and how fast it returns from beyond its ends.</summary>
    const float Deceleration = 0.135f, Return = 0.1f;
    const float WheelStep = 96;

    Vector2 _scroll, _velocity, _from, _wheel;
    IDragTarget? _other;

    public Node Content { get; }

    public bool IsHorizontal { get; init; }
    public bool IsVertical { get; init; } = true;

    /// <summary>Otherwise neither a finger nor the wheel moves it.</summary>
    public bool CanScroll { get; set; } = true;

    /// <summary>It moved, by whatever hand.</summary>
    public event Action? ValueChanged;

    public bool IsDragged { get; private set; }

    /// <param name="content">What scrolls; a layout grows with what it holds.</param>
    public ScrollView(Node? content = null) => Content = Add(content ?? new Node { Name = "Content" });

    /// <summary>How far the content is scrolled: 0 shows its start.</summary>
    public Vector2 Scroll
    {
        get => _scroll;
        set
        {
            if (_scroll == value)
                return;
            _scroll = value;
            Content.Position = -value;
            ValueChanged?.Invoke();
        }
    }

    /// <summary>How far it can be scrolled.</summary>
    public virtual Vector2 End => Vector2.Max(Vector2.Zero, Content.Size - Size);

    /// <summary>Units a second.</summary>
    public Vector2 Velocity { get => _velocity; set => _velocity = value; }

    /// <summary>Stands still at once.</summary>
    public void StopMovement() => _velocity = _wheel = default;

    Vector2 Beyond(Vector2 scroll) => scroll - Vector2.Clamp(scroll, Vector2.Zero, End);

    public virtual void OnDragBegin(Pointer pointer)
    {
        if (!CanScroll)
            return;
        var way = Vector2.Abs(pointer.Position - pointer.PressedAt);
        _other = (way.X > way.Y ? IsHorizontal : IsVertical) ? null : Parent?.Above<IDragTarget>();
        if (_other != null)
        {
            _other.OnDragBegin(pointer);
            return;
        }
        IsDragged = true;
        StopMovement();
        _from = _scroll;
    }

    public virtual void OnDrag(Pointer pointer)
    {
        if (_other != null)
        {
            _other.OnDrag(pointer);
            return;
        }
        if (!IsDragged)
            return;
        var to = _from - (pointer.Position - pointer.PressedAt) * Ways;
        var beyond = Beyond(to);
        Scroll = to - beyond + new Vector2(Stretch(beyond.X, Width), Stretch(beyond.Y, Height));
    }

    public virtual void OnDragEnd(Pointer pointer)
    {
        if (_other != null)
            _other.OnDragEnd(pointer);
        _other = null;
        IsDragged = false;
    }

    Vector2 Ways => new(IsHorizontal ? 1 : 0, IsVertical ? 1 : 0);

    /// <summary>Beyond an end it follows the finger less and less.</summary>
    static float Stretch(float beyond, float size) => beyond == 0
        ? 0 : MathF.CopySign((1 - 1 / (MathF.Abs(beyond) * 0.55f / MathF.Max(size, 1) + 1)) * size, beyond);

    public virtual void OnWheel(Vector2 clicks)
    {
        if (!CanScroll)
            return;
        _velocity = default;
        float way = clicks.X != 0 && IsHorizontal ? clicks.X : -clicks.Y;
        _wheel += IsVertical ? new(0, way * WheelStep) : new(way * WheelStep, 0);
    }

    protected override void OnDisable()
    {
        _other = null;
        IsDragged = false;
        StopMovement();
    }

    Vector2 _last;

    protected internal override void OnLateUpdate()
    {
        const float frame = Time.FrameStep;
        if (IsDragged)
        {
            _velocity = Vector2.Lerp(_velocity, (_scroll - _last) / frame, frame * 10);
            _last = _scroll;
            return;
        }
        _last = _scroll;
        var beyond = Beyond(_scroll);
        if (_velocity == default && _wheel == default && beyond == default)
            return;
        var next = _scroll;
        if (_wheel != default)
        {
            var step = _wheel.LengthSquared() < 1 ? _wheel : _wheel * 0.3f;
            _wheel -= step;
            next += step;
            next -= Beyond(next);
        }
        next = new(Glide(next.X, beyond.X, ref _velocity.X), Glide(next.Y, beyond.Y, ref _velocity.Y));
        Scroll = next;
        _last = next;
    }

    /// <summary>One frame of running on, or of returning from beyond an end.</summary>
    static float Glide(float at, float beyond, ref float velocity)
    {
        const float frame = Time.FrameStep;
        if (beyond == 0)
        {
            velocity *= MathF.Pow(Deceleration, frame);
            if (MathF.Abs(velocity) < 1)
                velocity = 0;
            return at + velocity * frame;
        }
        float left = Spring.Draw(beyond, ref velocity, Return, frame);
        if (MathF.Abs(left) > 0.5f)
            return at - beyond + left;
        velocity = 0;
        return at - beyond;
    }
}
