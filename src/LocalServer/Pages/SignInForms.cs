using System.Text;
using LocalServer.Services;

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
        var page = Read("signin-password");
        var (back, wrong, start, who, secret) = (Escaped(page, 0), Escaped(page, 1), Escaped(page, 2), Escaped(page, 3), Escaped(page, 4));
        string advice = name == "" ? back.Text : $"<b role=\"alert\">{wrong.Title}</b><br>{wrong.Text}";
        return SendSecret(page, $"""
            <form method="post"><h2>{back.Title}</h2><p>{advice}</p>{NameField(name)}
            <label>{secret.Title}<input name="password" class="password" type="password" maxlength="100" value="{Page.Escape(password)}" required
            autocomplete="current-password" autocapitalize="characters" spellcheck="false"></label>
            <script>document.forms[0].password.type = 'text' /* browsers save only what was hidden */</script><button>{secret.Text}</button></form>
            <form method="post"><h2>{start.Title}</h2><p>{start.Text}</p>{NameField("")}<button name="new" value="yes">{who.Text}</button></form>
            """);

        string NameField(string value) =>
            $"<label>{who.Title}<input name=\"name\" maxlength=\"30\" autocomplete=\"username\" value=\"{Page.Escape(value)}\" required></label>";
    }

    /// <summary>Too many have begun here today.</summary>
    public Task AskForPatience()
    {
        http.Response.StatusCode = 429;
        return Read("signin-tomorrow").Send(http);
    }

    /// <summary>What somebody new has to keep. He signs in with it at once, so that his browser offers to keep it as well.</summary>
    public Task ShowNote(string name, string password)
    {
        OwnPage note = Read("signin-note"), page = Read("signin-password");
        var done = Escaped(note, 0);
        name = Page.Escape(name);
        return SendSecret(note, $"""
            <form method="post"><dl><dt><b>{Page.Escape(page.Title)}</b></dt><dt>{Escaped(page, 3).Title}</dt><dd>{name}</dd>
            <dt>{Escaped(page, 4).Title}</dt><dd class="password">{password}</dd></dl>
            <input name="name" value="{name}" autocomplete="username" hidden>
            <input name="password" type="password" value="{password}" autocomplete="new-password" hidden>
            <script>history.replaceState(null, '', location.href) /* to load it again would make another password */</script>
            <p>{done.Text}</p><button>{done.Title}</button></form>
            """);
    }

    static (string Title, string Text) Escaped(OwnPage page, int matter) =>
        (Page.Escape(page.Matters[matter].Title), Page.Escape(page.Matters[matter].Text));

    /// <summary>What stands there is not for the next one at this computer.</summary>
    Task SendSecret(OwnPage page, string forms)
    {
        http.Response.Headers.CacheControl = "no-store";
        return (page with { Matters = [] }).Send(http, forms);
    }
}
