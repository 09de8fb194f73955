using System.Text.Json.Serialization;

namespace Q8206.Util;

/// <summary>What a notice tells of. The numbers stand in stored schedules.</summary>
public enum NoticeType
{
    None, StaminaMax, OfficeExpand, OfflineReward,
}

/// <summary>A notice that is to come.</summary>
/// <param name="Id">Its kind.</param>
/// <param name="Index">Tells notices of a kind apart; for a room's floor its id.</param>
/// <param name="Ticks">When, by the computer's own clock.</param>
public sealed record LocalNotificationData(NoticeType Id, int Index, long Ticks, string Title, string Message)
{
    /// <summary>It fell due, but this computer shows no notices: the next start tells it.</summary>
    [JsonIgnore] public bool IsUntold { get; init; }
}
