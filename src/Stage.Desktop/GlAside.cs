using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Stage.Desktop;

/// <summary>
/// A second way to the graphics card, which has a thread of its own: whatever takes long there does not hold up the game. Both ways share their
/// textures.
/// </summary>
sealed class GlAside : IDisposable
{
    readonly nint _window, _context;
    readonly BlockingCollection<Action<GL?>> _work = [];
    readonly Thread _thread;

    GlAside(nint window, nint context)
    {
        (_window, _context) = (window, context);
        _thread = new(Work) { IsBackground = true, Name = "Textures" };
        _thread.Start();
    }

    /// <summary>Null where the driver offers no second way. To be called on the thread that draws.</summary>
    /// <param name="window">The one that players see. It and its context stay current on this thread.</param>
    public static GlAside? Open(nint window, nint context)
    {
        // Each way needs a window of its own. Nobody sees this one.
        nint own = Sdl.SDL_CreateWindow("", 0, 0, 1, 1, Sdl.WindowOpenGl | Sdl.WindowHidden);
        if (own == 0)
            return null;
        Sdl.SDL_GL_SetAttribute(Sdl.GlShares, 1);
        nint second = Sdl.SDL_GL_CreateContext(own);
        Sdl.SDL_GL_SetAttribute(Sdl.GlShares, 0);
        Sdl.SDL_GL_MakeCurrent(window, context);
        if (second != 0)
            return new(own, second);
        Sdl.SDL_DestroyWindow(own);
        return null;
    }

    void Work()
    {
        GL? gl = null;
        if (Sdl.SDL_GL_MakeCurrent(_window, _context) == 0)
            gl = GL.GetApi(Sdl.SDL_GL_GetProcAddress);
        else
            _work.CompleteAdding();
        foreach (var work in _work.GetConsumingEnumerable())
            work(gl);
        Sdl.SDL_GL_MakeCurrent(_window, 0);
    }

    /// <summary>Has something done when its turn comes; false when nothing is done here any more.</summary>
    /// <param name="work">Gets null where the driver has refused the second way after all.</param>
    public bool Post(Action<GL?> work)
    {
        try
        {
            return _work.TryAdd(work);
        }
        catch (InvalidOperationException)
        {
            return false;
        }
    }

    /// <summary>Ends when it has been done and the thread that draws may use it, or when it can't be done here.</summary>
    public Task Do(Action<GL> work)
    {
        var done = new TaskCompletionSource();
        bool comes = Post(gl =>
        {
            if (gl != null)
            {
                work(gl);
                gl.Finish();
            }
            done.SetResult();
        });
        return comes ? done.Task : Task.CompletedTask;
    }

    public void Dispose()
    {
        _work.CompleteAdding();
        _thread.Join();
        Sdl.SDL_GL_DeleteContext(_context);
        Sdl.SDL_DestroyWindow(_window);
    }
}
