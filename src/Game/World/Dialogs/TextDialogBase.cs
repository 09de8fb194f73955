using Q8206.World.Sugoroku.UI;

namespace Q8206.World.Sugoroku.Util;

/// <summary>
/// The message window of a trip. Letters appear one by one; a first tap shows the whole page, a second one goes on. It shows a
/// single message or the pages of a conversation.
/// </summary>
public abstract class TextDialogBase : SugorokuDialogBase, IOverBoard
{
    public enum TextDialogPosYType { Default, Default_Tilemap, Type1, Type2, Type3, Type4 }

    const float DisplayOneCharacterTime = 0.02f;

    const int Rows = 3;

    /// <summary>Room of the sheet above its middle.</summary>
    readonly float _top;

    readonly Label _contentText;
    readonly NextArrow _triangle;
    readonly FrontCoverButton _frontCoverButton;
    Tween? _sequenceContent;

    /// <summary>What a page that has been read leads to.</summary>
    Action? _onCompleteTextAnimation;

    /// <param name="top">How far the sheet reaches above its middle.</param>
    /// <param name="bottom">And below.</param>
    /// <param name="head">Room for a title.</param>
    /// <param name="pitch">From one ruled line to the next.</param>
    protected TextDialogBase(FrontCoverButton frontCoverButton, float top, float bottom, float head, float width = 600, float letter = 30,
        float pitch = 46)
    {
        IsCover = true;
        (_frontCoverButton, _top) = (frontCoverButton, top);
        Panel = Add(new Node { Name = "Panel", Size = new(width, top + bottom), Pivot = new(0.5f), Anchor = new(0.5f) });
        Panel.Add(new Panel()).Fill();
        Panel.Add(new Drawn((sketch, _) =>
        {
            for (int i = 1; i <= Rows; i++)
                sketch.Line(30, head + i * pitch, i == Rows ? width - 80 : width - 30, head + i * pitch, Palette.Sky, 3);
        })).Fill();
        _contentText = Panel.Add(new Label("", new(letter) { VAlign = VAlign.Top, LineHeight = pitch / letter, IsRuled = true })
        {
            IsRich = true, Bounds = new(32, head, width - 24, head + Rows * pitch),
        });
        // It bobs as high as the last line's rule, and no higher: a long line ends above it.
        _triangle = Panel.Add(new NextArrow(width - 40, head + Rows * pitch + 24) { IsActive = false });
    }

    protected Node Panel { get; }

    /// <summary>Whether it stands in the upper half of the screen.</summary>
    public bool IsAbove => Panel.Bounds.MidY < Height / 2;

    Vector2 IOverBoard.Low => new(0, IsActive && !IsAbove ? Height - Panel.Bounds.Top : 0);
    Vector2 IOverBoard.High => new(0, IsActive && IsAbove ? Panel.Bounds.Bottom : 0);
    bool IOverBoard.IsText => true;

    protected override void Pose(float shown, float place) => Settle(Panel, shown, place, 0.86f, -2);

    /// <summary>Chooses how the next single message ends.</summary>
    /// <param name="action">What follows.</param>
    /// <param name="isClose">The window closes first; otherwise it stays for the next message.</param>
    /// <param name="isAuto">It waits for a while instead of for a tap.</param>
    public void SetDialogType(Action? action, bool isClose, bool isAuto, float delay)
    {
        void Leave()
        {
            if (isClose)
            {
                SetCloseAction(GoOn);
                CloseDialog();
            }
            else
            {
                GoOn();
            }
        }
        void GoOn()
        {
            _frontCoverButton.Hide();
            action?.Invoke();
        }
        _onCompleteTextAnimation = isAuto ? () => Linger(delay, Leave) : Leave;
        SetOpenAction(() => Reveal(isAuto));
    }

    /// <summary>Takes the text of the next page, which appears when the window has opened.</summary>
    public void SetContent(string text)
    {
        StopReveal();
        _contentText.Text = text;
        _contentText.VisibleLetters = 0;
        _triangle.IsActive = false;
    }

    public void SetPanelPosY(TextDialogPosYType type)
    {
        float y = type switch
        {
            TextDialogPosYType.Default_Tilemap or TextDialogPosYType.Type3 => -358,
            TextDialogPosYType.Type1 => -300,
            TextDialogPosYType.Type2 => -80,
            TextDialogPosYType.Type4 => -250,
            _ => -188,
        };
        Panel.Position = new(0, -y + Panel.Height / 2 - _top);
    }

