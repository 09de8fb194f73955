using Q8206.World.Sugoroku.Util;
using TextPosY = Q8206.World.Sugoroku.Util.TextDialogBase.TextDialogPosYType;

namespace Q8206.World.Sugoroku.UI;

/// <summary>
/// The dialogs of the board, which all stand ready: those that many squares share, and in front of the board whatever a family of squares
/// has of its own. An action given to an operation runs when the dialog has opened or closed.
/// </summary>
public sealed class DialogManager : Node
{
    /// <summary>A message that closes by itself can be seen for so long, however short it is.</summary>
    const float LeastDelay = 1.5f;

    /// <summary>A text that the company has heard before stays for this part of the usual reading time.</summary>
    const float Recognition = 0.5f;

    /// <summary>As long as dialogs take to come and go.</summary>
    const float CoverTime = 0.15f;

    readonly Node _dialogObj, _backCover;
    readonly FrontCoverButton _frontCoverButton = new();
    readonly Hearsay _heard = new();

    public DialogManager(ArrowDialog arrowDialog, TilemapDialog tilemapDialog)
    {
        Name = "Dialogs";
        Fill();
        _dialogObj = Add(new Node { Name = "All" });
        _dialogObj.Fill();
        ArrowDialog = _dialogObj.Add(arrowDialog);
        TilemapDialog = _dialogObj.Add(tilemapDialog);
        _backCover = _dialogObj.Add(new Veil(.5f) { IsActive = false, Opacity = 0 });
        TextDialogDefault = _dialogObj.Add(new TextDialogDefault(_frontCoverButton));
        TextDialogTilemap = _dialogObj.Add(new TextDialogTilemap(_frontCoverButton));
        ConfirmDialog = _dialogObj.Add(new ConfirmDialog());
        GetDialog = _dialogObj.Add(new GetDialog(_frontCoverButton));
        _dialogObj.Add(_frontCoverButton);
    }

    public TextDialogDefault TextDialogDefault { get; }
    public TextDialogTilemap TextDialogTilemap { get; }
    public ConfirmDialog ConfirmDialog { get; }
    public ArrowDialog ArrowDialog { get; }
    public TilemapDialog TilemapDialog { get; }
    public GetDialog GetDialog { get; }

    /// <summary>Takes in a dialog that only one family of squares has. It lies below those that all share.</summary>
    public T Enter<T>(T dialog) where T : SugorokuDialogBase
    {
        _dialogObj.Insert(dialog, TextDialogDefault.Order);
        return dialog;
    }

    /// <summary>A message under a title. Unless told otherwise the player's tap closes it.</summary>
    /// <param name="isClose">Otherwise it stays open, for the next one or until it is closed.</param>
    /// <param name="isAuto">It goes on by itself, after a delay: unless told otherwise when it has been read.</param>
    public void OpenTextDialog(string title, string context, Action? action = null, bool isClose = true, bool isAuto = false, float? delay = null,
        TextPosY type = TextPosY.Default)
    {
        TextDialogDefault.SetTitle(title);
        Open(TextDialogDefault, context, action, isClose, isAuto, delay, type);
    }

    /// <summary>The same without a title, as it stands under the picture of a place.</summary>
    public void OpenTextDialogTilemap(string context, Action? action = null, bool isClose = true, bool isAuto = false, float? delay = null,
        TextPosY type = TextPosY.Default_Tilemap) =>
        Open(TextDialogTilemap, context, action, isClose, isAuto, delay, type);

    static void Open(TextDialogBase dialog, string context, Action? action, bool isClose, bool isAuto, float? delay, TextPosY type)
    {
        dialog.SetDialogType(action, isClose, isAuto, delay ?? MathF.Max(LeastDelay, TextDialogBase.ReadingTime(context)));
        dialog.SetContent(context);
        dialog.SetPanelPosY(type);
        dialog.OpenDialog();
    }

    public void CloseTextDialog(Action? action = null) => Close(TextDialogDefault, action);
    public void CloseTextDialogTilemap(Action? action = null) => Close(TextDialogTilemap, action);

