using System.Text.Json;

namespace Q8206.Util;

/// <summary>
/// Writes everything that would be reported to outside services into a file on this computer, for players who want to see it. It is used only if the
/// settings ask for it.
/// </summary>
public sealed class EventLog(string path) : IAttribution, IAnalytics
{
    /// <summary>Never raised, as nobody sends messages to a file.</summary>
    public event Action<PushMessage>? MessageReceived { add { } remove { } }

    public Task<bool> StartAsync() => Task.FromResult(true);
    public void Start(string appToken) { }

    public void Track(string eventToken, StorePrice? revenue) =>
        Write(eventToken, revenue is null ? [] : new() { ["price"] = revenue.Amount, ["currency"] = revenue.Currency });

    public void TrackAdRevenue(AdPlatform source, AdRevenue revenue) =>
        Write("ad_revenue", new() { ["source"] = $"{source}", ["price"] = revenue.Amount, ["currency"] = revenue.Currency });

    /// <summary>Not needed, as the file is about one player only.</summary>
    public void SetUserId(string userId) { }

    public void Log(string name, params (string Name, object Value)[] parameters) => Write(name, parameters.ToDictionary());

    void Write(string name, Dictionary<string, object> values) =>
        File.AppendAllText(path,
            $"{Time.Calendar.GetLocalNow():yyyy-MM-dd HH:mm:ss} {name}{(values.Count == 0 ? "" : " " + JsonSerializer.Serialize(values))}\n");
}
