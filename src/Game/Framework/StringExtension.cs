using System.Web;

namespace Q8206;

public static class StringExtension
{
    /// <summary>
    /// Without line breaks, and with a backslash before quotes and backslashes. The server undoes this in names, beside
    /// what JSON itself escapes.
    /// </summary>
    public static string ConvertJsonString(this string text) =>
        text.Replace("\r", "").Replace("\n", "").Replace("\\", "\\\\").Replace("\"", "\\\"");

    /// <summary>The path with a query of these names and values, in their order.</summary>
    public static string AddQuerieParameter(this string path, IEnumerable<KeyValuePair<string, object>> parameters) =>
        path + "?" + string.Join("&", parameters.Select(entry => $"{entry.Key}={HttpUtility.UrlEncode($"{entry.Value}")}"));
}
