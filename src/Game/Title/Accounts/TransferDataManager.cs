using Q8206.Data;
using Q8206.Definition;
using Q8206.Network;
using Stage;

namespace Q8206.Util;

using Texts = ScriptLocalization.Common;

/// <summary>
/// Moves companies between devices. The giving one shows a code and is locked until the move is complete or called off; the taking one
/// keeps its own company until the other has arrived whole.
/// </summary>
public sealed class TransferDataManager : Node
{
    /// <summary>The server says that the company has gone for good: moved, or deleted.</summary>
    const int TransferComplete = 40406, Deleted = 40044;

    string _typedId = "", _typedPin = "";

    static DialogManager Dialogs => Director.I.Dialog;

    public void OpenTransferSelectDialog() => Select().Forget();
    public void OpenTransferConfirmDialog() => Send().Forget();
    public void OpenAccountLinkDialog() => Link().Forget();

    /// <summary>Goes on with a move that was under way when the game was left.</summary>
    public void Resume() => (DataStore.User.GetTransferId() is { Length: > 0 } code ? WaitForMove(code) : IssueAndWait()).Forget();

    async Task Select()
    {
        while (true)
        {
            var dialog = new TransferSelectDialog();
            await Dialogs.ShowDialog(dialog, this);
            switch (dialog.Choice)
            {
                case TransferSelectDialog.Way.Link: await Link(); break;
                case TransferSelectDialog.Way.Send when await Send(): return;
                case TransferSelectDialog.Way.Receive when await Receive(): return;
                case TransferSelectDialog.Way.None: return;
            }
        }
    }

    async Task Link()
    {
        if (!Director.I.Common.IsLogin && !await ApiLogin())
            return;
        var links = await OAuth2RestClient.GetStatus(onError: SignIn.ShowError);
        if (links.ResultData is { } known)
            await Dialogs.ShowDialog(new AccountLinkDialog(known.List), this);
    }

    static async Task<bool> ApiLogin()
    {
        var login = await AppRestClient.Login(onError: SignIn.ShowError);
        return login.IsSuccess && (Director.I.Common.IsLogin = true);
    }

    // The giving device.

    /// <summary>Answers whether the player went on.</summary>
    async Task<bool> Send()
    {
        var dialog = new TransferConfirmDialog();
        await Dialogs.ShowDialog(dialog, this);
        if (!dialog.IsOk)
            return false;
        if (Director.I.Scene.CurrentScene == SceneName.Title)
            await IssueAndWait();
        else
        {
            // The title takes it from here, since nothing may be played meanwhile.
            DataStore.User.SetAccountLock(true);
            Leaving.FadeTo(SceneName.Title);
        }
        return true;
    }

    async Task IssueAndWait()
    {
        string code;
        using (new LoadingHold())
            code = await StartTransferData();
        if (IsGone)
            return;
        if (code != "")
            await WaitForMove(code);
        else if (DataStore.User.GetAccountLock())
        {
            // Nothing has left this device, so it may be played on.
            DataStore.User.SetAccountLock(false);
            await ErrorsRead();
            Leaving.FadeTo(SceneName.Title);
        }
    }

    Task ErrorsRead()
    {
        return TaskExtension.CallbackAwait(end => Run(Watch(end))).WaitAsync(Gone);

        static IEnumerator<Wait> Watch(Action end)
        {
            yield return Wait.Until(static () => Dialogs.ErrorDialogRoot.Children.Count == 0);
            end();
        }
    }

    /// <summary>The code under which the company can be taken, once the server has the newest state of it; empty when that failed.</summary>
    internal static async Task<string> StartTransferData()
    {
        // The new code would call off the move by which the company came here.
        if (!await HasSettled())
            return "";
        if (!Director.I.Common.IsLogin && !await ApiLogin())
            return "";
        if (!(await UserRestClient.UploadSaveData(onError: SignIn.ShowError)).IsSuccess)
            return "";
        if ((await UserRestClient.CreateTransferId(onError: SignIn.ShowError)).ResultData is not { Length: > 0 } code)
            return "";
        if (!(await UserRestClient.VerifyTransferId(code, onError: SignIn.ShowError)).IsSuccess)
            return "";
        DataStore.Together(() =>
        {
            DataStore.User.SetAccountLock(true);
            DataStore.User.SetTransferId(code);
        });
        return code;
    }

