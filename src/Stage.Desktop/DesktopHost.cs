using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Stage.Desktop;

/// <summary>
/// Runs an engine in a window: polls what the player does, steps as many sixtieths of a second as real time asks for, and shows the last.
/// </summary>
public sealed class DesktopHost : IDisposable
{
    /// <summary>After a hitch the game goes on from there instead of rushing after the clock.</summary>
    const int MostSteps = 6;

    readonly DesktopWindow _window;
    readonly List<InputEvent> _events = [];
    SoundOutput? _sound;

    public Engine Engine { get; }

    /// <param name="assets">The folder of baked packs.</param>
    /// <param name="offscreen">No window: the caller steps by itself and takes pictures.</param>
    /// <param name="isRarelySeen">The caller takes few pictures, or none.</param>
    /// <param name="last">Where the player left the window.</param>
    /// <exception cref="NoFontException"/>
    /// <exception cref="NoWindowException"/>
    public DesktopHost(string title, int width, int height, string assets, bool offscreen = false, bool? isRarelySeen = null,
        WindowPlace? last = null)
    {
        FreedMemory.GoesBack();
        var fonts = Fonts.FromSystem();
        if (!fonts.Has('A'))
            throw new NoFontException();
        _window = new DesktopWindow(title, width, height, offscreen, isRarelySeen, last);
        Engine = new Engine(_window.Graphics, new TextPainter(new Atlas(_window.Graphics, 2048, TextureUse.Opacity), fonts))
        {
            Assets = new Assets(_window.Graphics, assets),
            Desktop = offscreen ? new NoDesktop() : new Desktop(title, _window),
        };
        TakeIcon();
        Engine.Desktop.TakeText(null); // keys are keys until somebody writes
        FollowWindow();
        _window.SoundDevicesChanged += () => _sound?.Follow();
    }

    async void TakeIcon()
    {
        if (await Engine.Assets.Load<byte[]>("window/icon") is { } icon)
            _window.SetIcon(icon);
    }

    /// <summary>The baked assets: beside the program, or in the project's folder that it was built in.</summary>
    /// <param name="needed">The packs without which there is no game. Whatever else is missing is told when it is wanted.</param>
    /// <exception cref="NoAssetsException">Somebody has taken the program out of its folder, or has copied only a part of that.</exception>
    public static string FindAssets(params ReadOnlySpan<string> needed)
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Path.Combine(folder.FullName, "assets") is var assets && Directory.Exists(assets))
            {
                foreach (string pack in needed)
                    if (!File.Exists(Path.Combine(assets, $"{pack}.pack")))
                        throw new NoAssetsException($"There is no {pack}.pack in {assets}");
                return assets;
            }
        throw new NoAssetsException($"There is no folder 'assets' in {AppContext.BaseDirectory} or above it");
    }

    /// <inheritdoc cref="DesktopWindow.Place"/>
    public WindowPlace Place => _window.Place;

    public void BringToFront() => _window.BringToFront();

    void FollowWindow()
    {
        var (width, height) = _window.Size;
        var size = new Vector2(width, height);
        if (size != Engine.Canvas.WindowSize)
            Engine.Canvas.SetWindow(size);
    }

    /// <summary>
    /// Until the player closes the window or the computer shuts down. Windows then ends a program that has one without a word: what must not get
    /// lost is stored when the player turns away.
    /// </summary>
    public void Run()
    {
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        long last = Stopwatch.GetTimestamp();
        double due = 0;
        while (!Engine.IsClosed)
        {
            _window.Poll(_events);
            bool isSeen = _window.IsSeen;
            Engine.IsHidden = !isSeen;
            if (isSeen)
                FollowWindow();
            long now = Stopwatch.GetTimestamp();
            due = Math.Min(due + (now - last) * 60.0 / Stopwatch.Frequency, MostSteps);
            last = now;
            // A frame that comes a little early counts too, or a steady 60 would stumble.
            for (; due > 0.8; due--)
            {
                Engine.Step(CollectionsMarshal.AsSpan(_events));
                _events.Clear();
            }
            if (isSeen)
                Show();
            _window.AwaitFrame(isExact: isSeen);
            _sound ??= new(Engine.Mixer); // looking for a device takes longer than the player should wait for a picture
        }
    }

    /// <summary>Draws what is to be seen now.</summary>
    public void Show()
    {
        Engine.Draw();
        _window.Present();
    }

    /// <inheritdoc cref="GlGraphics.Uploaded"/>
    public long Uploaded => _window.Graphics.Uploaded;

    void End(PosixSignalContext signal)
    {
        signal.Cancel = true; // what has to be stored is stored first
        MainThread.Post(Engine.Close);
    }

    /// <summary>What the player would see now, as a picture file.</summary>
    /// <param name="name">Of the file: one that ends in .webp is much smaller and not quite exact, all others are PNG.</param>
    public byte[] Picture(string name = "")
    {
        Engine.Draw();
        var pixels = _window.Graphics.Read(null, out int width, out int height);
        using var image = SKImage.FromPixelCopy(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque), pixels);
        using var file = image.Encode(name.EndsWith(".webp") ? SKEncodedImageFormat.Webp : SKEncodedImageFormat.Png, 90);
        return file.ToArray();
    }

    public void Dispose()
    {
        _sound?.Dispose();
        Engine.Dispose();
        _window.Dispose();
    }
}
