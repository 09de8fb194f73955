namespace Q8206.Util;

/// <summary>Gives the player something to share: a text goes into the clipboard, a picture into his folder of pictures.</summary>
public static class SnsShare
{
    /// <param name="picture">A PNG file.</param>
    /// <param name="completed">Called only when both have worked.</param>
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
