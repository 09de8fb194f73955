using Q8206.Network;

namespace Q8206.Util;

using Texts = ScriptLocalization.Common;

// The part for the device that receives a company.
public sealed partial class TransferDataManager
{
    string _typedId = "", _typedPin = "";

    /// <summary>False when the player went back, to choose something else.</summary>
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

    /// <summary>The id and a code for the company of the player who has signed in; null when there is none, which the player has been told.</summary>
    async Task<(string Id, string TransferId)?> ThisTransfer(string signInCode)
    {
        using var overlay = new LoadingHold();
        if (await SignIn.Find(signInCode) is not { } owner)
            return null;
        if (owner.Id == "")
        {
            overlay.Dispose();
            await Dialogs.OpenDialog(null, Settings.Current.IsAlone ? Texts.TransferData_28 : ScreenWord.Title.OtherPassword).Closed;
            await SignIn.Forget();
            return null;
        }
        if (!await MayCome(owner.Id))
            return null;
        var question = new AccountOverwrideDialog(owner, isLinking: false);
        overlay.Hide();
        await Dialogs.ShowDialog(question, this);
        if (!question.IsOk)
        {
            await Dialogs.OpenDialog(null, Texts.TransferData_27).Closed;
            return null;
        }
        overlay.Show();
        var code = await OAuth2RestClient.CreateTransferId(owner.Id, Failure.Told);
        return code.ResultData is { Length: > 0 } transferId ? (owner.Id, transferId) : null;
    }

    async Task TakeOver(string userId, string transferId)
    {
        bool isDone;
        using (new LoadingHold())
            isDone = await StartDownloadTransferData(userId, transferId);
        if (!isDone || IsGone)
            return;
        await Dialogs.OpenDialog(Texts.ModelChange_15, Texts.ModelChange_14, Texts.Button_Ok).Closed;
        Leaving.FadeTo(SceneName.Splash);
    }

    /// <summary>Replaces this device's save by the other one, in one commit and only after that has been downloaded and found undamaged.</summary>
    internal static async Task<bool> StartDownloadTransferData(string userId, string transferId)
    {
        // An earlier move to this device has to be confirmed first: as long as it is not, the other device can still call it off.
        if (!await CompleteTakeOver())
            return false;
        if (!await MayCome(userId))
            return false;
        if (!await SendOwn())
            return false;
        if ((await UserRestClient.MigrateData(userId, transferId, Failure.Told)).ResultData is not { Length: > 0 } password)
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
            SaveChange.TakeUp(); // also after a failure: what is kept in memory was reset on the way
        }
        if (!isWhole)
            Dialogs.OpenDialog(ScriptLocalization.ErrorMessageList.DataBreak_0, ScriptLocalization.ErrorMessageList.DataBreak_1);
        return isWhole && await CompleteTakeOver();
    }

    /// <summary>
    /// Whoever shares a device with others swaps companies by signing in, and wants to find his as he left it. A server that refuses it has the copy
    /// after the last trip, if it knows the company. False when there was no answer, which the player has been told.
    /// </summary>
    static async Task<bool> SendOwn()
    {
        if (Director.I.Common.UserId == "")
            return true;
        var sent = await AppRestClient.Login(Failure.ForCaller);
        if (sent.IsSuccess)
            sent = await UserRestClient.UploadSaveData(Failure.ForCaller);
        return sent.IsSuccess || sent.ErrorCode != 0;
    }

    static async Task<SaveData?> Download(LoginInfo owner) =>
        (await AppRestClient.LoginAs(owner, Failure.Told)).ResultData is { } token
        ? (await UserRestClient.DownloadSaveData(Failure.Told, token: token)).ResultData
        : null;

    /// <summary>
    /// False for a company that lives on this device, which would be replaced by its older backup. One that has moved to another device may be
    /// fetched back. If the server does not tell, nothing happens either. The player has been told why.
    /// </summary>
    static async Task<bool> MayCome(string userId)
    {
        if (userId != DataStore.User.GetId())
            return true;
        var login = await AppRestClient.Login(Failure.ForCaller);
        if (login.ErrorCode is ServerFault.HasMoved or ServerFault.WrongPassword)
            return true;
        if (login.IsSuccess)
        {
            Dialogs.EndLoading();
            await Dialogs.OpenDialog(null, ScreenWord.Title.AlreadyHere).Closed;
        }
        else if (!login.IsEnded)
            Dialogs.OpenErrorDialog(login.ErrorCode);
        return false;
    }

    /// <summary>
    /// Tells the server that a company has arrived here, which ends the move. Until the server has heard it, nobody can play here. If the server says
    /// that the move is no longer valid (it was called off, the company was deleted or played on, or another device was faster), the company that was
    /// here before returns. False when the player cannot go on from here; he has been told why.
    /// </summary>
    internal static async Task<bool> CompleteTakeOver()
    {
        if (DataStore.TakeOver.Pending is not (var userId, var transferId))
            return true;
        // The login shows whether the company still belongs to this device: another one may have used the same code.
        var result = await AppRestClient.Login(Failure.ForCaller);
        if (result.ErrorCode == ServerFault.UnknownUser)
            return true; // after this the title asks whether it joins this server
        if (result.IsSuccess)
            result = await UserRestClient.CompleteMigration(userId, transferId, Failure.ForCaller);
        if (result.IsSuccess)
            DataStore.TakeOver.Finish();
        else if (result.ErrorCode is ServerFault.WrongPassword or ServerFault.HasMoved or ServerFault.Deleted or ServerFault.UnknownUser
            or ServerFault.UnknownTransfer)
        {
            DataStore.TakeOver.Undo();
            SaveChange.TakeUp();
            Dialogs.OpenDialog(Texts.ModelChange_15, Texts.TransferData_27);
        }
        else if (!result.IsEnded)
            Dialogs.OpenErrorDialog(result.ErrorCode);
        return result.IsSuccess;
    }
}
