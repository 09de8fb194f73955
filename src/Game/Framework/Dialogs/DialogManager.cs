using R3;

namespace Q8206.Util;

/// <summary>
/// Makes the messages that any screen may need, on a normal layer or, for errors, on one above everything; keeps the loading
/// overlay. A change of scene destroys what is open, and cancels whoever awaits it.
/// </summary>
public sealed class DialogManager
{
    /// <summary>What an observable message answers.</summary>
    public const int NoButtonId = -1, FullScreenButtonId = 0, CloseButtonId = 1, LeftButtonId = 2, RightButtonId = 3;

    /// <summary>How much lower a message is placed when it opens over another one.</summary>
    const float Below = 70;

    readonly Node _loadingDialog;
    readonly WebViewManager _webViews;
    readonly List<DialogBase> _dialogList = [];

    /// <summary>Normal dialogs; scenes may put their own here to lie above everything in the scene.</summary>
    public Node DialogRoot { get; }
    public Node ErrorDialogRoot { get; }

    public Dusk Dusk { get; } = new();

    /// <summary>While a flow of several requests holds the overlay, the single requests neither show nor hide it.</summary>
    public bool IsLoadingManual { get; set; }

    public DialogManager(Node dialogRoot, Node errorDialogRoot, Node loadingDialog)
    {
        (DialogRoot, ErrorDialogRoot, _loadingDialog) = (dialogRoot, errorDialogRoot, loadingDialog);
        _webViews = new(dialogRoot, AddDialogList, RemoveDialogList);
        HideLoading();
    }

    /// <summary>
    /// One button where only one text is given, the close button where none is. Whoever goes on after the message awaits its
    /// <see cref="PopUp.Closed"/>, after a question whether it is <see cref="CommonManagerDialog.Confirmed"/>.
    /// </summary>
    public CommonManagerDialog OpenDialog(string? title, string body, string? leftText = null, string? rightText = null, bool isError = false,
        bool isClose = true) =>
        leftText is null ? OpenCloseButtonDialog(title, body, isError, isClose)
        : rightText is null ? OpenOneButtonDialog(title, body, leftText, isError, isClose)
        : OpenTwoButtonDialog(title, body, leftText, rightText, isError, isClose);

    public CommonManagerDialog OpenTwoButtonDialog(string? title, string body, string leftText, string rightText, bool isError = false,
        bool isClose = true, Node? picture = null)
    {
        var dialog = CreateDialog(title, body, isError, picture);
        dialog.Offer(dialog.LeftButton, leftText, isClose);
        dialog.LeftButton.SetSE(SeDefine.ButtonCancel);
        dialog.Offer(dialog.RightButton, rightText, isClose);
        return Open(dialog, hasClose: false);
    }

    public CommonManagerDialog OpenOneButtonDialog(string? title, string body, string buttonText, bool isError = false, bool isClose = true)
    {
        var dialog = CreateDialog(title, body, isError);
        dialog.LeftButton.IsActive = false;
        dialog.Offer(dialog.RightButton, buttonText, isClose);
        return Open(dialog, hasClose: false);
    }

    /// <param name="isClose">Without a button to close it, code, the back key or a change of scene ends it.</param>
    public CommonManagerDialog OpenCloseButtonDialog(string? title, string body, bool isError = false, bool isClose = true)
    {
        var dialog = CreateDialog(title, body, isError);
        dialog.SetActiveTwoButton(false);
        return Open(dialog, isClose);
    }

    /// <summary>Tells why something cannot be done, with the sound of a refusal.</summary>
    public void Refuse(string? title, string why)
    {
        Director.I.Sound.PlaySe(SeDefine.ButtonDisable);
        OpenDialog(title, why);
    }

    /// <summary>Whether the player says yes, when the question has closed. Closing it in any other way is a no.</summary>
    /// <param name="who">The node that waits. If it is destroyed, the task is cancelled.</param>
    /// <param name="picture">A picture above the question.</param>
    /// <param name="yes">The sound of the Yes button.</param>
    public Task<bool> Ask(Node who, string title, string question, string no, Node? picture = null, SeDefine yes = SeDefine.ButtonOK)
    {
        var dialog = OpenTwoButtonDialog(title, question, no, ScriptLocalization.Common.Button_Yes, picture: picture);
        dialog.RightButton.IsCostly = true;
        dialog.RightButton.SetSE(yes);
        return dialog.Confirmed().WaitAsync(who.Gone);
    }

    static CommonManagerDialog Open(CommonManagerDialog dialog, bool hasClose)
    {
        dialog.SetActiveCloseButtonRoot(hasClose);
        dialog.OpenDialog();
        return dialog;
    }

    CommonManagerDialog CreateDialog(string? title, string body, bool isError, Node? picture = null)
    {
        CommonManagerDialog dialog = null!;
        dialog = new CommonManagerDialog(title ?? "", body, picture, () =>
        {
            RemoveDialogList(dialog);
            dialog.Destroy();
        });
        (isError ? ErrorDialogRoot : DialogRoot).Add(dialog);
        // Every other message stands lower, so that the one below can be seen. Messages that have just closed do not count.
        if (_dialogList.Count(static other => other is CommonManagerDialog { IsActive: true }) % 2 == 1)
            dialog.Card.Y += Below;
        AddDialogList(dialog);
        return dialog;
    }

