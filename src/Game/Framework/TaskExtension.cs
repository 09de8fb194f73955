namespace Q8206.Util;

/// <summary>How an operation ended; the code says why it failed.</summary>
public record TaskResult(bool IsSuccess, int ErrorCode = 0)
{
    /// <summary>Neither success nor failure: the player is on the way to another scene, so the caller does nothing more.</summary>
    public bool IsEnded { get; init; }
}

/// <summary>The same with what the operation brought; nothing when it failed.</summary>
public sealed record TaskResult<T>(bool IsSuccess, T? ResultData, int ErrorCode = 0) : TaskResult(IsSuccess, ErrorCode)
{
    public static readonly TaskResult<T> Ended = new(false, default) { IsEnded = true };
}

/// <summary>
/// Lets a flow go on by itself, and turns what reports its end to a callback into a task. The first report counts. Screens use
/// <see cref="Waiting.Await(Node, Action{Action})"/> for that, and only for events, such as the first tap on one of several buttons.
/// </summary>
public static class TaskExtension
{
    /// <summary>Lets a flow go on by itself. One that is cancelled, since its scene has ended, just ends; other errors are reported.</summary>
    public static void Forget(this Task flow) => flow.Forget(Fault.Report);

    /// <summary>The same for a flow that leads to something that is waited for.</summary>
    /// <param name="broken">Hands an error to whoever waits.</param>
    public static void Forget(this Task flow, Action<Exception> broken)
    {
        _ = Watch();

        async Task Watch()
        {
            try
            {
                await flow;
            }
            catch (OperationCanceledException) { }
            catch (Exception error)
            {
                MainThread.Post(() => broken(error));
            }
        }
    }

    public static Task CallbackAwait(Action<Action> operation)
    {
        var end = new TaskCompletionSource();
        operation(() => end.TrySetResult());
        return end.Task;
    }

    public static Task<T> CallbackAwait<T>(Action<Action<T>> operation)
    {
        var end = new TaskCompletionSource<T>();
        operation(data => end.TrySetResult(data));
        return end.Task;
    }

    public static async Task<TaskResult> CallbackAwait(Action<Action, Action<int>> operation)
    {
        var end = new TaskCompletionSource<TaskResult>();
        operation(() => end.TrySetResult(new(true)), code => end.TrySetResult(new(false, code)));
        return await end.Task;
    }

    public static async Task<TaskResult<T>> CallbackAwait<T>(Action<Action<T>, Action<int>> operation)
    {
        var end = new TaskCompletionSource<TaskResult<T>>();
        operation(data => end.TrySetResult(new(true, data)), code => end.TrySetResult(new(false, default, code)));
        return await end.Task;
    }
}
