namespace Q8206.Util;

/// <summary>
/// Lets a screen wait for something. If the screen is destroyed meanwhile, the task is cancelled, so that nothing after the await runs on a screen
/// that is gone. The same holds for all that belongs to the screen, such as its dialogs, tweens and routines, and an error in these goes to whoever
/// waits. Only what outlives the screen, such as a request or the cover between scenes, is awaited with <c>WaitAsync(Gone)</c>. Whoever does not
/// wait says <see cref="TaskExtension.Forget"/>; a button's click does so by itself.
/// </summary>
public static class Waiting
{
    /// <summary>Waits for an event, such as the first tap on one of several buttons.</summary>
    /// <param name="operation">Gets what has to be called at that event, and lets it be called.</param>
    public static Task Await(this Node node, Action<Action> operation) => TaskExtension.CallbackAwait(operation).WaitAsync(node.Gone);

    /// <inheritdoc cref="Await(Node, Action{Action})"/>
    public static Task<T> Await<T>(this Node node, Action<Action<T>> operation) => TaskExtension.CallbackAwait(operation).WaitAsync(node.Gone);

    /// <summary>Waits for what the first of several flows brings. An error in one of them comes in its place.</summary>
    /// <param name="operation">Gets what has to be called with the answer, and what each flow is to be forgotten with.</param>
    public static Task<T> Await<T>(this Node node, Action<Action<T>, Action<Exception>> operation)
    {
        var end = new TaskCompletionSource<T>();
        operation(answer => end.TrySetResult(answer), error =>
        {
            if (!end.TrySetException(error))
                Fault.Report(error);
        });
        return end.Task.WaitAsync(node.Gone);
    }

    /// <summary>Waits in real time, also while the game is paused.</summary>
    public static Task Pause(this Node node, float seconds) => node.AfterUnscaled(seconds, static () => { }).End;

    /// <summary>Waits in the game's time, which stands still while the game is paused and passes faster in faster fights.</summary>
    public static Task PauseScaled(this Node node, float seconds) => node.After(seconds, static () => { }).End;

    /// <summary>Waits until all pictures and other assets that were asked for have come, or turned out to be unreadable.</summary>
    public static Task Loaded(this Node node) => node.Until(static () => !Engine.Current.Assets.IsLoading);

    public static async Task Until(this Node node, Func<bool> condition)
    {
        while (!condition())
        {
            await Task.Yield();
            node.Gone.ThrowIfCancellationRequested();
        }
    }
}
