using System.Numerics;
using Q8206.World.Battle.Effect;
using Stage;

namespace Q8206.Util;

/// <summary>An effect that shows one picture after the other. Its owner moves it on with <see cref="DoUpdate"/>.</summary>
public class SpriteAnimation : Node, IEffect
{
    /// <summary>Seconds for which a picture shows.</summary>
    public const float FrameRate = 0.033f;

    /// <summary>Units of the pictures for one of the world: they are drawn for fights in which people are 60 high.</summary>
    const float PictureUnits = 60;

    Picture[] _current = [];
    Picture? _shown;
    float _elapsed, _duration;
    bool _isLoop, _isAdditive;
    Action? _onComplete;

    public Node Trs => this;
    public Node Obj => this;

    public virtual SpriteAnimationClipData[] Clips { get; private set; } = [];

    public void SetClips(SpriteAnimationClipData[] clips, bool isUseAdditive = false) => (Clips, _isAdditive) = (clips, isUseAdditive);

    /// <param name="onComplete">Runs at the end, or, when looping, each time the first picture is about to show again.</param>
    public void SetAnime(int index, bool isLoop = false, Action? onComplete = null)
    {
        (_isLoop, _onComplete) = (isLoop, onComplete);
        _current = Clips[index].Sprites;
        _elapsed = 0;
        _duration = Math.Max(0, _current.Length - 1) * FrameRate;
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
        // The first and the last picture show for half as long as the others.
        int frame = Math.Min((int)MathF.Round(_elapsed / FrameRate), _current.Length - 1);
        _shown = frame < 0 ? null : _current[frame];
        _elapsed += deltaTime;
        if (!_isLoop && _duration <= _elapsed)
            _onComplete?.Invoke();
    }

    public virtual void SetSortingOrder(int order) => SortOrder = SortingLayer.WithOrder(SortOrder, order);

    public virtual void SetSortingLayer(string layerName) => SortOrder = SortingLayer.WithLayer(SortOrder, layerName);

    protected override void OnDraw(Painter painter)
    {
        if (_shown is not { } picture)
            return;
        var size = picture.Size / (Space is Stage.World ? PictureUnits : 1);
        picture.Draw(painter.List, Matrix3x2.CreateTranslation(-size / 2) * painter.Box, size, _isAdditive ? Rgba.White with { A = 0 } : Rgba.White);
    }
}
