namespace LocalServer.Services;

/// <summary>
/// Work that keeps a core busy for a while, such as the digest of a password. Strangers could ask for it without end: it is done outside of the
/// database's turn, and a few pieces at a time. By turns, the one is next who has waited longest, and the last one to come. Many patient strangers
/// have been waiting all the time, and impatient ones go away to come again: each of them would keep out others for good, if only one rule held.
/// </summary>
/// <param name="atOnce">How many cores may be busy with it.</param>
sealed class SlowWork(int atOnce)
{
    sealed record Asker(string About)
    {
        public readonly TaskCompletionSource Turn = new(TaskCreationOptions.RunContinuationsAsynchronously);
    }

    readonly List<Asker> _waiting = [];
    int _free = atOnce;
    bool _isLastNext;

    /// <param name="about">Whose secret it is.</param>
    public async Task<T> Do<T>(string about, Func<T> work, CancellationToken gone)
    {
        var asker = new Asker(about);
        lock (_waiting)
        {
            _waiting.Add(asker);
            LetNextIn();
        }
        using (gone.Register(() => Leave(asker, gone)))
            await asker.Turn.Task;
        try
        {
            return work();
        }
        finally
        {
            lock (_waiting)
            {
                _free++;
                LetNextIn();
            }
        }
    }

    void LetNextIn()
    {
        if (_free == 0 || _waiting.Count == 0)
            return;
        var next = _isLastNext ? LastOutsideOfCrowds : _waiting[0];
        _isLastNext = !_isLastNext;
        _free--;
        _waiting.Remove(next);
        next.Turn.SetResult();
    }

    /// <summary>Those who ask about the same name or company as many others let the rest go first.</summary>
    Asker LastOutsideOfCrowds =>
        _waiting.AsEnumerable().Reverse().GroupBy(static asker => asker.About).MinBy(static crowd => crowd.Count())!.First();

    /// <summary>Whoever was let in already gets his answer, although nobody hears it.</summary>
    void Leave(Asker asker, CancellationToken gone)
    {
        lock (_waiting)
            if (_waiting.Remove(asker))
                asker.Turn.SetCanceled(gone);
    }
}
