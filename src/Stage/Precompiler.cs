using System.Buffers.Binary;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Stage;

/// <summary>
/// Has a program compiled before it first runs. The runtime would compile each method as it is called for the first time, and a frame in which
/// much is new would take several times as long as it has.
/// </summary>
public sealed class Precompiler
{
    const BindingFlags Declared = BindingFlags.DeclaredOnly | BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public
        | BindingFlags.NonPublic;

    static readonly Dictionary<short, OperandType> _operands = typeof(OpCodes).GetFields().Select(field => (OpCode)field.GetValue(null)!)
        .ToDictionary(code => code.Value, code => code.OperandType);

    readonly HashSet<Module> _own = [typeof(Precompiler).Module];
    readonly HashSet<MethodBase> _known = [];
    readonly Stack<MethodBase> _open = [];

    /// <summary>Takes seconds: for a worker.</summary>
    public static void Compile(IEnumerable<Type> program) => new Precompiler().Run(program);

    void Run(IEnumerable<Type> program)
    {
        foreach (var type in program)
        {
            _own.Add(type.Module);
            if (!type.IsSubclassOf(typeof(Delegate)))
                Add(type, static method => method is ConstructorInfo || !IsWritten(method));
        }
        while (_open.TryPop(out var method))
        {
            var arguments = Arguments(method).Select(type => type.TypeHandle).ToArray();
            method.MethodHandle.GetFunctionPointer(); // what an interface asks for is left out as long as it has no address
            RuntimeHelpers.PrepareMethod(method.MethodHandle, arguments);
            Follow(method);
        }
    }

    /// <summary>Properties and what the compiler adds to records: most are never called, and what is called is found by <see cref="Follow"/>.</summary>
    static bool IsWritten(MethodBase method) => method.IsSpecialName || method.IsDefined(typeof(CompilerGeneratedAttribute));

    void Add(Type type, Func<MethodBase, bool> isWanted)
    {
        foreach (var method in type.GetMembers(Declared).OfType<MethodBase>().Where(isWanted))
            Add(method);
    }

    void Add(MethodBase method)
    {
        if (!method.IsAbstract && !method.ContainsGenericParameters && method.DeclaringType?.ContainsGenericParameters != true && _known.Add(method))
            _open.Push(method);
    }

    /// <summary>Adds what a method calls and nobody has compiled yet: the program's own, and the library's for its values.</summary>
    void Follow(MethodBase method)
    {
        if (method.GetMethodBody()?.GetILAsByteArray() is not { } code)
            return;
        var types = method.DeclaringType?.GetGenericArguments();
        var own = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (int at = 0; at < code.Length;)
        {
            short operation = code[at++];
            if (operation == OpCodes.Prefix1.Value)
                operation = (short)(operation << 8 | code[at++]);
            var operand = _operands[operation];
            int Number() => BinaryPrimitives.ReadInt32LittleEndian(code.AsSpan(at));
            if (operand == OperandType.InlineMethod)
                FollowCall(method.Module.ResolveMethod(Number(), types, own)!);
            at += operand switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * Number(),
                _ => 4,
            };
        }
    }

    void FollowCall(MethodBase called)
    {
        if (!_own.Contains(called.Module) && !Arguments(called).Any(type => type.IsValueType))
            return;
        Add(called);
        // Queries and whatever waits go on through an interface.
        if (called is ConstructorInfo && called.DeclaringType is { IsGenericType: true } made)
            Add(made, static method => method.Name is "MoveNext" or ".cctor");
    }

    static IEnumerable<Type> Arguments(MethodBase method) =>
        [.. method.DeclaringType?.GetGenericArguments() ?? [], .. method.IsGenericMethod ? method.GetGenericArguments() : []];
}
