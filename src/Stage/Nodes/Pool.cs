namespace Stage;

/// <summary>Keeps things that come and go all the time, so that none has to be made anew in the middle of play.</summary>
public sealed class Pool<T>(Func<T> create, Action<T>? onGet = null, Action<T>? onRelease = null) where T : class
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
        _free.Push(thing);
    }

    /// <summary>Makes some ahead of time.</summary>
    public void Prepare(int count)
    {
        while (_free.Count < count)
            _free.Push(create());
    }

    /// <summary>Gives up the free ones.</summary>
    public void Clear(Action<T> destroy)
    {
        while (_free.TryPop(out var thing))
            destroy(thing);
    }
}
