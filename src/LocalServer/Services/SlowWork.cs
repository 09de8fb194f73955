namespace LocalServer.Services;

/// <summary>
/// Work that keeps a core busy for a while, such as the digest of a password. Strangers could ask for it without end: it is done outside of the
/// database's turn, and a few pieces at a time. The last one to come is next, since strangers have been waiting all the time; but whoever asks about
/// the same name or company as others lets the rest go first.
/// </summary>
/// <param name="atOnce">How many cores may be busy with it.</param>
sealed class SlowWork(int atOnce)
{
    /// <summary>Those who wait, by what they ask about. None of these lines is empty.</summary>
    readonly Dictionary<string, List<TaskCompletionSource>> _lines = [];
    /// <summary>The lines, in the order in which somebody out of each is let in.</summary>
    readonly LinkedList<string> _next = [];
    int _free = atOnce;

    /// <param name="about">Whose secret it is.</param>
    public async Task<T> Do<T>(string about, Func<T> work, CancellationToken gone)
    {
        if (Queue(about) is { } turn)
            using (gone.Register(() => Leave(about, turn, gone)))
                await turn.Task;
        try
        {
            return work();
        }
        finally
        {
            LetNextIn();
        }
    }

    /// <summary>Null when there is nobody to wait for.</summary>
    TaskCompletionSource? Queue(string about)
    {
        lock (_lines)
        {
            if (_free > 0)
            {
                _free--;
                return null;
            }
            if (!_lines.TryGetValue(about, out var line))
            {
                _lines[about] = line = [];
                _next.AddFirst(about);
            }
            var turn = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
            line.Add(turn);
            return turn;
        }
    }

    void LetNextIn()
    {
        lock (_lines)
            if (_next.First is { Value: var about })
            {
                var turn = _lines[about][^1];
                _next.RemoveFirst();
                _next.AddLast(about);
                TakeOut(about, turn);
                turn.SetResult();
            }
            else
                _free++;
    }

    void Leave(string about, TaskCompletionSource turn, CancellationToken gone)
    {
        lock (_lines)
            if (TakeOut(about, turn))
                turn.SetCanceled(gone);
    }

    /// <summary>False for whoever was let in already.</summary>
    bool TakeOut(string about, TaskCompletionSource turn)
    {
        if (!_lines.TryGetValue(about, out var line) || !line.Remove(turn))
            return false;
        if (line.Count == 0)
        {
            _lines.Remove(about);
            _next.Remove(about);
        }
        return true;
    }
}