    async Task WaitForMove(string code)
    {
        var end = new TaskCompletionSource();
        bool isCancelling = false;
        var dialog = new TransferWaitingDialog(Director.I.Common.UserId, code, () => Cancel().Forget());
        var closed = Dialogs.ShowDialog(dialog, this);
        await end.Task.WaitAsync(Gone);
        dialog.CloseDialog();
        await closed;
        Leaving.FadeTo(SceneName.Splash);

        async Task Cancel()
        {
            if (isCancelling)
                return;
            isCancelling = true;
            if (await ApiCancelMigration())
                end.TrySetResult();
            isCancelling = false;
        }
    }

    /// <summary>Answers whether the waiting is over. It is also over when the company has gone: then this device starts anew.</summary>
    async Task<bool> ApiCancelMigration()
    {
        var result = await UserRestClient.CancelMigration(DataStore.User.GetId(), DataStore.User.GetTransferId(), onError: static _ => { });
        if (result.IsSuccess)
        {
            DataStore.Together(static () =>
            {
                DataStore.User.DeleteTransferId();
                DataStore.User.SetAccountLock(false);
            });
            return true;
        }
        if (result.IsEnded)
            return false;
        if (result.ErrorCode is TransferComplete or Deleted)
        {
            SaveChange.StartAnew();
            await Dialogs.OpenDialog(Texts.ModelChange_15, Texts.ModelChange_21, Texts.Button_Ok).Closed(this);
            return true;
        }
        RestClient.ErrorReturnTop(null, result.ErrorCode);
        return false;
    }

    // The taking device.

    /// <summary>Answers whether that was all; else the player wants to choose again.</summary>
    async Task<bool> Receive()
    {
        while (true)
        {
            var dialog = new TransferSelectReceiveDialog();
            await Dialogs.ShowDialog(dialog, this);
            if (dialog.HasPinNumber)
            {
                var input = new TransferInputDialog(_typedId, _typedPin);
                await Dialogs.ShowDialog(input, this);
                (_typedId, _typedPin) = (input.InputId, input.InputPin);
                if (!input.IsOk)
                    continue;
                await TakeOver(input.InputId, input.InputPin);
                return true;
            }
            if (dialog.SignInCode is not { } code)
                return false;
            if (await ThisTransfer(code) is not (var id, var transferId))
                continue;
            await TakeOver(id, transferId);
            return true;
        }
    }

    /// <summary>Id and code of the company that belongs to whoever has signed in; null when the player has heard why there is none.</summary>
    async Task<(string Id, string TransferId)?> ThisTransfer(string signInCode)
    {
        using var overlay = new LoadingHold();
        if (await SignIn.Find(signInCode) is not { } owner)
            return null;
        if (owner.Id == "")
        {
            overlay.Dispose();
            await Dialogs.OpenDialog(null, Texts.TransferData_28).Closed(this);
            await SignIn.Forget();
            return null;
        }
        if (await IsHere(owner.Id))
        {
            overlay.Dispose();
            await Dialogs.OpenDialog(null, ScreenWord.Title.AlreadyHere).Closed(this);
            return null;
        }
        var question = new AccountOverwrideDialog(owner, isLinking: false);
        overlay.Hide();
        await Dialogs.ShowDialog(question, this);
        if (!question.IsOk)
        {
            await Dialogs.OpenDialog(null, Texts.TransferData_27).Closed(this);
            return null;
        }
        overlay.Show();
        var code = await OAuth2RestClient.CreateTransferId(owner.Id, onError: SignIn.ShowError);
        return code.ResultData is { Length: > 0 } transferId ? (owner.Id, transferId) : null;
    }

