using Stage;

namespace Q8206.Util;

/// <summary>Loads single assets by their path, past every resource manager: whoever asks keeps what comes.</summary>
public sealed class LocalLoadManager
{
    /// <summary>Ends when <paramref name="completed"/> has run, with null for a path that gives nothing; its errors come out here.</summary>
    public Task LoadAsync<T>(string loadFilePath, Action<T?>? completed = null) where T : class
    {
        var end = new TaskCompletionSource();
        Engine.Current.Assets.Load<T>(loadFilePath, asset =>
        {
            if (asset is null)
                Console.WriteLine($"読み込み失敗 : {loadFilePath}");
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
