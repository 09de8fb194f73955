namespace Q8206.Util;

/// <summary>
/// Coloured paper dots from a hole punch, used as confetti. They fly off something that was hit, or rain down as long as they are shown. All dots are
/// one sketch, which is drawn many times.
/// </summary>
public sealed class Chads : Drawn
{
    const int Most = 160, RainDots = 64;
    const float Usual = 20, Interval = .1f, Drag = 2.6f, Fastest = 1450;

    static readonly Rgba[] Colours = [Palette.Yellow, Palette.Pink, Palette.Mint, Palette.Sky, Palette.Red, Palette.Card];

    struct Dot
    {
        public Vector2 Place, Speed;
        public float Fall, Size, Angle, Spin, Flip;
        public Rgba Colour;
        public bool Returns;
    }

    readonly Dot[] _dots = new Dot[Most];
    int _count, _made, _toRain;
    float _wait, _width;

    public Chads()
    {
        Fill();
        LetsTouchesThrough = true;
    }

    /// <summary>A number from 0 to 1 that looks random, without using up any of the game's random numbers.</summary>
    float Part(float step) => _made * step % 1;

    /// <summary>Throws dots off the edge of something that was hit.</summary>
    public void Burst(Node hit, int count = 72)
    {
        Matrix3x2.Invert(Matrix, out var here);
        var place = hit.Matrix * here;
        var size = hit.Size;
        var middle = Vector2.Transform(size / 2, place);
        for (int i = 0; i < count; i++)
        {
            var from = Vector2.Transform(EdgeAt(size, (i + .5f) / count), place);
            var way = Vector2.Normalize(from - middle + new Vector2(0, -1));
            Add(from, way * (Fastest * (.25f + .75f * Part(.618f))), 190 + 210 * Part(.377f), 14 + 12 * Part(.731f), returns: false);
        }
    }

    /// <summary>A point on the edge of a box, from 0 to 1 all round.</summary>
    static Vector2 EdgeAt(Vector2 size, float part)
    {
        float at = part * 2 * (size.X + size.Y);
        return at < size.X ? new(at, 0)
            : (at -= size.X) < size.Y ? new(size.X, at)
            : (at -= size.Y) < size.X ? new(size.X - at, size.Y)
            : new(0, size.Y - (at - size.X));
    }

    /// <summary>Lets dots fall over the whole box, one after the other, and each again and again.</summary>
    public void Rain() => (_toRain, _wait) = (RainDots, 0);

    /// <summary>In a wider window they go on falling over the whole box.</summary>
    protected override void OnArrange()
    {
        foreach (ref var dot in _dots.AsSpan(0, _count))
            dot.Place.X *= Width / _width;
        _width = Width;
    }

    void Add(Vector2 place, Vector2 speed, float fall, float size, bool returns)
    {
        _made++;
        if (_count < Most)
            _dots[_count++] = new()
            {
                Place = place, Speed = speed, Fall = fall, Size = size, Returns = returns, Colour = Colours[_made % Colours.Length],
                Angle = 360 * Part(.229f), Spin = 480 * (Part(.853f) - .5f), Flip = 3 + 5 * Part(.467f),
            };
    }

    protected override void OnUpdate()
    {
        float time = Time.Unscaled, drag = MathF.Exp(-Drag * time);
        for (_wait += time; _toRain > 0 && _wait >= Interval; _wait -= Interval, _toRain--)
            Add(new(Width * Part(.618f), -20), default, 120 + 120 * Part(.377f), 12 + 8 * Part(.731f), returns: true);
        for (int i = _count - 1; i >= 0; i--)
        {
            ref var dot = ref _dots[i];
            var end = new Vector2(0, dot.Fall);
            dot.Speed = end + (dot.Speed - end) * drag;
            dot.Place += dot.Speed * time;
            dot.Angle += dot.Spin * time;
            if (dot.Place.Y < Height + 20)
                continue;
            if (dot.Returns)
                (dot.Place.Y, dot.Angle) = (-20, dot.Angle % 360);
            else
                dot = _dots[--_count];
        }
    }

    protected override void OnDisable() => _count = _toRain = 0;

    /// <summary>A single dot, and white: each gets its size and colour when it is drawn.</summary>
    protected override void OnSketch(Sketch sketch, SKRect box)
    {
        sketch.Fill(Octagon(Usual / 2), Palette.Ink);
        sketch.Fill(Octagon(Usual / 2 - 3), SKColors.White);
    }

    static string Octagon(float radius) =>
        "M" + string.Join("L", Enumerable.Range(0, 8)
            .Select(i => $"{radius * MathF.Cos(i * MathF.Tau / 8):0.###} {radius * MathF.Sin(i * MathF.Tau / 8):0.###}")) + "z";

    protected override void Draw(Painter painter, Sketch sketch)
    {
        foreach (ref readonly var dot in _dots.AsSpan(0, _count))
        {
            float flip = (float)Math.Cos(Time.UnscaledNow * dot.Flip);
            var place = Matrix3x2.CreateScale(new Vector2(1, flip) * (dot.Size / Usual)) * Matrix3x2.CreateRotation(dot.Angle * (MathF.PI / 180));
            place.Translation = dot.Place;
            sketch.Draw(painter.List, painter.Blank, place * painter.Box, dot.Colour);
        }
    }
}
