namespace Stage;

/// <summary>Keeps things that come and go all the time, so that none has to be made anew in the middle of play.</summary>
/// <param name="maximum">How many free ones are kept; what comes back beyond that is destroyed.</param>
public sealed class Pool<T>(Func<T> create, Action<T>? onGet = null, Action<T>? onRelease = null, Action<T>? destroy = null,
    int maximum = int.MaxValue) where T : class
{
    readonly Stack<T> _free = [];

    public T Get()
    {
        var thing = _free.TryPop(out var free) ? free : create();
        onGet?.Invoke(thing);
        return thing;
    }

    public void Release(T thing)
    {
        onRelease?.Invoke(thing);
        if (_free.Count < maximum)
            _free.Push(thing);
        else
            destroy?.Invoke(thing);
    }
}
