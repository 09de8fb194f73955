using Q8206.Network;

namespace Q8206.Util;

using Errors = ScriptLocalization.ErrorMessageList;
using Texts = ScriptLocalization.Common;

/// <summary>
/// Deletes the company's account for good. The save goes last, when the server has said that all is deleted; until then a flag in it
/// makes the title go on where the game was left.
/// </summary>
public sealed class DeleteDataManager : Node
{
    static DialogManager Dialogs => Director.I.Dialog;

    public async Task StartDeleteData()
    {
        // Otherwise a company that has not quite arrived here would be deleted on its old device, too.
        if (!await TransferDataManager.CompleteTakeOver())
            return;
        // With each question the President wakes a little more, and it gets darker.
        (string Title, string Text, Nap Nap, float Darkness)[] questions =
        [
            (Texts.DeleteData_0, Texts.DeleteData_1, Nap.Sound, .5f),
            (Texts.DeleteData_10, Texts.DeleteData_2, Nap.Light, .62f),
            (Texts.DeleteData_10, Texts.DeleteData_3, Nap.Over, .74f),
        ];
        foreach (var (title, text, nap, darkness) in questions)
        {
            var question = Dialogs.OpenDialog(title, text, Texts.Button_Cancel, Texts.Button_Ok);
            (question.Nap, question.Darkness) = (nap, darkness);
            if (!await question.Confirmed())
                return;
        }
        var dialog = new DeleteDataDialog();
        await Dialogs.ShowDialog(dialog, this);
        if (!dialog.IsOk)
            return;
        DataStore.User.SetDeleteData(true);
        await StartDeleteApi();
    }

    async Task StartDeleteApi()
    {
        if (!Director.I.Common.IsLogin)
        {
            var login = await AppRestClient.Login(Failure.ForCaller);
            if (!login.IsSuccess)
                return; // the next start of the title asks the server again
            Director.I.Common.IsLogin = true;
        }
        var result = await AppRestClient.DeleteAccount(Failure.ForCaller);
        if (result.IsEnded)
            return;
        if (!result.IsSuccess)
            await Fail($"{Errors.DeleteError_2}\n({Errors.CommonList_0} : {result.ErrorCode})");
        else if (Director.I.Scene.CurrentScene == SceneName.Title)
            await StartCheckStatus();
        else
            Leaving.FadeTo(SceneName.Title);
    }

    /// <summary>Waits until the server has deleted all. Also goes on with a deletion that was under way when the game was left.</summary>
    public async Task StartCheckStatus()
    {
        var waiting = Dialogs.OpenDialog(Texts.DeleteData_0, Texts.DeleteData_8, isClose: false);
        waiting.IsBackkey = false; // nothing leads out of here but the end
        waiting.Nap = Nap.Over;
        AccountStatus status;
        using (var overlay = new LoadingHold())
        {
            overlay.Hide(); // the message tells that the player has to wait
            do
            {
                await Second();
                var answer = await AppRestClient.CheckAccountStatus();
                if (answer.IsEnded)
                    return;
                status = answer.ResultData;
            }
            while (status == AccountStatus.Running);
        }
        if (status != AccountStatus.Succeeded)
        {
            await Fail(status switch
            {
                AccountStatus.Failed => Errors.DeleteError_3,
                AccountStatus.TimedOut => Errors.DeleteError_4,
                AccountStatus.Aborted => Errors.DeleteError_5,
                _ => Errors.DeleteError_6,
            });
            return;
        }
        SaveChange.StartAnew();
        waiting.CloseDialog();
        await waiting.Closed;
        await Dialogs.OpenDialog(Texts.DeleteData_0, Texts.DeleteData_9, Texts.Button_Ok).Closed;
        Leaving.FadeTo(SceneName.Splash);
    }

    Task Second() => Task.Delay(TimeSpan.FromSeconds(1), GameClock.Unscaled, Gone);

    /// <summary>The company stays, and can be played again.</summary>
    async Task Fail(string text)
    {
        DataStore.User.SetDeleteData(false);
        var failure = Dialogs.OpenDialog(Errors.DeleteError_1, text, Texts.Button_Ok);
        failure.Nap = Nap.Light;
        await failure.Closed;
        Leaving.FadeTo(SceneName.Splash);
    }
}
