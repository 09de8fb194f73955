using Q8206.Data;
using Q8206.Util;

namespace Q8206.Definition;

/// <summary>
/// Addresses of the game's web pages in the player's language. Their hosts are settings; without one the address is a
/// path alone, which leads to the page inside the game.
/// </summary>
public static class UrlDefine
{
    /// <summary>Where the terms of service and the privacy policy lie.</summary>
    public static string ContentHost { get; set; } = "";
    public static string HelpHost { get; set; } = "";
    public static string SupportHost { get; set; } = "";

    /// <summary>The game's page in the store.</summary>
    public static string Store { get; set; } = "";

    public static string TermsOfService => Page(ContentHost, "terms");
    public static string PrivacyPolicy => Page(ContentHost, "privacy");
    public static string Support => Page(SupportHost, "support");
    public static string HelpPage => Page(HelpHost, "help");
    public static string CooperationHelp => Page(HelpHost, "links");

    private static string Page(string host, string name) => host + OwnPage.PathOf(name, Define.Path(DataStore.User.GetLocalize()));
}
