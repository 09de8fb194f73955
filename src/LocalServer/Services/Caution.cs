using System.Net;

namespace LocalServer.Services;

/// <summary>
/// Keeps those waiting who have been wrong about a name today, since somebody with many addresses has ten guesses with each: longer with each wrong
/// password that the name hears, and one after the other. Whoever has been wrong least comes next. Nobody is turned away, and a first guess does not
/// wait at all: strangers could otherwise keep the owner out by sending ever new ones of themselves.
/// </summary>
/// <param name="step">How much longer an answer takes than the one before.</param>
sealed class Caution(TimeSpan step)
{
    /// <summary>So many wrong ones a day slow nothing down, and after so many more it gets no slower.</summary>
    const int Unnoticed = 10, MostSteps = 30;

    /// <param name="Network">Under IPv6 one sender has addresses without end, but they begin alike.</param>
    sealed record Guess(string Sender, string Network)
    {
        public readonly TaskCompletionSource Heard = new(TaskCreationOptions.RunContinuationsAsynchronously);

        public static Guess From(IPAddress sender)
        {
            if (sender.IsIPv4MappedToIPv6)
                sender = sender.MapToIPv4();
            byte[] bytes = sender.GetAddressBytes();
            return new($"{sender}", Convert.ToHexString(bytes, 0, Math.Min(bytes.Length, 6)));
        }
    }

    sealed class Name
    {
        public readonly SemaphoreSlim Turn = new(1);
        public readonly List<Guess> Waiting = [];
        readonly Dictionary<string, int> _wrong = [];

        public int Wrong { get; private set; }

        public void Count(Guess guess, int wrong)
        {
            Wrong += wrong;
            _wrong[guess.Sender] = Of(guess.Sender) + wrong;
            _wrong[guess.Network] = Of(guess.Network) + wrong;
        }

        public bool IsNew(Guess guess) => Of(guess.Sender) == 0 && Of(guess.Network) == 0;

        int Of(string source) => _wrong.GetValueOrDefault(source);

        /// <summary>Of several who have been wrong equally often, the last one to come: strangers have been waiting all the time.</summary>
        public Guess? Next => Waiting.AsEnumerable().Reverse().MinBy(guess => (Of(guess.Sender), Of(guess.Network)));
    }

    readonly Dictionary<string, Name> _names = [];
    long _day;

    /// <summary>Looks at a password when its turn has come. It counts as wrong until it has proved right.</summary>
    public async Task<bool> Hear(string about, IPAddress sender, long now, Func<Task<bool>> isRight, CancellationToken gone)
    {
        var (name, guess) = (Find(about, now), Guess.From(sender));
        bool isNew;
        lock (name)
        {
            isNew = name.IsNew(guess);
            if (isNew)
                name.Count(guess, 1);
            else
                name.Waiting.Add(guess);
        }
        if (!isNew)
            await Wait(name, guess, gone);
        bool isWrong = false;
        try
        {
            isWrong = !await isRight();
            return !isWrong;
        }
        finally // also when nobody has looked at it: who loses patience may come again
        {
            if (!isWrong)
                lock (name)
                    name.Count(guess, -1);
        }
    }

    async Task Wait(Name name, Guess guess, CancellationToken gone)
    {
        _ = HearNext(name);
        try
        {
            await guess.Heard.Task.WaitAsync(gone);
        }
        finally
        {
            lock (name)
                name.Waiting.Remove(guess);
        }
    }

    Name Find(string about, long now)
    {
        lock (_names)
        {
            if (_day != Days.Of(now))
                _names.Clear();
            _day = Days.Of(now);
            if (!_names.TryGetValue(about, out var name))
                _names[about] = name = new();
            return name;
        }
    }

    /// <summary>Everybody who comes has one guess heard, mostly somebody else's.</summary>
    async Task HearNext(Name name)
    {
        await name.Turn.WaitAsync();
        try
        {
            if (name.Waiting.Count > 0)
                await Task.Delay(step * Math.Clamp(name.Wrong - Unnoticed, 0, MostSteps));
            lock (name)
                if (name.Next is { } next)
                {
                    name.Waiting.Remove(next);
                    name.Count(next, 1);
                    next.Heard.SetResult();
                }
        }
        finally
        {
            name.Turn.Release();
        }
    }
}
