namespace Q8206.World.Sugoroku.UI;

/// <summary>Lets the player look around the board, and does nothing while that is busy.</summary>
public sealed class MoveSugorokuCamera : GlideArea
{
    /// <summary>After one push, something of what was seen before is still in view.</summary>
    const float MostSpeed = 0.35f;

    readonly CameraManager _camera;
    readonly Func<bool> _isOperative;

    public MoveSugorokuCamera(CameraManager camera, Func<bool> isOperative) : base(rate: 0.005f, friction: 0.95f, least: 0.03f, MostSpeed)
    {
        _camera = camera;
        _isOperative = isOperative;
        Fill();
    }

    /// <summary>The player touches the land, or it moves under his finger.</summary>
    public event Action? Touched;

    /// <summary>The player has moved the view. Seen from farther away or nearer, the team stays where it is.</summary>
    public event Action? OnMoveCamera;

    protected override bool IsOperative => _isOperative();

    protected override void Move(Vector2 way)
    {
        _camera.LookAround(way);
        Touched?.Invoke();
        OnMoveCamera?.Invoke();
    }

    protected override void Zoom(float change) => _camera.Zoom(change);

    public override void OnPointerDown(Pointer pointer)
    {
        base.OnPointerDown(pointer);
        if (IsOperative)
            Touched?.Invoke();
    }
}
