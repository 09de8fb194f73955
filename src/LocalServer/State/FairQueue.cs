using System.Diagnostics.CodeAnalysis;

namespace LocalServer.State;

/// <summary>
/// What waits to be done, one piece after another. Senders take turns, but whoever has sent nothing lately comes first with a few: a crowd that sends
/// without end holds up only itself. For one thread at a time.
/// </summary>
sealed class FairQueue<T>
{
    /// <summary>With so many. Whatever a player does, such as moving his company, needs fewer.</summary>
    public const int First = 20;

    const int MostSenders = 10_000;

    readonly PriorityQueue<T, (long Round, long Number)> _waiting = new();
    /// <summary>In which round each sender's last piece has its turn.</summary>
    readonly Dictionary<string, long> _rounds = [];
    long _round, _number;

    public void Add(string sender, T piece)
    {
        if (_waiting.Count == 0 || _rounds.Count == MostSenders)
            _rounds.Clear();
        // One in each round. Whoever has missed some may make up for a few.
        long round = _rounds[sender] = Math.Max(_rounds.GetValueOrDefault(sender) + 1, _round - First);
        _waiting.Enqueue(piece, (round, _number++));
    }

    /// <summary>False when it has been taken already.</summary>
    public bool Remove(T piece) => _waiting.Remove(piece, out _, out _);

    public bool TryTake([MaybeNullWhen(false)] out T next)
    {
        bool isThere = _waiting.TryDequeue(out next, out var place);
        _round = Math.Max(_round, place.Round);
        return isThere;
    }
}
