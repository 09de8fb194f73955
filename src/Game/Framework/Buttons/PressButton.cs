namespace Q8206.Util;

/// <summary>A button that sinks under the finger, comes down like a stamp when it is clicked, and settles.</summary>
public abstract class PressButton : ButtonBase
{
    const string Stay = "Stay", Down = "Down", Click = "Click";

    protected override string IsDownAnimationName => "isDown";
    protected override string TrgClickAnimationName => "trgClick";
    protected override string ClickAnimationState => Click;
    protected override string StayAnimationState => Stay;

    /// <summary>How deep it is pressed, 0 to 1; a little less than 0 while it springs back.</summary>
    protected float Sunk
    {
        get;
        private set
        {
            field = value;
            OnSink(value);
        }
    }

    /// <summary>Its scale at rest, to which it comes back after a click.</summary>
    protected float UsualScale { get; set; } = 1;

    /// <summary>Shows the button pressed as deep as <see cref="Sunk"/> now says. Some buttons look the same, pressed or not.</summary>
    protected virtual void OnSink(float depth) { }

    protected PressButton()
    {
        float from = 0;
        void Sink(float to, float part)
        {
            if (part == 0)
                from = Sunk;
            Sunk = from + (to - from) * part;
        }
        buttonAnimator
            .Add(Stay, 0.06f, part => Sink(0, part))
            .Add(Down, 0.04f, part => Sink(1, part))
            .Add(Click, 0.16f, part =>
            {
                // The stamp comes down, leaves the paper and settles with a small overshoot.
                if (part < 0.3f)
                    Sink(1, part / 0.3f);
                else
                    Sunk = 1 - Ease.OutBack.At((part - 0.3f) / 0.7f);
                Scale = new(UsualScale * (1 - 0.04f * MathF.Sin(part * MathF.PI)));
            })
            .When(IsDownAnimationName, true, Stay, Down)
            .When(IsDownAnimationName, false, Down, Stay)
            .On(TrgClickAnimationName, Click)
            .Then(Click, Stay);
    }
}
