namespace Q8206.Util;

/// <summary>A page that waits to be shown.</summary>
public sealed record WebViewData(WebViewType Type, string Url);

/// <summary>Shows web pages over the game, one after the other as each is closed.</summary>
/// <param name="add">Adds a page to the dialogs that are destroyed when the scene changes.</param>
public sealed class WebViewManager(Node root, Action<DialogBase> add, Action<DialogBase> remove)
{
    readonly Queue<WebViewData> _queue = new();

    public WebView? CurrentWebView { get; private set; }

    public void AddData(WebViewType type, string url) => _queue.Enqueue(new(type, url));
    public void ClearDataList() => _queue.Clear();

    /// <summary>Ends when the player has closed the last page. If the game takes it away, whoever waits is cancelled.</summary>
    public async Task OpenWebViewList()
    {
        while (_queue.TryDequeue(out var data))
        {
            RemoveWebView();
            var page = CurrentWebView = root.Add(data.Type == WebViewType.TermsOfService ? new TermsOfServiceWebView(data) : new WebView(data));
            add(page);
            page.OpenDialog();
            await page.Closed;
            RemoveWebView();
            if (page.IsDismissed)
                throw new OperationCanceledException();
        }
    }

    public void RemoveWebView()
    {
        if (CurrentWebView is not { } page)
            return;
        CurrentWebView = null;
        remove(page);
        page.Destroy();
    }

    /// <summary>For a change of scene.</summary>
    public void RemoveAllWebView()
    {
        ClearDataList();
        RemoveWebView();
    }
}
