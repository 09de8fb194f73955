using Q8206;

namespace Bake.Texts;

/// <summary>Makes the tables that the game looks its texts up in, one for each language.</summary>
public static class TextTables
{
    public static void Bake(Output output)
    {
        var sources = new TextSources(Path.Combine(output.Content, "texts"));
        foreach (var (code, language) in TextSources.Languages)
            output.Text(ScriptLocalization.AddressOf(Define.Localize((LocalizeType)language)), Table(sources, code));
    }

    /// <summary>A line for each term: its key, a tab and the text.</summary>
    public static string Table(TextSources sources, string language) =>
        string.Concat(sources.Terms.Select(term => $"{term.Key}\t{Bonds.Mark(term.Texts.GetValueOrDefault(language) ?? "")}\n"));
}
