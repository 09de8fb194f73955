using System.Diagnostics;
using Microsoft.Data.Sqlite;

namespace LocalServer.State;

/// <summary>
/// Everything that the server remembers, in one file. Work on it is done one piece after another. Each is on the disk when it
/// returns; an exception undoes all of that piece and nothing else. Another process, such as an operator's, may use the file too.
/// </summary>
sealed class Database : IDisposable
{
    readonly SqliteConnection _connection;
    readonly Dictionary<string, SqliteCommand> _commands = [];
    readonly FairQueue<Job> _jobs = new();
    readonly Thread _worker;
    bool _isOver;

    /// <param name="isChecked">Reads all of it first, so that damage shows now and not in the middle of a request.</param>
    /// <exception cref="LaterVersionException">An earlier version cannot read it, and has to leave it alone.</exception>
    /// <exception cref="InvalidDataException">It is damaged.</exception>
    public Database(string path, bool isChecked = false)
    {
        KeepPrivate(path);
        _connection = new(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        _worker = new(Work) { IsBackground = true, Name = "Database" };
        _worker.Start();
        try
        {
            _connection.Open();
            Run($"PRAGMA journal_mode = WAL");
            Run($"PRAGMA synchronous = FULL");
            Run($"PRAGMA foreign_keys = ON");
            Run($"PRAGMA secure_delete = ON"); // a backup that is gone can be read no more
            if (isChecked && Text($"PRAGMA integrity_check(1)") is not "ok" and var damage)
                throw new InvalidDataException($"{path} is damaged: {damage}");
            if (Number($"PRAGMA user_version") != Schema.Steps.Length)
                BringUpToDate(path);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>For its owner alone: whole companies lie in there. The files that come beside it take after it.</summary>
    static void KeepPrivate(string path)
    {
        if (OperatingSystem.IsWindows()) // There a user's folders are closed to others anyway.
            return;
        const UnixFileMode mode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        if (!File.Exists(path))
            new FileStream(path, new FileStreamOptions { Mode = FileMode.OpenOrCreate, Access = FileAccess.Write, UnixCreateMode = mode }).Dispose();
        foreach (string file in (string[])[path, path + "-wal", path + "-shm"])
            if (File.Exists(file))
                File.SetUnixFileMode(file, mode);
    }

    /// <summary>
    /// Needs the file for itself, and else fails because it is busy: an earlier server that still runs would go on writing in the old form.
    /// </summary>
    void BringUpToDate(string path)
    {
        if (Number($"PRAGMA user_version") > Schema.Steps.Length)
            throw new LaterVersionException(path);
        using (var alone = _connection.CreateCommand())
        {
            (alone.CommandText, alone.CommandTimeout) = ("PRAGMA locking_mode = EXCLUSIVE; BEGIN IMMEDIATE; COMMIT", 2);
            alone.ExecuteNonQuery();
        }
        _connection.CreateFunction(Schema.DigestCode, static (string code, string user) =>
            Secrets.DigestCode(code, user, Secrets.EarlierRounds), isDeterministic: true);
        _connection.CreateFunction(Schema.PlainSpelling, static (string name) => Spelling.Plain(name), isDeterministic: true);
        Do(() =>
        {
            int done = (int)Number($"PRAGMA user_version"); // again: another process may have been faster
            foreach (string step in Schema.Steps[done..].Append($"PRAGMA user_version = {Schema.Steps.Length}"))
            {
                using var command = _connection.CreateCommand();
                command.CommandText = step;
                command.ExecuteNonQuery();
            }
            return true;
        });
        Run($"PRAGMA locking_mode = NORMAL");
        Number($"PRAGMA user_version"); // whoever reads next lets others in
    }

    /// <summary>
    /// Overwrites what was deleted before <c>secure_delete</c> was on, unless that is done. It needs as much room as the file has once more; without
    /// it everything else works, and the next start tries again.
    /// </summary>
    public void CompactOnce(Action<Exception> onFault)
    {
        const string done = "compacted";
        if (this.Setting(done) != null)
            return;
        EmptyLog(); // while there is room for it
        try
        {
            Run($"VACUUM");
            this.Set(done, "yes");
        }
        catch (SqliteException error)
        {
            onFault(new IOException(
                $"What was deleted long ago may still be readable in {_connection.DataSource}. The next start tries to compact it again. {error.Message}"));
        }
        EmptyLog(); // which has grown as large as the file, or until the disk was full
    }

    /// <summary>Puts what was written last into the file itself, as far as that is possible.</summary>
    void EmptyLog() =>
        SQLitePCL.raw.sqlite3_wal_checkpoint_v2(_connection.Handle, null, SQLitePCL.raw.SQLITE_CHECKPOINT_TRUNCATE, out _, out _);

    /// <summary>One piece of work, and how it ended.</summary>
    sealed class Job(Action work)
    {
        readonly TaskCompletionSource _end = new(TaskCreationOptions.RunContinuationsAsynchronously);
        public Exception? Error;

        public Task Ended => _end.Task;
        public void Do() => work();

        public void End()
        {
            if (Error is null)
                _end.SetResult();
            else
                _end.SetException(Error);
        }
    }

    /// <summary>Waits for its turn without holding a thread.</summary>
    /// <param name="sender">Who wants it, since all take turns; empty for what the server does by itself.</param>
    /// <param name="gone">
    /// He wants it no more. Else one computer that asks and goes, again and again, fills the memory with work for nobody.
    /// </param>
    public async Task<T> DoAsync<T>(string sender, Func<T> work, CancellationToken gone = default)
    {
        T result = default!;
        var job = new Job(() => result = work());
        lock (_jobs)
        {
            _jobs.Add(sender, job);
            Monitor.Pulse(_jobs);
        }
        using var leaving = gone.Register(() =>
        {
            lock (_jobs)
                if (!_jobs.Remove(job))
                    return;
            job.Error = new OperationCanceledException(gone);
            job.End();
        });
        await job.Ended.ConfigureAwait(false); // a game's only thread may be waiting in Do
        return result;
    }

    public T Do<T>(Func<T> work) => DoAsync("", work).GetAwaiter().GetResult();

    /// <summary>The slow part is the disk, and whatever is done within this time needs it only once. More would keep the next ones waiting.</summary>
    static readonly TimeSpan Together = TimeSpan.FromMilliseconds(10);

    void Work()
    {
        while (Next(waits: true) is { } first)
            Do(first);
    }

    /// <summary>Nothing when there is none, for whoever waits only when the work is over.</summary>
    Job? Next(bool waits)
    {
        lock (_jobs)
        {
            Job? job;
            while (!_jobs.TryTake(out job) && waits && !_isOver)
                Monitor.Wait(_jobs);
            return job;
        }
    }

    /// <summary>And as many of those who wait as there is time for, unless it is to be alone.</summary>
    void Do(Job first, bool isAlone = false)
    {
        long begun = Stopwatch.GetTimestamp();
        List<Job> jobs = [first];
        try
        {
            Run($"BEGIN IMMEDIATE");
            DoOne(first);
            while (!isAlone && Stopwatch.GetElapsedTime(begun) < Together && Next(waits: false) is { } next)
            {
                jobs.Add(next);
                DoOne(next);
            }
            Run($"COMMIT");
        }
        catch (Exception error)
        {
            SQLitePCL.raw.sqlite3_exec(_connection.Handle, "ROLLBACK"); // which some errors have done already
            if (jobs.Count > 1) // On a full disk all is undone, but whoever only reads needs no room.
            {
                jobs.ForEach(job => Do(job, isAlone: true));
                return;
            }
            first.Error ??= error;
        }
        foreach (var job in jobs)
            job.End();
    }

    void DoOne(Job job)
    {
        job.Error = null;
        Run($"SAVEPOINT one");
        try
        {
            job.Do();
        }
        catch (Exception error)
        {
            job.Error = error;
            if (SQLitePCL.raw.sqlite3_get_autocommit(_connection.Handle) != 0)
                throw; // some errors, such as a full disk, have undone the others as well
            Run($"ROLLBACK TO one");
        }
        Run($"RELEASE one");
    }

    /// <summary>Runs a statement and answers how many rows it changed. What stands in braces becomes a parameter, never SQL.</summary>
    public int Run(FormattableString sql) => Prepare(sql).ExecuteNonQuery();

    public List<T> Rows<T>(FormattableString sql, Func<SqliteDataReader, T> read)
    {
        using var reader = Prepare(sql).ExecuteReader();
        List<T> rows = [];
        while (reader.Read())
            rows.Add(read(reader));
        return rows;
    }

    /// <summary>The first row, or nothing.</summary>
    public T? First<T>(FormattableString sql, Func<SqliteDataReader, T> read) => Rows(sql, read) is [var row, ..] ? row : default;

    public string? Text(FormattableString sql) => First(sql, static row => row.IsDBNull(0) ? null : row.GetString(0));

    public long Number(FormattableString sql) => First(sql, static row => row.IsDBNull(0) ? 0 : row.GetInt64(0));

    SqliteCommand Prepare(FormattableString sql)
    {
        if (!_commands.TryGetValue(sql.Format, out var command))
        {
            command = _connection.CreateCommand();
            command.CommandText = string.Format(sql.Format, [.. Enumerable.Range(0, sql.ArgumentCount).Select(i => $"$p{i}")]);
            for (int i = 0; i < sql.ArgumentCount; i++)
                command.Parameters.Add(new() { ParameterName = $"$p{i}" });
            _commands[sql.Format] = command;
        }
        for (int i = 0; i < sql.ArgumentCount; i++)
            command.Parameters[i].Value = sql.GetArgument(i) ?? DBNull.Value;
        return command;
    }

    /// <summary>Writes all of it into a file of its own, while the work goes on. The file is there when it is whole and on the disk.</summary>
    /// <returns>Where it lies.</returns>
    public string CopyTo(string file)
    {
        UnfinishedCopy.ClearKilled(Path.GetDirectoryName(file)!);
        using var copy = new UnfinishedCopy(file);
        if (File.Exists(file))
            throw new ArgumentException($"{file} exists already");
        KeepPrivate(copy.Path);
        using (var connection = new SqliteConnection(_connection.ConnectionString))
        {
            connection.Open();
            using var command = connection.CreateCommand();
            command.CommandText = "VACUUM INTO $file";
            command.Parameters.AddWithValue("$file", copy.Path);
            command.ExecuteNonQuery();
        }
        Flush(copy.Path);
        File.Move(copy.Path, file);
        Flush(file); // the name is not on the disk before
        return file;
    }

    static void Flush(string path)
    {
        using var file = File.OpenHandle(path, access: FileAccess.Write);
        RandomAccess.FlushToDisk(file);
    }

    public void Dispose()
    {
        lock (_jobs)
        {
            _isOver = true;
            Monitor.Pulse(_jobs);
        }
        _worker.Join();
        foreach (var command in _commands.Values)
            command.Dispose();
        _connection.Dispose();
    }
}
