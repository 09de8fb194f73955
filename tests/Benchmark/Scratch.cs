/// <summary>A folder for the company of one run.</summary>
static class Scratch
{
    /// <summary>It goes when the program ends.</summary>
    public static string NewFolder()
    {
        string folder = Directory.CreateTempSubdirectory("brindlemoor-").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(folder, recursive: true);
        return folder;
    }
}
