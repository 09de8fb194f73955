/*
 * Waits for the service to start, then hooks up the message handler and sets the user id for
 * tracking; if the start yields false, it logs that and does neither.
 */
using Q8206;

/// <summary>Starts the analytics service and shows the messages that it brings.</summary>
public static class AnalyticsInit
{
    public static async Task InitializeAsync()
    {
        var analytics = Director.I.Services.Analytics;
        if (!await analytics.StartAsync())
        {
            Fault.Note("The analytics service cannot be used here.");
            return;
        }
        // Removing the handler first keeps it subscribed once if this runs again, so no message is
        // shown twice.
        analytics.MessageReceived -= OnMessageReceived;
        analytics.MessageReceived += OnMessageReceived;
        Director.I.Tracking.SetUserIdAnalytics();
    }

    static void OnMessageReceived(PushMessage message)
    {
        if (message is { Title: { } title, WasOpened: false })
            MainThread.Post(() => Engine.Current.Desktop.Notify(title, message.Body ?? ""));
    }
}
