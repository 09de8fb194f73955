namespace Q8206.World.Sugoroku.UI;

/// <summary>Comes and goes in the light around something good.</summary>
public sealed class Sparkle : Drawn
{
    const float Seconds = 1.6f, Apart = 0.23f;

    readonly int _number;

    /// <param name="number">Its number among its likes: no two come at once.</param>
    public Sparkle(float x, float y, float radius, int number)
        : base((sketch, _) => sketch.Piece($"X0 0 {radius} {radius * .36f} 4", Palette.Card, 3.5f, 0))
    {
        _number = number;
        Position = new(x, y);
    }

    protected override void OnUpdate() => Scale = new(0.75f + 0.35f * MathF.Sin((Animator.Phase(Seconds) + _number * Apart) * MathF.Tau));
}
