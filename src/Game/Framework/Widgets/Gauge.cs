namespace Q8206.Util;

/// <summary>
/// A bar that shows how full something is, 0 to 1, with a paler part for what would be added. It may change every frame without any cost.
/// </summary>
public class Gauge : PaperNode
{
    /// <summary>How far the end of the bar leans to the side.</summary>
    const float Slant = 6;

    readonly SKColor _paper;
    readonly PaperNode _bar, _ghost;
    Label? _text;
    SKColor _last;

    /// <param name="paper">Green unless given.</param>
    public Gauge(SKColor? paper = null)
    {
        _paper = paper ?? Palette.Green;
        _ghost = Add(new PaperNode((sketch, r) => DrawBar(sketch, r, Palette.Tint(In(Bar), .6f))));
        _bar = Add(new PaperNode((sketch, r) => DrawBar(sketch, r, In(Bar))));
        var rim = Add(new Drawn((sketch, r) =>
        {
            using var sheet = Sheet(r);
            sketch.Stroke(sheet, Palette.Ink, 4);
        }));
        foreach (var part in (ReadOnlySpan<Node>)[_ghost, _bar, rim])
            part.Fill();
    }

    public float Value { get; set => Change(ref field, value); }
    public float Ghost { get; set => Change(ref field, value); }

    void Change(ref float part, float value)
    {
        if (part == value)
            return;
        part = value;
        OnChange();
    }

    /// <summary>The bar's colour, which may follow how full it is.</summary>
    protected virtual SKColor Bar => _paper;

    void Recolour()
    {
        _bar.Redraw();
        _ghost.Redraw();
    }

    /// <summary>Written over the middle.</summary>
    public string Text
    {
        get => _text?.Text ?? "";
        set
        {
            _text ??= Add(new Label());
            _text.Text = value;
            Arrange();
        }
    }

    protected override void OnGreyChange() => Recolour();

    protected override void OnResize()
    {
        base.OnResize();
        OnChange();
        Arrange();
    }

    /// <summary>To be called when something has changed that decides the length or the colour of the bar.</summary>
    protected void OnChange()
    {
        if (_last != Bar)
        {
            _last = Bar;
            Recolour();
        }
        CutAt(_bar, Value);
        CutAt(_ghost, Ghost > 0 ? Value + Ghost : 0);
    }

    void CutAt(PaperNode bar, float part)
    {
        bar.IsActive = part > 0;
        bar.CutOff = part >= 1 ? null : (new(Width * part, Height / 2), Vector2.Normalize(new(Height, Slant)));
    }

    void Arrange()
    {
        if (_text == null)
            return;
        _text.Size = Size;
        _text.Style = Lettering.Word with { Size = MathF.Max(20, Height * .68f), Colour = Palette.Card, Outline = Palette.Ink, OutlineWidth = 3 };
    }

    static SKPath Sheet(SKRect r) => Cut.Sheet(r, MathF.Min(r.Height / 2, 14));

    protected override void OnSketch(Sketch sketch, SKRect r)
    {
        using var sheet = Sheet(r);
        sketch.Fill(sheet, In(Palette.Char));
    }

    static void DrawBar(Sketch sketch, SKRect r, SKColor paper)
    {
        using var sheet = Sheet(r);
        sketch.Fill(sheet, paper);
        sketch.FillOn(sheet, r with { Top = r.Height * .7f }, Palette.Shade(paper, .15f));
        float light = r.Height * .2f, end = MathF.Min(r.Height / 2, 14) * .8f;
        sketch.Box(new(end, light, r.Right - end, light + 4), 2, Palette.Tint(paper, .5f));
    }
}

/// <summary>A gauge of life: green, below a half yellow, below a fifth red.</summary>
/// <param name="colour">Other colours for how full it is.</param>
public sealed class LifeGauge(Func<float, Rgba>? colour = null) : Gauge
{
    protected override SKColor Bar => colour?.Invoke(Value) is { } own ? new(own.R, own.G, own.B)
        : Value < Define.HPRedThreshold ? Palette.Red : Value < Define.HPYellowThreshold ? Palette.Yellow : Palette.Leaf;
}
