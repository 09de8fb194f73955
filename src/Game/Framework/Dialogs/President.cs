namespace Q8206.Util;

/// <summary>How deeply the President sleeps: soundly, with one eye open, not at all.</summary>
public enum Nap { Sound, Light, Over }

/// <summary>
/// The company's President, a cat who sleeps on messages and counters. He breathes, and opens one eye when something is laid over him.
/// </summary>
sealed class President : Image
{
    const float Breath = 3.2f, Lift = 0.035f;

    public President() : base("ui/president")
    {
        Pivot = new(.5f, .64f); // where his belly lies
    }

    public Nap Nap { set => Show(value switch { Nap.Sound => "ui/president", Nap.Light => "ui/president-disturbed", _ => "ui/president-awake" }); }

    protected override void OnUpdate()
    {
        float chest = MathF.Sin(Animator.Phase(Breath) * MathF.Tau);
        Scale = new Vector2(1 - Lift * .3f * chest, 1 + Lift * chest) * .9f;
    }
}
