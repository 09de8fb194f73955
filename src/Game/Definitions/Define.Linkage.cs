namespace Q8206.Definition;

using static CooperationMissionType;

public static partial class Define
{
    /// <summary>
    /// The token under which the attribution service counts an event; one without a token is not sent. The player's own log
    /// calls events by their names.
    /// </summary>
    public static string AttributionToken(AttributionDefine trackingType) =>
        Settings.Current.EventTokens.GetValueOrDefault(trackingType.ToString(), Settings.Current.EventLog ? trackingType.ToString() : "");

    /// <summary>Number and type of one of this game's own missions.</summary>
    public static (int MissionId, CooperationMissionType Type) GetMyCooperationMissionInfo(
        MyCooperationMissionKind kind) =>
        ((int)kind, kind is not MyCooperationMissionKind.None && Enum.IsDefined(kind) ? Special : None);

    public static CooperationMissionGroup GetCooperationMissionGroupFromType(CooperationMissionType type) => type switch
    {
        Special => CooperationMissionGroup.Special,
        Repeat_Daily or Repeat_Weekly or Repeat_Monthly => CooperationMissionGroup.Repeat,
        _ => CooperationMissionGroup.None,
    };

    /// <summary>How far a mission is. The times of clearing and of receiving the reward are 0 until then.</summary>
    public static CooperationMissionStatus GetMissionStatus(
        CooperationMissionType type, long received, long cleared, long deadline)
    {
        if (received == 0)
            return cleared == 0 ? CooperationMissionStatus.NOT_CLEARED : CooperationMissionStatus.CLEARED;
        // A repeated mission whose time has run out starts again.
        var isOver = deadline <= 0 && GetCooperationMissionGroupFromType(type) is CooperationMissionGroup.Repeat;
        return isOver ? CooperationMissionStatus.NOT_CLEARED : CooperationMissionStatus.RECIEVED;
    }

    /// <summary>Last second of a mission's day, week or month. Days change at three in the morning of Japan.</summary>
    public static long GetCooperationMissionDeadLine(long nowTime, CooperationMissionType type)
    {
        var today = DateTimeOffset.FromUnixTimeSeconds(nowTime).AddHours(9 - 3).Date;
        var lastDay = type switch
        {
            Repeat_Daily => today.AddDays(1),
            Repeat_Weekly => today.AddDays((DayOfWeek.Saturday - today.DayOfWeek + 1) % 7 + 1),
            Repeat_Monthly => new DateTime(today.Year, today.Month, 1).AddMonths(1),
            _ => today,
        };
        return new DateTimeOffset(lastDay, TimeSpan.FromHours(9)).AddHours(3).ToUnixTimeSeconds() - 1;
    }
}
