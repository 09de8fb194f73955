namespace Q8206.First;

/// <summary>
/// Brings up the outside services, then goes to the splash. It shows nothing, and no service that fails or stays silent
/// keeps the player from the game.
/// </summary>
public sealed class FirstManager : Node
{
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.5), Patience = TimeSpan.FromSeconds(5);

    protected override void OnWake() => _ = Boot();

    async Task Boot()
    {
        Director.I.Offerwall.Connect().Forget(); // nobody needs it before the shop
        await Guard(AnalyticsInit.InitializeAsync);
        await Task.Delay(Pause, GameClock.Scaled);
        await Guard(Director.I.Notice.InitializeAsync);
        await Guard(GdprUtility.LoadAndShowConsentFormIfRequired);
        if (!IsGone)
            Director.I.Scene.ChangeScene(SceneName.Splash, true);
    }

    static async Task Guard(Func<Task> service)
    {
        try
        {
            await service().WaitAsync(Patience, GameClock.Unscaled);
        }
        catch (Exception error)
        {
            Fault.Note($"{service.Method.Name}: {error.Message}");
        }
    }
}
