namespace Q8206.Title;

/// <summary>The game's name in the player's language. It rises into its place while it fades in.</summary>
sealed class TitleLogoAnimation : Image
{
    const float Duration = 1.5f, Way = 50;

    /// <summary>Shares of <see cref="Way"/>, below the place of rest; it swings a little beyond that.</summary>
    static readonly Curve TitleMoveCurve = new((0, 1), (.5f, .72f), (.86f, -.08f), (1, 0));

    /// <summary>Where its middle rests, counted from the middle of the screen.</summary>
    const float BasePosition = -298;

    Tween? _rise;

    public TitleLogoAnimation()
    {
        Pivot = Anchor = new(.5f);
        Y = BasePosition;
        Opacity = 0;
        ChangeTitleLogo();
    }

    public void ChangeTitleLogo()
    {
        Show($"title/logo-{Define.Path(DataStore.User.GetLocalize() is var language && language == LocalizeType.None ? LocalizeType.Japanese : language)}");
        SetNativeSize();
    }

    /// <summary>Ends when it has come to rest, or the player has skipped the animation.</summary>
    public Task StartAnimation()
    {
        _rise = Tween.Value(this, 0, 1, Duration, part =>
        {
            Y = BasePosition + TitleMoveCurve.At(part) * Way;
            Opacity = part;
        }).Ease(Ease.Linear);
        return _rise.End;
    }

    public void FinishAnimation() => _rise?.Complete();
}
