/*
 * Draws equal wedges round the middle of the box and turns the whole node each frame on unscaled
 * time, so the light keeps moving while the game stands still.
 */
namespace Q8206.Util;

/// <summary>Light that turns slowly behind something wonderful, round the middle of its box.</summary>
public sealed class Rays : Drawn
{
    const float DegreesASecond = 30;

    readonly SKColor _colour;
    readonly int _count;

    public Rays(float radius, SKColor colour, int count = 12)
    {
        (_colour, _count) = (colour, count);
        (Pivot, Size) = (new(0.5f), new(2 * radius));
    }

    protected override void OnUpdate() => Rotation = (Rotation + DegreesASecond * Time.Unscaled) % 360;

    protected override void OnSketch(Sketch sketch, SKRect box)
    {
        float radius = box.MidX;
        for (int i = 0; i < _count; i++)
        {
            // A ray fills half of its step and leaves the other half open: 12 rays make steps of
            // 30 degrees, each with 15 degrees of colour.
            var (from, to) = (Edge(i), Edge(i + 0.5f));
            sketch.Fill($"M{radius} {radius}L{from.X:0.#} {from.Y:0.#}L{to.X:0.#} {to.Y:0.#}z", _colour);
        }

        Vector2 Edge(float part)
        {
            float angle = part * MathF.Tau / _count;
            return new Vector2(radius) + radius * new Vector2(MathF.Cos(angle), MathF.Sin(angle));
        }
    }
}
