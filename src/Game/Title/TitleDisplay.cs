/*
 * Shows the tap prompt, three buttons, the version and the user id on a centred area of the least
 * canvas size. The constructor creates the controls without text, then Write fills them in,
 * decides whether the delete button shows, and has Arrange place the visible buttons. Nothing here
 * watches the language or the user id, so the owner must call Write after either changes.
 */
namespace Q8206.Title;

/// <summary>What appears once the logo is at rest: the call to tap, the buttons, version and user id.</summary>
sealed class TitleDisplay : Node
{
    static readonly TextStyle Call = new(40, FontWeight.Black)
    {
        Align = Align.Centre, Wraps = false, Colour = Palette.Card, Outline = Palette.Ink, OutlineWidth = 5,
    };
    static readonly TextStyle Small = new(20) { Colour = Palette.Card.WithAlpha(200), Wraps = false };

    readonly BlinkingText _startText;
    readonly Label _versionText, _userIdText;

    public CommonButton ChangeModelButton { get; } = new LabelButton("") { Name = "ChangeModelButton" };
    public CommonButton DeleteButton { get; } = new LabelButton("") { Name = "DeleteButton" };
    public CommonButton InquiryButton { get; } = new LabelButton("") { Name = "InquiryButton" };

    /// <param name="isEnable">Whether its buttons can be used.</param>
    public TitleDisplay(bool isEnable = true)
    {
        Size = Canvas.Least;
        Pivot = Anchor = new(.5f);
        _startText = Add(new BlinkingText { Name = "StartText", Style = Call, Bounds = new(20, 915, 620, 995) });
        _versionText = Add(new Label("", Small) { Bounds = new(24, 1090, 320, 1126) });
        _userIdText = Add(new Label("", Small with { Align = Align.Right }) { Bounds = new(320, 1090, 616, 1126) });
        foreach (var button in new[] { ChangeModelButton, DeleteButton, InquiryButton })
            Add(button).IsEnable = isEnable;
        Write();
    }

    /// <summary>Writes everything anew: the player has chosen another language, or has an account now.</summary>
    public void Write()
    {
        _startText.Text = ScriptLocalization.Office.Title_TapText;
        _versionText.Text = string.Format(ScriptLocalization.Common.Display_Version, Define.AppVersion);
        _userIdText.Text = string.Format(ScriptLocalization.Common.Display_UserId, Define.GetFormattedId(Director.I.Common.UserId));
        ChangeModelButton.SetText(ScriptLocalization.Office.Title_ChangeModel);
        DeleteButton.SetText(ScriptLocalization.Office.Title_DeleteData);
        InquiryButton.SetText(ScriptLocalization.Office.Title_Inquire);
        // Must be set before Arrange, which leaves out inactive buttons.
        DeleteButton.IsActive = Director.I.Common.UserId != ""; // a new player has no data yet
        Arrange();
    }

    /// <summary>
    /// Centres the active buttons in one row, in a fixed order. A button hidden from outside leaves
    /// its gap until the next Write.
    /// </summary>
    void Arrange()
    {
        const float width = 193, step = 203;
        CommonButton[] shown = [.. new[] { ChangeModelButton, DeleteButton, InquiryButton }.Where(button => button.IsActive)];
        for (int i = 0; i < shown.Length; i++)
        {
            // Each button sits in the middle of a slot of 203, with 5 free on either side. With a
            // Width of 640, three buttons start at 20.5, 223.5 and 426.5, and two at 122 and 325.
            float left = (Width - shown.Length * step) / 2 + (step - width) / 2 + i * step;
            shown[i].Bounds = new(left, 1008, left + width, 1076);
        }
    }

    /// <summary>Fades out and in again every two seconds.</summary>
    sealed class BlinkingText : Label
    {
        /// <summary>
        /// Pairs of seconds and opacity; the last value equals the first, so the loop restarts
        /// without a jump.
        /// </summary>
        static readonly Curve StartTextAnimation = new((0, 1), (.9f, 1), (1.45f, .15f), (2, 1));

        /// <summary>
        /// The remainder is the place in the cycle: at 5.45 seconds it is 1.45, where the text is
        /// faintest.
        /// </summary>
        protected override void OnUpdate() => Opacity = StartTextAnimation.At((float)(Time.UnscaledNow % 2));
    }
}
