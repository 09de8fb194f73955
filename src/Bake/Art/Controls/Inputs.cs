/*
 * Draws the controls with which a player sets, picks or writes something. Nothing is remembered
 * here: value, choice, focus and state all come in as arguments, so a change shows only when the
 * control is drawn again. Paper goes down first, then marks and text, then whatever has to lie on
 * top, such as a knob or pin. Most colours pass through the shared greying step, which changes
 * them only for a disabled control. An open drop-down paints its list below its own rectangle, so
 * whatever lies there should be drawn before it.
 */
using SkiaSharp;

namespace Bake.Art;

public static partial class Controls
{
    /// <summary>A switch, 152 × 56; its knob travels 85.</summary>
    public static void Toggle(SKCanvas canvas, float x, float y, bool on, State state = State.Normal)
    {
        var track = In(state, on ? Palette.Green : Palette.Shade(Palette.PaperShade, .16f));
        Paper.Piece(canvas, new(x, y, x + 152, y + 56), 28, 0, track, shade: 0);
        var word = on ? Words.Say("オン", "On") : Words.Say("オフ", "Off");
        // The word stands on the side the knob has left: on, the knob is centred at 118.5 and the
        // word at 56; off, at 33.5 and 100.
        Lettering.Line(canvas, word, on ? x + 56 : x + 100, y + 27, new(24, Weight.Black, on ? Palette.Card : Palette.Char, Align.Centre));
        Paper.Piece(canvas, $"O{x + 33.5f + (on ? 85 : 0)} {y + 27} 29", In(state, Palette.Card), drop: state == State.Pressed ? 0 : 3);
    }

    /// <summary>A box to tick, 48 × 48.</summary>
    public static void CheckBox(SKCanvas canvas, float x, float y, bool on, State state = State.Normal)
    {
        Paper.Piece(canvas, new(x + 2, y + 2, x + 46, y + 46), 9, 4, In(state, Palette.Card), shade: 0);
        Paper.Box(canvas, new(x + 6, y + 6, x + 42, y + 11), 2, Palette.PaperShade);
        // At 58 the tick is larger than the box and sticks out over its top and right edges.
        if (on)
            Icons.Draw(canvas, "check", x - 1, y - 8, 58, state == State.Disabled);
    }

    /// <summary>A tab of a folder; it stands on the panel's upper edge.</summary>
    public static void Tab(SKCanvas canvas, SKRect r, string text, bool active, State state = State.Normal)
    {
        var face = In(state, active ? Palette.Card : Palette.Shade(Palette.Manila, .06f));
        // A tab that is not chosen starts 9 lower, so the active one stands out above its
        // neighbours.
        var top = r.Top + (active ? 0 : 9);
        Paper.Piece(canvas, $"M{r.Left + 2} {r.Bottom}L{r.Left + 12} {top + 12}Q{r.Left + 14} {top} {r.Left + 26} {top}H{r.Right - 26}Q{r.Right - 14} {top} {r.Right - 12} {top + 12}L{r.Right - 2} {r.Bottom}z", face, shade: 0);
        // The chosen one is a part of the page below it.
        if (active)
            Paper.Box(canvas, new(r.Left + 5, r.Bottom - 3, r.Right - 5, r.Bottom + 4), 0, face);
        // This ink holds only while the tab is enabled; a disabled one is lettered in Stone,
        // active or not.
        var ink = active ? Palette.Ink : Palette.Shade(Palette.Bark, .3f);
        Lettering.Draw(canvas, text, new(r.Left + 18, top + 2, r.Right - 18, r.Bottom),
            new(25, Weight.Black, state == State.Disabled ? Palette.Stone : ink, Align.Centre, Wrap: false));
    }

    /// <summary>A ruler with a pin; value 0 to 1.</summary>
    public static void Slider(SKCanvas canvas, SKRect r, float value, State state = State.Normal)
    {
        // The pin's centre stays 22 from both ends, its own radius at rest: on a ruler 300 wide, 0
        // puts it at 22, .5 at 150 and 1 at 278. The value is not clamped here, so the caller must
        // keep it from 0 to 1.
        var (x, y) = (r.Left + 22 + (r.Width - 44) * value, r.MidY);
        Paper.Piece(canvas, new(r.Left, y - 13, r.Right, y + 13), 7, 2, In(state, Palette.Manila), shade: 0, drop: 3);
        Paper.Box(canvas, new(r.Left + 3, y - 10, x, y + 10), 4, In(state, Palette.Green));
        for (var i = 1; i < 20; i++)
        {
            var mark = r.Left + r.Width * i / 20;
            // Marks rise from the lower edge: 5 long, and every fifth one 10, up to the middle
            // line. They are drawn over the green part but under the pin.
            Paper.Line(canvas, mark, y + 10, mark, y + (i % 5 == 0 ? 0 : 5), Palette.Ink.WithAlpha(150), 2.5f);
        }
        Paper.Piece(canvas, $"O{x} {y} {(state == State.Pressed ? 25 : 22)}", In(state, Palette.Red), drop: 4);
        Paper.Fill(canvas, $"O{x - 6} {y - 7} 5", Palette.Mix(In(state, Palette.Red), Palette.Card, .6f));
    }

