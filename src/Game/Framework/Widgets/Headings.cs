/*
 * Draws three kinds of paper that carry a short text: a strip of tape, a ribbon and a bubble with
 * a tail. Each pairs a text with a background drawn in OnSketch. The tape measures its text and
 * sizes itself in the constructor, while the other two take the size they are given: the ribbon
 * writes its text on waking, and the bubble lays its label out anew on each resize.
 */
namespace Q8206.Util;

/// <summary>A heading on tape; (x, y) is its middle.</summary>
public sealed class TitleTape : Drawn
{
    readonly SKColor _tape;

    /// <param name="room">The width for the letters. Longer texts are written smaller.</param>
    public TitleTape(float x, float y, string text, SKColor? tape = null, float turn = -1, float size = 32, float minWidth = 0,
        float room = float.MaxValue)
    {
        _tape = tape ?? Palette.Green;
        var label = Add(new Label(text, Lettering.Word with { Size = size, Colour = Palette.IsDark(_tape) ? Palette.Card : Palette.Ink }));
        // A text 400 wide at size 32 with room for 300 gets size 24. The parameter itself is
        // overwritten, so that the margins and height below shrink along.
        if (label.Measure().X is var width && width > room)
            label.Style = label.Style with { Size = size *= room / width };
        Pivot = new(0.5f);
        // Measured again, as the style may have changed. In that example the tape becomes 300 +
        // 52.8 wide and 42 high, unless minWidth is larger.
        Size = new(MathF.Max(minWidth, label.Measure().X + size * 2.2f), size * 1.75f);
        Position = new(x, y);
        Rotation = turn;
        label.Bounds = new(0, 2, Width, Height + 2);
    }

    protected override void OnSketch(Sketch sketch, SKRect box) => sketch.Tape(box, _tape);
}

/// <summary>A ribbon with folded ends, for results and unlocked things.</summary>
public sealed class Ribbon(string text, SKColor? paper = null) : Drawn
{
    const float End = 44;
    readonly SKColor _paper = paper ?? Palette.Yellow;

    /// <summary>
    /// Needs the final size: the letters' size comes from Height, and the margins keep them off the
    /// folded ends.
    /// </summary>
    protected override void OnWake() => this.Write(text, new SKRect(End + 16, 0, Width - End - 16, Height),
        Lettering.Word with { Size = Height * .52f, Colour = Palette.IsDark(_paper) ? Palette.Card : Palette.Ink });

    protected override void OnSketch(Sketch sketch, SKRect r)
    {
        // The ends hang lower, and a fold leads to them.
        foreach (var (x, way) in (ReadOnlySpan<(float, int)>)[(r.Left, 1), (r.Right, -1)])
        {
            // The way mirrors the shape for the right side. Each end reaches 62 inwards, 18 beyond
            // the edge of the middle sheet, which is drawn later and hides the joint.
            sketch.Piece($"M{x} {r.Top + 16}h{way * (End + 18)}V{r.Bottom + 16}H{x}L{x + way * 18} {r.MidY + 16}z", Palette.Shade(_paper, .14f),
                shade: 0, drop: 3);
            sketch.Piece($"M{x + way * End} {r.Bottom}l{way * 18} 16v-20z", Palette.Shade(_paper, .5f), shade: 0);
        }
        sketch.Piece(new SKRect(r.Left + End, r.Top, r.Right - End, r.Bottom), 4, 1, _paper, shade: 0);
        foreach (float y in (ReadOnlySpan<float>)[r.Top + 10, r.Bottom - 10])
            sketch.Line(r.Left + End + 10, y, r.Right - End - 10, y, Palette.Tint(_paper), 3);
    }
}

public enum BubbleTail { Down, Up, Left, Right }

/// <summary>A speech bubble or, in ink, a tooltip.</summary>
public sealed class Bubble : Drawn
{
    readonly BubbleTail _tail;
    readonly float _at;
    readonly bool _isTooltip;

    public Label Label { get; }

    /// <param name="at">Where the tail leaves the edge, 0 to 1.</param>
    public Bubble(string text, BubbleTail tail = BubbleTail.Down, float at = .3f, bool tooltip = false, float size = 25)
    {
        (_tail, _at, _isTooltip) = (tail, at, tooltip);
        Label = Add(new Label(text, Lettering.Body with { Size = size, Colour = tooltip ? Palette.Card : Palette.Ink }));
    }

    protected override void OnResize()
    {
        base.OnResize();
        Label.Bounds = new(18, 8, Width - 18, Height - 8);
    }

    protected override void OnSketch(Sketch sketch, SKRect r)
    {
        var (x, y) = (r.Width * _at, r.Height * _at);
        // The foot starts 8 inside the edge so that it overlaps the sheet, and the tip lies 26
        // outside the box. With a width of 300 and .3, a lower tail has its foot from 75 to 111
        // and its tip at 84.
        using var point = Outline.Read(_tail switch
        {
            BubbleTail.Down => $"M{x - 15} {r.Bottom - 8}L{x - 6} {r.Bottom + 26}L{x + 21} {r.Bottom - 8}z",
            BubbleTail.Up => $"M{x - 15} 8L{x - 6} -26L{x + 21} 8z",
            BubbleTail.Left => $"M8 {y - 15}L-26 {y + 6}L8 {y + 15}z",
            _ => $"M{r.Right - 8} {y - 15}L{r.Right + 26} {y + 6}L{r.Right - 8} {y + 15}z",
        });
        using var sheet = Cut.Sheet(r, _isTooltip ? 12 : 22, 1);
        // Joined to one outline, so that no seam shows between sheet and tail.
        using var bubble = sheet.Op(point, SKPathOp.Union);
        sketch.Piece(bubble, _isTooltip ? Palette.Char : Palette.Card, shade: _isTooltip ? 0 : 5, drop: 5);
    }
}
