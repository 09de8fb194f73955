namespace Stage;

/// <summary>What the game asks of the computer that it runs on, apart from drawing and sound.</summary>
public interface IDesktop
{
    /// <summary>The player's own language, or null where it is none of ours.</summary>
    Language? SystemLanguage { get; }

    string Clipboard { get; set; }

    /// <summary>Whether any way out of the computer is up; it says nothing about who answers.</summary>
    bool HasNetwork { get; }

    /// <summary>Opens an address in the player's browser. Answers whether one has opened, which some systems know only after a while.</summary>
    Task<bool> Browse(Uri address);

    /// <summary>Shows a notice outside the window. False where the computer cannot.</summary>
    bool Notify(string title, string text);

    /// <summary>Puts a picture, as a PNG file, where the player keeps pictures. Answers whether it is there.</summary>
    bool SavePicture(byte[] png);

    /// <summary>Lets keys become text, with the input method's own window near this place, in window pixels; null ends it.</summary>
    void TakeText(ClipRect? place);
}

/// <summary>A computer without anything: for tests and runs without a window.</summary>
public sealed class NoDesktop : IDesktop
{
    public Language? SystemLanguage { get; set; }
    public string Clipboard { get; set; } = "";
    public bool HasNetwork { get; set; } = true;
    public bool HasNotices { get; set; } = true;
    public bool HasBrowser { get; set; } = true;

    /// <summary>What was asked for, newest last.</summary>
    public List<Uri> Browsed { get; } = [];
    public List<(string Title, string Text)> Notices { get; } = [];

    public Task<bool> Browse(Uri address)
    {
        Browsed.Add(address);
        return Task.FromResult(HasBrowser);
    }

    public bool Notify(string title, string text)
    {
        if (HasNotices)
            Notices.Add((title, text));
        return HasNotices;
    }

    public bool SavePicture(byte[] png) => false;
    public void TakeText(ClipRect? place) { }
}
