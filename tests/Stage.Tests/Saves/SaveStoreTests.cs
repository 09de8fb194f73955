/*
 * Checks that what a SaveStore leaves in its folder opens again as one whole commit after kills,
 * damage, half-finished copies and the meeting of two saves. Commit writes one number into the
 * three files within a single Together. Commits opens the folder anew and reads them back, so
 * three equal numbers mean one commit, and 0 means a file without a value. In between, tests
 * change the raw files in the folder. A save that had to yield lies in the subfolder former-1 and
 * can be opened as a store of its own.
 */
using System.Text;
using Stage.Saves;

public sealed class SaveStoreTests : IDisposable
{
    static readonly string[] Files = EndlessWriter.Files;

    /// <summary>
    /// xUnit makes a new instance for each test and each row of a theory, so no case finds the
    /// files of another.
    /// </summary>
    readonly string _folder = Directory.CreateTempSubdirectory("saves").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    string In(string name) => Path.Combine(_folder, name);

    /// <summary>What a program started now would find.</summary>
    T Reopen<T>(Func<SaveStore, T> read, string password = "")
    {
        using var store = new SaveStore(_folder, password);
        return read(store);
    }

    int[] Commits() => Reopen(store => Files.Select(path => store.File(path).Get("commit", 0)).ToArray());

    /// <summary>
    /// Opens and closes a store of its own, so several calls stand for several runs of the game.
    /// </summary>
    void Commit(int number, string password = "", string? folder = null)
    {
        using var store = new SaveStore(folder ?? _folder, password);
        store.Together(() => Array.ForEach(Files, path => Set(store, path, number)));
    }

    /// <summary>
    /// Outside Together the save is a commit of its own, in which the other files keep their
    /// values: after 1, 1, 1 a Set of the first file to 2 gives 2, 1, 1.
    /// </summary>
    static void Set(SaveStore store, string path, int number)
    {
        var file = store.File(path);
        file.Set("commit", number);
        store.Save(file);
    }

    /// <summary>
    /// Flips the lowest bit of the middle byte. The length stays the same, so only a look at the
    /// content can find it; a second call on the same file would undo the first.
    /// </summary>
    void Damage(string name)
    {
        var bytes = File.ReadAllBytes(In(name));
        bytes[bytes.Length / 2] ^= 1;
        File.WriteAllBytes(In(name), bytes);
    }

    [Fact]
    public void A_program_killed_at_any_moment_leaves_one_whole_commit()
    {
        var random = new Random(1);
        for (int told = 0; told < 500;)
        {
            told = KilledProgram.Live(told, random, _folder);
            var commits = Commits();
            Assert.Single(commits.Distinct());
            // A commit may have reached the disk before the killed program could tell of it, so
            // one more than told is allowed, but not one less.
            Assert.InRange(commits[0], told, told + 1);
        }
    }

    [Theory] // Three commits were made; the newest is commit.0, the oldest commit.1.
    [InlineData(3, "a")]
    [InlineData(3, "commit.0")]
    [InlineData(2, "commit.0", "a")]
    [InlineData(1, "commit.0", "commit.2", "b")]
    [InlineData(3, "commit.0", "commit.1", "commit.2")]
    [InlineData(0, "commit.0", "commit.1", "commit.2", "b")]
    [InlineData(3, "save.key")]
    [InlineData(3, "*.key", "save.sum")]
    public void Whatever_is_damaged_all_files_show_the_same_commit(int expected, params string[] damaged)
    {
        for (int i = 1; i <= 3; i++)
            Commit(i);
        // A single letter stands for the file whose name is that letter 32 times, and *.key for
        // the first key file by name. The row 2, commit.0, a thus harms the newest commit and one
        // file, and the second commit has to come back.
        foreach (var name in damaged)
            Damage(name == "*.key" ? Directory.GetFiles(_folder, name).Select(Path.GetFileName).Order().First()! : name.Length == 1 ? new(name[0], 32) : name);

        // With all three commit files damaged the saved files still give 3, as they belong
        // together. Once b is damaged too, nothing whole is left and all read 0.
        Assert.Equal([expected, expected, expected], Commits());
        Assert.Equal(expected == 0 ? SaveGap.NothingWhole : SaveGap.None, Reopen(static store => store.Gap));
        if (expected == 0)
            StartAnew(); // Nothing is thrown away: perhaps someone can still read it.
        Commit(9);
        Assert.Equal([9, 9, 9], Commits());
    }

