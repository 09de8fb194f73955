using System.Web;

namespace Q8206;

public static class StringExtension
{
    /// <summary>
    /// Replaces line breaks, and puts a backslash before quotes and backslashes. The server expects this in names, in addition to the usual escapes
    /// of JSON.
    /// </summary>
    public static string ConvertJsonString(this string text, string replaceString = "") =>
        text.Replace("\r\n", replaceString).Replace("\r", replaceString).Replace("\n", replaceString).Replace("\\", "\\\\").Replace("\"", "\\\"");

    /// <summary>The normal form of a full-width letter, digit or sign, as Japanese keyboards write them.</summary>
    public static char ToNarrow(this char letter) => letter is >= '！' and <= '～' ? (char)(letter - '！' + '!') : letter;

    /// <summary>Consecutive pieces of so many letters; the last one may be shorter. None for a count below 1.</summary>
    public static string[] SubstringAtCount(this string text, int count) =>
        count < 1 ? [] : [.. text.Chunk(count).Select(piece => new string(piece))];

    /// <summary>The path with a query of these names and values, in their order; null for none.</summary>
    public static string AddQuerieParameter(this string path, IEnumerable<KeyValuePair<string, object>>? parameters) => parameters is null
        ? path : path + "?" + string.Join("&", parameters.Select(entry => $"{entry.Key}={HttpUtility.UrlEncode($"{entry.Value}")}"));
}
