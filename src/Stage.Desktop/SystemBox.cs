namespace Stage.Desktop;

/// <summary>A box of the system's own, for what has to be said where the game has no window.</summary>
public static class SystemBox
{
    /// <summary>Waits until it is read. Where there is no display, nothing is shown.</summary>
    /// <param name="write">The text in a language.</param>
    /// <param name="detail">What is the same in every language.</param>
    public static void Show(string title, Func<Language, string> write, string detail)
    {
        var own = Desktop.OwnLanguage ?? Language.English;
        // Under Linux the box knows only the letters of the display, which often has none but Latin ones.
        Language[] languages = OperatingSystem.IsLinux() && own != Language.English ? [Language.English, own] : [own];
        Sdl.SDL_ShowSimpleMessageBox(Sdl.ErrorBox, title, string.Join("\n\n", [.. languages.Select(write), detail]), 0);
    }
}