    [Fact]
    public void Copies_of_several_commits_are_no_save()
    {
        Commit(1);
        var old = File.ReadAllBytes(In(Files[1]));
        Commit(2);
        File.WriteAllBytes(In(Files[1]), old); // whole by itself, and by the same key
        // Without the commit files there remain two files of commit 2 and one of commit 1. They
        // must not be shown as a mixture.
        Array.ForEach(Directory.GetFiles(_folder, "commit.*"), File.Delete);
        Assert.Equal(SaveGap.NothingWhole, Reopen(static store => store.Gap));
    }

    void StartAnew() => Reopen(static store =>
    {
        store.StartAnew();
        return 0;
    });

    [Fact]
    public void A_save_that_is_left_for_a_new_one_can_be_opened_where_it_lies()
    {
        Commit(1);
        StartAnew();
        Reopen(store =>
        {
            Set(store, Files[0], 2);
            return 0;
        });
        Assert.Equal([2, 0, 0], Commits());
        using var former = new SaveStore(In("former-1"));
        Assert.Equal([1, 1, 1], Files.Select(path => former.File(path).Get("commit", 0)));
    }

    /// <summary>Another computer has the same folder, and what it writes arrives file by file. A game is opened after each.</summary>
    [Theory]
    [InlineData(0, "abc", "save.s", "commit.", "save.k")]
    [InlineData(3, "save.k", "abc", "save.s", "commit.")] // another save was begun by then, which each of the commits finds
    public void Files_that_arrive_one_by_one_are_left_alone_until_they_open(int keptBeside, params string[] order)
    {
        string there = Directory.CreateTempSubdirectory("there").FullName;
        for (int i = 1; i <= 4; i++)
            Commit(i, folder: there);
        // An entry of three letters picks saved files by the last letter of their names; any other
        // entry is the beginning of a name.
        foreach (var file in order.SelectMany(begin => Directory.GetFiles(there).Where(path => begin.Length == 3
            ? begin.Contains(Path.GetFileName(path)[^1]) && Path.GetFileName(path).Length == 32 : Path.GetFileName(path).StartsWith(begin))))
        {
            File.Copy(file, In(Path.GetFileName(file)), overwrite: true);
            Commit(9);
        }
        Assert.Equal([9, 9, 9], Commits());
        Assert.Equal(keptBeside, Directory.GetDirectories(_folder).Length);
        Directory.Delete(there, recursive: true);
    }

    /// <summary>Two computers play at the same time, on folders that some program keeps alike.</summary>
    [Theory]
    [InlineData(2, 5, 105)]
    [InlineData(5, 2, 5)]
    [InlineData(5, 0, 5)] // all of it has been deleted
    public void Nobody_writes_over_what_another_computer_has_brought_and_the_longer_one_is_played_on(int here, int there, int left)
    {
        Commit(0);
        string other = Directory.CreateTempSubdirectory("there").FullName;
        foreach (var file in Directory.GetFiles(_folder))
            File.Copy(file, Path.Combine(other, Path.GetFileName(file)));
        // Stays open while the files change beneath it, as in a running game, and has to notice by
        // itself.
        using var store = new SaveStore(_folder);
        for (int i = 1; i <= here; i++)
            store.Together(() => Array.ForEach(Files, path => Set(store, path, i)));
        for (int i = 1; i <= there; i++)
            Commit(100 + i, folder: other);
        // The other folder's commits are to stand alone, with none of this one's among them. When
        // there is 0, this is the whole change, as the pattern none matches no file.
        foreach (var file in Directory.GetFiles(_folder, "commit.*"))
            File.Delete(file);
        foreach (var file in Directory.GetFiles(other, there > 0 ? "*" : "none"))
            File.Copy(file, In(Path.GetFileName(file)), overwrite: true);

        var seen = Assert.Throws<SaveReplacedException>(() => Set(store, Files[0], 1000));
        // The refusal lasts: until OpenAgain a further attempt meets the very same exception
        // object.
        Assert.Same(seen, Assert.Throws<SaveReplacedException>(() => Set(store, Files[0], 2000)));
        store.OpenAgain();
        // The number of commits decides and not the value: 5 is played on although the other save
        // shows 102.
        Assert.Equal([left, left, left], Files.Select(path => store.File(path).Get("commit", 0)));
        Set(store, Files[0], 9);
        Assert.Equal([9, left, left], Commits());
        // The other save lies in former-1: with 2 commits here and 5 there, 105 is played on and
        // former-1 holds 2; with 5 and 2 it holds 102.
        if (there > 0)
            using (var former = new SaveStore(In("former-1")))
                Assert.Equal(left == here ? 100 + there : here, former.File(Files[1]).Get("commit", 0));
        Assert.InRange(Directory.GetDirectories(_folder).Length, 0, 1);
        Directory.Delete(other, recursive: true);
    }

