/*
 * Walks through compiled code with a queue of methods still to be read. Follow puts in a root and
 * empties the queue: Read decodes a method's instructions and hands what they name to the Add
 * overloads, which record types and queue further methods. Only types and methods of the given
 * assemblies are recorded through Add, so the walk ends at the platform's libraries. Has gives a
 * full answer only after all roots have been followed.
 */
using System.Reflection;
using System.Reflection.Emit;

/// <summary>
/// Follows compiled code from where it begins: each type that it names, each method that it calls, and whatever else a named type runs by itself.
/// </summary>
sealed class Reach(params IReadOnlyList<Assembly> assemblies)
{
    const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>
    /// Keyed by the instruction's value, so that Read can learn the kind of operand, and from it
    /// the length.
    /// </summary>
    static readonly Dictionary<short, OpCode> Codes =
        typeof(OpCodes).GetFields().Select(static code => (OpCode)code.GetValue(null)!).ToDictionary(static code => code.Value);

    /// <summary>
    /// Holds generic types as their definitions, so Has must be asked for the definition and not
    /// for a constructed type.
    /// </summary>
    readonly HashSet<Type> _types = [];
    readonly HashSet<MethodBase> _methods = [];
    readonly Queue<MethodBase> _unread = new();

    /// <summary>Methods that it does not follow unless it is told to.</summary>
    public Func<MethodBase, bool> IsClosed { private get; init; } = static _ => false;

    public bool Has(Type type) => _types.Contains(type);

    public void Follow(MethodBase method)
    {
        // Asks neither IsClosed nor the assembly list, so a closed method can still be followed as
        // a root. A method read before is not read again.
        if (_methods.Add(method))
            _unread.Enqueue(method);
        while (_unread.TryDequeue(out var next))
            Read(next);
    }

    /// <summary>Follows all that a type can do.</summary>
    public void Follow(Type type)
    {
        Add(type);
        // Takes all methods and constructors, whereas Add on its own queues just the virtual
        // methods and the static constructor.
        foreach (var method in type.GetConstructors(Own).Concat<MethodBase>(type.GetMethods(Own)))
            Follow(method);
    }

    void Add(MethodBase method)
    {
        Add(method.DeclaringType);
        foreach (var argument in method.IsGenericMethod ? method.GetGenericArguments() : [])
            Add(argument);
        // The type arguments are noted before this, so a library call such as
        // Activator.CreateInstance<T>() still leads to T.
        if (method.DeclaringType is not { } type || !assemblies.Contains(type.Assembly))
            return;
        method = type.Module.ResolveMethod(method.MetadataToken)!; // the same for all type arguments
        if (!IsClosed(method) && _methods.Add(method))
            _unread.Enqueue(method);
    }

    void Add(Type? type)
    {
        if (type is null || type.IsGenericParameter)
            return;
        if (type.HasElementType)
            Add(type.GetElementType());
        // Comes before the assembly check: List<T> itself is not recorded, but its argument is.
        foreach (var argument in type.GenericTypeArguments)
            Add(argument);
        if (type.IsConstructedGenericType)
            type = type.GetGenericTypeDefinition();
        // Recording the type before looking at its parts ends the recursion for types that refer
        // to each other.
        if (!assemblies.Contains(type.Assembly) || !_types.Add(type))
            return;
        Add(type.BaseType);
        // A reached nested type makes its outer type count as reached too.
        Add(type.DeclaringType);
        foreach (var ability in type.GetInterfaces())
            Add(ability);
        foreach (var mark in type.GetMembers(Own).Append(type).SelectMany(static member => member.CustomAttributes))
        {
            Add(mark.AttributeType);
            foreach (var argument in mark.ConstructorArguments)
                Add(argument.Value as Type);
        }
        foreach (var field in type.GetFields(Own))
            Add(field.FieldType);
        // Others call these without knowing the type.
        foreach (var method in type.GetMethods(Own).Where(static method => method.IsVirtual))
            Add(method);
        if (type.TypeInitializer is { } initializer)
            Add(initializer);
    }

    void Read(MethodBase method)
    {
        foreach (var parameter in method.GetParameters())
            Add(parameter.ParameterType);
        Add((method as MethodInfo)?.ReturnType);
        // Abstract methods, for example, have no body; their signature is all there is to follow.
        if (method.GetMethodBody() is not { } body)
            return;
        foreach (var local in body.LocalVariables)
            Add(local.LocalType);
        var (code, types, arguments) = (body.GetILAsByteArray()!, method.DeclaringType!.GetGenericArguments(),
            method.IsGenericMethod ? method.GetGenericArguments() : []);
        for (int at = 0; at < code.Length;)
        {
            short number = code[at++];
            // Longer instructions begin with the byte FE: FE 01 becomes the short -511, which is
            // the value of Ceq in the table.
            if (number == OpCodes.Prefix1.Value)
                number = (short)(number << 8 | code[at++]);
            var kind = Codes[number].OperandType;
            // These operands are four-byte metadata tokens. The generic arguments are needed to
            // resolve tokens that mention type parameters.
            if (kind is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok)
                Add(method.Module.ResolveMember(BitConverter.ToInt32(code, at), types, arguments)!);
            // Steps over the operand; a wrong length would make the next operand byte pass for an
            // instruction. A switch holds a count and that many targets: three targets take 4 + 4
            // * 3 = 16 bytes.
            at += kind switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
        }
    }

    void Add(MemberInfo member)
    {
        if (member is MethodBase method)
            Add(method);
        else if (member is FieldInfo field)
            Add(field.DeclaringType);
        else
            Add((Type)member);
    }
}
