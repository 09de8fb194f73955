using Q8206.Network;

namespace Q8206.Definition;

/// <summary>
/// Addresses of the game's web pages in the player's language. Their hosts are settings; without one the address is a
/// path alone, which leads to the page inside the game.
/// </summary>
public static class UrlDefine
{
    /// <summary>The game's page in the store, where new versions are; empty until a server is known.</summary>
    public static string Store => StorePage("/store?id=com.tovk.brindlemoor");

    /// <summary>Of any game that this one is linked with, by its path.</summary>
    public static string StorePage(string path) => ServerConfig.Find() is { IsCompletedSuccessfully: true, Result: var server } && path != ""
        ? server.PageUrl + path : "";

    public static string TermsOfService => Page(Settings.Current.ContentHost, "terms");
    public static string PrivacyPolicy => Page(Settings.Current.ContentHost, "privacy");
    public static string Support => Page(Settings.Current.SupportHost, "support");
    public static string HelpPage => Page(Settings.Current.HelpHost, "help");
    public static string CooperationHelp => Page(Settings.Current.HelpHost, "links");

    static string Page(string host, string name) => host + OwnPage.PathOf(name, Define.Path(DataStore.User.GetLocalize()));
}
