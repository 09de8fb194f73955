namespace Q8206.Util;

/// <summary>The browser inside the game, as phones have one: a page over whatever the player was doing, which he can close at any time.</summary>
public static class SFSafariView
{
    /// <param name="onCanceled">Runs once, if the player closes it.</param>
    public static void OpenURL(string url, Action? onCanceled = null)
    {
        var dialogs = Director.I.Dialog;
        dialogs.ClearWebViewData();
        dialogs.AddWebViewData(WebViewType.Normal, url);
        dialogs.SetWebViewLastCloseCallback(onCanceled);
        dialogs.OpenWebViewList();
    }

    /// <summary>Closes the page, without running the action for a page that the player has closed.</summary>
    public static void Dismiss()
    {
        var dialogs = Director.I.Dialog;
        dialogs.ClearWebViewData();
        dialogs.SetWebViewLastCloseCallback(null);
        dialogs.GetCurrentWebViewDailog()?.CloseWebView();
    }
}
