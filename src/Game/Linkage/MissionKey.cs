using System.Globalization;
using Q8206.Network;

namespace Q8206.Cooperation;

/// <summary>Identifies a mission of a linked game. As text it stands in the save, where rewards are noted.</summary>
/// <param name="Deadline">When the day, week or month of a repeated mission ends; 0 for the present one, and for what is done once.</param>
public readonly record struct MissionKey(int App, CooperationMissionType Type, int Id, long Deadline = 0)
{
    public override string ToString() =>
        string.Create(CultureInfo.InvariantCulture, $"{App}/{(int)Type}/{Id}{(Deadline > 0 ? $"/{Deadline}" : "")}");

    static MissionKey Read(string word) =>
        Array.ConvertAll(word.Split('/'), static part => long.TryParse(part, out long number) ? number : 0) is [var app, var type, var id, .. var end]
            ? new((int)app, (CooperationMissionType)type, (int)id, end.FirstOrDefault()) : default;

    /// <summary>Takes rewards from the linkage server, and answers for which missions it has given them.</summary>
    public static async Task<TaskResult<IReadOnlyCollection<string>>> Receive(IReadOnlyCollection<string> words, bool isQuiet)
    {
        var claims = words.Select(Read).Select(static key =>
            new CooperationMissionList(key.App, [new() { Id = key.Id, Type = key.Type, Deadline = key.Deadline }]));
        var result = await CooperationRestClient.ReceiveReward(claims, Failure.ForCaller, isQuiet: isQuiet);
        var received = (from list in result.ResultData ?? []
                        from mission in list.MissionList
                        select new MissionKey(list.AppId, mission.Type, mission.Id)).ToHashSet();
        return new(result.IsSuccess, [.. words.Where(word => received.Contains(Read(word) with { Deadline = 0 }))], result.ErrorCode)
        {
            IsEnded = result.IsEnded,
        };
    }

    /// <summary>Notes in the save what has been paid, in case the server loses that. Missions whose time is over are dropped.</summary>
    public static void Remember(IEnumerable<string> paid)
    {
        long now = Director.I.Time.GetNowTime();
        DataStore.Cooperation.SetPaidMissions(
        [
            .. DataStore.Cooperation.GetPaidMissions().Where(word => Read(word).Deadline is var end && (end == 0 || end > now)),
            .. paid,
        ]);
    }

    public bool IsPaid => DataStore.Cooperation.GetPaidMissions().Contains(ToString());
}
