namespace LocalServer;

/// <summary>
/// Lets each sender have a few requests worked on at a time, while the rest of his wait in a line of their own. Whoever hangs up leaves it: else
/// one computer that asks and goes, again and again, fills the memory with work for nobody.
/// </summary>
sealed class Turns
{
    const int AtOnce = 8;

    sealed class Line
    {
        public readonly SemaphoreSlim Places = new(AtOnce);
        public int Length;
    }

    readonly Dictionary<string, Line> _lines = [];

    public async Task Wait(string sender, Func<Task> work, CancellationToken gone)
    {
        Line? line;
        lock (_lines)
        {
            if (!_lines.TryGetValue(sender, out line))
                _lines[sender] = line = new();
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
