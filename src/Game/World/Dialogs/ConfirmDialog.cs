namespace Q8206.World.Sugoroku.Util;

/// <summary>An answer to a question: a word or an icon, perhaps a line below, and what it leads to. It does not close the dialog by itself.</summary>
/// <param name="Image">An icon before the word, or in its place.</param>
/// <param name="IsPlain">It looks like any button, although the last answer usually looks like the recommended one.</param>
/// <param name="IsAdvised">It looks like the recommended answer, although that is usually the last one.</param>
/// <param name="IsCostly">See <see cref="ButtonBase.IsCostly"/>.</param>
public sealed record Answer(string Text = "", Action? Act = null, string Description = "", string? Image = null, bool IsPlain = false,
    bool IsAdvised = false, bool IsCostly = false);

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

    /// <param name="onClose">Runs when it has closed, in whatever way. There is a close button only with this or the next.</param>
    /// <param name="onCloseImmediately">Runs when the player touches the close button.</param>
    /// <param name="closeText">What the close button says; otherwise it is a cross in the corner.</param>
    public void SetButtonInfo(IReadOnlyList<Answer> answers, bool needBackCover = true, Action? onClose = null, Action? onCloseImmediately = null,
        string closeText = "", Rgba? backCoverColor = null)
    {
        _answers.DestroyChildren();
        bool describes = answers.Any(answer => answer.Description != "");
        _panel.Height = describes ? Described : Plain;
        for (int i = 0; i < answers.Count; i++)
        {
            var (answer, box) = (answers[i], SKRect.Create(28 + i * 288, 200, 256, 88));
            CommonButton button = answer.IsPlain ? new LabelButton(answer.Text)
                : answer.Image != null ? new NoteButton(answer.Text)
                : i == 0 && !answer.IsAdvised ? new LabelButton(answer.Text)
                : new StampButton(answer.Text);
            button.Bounds = box;
            button.IsCostly = answer.IsCostly;
            button.BackImage.Icon = answer.Image;
            button.SetClick(answer.Act);
            _answers.Add(button);
            if (answer.Description != "")
                _answers.Write(answer.Description, new SKRect(box.Left - 10, box.Bottom + 4, box.Right + 10, box.Bottom + 40),
                    new(22) { Colour = Palette.Char, Align = Align.Centre, Wraps = false });
        }
        SetCloseAction(onClose);
        if ((onClose ?? onCloseImmediately) != null)
            AddCloseButton(closeText, onCloseImmediately);
        _backCover.IsActive = needBackCover;
        _backCover.Colour = backCoverColor ?? DefaultBackCoverColor;
    }

    void AddCloseButton(string text, Action? onTouch)
    {
        CommonButton button = new CloseButton(586, 8);
        if (text != "")
        {
            button = new LabelButton(text) { Bounds = SKRect.Create(172, _panel.Height - 6, 256, 88) };
            button.SetSE(SeDefine.ButtonCancel);
            _panel.Height += Closing;
        }
        button.SetClick(() =>
        {
            CloseDialog();
            onTouch?.Invoke();
        });
        _answers.Add(button);
    }

    public void SetPanelPosY(ConfirmDialogPosYType type)
    {
        _panel.Pivot = new(0.5f);
        float usual = (type == ConfirmDialogPosYType.Type1 ? 358 : 276) + _panel.Height / 2 - Top;
        _panel.Position = new(0, MathF.Min(usual, (Canvas.LeastHeight - _panel.Height) / 2 - Margin));
    }
}
