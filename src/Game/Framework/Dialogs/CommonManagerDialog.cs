namespace Q8206.Util;

/// <summary>
/// The message that the dialog manager shows: a title or none, a text that scrolls when it is long, and a row with two buttons
/// or one that closes. It is made for one message and destroyed when it has closed.
/// </summary>
public sealed class CommonManagerDialog : DialogBase
{
    const float Wide = 560, ButtonRow = 120, TitleHeight = 100, NoTitleHeight = 25, LeastText = 300, MostText = 500, TextWidth = 470, TitleRoom = 290;
    const float PassTime = 1.8f;

    static readonly TextStyle Letters = Lettering.Body with { Size = 28, Align = Align.Centre, LineHeight = 1.45f, MinSize = 28 };

    readonly Action _closed;
    readonly TaskCompletionSource<bool?> _answer = new();
    readonly President _president;

    public CommonButton LeftButton { get; } = new LabelButton("") { Name = "No" };
    public CommonButton RightButton { get; } = new StampButton("") { Name = "Yes" };
    /// <summary>The only one in the row for messages that are just read.</summary>
    public CommonButton MiddleButton { get; } = new LabelButton(ScriptLocalization.Common.Button_Close) { Name = "Close" };

    /// <param name="picture">Shown above the text, and does not scroll with it.</param>
    /// <param name="closed">Removes the message. It runs at the end, even if the close action fails.</param>
    public CommonManagerDialog(string title, string body, Node? picture, Action closed)
        : base(new DialogCard(Frame(title, body, picture?.Height ?? 0, out var text), title, close: false, room: TitleRoom))
    {
        _closed = closed;
        float top = text.Top;
        if (picture is not null)
        {
            Card.Add(picture).Position = new(Wide / 2, top + picture.Height / 2);
            text.Top += picture.Height;
        }
        var view = Card.Add(new ScrollView { Bounds = text });
        var label = view.Content.Add(new Label(body, Letters) { IsRich = true });
        float height = label.Measure(TextWidth).Y + 25;
        bool scrolls = height > text.Height;
        view.Content.Size = new(text.Width, Math.Max(height, text.Height));
        label.Bounds = new(0, 0, text.Width, view.Content.Height);
        if (scrolls)
        {
            label.Style = Letters with { Align = Align.Left, VAlign = VAlign.Top };
            label.Bounds = new(0, 8, TextWidth, height);
            Card.Add(new Drawn(new(30, text.Bottom, Wide - 30, text.Bottom + 4), (sketch, box) =>
                sketch.Line(0, 2, box.Right, 2, Palette.PaperShade, 4)));
            Card.Add(new ScrollBar(view) { Bounds = new(Wide - 60, top + 8, Wide - 40, text.Bottom - 12) });
        }
        _president = Card.Add(new President { Position = new(499, 2) });
        float y = text.Bottom + 12;
        Card.Add(LeftButton).Bounds = new(32, y, 268, y + 84);
        Card.Add(RightButton).Bounds = new(292, y, 528, y + 84);
        Card.Add(MiddleButton).Bounds = new(162, y, 398, y + 84);
        MiddleButton.SetSE(SeDefine.ButtonCancel);
        MiddleButton.SetClick(() => CloseDialog());
    }

    /// <summary>The card in the middle of the screen, and in it the room for the text.</summary>
    static SKRect Frame(string title, string body, float picture, out SKRect text)
    {
        float seen = Math.Clamp(new Label(body, Letters) { IsRich = true }.Measure(TextWidth).Y + 25 + picture, LeastText, MostText);
        float head = title == "" ? NoTitleHeight : TitleHeight - 30;
        var window = Canvas.Least;
        float height = head + seen + ButtonRow;
        text = SKRect.Create(36, head, Wide - 72, seen);
        return SKRect.Create((window.X - Wide) / 2, (window.Y - height) / 2 + (title == "" ? 0 : 15), Wide, height);
    }

    /// <summary>
    /// True for the right button, false for the left one, and null when the player closes it in another way. It is known at once, while the message
    /// still closes.
    /// </summary>
    public Task<bool?> Answer => _answer.Task.WaitAsync(Gone);

    /// <summary>Whether the player has agreed, with the right button. It ends when the message has closed.</summary>
    public async Task<bool> Confirmed()
    {
        await Closed;
        return await Answer is true;
    }

    internal void Offer(CommonButton button, string text, bool isClose)
    {
        button.SetText(text);
        button.SetClick(() =>
        {
            _answer.TrySetResult(button == RightButton);
            if (isClose && !IsGone)
                CloseDialog();
        });
    }

    public override void CloseDialog()
    {
        _answer.TrySetResult(null); // unless a button has given another one
        base.CloseDialog();
    }

    /// <summary>Puts the sleeping President on the topmost message only. If that lies over another message, he has one eye open.</summary>
    internal void SetPresident(bool isHere, bool isDisturbed)
    {
        _president.IsActive = isHere;
        _president.Nap = isDisturbed && Nap == Nap.Sound ? Nap.Light : Nap;
    }

    /// <summary>How the President sleeps on this message when nothing else disturbs him.</summary>
    public Nap Nap { get; set => _president.Nap = field = value; }

    /// <summary>Shows two buttons, or the one in the middle.</summary>
    public void SetActiveTwoButton(bool isActive) => LeftButton.IsActive = RightButton.IsActive = isActive;
    public void SetActiveCloseButtonRoot(bool isActive) => MiddleButton.IsActive = isActive;

    /// <summary>For a message that only confirms what the player has just done: it closes by itself, or at a touch beside it.</summary>
    public void Pass()
    {
        SetCoverClose(true);
        After(PassTime, () => CloseDialog());
    }

    /// <summary>
    /// Enter and Space close a message that has only been read. They do not answer questions, since the answer often costs something.
    /// </summary>
    public override void Confirm()
    {
        if (!LeftButton.IsActive)
            (MiddleButton.IsActive ? MiddleButton : RightButton).Confirm();
    }

    protected override void OnClosed() => _closed();
}