    /// <summary>A second computer was started before the folder had arrived, so that it made a key and a save of its own.</summary>
    [Theory]
    [InlineData("save.key", "commit.0")]
    [InlineData("save (conflict).key", "commit (conflict).0")]
    public void When_two_saves_come_together_the_longer_one_is_played_on_and_the_other_kept(string key, string commit)
    {
        string there = Directory.CreateTempSubdirectory("there").FullName;
        for (int i = 1; i <= 3; i++)
            Commit(i, folder: there);
        for (int i = 1; i <= 4; i++)
            Commit(i * 10);
        // Just the key and the newest commit come over, and no saved file. As former-1 then shows
        // 3 in all three files, a commit file must carry the values of all of them.
        File.Copy(Path.Combine(there, "save.key"), In(key), overwrite: true);
        File.Copy(Path.Combine(there, "commit.0"), In(commit), overwrite: true);
        Assert.Equal([40, 40, 40], Commits());
        using var former = new SaveStore(In("former-1"));
        Assert.Equal([3, 3, 3], Files.Select(path => former.File(path).Get("commit", 0)));
        Assert.Equal([40, 40, 40], Commits());
        Assert.Single(Directory.GetDirectories(_folder));
        Directory.Delete(there, recursive: true);
    }

    /// <summary>
    /// Two computers have played on the same save without hearing of each other. What unites their folders keeps the later files, here of the
    /// shorter play, and puts the others beside them.
    /// </summary>
    [Fact]
    public void Of_two_that_have_gone_on_from_one_save_neither_is_lost()
    {
        string there = Directory.CreateTempSubdirectory("there").FullName;
        Commit(1);
        foreach (var file in Directory.GetFiles(_folder))
            File.Copy(file, Path.Combine(there, Path.GetFileName(file)));
        for (int i = 1; i <= 5; i++)
            Commit(10 + i);
        for (int i = 1; i <= 2; i++)
            Commit(20 + i, folder: there);
        foreach (var file in Directory.GetFiles(there, "commit.*").Where(static file => !file.EndsWith(".1"))) // which is as old as the first
        {
            string name = Path.GetFileName(file);
            File.Move(In(name), In(name.Replace(".", " (conflict).")));
            File.Copy(file, In(name));
        }
        for (int i = 0; i < 4; i++)
        {
            // Five commits after the common one beat two, so 15 is shown first. After that 30 has
            // to stay, however often the folder is opened with the conflicting files in it.
            Assert.Equal(i == 0 ? [15, 15, 15] : [30, 30, 30], Commits());
            Commit(30);
        }
        Assert.Single(Directory.GetDirectories(_folder));
        using var former = new SaveStore(In("former-1"));
        Assert.Equal([22, 22, 22], Files.Select(path => former.File(path).Get("commit", 0)));
        Directory.Delete(there, recursive: true);
    }

    /// <summary>Keys may come out of a backup that is read-only. Linux lets nobody write to a running program, whoever he is.</summary>
    [Fact]
    public void What_may_only_be_read_counts_as_being_on_the_disk() => Disk.Settle(Environment.ProcessPath!);

    [Fact]
    public void A_value_that_cannot_be_written_does_not_block_its_file()
    {
        Commit(1);
        using var store = new SaveStore(_folder);
        var file = store.File(Files[0]);
        file.Set("rate", float.NaN);
        // Set takes the value and only Save throws. The next save of the same file has to succeed,
        // so the bad value must not stay behind in it.
        Assert.ThrowsAny<Exception>(() => store.Save(file));
        Set(store, Files[0], 2);
        Assert.Equal([2, 1, 1], Commits());
    }

