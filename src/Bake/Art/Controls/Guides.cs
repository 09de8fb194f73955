using SkiaSharp;

namespace Bake.Art;

/// <summary>Beats run from 0 to 1, once a second.</summary>
public static partial class Controls
{
    /// <summary>A bouncing arrow that points down at (x, y).</summary>
    public static void GuideArrow(SKCanvas canvas, float x, float y, float beat = 0, float turn = 0)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        canvas.Translate(0, -10 * MathF.Abs(MathF.Sin(beat * MathF.PI)));
        Icons.Get("arrow").Draw(canvas, -40, -76, 1.25f, 3.2f, sticker: 3);
        canvas.Restore();
    }

    /// <summary>The hand that shows where to tap: its finger tip is at (x, y).</summary>
    public static void Hand(SKCanvas canvas, float x, float y, float beat = 0)
    {
        var lift = 8 * MathF.Abs(MathF.Sin(beat * MathF.PI));
        if (lift < 3)
            Paper.Stroke(canvas, $"M{x - 19} {y - 11}l-10 -6M{x - 10} {y - 20}l-5 -10M{x} {y - 22}l1 -12", Palette.Red, 6);
        Icons.Get("hand").Draw(canvas, x - 24 + lift, y - 8 + lift, 1.5f, 2.8f);
    }

    /// <summary>Waiting: a stamp thumps on a form, once a beat.</summary>
    public static void Loading(SKCanvas canvas, float beat, string? text = null, float x = 320, float y = 568)
    {
        // Falls fast, rests, rises slowly.
        var lift = beat < .35f ? 1 - MathF.Pow(beat / .35f, 3) : beat < .5f ? 0 : MathF.Sin((beat - .5f) * MathF.PI);
        canvas.Save();
        canvas.RotateDegrees(-3, x, y + 50);
        Paper.Piece(canvas, new(x - 110, y + 4, x + 110, y + 108), 10, 2, Palette.Card, drop: 8);
        for (var i = 0; i < 3; i++)
            Paper.Line(canvas, x - 90, y + 28 + i * 22, x - 40, y + 28 + i * 22, Palette.PaperShade, 5);
        if (beat > .35f)
        {
            Paper.Stroke(canvas, $"B{x - 22} {y + 24} 108 60 10", Palette.Red, 6);
            Lettering.Line(canvas, "OK", x + 32, y + 54, new(38, Weight.Black, Palette.Red, Align.Centre));
        }
        canvas.Restore();
        Paper.Box(canvas, new(x - 26 + lift * 8, y + 74, x + 90 - lift * 8, y + 88), 7, Palette.Ink.WithAlpha(60));
        Icons.Get("seal").Draw(canvas, x - 46, y - 80 - lift * 70, 2.45f, 2);
        if (text != null)
            Lettering.Line(canvas, text, x, y + 146, new(28, Weight.Black, Palette.Card, Align.Centre));
    }
}
