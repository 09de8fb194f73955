namespace Q8206.Util;

/// <summary>
/// Lets a flow wait for what moves on a screen, while the game itself may stand still. When the screen goes, nothing of the flow comes after.
/// </summary>
public static class Waiting
{
    public static Task Pause(this Node node, float seconds) =>
        TaskExtension.CallbackAwait(end => node.AfterUnscaled(seconds, end)).WaitAsync(node.Gone);

    /// <summary>Arrived, or ended early.</summary>
    public static Task End(this Node node, Tween tween) => TaskExtension.CallbackAwait(end => tween.OnKill(end)).WaitAsync(node.Gone);

    /// <summary>All that was asked for is there. A picture that cannot be read keeps nobody waiting.</summary>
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
