using System.ComponentModel;
using System.Diagnostics;
using System.Net.NetworkInformation;

namespace Stage.Desktop;

/// <summary>The player's computer. It asks the system's own programs for what the window's library cannot do.</summary>
/// <param name="name">The game's, on notices and pictures.</param>
public sealed class Desktop(string name, DesktopWindow window) : IDesktop
{
    static readonly TimeSpan LongestSearch = TimeSpan.FromSeconds(10);

    /// <summary>Where windows are shown, if this computer may have several such places; else an empty text.</summary>
    public static string Display => !OperatingSystem.IsLinux() ? ""
        : Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 } x11 ? x11 : Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") ?? "";

    public Language? SystemLanguage => OwnLanguage;

    /// <summary>The first of the player's languages that the game speaks. .NET knows them only with a library that the game does without.</summary>
    public static Language? OwnLanguage => Sdl.Locales.Select(static locale => Read(locale.Language, locale.Country))
        .FirstOrDefault(static language => language != null);

    static Language? Read(string language, string country) => language switch
    {
        "ja" => Language.Japanese,
        "en" => Language.English,
        "ko" => Language.Korean,
        "zh" => country is "TW" or "HK" or "MO" || country.Contains("Hant") ? Language.TraditionalChinese : Language.SimplifiedChinese,
        _ => null,
    };

    public string Clipboard { get => Sdl.Clipboard; set => Sdl.SDL_SetClipboardText(value); }

    public bool HasNetwork => NetworkInterface.GetIsNetworkAvailable();

    public async Task<bool> Browse(Uri address)
    {
        if (address.Scheme != Uri.UriSchemeHttp && address.Scheme != Uri.UriSchemeHttps)
            return false;
        if (!Start(new(address.AbsoluteUri) { UseShellExecute = true }, out var program))
            return false;
        // Some systems have a program that looks for a browser, and says only at its end that there is none.
        using var search = program;
        using var patience = new CancellationTokenSource(LongestSearch);
        try
        {
            await (search?.WaitForExitAsync(patience.Token) ?? Task.CompletedTask);
            return search is null or { ExitCode: 0 };
        }
        catch (OperationCanceledException)
        {
            return true; // it is the browser itself
        }
    }

    /// <summary>Title and text are handed over as values, never as part of a command.</summary>
    public bool Notify(string title, string text)
    {
        if (OperatingSystem.IsMacOS())
        {
            return Start(new("osascript",
                ["-e", "on run argv", "-e", "display notification (item 2 of argv) with title (item 1 of argv)", "-e", "end run", title, text]));
        }
        if (OperatingSystem.IsWindows())
        {
            const string balloon = """
                Add-Type -AssemblyName System.Windows.Forms, System.Drawing
                $icon = New-Object System.Windows.Forms.NotifyIcon
                $icon.Icon = [System.Drawing.SystemIcons]::Information
                $icon.Visible = $true
                $icon.ShowBalloonTip(10000, $env:NOTICE_TITLE, $env:NOTICE_TEXT, 'None')
                Start-Sleep 10
                $icon.Dispose()
                """;
            var script = new ProcessStartInfo("powershell", ["-NoProfile", "-Command", balloon]) { CreateNoWindow = true };
            (script.Environment["NOTICE_TITLE"], script.Environment["NOTICE_TEXT"]) = (title, text);
            return Start(script);
        }
        return Start(new("notify-send", ["--app-name", name, "--", title, text]));
    }

    /// <summary>Not every computer has every program.</summary>
    static bool Start(ProcessStartInfo program)
    {
        bool hasStarted = Start(program, out var process);
        process?.Dispose();
        return hasStarted;
    }

    /// <param name="process">Null where a program that runs already has taken it over.</param>
    static bool Start(ProcessStartInfo program, out Process? process)
    {
        process = null;
        try
        {
            process = Process.Start(program);
            return true;
        }
        catch (Exception error) when (error is Win32Exception or FileNotFoundException or InvalidOperationException)
        {
            return false;
        }
    }

    public bool SavePicture(byte[] png)
    {
        try
        {
            string folder = Environment.GetFolderPath(Environment.SpecialFolder.MyPictures, Environment.SpecialFolderOption.Create);
            File.WriteAllBytes(Path.Combine(folder, $"{name} {DateTime.Now:yyyy-MM-dd HH.mm.ss}.png"), png);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    public void TakeText(ClipRect? place)
    {
        if (place is not { } at)
        {
            Sdl.SDL_StopTextInput();
            return;
        }
        float dense = window.Density;
        Sdl.SDL_SetTextInputRect(
            new() { X = (int)(at.X / dense), Y = (int)(at.Y / dense), Width = (int)(at.Width / dense), Height = (int)(at.Height / dense) });
        Sdl.SDL_StartTextInput();
    }
}
