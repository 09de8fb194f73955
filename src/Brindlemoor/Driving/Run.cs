/*
 * Plays the acts of a script in order through a Driver and returns the exit code: 0 at the end, 1
 * at the first act that fails. A kill ends the process instead, and Lives starts another that
 * resumes behind it.
 */
using Stage.Desktop;

namespace Brindlemoor.Driving;

/// <summary>A script, from the line at which this life of the game begins.</summary>
sealed class Run(DesktopHost host, OwnServer? server, PlayedTime time, ErrorLog errors, Options options)
{
    public int Play()
    {
        Time.RealSource = static () => Time.UnscaledNow;
        using var recording = options.Sound is null ? null : new Recording(options.Sound, host.Engine.Mixer, goesOn: options.From > 0);
        using var ways = options.HasWays ? new Ways(host) : null;
        var driver = new Driver(host.Engine, new Played(server), host.Picture, options.InRealTime, options.Album, recording, ways);
        foreach (var act in Script.Read(options.Script!))
        {
            // A null From skips nothing, as comparing with null is false.
            if (act.Line < options.From)
                continue;
            if (act.Verb == "kill")
            {
                // End never returns, so the using above cannot close the recording. Resuming at
                // the next line, 13 after a kill on 12, keeps the kill from repeating.
                time.Keep();
                recording?.Dispose();
                Lives.End(options.Data, act.Line + 1);
            }
            recording?.Note($"> {act.Text}");
            try
            {
                driver.Do(act);
                // Logged errors do not throw here, so the count is checked after each act.
                if (errors.Count > 0)
                    throw new ScriptException("something in the game's own code failed, as told above");
            }
            catch (ScriptException failure)
            {
                string picture = Path.GetFullPath($"{Path.GetFileNameWithoutExtension(options.Script)}-line{act.Line}.png");
                File.WriteAllBytes(picture, host.Picture());
                Console.Error.WriteLine($"{options.Script}:{act.Line}: {act.Text}\n  {failure.Message}\n  {picture}\n"
                    + $"  Can be tapped there: {string.Join(", ", driver.Names)}");
                return 1;
            }
        }
        return 0;
    }
}
