namespace Stage.Skeletons;

/// <summary>
/// A figure in the tree that plays its motions by itself. It stands on the node's place.
/// </summary>
/// <param name="unit">Units of the node's space for a unit of the skeleton.</param>
/// <param name="isUpright">That space is a world, where y points up.</param>
public abstract class SkeletonNode(float unit, bool isUpright) : Node, IColoured
{
    MotionPlayer? _player;

    public Skeleton? Skeleton { get; private set; }

    /// <summary>What plays now; null without data.</summary>
    public MotionPlayer? Player => Skeleton is null ? null : _player;

    /// <summary>A motion came to its end: a looping one does each time round.</summary>
    public event Action<Motion>? Completed;

    /// <summary>The look. The same data again changes nothing; other data begins anew, at rest.</summary>
    public SkeletonData? Data
    {
        get => Skeleton?.Data;
        set
        {
            if (Data == value)
                return;
            var old = Skeleton;
            Skeleton = value?.Take();
            if (Skeleton != null)
            {
                Skeleton.Scale = old?.Scale ?? Vector2.One;
                _player ??= NewPlayer(Skeleton);
                _player.Change(Skeleton);
                _player.Pose();
            }
            old?.Data.GiveBack(old);
        }
    }

    MotionPlayer NewPlayer(Skeleton figure)
    {
        var player = new MotionPlayer(figure) { Speed = Speed };
        player.Completed += motion => Completed?.Invoke(motion);
        return player;
    }

    /// <summary>1 is as fast as drawn.</summary>
    public float Speed
    {
        get;
        set
        {
            field = value;
            if (_player != null)
                _player.Speed = value;
        }
    } = 1;

    /// <summary>Tints this figure alone. A translucent colour fades it as one picture, so that no limb shines through another.</summary>
    public Rgba Colour { get; set; } = Rgba.White;

    /// <summary>Red takes the colour out, green flashes white.</summary>
    public Rgba Fx { get; set; }

    /// <summary>Menus move on while the game is paused.</summary>
    public bool IgnoresPause { get; set; }

    /// <summary>Ends the motion and puts everything back to rest, as if the data had just been set.</summary>
    public virtual void Restart()
    {
        Player?.Stop();
        Skeleton?.Reset();
        Player?.Pose();
    }

    public void Step(float seconds) => Player?.Step(seconds);

    protected internal override void OnUpdate() => Step(IgnoresPause ? Time.Unscaled : Time.Delta);

    /// <summary>From the skeleton's space to that of the node's children.</summary>
    public Vector2 PlaceOf(Vector2 point) => isUpright ? point * unit : new Vector2(point.X, -point.Y) * unit + Pivot * Size;

    /// <summary>Width and height of what shows now, in units of the node's space.</summary>
    public Vector2 ShownSize
    {
        get
        {
            if (Skeleton is null || !Skeleton.Bounds(out var min, out var max))
                return default;
            var size = (max - min) * unit;
            return new(Math.Abs(Matrix.M11) * size.X + Math.Abs(Matrix.M21) * size.Y, Math.Abs(Matrix.M12) * size.X + Math.Abs(Matrix.M22) * size.Y);
        }
    }

    /// <summary>Makes it as large as some room allows.</summary>
    public void Fit(Vector2 room)
    {
        if (ShownSize is { X: > 0, Y: > 0 } size)
            Scale *= MathF.Min(room.X / size.X, room.Y / size.Y);
    }

    protected internal override void OnDraw(Painter painter)
    {
        if (Skeleton is null || Colour.A == 0)
            return;
        var place = Matrix3x2.CreateScale(unit, -unit) * Matrix3x2.CreateTranslation(Pivot * Size) * painter.Box;
        if (Colour.A == 255)
        {
            Skeleton.Draw(painter.List, place, Colour, Fx);
            return;
        }
        if (!Skeleton.Bounds(out var min, out var max))
            return;
        float opacity = Colour.A / 255f;
        painter.List.PushClip(Painter.Bounds(max - min, Matrix3x2.CreateTranslation(min) * place));
        painter.List.BeginLayer();
        Skeleton.Draw(painter.List, place, Rgba.Of(Colour.R / 255f / opacity, Colour.G / 255f / opacity, Colour.B / 255f / opacity), Fx);
        painter.List.EndLayer(opacity);
        painter.List.PopClip();
    }
}

/// <summary>A figure in a world, where a grown-up is one unit high.</summary>
public class SkeletonAnimation() : SkeletonNode(1, isUpright: true);

/// <summary>A figure on the canvas, where a grown-up is 200 units high at scale 1. Its feet stand on the node's pivot.</summary>
public class SkeletonGraphic() : SkeletonNode(200, isUpright: false);
