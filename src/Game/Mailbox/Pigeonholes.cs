/*
 * Builds the picture for an empty mailbox once, in its constructor, and fades it in each time the
 * node is enabled.
 */
namespace Q8206.MailBox;

/// <summary>Shown when there is no mail: empty pigeonholes, the sleeping President, and a sign.</summary>
sealed class Pigeonholes : Node
{
    const int Across = 4, Down = 3;
    const float Wide = 134, High = 116;

    public Pigeonholes()
    {
        (Size, Anchor, Position) = (Canvas.Least, new(.5f, 0), new(-Canvas.Least.X / 2, 0));
        // Lies behind the holes and ends 6 inside their outer edge, so it shows only as dark lines
        // in the gaps of 4 between them.
        var gaps = SKRect.Create(60, 254, Across * Wide - 16, Down * High - 16);
        Add(new Drawn(static (sketch, box) => sketch.Box(box, 0, Palette.Ink)) { Bounds = gaps });
        // Counts row by row: hole 5 is in column 5 % 4 = 1 and row 5 / 4 = 1, at (188, 364).
        for (int i = 0; i < Across * Down; i++)
            Add(new Drawn(SKRect.Create(54 + i % Across * Wide, 248 + i / Across * High, Wide - 4, High - 4), static (sketch, box) =>
            {
                sketch.Piece(box, 6, 1, Palette.Bark, 5, 0);
                sketch.Box(new(8, 8, box.Right - 8, 38), 0, Palette.Shade(Palette.Bark));
            }));
        Add(new President { Position = new(394, 468) });
        var sign = Add(new Drawn(static (sketch, box) => sketch.Piece(box, 14, 1, Palette.Card, drop: 5)) { Bounds = new(98, 650, 542, 736) });
        sign.Write(ScriptLocalization.Office.MailBox_TextEnd, new SKRect(16, 4, 428, 80), Lettering.Heading);
    }

    protected override void OnEnable()
    {
        Opacity = 0;
        Tween.Fade(this, 1, .25f);
    }
}
