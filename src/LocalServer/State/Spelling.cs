using System.Text;

namespace LocalServer.State;

/// <summary>Names that people type one way today and another way on their next computer.</summary>
static class Spelling
{
    /// <summary>In the order of the narrow ones.</summary>
    const string Kana = "。「」、・ヲァィゥェォャュョッーアイウエオカキクケコサシスセソタチツテトナニヌネノハヒフヘホマミムメモヤユヨラリルレロワン゛゜";

    /// <summary>The same for all ways to write a name, in capitals or not, wide or narrow. Databases keep it, so that it cannot change.</summary>
    public static string Plain(string name)
    {
        var plain = new StringBuilder(name.Length);
        foreach (char letter in name)
            plain.Append(letter switch
            {
                '\u3000' => ' ',
                >= '！' and <= '～' => (char)(letter - '！' + '!'),
                >= '｡' and <= 'ﾟ' => Kana[letter - '｡'],
                _ => letter,
            });
        // Narrow letters have their sound marks beside them.
        plain.Replace("ウ゛", "ヴ");
        foreach (char letter in "カキクケコサシスセソタチツテトハヒフヘホ")
            plain.Replace($"{letter}゛", $"{(char)(letter + 1)}");
        foreach (char letter in "ハヒフヘホ")
            plain.Replace($"{letter}゜", $"{(char)(letter + 2)}");
        return plain.ToString().ToUpperInvariant();
    }
}
