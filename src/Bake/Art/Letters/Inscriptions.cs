using Bake.Texts;

namespace Bake.Art;

/// <summary>Words that stand in drawings. Whoever draws them is baked anew when one of them changes, and nobody else.</summary>
static class Inscriptions
{
    static readonly IReadOnlyDictionary<string, IReadOnlyDictionary<string, string>> Texts =
        TextSources.Plain(ArtData.Locate("texts/screens/Inscriptions.txt"));

    /// <summary>In the language that is being drawn in.</summary>
    public static string Get(string name) => Texts[name][TextSources.CodeOf(Words.Language)].Replace("\\n", "\n");
}
