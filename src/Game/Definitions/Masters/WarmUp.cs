using System.Runtime.CompilerServices;

namespace Q8206.Data;

/// <summary>Something that is much slower the first time than later.</summary>
interface ICold
{
    /// <summary>Does it once without using the result, so that the first real use is fast.</summary>
    /// <param name="aside">Runs a part of it on a background thread.</param>
    void Warm(Action<Action> aside);
}

/// <summary>
/// Prepares, on background threads while logo and title are shown, what would otherwise make the game stutter the first time that it happens: reading
/// each table and storing each record, for which the serializer has to be set up, and compiling the game's own code.
/// </summary>
static class WarmUp
{
    static readonly List<ICold> _all = [];
    static Task _last = Task.CompletedTask;
    static bool _hasBegun;

    /// <summary>Called by every table and every stored value when it is made.</summary>
    public static void Add(ICold cold) => _all.Add(cold);

    /// <summary>Does nothing when called again, or where hardly any frame is shown, as in tests.</summary>
    public static void Begin()
    {
        if (Engine.Current.Graphics.IsRarelySeen || _hasBegun)
            return;
        _hasBegun = true;
        foreach (var part in typeof(DataStore).GetNestedTypes())
            RuntimeHelpers.RunClassConstructor(part.TypeHandle); // makes its tables
        foreach (var cold in _all)
            cold.Warm(DoNext);
        AppContext.TryGetSwitch("Brindlemoor.IsCompiled", out bool isCompiled); // as a published one is
        if (!isCompiled)
            Task.Run(static () => Precompiler.Compile(typeof(WarmUp).Assembly.GetTypes()));
    }

    /// <summary>One after the other, so that enough of the processor is left for the logo's animation.</summary>
    static void DoNext(Action work) => _last = _last.ContinueWith(_ => work(), TaskScheduler.Default);
}
