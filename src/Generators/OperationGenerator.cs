/*
 * Finds each field that carries the marker attribute and writes methods into its class that pass
 * their calls on to the field. Every field becomes two strings, the opening of its class and its
 * forwarding methods. All of them are then collected, grouped by class and written into one
 * source, so several fields can add to the same class. The class and those around it must be
 * partial.
 */
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;

namespace Brindlemoor.Generators;

/// <summary>
/// Gives a class named operations for the members of a table: a field <c>_item</c> marked <c>[Operations("Master")]</c>,
/// whose type has the methods Get and Load, makes GetItemMaster and LoadItemMaster. So a new member is one line, and
/// callers still read what they do. A field named <c>_</c> lends its methods as they are called.
/// </summary>
[Generator]
public sealed class OperationGenerator : IIncrementalGenerator
{
    const string Marker = """
        namespace Q8206;

        /// <summary>Gives the class a named operation for each method of the field: method, field, suffix.</summary>
        [System.AttributeUsage(System.AttributeTargets.Field)]
        internal sealed class OperationsAttribute(string suffix = "") : System.Attribute
        {
            public string Suffix => suffix;
        }
        """;

    /// <summary>
    /// Keeps the question mark of nullable reference types, so that a forwarding method promises
    /// the same as the one it calls.
    /// </summary>
    static readonly SymbolDisplayFormat Full = SymbolDisplayFormat.FullyQualifiedFormat
        .AddMiscellaneousOptions(SymbolDisplayMiscellaneousOptions.IncludeNullableReferenceTypeModifier);

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // Added before the search, so that the attribute exists in the compilation in which the
        // next step looks for it by name.
        context.RegisterPostInitializationOutput(output => output.AddSource("OperationsAttribute.g.cs", Marker));
        // The result holds only strings, which compare by value. An edit that leaves them equal
        // lets the later step be skipped; symbols in their place would defeat that.
        var operations = context.SyntaxProvider.ForAttributeWithMetadataName(
            "Q8206.OperationsAttribute",
            (node, _) => node is VariableDeclaratorSyntax,
            (field, _) => (Class: Header(field.TargetSymbol.ContainingType), Members: Members((IFieldSymbol)field.TargetSymbol)));
        context.RegisterSourceOutput(operations.Collect(), (output, fields) =>
        {
            // Generated code has nullable annotations off unless it turns them on itself.
            var code = new StringBuilder("#nullable enable\n");
            // The opening text is also the key of the group, and its braces tell how many to
            // close: "namespace A { partial class B { " has two, so "}}" follows.
            foreach (var group in fields.GroupBy(field => field.Class))
                code.Append(group.Key).Append(string.Concat(group.Select(field => field.Members)))
                    .Append('}', group.Key.Count(c => c == '{')).AppendLine();
            output.AddSource("Operations.g.cs", code.ToString());
        });
    }

    /// <summary>Opens the namespace and the classes around the field.</summary>
    static string Header(INamedTypeSymbol type)
    {
        // Calls itself for the class outside first, so the namespace comes out leftmost and the
        // innermost class last.
        var outer = type.ContainingType is { } containing ? Header(containing) : $"namespace {type.ContainingNamespace} {{ ";
        return $"{outer}partial class {type.Name} {{ ";
    }

    static string Members(IFieldSymbol field)
    {
        var suffix = (string)field.GetAttributes().Single(a => a.AttributeClass!.Name == "OperationsAttribute").ConstructorArguments[0].Value!;
        var stem = field.Name.TrimStart('_');
        // A field named only with underscores has an empty stem, which has no first letter to
        // raise.
        if (stem != "")
            stem = char.ToUpperInvariant(stem[0]) + stem.Substring(1);
        var code = new StringBuilder();
        // Goes up through the base classes and stops before object, so inherited methods are
        // passed on too. Overrides are skipped, because the method they override is met further up
        // and would be written twice; this also leaves out an overridden ToString.
        for (var type = field.Type as INamedTypeSymbol; type is { SpecialType: not SpecialType.System_Object }; type = type.BaseType)
            foreach (var method in type.GetMembers().OfType<IMethodSymbol>())
                if (method is { DeclaredAccessibility: Accessibility.Public, MethodKind: MethodKind.Ordinary, IsOverride: false })
                    code.AppendLine().Append(Forward(field, method, method.Name + stem + suffix));
        return code.ToString();
    }

    /// <summary>
    /// Get(int id) on a field _item with the suffix Master gives "GetItemMaster(int id) =&gt;
    /// _item.Get(id);". The arrow form serves methods with and without a result alike.
    /// </summary>
    static string Forward(IFieldSymbol field, IMethodSymbol method, string name)
    {
        var parameters = method.Parameters.Select(p =>
            $"{p.Type.ToDisplayString(Full)} {p.Name}{Default(p)}");
        var place = field.IsStatic ? "static " : "";
        return $"public {place}{method.ReturnType.ToDisplayString(Full)} {name}({string.Join(", ", parameters)}) => " +
            $"{field.Name}.{method.Name}({string.Join(", ", method.Parameters.Select(p => p.Name))});";
    }

    /// <summary>
    /// A default of null, which also stands for the default of a struct, is written as "default".
    /// Other values get a cast, since the default of an enum arrives as its bare number. The
    /// brackets around the value keep a negative one from being read as a subtraction.
    /// </summary>
    static string Default(IParameterSymbol parameter) =>
        !parameter.HasExplicitDefaultValue ? ""
        : parameter.ExplicitDefaultValue is not { } value ? " = default"
        : $" = ({parameter.Type.ToDisplayString(Full)})({SymbolDisplay.FormatPrimitive(value, quoteStrings: true, useHexadecimalNumbers: false)})";
}
