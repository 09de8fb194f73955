using System.Collections.Immutable;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;

namespace Brindlemoor.Generators;

/// <summary>
/// Writes <c>ScriptTerms</c> (the key of every term) and the accessors of <c>ScriptLocalization</c> (its text in the
/// current language) from catalogue.txt, so that a text which does not exist fails to compile.
/// </summary>
[Generator]
public sealed class TermGenerator : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        var catalogue = context.AdditionalTextsProvider
            .Where(file => Path.GetFileName(file.Path) == "catalogue.txt")
            .Select((file, cancel) => file.GetText(cancel)?.ToString() ?? "");
        context.RegisterSourceOutput(catalogue, (output, text) =>
        {
            var categories = Read(text);
            output.AddSource("ScriptTerms.g.cs", SourceText.From(Terms(categories), Encoding.UTF8));
            output.AddSource("ScriptLocalization.g.cs", SourceText.From(Accessors(categories), Encoding.UTF8));
        });
    }

    /// <summary>The categories in order with their terms; the first has no name and holds the bare terms.</summary>
    static ImmutableArray<(string Name, List<string> Terms)> Read(string text)
    {
        var categories = ImmutableArray.CreateBuilder<(string Name, List<string> Terms)>();
        categories.Add(("", []));
        foreach (var line in text.Split('\n').Select(line => line.Trim()).Where(line => line != "" && line[0] != '#'))
        {
            if (line[0] == '[')
                categories.Add((line.Trim('[', ']'), []));
            else
                categories[categories.Count - 1].Terms.AddRange(line.Split(' ').SelectMany(TermRuns.Expand));
        }
        return categories.ToImmutable();
    }

    static string Terms(ImmutableArray<(string Name, List<string> Terms)> categories)
    {
        var code = new StringBuilder("""
            namespace Q8206;

            /// <summary>The key of every term, by category.</summary>
            public static class ScriptTerms
            {

            """);
        Members(code, categories, (name, key) => $"public const string {name} = \"{key}\";");
        code.AppendLine("    /// <summary>Every key there is, in the order of the catalogue.</summary>");
        code.AppendLine("    public static System.Collections.Generic.IReadOnlyList<string> All { get; } =");
        code.AppendLine("    [");
        foreach (var (category, terms) in categories)
            foreach (var name in terms)
                code.AppendLine($"        \"{Key(category, name)}\",");
        return code.AppendLine("    ];").AppendLine("}").ToString();
    }

    static string Accessors(ImmutableArray<(string Name, List<string> Terms)> categories)
    {
        var code = new StringBuilder("""
            namespace Q8206;

            public static partial class ScriptLocalization
            {

            """);
        Members(code, categories, (name, key) => $"public static string {name} => TextOf(\"{key}\");");
        return code.AppendLine("}").ToString();
    }

    static void Members(
        StringBuilder code, ImmutableArray<(string Name, List<string> Terms)> categories, Func<string, string, string> member)
    {
        foreach (var (category, terms) in categories)
        {
            if (category != "")
                code.AppendLine($"    public static class {category}").AppendLine("    {");
            foreach (var name in terms)
                code.AppendLine("        " + member(name, Key(category, name)));
            if (category != "")
                code.AppendLine("    }");
        }
    }

    static string Key(string category, string name) => category == "" ? name : category + "/" + name;
}
