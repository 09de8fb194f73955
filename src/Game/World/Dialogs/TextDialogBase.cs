using Q8206.World.Sugoroku.UI;

namespace Q8206.World.Sugoroku.Util;

/// <summary>
/// The message window of a trip. Letters appear one by one; a first tap shows the whole page, a second one turns it.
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
    CancellationTokenSource _reading = new();
    Tween? _writing;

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

    /// <summary>How long a text is read, at some 25 Latin letters or 12 others in a second.</summary>
    public static float ReadingTime(string text) => MathF.Max(1, text.Sum(static letter => letter < 0x1100 ? 0.04f : 0.08f));

    /// <summary>
    /// Opens it and shows pages one after the other. It stays open; the caller closes it. Another text takes the place of one that is still being
    /// read: whoever waits for that is cancelled.
    /// </summary>
    /// <param name="turning">How a page turns by itself; null for one that waits for a tap.</param>
    public async Task Read(IReadOnlyList<string> pages, Func<string, Turning?>? turning = null)
    {
        if (pages is [])
            return;
        _reading.Cancel();
        _writing?.Kill();
        var replaced = (_reading = new()).Token;
        foreach (var (i, page) in pages.Index())
        {
            (_contentText.Text, _contentText.VisibleLetters, _triangle.IsActive) = (page, 0, false);
            OnPage(i);
            if (i == 0)
                await Open().WaitAsync(replaced);
            var how = turning?.Invoke(page);
            if (how is { IsAtOnce: true })
                _contentText.VisibleLetters = int.MaxValue;
            else
                await Write().WaitAsync(replaced);
            await Turn(how?.After).WaitAsync(replaced);
            _frontCoverButton.Show(null); // a second tap does not skip the next page
            SetBackkeyAction(null);
        }
        _frontCoverButton.Hide();
    }

    /// <summary>Another page is there, still without its letters.</summary>
    protected virtual void OnPage(int page) { }

    /// <summary>Writes the page letter by letter. A tap shows all of it.</summary>
    async Task Write()
    {
        var sound = Director.I.Sound;
        sound.PlaySe(SeDefine.TextAnimation, isLoop: true);
        // Whoever plays fights at double speed does not read twice as fast.
        _writing = Tween.Reveal(_contentText, _contentText.Text.Length * DisplayOneCharacterTime).Unscaled();
        _frontCoverButton.Show(_writing.Kill);
        try
        {
            await _writing.End;
        }
        finally
        {
            sound.StopSe(SeDefine.TextAnimation);
        }
    }

    /// <summary>Leaves the page there until the player taps, or for a while.</summary>
    Task Turn(float? after)
    {
        _triangle.IsActive = after is null;
        return this.Await(turn =>
        {
            _frontCoverButton.Show(turn);
            if (after is { } seconds)
                After(seconds, turn);
            else
                SetBackkeyAction(turn);
        });
    }

    /// <summary>Turns the page, whether all of it is written or not.</summary>
    protected void SkipPage()
    {
        _writing?.Kill();
        _frontCoverButton.Confirm();
    }
}

/// <summary>How a page turns by itself.</summary>
/// <param name="After">So many seconds after it has been written.</param>
/// <param name="IsAtOnce">All of it is there at once.</param>
public readonly record struct Turning(float After, bool IsAtOnce = false);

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
