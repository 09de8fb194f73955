/*
 * Draws a two-state switch and tells a callback when its state is set by a tap or by code.
 * IsSelect takes the new state at once, while _fill follows it from 0 (off) to 1 (on) and places
 * both the green part and the knob. A tap runs the Slide routine, which moves _fill frame by
 * frame; ChangeState jumps to the end. Both stop a running slide first, so that two never move the
 * knob together.
 */
namespace Q8206.Util;

/// <summary>A switch with a sliding knob, 152 × 56.</summary>
public sealed class ToggleButton : TouchArea
{
    const float SlideTime = 0.1f;
    static readonly Vector2 OnPosition = new(42.5f, 0), OffPosition = new(-42.5f, 0);

    readonly PaperNode _track, _toggleCircle;
    readonly Label _onText, _offText;
    Action<bool>? _changeCallback;
    Routine? _slide;
    float _fill;

    public bool IsSelect { get; private set; }

    /// <param name="on">The captions of the two states.</param>
    public ToggleButton(string on, string off)
    {
        Size = new(152, 56);
        _track = Add(new PaperNode(DrawTrack));
        _track.Fill();
        _onText = Caption(on, 56, Palette.Card);
        _offText = Caption(off, 100, Palette.Char);
        _toggleCircle = Add(new PaperNode((sketch, r) => sketch.Piece($"O{r.MidX} {r.MidY} 29", Palette.Card, drop: IsPressed ? 0 : 3))
        {
            Size = new(58),
            Pivot = new(0.5f),
            Anchor = new(0.5f, 0.48f),
        });
        // Comes last, since it moves the knob and switches the captions made above.
        ChangeState(false);
    }

    Label Caption(string text, float middle, SKColor colour) =>
        this.Write(text, new SKRect(middle - 44, 0, middle + 44, 54), Lettering.Word with { Size = 24, Colour = colour });

    void DrawTrack(Sketch sketch, SKRect r)
    {
        using var sheet = Cut.Sheet(r, 28);
        sketch.Fill(sheet, Palette.Shade(Palette.PaperShade, .16f));
        if (_fill > 0)
            sketch.FillOn(sheet, r with { Right = r.Width * _fill }, Palette.Green);
        sketch.Stroke(sheet, Palette.Ink, 4);
    }

    /// <summary>
    /// The knob's shadow depends on IsPressed, so it has to be drawn anew.
    /// </summary>
    protected override void OnPressChange() => _toggleCircle.Redraw();
    protected override void OnTap()
    {
        Director.I.Sound.PlaySe(SeDefine.ButtonOKSmall);
        SlideState(!IsSelect, SlideTime);
    }

    public void SetChangeCallback(Action<bool>? action) => _changeCallback = action;

    /// <summary>Sets the state at once, and calls the callback.</summary>
    public void SetSelect(bool isOn)
    {
        ChangeState(isOn);
        _changeCallback?.Invoke(isOn);
    }

    /// <summary>Sets the state at once, without calling the callback.</summary>
    public void ChangeState(bool isOn)
    {
        StopSlide();
        IsSelect = isOn;
        Show(isOn ? 1 : 0);
        ShowCaption();
    }

    /// <summary>Slides to a state, and calls the callback.</summary>
    public void SlideState(bool isOn, float time)
    {
        StopSlide();
        IsSelect = isOn;
        _slide = Run(Slide(isOn ? 0 : 1, isOn ? 1 : 0, time));
        // Called as the slide begins, when IsSelect already holds the new state.
        _changeCallback?.Invoke(isOn);
    }

    public void StopSlide() => _slide?.Stop();

    IEnumerator<Wait> Slide(float from, float to, float time)
    {
        _onText.IsActive = _offText.IsActive = false;
        // With 0.1 s and frames of 0.04 s, a slide to on shows 0, 0.4 and 0.8; the call after the
        // loop sets exactly 1. A time of 0 skips the loop, and with it the division.
        for (float elapsed = 0; elapsed < time; elapsed += Time.Unscaled)
        {
            Show(from + (to - from) * elapsed / time);
            yield return Wait.Frame;
        }
        Show(to);
        ShowCaption();
    }

    void Show(float fill)
    {
        _fill = fill;
        _track.Redraw();
        _toggleCircle.Position = Vector2.Lerp(OffPosition, OnPosition, fill);
    }

    void ShowCaption() => (_onText.IsActive, _offText.IsActive) = (IsSelect, !IsSelect);

    protected override void OnDisable()
    {
        base.OnDisable();
        // Ends a slide that was under way at its target, with the caption back. The callback is
        // called again with the same state, so it must bear repeats.
        SetSelect(IsSelect);
    }
}
