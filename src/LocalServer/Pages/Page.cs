/*
 * Chooses the page for a path, picks its language and writes it out as HTML. Find gives null for a
 * path without a page, and the request then goes on to the games' endpoints. Send is shared with
 * the sign-in forms, which get their pages from Of and hand their own HTML along.
 */
using System.Net;
using System.Text;
using LocalServer.Services;

namespace LocalServer.Pages;

/// <summary>Gives the game's own pages to browsers.</summary>
static class Page
{
    /// <summary>As the addresses name them, with the names that browsers use.</summary>
    static readonly (string Ours, string Browsers)[] Languages =
        [("en", "en"), ("jp", "ja"), ("kr", "ko"), ("tw", "zh-TW"), ("tw", "zh-HK"), ("tw", "zh-MO"), ("tw", "zh-Hant"), ("cn", "zh")];

    const string PartnerStore = "/store/android/";

    /// <summary>
    /// "/store/android/12" shows the partner page with the player that Partners knows for app 12.
    /// If the rest is no number, or nobody is found for it, the path is looked up among the other
    /// pages like any other.
    /// </summary>
    public static OwnPage? Find(string path, string acceptedLanguages) => path == "/store" ? Of("store", acceptedLanguages)
        : path.StartsWith(PartnerStore) && int.TryParse(path[PartnerStore.Length..], out int app) && Partners.SomebodyIn(app) is { } player
        ? Of("partner", acceptedLanguages).With(player) : OwnPage.Find(path)?.With("");

    /// <summary>A page in the first language of the browser that we speak, else in English.</summary>
    public static OwnPage Of(string name, string acceptedLanguages)
    {
        // The browser's order decides, and its q weights are not read. "fr-CH, ko;q=0.9" finds
        // nothing for French and then gives "kr". In the table the bare "zh" has to stay behind
        // the longer Chinese entries, since it is a prefix of them and would turn "zh-TW" into
        // "cn".
        foreach (string accepted in acceptedLanguages.Split(','))
            foreach (var (ours, browsers) in Languages)
                if (accepted.TrimStart().StartsWith(browsers, StringComparison.OrdinalIgnoreCase))
                    return OwnPage.Get(name, ours);
        return OwnPage.Get(name, "en");
    }

    const string Style = """
        body{margin:0;background:#efe3c4;color:#2e2a3b;font:17px/1.6 system-ui,"Noto Sans CJK JP",sans-serif}
        main{max-width:34em;margin:2em auto;background:#fff;border:3px solid #2e2a3b;border-radius:12px;overflow:hidden;box-shadow:8px 10px 0 #e4c26a}
        h1{margin:0;padding:.7em 1em;background:#c6dfd4;font-size:1.6em}section,form{margin:0 1.6em;padding:1em 0;border-bottom:3px solid #eadfc0}
        section:last-child,form:last-child{border:0}h2{margin:0;font-size:1.15em}p{margin:.2em 0 0}
        button,input{font:inherit;padding:.5em 1em;margin:.3em .4em .3em 0;border:3px solid #2e2a3b;border-radius:10px;
        background:#fffdf4;color:inherit}
        label{display:block;margin-top:.4em}label input{display:block;box-sizing:border-box;width:100%;max-width:20em}
        dl{margin:1em 0;padding:.8em 1em;background:#fffdf4;border:3px dashed #2e2a3b}
        dd{margin:0;font-weight:bold;font-size:1.3em;overflow-wrap:anywhere}
        .password{font-family:ui-monospace,monospace;text-transform:uppercase}:lang(ko){word-break:keep-all}
        button{cursor:pointer;font-weight:bold}button:hover{background:#c6dfd4}
        """;

    /// <summary>
    /// The page's own texts are escaped here, but "more" goes out as it is: whoever builds it has
    /// to escape what it contains.
    /// </summary>
    public static Task Send(this OwnPage page, HttpContext http, string more = "")
    {
        // The first entry wins, so "tw" is announced as "zh-TW". A page in a language that the
        // table lacks would make First throw.
        string language = Languages.First(language => language.Ours == page.Language).Browsers, title = Escape(page.Title);
        var html = new StringBuilder($"<!doctype html><html lang=\"{language}\"><meta charset=\"utf-8\"><meta name=\"viewport\" content=\"width=device-width\"><title>{title}</title><style>{Style}</style><main><h1>{title}</h1>");
        foreach (var matter in page.Matters)
            html.Append($"<section><h2>{Escape(matter.Title)}</h2><p>{Escape(matter.Text)}</p></section>");
        http.Response.ContentType = "text/html; charset=utf-8";
        return http.Response.WriteAsync(html.Append(more).Append("</main></html>").ToString());
    }

    /// <summary>
    /// Quotes are encoded too, so the result also fits into a double-quoted attribute, as the forms
    /// use it.
    /// </summary>
    public static string Escape(string text) => WebUtility.HtmlEncode(text);
}
