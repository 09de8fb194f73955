using System.Collections.Frozen;
using System.Net;
using System.Text;

namespace LocalServer.Pages;

/// <summary>
/// Help, terms and the like, in the languages of the game. The game shows some of them in a window of its own, which understands
/// just this form: one <c>h1</c>, then a <c>section</c> for each matter with an <c>h2</c>, one <c>p</c> and, in
/// <c>data-icon</c>, the name of one of the game's icons.
/// </summary>
sealed record Page(string Language, string Title, IReadOnlyList<Page.Matter> Matters)
{
    /// <summary>A question and its answer, or a clause and its text.</summary>
    public sealed record Matter(string Icon, string Title, string Text);

    /// <summary>As the addresses name them, with the names that browsers use.</summary>
    static readonly (string Ours, string Browsers)[] Languages = [("en", "en"), ("jp", "ja"), ("kr", "ko"), ("tw", "zh-TW"), ("cn", "zh")];

    static readonly FrozenDictionary<(string Name, string Language), Page> All = Read();

    static readonly FrozenDictionary<string, Page> ByPath = (
        from language in Languages
        let l = language.Ours
        from place in new[]
        {
            ($"/html/prod/{l}/terms/license_{l}.html", "terms"), ($"/html/prod/{l}/terms/privacypolicy_{l}.html", "privacy"),
            ($"/prod/html/{l}/index.html", "help"), ($"/prod/html/{l}/about_collabomission.html", "links"), ($"/games-support-{l}/", "support"),
        }
        select (place.Item1, All[(place.Item2, l)])).ToFrozenDictionary(entry => entry.Item1, entry => entry.Item2);

    public static Page? Find(string path, string acceptedLanguages) =>
        path == "/store" ? Of("store", acceptedLanguages) : ByPath.GetValueOrDefault(path);

    /// <summary>A page in the first language of the browser that we speak, else in English.</summary>
    public static Page Of(string name, string acceptedLanguages)
    {
        foreach (string accepted in acceptedLanguages.Split(','))
            foreach (var (ours, browsers) in Languages.Reverse())
                if (accepted.TrimStart().StartsWith(browsers == "zh-TW" ? "zh-TW" : browsers, StringComparison.OrdinalIgnoreCase)
                    && !(ours == "cn" && accepted.Contains("zh-TW", StringComparison.OrdinalIgnoreCase))) return All[(name, ours)];
        return All[(name, "en")];
    }

    /// <summary>
    /// Each block of the text file is a matter: its icon, or "page" and a name for the title of a new page, then a line for each
    /// language with title and text.
    /// </summary>
    static FrozenDictionary<(string, string), Page> Read()
    {
        using var reader = new StreamReader(typeof(Page).Assembly.GetManifestResourceStream("Pages")!);
        Dictionary<(string, string), Page> pages = [];
        string name = "", icon = "";
        bool isTitle = false;
        while (reader.ReadLine() is { } line)
        {
            if (line is "" or ['#', ..]) continue;
            if (!line.StartsWith(' '))
            {
                isTitle = line.StartsWith("page ");
                (name, icon) = isTitle ? (line[5..], "") : (name, line);
                continue;
            }
            string language = line[2..4];
            string[] parts = line[5..].Split(" | ", 2);
            if (isTitle) pages[(name, language)] = new(language, parts[0], new List<Matter>());
            else ((List<Matter>)pages[(name, language)].Matters).Add(new(icon, parts[0], parts[1]));
        }
        return pages.ToFrozenDictionary();
    }

    const string Style = """
        body{margin:0;background:#efe3c4;color:#2e2a3b;font:17px/1.6 system-ui,"Noto Sans CJK JP",sans-serif}
        main{max-width:34em;margin:2em auto;background:#fff;border:3px solid #2e2a3b;border-radius:12px;overflow:hidden;box-shadow:8px 10px 0 #e4c26a}
        h1{margin:0;padding:.7em 1em;background:#c6dfd4;font-size:1.6em}section,form{margin:0 1.6em;padding:1em 0;border-bottom:3px solid #eadfc0}
        section:last-child,form:last-child{border:0}h2{margin:0;font-size:1.15em}p{margin:.2em 0 0}
        button,input{font:inherit;padding:.5em 1em;margin:.3em .4em .3em 0;border:3px solid #2e2a3b;border-radius:10px;background:#fffdf4;color:inherit}
        button{cursor:pointer;font-weight:bold}button:hover{background:#c6dfd4}
        """;

    public Task Send(HttpContext http, string more = "", int status = 200)
    {
        var html = new StringBuilder($"<!doctype html><html lang=\"{Languages.First(language => language.Ours == Language).Browsers}\"><meta charset=\"utf-8\"><meta name=\"viewport\" content=\"width=device-width\"><title>{Escape(Title)}</title><style>{Style}</style><main><h1>{Escape(Title)}</h1>");
        foreach (var matter in Matters)
            html.Append($"<section data-icon=\"{Escape(matter.Icon)}\"><h2>{Escape(matter.Title)}</h2><p>{Escape(matter.Text)}</p></section>");
        http.Response.StatusCode = status;
        http.Response.ContentType = "text/html; charset=utf-8";
        return http.Response.WriteAsync(html.Append(more).Append("</main></html>").ToString());
    }

    public static string Escape(string text) => WebUtility.HtmlEncode(text);
}
