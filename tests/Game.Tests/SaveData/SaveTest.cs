namespace Game.Tests.SaveData;

/// <summary>Gives each test a save of its own, empty at first.</summary>
public abstract class SaveTest : IDisposable
{
    protected string Folder { get; } = Directory.CreateTempSubdirectory("savedata").FullName;

    protected SaveTest() => DataStore.Open(Folder);

    public void Dispose()
    {
        DataStore.Close();
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    /// <summary>As if the game had been started again.</summary>
    protected void Restart() => DataStore.Open(Folder);

    /// <summary>The save files in the folder, without what the store needs beside them.</summary>
    protected string[] SaveFiles => [.. Directory.GetFiles(Folder).Select(path => Path.GetFileName(path)).Where(name => name.Length == 32)];
}
