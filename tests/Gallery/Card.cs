/*
 * Builds a still page that shows a dialog's card with text, item frames and two buttons, and below
 * it a masked window and a half faded frame. Everything is placed by the constructor, and later
 * things lie over earlier ones: background, veil, then card.
 */
using Q8206;

namespace Gallery;

/// <summary>A dialog's card with what usually lies on it, in front of a quiet screen.</summary>
sealed class Card : Page
{
    public Card()
    {
        Add(new ScrollBackGround(Palette.Sky));
        Add(new Veil(.3f));
        var card = Add(new DialogCard(new(40, 180, 600, 640), Say("出張の準備", "Before you leave")));
        // Measured from the card's own corner: the card is 560 wide, so 28 to 532 leaves a margin
        // of 28 on both sides.
        SKRect area = new(28, 56, 532, 432);
        card.Write(Say("同じロッカーにもう一度入りますか？ 靴は脱がなくてかまいません。", "Enter the same locker once more? You may keep your shoes on."),
            area with { Bottom = area.Top + 120 },
            Lettering.Body with { Size = 28, Align = Align.Centre });
        // Frames start at 32, 158, 284 and 410, and the last ends at 520, inside the area. The
        // first argument runs 1, 2, 3, 1, and the pictures are numbered 0061 to 0064.
        for (int i = 0; i < 4; i++)
            card.Add(new ItemFrame(1 + i % 3, $"Assets/AssetBundle/Item/IconItem{61 + i:0000}.png", "×1")
            {
                Bounds = SKRect.Create(area.Left + 4 + i * 126, area.Top + 140, 110, 110),
            });
        card.Add(new LabelButton(ScriptLocalization.Common.Button_Cancel)
        {
            Bounds = new(area.Left, area.Bottom - 92, area.Left + 240, area.Bottom - 4),
        });
        card.Add(new StampButton(ScriptLocalization.Office.Locker_StartDispatch)
        {
            Bounds = new(area.Right - 240, area.Bottom - 92, area.Right, area.Bottom - 4),
        });

        // Cut to a shape, and fading as one picture.
        var window = Put(new Mask((sketch, r) =>
        {
            // The shape is worked out from the mask's box, so it follows when the box changes; a
            // width of 240 gives 120 and 72.
            using var path = Outline.Read($"X{r.MidX} {r.MidY} {r.Width / 2} {r.Width * .3f} 7");
            sketch.Fill(path, Palette.White);
        }), 60, 720, 300, 960);
        window.Add(new ScrollBackGround(Palette.Red));
        window.Icon("mail", 60, 60, 120);
        Put(new ItemFrame(2, "Assets/AssetBundle/Item/IconItem0033.png", "×9") { Opacity = .5f }, 360, 760, 500, 900);
    }
}
