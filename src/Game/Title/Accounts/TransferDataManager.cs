using Q8206.Network;
using Q8206.Title;

namespace Q8206.Util;

using Texts = ScriptLocalization.Common;

/// <summary>
/// Moves companies between devices. The giving one shows a code and is locked until the move is complete or called off; the taking one
/// keeps its own company until the other has arrived whole.
/// </summary>
public sealed partial class TransferDataManager : Node
{
    static DialogManager Dialogs => Director.I.Dialog;

    /// <summary>Goes on with a move that was under way when the game was left.</summary>
    public Task Resume() => DataStore.User.GetTransferId() is { Length: > 0 } code ? WaitForMove(code) : IssueAndWait();

    public async Task OpenTransferSelectDialog()
    {
        // If the company here has not quite arrived yet, it may still have to leave again, and all choices would be about the wrong one.
        if (!await CompleteTakeOver())
            return;
        while (true)
        {
            var dialog = new TransferSelectDialog();
            await Dialogs.ShowDialog(dialog, this);
            // Whoever has not started on this server yet is asked to come along first. What was said stands alone, with no choice over it.
            if (dialog.Choice is TransferSelectDialog.Way.Link or TransferSelectDialog.Way.Send
                && !Director.I.Common.IsLogin && !await TitleConnection.ApiLogin())
                return;
            switch (dialog.Choice)
            {
                case TransferSelectDialog.Way.Link: await OpenAccountLinkDialog(); break;
                case TransferSelectDialog.Way.Send when await OpenTransferConfirmDialog(): return;
                case TransferSelectDialog.Way.Receive when await Receive(): return;
                case TransferSelectDialog.Way.None: return;
            }
        }
    }

    /// <summary>For a company that has logged in.</summary>
    public async Task OpenAccountLinkDialog()
    {
        var links = await OAuth2RestClient.GetStatus(Failure.Told);
        if (links.ResultData is { } known)
            await Dialogs.ShowDialog(new AccountLinkDialog(known.List), this);
    }

    /// <summary>Answers whether the player went on.</summary>
    public async Task<bool> OpenTransferConfirmDialog()
    {
        var dialog = new TransferConfirmDialog();
        await Dialogs.ShowDialog(dialog, this);
        if (!dialog.IsOk)
            return false;
        if (Director.I.Scene.CurrentScene == SceneName.Title)
            await IssueAndWait();
        else
        {
            // The move goes on at the title, where the company cannot be played meanwhile.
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
            await this.Until(static () => Dialogs.ErrorDialogRoot.Children.Count == 0);
            Leaving.FadeTo(SceneName.Title);
        }
    }

    /// <summary>The code under which the company can be taken, once the server has the newest state of it; empty when that failed.</summary>
    internal static async Task<string> StartTransferData()
    {
        // The new code would call off the move by which the company came here.
        if (!await CompleteTakeOver())
            return "";
        if (!Director.I.Common.IsLogin && !(Director.I.Common.IsLogin = (await AppRestClient.Login(Failure.Told)).IsSuccess))
            return "";
        if (!(await UserRestClient.UploadSaveData(Failure.Told)).IsSuccess)
            return "";
        if ((await UserRestClient.CreateTransferId(Failure.Told)).ResultData is not { Length: > 0 } code)
            return "";
        if (!(await UserRestClient.VerifyTransferId(code, Failure.Told)).IsSuccess)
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
        var dialog = new TransferWaitingDialog(Director.I.Common.UserId, code);
        var closed = Dialogs.ShowDialog(dialog, this);
        string question = Settings.Current.IsAlone ? ScreenWord.Title.PlayOn : Texts.ModelChange_11;
        do
            await dialog.Cancelled();
        // Asks first, since the player may already have written the code down to enter it on the other device.
        while (!await Dialogs.Ask(this, Texts.TransferData_18, question, Texts.Button_No) || !await ApiCancelMigration());
        dialog.CloseDialog();
        await closed;
        Leaving.FadeTo(SceneName.Splash);
    }

    /// <summary>
    /// Calls a move off. True when the waiting is over, which is also so when the company has already moved: then this device starts anew.
    /// </summary>
    async Task<bool> ApiCancelMigration()
    {
        var result = await UserRestClient.CancelMigration(DataStore.User.GetId(), DataStore.User.GetTransferId(), Failure.ForCaller);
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
        if (result.ErrorCode is ServerFault.TransferComplete or ServerFault.Deleted) // the company has gone for good
        {
            SaveChange.StartAnew();
            await Dialogs.OpenDialog(Texts.ModelChange_15, Texts.ModelChange_21, Texts.Button_Ok).Closed;
            return true;
        }
        RestClient.ErrorReturnTop(null, result.ErrorCode);
        return false;
    }
}
