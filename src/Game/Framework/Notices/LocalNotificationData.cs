using System.Text.Json.Serialization;

namespace Q8206.Util;

/// <summary>What a notice is about. The numbers are stored with scheduled notices.</summary>
public enum NoticeType
{
    None, StaminaMax, OfficeExpand, OfflineReward,
}

/// <summary>A scheduled notice.</summary>
/// <param name="Id">Its kind.</param>
/// <param name="Index">Tells notices of a kind apart; for a room's floor its id.</param>
/// <param name="Ticks">When it is due, by the computer's own clock.</param>
public sealed record LocalNotificationData(NoticeType Id, int Index, long Ticks, string Title, string Message)
{
    /// <summary>It was due, but this computer cannot show notices, so the player gets it at the next start of the game.</summary>
    [JsonIgnore] public bool IsUntold { get; init; }
}
