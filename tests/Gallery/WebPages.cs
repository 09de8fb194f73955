/*
 * Opens web pages in turn and closes the last one, after which a message must appear. Pictures 0,
 * 2 and 3 await a single page, while picture 1 uses the dialog manager's list.
 */
using Q8206;

namespace Gallery;

/// <summary>The game's own web pages, and what is heard when the player closes the last.</summary>
sealed class WebPages : Page
{
    public override (int Pictures, int Frames) Motion => (5, 1);

    public override void Before(int picture)
    {
        var dialogs = Director.I.Dialog;
        if (picture == 4)
        {
            // Needs the page that picture 3 has left open. Closing it lets the awaiting Open go on
            // to its message.
            dialogs.GetCurrentWebViewDailog()!.CloseWebView();
        }
        else if (picture == 1)
        {
            dialogs.AddWebViewData(WebViewType.TermsOfService, UrlDefine.TermsOfService);
            dialogs.OpenWebViewList().Forget();
        }
        else
        {
            Open(picture switch { 0 => UrlDefine.HelpPage, 2 => UrlDefine.Support, _ => "https://example.org/" }).Forget();
        }
        Settle();

        async Task Open(string url)
        {
            await SFSafariView.OpenURL(url);
            dialogs.OpenDialog(null, Say("閉じられました", "Closed"));
        }
    }
}
