using System.Numerics;
using Q8206.Definition;
using Q8206.World.Sugoroku.Map;
using Stage;

namespace Q8206.World.Sugoroku.UI;

/// <summary>The eye above the board: it follows the team, looks closely at an event and shakes when somebody is hurt.</summary>
public sealed class CameraManager(SugorokuMap map, Func<Vector2> team) : Node
{
    /// <summary>The nearest view of the whole road, at which pictures have their natural size, and the farthest.</summary>
    public const float ScalingMin = 10, ScalingMax = 15;

    const float EventSquare_CheckPoint_Time = 0.5f;
    const float ShakeTime_Damage = 0.8f, ShakeStrength_Damage = 0.5f;
    const int ShakeCount_Damage = 15, ShakeValue_Damage = 50;

    /// <summary>The Deadline is heard before the board shakes.</summary>
    public const float BeforeGodOfDeathAttackDelay = 2.3f;

    Tween? _move, _zoom;
    float? _sizeBefore;

    /// <summary>How much the view shows. It leaves the place in the middle where it is.</summary>
    public float OrthographicSize
    {
        get;
        set
        {
            field = value;
            Look();
        }
    } = ScalingMin;

    public Vector2 Place
    {
        get => map.Camera.Position;
        set => map.Camera.Position = Vector2.Clamp(value, Half, Vector2.Max(new Vector2(BlockTemplate.Size) - Half, Half));
    }

    /// <summary>From the middle of the view to its edges, in squares.</summary>
    Vector2 Half => new Vector2(map.Width / map.Height, 1) * map.Camera.HalfHeight / map.Unit;

    /// <summary>A taller window shows more of the board, not a larger one.</summary>
    void Look()
    {
        map.Camera.HalfHeight = map.Height / 2 * OrthographicSize / ScalingMin;
        if (_move is null or { IsDone: true })
            Place = Place;
    }

    protected override void OnUpdate() => Look();

    /// <summary>Goes there evenly. It also goes on when another move takes its place.</summary>
    public void MoveCamera(Vector2 to, float duration, Action? onComplete = null)
    {
        _move?.Kill();
        var from = Place;
        _move = Tween.Value(this, 0, 1, duration, part => Place = Vector2.Lerp(from, to, part)).Ease(Ease.Linear);
        if (onComplete != null)
            _move.OnKill(onComplete);
    }

    public void MoveCamera(Vector2 to)
    {
        _move?.Kill();
        Place = to;
    }

    /// <summary>Looks closely at a place, or back to how it was.</summary>
    public void ZoomCamera(bool isZoom, Vector2 to, Action? onComplete = null)
    {
        float before = _sizeBefore ?? OrthographicSize;
        _sizeBefore = isZoom ? before : null;
        _zoom?.Kill();
        _zoom = Tween.Value(this, OrthographicSize, isZoom ? before / 2 : before, EventSquare_CheckPoint_Time, size => OrthographicSize = size);
        MoveCamera(to, EventSquare_CheckPoint_Time, onComplete);
    }

    /// <summary>Back to the team.</summary>
    public void RefreshCamera(Action? onComplete = null) => ZoomCamera(false, team(), onComplete);

    public void ShakeCamera_Damage(SquareKind kind, float delay, Action? onComplete = null)
    {
        bool isFatal = kind == SquareKind.GodOfDeath;
        Director.I.Sound.PlaySe(isFatal ? SeDefine.GodOfDeathAttacks : SeDefine.Damaged, isFatal ? BeforeGodOfDeathAttackDelay : delay);
        After(delay, () => Tween.Shake(map.Camera, new(ShakeStrength_Damage), ShakeTime_Damage, ShakeCount_Damage, ShakeValue_Damage)
            .OnComplete(() => onComplete?.Invoke()));
    }
}
