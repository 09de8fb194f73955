namespace Q8206.Util;

/// <summary>Gives the player something to share: a text goes into the clipboard, a picture into his folder of pictures.</summary>
[NothingLeadsHere]
public static class SnsShare
{
    /// <summary>Answers whether both have worked.</summary>
    /// <param name="picture">A PNG file.</param>
    public static bool Share(string? text, byte[]? picture)
    {
        var desktop = Engine.Current.Desktop;
        if (text != null)
            desktop.Clipboard = text;
        if (picture is null || desktop.SavePicture(picture))
            return true;
        Fault.Note("投稿がキャンセルされました。");
        return false;
    }
}
