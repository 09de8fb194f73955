namespace Q8206.Util;

/// <summary>Hands something to the player to show to others: a text into the clipboard, a picture among the pictures.</summary>
public static class SnsShare
{
    /// <param name="picture">A PNG file.</param>
    /// <param name="completed">Runs only when all of it has arrived.</param>
    public static void Share(string? text, byte[]? picture, Action? completed)
    {
        var desktop = Engine.Current.Desktop;
        if (text != null)
            desktop.Clipboard = text;
        if (picture is null || desktop.SavePicture(picture))
            completed?.Invoke();
        else
            Fault.Note("投稿がキャンセルされました。");
    }
}
