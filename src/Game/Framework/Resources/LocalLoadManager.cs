namespace Q8206.Util;

/// <summary>Loads single assets by their path, past every resource manager: whoever asks keeps what comes.</summary>
public sealed class LocalLoadManager
{
    int _scene;

    /// <summary>Forgets everybody who waits, because their scene is gone.</summary>
    public void ForgetCompleted() => _scene++;

    /// <summary>Ends when <paramref name="completed"/> has run, with null for a path that gives nothing; its errors come out here. Cancelled with the scene.</summary>
    public Task LoadAsync<T>(string loadFilePath, Action<T?>? completed = null) where T : class
    {
        var end = new TaskCompletionSource();
        int scene = _scene;
        Engine.Current.Assets.Load<T>(loadFilePath, asset =>
        {
            if (scene != _scene)
            {
                end.SetCanceled();
                return;
            }
            if (asset is null)
                Fault.Note($"読み込み失敗 : {loadFilePath}");
            try
            {
                completed?.Invoke(asset);
                end.SetResult();
            }
            catch (Exception error)
            {
                end.SetException(error);
            }
        });
        return end.Task;
    }
}
