namespace Q8206.World.Sugoroku.UI;

/// <summary>The bar on top of a trip: gold, treasures, the team's drive, and the way to the menu.</summary>
public sealed class TripBar : Node, IOverBoard
{
    const float Tall = 76;
    const string Number = "{0:N0}";

    public TripBar()
    {
        Name = "TripBar";
        Size = new(0, Tall);
        Anchors = (Vector2.Zero, Vector2.UnitX);
        BlocksTouches = true;
        Add(new Drawn(static (sketch, box) =>
        {
            sketch.Piece(new SKRect(-10, -10, box.Right + 10, box.Bottom), 0, 1, Palette.Manila, shade: 0, drop: 5);
            sketch.Stroke($"M4 68H{box.Right - 4}", Palette.Shade(Palette.Manila, .14f), 3, 10, 9);
        })).Fill();
        var gold = Add(new Pill("gold", "") { Bounds = new(12, 12, 196, 58) });
        GoldIcon = gold;
        Gold = new(this, gold.Label, Number, Define.MaxMoney);
        Bag = Add(new BagButton { Name = "Bag", Bounds = new(200, 0, 308, 66) });
        Treasure = new(this, Bag.Count, Number, Define.MaxMoney);
        Tension = Add(new TensionGauge { Position = new(330, 0) });
        Menu = Add(new IconButton("pause") { Name = "MenuButton", Size = new(68), Anchor = new(1, 0), Position = new(-40, 38) });
        Menu.SetColor(Palette.Green);
    }

    Vector2 IOverBoard.High => new(0, Tall);

    internal MoneyCounter Gold { get; }

    /// <summary>Shows what has been found.</summary>
    public BagButton Bag { get; }
    internal MoneyCounter Treasure { get; }
    public TensionGauge Tension { get; }
    public CommonButton Menu { get; }

    /// <summary>Where gold flies to.</summary>
    public Node GoldIcon { get; }
}

/// <summary>The bag with what the team has found, and how much that is. The button is disabled until a scene has something to open with it.</summary>
public sealed class BagButton : PressButton
{
    public BagButton()
    {
        Add(new Drawn(static (sketch, box) => sketch.Piece(box, 18, 2, Palette.Card, shade: 0)) { Bounds = new(26, 14, 106, 56) });
        Count = this.Write("", new SKRect(52, 14, 94, 56), Lettering.Number with { Size = 26, Align = Align.Right });
        Picture = this.Icon("bag", 0, 0, 64);
        IsSe = IsEnable = false;
    }

    public Label Count { get; }

    /// <summary>Where treasures fly to.</summary>
    public Node Picture { get; }

    protected override void OnSink(float depth) => Picture.Y = depth * 4;
}

/// <summary>The team's drive: a pencil that is coloured in, and its level. At the tip the next level begins.</summary>
public sealed class TensionGauge : Node
{
    const int Max = Define.MaxTotalExperience;
    const float Seconds = 1.5f;

    /// <summary>How much higher each further level on the way up sounds: c d g a c d, which go with any chord on c.</summary>
    static readonly float[] Ladder = [.. new[] { 0, 2, 7, 9, 12, 14 }.Select(static tone => MathF.Pow(2, tone / 12f))];

    readonly Gauge _bar;
    readonly Label _counter;
    Tween? _sequence;
    int _shown, _target;

    public TensionGauge()
    {
        Name = "TensionGauge";
        Size = new(220, 76);
        Add(new Drawn(new(170, 32, 220, 64), static (sketch, _) =>
        {
            sketch.Piece("M6 1L46 14L6 27z", Palette.Paper, shade: 0, drop: 3);
            sketch.Fill("M32 9L46 14L32 19z", Palette.Ink);
        }));
        _bar = Add(new Gauge(Palette.Orange) { Bounds = new(20, 32, 182, 60) });
        Add(new Drawn(static (sketch, _) => sketch.Piece("X36 36 35 28 12", Palette.Yellow, shade: 4, drop: 3)) { Bounds = new(-16, -1, 56, 71) });
        _counter = this.Write("", new SKRect(-10, 13, 50, 57), Lettering.Number with { Size = 29, Align = Align.Centre });
        this.Write(ScriptLocalization.Sugoroku.UI_TensionGauge, new SKRect(60, 2, 210, 32), new(20, FontWeight.Black) { Wraps = false });
    }

    public void Set(int tension)
    {
        _sequence?.Kill();
        Show(_shown = _target = tension);
    }

    /// <summary>The experience has changed by so much. Each level on the way up is heard.</summary>
    public void Add(int add)
    {
        if (add >= 0 && _target == Max)
            return;
        _sequence?.Kill();
        int from = _shown, levels = 0;
        _target = Math.Clamp(_target + add, 0, Max);
        _sequence = Tween.Value(this, from, _target, Seconds, value =>
        {
            int now = (int)MathF.Round(value), before = _shown;
            if (now == before)
                return;
            Show(_shown = now);
            if (add <= 0 || Define.GetLevelForAccumulatedExperience(now) == Define.GetLevelForAccumulatedExperience(before))
                return;
            Director.I.Sound.StopSe(SeDefine.MaxTensionGaugeEffect);
            Director.I.Sound.PlaySe(SeDefine.MaxTensionGaugeEffect, timeScale: Ladder[Math.Min(levels++, Ladder.Length - 1)]);
        });
    }

    void Show(int tension)
    {
        int level = Define.GetLevelForAccumulatedExperience(tension);
        _bar.Value = tension >= Max ? 1 : Define.GetRemainderOfAccumulatedExperience(tension) / (float)Define.GetExperienceForNextLevel(level);
        _counter.Text = level.ToString();
    }
}
