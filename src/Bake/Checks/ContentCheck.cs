using System.Reflection;
using Bake.Tables;
using Bake.Texts;
using Q8206;

namespace Bake.Checks;

/// <summary>Checks that tables, maps, texts and drawings fit together.</summary>
/// <param name="Faults">A line for each thing that does not fit.</param>
public sealed record ContentCheck(IReadOnlyList<string> Faults)
{
    public static readonly MethodInfo ByItself = ((Func<string, string, ContentCheck>)Run).Method;

    public static ContentCheck Run(string content, string assets)
    {
        var check = Run(GameTables.Read(content), Path.Combine(content, "texts"), new BakedAssets(assets));
        return new([.. check.Faults, .. TextCheck.PageFaults(Path.Combine(content, "pages")), .. Sound.Catalogue.Misnamed(content)]);
    }

    public static ContentCheck Run(GameTables tables, string texts, BakedAssets assets)
    {
        var sources = new TextSources(texts);
        // Whether a term of the catalogue has its texts is said once, by the check of texts.
        var check = new TableCheck(tables, sources.Terms.Select(term => term.Key).Concat(ScriptTerms.All).ToHashSet(), assets);
        Relations.Check(check, tables, assets);
        return new([.. TextCheck.Faults(texts), .. check.Faults]);
    }
}
