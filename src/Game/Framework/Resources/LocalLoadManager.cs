namespace Q8206.Util;

/// <summary>Loads single assets by their path. They are not kept here: the caller gets each asset and has to keep it.</summary>
public sealed class LocalLoadManager
{
    int _scene;

    /// <summary>Cancels all who are still waiting, because their scene is gone.</summary>
    public void CancelWaiting() => _scene++;

    /// <summary>The asset, or null if there is none.</summary>
    public async Task<T?> LoadAsync<T>(string loadFilePath) where T : class
    {
        int scene = _scene;
        var asset = await Engine.Current.Assets.Load<T>(loadFilePath);
        if (scene != _scene)
            throw new OperationCanceledException();
        if (asset is null)
            Fault.Note($"読み込み失敗 : {loadFilePath}");
        return asset;
    }
}
