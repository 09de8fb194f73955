namespace Q8206.Util;

/// <summary>The gauge for stamina: red when little is left, yellow while a pass makes it endless.</summary>
sealed class StaminaGauge : Gauge
{
    /// <summary>Below this share the gauge is red, and a refill is offered.</summary>
    public const float Low = 0.3f;

    public bool IsEndless
    {
        get;
        set
        {
            field = value;
            OnChange();
        }
    }

    protected override SKColor Bar => IsEndless ? Palette.Yellow : Value < Low ? Palette.Red : Palette.Green;
}
