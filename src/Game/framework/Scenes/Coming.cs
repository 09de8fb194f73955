namespace Q8206.Util;

/// <summary>What is still to be built says so.</summary>
public static class Coming
{
    public static string Note => ScreenWord.Shell.OpensSoon;

    /// <param name="title">What the player asked for.</param>
    public static void Say(string title) => Director.I.Dialog.OpenDialog(title, Note);
}
