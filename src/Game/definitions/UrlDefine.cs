using Q8206.Data;

namespace Q8206.Definition;

/// <summary>
/// Addresses of the game's web pages in the player's language. Their hosts are settings; a page whose host is not set
/// has no address.
/// </summary>
public static class UrlDefine
{
    /// <summary>Where the terms of service and the privacy policy lie.</summary>
    public static string ContentHost { get; set; } = "";
    public static string HelpHost { get; set; } = "";
    public static string SupportHost { get; set; } = "";

    /// <summary>The game's page in the store.</summary>
    public static string Store { get; set; } = "";

    public static string TermsOfService => Page(ContentHost, "/html/prod/{0}/terms/license_{0}.html");
    public static string PrivacyPolicy => Page(ContentHost, "/html/prod/{0}/terms/privacypolicy_{0}.html");
    public static string Support => Page(SupportHost, "/games-support-{0}/");
    public static string HelpPage => Page(HelpHost, "/prod/html/{0}/index.html");
    public static string CooperationHelp => Page(HelpHost, "/prod/html/{0}/about_collabomission.html");

    private static string Page(string host, string path) =>
        host == "" ? "" : host + string.Format(path, Define.Path(DataStore.User.GetLocalize()));
}
