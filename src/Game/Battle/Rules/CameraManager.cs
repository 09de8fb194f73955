namespace Q8206.World.Battle;

/// <summary>
/// The view that the rules reckon with: skills strike in its middle, and the next target is whoever stands nearest to that. It is the same on all
/// screens. What a player really sees is up to the scene, see <see cref="Lens"/>.
/// </summary>
public sealed class CameraManager(Fight fight)
{
    /// <summary>The size of the nearest view.</summary>
    public const float ZoomMin = 10;

    const float SpeedNormal = 10, SpeedEnter = 1, ZoomMax = 50;
    const float TargetDistanceZoomOffset = 5, TargetDistanceZoomSpeed = 10;

    /// <summary>The view opens so wide that both sides are seen coming, and closes in on the field.</summary>
    public const float EnterSize = 17;

    const float FadeSeconds = 0.6f, EnterSeconds = 2, EnterZoom = 7;

    public float X { get; private set; }

    /// <summary>Half the height of the view, in grown-ups.</summary>
    public float Size { get; private set; } = EnterSize;

    // Where the view ends to both sides, and above the ground. Larger screens show more, but fights are the same on all of them.
    public float HalfWidth => Size * Define.CanvasWidth / Define.CanvasHeight;
    public float Top => Size * 1440 / Define.CanvasHeight;

    /// <summary>While two fingers lie on the field the view stays where it is.</summary>
    public bool IsHeld { get; set; }

    internal void DoUpdate()
    {
        float delta = fight.Clock.Delta;
        double since = fight.Clock.Now - FadeSeconds;
        bool isEntering = since < EnterSeconds;
        if (since < 0)
            return;
        if (isEntering)
            Size = Math.Max(Size - EnterZoom * delta, ZoomMin);
        if (fight.State is not BattleState.Battle || fight.Target is not { CharaTarget: { } chara, EnemyTarget: { } enemy })
            return;
        var (a, b) = (chara.Position.X, enemy.Position.X);
        if (!IsHeld)
            X = Towards(X, (a + b) / 2, (isEntering ? SpeedEnter : SpeedNormal) * delta);
        if (!isEntering)
            Size = Towards(Size, Math.Clamp(Math.Abs(a - b) + TargetDistanceZoomOffset, ZoomMin, ZoomMax), TargetDistanceZoomSpeed * delta);
    }

    static float Towards(float from, float to, float most) => from + Math.Clamp(to - from, -most, most);
}
