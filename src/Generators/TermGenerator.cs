/*
 * Turns text files of the project into C# at compile time, along two separate paths. The catalogue
 * is read once into categories, from which both the constant keys and the accessors are written,
 * so the two cannot disagree. The files of a folder named screens are gathered into one class with
 * a nested class for each file. Both paths send their names through Member, which turns an
 * unusable one into a compile error.
 */
using System.Collections.Immutable;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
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
        // A file that cannot be read counts as empty, which still gives the classes, but without
        // terms.
        var catalogue = context.AdditionalTextsProvider
            .Where(file => Path.GetFileName(file.Path) == "catalogue.txt")
            .Select((file, cancel) => file.GetText(cancel)?.ToString() ?? "");
        // Runs for each matching file, and the names of the sources are fixed, so the project may
        // have only one catalogue.txt.
        context.RegisterSourceOutput(catalogue, (output, text) =>
        {
            var categories = Read(text);
            // AddSource demands a SourceText that knows its encoding, so it is given here.
            output.AddSource("ScriptTerms.g.cs", SourceText.From(Terms(categories), Encoding.UTF8));
            output.AddSource("ScriptLocalization.g.cs", SourceText.From(Accessors(categories), Encoding.UTF8));
        });

        // Only the folder directly above the file counts. Collect brings all the files together,
        // because they share one source.
        var screens = context.AdditionalTextsProvider
            .Where(file => Path.GetFileName(Path.GetDirectoryName(file.Path)) == "screens")
            .Select((file, cancel) => (Name: Path.GetFileNameWithoutExtension(file.Path), Text: file.GetText(cancel)?.ToString() ?? ""))
            .Collect();
        context.RegisterSourceOutput(screens, (output, files) =>
            output.AddSource("ScreenWord.g.cs", SourceText.From(ScreenWords(files), Encoding.UTF8)));
    }

    /// <summary>The words of screens are no terms: their files are their only list.</summary>
    static string ScreenWords(ImmutableArray<(string Name, string Text)> files)
    {
        var code = new StringBuilder("namespace Q8206;\n\npublic static partial class ScreenWord\n{\n");
        foreach (var (screen, text) in files)
        {
            code.Append($"    public static class {screen}\n    {{\n");
            // The first character is tested before trimming, so indented lines, blank ones and
            // those that begin with a sign are passed over. The rest is split at single spaces:
            // two in a row give an empty name, which Member reports. Runs such as "08..10" are not
            // expanded here.
            foreach (var name in text.Split('\n').Where(line => line != "" && char.IsLetter(line[0])).SelectMany(line => line.Trim().Split(' ')))
                code.AppendLine(Member(name, $"public static string {name} => ScriptLocalization.TextOf(\"{screen}.{name}\");"));
            code.Append("    }\n");
        }
        return code.Append("}\n").ToString();
    }

    /// <summary>The categories in order with their terms; the first has no name and holds the bare terms.</summary>
    static ImmutableArray<(string Name, List<string> Terms)> Read(string text)
    {
        var categories = ImmutableArray.CreateBuilder<(string Name, List<string> Terms)>();
        // Stands ready before the first line is read, so that terms above any heading have a list
        // to go to.
        categories.Add(("", []));
        foreach (var line in text.Split('\n').Select(line => line.Trim()).Where(line => line != "" && line[0] != '#'))
        {
            // After "[Common]", a line "Button_Agree Step_08..10" adds four terms to Common:
            // Button_Agree, Step_08, Step_09 and Step_10. A category may have only one heading,
            // since each one writes a class of its own.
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
        // Constants, so that a key can also stand where the language asks for one, as in an
        // attribute or a case.
        Members(code, categories, (name, key) => $"public const string {name} = \"{key}\";");
        code.AppendLine("    /// <summary>Every key there is, in the order of the catalogue.</summary>");
        code.AppendLine("    public static System.Collections.Generic.IReadOnlyList<string> All { get; } =");
        code.AppendLine("    [");
        // Uses the same Key as the constants above, so each entry equals the constant of its term.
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
        // A property, not a stored value: the text is looked up at each reading and so follows a
        // change of language. The nested classes reach TextOf because it belongs to the class
        // around them.
        Members(code, categories, (name, key) => $"public static string {name} => TextOf(\"{key}\");");
        return code.AppendLine("}").ToString();
    }

    /// <summary>
    /// The frame that keys and accessors share; the function passed in makes the line for one term
    /// from its name and key. Terms without a category get no nested class and stand directly in
    /// the outer one.
    /// </summary>
    static void Members(
        StringBuilder code, ImmutableArray<(string Name, List<string> Terms)> categories, Func<string, string, string> member)
    {
        foreach (var (category, terms) in categories)
        {
            if (category != "")
                code.AppendLine($"    public static class {category}").AppendLine("    {");
            // Each member has a line to itself, which the #error that Member may return needs, as
            // a directive takes up the whole line.
            foreach (var name in terms)
                code.AppendLine(Member(name, member(name, Key(category, name))));
            if (category != "")
                code.AppendLine("    }");
        }
    }

    /// <summary>A line of code; for a name that cannot stand in code, one that says so.</summary>
    static string Member(string name, string code) =>
        SyntaxFacts.IsValidIdentifier(name) ? $"        {code}" : $"#error \"{name}\" in content/texts is no name for code: take letters, digits and _";

    /// <summary>
    /// "Common" and "Button_Agree" give "Common/Button_Agree". Words of screens are joined with a
    /// dot instead, so they cannot be taken for the key of a term in a category.
    /// </summary>
    static string Key(string category, string name) => category == "" ? name : category + "/" + name;
}
