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
            method.MethodHandle.GetFunctionPointer(); // else PrepareMethod skips what implements an interface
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
        foreach (var instruction in Instruction.Read(method, code))
            if (instruction.Code.OperandType is OperandType.InlineMethod)
                FollowCall((MethodBase)instruction.Member);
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
