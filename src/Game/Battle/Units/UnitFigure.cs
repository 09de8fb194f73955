using Stage.Skeletons;

namespace Q8206.World.Battle;

/// <summary>
/// The skeleton of a unit. The fight moves it and not the scene, since its pose decides whom a foe touches and hits, also when nobody watches. The
/// scene draws the same pose.
/// </summary>
public sealed class UnitFigure
{
    readonly MotionPlayer _player;
    readonly Slot? _body;
    readonly int _dash;
    readonly float _size;
    Action? _onComplete;
    Vector2 _travel;
    bool _isStepping;

    /// <param name="size">How much larger it is than it was drawn.</param>
    public UnitFigure(SkeletonData data, float size = 1)
    {
        _size = size;
        Skeleton = new(data);
        _player = new(Skeleton);
        (_body, _dash) = (Skeleton.FindSlot(Define.CollisionMain), data.FindBone(Define.BoneDash));
        _player.Posed += Travel;
        _player.Completed += _ => _onComplete?.Invoke();
        Turn(1);
    }

    public Skeleton Skeleton { get; }

    public bool HidesBody => _body is { Attachment: not BoxAttachment };

    /// <summary>How broad and how high it is.</summary>
    public Vector2 Size
    {
        get
        {
            if (_body is not { Attachment: BoxAttachment box } slot)
                return new(0.5f, UnitBase.BaseHeight);
            var body = new Stage.Shape().SetOutline(box.Corners);
            body.Place(slot.Bone.Matrix);
            return new(body.Max.X - body.Min.X, body.Max.Y);
        }
    }

    public void Loop(string motion) => Play(motion, true, null);
    public void Once(string motion, Action onComplete) => Play(motion, false, onComplete);

    void Play(string motion, bool isLoop, Action? onComplete)
    {
        _onComplete = onComplete;
        if (Skeleton.Data.FindMotion(motion) is not null)
            _player.Play(motion, isLoop);
        else
            onComplete?.Invoke();
    }

    /// <summary>Figures are drawn looking right.</summary>
    public void Turn(int direction)
    {
        Skeleton.Scale = new(direction < 0 ? -_size : _size, _size);
        _player.Pose();
    }

    /// <summary>Answers how far the motion carries the unit.</summary>
    public Vector2 Step(float seconds)
    {
        _travel = default;
        if (seconds <= 0)
            return default;
        _isStepping = true;
        _player.Step(seconds);
        _isStepping = false;
        return _travel;
    }

    /// <summary>Some motions carry the figure along. That way is taken out of the pose and given to the unit, which then really moves.</summary>
    void Travel()
    {
        if (_dash < 0)
            return;
        var dash = Skeleton.Bones[_dash];
        Skeleton.Bones[0].Position = dash.Rest.Position - dash.Position;
        if (!_isStepping || _player.Motion?.Travel(_dash) is not { } way)
            return;
        var (from, to) = (_player.LastTime, _player.Time);
        var gone = from > to ? way.At(_player.Motion.Seconds) - way.At(from) + way.At(to) - way.At(0) : way.At(to) - way.At(from);
        _travel += gone * Skeleton.Scale;
    }
}
