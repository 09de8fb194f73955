namespace Q8206.Util;

/// <summary>The red "!", or a number, on the upper right corner of something. All badges hop now and then, at the same time.</summary>
public sealed class Badge : PaperNode
{
    const float Radius = 18, Hop = 1.5f;

    readonly Label _text;
    readonly Animator _animator;

    /// <summary>On its parent's corner; buttons have one of their own: see <see cref="ButtonBase.Badge"/>.</summary>
    public Badge() : this(-8, 6) => Anchor = new(1, 0);

    /// <summary>(x, y) is its middle.</summary>
    public Badge(float x, float y, string text = "!")
    {
        Pivot = new(0.5f);
        Position = new(x, y);
        _text = Add(new Label("", Lettering.Word with { Size = 24, Colour = Palette.Card }));
        Text = text;
        _animator = new Animator(this).Add("Rest")
            .Add("Hop", Hop, part => Rotation = part < 0.2f ? MathF.Sin(part * 10 * MathF.PI) * 10 * (1 - part * 5) : 0, loops: true)
            .When("isOpen", true, "Rest", "Hop");
    }

    public string Text
    {
        get => _text.Text;
        set
        {
            _text.Text = value;
            Size = new(MathF.Max(Radius, _text.Measure().X / 2 + 9) * 2, Radius * 2);
            _text.Size = Size;
        }
    }

    protected override void OnEnable() => _animator.Set("isOpen", true);

    protected override void OnSketch(Sketch sketch, SKRect box) => sketch.Piece(box, Radius, 1, Palette.Red, shade: 0);
}

/// <summary>A counter with its icon hanging out on the left. Height 44.</summary>
public sealed class Pill : PaperNode
{
    readonly Label _text;
    readonly string _icon;
    readonly SKColor _paper;

    public Pill(string icon, string text, SKColor? paper = null)
    {
        (_icon, _paper) = (icon, paper ?? Palette.Card);
        _text = Add(new Label(text, Lettering.Number with { Size = 26, Align = Align.Right }));
    }

    /// <summary>The button for getting more of it, if there is one.</summary>
    public PlusButton? Plus { get; private set; }

    public bool HasPlus { init => Plus = value ? new PlusButton(0, 0) : null; }

    public Label Label => _text;

    public string Text { get => _text.Text; set => _text.Text = value; }

    protected override void OnWake()
    {
        float size = Height + 6;
        this.Icon(_icon, -4, (Height - size) / 2, size);
        if (Plus != null)
            Add(Plus).Bounds = new(Width - 49, Height / 2 - 28, Width + 7, Height / 2 + 28);
        _text.Bounds = new(size - 2, 0, Width - (Plus != null ? 41 : 12), Height);
    }

    protected override void OnSketch(Sketch sketch, SKRect r) => sketch.Piece(new SKRect(14, 2, r.Right, r.Bottom - 2), 18, 2, In(_paper), shade: 0);
}
