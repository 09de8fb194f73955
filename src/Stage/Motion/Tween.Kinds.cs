namespace Stage;

/// <summary>A text that can be shown in part. Letters count, markup does not.</summary>
public interface IRevealed
{
    int LetterCount { get; }
    int VisibleLetters { get; set; }
}

/// <summary>Something with one colour.</summary>
public interface IColoured
{
    Rgba Colour { get; set; }
}

public partial class Tween
{
    /// <summary>Any number.</summary>
    public static Tween Value(Node owner, float from, float to, float seconds, Action<float> set) =>
        new(owner, seconds, null, t => set(from + (to - from) * t));

    public static Tween Move(Node node, Vector2 to, float seconds)
    {
        Vector2 from = default;
        return new(node, seconds, () => from = node.Position, t => node.Position = from + (to - from) * t);
    }

    public static Tween MoveX(Node node, float to, float seconds)
    {
        float from = 0;
        return new(node, seconds, () => from = node.X, t => node.X = from + (to - from) * t);
    }

    public static Tween MoveY(Node node, float to, float seconds)
    {
        float from = 0;
        return new(node, seconds, () => from = node.Y, t => node.Y = from + (to - from) * t);
    }

    public static Tween Scale(Node node, Vector2 to, float seconds)
    {
        Vector2 from = default;
        return new(node, seconds, () => from = node.Scale, t => node.Scale = from + (to - from) * t);
    }

    public static Tween Scale(Node node, float to, float seconds) => Scale(node, new Vector2(to), seconds);

    /// <summary>Turns to an angle, through full turns where it is more than 360° away.</summary>
    public static Tween Rotate(Node node, float degrees, float seconds)
    {
        float from = 0;
        return new(node, seconds, () => from = node.Rotation, t => node.Rotation = from + (degrees - from) * t);
    }

    public static Tween Fade(Node node, float opacity, float seconds)
    {
        float from = 0;
        return new(node, seconds, () => from = node.Opacity, t => node.Opacity = Math.Clamp(from + (opacity - from) * t, 0, 1));
    }

    /// <summary>Shows a text letter by letter; ended early, it shows the whole text at once.</summary>
    public static Tween Reveal<T>(T text, float seconds) where T : Node, IRevealed =>
        new Tween(text, seconds, () => text.VisibleLetters = 0, t => text.VisibleLetters = (int)(text.LetterCount * t + 1e-4f))
            .Ease(Stage.Ease.Linear).OnKill(() => text.VisibleLetters = int.MaxValue);

    /// <summary>
    /// Hops to a place in arcs. <paramref name="power"/> is their height, up being where less y lies on the canvas, more in a world.
    /// </summary>
    public static Tween Jump(Node node, Vector2 to, float power, int hops, float seconds)
    {
        Vector2 from = default;
        float up = node.Space is World ? power : -power;
        return new Tween(node, seconds, () => from = node.Position, t =>
        {
            float hop = t * hops % 1;
            node.Position = from + (to - from) * t + new Vector2(0, 4 * up * hop * (1 - hop));
        }).Ease(Stage.Ease.Linear);
    }

    /// <summary>Strikes it in a direction; it springs back.</summary>
    public static Tween Punch(Node node, Vector2 way, float seconds, int vibrato = 10, float elasticity = 1) =>
        Sway(node, seconds, null, t => way * Spring(t, seconds, vibrato, elasticity), static (node, change) => node.Sway += change);

    public static Tween PunchScale(Node node, Vector2 by, float seconds, int vibrato = 10, float elasticity = 1) =>
        Sway(node, seconds, null, t => by * Spring(t, seconds, vibrato, elasticity), static (node, change) => node.Swell += change);

    /// <summary>Adds something that passes by, so that several may sway a node that others move meanwhile.</summary>
    static Tween Sway(Node node, float seconds, Action? begin, Func<float, Vector2> away, Action<Node, Vector2> add)
    {
        Vector2 last = default;
        return new Tween(node, seconds, begin, t => Show(away(t))) { _settle = () => Show(default) }.Ease(Stage.Ease.Linear);

        void Show(Vector2 now)
        {
            add(node, now - last);
            last = now;
        }
    }

    /// <summary>Out at once, then swings that die away; with no elasticity it never swings to the other side.</summary>
    static float Spring(float t, float seconds, int vibrato, float elasticity)
    {
        if (t >= 1)
            return 0;
        float swing = MathF.Sin(t * MathF.PI * Math.Max(vibrato * seconds, 1));
        return (1 - t) * (swing < 0 ? swing * elasticity : swing);
    }

    /// <summary>Shakes it about its place. Its jolts come from the global source of chance.</summary>
    /// <param name="vibrato">Jolts a second.</param>
    /// <param name="randomness">Degrees by which each jolt may leave the line of the one before; 0 shakes along one line.</param>
    /// <param name="fade">Dies away towards the end.</param>
    public static Tween Shake(Node node, Vector2 strength, float seconds, int vibrato = 10, float randomness = 90, bool fade = true)
    {
        var jolts = new Vector2[Math.Max((int)(vibrato * seconds), 1) + 2];
        return Sway(node, seconds, () =>
        {
            float angle = Chance.Range(0f, 360f);
            for (int i = 1; i < jolts.Length - 1; i++, angle += 180 + Chance.Range(-randomness, randomness))
                jolts[i] = new Vector2(MathF.Cos(angle * MathF.PI / 180), MathF.Sin(angle * MathF.PI / 180)) * strength * (fade
                    ? 1 - (i - 1f) / (jolts.Length - 2) : 1);
        }, t =>
        {
            float at = t * (jolts.Length - 1);
            int i = Math.Min((int)at, jolts.Length - 2);
            return Vector2.Lerp(jolts[i], jolts[i + 1], at - i);
        }, static (node, change) => node.Sway += change);
    }

    /// <summary>Runs smoothly through all points, at an even pace.</summary>
    public static Tween Path(Node node, ReadOnlySpan<Vector2> points, float seconds)
    {
        Vector2[] all = [default, .. points];
        const int Pieces = 16;
        var lengths = new float[(all.Length - 1) * Pieces + 1];
        return new(node, seconds, () =>
        {
            all[0] = node.Position;
            for (int i = 1; i < lengths.Length; i++)
                lengths[i] = lengths[i - 1] + Vector2.Distance(Spline(all, (i - 1f) / Pieces), Spline(all, i / (float)Pieces));
        }, t =>
        {
            float way = t * lengths[^1];
            int i = Array.BinarySearch(lengths, way);
            i = Math.Clamp(i < 0 ? ~i : i, 1, lengths.Length - 1);
            float piece = lengths[i] - lengths[i - 1];
            node.Position = Spline(all, (i - 1 + (piece > 0 ? (way - lengths[i - 1]) / piece : 0)) / Pieces);
        });
    }

    /// <summary>A Catmull-Rom curve; whole numbers are the points themselves.</summary>
    static Vector2 Spline(Vector2[] points, float at)
    {
        int i = Math.Clamp((int)at, 0, points.Length - 2);
        float t = at - i;
        Vector2 a = points[Math.Max(i - 1, 0)], b = points[i], c = points[i + 1], d = points[Math.Min(i + 2, points.Length - 1)];
        return 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) + (3 * b - a - 3 * c + d) * (t * t * t));
    }
}
