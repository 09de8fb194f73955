namespace Q8206.Util;

/// <summary>Fades a dialog's card out while another dialog stands in its place, and in again afterwards.</summary>
sealed class Aside(Node card)
{
    const float StepTime = 0.12f;

    bool _isAside;
    Tween? _step;

    /// <summary>Can be called every frame; only a change does anything.</summary>
    public void Set(bool isAside)
    {
        if (_isAside == isAside)
            return;
        _isAside = isAside;
        _step?.Kill();
        _step = Tween.Fade(card, isAside ? 0 : 1, StepTime).Delay(isAside ? 0 : StepTime).Unscaled();
    }

    /// <summary>To be called when the card's own dialog has closed: its next opening shows the card again.</summary>
    public void Forget() => _isAside = false;
}
