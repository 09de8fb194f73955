using Q8206.Network;

namespace Q8206.Util;

using Texts = ScriptLocalization.Common;

// The device that a company comes to.
public sealed partial class TransferDataManager
{
    string _typedId = "", _typedPin = "";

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
        if (!await CompleteTakeOver())
            return false;
        if (DataStore.TakeOver.Pending is null)
            return true;
        SignIn.ShowError(ServerFault.MoveUnderWay);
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
    /// called the move off or deleted the company meanwhile, or a third one has used the same code, the company that was here before returns.
    /// False when the player is not to go on from here.
    /// </summary>
    internal static async Task<bool> CompleteTakeOver()
    {
        if (DataStore.TakeOver.Pending is not (var userId, var transferId))
            return true;
        // Only whoever can still log in may end the move: the code alone does not tell its devices apart.
        var result = await AppRestClient.Login(onError: static _ => { });
        if (result.IsSuccess)
            result = await UserRestClient.CompleteMigration(userId, transferId, onError: static _ => { });
        if (result.IsSuccess)
            DataStore.TakeOver.Finish();
        if (result.ErrorCode is not (ServerFault.WrongPassword or ServerFault.HasMoved or ServerFault.Deleted
            or ServerFault.UnknownTransfer))
            return !result.IsEnded;
        DataStore.TakeOver.Undo();
        SaveChange.TakeUp();
        Dialogs.OpenDialog(Texts.ModelChange_15, Texts.TransferData_27);
        return false;
    }
}
