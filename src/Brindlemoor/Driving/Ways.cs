using System.Diagnostics;
using System.Runtime;
using System.Runtime.InteropServices;
using Q8206;
using Stage.Desktop;

namespace Brindlemoor.Driving;

/// <summary>
/// Tells what players wait for: what each way from scene to scene costs, and the stay in between. All that is loaded goes to the graphics card,
/// as in a window. The processor's time is measured, since the clock would tell how busy the machine is.
/// </summary>
sealed partial class Ways(DesktopHost host) : IDisposable
{
    /// <summary>Frames between two that are really drawn: drawing by the processor costs more than all the rest.</summary>
    const int Shown = 30;

    /// <summary>Milliseconds that a frame has. What takes longer is seen.</summary>
    const double Sixtieth = 1000 / 60.0;

    readonly Process _process = Process.GetCurrentProcess();
    bool _isCovered = true;
    string _from = "the start", _scene = "";
    int _frames, _late;
    Work _longest;
    long _bytes;
    TimeSpan _processor;

    /// <summary>Milliseconds that the game's thread has worked, and its share in compiling what runs for the first time, and in garbage.</summary>
    readonly record struct Work(double All, double Compiling, double Collecting)
    {
        public static Work SoFar => new(Now(), JitInfo.GetCompilationTime(currentThread: true).TotalMilliseconds,
            GC.GetTotalPauseDuration().TotalMilliseconds);

        public Work Since(Work start) => new(All - start.All, Compiling - start.Compiling, Collecting - start.Collecting);
    }

    /// <summary>Whether more is on its way.</summary>
    public bool Receive()
    {
        var start = Work.SoFar;
        bool isWaiting = host.Engine.Receive();
        Count(Work.SoFar.Since(start));
        return isWaiting;
    }

    public void Step(ReadOnlySpan<InputEvent> events)
    {
        var start = Work.SoFar;
        host.Engine.Step(events);
        host.Engine.Paint();
        var taken = Work.SoFar.Since(start);
        bool isCovered = Director.IsNull ? _isCovered : IsCovered(Director.I);
        // What covers a scene, and the frame that uncovers the next, belong to the way between them.
        if (isCovered && !_isCovered)
            Turn(isCovered);
        Count(taken);
        if (++_frames % Shown == 0)
            host.Show();
        if (isCovered != _isCovered)
            Turn(isCovered);
        if (!Director.IsNull)
            _scene = $"{Director.I.Scene.CurrentScene}";
    }

    static bool IsCovered(Director director) => director.Scene.IsSceneChange || director.Fade.IsFadeOut() || director.Fade.IsEffectFadeOut()
        || director.Dialog.IsActiveLoadingDialog();

    void Count(Work taken)
    {
        if (taken.All > _longest.All)
            _longest = taken;
        _late += taken.All > Sixtieth ? 1 : 0;
    }

    void Turn(bool isCovered)
    {
        host.Show();
        _process.Refresh();
        string what = !_isCovered ? $"in {_scene}" : $"{_from} to {_scene}";
        var processor = _process.TotalProcessorTime;
        Console.WriteLine($"  {what,-24}{_frames,6:N0} frames, loads {(host.Uploaded - _bytes) / 1e6,3:0} MB   "
            + $"longest {_longest.All,3:0} ms ({_longest.Compiling:0} compiling, {_longest.Collecting:0} collecting), {_late,2} over 16.7   "
            + $"processor {(processor - _processor).TotalSeconds,4:0.0} s   memory {_process.WorkingSet64 >> 20,3} MB");
        (_from, _isCovered, _processor, _bytes) = (_scene, isCovered, processor, host.Uploaded);
        (_frames, _late, _longest) = (0, 0, default);
    }

    public void Dispose()
    {
        Turn(_isCovered);
        _process.Dispose();
    }

    /// <summary>Milliseconds that the game's thread has worked.</summary>
    static double Now()
    {
        const int thisThread = 3;
        if (!OperatingSystem.IsLinux() || GetTime(thisThread, out var time) != 0)
            return Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;
        return time.Seconds * 1e3 + time.Nanoseconds / 1e6;
    }

    struct ProcessorTime
    {
        public nint Seconds, Nanoseconds;
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out ProcessorTime time);
}