    [Fact]
    public void After_a_change_of_owner_no_earlier_commit_returns()
    {
        Commit(1);
        Commit(2);
        Reopen(store =>
        {
            store.Together(() =>
            {
                Array.ForEach(Files, store.Delete);
                Set(store, Files[0], 3);
                store.ForgetEarlier();
            });
            return 0;
        });
        Assert.Equal([3, 0, 0], Commits());
        // No commit.1 or commit.2 may remain, or damage to commit.0 could bring back the values of
        // the former owner. Keys are left out of the comparison.
        Assert.Equal([Files[0], "commit.0", "save.sum"],
            Directory.GetFiles(_folder).Select(Path.GetFileName).Where(static name => !name!.EndsWith(".key")).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void A_commit_that_fails_changes_nothing()
    {
        Commit(1);
        using var store = new SaveStore(_folder);
        Assert.Throws<InvalidOperationException>(() => store.Together(() =>
        {
            Set(store, Files[0], 2);
            store.Delete(Files[1]);
            throw new InvalidOperationException();
        }));
        // The open store has to take back the changed value and the deletion in its own view too,
        // besides keeping them off the disk.
        Assert.Equal([1, 1], Files[..2].Select(path => store.File(path).Get("commit", 0)));
        Assert.Equal([1, 1, 1], Commits());
    }

    [Fact]
    public void Reading_leaves_an_empty_folder_empty()
    {
        // Opening a store to read may not create a key, or a folder that another computer is about
        // to fill would get a rival one.
        Assert.Equal([0, 0, 0], Commits());
        Assert.Empty(Directory.GetFileSystemEntries(_folder));
    }

    [Fact]
    public void The_password_is_the_setting_or_a_key_for_this_user_alone()
    {
        Commit(1);
        string[] keys = Directory.GetFiles(_folder, "*.key");
        Assert.Equal(2, keys.Length);
        foreach (var key in keys)
            if (!OperatingSystem.IsWindows())
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(key));
        Assert.Equal(1, Reopen(store => store.File(Files[0]).Get("commit", 0), password: "set later"));

        Array.ForEach(keys, File.Delete);
        Assert.Equal(SaveGap.NoKey, Reopen(static store => store.Gap));
        StartAnew();
        Commit(2, password: "set");
        Assert.False(File.Exists(In("save.key")));
        Assert.Equal(2, Reopen(store => store.File(Files[0]).Get("commit", 0), password: "set"));
    }

    record Place(int Kind, int[] Steps);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Values_keep_their_type_and_no_text_can_be_found_on_the_disk(bool compress)
    {
        var place = new Place(3, [1, 2]);
        Reopen(store =>
        {
            var file = store.File(Files[0], compress);
            file.Set("whole", 9_999_999_999);
            file.Set("", 0.456f);
            file.Set("text", "社長 \"quoted\"");
            file.Set("day", DayOfWeek.Friday);
            file.Set("place", place);
            store.Save(file);
            place.Steps[0] = 7; // The file holds what was set, not the object.
            return 0;
        });
        Reopen(store =>
        {
            var file = store.File(Files[0], compress);
            for (int read = 0; read < 2; read++)
            {
                Assert.Equal((9_999_999_999, 0.456f, "社長 \"quoted\"", DayOfWeek.Friday),
                    (file.Get("whole", 0L), file.Get("", 0f), file.Get("text", ""), file.Get("day", DayOfWeek.Monday)));
                // By now place holds 7 and 2. If the value were missing, Get would return that
                // default and the comparison would fail.
                Assert.Equal([1, 2], file.Get("place", place).Steps);
            }
            Assert.Equal(5, file.Get("text", 5)); // Another kind of value is none.
            return 0;
        });
        // Looks for the name of a value in all files, keys included. The row without compression
        // is the telling one, since compression alone could hide the name.
        Assert.All(Directory.GetFiles(_folder), path => Assert.Equal(-1, File.ReadAllBytes(path).AsSpan().IndexOf(Encoding.UTF8.GetBytes("whole"))));
    }

    [Fact] // The header and the clock read values in each frame.
    public void Reading_a_number_again_allocates_nothing()
    {
        Commit(1);
        using var store = new SaveStore(_folder);
        // Declarators run from left to right, so the first read, which may allocate, is over
        // before the counter is taken. It and the 1000 reads of the loop add up to 1001.
        long sum = store.File(Files[0]).Get("commit", 0), before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 1000; i++)
            sum += store.File(Files[0]).Get("commit", 0);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
        Assert.Equal(1001, sum);
    }
}
