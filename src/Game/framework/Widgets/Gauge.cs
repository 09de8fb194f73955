/*
 * Draws a level bar in layers: a dark sheet, a pale strip up to Value plus Ghost, the strong strip
 * up to Value, then the outline. A changed Value or Ghost asks for a redraw, and OnSketch reads
 * both, and the overridable Bar, at that time. The words are a child label, fitted again whenever
 * text or size changes.
 */
using SkiaSharp;
using Stage;

namespace Q8206.Util;

/// <summary>How full something is, 0 to 1, with a paler part for what would be added.</summary>
public class Gauge : PaperNode
{
    readonly SKColor? _paper;
    Label? _text;

    /// <param name="paper">Green unless given.</param>
    public Gauge(SKColor? paper = null) => _paper = paper;

    public float Value { get; set { if (field == value) return; field = value; Redraw(); } }
    public float Ghost { get; set { if (field == value) return; field = value; Redraw(); } }

    protected virtual SKColor Bar => _paper ?? Palette.Green;

    /// <summary>Written over the middle.</summary>
    public string Text
    {
        get => _text?.Text ?? "";
        set
        {
            // Made with the first text, so a gauge without words carries no label.
            _text ??= Add(new Label());
            _text.Text = value;
            Arrange();
        }
    }

    protected override void OnResize()
    {
        base.OnResize();
        Arrange();
    }

    void Arrange()
    {
        if (_text == null) return;
        _text.Size = Size;
        _text.Style = Lettering.Word with { Size = MathF.Max(20, Height * .68f), Colour = Palette.Card, Outline = Palette.Ink, OutlineWidth = 3 };
    }

    protected override void OnSketch(Sketch sketch, SKRect r)
    {
        float radius = MathF.Min(r.Height / 2, 14);
        using var sheet = Paper.Cut(r, radius);
        sketch.Fill(sheet, In(Palette.Char));
        // The sum goes first because the next strip covers its beginning: with Value .5, Ghost .2
        // and a width of 200, the paler part shows from about 100 to 140.
        Fill(Value + Ghost, Palette.Tint(In(Bar), .6f));
        Fill(Value, In(Bar));
        sketch.Stroke(sheet, Palette.Ink, 4);

        void Fill(float to, SKColor paper)
        {
            if (to <= 0) return;
            float end = r.Width * Math.Clamp(to, 0, 1), foot = r.Height * .7f, light = r.Height * .2f;
            // The end leans by 6 from top to bottom; cutting with the sheet keeps the strip within
            // the round corners.
            using var strip = Outline.Read($"M0 0H{end + 3}L{end - 3} {r.Bottom}H0z");
            using var bar = strip.Op(sheet, SKPathOp.Intersect);
            sketch.Fill(bar, paper);
            sketch.FillOn(bar, new SKRect(0, foot, r.Right, r.Bottom), Palette.Shade(paper, .15f));
            sketch.Box(new(radius * .8f, light, end - 8, light + 4), 2, Palette.Tint(paper, .5f));
        }
    }
}

/// <summary>A gauge of life: green, below a half yellow, below a fifth red.</summary>
public sealed class LifeGauge : Gauge
{
    /// <summary>
    /// Judged by Value without Ghost; exactly .2 is yellow, exactly .5 green.
    /// </summary>
    protected override SKColor Bar => Value < .2f ? Palette.Red : Value < .5f ? Palette.Yellow : Palette.Leaf;
}
