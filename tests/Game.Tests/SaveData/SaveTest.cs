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

    /// <summary>Opens the save again, as after a restart of the game.</summary>
    protected void Restart() => DataStore.Open(Folder);

    /// <summary>The save files in the folder, without the store's own files.</summary>
    protected string[] SaveFiles => [.. Directory.GetFiles(Folder).Select(path => Path.GetFileName(path)).Where(name => name.Length == 32)];
}
