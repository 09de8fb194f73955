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
/// Does on workers, while logo and title are shown, what would hold up the game when it first happens: the reading of each table and the storing
/// of each record, which have to work out how those are made, and the compiling of the game itself.
/// </summary>
static class WarmUp
{
    static readonly List<ICold> _all = [];
    static Task _last = Task.CompletedTask;
    static bool _hasBegun;

    /// <summary>Every table does so by itself, and all that is stored.</summary>
    public static void Add(ICold cold) => _all.Add(cold);

    /// <summary>Only the first call does anything, and only where somebody sees how smoothly the game goes.</summary>
    public static void Begin()
    {
        if (Engine.Current.Graphics.IsRarelySeen || _hasBegun)
            return;
        _hasBegun = true;
        foreach (var part in typeof(DataStore).GetNestedTypes())
            RuntimeHelpers.RunClassConstructor(part.TypeHandle); // makes its tables
        foreach (var cold in _all)
            cold.Warm(DoNext);
        Task.Run(static () => Precompiler.Compile(typeof(WarmUp).Assembly.GetTypes()));
    }

    /// <summary>One by one: the logo moves meanwhile.</summary>
    static void DoNext(Action work) => _last = _last.ContinueWith(_ => work(), TaskScheduler.Default);
}
