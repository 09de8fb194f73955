namespace Q8206.Util;

/// <summary>Shows one picture after the other. Its owner moves it on with <see cref="DoUpdate"/>, at whatever speed.</summary>
public class SpriteAnimation : Node
{
    /// <summary>Seconds for which a picture shows.</summary>
    public const float FrameRate = 0.033f;

    Picture[] _current = [];
    Picture? _shown;
    float _elapsed, _duration;
    bool _isLoop, _isAdditive;
    Action? _onComplete;

    public virtual Picture[][] Clips { get; private set; } = [];

    /// <summary>How long a number of pictures takes.</summary>
    public static float SecondsOf(int pictures) => Math.Max(0, pictures - 1) * FrameRate;

    /// <summary>What shows then. The first and the last picture show for half as long as the others.</summary>
    public static Picture? At(Picture[] clip, float time) =>
        clip.Length == 0 ? null : clip[Math.Min((int)MathF.Round(time / FrameRate), clip.Length - 1)];

    /// <param name="isUseAdditive">Adds light instead of covering what lies below.</param>
    public void SetClips(Picture[][] clips, bool isUseAdditive = false) => (Clips, _isAdditive) = (clips, isUseAdditive);

    /// <param name="onComplete">Runs at the end, or, when looping, each time the first picture is about to show again.</param>
    public void SetAnime(int index, bool isLoop = false, Action? onComplete = null)
    {
        (_isLoop, _onComplete, _current, _elapsed) = (isLoop, onComplete, Clips[index], 0);
        _duration = SecondsOf(_current.Length);
    }

    public virtual void DoUpdate(float deltaTime)
    {
        if (_isLoop && _elapsed >= _duration)
        {
            _elapsed = 0;
            _onComplete?.Invoke(); // may start another clip
        }
        if (!_isLoop && _elapsed > _duration)
            return;
        _shown = At(_current, _elapsed);
        _elapsed += deltaTime;
        if (!_isLoop && _duration <= _elapsed)
            _onComplete?.Invoke();
    }

    public void SetSortingOrder(int order) => SortOrder = order;

    protected override void OnDraw(Painter painter)
    {
        if (_shown is { } picture)
            picture.Draw(painter.List, Matrix3x2.CreateTranslation(-picture.Size / 2) * painter.Box, picture.Size,
                _isAdditive ? Rgba.White with { A = 0 } : Rgba.White);
    }
}