    /// <summary>A drop-down list; with items it is open.</summary>
    public static void DropDown(SKCanvas canvas, SKRect r, string text, string[]? items = null, int chosen = 0, State state = State.Normal)
    {
        // The list goes first, because its sheet begins 10 above the field's foot and the field
        // must cover that edge.
        if (items != null)
            OpenList(canvas, r, items, chosen);
        Paper.Piece(canvas, r, 12, 1, In(state, Palette.Card), shade: 4, drop: 4);
        Lettering.Draw(canvas, text, new(r.Left + 20, r.Top, r.Right - 70, r.Bottom), new(26, Colour: InkOn(Palette.Card, state), Wrap: false));
        Paper.Box(canvas, new(r.Right - 58, r.Top + 6, r.Right - 8, r.Bottom - 8), 8, In(state, Palette.Green));
        // The sign flips the arrow: down while closed, up while the list is open.
        var (x, y, way) = (r.Right - 33, r.MidY - 1, items != null ? -1 : 1);
        Paper.Stroke(canvas, $"M{x - 10} {y - 5 * way}L{x} {y + 6 * way}L{x + 10} {y - 5 * way}", Palette.Card, 7);
    }

    /// <summary>
    /// Expects the chosen index to count from 0; one outside the list simply marks no row.
    /// </summary>
    static void OpenList(SKCanvas canvas, SKRect r, string[] items, int chosen)
    {
        var high = r.Height - 8;
        // The rows begin 2 below the field and the sheet ends 4 below the last one. With a field
        // 60 high and three items, rows are 52 high and the sheet ends 162 below the field.
        Paper.Piece(canvas, new(r.Left + 6, r.Bottom - 10, r.Right - 6, r.Bottom + 6 + high * items.Length), 10, 3, Palette.Card, shade: 0, drop: 6);
        for (var i = 0; i < items.Length; i++)
        {
            var row = new SKRect(r.Left + 14, r.Bottom + 2 + i * high, r.Right - 14, r.Bottom + 2 + (i + 1) * high);
            if (i == chosen)
            {
                Paper.Box(canvas, new(row.Left, row.Top + 3, row.Right, row.Bottom - 3), 8, Palette.Tint(Palette.Yellow, .35f));
                Icons.Draw(canvas, "check", row.Right - 46, row.MidY - 21, 40);
            }
            else if (i < items.Length - 1 && i + 1 != chosen)
            {
                // No line touches the chosen row or follows the last: of four items with index 2
                // chosen, only the first has a line under it.
                Paper.Line(canvas, row.Left + 10, row.Bottom, row.Right - 10, row.Bottom, Palette.PaperShade, 3);
            }
            Lettering.Draw(canvas, items[i], new(row.Left + 16, row.Top, row.Right - 50, row.Bottom), new(25, Wrap: false));
        }
    }

    /// <summary>A field to write in; the hint shows while it is empty.</summary>
    public static void Input(SKCanvas canvas, SKRect r, string text, string hint = "", bool focus = false)
    {
        using var sheet = Paper.Sheet(r, 8, 2);
        Paper.Piece(canvas, sheet, Palette.White, shade: 0, contour: focus ? Palette.Blue : Palette.Ink);
        Paper.Box(canvas, new(r.Left + 4, r.Top + 4, r.Right - 4, r.Top + 10), 3, Palette.PaperShade);
        // Colour follows the text, not the focus: an empty field keeps its pale hint even while
        // the cursor stands in it.
        var style = new TextStyle(Colour: text == "" ? Palette.Mix(Palette.Stone, Palette.Card, .2f) : Palette.Ink, Wrap: false);
        Lettering.Draw(canvas, text == "" ? hint : text, new(r.Left + 18, r.Top + 4, r.Right - 18, r.Bottom), style);
        Paper.Line(canvas, r.Left + 18, r.Bottom - 12, r.Right - 18, r.Bottom - 12, Palette.Sky, 3, 1, 8);
        if (focus)
        {
            // Measured with the style the text is drawn in, so the cursor lands 4 behind the last
            // letter; in an empty field it stands at the start of the hint.
            var cursor = r.Left + 22 + (text == "" ? 0 : Lettering.Width(text, style));
            Paper.Line(canvas, cursor, r.Top + 18, cursor, r.Bottom - 18, Palette.Blue, 4);
        }
    }

    /// <summary>A vertical scroll bar, 20 wide.</summary>
    /// <param name="part">Share of the list that is visible.</param>
    /// <param name="at">0 top to 1 bottom.</param>
    public static void ScrollBar(SKCanvas canvas, float x, float top, float bottom, float part, float at)
    {
        Paper.Box(canvas, new(x + 5, top, x + 15, bottom), 5, Palette.Ink.WithAlpha(50));
        // Never shorter than 56, so that the three grip lines fit however long the list is: on a
        // track of 400, a part of .5 gives 200, but .1 gives 56 instead of 40.
        var high = MathF.Max(56, (bottom - top) * part);
        // Only the length left over by the handle is travelled, so at 1 its foot meets the bottom
        // of the track.
        var y = top + (bottom - top - high) * at;
        Paper.Piece(canvas, new(x, y, x + 20, y + high), 9, 1, Palette.Steel, 3.5f, 3);
        for (var i = -1; i <= 1; i++)
            Paper.Line(canvas, x + 6, y + high / 2 + i * 7, x + 14, y + high / 2 + i * 7, Palette.Char, 3);
    }
}
