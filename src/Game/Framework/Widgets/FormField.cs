/*
 * Draws a form line around an InputField and colours its contour by focus. OnUpdate compares the
 * focus with _wasFocused, which OnSketch reads.
 */
namespace Q8206.Util;

/// <summary>A text field that looks like a line of a form. Height 70.</summary>
public sealed class FormField : PaperNode
{
    bool _wasFocused;

    public InputField Input { get; }

    /// <param name="hint">Shown while the field is empty.</param>
    public FormField(string hint = "", TextStyle? style = null)
    {
        Input = new(style ?? Lettering.Body) { Placeholder = hint };
        Add(Input);
    }

    protected override void OnResize()
    {
        base.OnResize();
        // Leaves 18 free on both sides, in line with the dotted line of the sketch.
        Input.Bounds = new(18, 4, Width - 18, Height);
    }

    protected override void OnUpdate()
    {
        // Focus is polled each update, but the sketch is redrawn only when it has changed.
        if (_wasFocused == Input.IsFocused)
            return;
        _wasFocused = Input.IsFocused;
        Redraw();
    }

    protected override void OnSketch(Sketch sketch, SKRect r)
    {
        using var sheet = Cut.Sheet(r, 8, 2);
        sketch.Piece(sheet, Palette.White, shade: 0, contour: _wasFocused ? Palette.Blue : Palette.Ink);
        sketch.Box(new(4, 4, r.Right - 4, 10), 3, Palette.PaperShade);
        sketch.Stroke($"M18 {r.Bottom - 12}H{r.Right - 18}", Palette.Sky, 3, 1, 8);
    }
}
