namespace Q8206;

/// <summary>
/// Words that are printed on a screen like the lines of a form, and that no code ever looks up. The catalogue of terms is
/// closed, so they stand where the screen is built, in all five languages.
/// </summary>
public static class ScreenWord
{
    /// <summary>The one for the current language.</summary>
    public static string Of(string japanese, string english, string korean, string traditionalChinese, string simplifiedChinese) =>
        ScriptLocalization.Language switch
    {
        "Japanese" => japanese,
        "Korean" => korean,
        "Chinese (Taiwan)" => traditionalChinese,
        "Chinese" => simplifiedChinese,
        _ => english,
    };
}
