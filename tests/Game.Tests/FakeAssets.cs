namespace Game.Tests;

/// <summary>Assets under the control of a test: it sees what is requested, and decides when and how that is answered.</summary>
public sealed class FakeAssets : IAssets
{
    readonly Queue<Action> _answers = new();

    public Dictionary<string, object> Files { get; } = [];
    public List<string> Asked { get; } = [];

    public bool IsLoading => _answers.Count > 0;

    public Picture? Find(string address) => (Picture?)Files.GetValueOrDefault(address);

    public Task<T?> Load<T>(string address) where T : class
    {
        Asked.Add(address);
        var loaded = new TaskCompletionSource<T?>();
        _answers.Enqueue(() =>
        {
            if (Files.GetValueOrDefault(address) is Exception error)
                loaded.SetException(error);
            else
                loaded.SetResult((T?)Files.GetValueOrDefault(address));
        });
        return loaded.Task;
    }

    /// <summary>Answers everything that has been requested so far.</summary>
    public void Answer()
    {
        for (var left = _answers.Count; left > 0; left--)
            _answers.Dequeue()();
    }
}
