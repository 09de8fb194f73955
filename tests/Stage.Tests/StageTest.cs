[assembly: CollectionBehavior(DisableTestParallelization = true)] // there is one engine at a time

/// <summary>A running engine without a window, for the tests of one class.</summary>
public abstract class StageTest : IDisposable
{
    static readonly NullGraphics Graphics = new();
    protected readonly Engine Engine;

    protected StageTest(IAssets? assets = null)
    {
        if (Engine.IsRunning)
            Engine.Current.Dispose(); // of a test whose constructor failed, since nobody disposes such a test
        Engine = new(Graphics, new TextPainter(new Atlas(Graphics, 1024, TextureUse.Plain), Fonts.Value)) { Assets = assets ?? new Assets() };
    }

    static readonly Lazy<Fonts> Fonts = new(Stage.Fonts.FromSystem);

    /// <summary>
    /// What the test awaits goes on in the frames that it steps, as in the game. The test runner's own context would wait for all of it to end.
    /// To be called by the test itself: in a constructor the runner would take it for its own.
    /// </summary>
    protected static void TakeThread() => SynchronizationContext.SetSynchronizationContext(new MainThread());

    protected virtual void Step(int frames = 1)
    {
        while (frames-- > 0)
            Engine.Step();
    }

    /// <summary>A finger that comes down, moves along the points and goes up, all within one frame.</summary>
    protected void Tap(params ReadOnlySpan<Vector2> way)
    {
        List<InputEvent> events = [new(InputKind.PointerDown, way[0])];
        foreach (var at in way[1..])
            events.Add(new(InputKind.PointerMove, at));
        events.Add(new(InputKind.PointerUp, way[^1]));
        Engine.Step([.. events]);
    }

    /// <summary>Drags at an even pace, and lets go in the last frame.</summary>
    /// <param name="reports">Moves that the mouse reports in each frame.</param>
    protected void Drag(Vector2 from, Vector2 wayAFrame, int frames, int reports)
    {
        Engine.Step([new(InputKind.PointerDown, from)]);
        for (int frame = 1; frame <= frames; frame++)
        {
            List<InputEvent> events = [.. Enumerable.Range(1, reports)
                .Select(i => new InputEvent(InputKind.PointerMove, from + wayAFrame * (frame - 1 + i / (float)reports)))];
            if (frame == frames)
                events.Add(new(InputKind.PointerUp, from + wayAFrame * frames));
            Engine.Step([.. events]);
        }
    }

    /// <summary>From here on the game plays on after an error, as players have it, and the error is kept.</summary>
    protected static List<Exception> KeepErrors()
    {
        List<Exception> errors = [];
        Fault.Handler = errors.Add;
        return errors;
    }

    public virtual void Dispose()
    {
        Engine.Dispose();
        Fault.Handler = null;
    }
}
