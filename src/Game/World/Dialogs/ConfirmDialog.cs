namespace Q8206.World.Sugoroku.Util;

/// <summary>An answer to a question: a word or an icon, perhaps a line below, and what it means.</summary>
/// <param name="Film">Has to be seen first. Without the whole film the question stays open.</param>
/// <param name="Image">An icon before the word, or in its place; before a film, unless told otherwise, a sign of that.</param>
/// <param name="IsPlain">It looks like any button, although the last answer usually looks like the recommended one.</param>
/// <param name="IsAdvised">It looks like the recommended answer, although that is usually the last one.</param>
/// <param name="IsCostly">See <see cref="ButtonBase.IsCostly"/>.</param>
public sealed record Answer<T>(string Text, T Value, string Description = "", AdVideo? Film = null, string? Image = null, bool IsPlain = false,
    bool IsAdvised = false, bool IsCostly = false)
{
    public string? Image { get; init; } = Image ?? (Film is null ? null : Director.I.Common.IsSkipVideo ? "skip-ticket" : "video");
}

/// <summary>Asks the player something: a title, a text, up to two answers, perhaps a button that closes it.</summary>
public class ConfirmDialog : SugorokuDialogBase
{
    public enum ConfirmDialogPosYType { Default, Type1 }

    /// <summary>The middle of the question lies so far below the sheet's upper edge.</summary>
    const float Top = 160, Plain = 314, Described = 346;

    /// <summary>At least so much stays free below the sheet.</summary>
    const float Margin = 24;

    /// <summary>What a close button with words needs below the answers.</summary>
    const float Closing = 104;

    static readonly Rgba DefaultBackCoverColor = new(0, 0, 0, 128);

    readonly Drawn _backCover;
    readonly Node _panel, _answers;
    readonly Label _contentText;
    TitleTape? _titleText;

    public ConfirmDialog()
    {
        (IsSound, IsCover) = (true, true);
        _backCover = Add(new Drawn(static (sketch, box) => sketch.Box(box, 0, SKColors.White)) { Name = "BackCover", BlocksTouches = true });
        _backCover.Fill();
        _panel = Add(new Node { Name = "Panel", Size = new(600, Plain), Anchor = new(0.5f), BlocksTouches = true });
        _panel.Add(new Panel()).Fill();
        _contentText = _panel.Add(
            new Label("", new(29) { Align = Align.Centre, LineHeight = 1.4f }) { IsRich = true, Bounds = new(32, 46, 568, 186) });
        _answers = _panel.Add(new Node { Name = "Answers" });
        _answers.Fill();
    }

    protected override void Pose(float shown, float place)
    {
        _backCover.Opacity = shown;
        _panel.Pivot = new(0.5f);
        Settle(_panel, shown, place, 0.86f, -2);
    }

    public void SetTitle(string text)
    {
        _titleText?.Destroy();
        _titleText = _panel.Add(new TitleTape(300, 4, text, size: 34, minWidth: 240, room: 400));
        _answers.ToFront();
    }

    public void SetContent(string text) => _contentText.Text = text;

    /// <summary>Opens it, and ends with the player's answer. It is still open then.</summary>
    /// <param name="closeText">What a button says that closes it without an answer; "" is a cross in the corner. Without this there is none.</param>
    public Task<T?> Ask<T>(IReadOnlyList<Answer<T>> answers, bool needBackCover = true, string? closeText = null, Rgba? backCoverColor = null)
    {
        _backCover.IsActive = needBackCover;
        _backCover.Colour = backCoverColor ?? DefaultBackCoverColor;
        _answers.DestroyChildren();
        _panel.Height = answers.Any(static answer => answer.Description != "") ? Described : Plain;
        return this.Await<T?>(choose =>
        {
            foreach (var (i, answer) in answers.Index())
                AddAnswer(i, answer, choose);
            if (closeText != null)
                AddCloseButton(closeText, () => choose(default));
            OpenDialog();
        });
    }

    void AddAnswer<T>(int place, Answer<T> answer, Action<T?> choose)
    {
        var box = SKRect.Create(28 + place * 288, 200, 256, 88);
        CommonButton button = answer.IsPlain ? new LabelButton(answer.Text)
            : answer.Image != null ? new NoteButton(answer.Text)
            : place == 0 && !answer.IsAdvised ? new LabelButton(answer.Text)
            : new StampButton(answer.Text);
        button.Name = answer.Value is bool isYes ? isYes ? "Yes" : "No" : $"{answer.Value}";
        button.Bounds = box;
        button.IsCostly = answer.IsCostly;
        button.BackImage.Icon = answer.Image;
        button.SetClick(Choose);
        _answers.Add(button);
        if (answer.Description != "")
            _answers.Write(answer.Description, new SKRect(box.Left - 10, box.Bottom + 4, box.Right + 10, box.Bottom + 40),
                new(22) { Colour = Palette.Char, Align = Align.Centre, Wraps = false });

        async Task Choose()
        {
            if (answer.Film is not { } film || await Director.I.Ad.PlayVideo(film).WaitAsync(Gone))
                choose(answer.Value);
        }
    }

    void AddCloseButton(string text, Action close)
    {
        CommonButton button = new CloseButton(586, 8);
        if (text != "")
        {
            button = new LabelButton(text) { Bounds = SKRect.Create(172, _panel.Height - 6, 256, 88) };
            button.SetSE(SeDefine.ButtonCancel);
            _panel.Height += Closing;
        }
        button.SetClick(close);
        _answers.Add(button);
    }

    public void SetPanelPosY(ConfirmDialogPosYType type)
    {
        _panel.Pivot = new(0.5f);
        float usual = (type == ConfirmDialogPosYType.Type1 ? 358 : 276) + _panel.Height / 2 - Top;
        _panel.Position = new(0, MathF.Min(usual, (Canvas.LeastHeight - _panel.Height) / 2 - Margin));
    }
}
