namespace Q8206.Util;

/// <summary>The browser inside the game, as phones have one: a page over whatever the player was doing, which he can close at any time.</summary>
public static class SFSafariView
{
    /// <summary>Ends when the player closes it.</summary>
    public static Task OpenURL(string url)
    {
        var dialogs = Director.I.Dialog;
        dialogs.ClearWebViewData();
        dialogs.AddWebViewData(WebViewType.Normal, url);
        return dialogs.OpenWebViewList();
    }

    /// <summary>Closes the page. Whoever waits for the player to do so is cancelled.</summary>
    public static void Dismiss()
    {
        var dialogs = Director.I.Dialog;
        dialogs.ClearWebViewData();
        dialogs.GetCurrentWebViewDailog()?.Dismiss();
    }
}