    async Task TakeOver(string userId, string transferId)
    {
        bool isDone;
        using (new LoadingHold())
            isDone = await StartDownloadTransferData(userId, transferId);
        if (!isDone || IsGone)
            return;
        await Dialogs.OpenDialog(Texts.ModelChange_15, Texts.ModelChange_14, Texts.Button_Ok).Closed(this);
        Leaving.FadeTo(SceneName.Splash);
    }

    /// <summary>Nothing of this device changes before the other's save is here and whole; then all of it does, at once.</summary>
    internal static async Task<bool> StartDownloadTransferData(string userId, string transferId)
    {
        // Until it is confirmed, the company here may be called back, and then this device's own returns.
        if (!await HasSettled())
            return false;
        if (await IsHere(userId))
        {
            SignIn.Note(ScreenWord.Title.AlreadyHere);
            return false;
        }
        if ((await UserRestClient.MigrateData(userId, transferId, onError: SignIn.ShowError)).ResultData is not { Length: > 0 } password)
            return false;
        var backup = await Download(new(userId, password));
        if (backup is null)
            return false;
        bool isWhole;
        try
        {
            isWhole = DataStore.TakeOver.Start(userId, password, transferId, backup.Data, backup.MD5);
        }
        finally
        {
            SaveChange.TakeUp(); // also when it is still the old one: on the way, its shell was reset
        }
        if (!isWhole)
            Dialogs.OpenDialog(ScriptLocalization.ErrorMessageList.DataBreak_0, ScriptLocalization.ErrorMessageList.DataBreak_1);
        return isWhole && await CompleteTakeOver();
    }

    static async Task<SaveData?> Download(LoginInfo owner) =>
        (await AppRestClient.LoginAs(owner, onError: SignIn.ShowError)).ResultData is { } token
        ? (await UserRestClient.DownloadSaveData(onError: SignIn.ShowError, token: token)).ResultData
        : null;

    /// <summary>Whether no move to this device waits for its confirmation any more. Else the player has heard of it.</summary>
    static async Task<bool> HasSettled()
    {
        const int transferUnderWay = 40014;
        if (!await CompleteTakeOver())
            return false;
        if (DataStore.TakeOver.Pending is null)
            return true;
        SignIn.ShowError(transferUnderWay);
        return false;
    }

    /// <summary>
    /// Whether the player asks for the company that plays here, whose last backup is older than what he would lose. One that has
    /// moved away may be fetched back.
    /// </summary>
    static async Task<bool> IsHere(string userId) =>
        userId == DataStore.User.GetId() && (await AppRestClient.Login(onError: static _ => { })).IsSuccess;

    /// <summary>
    /// Confirms a move whose company is already here. Without an answer it is asked again at the next start. Where the other device has
    /// called the move off meanwhile, or a third one has used the same code, the company that was here before returns. False when the
    /// player is not to go on from here.
    /// </summary>
    internal static async Task<bool> CompleteTakeOver()
    {
        const int wrongPassword = 40008, hasMoved = 40009, unknownTransfer = 40403;
        if (DataStore.TakeOver.Pending is not (var userId, var transferId))
            return true;
        // Only whoever can still log in may end the move: the code alone does not tell its devices apart.
        var result = await AppRestClient.Login(onError: static _ => { });
        if (result.IsSuccess)
            result = await UserRestClient.CompleteMigration(userId, transferId, onError: static _ => { });
        if (result.IsSuccess)
            DataStore.TakeOver.Finish();
        if (result.ErrorCode is not (wrongPassword or hasMoved or unknownTransfer))
            return !result.IsEnded;
        DataStore.TakeOver.Undo();
        SaveChange.TakeUp();
        Dialogs.OpenDialog(Texts.ModelChange_15, Texts.TransferData_27);
        return false;
    }
}
