namespace Q8206.OfficeTop;

/// <summary>
/// Writes a screen's changes to a value of the save. Each change is applied to what the save holds at that moment, and not to what the screen once
/// read, since purchases and gifts may arrive while it is open. During the first lessons changes are only collected, and written by
/// <see cref="Save"/>: a lesson that was broken off then starts from its beginning.
/// </summary>
public sealed class StoredChanges<T>(Func<T> read, Action<T> write)
{
    readonly List<Action<T>> _held = [];

    /// <summary>What is stored, with the collected changes applied to it.</summary>
    public T Current
    {
        get
        {
            var current = read();
            _held.ForEach(change => change(current));
            return current;
        }
    }

    /// <param name="isAtOnce">Also writes during a lesson, together with what was collected before.</param>
    public void Make(Action<T> change, bool isAtOnce = false)
    {
        if (DataStore.Scenario.IsTutorial && !isAtOnce)
        {
            _held.Add(change);
            return;
        }
        var current = Current;
        change(current);
        write(current);
        _held.Clear();
    }

    /// <summary>Writes the changes that were collected during a lesson.</summary>
    public void Save()
    {
        if (_held.Count > 0)
            Make(static _ => { }, isAtOnce: true);
    }
}
