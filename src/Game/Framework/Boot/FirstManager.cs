using System.Runtime.CompilerServices;

namespace Q8206.First;

/// <summary>
/// Brings up the outside services, then goes to the splash. It shows nothing, and no service that fails or stays silent
/// keeps the player from the game.
/// </summary>
public sealed class FirstManager : Node
{
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.5), Patience = TimeSpan.FromSeconds(5);

    protected override void OnWake() => this.Begin(Boot, _ => GoOn());

    async Task Boot()
    {
        await Guard(AnalyticsInit.InitializeAsync);
        await Task.Delay(Pause, GameClock.Scaled);
        Director.I.Offerwall.Connect().Forget(); // not awaited, as it is first needed in the shop
        await Guard(Director.I.Notice.InitializeAsync);
        await Guard(GdprUtility.LoadAndShowConsentFormIfRequired);
        if (!IsGone)
            GoOn();
    }

    static void GoOn() => Director.I.Scene.ChangeScene(SceneName.Splash, true);

    static Task Guard(Func<Task> service, [CallerArgumentExpression(nameof(service))] string name = "") => Guard(_ => service(), name);

    /// <param name="service">Gets a callback that turns off the time limit, with true, while the player is being asked something.</param>
    static async Task Guard(Func<Action<bool>, Task> service, [CallerArgumentExpression(nameof(service))] string name = "")
    {
        var limit = new CancellationTokenSource(Patience, GameClock.Unscaled);
        try
        {
            await service(isAsking => limit.CancelAfter(isAsking ? Timeout.InfiniteTimeSpan : Patience)).WaitAsync(limit.Token);
        }
        catch (Exception error)
        {
            Fault.Note($"{name}: {error.Message}");
        }
    }
}
