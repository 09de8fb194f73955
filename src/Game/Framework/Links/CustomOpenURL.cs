namespace Q8206.Util;

/// <summary>Leads to web pages: those on the web open in the player's browser, the game's own in the game.</summary>
public static class CustomOpenURL
{
    /// <summary>
    /// False when nothing was opened. Addresses that lead neither to the web nor to the game's own pages, such as files and programs, are never
    /// opened.
    /// </summary>
    public static bool OpenURL(string url)
    {
        if (Uri.TryCreate(url, UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps))
            return Browse(address);
        if (OwnPage.Find(url) is null)
            return false;
        SFSafariView.OpenURL(url).Forget();
        return true;
    }

    /// <summary>If no browser opens, the player gets the address, to open it himself.</summary>
    static bool Browse(Uri address)
    {
        var desktop = Engine.Current.Desktop;
        var opening = desktop.Browse(address);
        HandOver().Forget();
        return opening is not { IsCompletedSuccessfully: true, Result: false };

        async Task HandOver()
        {
            if (await opening || Director.IsNull)
                return;
            desktop.Clipboard = address.AbsoluteUri;
            var notice = Director.I.Dialog.OpenDialog(null, ScreenWord.Shell.NoBrowser);
            var scheme = Director.I.Scheme;
            scheme.OnDeepLinkEvent += Close;
            try
            {
                await notice.Closed;
            }
            finally
            {
                scheme.OnDeepLinkEvent -= Close;
            }

            // Whoever has signed in at that address needs it no longer, and would read this again after the answer.
            void Close(SchemeManager.HostType host, IReadOnlyDictionary<string, string> queries) => notice.CloseDialog();
        }
    }
}
