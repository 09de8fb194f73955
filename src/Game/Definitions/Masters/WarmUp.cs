using System.Reflection;
using System.Runtime.CompilerServices;

namespace Q8206.Data;

/// <summary>Something whose first time takes much longer than all others.</summary>
interface ICold
{
    /// <summary>Does it for nothing.</summary>
    /// <param name="aside">Has a part of it done by a worker.</param>
    void Warm(Action<Action> aside);
}

/// <summary>
/// Does on workers, while logo and title are shown, what would hold up the game when it first happens: the reading of each table, which has to
/// work out how its records are made, and the compiling of all that boards and fights run.
/// </summary>
static class WarmUp
{
    static readonly List<ICold> _tables = [];
    static Task _reading = Task.CompletedTask;
    static bool _hasBegun;

    /// <summary>Every table does so by itself.</summary>
    public static void Add(ICold table) => _tables.Add(table);

    /// <summary>Only the first call does anything, and only where somebody sees how smoothly the game goes.</summary>
    public static void Begin()
    {
        if (Engine.Current.Graphics.IsRarelySeen || _hasBegun)
            return;
        _hasBegun = true;
        foreach (var part in typeof(DataStore).GetNestedTypes())
            RuntimeHelpers.RunClassConstructor(part.TypeHandle); // makes its tables
        foreach (var table in _tables)
            table.Warm(ReadNext);
        Task.Run(CompileTrips);
    }

    /// <summary>One by one: the logo moves meanwhile.</summary>
    static void ReadNext(Action read) => _reading = _reading.ContinueWith(_ => read(), TaskScheduler.Default);

    static void CompileTrips()
    {
        const BindingFlags own = BindingFlags.DeclaredOnly | BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public
            | BindingFlags.NonPublic;
        foreach (var type in typeof(World.Battle.BattleManager).Assembly.GetTypes())
        {
            if (type.Namespace?.StartsWith("Q8206.World") != true || type.ContainsGenericParameters || type.IsSubclassOf(typeof(Delegate)))
                continue;
            foreach (var method in type.GetMembers(own).OfType<MethodBase>())
                if (method is { IsAbstract: false, ContainsGenericParameters: false })
                    RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
    }
}
