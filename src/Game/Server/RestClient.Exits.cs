using R3;

namespace Q8206.Network;

using Texts = ScriptLocalization.ErrorMessageList;

public static partial class RestClient
{
    static CommonManagerDialog? _exit;
    static bool _isShowRetry;

    /// <summary>Tells that a server does not work, and returns to the title.</summary>
    /// <param name="remedy">What the player can do about it, if anything.</param>
    public static void ReturnTop(string? remedy = null) => Leave(remedy ?? Texts.CommonList_3, SceneName.Title);

    /// <summary>Tells what went wrong, and returns to the first screen, which starts everything anew.</summary>
    /// <param name="bodyText">Takes the place of the text that belongs to the code.</param>
    public static void ErrorReturnTop(string? bodyText, int? errorCode = null)
    {
        string? message = Localization.GetText(LocalizeSheet.ErrorMessageList, errorCode ?? 0);
        if (string.IsNullOrEmpty(message))
            message = Texts.CommonList_1;
        Leave(bodyText ?? string.Format(errorCode is null ? Texts.CommonList_17 : Texts.CommonList_18, message, errorCode), SceneName.Splash);
    }

    static void Leave(string body, SceneName next)
    {
        var director = Director.I;
        // Nothing is under way yet on the first two screens. The title repeats the requests that matter.
        if (director.Scene.CurrentScene is SceneName.First or SceneName.Splash)
            return;
        director.Dialog.EndLoading();
        if (_exit is not { IsGone: false })
            Go().Forget();

        async Task Go()
        {
            _exit = director.Dialog.OpenDialog(Texts.CommonList_2, body, Texts.CommonList_8, isError: true);
            await _exit.Closed;
            director.Fade.FadeIn(FadeManager.FadeTime).Forget();
            director.Scene.ChangeScene(next, true);
        }
    }

    /// <summary>Asks whether to send a request again. Null if that question is open already, or has disappeared with its scene.</summary>
    /// <param name="remedy">Takes the place of the advice to look for a better connection.</param>
    static async Task<bool?> AskRetry(string? remedy)
    {
        if (_isShowRetry)
            return null;
        _isShowRetry = true;
        try
        {
            return await Director.I.Dialog.OpenDialogObservable(Texts.CommonList_2, remedy ?? Texts.CommonList_4, Texts.CommonList_5,
                Texts.CommonList_6, isError: true)
                .Select(static button => Director.IsNull || Director.I.Scene.IsSceneChange ? (bool?)null : button == DialogManager.RightButtonId)
                .FirstAsync();
        }
        finally
        {
            _isShowRetry = false; // also when the question itself could not be shown, or nobody would be asked any more
        }
    }
}