    /// <summary>Shows a page that has been written for a while, or until the player taps.</summary>
    void Linger(float delay, Action next)
    {
        Routine? pause = null;
        _frontCoverButton.Show(GoOn);
        pause = After(delay, GoOn);

        void GoOn()
        {
            pause?.Stop();
            _frontCoverButton.Hide();
            next();
        }
    }

    /// <summary>How long a text is read, at some 25 Latin letters or 12 others in a second.</summary>
    public static float ReadingTime(string text) => MathF.Max(1, text.Sum(static letter => letter < 0x1100 ? 0.04f : 0.08f));

    /// <summary>Shows pages one after the other. The window stays open; the caller closes it.</summary>
    /// <param name="patience">After which share of its <see cref="ReadingTime"/> a page turns by itself; such a page is shown at once, not letter by
    /// letter. 0 waits for a tap.</param>
    public void StartEventConversation(IReadOnlyList<string> context, Action? action = null, Func<string, float>? patience = null)
    {
        int page = 0;
        float time = 0;
        if (context.Count == 0)
        {
            action?.Invoke();
            return;
        }
        SetPage();
        SetOpenAction(Write);
        OpenDialog();

        void SetPage()
        {
            time = ReadingTime(context[page]) * (patience?.Invoke(context[page]) ?? 0);
            _onCompleteTextAnimation = time > 0 ? () => Linger(time, Next) : Next;
            SetContent(context[page]);
            OnPage(page);
        }
        void Write()
        {
            Reveal(isAuto: time > 0);
            if (time > 0)
                _sequenceContent?.Kill();
        }
        void Next()
        {
            if (++page < context.Count)
            {
                SetPage();
                Write();
                return;
            }
            _frontCoverButton.Hide();
            action?.Invoke();
        }
    }

    /// <summary>Another page of a conversation is there, still without its letters.</summary>
    protected virtual void OnPage(int page) { }

    /// <summary>Writes the page letter by letter.</summary>
    void Reveal(bool isAuto)
    {
        var sound = Director.I.Sound;
        StopReveal();
        sound.PlaySe(SeDefine.TextAnimation, isLoop: true);
        SetBackkeyAction(null);
        // Whoever plays fights at double speed does not read twice as fast.
        _sequenceContent = Tween.Reveal(_contentText, _contentText.Text.Length * DisplayOneCharacterTime).Unscaled().OnKill(() =>
        {
            sound.StopSe(SeDefine.TextAnimation);
            if (_sequenceContent is null) // StopReveal: another text takes its place
                return;
            if (isAuto)
            {
                _frontCoverButton.Hide();
                _onCompleteTextAnimation?.Invoke();
                return;
            }
            _triangle.IsActive = true;
            _frontCoverButton.Show(TurnPage);
            SetBackkeyAction(TurnPage);
        });
        _frontCoverButton.Show(() => _sequenceContent?.Kill());
    }

    /// <summary>Stops writing the present text without running what would follow it.</summary>
    void StopReveal()
    {
        var running = _sequenceContent;
        _sequenceContent = null;
        running?.Kill();
    }

    /// <summary>Turns the page, whether all of it is written or not.</summary>
    protected void SkipPage()
    {
        _sequenceContent?.Kill();
        _frontCoverButton.Confirm();
    }

    /// <summary>Goes on after a page that has been read. The tap is given up first, so that a second one does not skip the next page.</summary>
    void TurnPage()
    {
        _frontCoverButton.Show(null);
        SetBackkeyAction(null);
        _onCompleteTextAnimation?.Invoke();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (!Director.IsNull)
            Director.I.Sound.StopSe(SeDefine.TextAnimation);
    }
}

/// <summary>The usual message, with a title on tape.</summary>
public sealed class TextDialogDefault(FrontCoverButton frontCoverButton) : TextDialogBase(frontCoverButton, 100, 116, 48)
{
    TitleTape? _titleText;

    public void SetTitle(string text)
    {
        _titleText?.Destroy();
        _titleText = text == "" ? null : Panel.Add(new TitleTape(300, 4, text, size: 34, minWidth: 240, room: 400));
    }
}

/// <summary>What is told under the picture of a place.</summary>
public sealed class TextDialogTilemap(FrontCoverButton frontCoverButton) : TextDialogBase(frontCoverButton, 92, 92, 18);
