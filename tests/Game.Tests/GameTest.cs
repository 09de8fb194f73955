using Q8206;

/// <summary>A running game without a window, on a save folder of its own.</summary>
public abstract class GameTest : StageTest
{
    protected string SaveFolder { get; } = Directory.CreateTempSubdirectory("brindlemoor-test").FullName;

    protected Director Director { get; }

    protected GameTest(IAssets? assets = null, OutsideServices? services = null) : base(assets)
    {
        DataStore.Open(SaveFolder);
        Director = Director.Launch(services);
        // These need all tables, which hardly a test has.
        foreach (var name in (SceneName[])[SceneName.OfficeTop, SceneName.Locker, SceneName.Shop])
            Director.Scene.Scenes.Set(name, () => new PlainScene());
    }

    /// <summary>Does what the disk refuses to store.</summary>
    protected void WithoutDisk(Action act)
    {
        string away = $"{SaveFolder}-away";
        Directory.Move(SaveFolder, away);
        try
        {
            act();
        }
        finally
        {
            Directory.Move(away, SaveFolder);
        }
    }

    public override void Dispose()
    {
        base.Dispose();
        DataStore.Close();
        Directory.Delete(SaveFolder, true);
    }
}
