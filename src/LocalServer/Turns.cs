namespace LocalServer;

/// <summary>
/// Lets each sender have a few requests worked on at a time, while the rest of his wait in a line of their own. However many he sends, others
/// come next.
/// </summary>
/// <param name="atOnce">How many.</param>
sealed class Turns(int atOnce)
{
    sealed class Line(int places)
    {
        public readonly SemaphoreSlim Places = new(places);
        public int Length;
    }

    readonly Dictionary<string, Line> _lines = [];

    public async Task Wait(string sender, Func<Task> work, CancellationToken gone)
    {
        Line? line;
        lock (_lines)
        {
            if (!_lines.TryGetValue(sender, out line))
                _lines[sender] = line = new(atOnce);
            line.Length++;
        }
        try
        {
            await line.Places.WaitAsync(gone);
            try
            {
                await work();
            }
            finally
            {
                line.Places.Release();
            }
        }
        finally
        {
            lock (_lines)
                if (--line.Length == 0)
                    _lines.Remove(sender);
        }
    }
}
