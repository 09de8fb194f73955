namespace Stage;

/// <summary>The running tweens, in the order in which they were made.</summary>
sealed class Tweens
{
    readonly List<Tween> _running = [];

    public void Add(Tween tween) => _running.Add(tween);

    public void Step()
    {
        int kept = 0, count = _running.Count;
        for (int i = 0; i < count; i++)
        {
            var tween = _running[i];
            bool goesOn = false;
            try
            {
                goesOn = tween.Step();
            }
            catch (Exception error)
            {
                tween.Fail(error);
            }
            if (goesOn)
                _running[kept++] = tween;
        }
        // What began at the end of another moves from the next frame on, so that a chain takes as long as its parts.
        _running.RemoveRange(kept, count - kept);
    }

    public void Kill(Node owner, bool complete)
    {
        for (int i = 0; i < _running.Count; i++)
            if (_running[i] is { IsDone: false } tween && tween.Owner == owner)
            {
                if (complete)
                    tween.Complete();
                else
                    tween.Kill();
            }
    }
}
