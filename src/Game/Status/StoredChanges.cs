namespace Q8206.OfficeTop;

/// <summary>
/// What a screen changes of the save. Each change is made to what is stored by then, since purchases and gifts arrive while a screen is
/// open, too. The first lessons hold changes back until <see cref="Save"/>, so that one that is broken off begins anew.
/// </summary>
public sealed class StoredChanges<T>(Func<T> read, Action<T> write)
{
    readonly List<Action<T>> _held = [];

    static bool IsLesson => DataStore.Scenario.GetTutorial() is not TutorialState.End;

    /// <summary>What is stored, with all that is held back.</summary>
    public T Current
    {
        get
        {
            var current = read();
            _held.ForEach(change => change(current));
            return current;
        }
    }

    /// <param name="isAtOnce">Lets no lesson hold it back, nor what waits already.</param>
    public void Make(Action<T> change, bool isAtOnce = false)
    {
        if (IsLesson && !isAtOnce)
        {
            _held.Add(change);
            return;
        }
        var current = Current;
        change(current);
        write(current);
        _held.Clear();
    }

    /// <summary>Writes what the first lessons held back.</summary>
    public void Save()
    {
        if (_held.Count > 0)
            Make(static _ => { }, isAtOnce: true);
    }
}
