using Stage;

namespace Q8206.Util;

/// <summary>Shows web pages over the game, one after the other as each is closed.</summary>
/// <param name="add">Enters a page among the dialogs that a change of scene ends.</param>
public sealed class WebViewManager(Node root, Action<DialogBase> add, Action<DialogBase> remove)
{
    readonly Queue<string> _queue = new();

    public WebView? CurrentWebView { get; private set; }

    public void AddData(string url) => _queue.Enqueue(url);
    public void ClearDataList() => _queue.Clear();

    public void OpenWebViewList()
    {
        if (!_queue.TryDequeue(out string? url))
            return;
        RemoveWebView();
        var page = CurrentWebView = root.Add(new WebView(url));
        page.SetCloseAction(() =>
        {
            RemoveWebView();
            OpenWebViewList();
        });
        add(page);
        page.OpenDialog();
    }

    public void RemoveWebView()
    {
        if (CurrentWebView is not { } page)
            return;
        CurrentWebView = null;
        remove(page);
        page.Destroy();
    }

    public void RemoveAllWebView()
    {
        ClearDataList();
        RemoveWebView();
    }
}
