namespace Q8206.Util;

/// <summary>Finds the texts whose names are put together from a record's ids.</summary>
public static class Localization
{
    /// <summary>The text that the sheet holds under its own name and the ids; null when there is none.</summary>
    public static string? GetText(LocalizeSheet sheet, int id = -1, int secondId = -1) =>
        GetText(sheet, Define.Name(sheet), id, secondId);

    /// <summary>The text that a sheet of this name holds under the same name and the ids; null when there is none.</summary>
    public static string? GetText(string term, int id = -1, int secondId = -1) => GetSheetText(term, term, id, secondId);

    /// <summary>
    /// The text of the key, followed by the ids that are not negative: key "Parameter" and id 2 ask for Parameter_2.
    /// Null when there is none; an empty text when the current language lacks it.
    /// </summary>
    public static string? GetText(LocalizeSheet sheet, string key, int id = -1, int secondId = -1) =>
        GetSheetText(Define.Name(sheet), key, id, secondId);

    public static string? GetSheetText(string sheetName, string key, int id = -1, int secondId = -1) =>
        ScriptLocalization.Find(sheetName, (id, secondId) switch
        {
            ( < 0, _) => key,
            (_, < 0) => $"{key}_{id}",
            _ => $"{key}_{id}_{secondId}",
        });
}
