namespace Q8206.Util;

/// <summary>Loads single assets by their path. They are not kept here: the caller gets each asset and has to keep it.</summary>
public sealed class LocalLoadManager
{
    int _scene;

    /// <summary>Drops all callbacks that are still waiting, because their scene is gone.</summary>
    public void ForgetCompleted() => _scene++;

    /// <summary>
    /// Loads an asset and passes it to <paramref name="completed"/>, or null if there is none. The task ends after that, with its error if it throws
    /// one. If the scene ends before that, the task is cancelled.
    /// </summary>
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
