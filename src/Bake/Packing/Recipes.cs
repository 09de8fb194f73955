using System.Reflection;
using System.Reflection.Emit;
using System.Security.Cryptography;
using System.Text;

namespace Bake;

/// <summary>
/// Tells what things are made of, as the compiled code itself says it: all code that is reached from a method, and the files and folders of
/// content that this code names, each by its path from there on. So nobody has to keep a list, and a new comment makes nothing stale.
/// </summary>
public sealed class Recipes
{
    const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance | BindingFlags.DeclaredOnly;

    static readonly Module[] OurCode = [typeof(Recipes).Module, typeof(Define).Module, typeof(Engine).Module];

    readonly HashSet<Module> _ours = [.. OurCode];

    /// <summary>All other code comes in packages, of which the version tells enough.</summary>
    readonly Dictionary<Module, string> _packages = [];

    /// <summary>
    /// A method that is handed over as a delegate. Its code counts only if something calls delegates of that type: a table of handlers is often
    /// read for something else than to run them.
    /// </summary>
    sealed record Deed(Type Delegate, MemberInfo Method);

    /// <summary>A member's code piece by piece: words, other members, and deeds.</summary>
    readonly Dictionary<MemberInfo, object[]> _read = [];

    /// <summary>The files by their place in the content; those of a folder by the folder's, too.</summary>
    readonly ILookup<string, string> _files;

    /// <summary>What is in each file, after its place.</summary>
    readonly Dictionary<string, string> _contents;

    readonly string _now;
    readonly Dictionary<string, string> _noted;

    /// <param name="content">The folder of what people edit.</param>
    /// <param name="notes">What was found out before; it holds as long as no code and no content has changed at all.</param>
    public Recipes(string content, IEnumerable<string> notes)
    {
        string[] files = [.. FilesIn(Path.GetFullPath(content), SearchOption.AllDirectories)];
        _contents = files.ToDictionary(file => file, file => $"{PlaceOf(file, content)} {Convert.ToHexString(SHA256.HashData(File.ReadAllBytes(file)))}");
        _files = (from file in files
                  let words = PlaceOf(file, content).Split('/')
                  from depth in Enumerable.Range(1, words.Length)
                  select (Place: string.Join('/', words[..depth]), file)).ToLookup(known => known.Place, known => known.file);
        _now = HashOf([.. OurCode.Select(code => $"{code.ModuleVersionId}"), Lettering.Faces, .. _contents.Values]);
        _noted = notes.FirstOrDefault() == _now ? notes.Skip(1).Select(line => line.Split(' ')).ToDictionary(note => note[0], note => note[1]) : [];
    }

    /// <summary>What people have written in a folder, always in the same order, without what their editors keep beside it.</summary>
    public static IEnumerable<string> FilesIn(string folder, SearchOption depth = SearchOption.TopDirectoryOnly) =>
        Directory.EnumerateFiles(folder, "*", depth).Where(file => Path.GetExtension(file) is ".txt" or ".json" && Path.GetFileName(file)[0] != '.')
            .Order(StringComparer.Ordinal);

    /// <summary>How code and families call a file of the content, on every system.</summary>
    public static string PlaceOf(string file, string content) => Path.GetRelativePath(content, file).Replace('\\', '/');

    /// <summary>For the next time.</summary>
    public IEnumerable<string> Notes => _noted.Select(note => $"{note.Key} {note.Value}").Prepend(_now);

    /// <summary>The hash of <see cref="Of"/>, for something with this name.</summary>
    public string HashOf(string name, IEnumerable<MethodInfo> methods, params IEnumerable<string> files) =>
        _noted.TryGetValue(name, out var hash) ? hash : _noted[name] = Of(methods, files).Hash;

    static string HashOf(IEnumerable<string> parts) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', parts))));

    /// <param name="files">Content that only other content names.</param>
    public Recipe Of(IEnumerable<MethodInfo> methods, params IEnumerable<string> files)
    {
        List<string> parts = [];

        // Our members are numbered as they are found, since the compiler's own names change with their neighbours.
        List<MemberInfo> found = [];
        var numbers = new Dictionary<MemberInfo, int>();
        var undone = new List<Deed>();
        var named = files.SelectMany(file => _files[file]).ToHashSet();
        foreach (var method in methods)
        {
            _ours.Add(method.Module);
            Reach(method);
        }
        for (int i = 0; i < found.Count; i++)
        {
            if (!_read.TryGetValue(found[i], out var pieces))
                _read[found[i]] = pieces = [.. Read(found[i])];
            foreach (var piece in pieces)
            {
                if (piece is MemberInfo member)
                    parts.Add($"{Reach(member)}");
                else if (piece is Deed deed && !numbers.ContainsKey(deed.Delegate.GetMethod("Invoke")!))
                    undone.Add(deed);
                else if (piece is Deed done)
                    Reach(done.Method);
                else
                {
                    parts.Add((string)piece);
                    named.UnionWith(_files[((string)piece).TrimEnd('/')]);
                }
            }
        }
        if (found.Exists(member => member.DeclaringType == typeof(Lettering)))
            parts.Add(Lettering.Faces);
        return new(HashOf([.. parts, .. named.Select(file => _contents[file]).Order(StringComparer.Ordinal)]), named);

        int Reach(MemberInfo member)
        {
            if (numbers.TryGetValue(member, out int number))
                return number;
            numbers[member] = number = found.Count;
            found.Add(member);
            if (member is MethodInfo { Name: "Invoke", DeclaringType: { } type })
                foreach (var deed in undone.Where(deed => deed.Delegate == type).ToList())
                    Reach(deed.Method);
            return number;
        }
    }

