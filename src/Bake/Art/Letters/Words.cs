namespace Bake.Art;

/// <summary>The language that is being drawn in.</summary>
public static class Words
{
    [ThreadStatic]
    static Language _language;

    /// <summary>Every language, with its name in addresses.</summary>
    public static readonly (Language Language, string Name)[] Languages =
        [.. Enum.GetValues<Language>().Select(static language => (language, Define.Path((LocalizeType)language)))];

    /// <summary>Japanese, as long as nobody wants another.</summary>
    public static Language Language => _language == default ? Language.Japanese : _language;

    /// <summary>Draws something in a language.</summary>
    public static void In(Language language, Action draw)
    {
        var before = _language;
        _language = language;
        draw();
        _language = before;
    }
}
