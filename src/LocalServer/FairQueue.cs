using System.Diagnostics.CodeAnalysis;

namespace LocalServer;

/// <summary>
/// Pieces of work that wait for something scarce. Senders take turns, but whoever has sent nothing lately comes first with a few: a crowd that sends
/// without end holds up only itself. For one thread at a time.
/// </summary>
/// <param name="first">How many that are.</param>
sealed class FairQueue<T>(int first)
{
    const int MostSenders = 10_000;

    readonly PriorityQueue<T, (long Round, long Number)> _waiting = new();
    /// <summary>In which round each sender's last piece has its turn.</summary>
    readonly Dictionary<string, long> _rounds = [];
    long _round, _number;

    /// <summary>For the present <see cref="Sender"/>.</summary>
    public void Add(T piece)
    {
        if (_waiting.Count == 0 || _rounds.Count == MostSenders)
            _rounds.Clear();
        long round = _rounds[Sender.Present] = Math.Max(_rounds.GetValueOrDefault(Sender.Present) + 1, _round - first);
        _waiting.Enqueue(piece, (round, _number++));
    }

    public bool TryTake([MaybeNullWhen(false)] out T next)
    {
        bool isThere = _waiting.TryDequeue(out next, out var place);
        _round = Math.Max(_round, place.Round);
        return isThere;
    }
}
