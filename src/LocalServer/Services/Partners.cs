using static LocalServer.Services.Missions;

namespace LocalServer.Services;

/// <summary>
/// The other apps of the linkage. This server has none: their players are made up, accept after a while and clear a mission now and then.
/// </summary>
static class Partners
{
    /// <summary>A partner app: the numbers of its players, and its missions by type.</summary>
    public sealed record App(int Id, string[] Players, (int Type, int[] Ids)[] Missions);

    static readonly (int, int[])[] InnMissions = [(Special, [1, 2, 3, 4, 5, 6, 7, 8, 9, 10]), (Daily, [15, 16]), (Weekly, [19, 20])];

    public static readonly App[] All =
    [
        new(101, ["101000123", "101000456"], InnMissions),
        new(102, ["102000123", "102000456"], InnMissions),
        new(103, ["103000123", "103000456"], InnMissions),
        new(104, ["104000123", "104000456"], InnMissions),
        new(201, ["201000123", "201000456"], [(Special, [1, 2])]),
        new(301, ["301000123", "301000456"], [(Special, [1, 2, 3, 4])]),
        new(501, ["501000123", "501000456"], [(Special, [1, 2, 3, 4, 5, 6]), (Daily, [14]), (Weekly, [15]), (Monthly, [16])]),
    ];

    /// <summary>Whom one can ask for a link there, with points as people write it; nothing for an app that there isn't.</summary>
    public static string? SomebodyIn(int app) =>
        Array.Find(All, one => one.Id == app)?.Players[0] is { } player ? $"{player[..3]}.{player[3..6]}.{player[6..]}" : null;

    public static App Find(int id) => Array.Find(All, app => app.Id == id) ?? throw new Refusal(Fault.UnknownApp);
}
