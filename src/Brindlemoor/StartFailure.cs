/*
 * Turns an error that stops the game into a line on the console, a box for the player and exit
 * code 1. Tell picks an English heading and the detail by the kind of error, and Reason finds the
 * sentence in the player's language. Reason loads the texts by itself, since the error may have
 * come before the game loaded them.
 */
using System.Text;
using Q8206;
using Stage.Desktop;
using Stage.Saves;

namespace Brindlemoor;

/// <summary>Says why the game cannot start, to whoever reads the console and, in the language of the system, to the player.</summary>
static class StartFailure
{
    public static int Tell(Exception error, Options options)
    {
        // The first arm that fits wins. The negated one takes errors from loading, which can be of
        // any kind; only disk and access errors reach the last, which shows the folder as the
        // detail.
        var (what, detail) = error switch
        {
            NoWindowException => ("There is no window", error.Message),
            NoFontException => ("There is no font", NoFontException.Good),
            NoAssetsException => ("The game is not complete", InLines(error.Message)),
            FolderTakenException => ("The game is running already", error.Message),
            SettingsException => ("The settings cannot be read", InLines(error.Message)),
            not (IOException or UnauthorizedAccessException) => ("The game cannot begin", error.Message),
            _ => ($"The game cannot keep its data in {options.Data}", options.Data),
        };
        Console.Error.WriteLine($"{what}: {error.Message}");
        // A scripted run shows no box, which would wait for somebody to close it.
        if (options.Script is null)
            SystemBox.Show("Brindlemoor", language => error is NoAssetsException ? what : Reason(error, language), detail); // its texts are missing, too
        return 1;
    }

    /// <summary>The box breaks no lines by itself.</summary>
    static string InLines(string message) => message.Replace(". ", ".\n");

    static string Reason(Exception error, Language language)
    {
        // The cast relies on both enums numbering the languages alike.
        string name = Define.Localize((LocalizeType)language);
        if (Pack.Open(Path.Combine(DesktopHost.FindAssets(), "texts.pack")) is { } texts)
            ScriptLocalization.Load(name, Encoding.UTF8.GetString(texts.Read(texts.Files[ScriptLocalization.AddressOf(name)])));
        ScriptLocalization.Language = name;
        // A full disk is asked for before the general disk errors, which would otherwise claim
        // that the folder is closed.
        return error switch
        {
            NoWindowException => ScreenWord.Start.NoOpenGl,
            NoFontException => ScreenWord.Start.NoFont,
            FolderTakenException => ScreenWord.Start.FolderTaken,
            SettingsException => ScreenWord.Start.SettingsUnreadable,
            _ when Disk.IsFull(error) => ScriptLocalization.ErrorMessageList.ErrorMessageList_10005,
            IOException or UnauthorizedAccessException => ScreenWord.Start.FolderClosed,
            _ => ScriptLocalization.ErrorMessageList.CommonList_1,
        };
    }
}
