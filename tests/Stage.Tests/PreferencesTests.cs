/// <summary>
/// Checks that preferences reach the disk and survive damage to their file. Both tests work on a
/// real file in a folder of their own and read it back through a new Preferences, so nothing can
/// come from the memory of the first.
/// </summary>
public sealed class PreferencesTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("preferences").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>What was bought stands there, and a computer that loses its power can leave a file without contents.</summary>
    [Theory]
    [InlineData("")]
    [InlineData("\0\0\0")]
    [InlineData(null)]
    public void What_was_saved_outlasts_an_accident_with_its_file(string? left)
    {
        string path = Path.Combine(_folder, "preferences.json");
        var preferences = new Preferences(path);
        preferences.Store("bought", "a long list of seals");
        preferences.Store("bought", "seals");
        preferences.Set("window", "1,2");
        preferences.SaveIfPossible();
        Assert.Equal(("seals", "1,2"), Read());
        if (left is null)
            File.Delete(path);
        else
            File.WriteAllText(path, left);
        // What went through Store is still found, in its latest value, whether the file is empty,
        // garbled or gone. "window", which was only Set and then saved, is lost with the file.
        Assert.Equal(("seals", ""), Read());

        (string, string) Read() => new Preferences(path) is var read ? (read.Get("bought"), read.Get("window")) : default;
    }

    /// <summary>As virus scanners do. Windows lets nobody replace the file meanwhile.</summary>
    [Fact]
    public async Task Whoever_reads_the_file_for_a_moment_does_not_keep_anything_from_being_saved()
    {
        string path = Path.Combine(_folder, "preferences.json");
        var preferences = new Preferences(path);
        preferences.Store("bought", "seals");
        var reader = File.OpenRead(path);
        var end = Task.Run(async () =>
        {
            await Task.Delay(200);
            reader.Dispose();
        });
        // The reader still holds the file here and lets go after 200 milliseconds, so Store has to
        // get over a refusal that passes.
        preferences.Store("bought", "more seals");
        await end;
        Assert.Equal("more seals", new Preferences(path).Get("bought"));
    }
}