    IEnumerable<object> Read(MemberInfo member)
    {
        var type = member as Type ?? member.DeclaringType!;
        switch (member)
        {
            case MethodBase method:
                if (method.IsStatic || method.IsConstructor)
                    yield return type.TypeInitializer ?? (object)"";
                if (method is ConstructorInfo { IsStatic: false } && !type.IsSubclassOf(typeof(Delegate)))
                    foreach (var own in type.GetMethods(Own).Where(own => own.IsVirtual))
                        yield return own;
                foreach (var piece in Read(method))
                    yield return piece;
                break;
            case FieldInfo { IsStatic: true }:
                yield return type.TypeInitializer ?? (object)member.Name; // fields of constant data are named after their contents
                break;
            // Code that holds a type can reflect on it, so that its members and their names count.
            case Type when type.IsEnum:
                yield return string.Join(' ', type.GetEnumNames().Zip(type.GetEnumValuesAsUnderlyingType().Cast<object>()));
                break;
            case Type when !type.IsInterface:
                foreach (var property in type.GetProperties(Own))
                {
                    yield return $"{property.Name} {string.Join(' ', property.GetCustomAttributesData())}";
                    foreach (var piece in Parts(property.PropertyType))
                        yield return piece;
                }
                foreach (var made in type.GetConstructors(Own))
                    yield return made;
                foreach (var own in type.GetMethods(Own).Where(own => own.IsVirtual || own.IsSpecialName))
                    yield return own;
                break;
        }
    }

    IEnumerable<object> Read(MethodBase method)
    {
        if (method.GetMethodBody() is not { } body || body.GetILAsByteArray() is not { } code)
            yield break;
        foreach (var clause in body.ExceptionHandlingClauses)
            yield return $"{clause}";
        MemberInfo? pointed = null;
        int from = 0;
        foreach (var instruction in Instruction.Read(method, code))
        {
            var order = instruction.Code;
            if (order.OperandType is not (OperandType.InlineString or OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType
                or OperandType.InlineTok))
                continue;
            yield return Convert.ToHexString(code, from, instruction.Operand - from);
            from = instruction.End;
            if (order.OperandType is OperandType.InlineString)
            {
                yield return instruction.Text;
                continue;
            }
            var member = instruction.Member;
            if (order == OpCodes.Ldftn)
            {
                pointed = member;
                continue;
            }
            if (pointed is not null && order == OpCodes.Newobj && Definition(member.DeclaringType!) is Type kind && _ours.Contains(kind.Module))
                yield return new Deed(kind, Definition(pointed));
            else if (pointed is not null)
                foreach (var piece in Parts(pointed))
                    yield return piece;
            pointed = null;
            if (order.OperandType is OperandType.InlineType && member is Type { IsValueType: false, IsGenericParameter: false } named)
                yield return named.Name.Contains('<') ? "" : $"{named}"; // only told apart from others
            else
                foreach (var piece in Parts(member))
                    yield return piece;
        }
        yield return Convert.ToHexString(code, from, code.Length - from);
    }

    /// <summary>A member as it was written, and the types that it is given.</summary>
    IEnumerable<object> Parts(MemberInfo member)
    {
        if (member is Type { HasElementType: true } many)
            return Parts(many.GetElementType()!);
        if (member is Type { IsGenericParameter: true } || member is Type type && type.IsSubclassOf(typeof(Delegate)))
            return [];
        var definition = Definition(member);
        Type[] with = member is Type whole ? whole.GetGenericArguments() : member is MethodInfo method ? method.GetGenericArguments() : [];
        if (_ours.Contains(member.Module))
            return [definition, .. with.SelectMany(Parts)];
        if (!_packages.TryGetValue(member.Module, out var package))
            _packages[member.Module] = package = $"{member.Module.Assembly.GetName().Version}";
        return [$"{package} {definition.DeclaringType} {definition}", .. with.SelectMany(Parts)];
    }

    static MemberInfo Definition(MemberInfo member) => member switch
    {
        Type { IsGenericType: true } type => type.GetGenericTypeDefinition(),
        Type => member,
        _ when member is MethodInfo { IsGenericMethod: true } || member.DeclaringType is { IsGenericType: true } =>
            member.Module.ResolveMember(member.MetadataToken)!,
        _ => member,
    };
}

/// <param name="Hash">The same as long as the same comes out.</param>
/// <param name="Files">The content that may be read for it.</param>
public sealed record Recipe(string Hash, IReadOnlySet<string> Files)
{
    static readonly AsyncLocal<Recipe?> Followed = new();

    /// <summary>What is read from now on has to belong to it, or nobody would notice when it changes.</summary>
    public void Follow() => Followed.Value = this;

    /// <summary>Everybody who reads content asks first.</summary>
    public static string Allow(string file) => Followed.Value?.Files.Contains(Path.GetFullPath(file)) != false || !File.Exists(file) ? file
        : throw new InvalidOperationException($"{file} is read, but the code does not name it, or its folder, from content on.");
}
