namespace Q8206.OfficeTop;

/// <summary>The camera above the office. One finger moves it; two fingers or the mouse wheel zoom. It never leaves the rooms.</summary>
public sealed class MoveOfficeCamera : GlideArea
{
    /// <summary>Half the height that a screen of the usual shape shows, in units of the office, when zoomed in and out completely.</summary>
    public const float ScalingCameraMin = 2.5f, ScalingCameraMax = 10;

    const float StartSize = 8.3f, Margin = 0.5f, PinchRate = 0.005f;
    static readonly Vector2 StartPosition = new(-0.13f, -1.07f);

    /// <summary>The fingers that hold the office.</summary>
    readonly HashSet<Pointer> _fingers = [];
    float _orthographicSize = StartSize, _lastDistance;

    /// <summary>Where the camera was, and how much it showed, before the whole office was shown.</summary>
    (Vector2 Place, float Size)? _left;

    public MoveOfficeCamera(OfficeObjectManager office) : base(rate: 0.003f, friction: 0.9f, least: 0.005f)
    {
        Fill();
        Office = Add(office);
        Office.Fill();
        Office.Camera.Position = StartPosition;
    }

    public OfficeObjectManager Office { get; }

    /// <summary>How many times as much of the office can be seen as from the closest view.</summary>
    public float ScalingCamera => _orthographicSize / ScalingCameraMin;

    public Vector2 Place { get => Office.Camera.Position; set => Office.Camera.Position = Within(value); }

    /// <summary>The nearest allowed place. In a small office the limits may overlap; then the camera stays in the middle between them.</summary>
    Vector2 Within(Vector2 place)
    {
        var (min, max) = (Office.RangeMinMax.Min + new Vector2(0, Margin), Office.RangeMinMax.Max - new Vector2(0, Margin));
        var middle = (min + max) / 2;
        return Vector2.Clamp(place, Vector2.Min(min, middle), Vector2.Max(max, middle));
    }

    /// <summary>Moves to the oldest rooms. As long as there are no rooms on the right, those on the left are in the middle of the screen.</summary>
    public void LookAtRooms() =>
        Place = StartPosition with { X = Math.Min(StartPosition.X, (Office.RangeMinMax.Min.X + Office.RangeMinMax.Max.X) / 2) };

    /// <summary>To be called when the size of the office has changed.</summary>
    public void UpdateLimit() => Place = Place;

    /// <summary>
    /// Whether the whole office is shown, including rooms that are added meanwhile. The player cannot move the camera then. Afterwards it returns to
    /// where it was.
    /// </summary>
    public bool IsExpanding
    {
        get => _left is not null;
        set
        {
            if (value)
                _left ??= (Place, _orthographicSize);
            else if (_left is { } left)
                (_left, _orthographicSize, Place) = (null, left.Size, left.Place);
        }
    }

    void LookAtAll()
    {
        var (min, max) = Office.RangeMinMax;
        var half = (max - min) / 2 + new Vector2(Margin);
        Office.Camera.Position = (min + max) / 2;
        _orthographicSize = MathF.Max(ScalingCameraMax, MathF.Max(half.X / Width, half.Y / Height) * Canvas.Least.Y);
    }

    protected override bool IsOperative => !IsExpanding && Engine.Current.Pointers.Down.Count < 2;

    protected override void Move(Vector2 way) => Place += way;

    protected override void Zoom(float change) => _orthographicSize = Math.Clamp(_orthographicSize - change, ScalingCameraMin, ScalingCameraMax);

    protected override void OnUpdate()
    {
        base.OnUpdate();
        if (IsExpanding)
            LookAtAll();
        else
            Pinch();
        // A taller window shows more of the office, not a larger one.
        Office.Camera.HalfHeight = _orthographicSize * Height / Canvas.Least.Y;
    }

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        _fingers.Add(pointer);
        UpdateHold();
    }

    public override void OnPointerUp(Pointer pointer) => OnPointerExit(pointer);

    public override void OnPointerExit(Pointer pointer)
    {
        _fingers.Remove(pointer);
        UpdateHold();
    }

    /// <summary>
    /// While a finger moves the office, nothing in it can be pressed by another one. What was pressed before can still be released.
    /// </summary>
    void UpdateHold()
    {
        foreach (var child in Children)
            child.LetsTouchesThrough = _fingers.Count > 0;
    }

    void Pinch()
    {
        if (Engine.Current.Pointers.Down is not [var first, var second] || !IsOnOffice(first) || !IsOnOffice(second))
        {
            _lastDistance = 0;
            return;
        }
        float distance = Vector2.Distance(first.Position, second.Position) * PhonePixels;
        if (_lastDistance > 0)
            Zoom((distance - _lastDistance) * PinchRate);
        _lastDistance = distance;
    }

    /// <summary>False for fingers that touch a dialog or a button in front of the office.</summary>
    bool IsOnOffice(Pointer finger) => Engine.Current.Pointers.Hit(finger.PressedAt)?.Above<MoveOfficeCamera>() == this;
}
