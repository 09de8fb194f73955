namespace Q8206.OfficeTop;

/// <summary>
/// The effect for a new level: a star bursts behind the photograph, small stars fly off, and words rise. There may be ten levels a second, so all
/// parts are made once and used again and again.
/// </summary>
public sealed class LevelUpEffect : Node
{
    /// <summary>How long it can be seen.</summary>
    public const float Seconds = RiseTime;

    const float BurstTime = 0.5f, RiseTime = 0.7f, Rise = 75;
    const int Stars = 8, Words = 8;

    readonly Drawn _burst;
    readonly Image[] _stars = new Image[Stars];
    readonly Label[] _words = new Label[Words];
    readonly float[] _ages = new float[Words];
    float _age = BurstTime;
    int _next;

    public LevelUpEffect()
    {
        _burst = Add(new Drawn(static (sketch, _) =>
        {
            const string star = "X180 180 172 118 14";
            sketch.Fill(star, Palette.Tint(Palette.Yellow, .3f));
            sketch.Stroke(star, Palette.Yellow, 7);
        }));
        (_burst.Pivot, _burst.Size) = (new(.5f), new(360));
        for (int i = 0; i < Stars; i++)
            _stars[i] = Add(new Image("ui/icon/star") { Pivot = new(.5f), Size = new(24 + i % 3 * 8) });
        var style = new TextStyle(42, FontWeight.Black)
        {
            Align = Align.Centre, Wraps = false, Colour = Palette.Green, Outline = Palette.Card, OutlineWidth = 6,
        };
        // Not added here but in OnWake, since they have to lie above everything else on the card.
        for (int i = 0; i < Words; i++)
            (_words[i], _ages[i]) = (new Label(ScreenWord.Home.LevelUp, style) { Size = new(226, 50), Pivot = new(.5f), Opacity = 0 }, RiseTime);
        _burst.IsActive = false;
        Show(1);
    }

    /// <summary>The node on which the words rise; the effect's parent unless set.</summary>
    public Node? Front { get; init; }

    protected override void OnWake()
    {
        foreach (var word in _words)
            (Front ?? Parent!).Add(word);
    }

    public void Burst()
    {
        (_age, _burst.IsActive) = (0, true);
        _ages[_next] = 0;
        _words[_next].ToFront();
        _next = (_next + 1) % Words;
    }

    protected override void OnUpdate()
    {
        if (_age < BurstTime)
            Show(Math.Min((_age += Time.Unscaled) / BurstTime, 1));
        for (int i = 0; i < Words; i++)
        {
            if (_ages[i] >= RiseTime)
                continue;
            _ages[i] += Time.Unscaled;
            float part = Math.Min(_ages[i] / RiseTime, 1);
            _words[i].Opacity = Math.Min(1, 2 * (1 - part));
            _words[i].Position = Position + new Vector2(0, 86 - Rise * part);
        }
    }

    void Show(float part)
    {
        _burst.Scale = new(.7f + .35f * Ease.OutBack.At(part));
        _burst.Opacity = Math.Min(1, 3 * (1 - part));
        for (int i = 0; i < Stars; i++)
        {
            var (sin, cos) = MathF.SinCos(i * .8f + .3f);
            _stars[i].Position = new Vector2(cos * 148, sin * 152) * (.75f + .35f * Ease.OutQuad.At(part));
            _stars[i].Rotation = part * 90;
            _stars[i].Opacity = part < 1 ? Math.Min(1, 3 * (1 - part)) : 0;
        }
        _burst.IsActive = part < 1;
    }

    protected override void OnDisable()
    {
        (_age, _burst.IsActive) = (BurstTime, false);
        Array.Fill(_ages, RiseTime);
        foreach (var word in _words)
            word.Opacity = 0;
    }
}
