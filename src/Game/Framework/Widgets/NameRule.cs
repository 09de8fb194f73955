using System.Globalization;
using System.Text;

namespace Q8206.Util;

/// <summary>What players may call things: one line of letters that can be drawn, no wider than its place.</summary>
public static class NameRule
{
    /// <summary>Its bytes are the widths of letters. Those that it lacks, such as Hangul, are wide.</summary>
    static readonly Encoding UseEncoding = CodePagesEncodingProvider.Instance.GetEncoding("Shift_JIS", new EncoderReplacementFallback("??"),
        DecoderFallback.ReplacementFallback)!;

    /// <summary>Takes out what cannot be drawn, line breaks among it, and cuts off what is too long.</summary>
    /// <param name="width">In narrow letters; wide ones count two.</param>
    public static string Fit(string name, int width)
    {
        name = string.Concat(name.Where(IsLetter));
        while (UseEncoding.GetByteCount(name) > width)
            name = name[..^1];
        return name;
    }

    /// <summary>Letters are drawn one by one, so what only changes the one before it, or joins two, would be a sign of its own.</summary>
    static bool IsLetter(char letter) => Engine.Current.Text.Fonts.Has(letter) && char.GetUnicodeCategory(letter)
        is not (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark);

    /// <summary>Lets a field take only such names.</summary>
    /// <param name="changed">Hears of each change, after it has been made to fit.</param>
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
