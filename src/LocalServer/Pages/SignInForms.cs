using System.Text;
using LocalServer.Services;
using Q8206.Util;

namespace LocalServer.Pages;

/// <summary>What players see while they sign in. It names the service, since with another one they are somebody else.</summary>
sealed class SignInForms(HttpContext http, string provider)
{
    OwnPage Read(string name) => Page.Of(name, http.Request.Headers.AcceptLanguage.ToString()).With(Identities.NameOf(provider));

    /// <summary>Offered beside the names that were used before.</summary>
    static readonly string[] Suggested = ["Sumi", "Nitta", "Kiyo"];

    public Task AskName(IEnumerable<string> known)
    {
        var page = Read("signin");
        var form = new StringBuilder("<form method=\"post\">");
        foreach (string name in known.Union(Suggested))
            form.Append($"<button name=\"name\" value=\"{Page.Escape(name)}\">{Page.Escape(name)}</button>");
        // The last matter of the page labels the field for a name of one's own.
        form.Append($"</form><form method=\"post\"><input name=\"name\" maxlength=\"30\" required><button>{Page.Escape(page.Matters[^1].Title)}</button></form>");
        return (page with { Matters = [.. page.Matters.SkipLast(1)] }).Send(http, form.ToString());
    }

    /// <summary>Where others play, too, a name alone would open its company to everybody.</summary>
    /// <param name="name">What was typed before and belongs to nobody, as does <paramref name="password"/>.</param>
    public Task AskPassword(string name = "", string password = "")
    {
        var (page, words) = ReadSecret();
        string wrong = name == "" ? "" : $"<p role=\"alert\"><b>{words["key"].Text}</b></p>";
        return page.Send(http, $"""
            <form method="post"><h2>{words["key"].Title}</h2>{wrong}{NameField(name)}
            <label>{words["edit"].Title}<input name="password" class="password" type="password" maxlength="100" value="{Page.Escape(password)}" required
            autocomplete="current-password" autocapitalize="characters" spellcheck="false"></label>
            <script>document.forms[0].password.type = 'text' /* browsers save only what was hidden */</script><button>{words["edit"].Text}</button></form>
            <form method="post"><h2>{words["gift"].Title}</h2><p>{words["gift"].Text}</p>{NameField("")}
            <button name="new" value="yes">{words["account"].Text}</button></form>
            """);

        string NameField(string value) => $"""
            <label>{words["account"].Title}<input name="name" maxlength="30" autocomplete="username" value="{Page.Escape(value)}" required></label>
            """;
    }

    /// <summary>What somebody new has to keep. He signs in with it at once, so that his browser offers to keep it as well.</summary>
    public Task ShowNote(string name, string password)
    {
        var (page, words) = ReadSecret();
        return (page with { Title = words["document"].Title }).Send(http, $"""
            <form method="post"><p>{words["document"].Text}</p>
            <dl><dt><b>{page.Title}</b></dt><dt>{words["account"].Title}</dt><dd>{Page.Escape(name)}</dd>
            <dt>{words["edit"].Title}</dt><dd class="password">{password}</dd></dl>
            <input name="name" value="{Page.Escape(name)}" autocomplete="username" hidden>
            <input name="password" type="password" value="{password}" autocomplete="new-password" hidden>
            <script>history.replaceState(null, '', location.href) /* to load it again would make another password */</script>
            <p>{words["check"].Text}</p><button>{words["check"].Title}</button></form>
            """);
    }

    /// <summary>A page without sections, and its words by their icons. What stands there is not for the next one at this computer.</summary>
    (OwnPage Page, Dictionary<string, OwnPage.Matter> Words) ReadSecret()
    {
        http.Response.Headers.CacheControl = "no-store";
        var page = Read("signin-password");
        return (page with { Matters = [] }, page.Matters.ToDictionary(static matter => matter.Icon));
    }
}
