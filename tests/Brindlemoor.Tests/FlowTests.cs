/// <summary>Plays every script of <c>tests/Drives</c> to its end.</summary>
public sealed class FlowTests
{
    static readonly DirectoryInfo Project = Above("Brindlemoor.slnx");
    static readonly SemaphoreSlim Cores = new(Math.Max(1, Environment.ProcessorCount - 2));

    // Each script needs one core and nothing else. All of them start with the first test case, and each case waits for its own script.
    static readonly Lazy<Dictionary<string, Task<Play.Result>>> Plays = new(() => Scripts.ToDictionary(script => script, Start));

    static IEnumerable<string> Scripts => Directory.GetFiles(Path.Combine(Project.FullName, "tests/Drives"), "*.txt")
        .Select(path => Path.GetFileName(path)).Order();

    public static TheoryData<string> Flows => [.. Scripts];

    static DirectoryInfo Above(string file)
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, file)))
            folder = folder.Parent!;
        return folder;
    }

    static async Task<Play.Result> Start(string script)
    {
        await Cores.WaitAsync();
        try
        {
            return await Play.Script($"tests/Drives/{script}", Project.FullName);
        }
        finally
        {
            Cores.Release();
        }
    }

    [Theory]
    [MemberData(nameof(Flows))]
    public async Task The_game_can_be_played(string script)
    {
        var play = await Plays.Value[script];
        Assert.True(play.ExitCode == 0, play.Errors);
    }
}
