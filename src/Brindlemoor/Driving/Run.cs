using System.Diagnostics;
using Stage;
using Stage.Desktop;

namespace Brindlemoor.Driving;

/// <summary>
/// A whole script, from wherever it stands. <c>kill</c> really kills the process; the <c>drive</c> command starts it again
/// on the same data, with the line to go on from.
/// </summary>
sealed class Run(DesktopHost host, OwnServer? server, PlayedTime? time, Options options)
{
    /// <summary>Where the next process finds the line to go on from.</summary>
    string Bookmark => Path.Combine(options.Data, "drive-line");

    public int Play()
    {
        Time.RealSource = static () => Time.UnscaledNow;
        var driver = new Driver(host.Engine, new Played(server), host.Picture, options.InRealTime);
        foreach (var act in Script.Read(options.Script!))
        {
            if (act.Line < options.From) continue;
            if (act.Verb == "kill")
            {
                File.WriteAllText(Bookmark, $"{act.Line + 1}");
                time?.Keep();
                Process.GetCurrentProcess().Kill();
                Thread.Sleep(Timeout.Infinite); // until the system has done it
            }
            try { driver.Do(act); }
            catch (ScriptException failure)
            {
                string picture = Path.GetFullPath($"{Path.GetFileNameWithoutExtension(options.Script)}-line{act.Line}.png");
                File.WriteAllBytes(picture, host.Picture());
                Console.Error.WriteLine($"{options.Script}:{act.Line}: {act.Text}\n  {failure.Message}\n  {picture}");
                return 1;
            }
        }
        return 0;
    }
}
