namespace Q8206.Util;

/// <summary>One spark of experience: it waits, dips, flies into the gauge and pops there.</summary>
sealed class GaugeEffect : Node
{
    const float PopTime = 0.2f, Spin = 420;

    readonly Node _effectImage, _disappearAnimation;
    readonly Vector3[] _movePos = new Vector3[4];
    float _moveTime, _currentTime, _delayTime;

    /// <summary>Whether it is under way, or still popping.</summary>
    public bool IsAppear { get; private set; }

    public GaugeEffect(SKColor paper)
    {
        _effectImage = Add(new Drawn((sketch, _) =>
        {
            sketch.Fill("X0 0 17 10 5", Palette.Ink);
            sketch.Fill("X0 0 13 6.5 5", paper);
        }));
        _disappearAnimation = Add(new Drawn((sketch, _) =>
        {
            for (int i = 0; i < 5; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5);
                sketch.Line(14 * cos, 14 * sin, 25 * cos, 25 * sin, Palette.Red, 5);
            }
        }));
        IsActive = false;
    }

    public void SetPosition(Vector2 start, Vector2 via1, Vector2 via2, Vector2 end) =>
        (_movePos[0], _movePos[1], _movePos[2], _movePos[3]) = (new(start, 0), new(via1, 0), new(via2, 0), new(end, 0));

    public void SetTime(float time) => _moveTime = time;

    public void End() => IsAppear = IsActive = false;

    public void StartMove(float delay)
    {
        (_currentTime, _delayTime) = (0, delay);
        IsAppear = IsActive = true;
        _effectImage.IsActive = false;
        _disappearAnimation.IsActive = false;
    }

    protected override void OnUpdate()
    {
        if (_delayTime > 0)
        {
            _delayTime -= Time.Unscaled;
            return;
        }
        _currentTime += Time.Unscaled;
        float part = Math.Min(_currentTime / _moveTime, 1), pop = (_currentTime - _moveTime) / PopTime;
        BezierCurve.GetPointCubic(_movePos[0], _movePos[3], _movePos[1], _movePos[2], part, out var at);
        Position = new(at.X, at.Y);
        _effectImage.IsActive = pop < 0;
        _effectImage.Rotation = _currentTime * Spin;
        _effectImage.Scale = new(1 - 0.45f * part);
        _disappearAnimation.IsActive = pop is >= 0 and < 1;
        _disappearAnimation.Scale = new(0.5f + 0.7f * Math.Clamp(pop, 0, 1));
        _disappearAnimation.Opacity = 1 - Math.Clamp(pop, 0, 1) * 0.7f;
        if (pop >= 1)
            End();
    }
}

/// <summary>Forty sparks that leave one by one and fill the gauge of the company's rank.</summary>
sealed class GaugeEffectManager : Node
{
    const int Count = 40;
    const float MoveTime = 1.25f, MaxDelay = 0.5f;

    /// <summary>Created when they are first needed, since most headers never are.</summary>
    GaugeEffect[] _effectList = [];

    readonly Vector2 _startPosition, _endPosition;
    Action? _completedCallback;
    Routine? _watch;

    /// <param name="start">Where the sparks start. Both points are in this node's coordinates.</param>
    public GaugeEffectManager(Vector2 start, Vector2 end) => (_startPosition, _endPosition) = (start, end);

    public void SetCompletedCallback(Action? callback) => _completedCallback = callback;

    /// <param name="from">Another start for this time, in this node's coordinates.</param>
    public void StartEffect(Vector2? from = null)
    {
        if (_effectList.Length == 0)
            _effectList = [.. Enumerable.Range(0, Count).Select(i => Add(new GaugeEffect(i % 3 == 0 ? Palette.Card : Palette.Yellow)))];
        var start = from ?? _startPosition;
        foreach (var effect in _effectList)
        {
            float x = Chance.Range(-20f, 20f), y = Chance.Range(15f, 35f);
            var end = _endPosition + new Vector2(Chance.Range(-15f, 15f), Chance.Range(-10f, 10f));
            effect.SetTime(MoveTime);
            effect.SetPosition(start + new Vector2(x, y), start + new Vector2(3 * x, 11 * y), end, end);
            effect.StartMove(Chance.Range(0f, MaxDelay));
        }
        _watch?.Stop();
        _watch = Run(Watch());
    }

    IEnumerator<Wait> Watch()
    {
        while (Array.Exists(_effectList, static effect => effect.IsAppear))
            yield return Wait.Frame;
        _watch = null;
        _completedCallback?.Invoke();
    }

    /// <summary>If the bar was hidden while they flew, they have all arrived when it comes back.</summary>
    protected override void OnEnable()
    {
        if (_watch is null)
            return;
        _watch = null;
        foreach (var effect in _effectList)
            effect.End();
        _completedCallback?.Invoke();
    }
}