    /// <summary>
    /// Opens when somebody subscribes, and tells every subscriber, also later ones, which button has closed it. The answer is
    /// <see cref="NoButtonId"/> if the back key or a change of scene closed it; in the latter case <see cref="Node.IsGone"/> of the caller's screen
    /// is true by then.
    /// </summary>
    public Observable<int> OpenDialogObservable(string? title, string body, string? leftText, string? rightText, bool isError = false)
    {
        ReplaySubject<int>? answer = null;
        return Observable.Create<int>(observer =>
        {
            if (answer is null)
            {
                answer = new();
                Ask(title, body, leftText, rightText, isError, answer);
            }
            return answer.Subscribe(observer);
        });
    }

    void Ask(string? title, string body, string? leftText, string? rightText, bool isError, ReplaySubject<int> answer)
    {
        int id = NoButtonId;
        var dialog = CreateDialog(title, body, isError);
        void Offer(CommonButton button, string? text, int pressed)
        {
            button.IsActive = !string.IsNullOrEmpty(text);
            button.SetText(text ?? "");
            button.SetClick(() =>
            {
                id = pressed;
                dialog.CloseDialog();
            });
        }
        Offer(dialog.LeftButton, leftText, LeftButtonId);
        Offer(dialog.RightButton, rightText, RightButtonId);
        dialog.LeftButton.SetSE(SeDefine.ButtonCancel);
        bool hasClose = string.IsNullOrEmpty(leftText) && string.IsNullOrEmpty(rightText);
        if (hasClose)
            Offer(dialog.MiddleButton, dialog.MiddleButton.Text, CloseButtonId);
        // Not at once: if a change of scene has closed it, the caller's screen is destroyed by then, too, and he can see that.
        dialog.Gone.Register(() => MainThread.Post(() =>
        {
            answer.OnNext(id);
            answer.OnCompleted();
        }));
        Open(dialog, hasClose);
    }

    /// <summary>Shows an error by its code, above everything else, and hides the loading overlay.</summary>
    public CommonManagerDialog OpenErrorDialog(int errorCode)
    {
        EndLoading();
        string? message = Localization.GetText(LocalizeSheet.ErrorMessageList, errorCode);
        if (string.IsNullOrEmpty(message))
            message = ScriptLocalization.ErrorMessageList.CommonList_1;
        string body = string.Format(ScriptLocalization.ErrorMessageList.Format_0, message,
            ScriptLocalization.ErrorMessageList.CommonList_0, errorCode);
        return OpenDialog(ScriptLocalization.ErrorMessageList.CommonList_2, body, ScriptLocalization.Common.Button_Ok, isError: true);
    }

    /// <summary>Opens a dialog that was made for one use and ends when it has closed, in whatever way.</summary>
    /// <param name="who">The node that waits. If it is destroyed, so is the dialog, and the task is cancelled.</param>
    public async Task ShowDialog(DialogBase dialog, Node who)
    {
        DialogRoot.Add(dialog);
        AddDialogList(dialog);
        try
        {
            dialog.OpenDialog();
            await dialog.Closed.WaitAsync(who.Gone);
        }
        finally
        {
            RemoveDialogList(dialog);
            dialog.Destroy();
        }
    }

    public void ShowLoading() => _loadingDialog.IsActive = true;
    public void HideLoading() => _loadingDialog.IsActive = false;

    /// <summary>Hides the loading overlay, whoever holds it.</summary>
    public void EndLoading()
    {
        IsLoadingManual = false;
        HideLoading();
    }

    public void ShowLoadingAuto()
    {
        if (!IsLoadingManual)
            ShowLoading();
    }
    public void HideLoadingAuto()
    {
        if (!IsLoadingManual)
            HideLoading();
    }
    public bool IsActiveLoadingDialog() => _loadingDialog.IsActive;

    /// <summary>Whether any message, web page or dialog made for one use is open, or about to follow another.</summary>
    public bool HasDialogs => _dialogList.Count > 0 || Dusk.IsWaiting;

    public void AddDialogList(DialogBase dialog)
    {
        _dialogList.Add(dialog);
        MovePresident();
    }

    public void RemoveDialogList(DialogBase dialog)
    {
        _dialogList.Remove(dialog);
        MovePresident();
    }

    void MovePresident()
    {
        var messages = _dialogList.OfType<CommonManagerDialog>().OrderBy(dialog => dialog.Parent == ErrorDialogRoot).ToArray();
        foreach (var message in messages)
            message.SetPresident(message == messages[^1], messages.Length > 1);
    }

    /// <summary>Destroys every dialog in the list, in whatever state it is.</summary>
    public void RemoveAllDialog()
    {
        while (_dialogList is [.., var newest])
        {
            _dialogList.RemoveAt(_dialogList.Count - 1);
            Director.I.BackKey.RemoveKeyCallback(newest);
            newest.Destroy();
        }
        _webViews.RemoveAllWebView();
    }

    /// <summary>Puts a web page in line. Its address is made new each time, so that no old copy of the page is shown.</summary>
    public void AddWebViewData(WebViewType type, string url)
    {
        const string refresh = "?refresh=";
        _webViews.AddData(type, url.Contains(refresh) ? url : $"{url}{refresh}{Time.Calendar.GetUtcNow().ToUnixTimeSeconds()}");
    }

    public void ClearWebViewData() => _webViews.ClearDataList();
    /// <inheritdoc cref="WebViewManager.OpenWebViewList"/>
    public Task OpenWebViewList() => _webViews.OpenWebViewList();
    public WebView? GetCurrentWebViewDailog() => _webViews.CurrentWebView;
}
