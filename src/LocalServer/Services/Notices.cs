using LocalServer.State;

namespace LocalServer.Services;

/// <summary>What the games are told before anybody logs in: maintenance and the version that they need.</summary>
static class Notices
{
    /// <summary>Games of this version and later may start.</summary>
    const string FirstVersion = "1.0.9";

    public static readonly string[] Languages = ["en", "tw", "cn", "jp", "kr"];

    static readonly Dictionary<string, string> Usual = new()
    {
        ["en"] = "We're tidying up.\nBack in five minutes.",
        ["tw"] = "正在整理中。\n五分鐘就回來。",
        ["cn"] = "正在整理中。\n五分钟就回来。",
        ["jp"] = "ただいま片付け中です。\n五分で戻ります。",
        ["kr"] = "지금 정리하고 있어요.\n5분 뒤에 옵니다.",
    };

    public static object AppData(Call call)
    {
        string version = call.Data.Setting("version") ?? FirstVersion;
        bool isClosed = IsClosed(call.Data);
        var texts = Texts(call.Data);
        // The games read the part of their own kind of device.
        return new { ver = Both(version), maintenance = Both(isClosed), maintDesc = Both(texts), adreward = 0 };

        static object Both(object value) => new { android = value, ios = value };
    }

    public static bool IsClosed(Database data) => data.Setting("maintenance") == "on";

    public static Dictionary<string, string> Texts(Database data) =>
        Languages.ToDictionary(language => language, language => IsClosed(data) ? data.Setting("maintenance " + language) ?? Usual[language] : "");
}
