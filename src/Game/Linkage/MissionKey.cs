using System.Globalization;
using Q8206.Definition;
using Q8206.Network;
using Q8206.Util;

namespace Q8206.Cooperation;

/// <summary>Which mission of which app, as one word where rewards are noted.</summary>
public readonly record struct MissionKey(int App, CooperationMissionType Type, int Id)
{
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{App}/{(int)Type}/{Id}");

    static MissionKey Read(string word) =>
        word.Split('/') is [var app, var type, var id] && int.TryParse(app, out int a) && int.TryParse(type, out int t) && int.TryParse(id, out int i)
            ? new(a, (CooperationMissionType)t, i) : default;

    /// <summary>Takes rewards from the linkage server, and answers for which missions it has given them.</summary>
    public static async Task<TaskResult<IReadOnlyCollection<string>>> Receive(IReadOnlyCollection<string> words, bool isQuiet)
    {
        var claims = words.Select(Read).Select(static key => new CooperationMissionList(key.App, [new() { Id = key.Id, Type = key.Type }]));
        var result = await CooperationRestClient.ReceiveReward(claims, onError: static _ => { }, isQuiet: isQuiet);
        string[] received = [.. from list in result.ResultData ?? []
                                from mission in list.MissionList
                                select new MissionKey(list.AppId, mission.Type, mission.Id).ToString()];
        return new(result.IsSuccess, received, result.ErrorCode) { IsEnded = result.IsEnded };
    }
}
