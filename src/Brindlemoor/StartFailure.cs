using Q8206;
using Stage.Desktop;
using Stage.Saves;

namespace Brindlemoor;

/// <summary>Says in the player's language why the game cannot start. No screen of its own stands yet, so a box of the system does it.</summary>
static class StartFailure
{
    public static int Tell(Exception error, Options options)
    {
        Console.Error.WriteLine($"The game cannot keep its data in {options.Data}: {error.Message}");
        if (options.Script is not null)
            return 1;
        Fault.Handler = null;
        using var host = new DesktopHost("Brindlemoor", 540, 960, DesktopHost.FindAssets());
        bool hasTexts = false;
        ScriptLocalization.Load(host.Engine.Assets, () => hasTexts = true);
        while (!hasTexts)
            host.Engine.Receive();
        ScriptLocalization.Language = Define.Localize((LocalizeType)(options.Language ?? host.Engine.Desktop.SystemLanguage ?? Language.English));
        host.Tell("Brindlemoor", Disk.IsFull(error) ? ScriptLocalization.ErrorMessageList.ErrorMessageList_10005
            : string.Format(error is TimeoutException ? ScreenWord.Start.FolderTaken : ScreenWord.Start.FolderClosed, options.Data));
        return 1;
    }
}
