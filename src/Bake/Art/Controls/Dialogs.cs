using SkiaSharp;

namespace Bake.Art;

public static partial class Controls
{
    /// <summary>Darkens what lies behind a dialog.</summary>
    public static void Veil(SKCanvas canvas, float strength = .6f) => Paper.Box(canvas, new(0, 0, 640, 1136), 0, Palette.Ink.WithAlpha((byte)(255 * strength)));

    /// <summary>A dialog: card, title on tape, close button. Returns the area for its content.</summary>
    public static SKRect Dialog(SKCanvas canvas, SKRect r, string title, bool close = true, SKColor? tape = null)
    {
        Panels.Stack(canvas, r);
        TitleTape(canvas, r.MidX, r.Top + 4, title, tape, size: 34, minWidth: 240);
        if (close)
            Close(canvas, r.Right - 14, r.Top + 8, 33);
        return new(r.Left + 28, r.Top + 56, r.Right - 28, r.Bottom - 28);
    }

    /// <summary>
    /// The message frame, 560 wide: title 100 high (without title 25), text 300 to 500, buttons 120. Longer texts scroll.
    /// One label stands on the right; without left and right the close label stands in the middle; all null: no button.
    /// </summary>
    /// <param name="nap">The President lies on the topmost message only; null: nobody.</param>
    public static void Message(SKCanvas canvas, string? title, string body, string? left = null, string? right = null, string? close = null,
        float midY = 568, Nap? nap = Nap.Sound)
    {
        var style = new TextStyle(28, Align: Align.Centre, LineHeight: 1.45f);
        var height = Lettering.Wrap(body, style, 470).Length * 28 * 1.45f + 25;
        var seen = Math.Clamp(height, 300, 500);
        var head = title == null ? 25f : 100;
        var top = midY - (head + seen + 120) / 2;
        var card = new SKRect(40, top + (title == null ? 0 : 30), 600, top + head + seen + 120);
        Panels.Stack(canvas, card);
        // Long titles shrink, so that the cat covers no letter.
        if (title != null)
            TitleTape(canvas, 320, card.Top + 4, title, size: MathF.Min(34, 34 * 290 / Lettering.Width(title, new(34, Weight.Black))), minWidth: 240);
        if (nap is { } sleep)
            President(canvas, 482, card.Top - 57, .9f, sleep);
        var area = new SKRect(76, top + head, 564, top + head + seen);
        if (height > seen)
        {
            canvas.Save();
            canvas.ClipRect(area);
            Lettering.Draw(canvas, body, new(76, area.Top + 8, 534, area.Top + 4000), style with { Align = Align.Left, VAlign = VAlign.Top });
            canvas.Restore();
            Paper.Line(canvas, 70, area.Bottom, 570, area.Bottom, Palette.PaperShade, 4);
            ScrollBar(canvas, 550, area.Top + 8, area.Bottom - 12, seen / height, 0);
        }
        else
        {
            Lettering.Draw(canvas, body, area, style);
        }
        var y = area.Bottom + 12;
        if (left != null)
            Button(canvas, new(72, y, 308, y + 84), left, ButtonKind.Secondary);
        if (right != null)
            Button(canvas, new(332, y, 568, y + 84), right);
        if (close != null)
            Button(canvas, new(202, y, 438, y + 84), close, ButtonKind.Secondary);
    }
}
