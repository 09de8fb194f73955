namespace Q8206.Shop;

/// <summary>Stands in for an outside service of odd jobs. It has three jobs, each of which can be done once a month. The seals are real.</summary>
public sealed class PracticeOffers : IOfferwall
{
    /// <summary>How many numbers are kept. Only the latest are ever asked for again.</summary>
    const int Remembered = 100;

    sealed class Books
    {
        public int Balance { get; set; }
        public List<string> Done { get; set; } = [];

        /// <summary>Last second of the month for which they are done; 0 in books that did not know months yet.</summary>
        public long DoneUntil { get; set; }

        /// <summary>Numbers under which seals have been taken, the newest last.</summary>
        public List<string> Spent { get; set; } = [];
    }

    readonly ServiceBook<Books> _books = new("PracticeOffers");

    /// <summary>Whether it never answers, so that it can be seen what the game does then.</summary>
    public bool IsSilent { get; set; }

    Task Listen() => IsSilent ? new TaskCompletionSource().Task : Task.CompletedTask;

    /// <summary>Reads the books. In a new month all jobs can be done again; while the time is unknown no month begins.</summary>
    Books Open()
    {
        var books = _books.Read();
        long now = Director.I.Time.GetNowTime();
        long end = Define.GetCooperationMissionDeadLine(now, CooperationMissionType.Repeat_Monthly);
        if (now <= 0 || books.DoneUntil == end)
            return books;
        if (books.DoneUntil > 0 && books.DoneUntil < now)
            books.Done.Clear();
        books.DoneUntil = end; // also if a clock that was fast had set it years ahead
        _books.Write(books);
        return books;
    }

    public async Task<bool> ConnectAsync(string sdkKey)
    {
        await Listen();
        return true;
    }

    public async Task ShowAsync(string placement, Action<bool> asking)
    {
        await Listen();
        var list = new OfferList(Open().Done, Do);
        asking(true);
        await Director.I.Dialog.ShowDialog(list, list);
        asking(false);
    }

    void Do(OddJob job)
    {
        var books = Open();
        if (books.Done.Contains(job.Host))
            return;
        books.Done.Add(job.Host);
        books.Balance += job.Seals;
        _books.Write(books);
    }

    public async Task<int> GetBalanceAsync()
    {
        await Listen();
        return Open().Balance;
    }

    public async Task<bool> SpendAsync(string number, int seals)
    {
        await Listen();
        var books = _books.Read();
        if (books.Spent.Contains(number))
            return true;
        if (books.Balance < seals)
            return false;
        books.Balance -= seals;
        books.Spent = [.. books.Spent.TakeLast(Remembered - 1), number];
        _books.Write(books);
        return true;
    }
}
