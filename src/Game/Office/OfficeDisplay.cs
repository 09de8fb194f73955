/*
 * Builds the fixed frame of the office screen once, in its constructor, and keeps only the parts
 * that others must reach. It sets no click actions itself: OfficeTopManager attaches them to the
 * exposed buttons, and later passes in what the badges should show. The head and the foot are laid
 * out in strips as wide as Canvas.Least.X and anchored to the middle, so their coordinates stay
 * valid when the window is wider.
 */
using Q8206.Locker;

namespace Q8206.OfficeTop;

/// <summary>What surrounds the view of the office: the calendar, the banner for the next employee, and the buttons to all other screens.</summary>
public sealed class OfficeDisplay : Node
{
    const float Small = 22;

    public OfficeDisplay()
    {
        Fill();
        var top = Add(new Node { Name = "Top", Size = new(Canvas.Least.X, 210), Anchor = new(.5f, 0), Position = new(-Canvas.Least.X / 2, 0) });
        Calendar = top.Add(new Calendar { Position = new(14, 116) });
        InduceCharacter = top.Add(new InduceCharacter { Bounds = new(338, 122, 626, 198) });

        // The ground spans the full width of the window and blocks touches, so a tap between two
        // buttons does not reach the office view behind it.
        var ground = Add(new Drawn(static (sketch, box) =>
        {
            // Drawn past the left, right and lower edges, so that only the upper edge of the piece
            // is seen.
            sketch.Piece(new SKRect(-10, 0, box.Right + 10, box.Bottom + 20), 0, 0, Palette.Manila, shade: 0);
            sketch.Stroke($"M0 12H{box.Right}", Palette.Shade(Palette.Manila, .12f), 3, 10, 9);
        }));
        (ground.Anchors, ground.Position, ground.Size, ground.BlocksTouches) = ((new(0, 1), new(1, 1)), new(0, -178), new(0, 178), true);
        var foot = ground.Add(new Node { Size = new(Canvas.Least.X, 178), Anchor = new(.5f, 0), Position = new(-Canvas.Least.X / 2, 0) });
        EmployeeButton = Entry("staff", ScriptLocalization.Office.OfficeTop_Employee, SKRect.Create(12, 26, 190, 70), 28);
        ShopButton = Entry("shop", ScriptLocalization.Office.OfficeTop_Shop, SKRect.Create(208, 26, 190, 70), 28);
        // Each is as wide as its word needs, which depends on the language.
        string mail = ScriptLocalization.Office.OfficeTop_Mail, history = ScriptLocalization.Common.Header_History,
            menu = ScriptLocalization.Office.OfficeTop_Settings;
        // The room that the three words leave is shared equally, so the widths always add up to
        // 374. With two gaps of 6 the row runs from 12 to 398, flush with the two buttons above
        // it.
        float spare = (374 - Needed(mail) - Needed(history) - Needed(menu)) / 3, right = 6;
        MailButton = Next("mail", mail);
        HistoryButton = Next("history", history);
        MenuButton = Next("settings", menu);
        MailButton.Badge.Position = MenuButton.Badge.Position = new(-2, -3); // higher than elsewhere: words reach into these corners
        DispatchButton = foot.Add(new StampButton("") { Name = "Dispatch", Bounds = new(408, -14, 630, 168) });
        var locker = DispatchButton.BackImage.Top;
        // The picture is chosen when the display is built, and does not follow a later change.
        locker.Add(new Image($"ui/locker/{LockerManager.LikelyWorld}") { Bounds = new(70, 8, 150, 108) });
        locker.Write(ScriptLocalization.Office.OfficeTop_Dispatch, new SKRect(14, 114, 208, 168),
            Lettering.Word with { Size = 40, Colour = Palette.Card });

        // Entry starts the word at 52 and ends it 8 before the edge, which makes 60; 2 more are
        // slack. The style must stay the one that Entry writes with.
        static float Needed(string text) => 62 + new Label(text, Lettering.Word with { Size = Small }).Measure().X;

        // Moves the shared right edge on, so the calls must come in the order of the buttons from
        // left to right. The first starts at 6 + 6 = 12.
        CommonButton Next(string icon, string text)
        {
            float left = right + 6, width = Needed(text) + spare;
            right = left + width;
            return Entry(icon, text, SKRect.Create(left, 100, width, 70), Small);
        }

        CommonButton Entry(string icon, string text, SKRect bounds, float size)
        {
            var button = foot.Add(new CommonButton("", KeyKind.Plain) { Name = icon, Bounds = bounds });
            button.BackImage.Top.Icon(icon, 9, 11, 42);
            button.BackImage.Top.Write(text, new SKRect(52, 4, bounds.Width - 8, 58), Lettering.Word with { Size = size });
            return button;
        }
    }

    public Calendar Calendar { get; }
    public InduceCharacter InduceCharacter { get; }
    public CommonButton EmployeeButton { get; }
    public CommonButton ShopButton { get; }
    public CommonButton MailButton { get; }
    public CommonButton HistoryButton { get; }
    public CommonButton MenuButton { get; }
    public CommonButton DispatchButton { get; }

    /// <param name="mail">The number of unread letters.</param>
    /// <param name="staff">Whether an employee has a free place for a worker.</param>
    /// <param name="shop">Whether somebody can be hired now.</param>
    public void ShowBadges(int mail, bool staff, bool shop)
    {
        (MailButton.Badge.IsActive, MailButton.Badge.Text) = (mail > 0, $"{mail}");
        (EmployeeButton.Badge.IsActive, ShopButton.Badge.IsActive) = (staff, shop);
    }

    /// <summary>Tells whether there is something new in the menu.</summary>
    public void ShowMenuBadge(bool isNew) => MenuButton.Badge.IsActive = isNew;
}
