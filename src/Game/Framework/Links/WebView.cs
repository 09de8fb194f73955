namespace Q8206.Util;

/// <summary>A web page over the game. The game's own pages can be read here; others open in the browser.</summary>
public class WebView : DialogBase
{
    const string OpenOutside = "openext-";
    const float Wide = 596, Head = 112, LeastHigh = 440, MostHigh = 840, ButtonHigh = 92, ButtonGap = 46;
    const float FirstLine = 14, IconSize = 64, TextLeft = 96, TextWidth = 456;

    static readonly TextStyle
        Title = new(42, FontWeight.Black) { VAlign = VAlign.Middle, MinSize = 28, Wraps = false },
        Question = new(28, FontWeight.Black) { VAlign = VAlign.Top, LineHeight = 1.25f },
        Answer = new(24) { Colour = Palette.Char, VAlign = VAlign.Top, LineHeight = 1.4f };

    public WebViewData Data { get; }

    public WebView(WebViewData data) : base(new Node { Pivot = new(.5f) }, .7f)
    {
        Data = data;
        string language = Define.Path(DataStore.User.GetLocalize());
        var page = OwnPage.Find(data.Url)?.With($"\n{DataStore.Folder}");
        if (page is null)
        {
            page = OwnPage.Get("outside", language);
            SetOpenAction(() => ExecuteTagAction(OpenOutside + Data.Url));
        }
        Show(page);
    }

    /// <param name="y">Where the buttons begin, below the sheet.</param>
    protected virtual void AddButtons(float y)
    {
        var close = Card.Add(new LabelButton(ScriptLocalization.Common.Button_Close) { Bounds = SKRect.Create(168, y, 260, ButtonHigh) });
        close.SetSE(SeDefine.ButtonCancel);
        close.SetClick(CloseWebView);
    }

    void Show(OwnPage page)
    {
        var view = new ScrollView();
        float y = FirstLine;
        foreach (var matter in page.Matters)
            y = Write(view.Content, matter, y);
        float high = Math.Clamp(Head + y + 3, LeastHigh, MostHigh);
        // The sheet and the buttons below it stand in the middle together.
        (Card.Size, Card.Position) = (new(Wide, high), new(0, 41 - (ButtonGap + ButtonHigh) / 2));

        Card.Add(new Drawn(static (sketch, r) =>
        {
            sketch.Piece(new SKRect(8, 10, r.Right + 4, r.Bottom + 14), 14, 3, Palette.Manila, 4, 0, 8);
            sketch.Piece(r, 12, 1, Palette.White, 4, 0);
            using var sheet = Cut.Sheet(r, 12, 1);
            sketch.FillOn(sheet, new SKRect(0, 0, r.Right, Head), Palette.Tint(Palette.Green, .72f));
        })).Fill();
        Greeter();
        Card.Write(page.Title, new SKRect(32, 8, 390, Head - 8), Title);
        Card.Add(view).Bounds = new(2, Head, Wide - 2, high - 3);
        view.Content.Size = new(view.Width, y);
        if (y > view.Height)
            Card.Add(new ScrollBar(view) { Bounds = new(Wide - 26, Head + 12, Wide - 10, high - 14) });
        Card.Add(new Drawn(static (sketch, r) =>
        {
            using var edge = Cut.Sheet(r, 12, 1);
            sketch.Stroke(edge, Palette.Ink, 4);
        })).Fill();
        AddButtons(high + ButtonGap);
    }

    /// <summary>Writes a section, and answers where the next one begins.</summary>
    static float Write(Node page, OwnPage.Matter matter, float y)
    {
        if (y > FirstLine)
            page.Add(new Drawn(new(20, y - 8, Wide - 36, y - 4), static (sketch, r) =>
                sketch.Line(0, r.MidY, r.Right, r.MidY, Palette.PaperShade, 3)));
        page.Icon(matter.Icon, 16, y + 14, IconSize);
        float at = Paragraph(matter.Title, Question, y + 10);
        at = Paragraph(Sentences(matter.Text), Answer, at + 4);
        return MathF.Max(at, y + 14 + IconSize) + 24;

        float Paragraph(string text, TextStyle style, float top)
        {
            var label = page.Add(new Label(text, style));
            float height = label.Measure(TextWidth).Y;
            label.Bounds = new(TextLeft, top, TextLeft + TextWidth, top + height + 2);
            return top + height;
        }
    }

    /// <summary>Starts a new line after each sentence in Japanese and Chinese, where lines would otherwise break anywhere.</summary>
    static string Sentences(string text) => new Label(text, Answer).Measure().X <= TextWidth ? text : text.Replace("。", "。\n").Replace("\n\n", "\n").TrimEnd('\n');

    /// <summary>Adds a figure that looks over the edge of the page.</summary>
    void Greeter()
    {
        var window = Card.Add(new Mask { Bounds = new(380, 3, Wide - 4, Head) });
        window.Add(new ScreenFigure(4) { Position = new(106, 257), Scale = new(1.25f) });
    }

    /// <summary>Runs a command from the page: it can open something in the browser. Any other command closes the page.</summary>
    public void ExecuteTagAction(string msg)
    {
        if (msg.Contains(OpenOutside))
            CustomOpenURL.OpenURL(msg.Replace(OpenOutside, ""));
        else
            CloseWebView();
    }

    /// <summary>Adds to what happens when the page has closed.</summary>
    public void AddCloseAction(Action action) => closeCallback += action;

    public void CloseWebView() => CloseDialog();

    /// <summary>Closes it without the player's doing.</summary>
    public void Dismiss()
    {
        IsDismissed = true;
        CloseDialog();
    }

    public bool IsDismissed { get; private set; }
}

/// <summary>A page that asks for a yes or a no.</summary>
public sealed class TermsOfServiceWebView(WebViewData data) : WebView(data)
{
    CommonButton? _noButton, _yesButton;

    protected override void AddButtons(float y)
    {
        _noButton = Card.Add(new LabelButton(ScriptLocalization.Common.Button_No) { Bounds = new(32, y, 284, y + 92) });
        _yesButton = Card.Add(new StampButton(ScriptLocalization.Common.Button_Agree) { Bounds = new(312, y, 564, y + 92) });
    }

    public void SetNoButton(Action action) => _noButton!.SetClick(action);
    public void SetYesButton(Action action) => _yesButton!.SetClick(action);
}
