using System.Globalization;
using System.Text;

namespace Q8206.Util;

/// <summary>The rule for names that players enter: one line of characters that the fonts contain, no wider than the place for it.</summary>
public static class NameRule
{
    /// <summary>
    /// The number of bytes of a character in this encoding is its width. Characters that are not in it, such as Hangul, count as wide.
    /// </summary>
    static readonly Encoding UseEncoding = CodePagesEncodingProvider.Instance.GetEncoding("Shift_JIS", new EncoderReplacementFallback("??"),
        DecoderFallback.ReplacementFallback)!;

    /// <summary>Removes characters that cannot be drawn, including line breaks, and cuts the name to a width.</summary>
    /// <param name="width">The width in narrow characters. A wide one counts as two.</param>
    public static string Fit(string name, int width)
    {
        name = string.Concat(name.Where(IsLetter));
        while (UseEncoding.GetByteCount(name) - name.Count(IsAccented) > width)
            name = name[..^1];
        return name;
    }

    /// <summary>Latin letters such as é and ß, which that encoding lacks too, are as narrow as those without an accent.</summary>
    static bool IsAccented(char letter) => char.IsLetter(letter) && letter is >= 'À' and <= '\u024F' or >= '\u1E00' and <= '\u1EFF';

    /// <summary>
    /// Every character is drawn by itself. Those that only change or join their neighbours would look like separate ones, and are not allowed.
    /// </summary>
    static bool IsLetter(char letter) => Engine.Current.Text.Fonts.Has(letter) && char.GetUnicodeCategory(letter)
        is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark);

    /// <summary>Allows only such names in a text field.</summary>
    /// <param name="changed">Called with the corrected text after each change.</param>
    public static void Hold(this InputField field, int width, Action<string>? changed = null)
    {
        field.Limit = width;
        field.Validate = static (_, _, typed) => char.IsSurrogate(typed) ? '\0' : typed;
        field.Changed = value =>
        {
            string name = Fit(value, width);
            if (name != value)
                field.Text = name;
            changed?.Invoke(name);
        };
    }
}