    /// <summary>Several pages. The window stays open afterwards. What the company has heard before goes on by itself.</summary>
    /// <param name="remark">Said instead to whoever knows all of it. It waits for nobody.</param>
    public void TextEventConversationsTilemap(IReadOnlyList<string> context, Action? action = null, string remark = "",
        TextPosY type = TextPosY.Default_Tilemap)
    {
        TextDialogTilemap.SetPanelPosY(type);
        if (remark != "" && context.All(_heard.Knows))
            TextDialogTilemap.StartEventConversation([remark], action, static _ => 1);
        else
            Tell(TextDialogTilemap, context, action);
    }

    /// <summary>A message under a title, which closes. What the company has heard before goes on by itself.</summary>
    /// <param name="isKnown">The player has just read it elsewhere.</param>
    public void TellUnderTitle(string title, string text, Action? action = null, bool isKnown = false)
    {
        TextDialogDefault.SetTitle(title);
        TextDialogDefault.SetPanelPosY(TextPosY.Default);
        if (isKnown)
            _heard.Remember([text]);
        Tell(TextDialogDefault, [text], () => CloseTextDialog(action));
    }

    void Tell(TextDialogBase dialog, IReadOnlyList<string> pages, Action? action) => dialog.StartEventConversation(pages, () =>
    {
        _heard.Remember(pages);
        action?.Invoke();
    }, text => _heard.Knows(text) ? Recognition : 0);

    /// <summary>Lets the player choose a way; see <see cref="ArrowDialog.SetChoicesButton"/>.</summary>
    public void OpenArrowDialog(IReadOnlyList<ForkInfo> forkList, Func<SKRect, float> hidden, Action<Direction4> action)
    {
        ArrowDialog.SetChoicesButton(forkList, hidden, action);
        ArrowDialog.OpenDialog();
    }

    /// <summary>Asks something; see <see cref="ConfirmDialog.SetButtonInfo"/>.</summary>
    public void OpenConfirmDialog(string title, string context, IReadOnlyList<Answer> answers, bool needBackCover = true, Action? onClose = null,
        ConfirmDialog.ConfirmDialogPosYType type = ConfirmDialog.ConfirmDialogPosYType.Default, Action? onCloseImmediately = null,
        string closeText = "", Rgba? backCoverColor = null)
    {
        ConfirmDialog.SetTitle(title);
        ConfirmDialog.SetContent(context);
        ConfirmDialog.SetButtonInfo(answers, needBackCover, onClose, onCloseImmediately, closeText, backCoverColor);
        ConfirmDialog.SetPanelPosY(type);
        ConfirmDialog.OpenDialog();
    }

    public void CloseConfirmDialog(Action? action = null) => Close(ConfirmDialog, action);

    /// <summary>Opens the picture of a place, when that is there.</summary>
    public async Task OpenTilemapDialog(SquareKind kind)
    {
        await TilemapDialog.SetEventImage(kind);
        await this.Await(end =>
        {
            TilemapDialog.SetOpenAction(end);
            TilemapDialog.OpenDialog();
        });
    }

    public void CloseTilemapDialog(Action? action = null) => Close(TilemapDialog, action);

    /// <summary>Announces what the team has got. The dark behind a wheel or a chest stays until the player has seen it.</summary>
    /// <param name="actionCloseImmediately">Runs at the player's tap, <paramref name="action"/> when the dialog has closed.</param>
    public void OpenGetDialog(Got got, Picture? icon, Action? action = null, Action? actionCloseImmediately = null)
    {
        GetDialog.Init(got, icon);
        GetDialog.SetCloseAction(action);
        GetDialog.SetCloseActionImmediately(() =>
        {
            SetBackCover(false);
            actionCloseImmediately?.Invoke();
        });
        SetBackCover(true);
        GetDialog.OpenDialog();
    }

    static void Close(SugorokuDialogBase dialog, Action? action)
    {
        dialog.SetCloseAction(action);
        dialog.CloseDialog();
    }

    /// <summary>Darkens the board behind the dialogs. While it lifts, the board can be touched already.</summary>
    public void SetBackCover(bool isEnabled)
    {
        Tween.Kill(_backCover);
        _backCover.IsActive = true;
        _backCover.LetsTouchesThrough = !isEnabled;
        Tween.Fade(_backCover, isEnabled ? 1 : 0, CoverTime).Unscaled().OnComplete(() => _backCover.IsActive = isEnabled);
    }
}
