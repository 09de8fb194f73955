using Q8206.World.Sugoroku.Util;
using TextPosY = Q8206.World.Sugoroku.Util.TextDialogBase.TextDialogPosYType;

namespace Q8206.World.Sugoroku.UI;

/// <summary>
/// The dialogs of the board, which all stand ready: those that many squares share, and in front of the board whatever a family of squares
/// has of its own. Each operation ends when the player has read or answered, and the dialog has opened or closed.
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
    public Task OpenTextDialog(string title, string context, bool isClose = true, bool isAuto = false, float? delay = null,
        TextPosY type = TextPosY.Default)
    {
        TextDialogDefault.SetTitle(title);
        return Open(TextDialogDefault, context, isClose, isAuto, delay, type);
    }

    /// <summary>The same without a title, as it stands under the picture of a place.</summary>
    public Task OpenTextDialogTilemap(string context, bool isClose = true, bool isAuto = false, float? delay = null,
        TextPosY type = TextPosY.Default_Tilemap) =>
        Open(TextDialogTilemap, context, isClose, isAuto, delay, type);

    static async Task Open(TextDialogBase dialog, string context, bool isClose, bool isAuto, float? delay, TextPosY type)
    {
        dialog.SetPanelPosY(type);
        await dialog.Read([context], text => isAuto ? new(delay ?? MathF.Max(LeastDelay, TextDialogBase.ReadingTime(text))) : null);
        if (isClose)
            await dialog.Close();
    }

    public Task CloseTextDialog() => TextDialogDefault.Close();
    public Task CloseTextDialogTilemap() => TextDialogTilemap.Close();

    /// <summary>Several pages. The window stays open afterwards. What the company has heard before goes on by itself.</summary>
    /// <param name="remark">Said instead to whoever knows all of it. It waits for nobody.</param>
    public Task TextEventConversationsTilemap(IReadOnlyList<string> context, string remark = "", TextPosY type = TextPosY.Default_Tilemap)
    {
        TextDialogTilemap.SetPanelPosY(type);
        return remark != "" && context.All(_heard.Knows)
            ? TextDialogTilemap.Read([remark], static text => new(TextDialogBase.ReadingTime(text), IsAtOnce: true))
            : Tell(TextDialogTilemap, context);
    }

    /// <summary>A message under a title, which closes. What the company has heard before goes on by itself.</summary>
    /// <param name="isKnown">The player has just read it elsewhere.</param>
    public async Task TellUnderTitle(string title, string text, bool isKnown = false)
    {
        TextDialogDefault.SetTitle(title);
        TextDialogDefault.SetPanelPosY(TextPosY.Default);
        if (isKnown)
            _heard.Remember([text]);
        await Tell(TextDialogDefault, [text]);
        await CloseTextDialog();
    }

    async Task Tell(TextDialogBase dialog, IReadOnlyList<string> pages)
    {
        await dialog.Read(pages, text => _heard.Knows(text) ? new(TextDialogBase.ReadingTime(text) * Recognition, IsAtOnce: true) : null);
        _heard.Remember(pages);
    }

    /// <summary>Lets the player choose a way; see <see cref="ArrowDialog.SetChoicesButton"/>.</summary>
    public async Task<Direction4> OpenArrowDialog(IReadOnlyList<ForkInfo> forkList, Func<SKRect, float> hidden)
    {
        var choice = ArrowDialog.SetChoicesButton(forkList, hidden);
        ArrowDialog.OpenDialog();
        var way = await choice;
        await ArrowDialog.Close();
        return way;
    }

    /// <summary>Asks something; see <see cref="ConfirmDialog.Ask"/>.</summary>
    /// <param name="isClose">Otherwise it is still open when the answer comes, to be closed together with something else.</param>
    public async Task<T?> OpenConfirmDialog<T>(string title, string context, IReadOnlyList<Answer<T>> answers, bool isClose = true,
        bool needBackCover = true, ConfirmDialog.ConfirmDialogPosYType type = ConfirmDialog.ConfirmDialogPosYType.Default, string? closeText = null,
        Rgba? backCoverColor = null)
    {
        ConfirmDialog.SetTitle(title);
        ConfirmDialog.SetContent(context);
        var answer = ConfirmDialog.Ask(answers, needBackCover, closeText, backCoverColor);
        ConfirmDialog.SetPanelPosY(type);
        var chosen = await answer;
        if (isClose)
            await CloseConfirmDialog();
        return chosen;
    }

    public Task CloseConfirmDialog() => ConfirmDialog.Close();

    /// <summary>Opens the picture of a place, when that is there.</summary>
    public async Task OpenTilemapDialog(SquareKind kind)
    {
        await TilemapDialog.SetEventImage(kind);
        await TilemapDialog.Open();
    }

    public Task CloseTilemapDialog() => TilemapDialog.Close();

    /// <summary>Announces what the team has got. The dark behind a wheel or a chest stays until the player has seen it.</summary>
    /// <param name="isClose">Otherwise it is still open then, to be closed together with something else.</param>
    public async Task OpenGetDialog(Got got, Picture? icon, bool isClose = true)
    {
        SetBackCover(true);
        await GetDialog.Show(got, icon);
        SetBackCover(false);
        if (isClose)
            await CloseGetDialog();
    }

    public Task CloseGetDialog() => GetDialog.Close();

    /// <summary>Darkens the board behind the dialogs. While it lifts, the board can be touched already.</summary>
    public void SetBackCover(bool isEnabled)
    {
        Tween.Kill(_backCover);
        _backCover.IsActive = true;
        _backCover.LetsTouchesThrough = !isEnabled;
        Tween.Fade(_backCover, isEnabled ? 1 : 0, CoverTime).Unscaled().OnComplete(() => _backCover.IsActive = isEnabled);
    }
}
