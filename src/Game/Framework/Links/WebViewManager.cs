namespace Q8206.Util;

/// <summary>A page that waits to be shown.</summary>
public sealed record WebViewData(WebViewType Type, string Url);

/// <summary>Shows web pages over the game, one after the other as each is closed.</summary>
/// <param name="add">Adds a page to the dialogs that are destroyed when the scene changes.</param>
public sealed class WebViewManager(Node root, Action<DialogBase> add, Action<DialogBase> remove)
{
    readonly Queue<WebViewData> _queue = new();
    Action? _lastClose;

    public WebView? CurrentWebView { get; private set; }

    public void AddData(WebViewType type, string url) => _queue.Enqueue(new(type, url));
    public void ClearDataList() => _queue.Clear();

    /// <summary>Runs once, when the last page has been closed.</summary>
    public void SetLastCloseCallback(Action? callback) => _lastClose = callback;

    public void OpenWebViewList()
    {
        if (_queue.Count > 0)
            ShowAll().Forget();
    }

    async Task ShowAll()
    {
        while (_queue.TryDequeue(out var data))
        {
            RemoveWebView();
            var page = CurrentWebView = root.Add(data.Type == WebViewType.TermsOfService ? new TermsOfServiceWebView(data) : new WebView(data));
            add(page);
            page.OpenDialog();
            await page.Closed;
            RemoveWebView();
        }
        var last = _lastClose;
        _lastClose = null;
        last?.Invoke();
    }

    public void RemoveWebView()
    {
        if (CurrentWebView is not { } page)
            return;
        CurrentWebView = null;
        remove(page);
        page.Destroy();
    }

    /// <summary>For a change of scene: drops all pages and the callback.</summary>
    public void RemoveAllWebView()
    {
        ClearDataList();
        _lastClose = null;
        RemoveWebView();
    }
}
