namespace Q8206.Util;

/// <summary>Lets a card make room while something else stands in its place.</summary>
sealed class Aside(Node card)
{
    const float StepTime = 0.12f;

    bool _isAside;
    Tween? _step;

    /// <summary>Free to be told every frame.</summary>
    public void Set(bool isAside)
    {
        if (_isAside == isAside)
            return;
        _isAside = isAside;
        _step?.Kill();
        _step = Tween.Fade(card, isAside ? 0 : 1, StepTime).Delay(isAside ? 0 : StepTime).Unscaled();
    }

    /// <summary>The card's own dialog has been closed meanwhile.</summary>
    public void Forget() => _isAside = false;
}
