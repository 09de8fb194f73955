using R3;

namespace Stage;

/// <summary>
/// Runs the node tree. A window, a script or a test calls <see cref="Step"/> once for every sixtieth of a second of play
/// and <see cref="Draw"/> whenever it wants to see something. There is one at a time, on one thread.
/// </summary>
public sealed class Engine : IDisposable
{
    static Engine? _current;

    public static Engine Current => _current ?? throw new InvalidOperationException("No engine runs");
    public static bool IsRunning => _current != null;

    readonly Painter _painter;
    readonly DrawList _list = new();

    public Canvas Canvas { get; } = new();
    public IGraphics Graphics { get; }
    public TextPainter Text { get; }
    public Pointers Pointers { get; }

    /// <summary>What the program that starts the engine opened; empty in most tests.</summary>
    public IAssets Assets { get; init; } = new Assets();

    public Mixer Mixer { get; } = new();

    public IDesktop Desktop { get; init; } = new NoDesktop();

    public Preferences Preferences { get; set; } = new();

    /// <summary>The field that is being written in.</summary>
    internal InputField? Focused { get; set; }

    /// <summary>Keys are letters now.</summary>
    public bool IsWriting => Focused != null;

    /// <summary>Every key and every text typed.</summary>
    public event Action<InputEvent>? KeyPressed;

    /// <summary>The player turned to the game, or to another window.</summary>
    public event Action<bool>? FocusChanged;

    public bool HasFocus { get; private set; } = true;

    /// <summary>The window is minimised: nobody sees what happens.</summary>
    public bool IsHidden { get; set; }

    /// <summary>The player closed the window, or the game ended itself.</summary>
    public bool IsClosed { get; private set; }

    /// <summary>The last moment to store something.</summary>
    public event Action? Closing;

    public void Close()
    {
        if (IsClosed)
            return;
        IsClosed = true;
        Closing?.Invoke();
    }

    internal Loop Loop { get; } = new();
    internal Routines Routines { get; } = new();
    internal Layouts Layouts { get; } = new();
    internal Tweens Tweens { get; } = new();
    readonly GameFrames _frames = new();

    public Engine(IGraphics graphics, TextPainter text)
    {
        if (_current != null)
            throw new InvalidOperationException("An engine runs already");
        _current = this;
        (Graphics, Text) = (graphics, text);
        _painter = new Painter(_list, text, graphics);
        Pointers = new Pointers(Canvas);
        Time.Reset();
        ObservableSystem.DefaultTimeProvider = GameClock.Scaled;
        ObservableSystem.DefaultFrameProvider = _frames;
        ObservableSystem.RegisterUnhandledExceptionHandler(Fault.Report);
        SynchronizationContext.SetSynchronizationContext(new MainThread());
        Canvas.IsActive = false;
        Canvas.IsActive = true; // shows the tree
    }

    /// <summary>Whether answers from outside are on their way: of a server, or from the disk.</summary>
    public bool IsExpecting => Assets.IsLoading || MainThread.IsExpecting;

    /// <summary>Takes answers from outside without letting time pass. Answers whether more are on their way.</summary>
    public bool Receive()
    {
        MainThread.RunWaiting();
        return IsExpecting;
    }

    /// <summary>One frame of play.</summary>
    public void Step(ReadOnlySpan<InputEvent> events = default)
    {
        MainThread.RunWaiting();
        for (int i = 0; i < events.Length; i++)
            if (events[i].Kind != InputKind.PointerMove || !IsOvertaken(events[(i + 1)..], events[i].Finger))
                Give(events[i]);
        int steps = Time.Advance();
        Mixer.Step();
        Loop.Start();
        for (int i = 0; i < steps; i++)
            Loop.FixedUpdate();
        Loop.Update();
        Routines.Step();
        Tweens.Step();
        GameClock.Step();
        _frames.Step();
        Loop.LateUpdate();
        Layouts.Arrange();
    }

    /// <summary>
    /// A fast mouse reports many small moves a frame. What follows a finger counts its way by frames, so all but the last are left out.
    /// </summary>
    static bool IsOvertaken(ReadOnlySpan<InputEvent> later, int finger)
    {
        foreach (ref readonly var e in later)
            if (e.Kind <= InputKind.Wheel && e.Finger == finger)
                return e.Kind is InputKind.PointerMove or InputKind.PointerUp;
        return false;
    }

    void Give(in InputEvent e)
    {
        try
        {
            if (e.Kind == InputKind.Closed)
                Close();
            else if (e.Kind == InputKind.Focus)
                FocusChanged?.Invoke(HasFocus = e.Code != 0);
            else if (!Pointers.Take(e))
                KeyPressed?.Invoke(e);
        }
        catch (Exception error)
        {
            Fault.Report(error);
        }
    }

    /// <summary>Fills the draw list with what the tree shows now, without a graphics card.</summary>
    public DrawList Paint()
    {
        Layouts.Arrange(); // what was built since the last frame
        _painter.DrawRoot(Canvas);
        return _list;
    }

    /// <summary>A copy of what the window shows now, to be shown for longer; null where hardly anything is drawn.</summary>
    public ITexture? Photograph()
    {
        if (Graphics.IsRarelySeen)
            return null;
        var photo = Graphics.CreateTexture((int)Canvas.WindowSize.X, (int)Canvas.WindowSize.Y, TextureUse.Target);
        Draw(photo);
        return photo;
    }

    /// <summary>Shows the tree in the window, or in a texture.</summary>
    public void Draw(ITexture? target = null)
    {
        var list = Paint();
        Text.Flush();
        Graphics.Play(list, target, Rgba.Of(0, 0, 0));
        list.Begin(0, 0); // or a window that is hidden next would keep the textures of a scene that is gone
    }

    public void Dispose()
    {
        Canvas.Destroy();
        MainThread.Clear();
        GameClock.Clear();
        SynchronizationContext.SetSynchronizationContext(null);
        _current = null;
    }
}
