using System.Diagnostics;
using Q8206.World.Sugoroku.Util;

namespace Brindlemoor.Driving;

/// <summary>
/// Plays the real game by a script, offscreen and as fast as it goes. The game's clock is the only one and stands still
/// while something loads or a request is under way, so that the same script and seed always give the same play.
/// </summary>
sealed class Driver(Engine engine, IPlayed game, Func<string, byte[]> picture, bool inRealTime, string? album, Recording? recording, Ways? ways)
{
    /// <summary>Game seconds that a target may take to appear.</summary>
    const float Patience = 10, ScenePatience = 60;
    /// <summary>Real seconds after which whatever loads has failed. A busy machine may well need one or two minutes.</summary>
    const double OutsidePatience = 600;

    readonly Screen _screen = new(engine);
    readonly List<InputEvent> _events = [];
    int _line, _kept;

    public IEnumerable<string> Names => _screen.Names();

    /// <summary>Does an act, or throws a <see cref="ScriptException"/> that says why it cannot be done.</summary>
    public void Do(Act act)
    {
        (_line, _kept) = (act.Line, 0);
        switch (act.Verb)
        {
            case "start": Start(); break;
            case "found": Found(act.Words.FirstOrDefault()); break;
            case "scene": Reach(act.Word(0), act.NumberOr(1, ScenePatience)); break;
            case "tap": Press(act.Word(0)); break;
            case "until": Until(act.Word(0), act.Number(1), act.Words[2..]); break;
            case "hold": Press(act.Word(0), act.Number(1)); break;
            case "drag": Drag(Point(act.Word(0)), Point(act.Word(1)), act.Number(2)); break;
            case "type": _events.Add(new(InputKind.Text, Text: Script.Unquote(act.Word(0)))); Step(); break;
            case "key": Key(act.Word(0)); break;
            case "wait": Wait(act.Number(0)); break;
            case "pause": Console.WriteLine("Enter goes on"); Console.ReadLine(); break; // while something happens outside of the game
            case "see": See(act.Word(0)); break;
            case "gone": Await(() => _screen.Find(act.Word(0)) == null, Patience, () => $"{act.Word(0)} is still there"); break;
            case "shot": Shoot(Script.Unquote(act.Word(0))); break;
            case "save": Console.WriteLine($"{act.Word(0)} {act.Word(1)} = {game.Stored(act.Word(0), act.Word(1))}"); break;
            case "open": game.Open(act.Word(0)); break; // also the developers' pages, to which nothing in the game leads
            case "store": game.Store(act.Word(0), act.Word(1), act.Word(2)); break; // takes effect at the next start: kill
            case "expect": Expect(act); break;
            case "service": game.Serve(act.Word(0), act.Word(1)); break; // service store silent
            case "server": Console.WriteLine(game.Operate([.. act.Words.Select(Script.Unquote)])); break;
            case "music": Await(() => game.HasMusic, Patience, () => "there is no music"); break;
            case "listen": Listen(act); break;
            case "follow": Listen(act, doesWhatIsLit: true); break;
            case "fumble": Fumble((int)act.Number(0), new Random((int)act.Number(1))); break;
            case "weigh": Weigh(); break;
            case "cut": game.HasServer = false; break;
            case "mend": game.HasServer = true; break;
            default: throw new ScriptException($"there is no act '{act.Verb}'");
        }
    }

    /// <summary>From the title into the game.</summary>
    void Start()
    {
        Reach("Title");
        See("StartText"); // a tap before would only end the logo's rise
        Press("TouchButton");
    }

    /// <summary>From the title, which may have asked for the language already, to the first trip of a new company.</summary>
    /// <param name="language">Null for the one that the title offers.</param>
    void Found(string? language)
    {
        if (_screen.Find("ChangeLanguageDialog") == null)
            Start();
        if (language != null)
            Press(language);
        Press("ChangeButton"); // the language's
        Press("AgreeButton");
        Press("ChangeButton"); // the name's
        Press("Close");
        Reach("Comic");
        Press("Skip");
        Press("Yes");
        Reach("Sugoroku");
    }

    void Reach(string scene, float seconds = ScenePatience) =>
        Await(() => game.IsIn(scene), seconds, () => $"{scene} is not shown; this is {game.Scene}");

    void See(string target) => Await(() => _screen.Find(target) != null, Patience, () => $"{target} cannot be seen");

    void Shoot(string path) => File.WriteAllBytes(path, picture(path));

    /// <summary>For the album, when there is one: what the player sees before he does something, under the script's line and a number.</summary>
    void Keep()
    {
        if (album is null)
            return;
        Directory.CreateDirectory(album);
        Shoot(Path.Combine(album, $"{_line:000}-{++_kept:00}.png"));
    }

    void Step()
    {
        long started = Stopwatch.GetTimestamp();
        while (ways?.Receive() ?? engine.Receive())
            if (Stopwatch.GetElapsedTime(started).TotalSeconds < OutsidePatience)
                Thread.Sleep(0);
            else
                throw new ScriptException($"{(engine.Assets.IsLoading ? "assets have not loaded" : "a request has no answer")} after {OutsidePatience} s");
        var events = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_events);
        if (ways != null)
            ways.Step(events);
        else
            engine.Step(events);
        _events.Clear();
        recording?.Take();
        if (engine.IsClosed)
            throw new ScriptException("the game has ended");
        if (inRealTime && Time.FrameStep - Stopwatch.GetElapsedTime(started).TotalSeconds is > 0 and var early)
            Thread.Sleep(TimeSpan.FromSeconds(early));
    }

    void Wait(float seconds)
    {
        for (int i = (int)MathF.Round(seconds * 60); i > 0; i--)
            Step();
    }

    void Await(Func<bool> condition, float seconds, Func<string> failure)
    {
        for (int i = (int)(seconds * 60); !condition(); i--)
        {
            if (i <= 0)
                throw new ScriptException($"{failure()} after {seconds} s");
            Step();
        }
    }

    /// <param name="seconds">Null for a tap, which does nothing on what is disabled; holding it may.</param>
    void Press(string target, float? seconds = null)
    {
        if (!Script.TryPoint(target, out var at))
        {
            string? why = null;
            Await(() => (why = _screen.Obstacle(target, out at, isHeld: seconds != null)) == null, Patience, () => why!);
        }
        Keep();
        Finger(InputKind.PointerDown, at);
        // The press itself takes a frame, as it would from a hand.
        for (int i = Math.Max(1, (int)MathF.Round((seconds ?? 0) * 60)); i > 0; i--)
            Step();
        Finger(InputKind.PointerUp, at);
        Step();
    }

    /// <summary>Taps whichever of some targets can be tapped, the first before the others, until a scene is reached.</summary>
    void Until(string scene, float seconds, string[] targets)
    {
        const float Pause = .25f;
        for (; !game.IsIn(scene); seconds -= Pause)
        {
            if (seconds <= 0)
                throw new ScriptException(string.Join("; ", targets.Select(target => _screen.Obstacle(target, out _)).Prepend($"this is {game.Scene}")));
            var at = Vector2.Zero;
            if (targets.Any(target => Script.TryPoint(target, out at) || _screen.Obstacle(target, out at) == null))
            {
                Keep();
                Touch(at);
            }
            Wait(Pause);
        }
    }

    void Finger(InputKind kind, Vector2 at) => _events.Add(new(kind, at * engine.Canvas.PixelsPerUnit));

    void Touch(Vector2 at)
    {
        Finger(InputKind.PointerDown, at);
        Step();
        Finger(InputKind.PointerUp, at);
    }

    void Drag(Vector2 from, Vector2 to, float seconds)
    {
        Finger(InputKind.PointerDown, from);
        Step();
        int frames = Math.Max(1, (int)MathF.Round(seconds * 60));
        for (int i = 1; i <= frames; i++)
        {
            Finger(InputKind.PointerMove, Vector2.Lerp(from, to, i / (float)frames));
            Step();
        }
        Finger(InputKind.PointerUp, to);
        Step();
    }

    /// <summary>
    /// Lets people say what they have to say, line by line, until something can be tapped or a scene is there: <c>listen Die2</c>. With a
    /// number, or nothing, until nobody has spoken for so many seconds.
    /// </summary>
    /// <param name="doesWhatIsLit">Taps what a lesson points at, too: all that somebody can do who does not know the game.</param>
    void Listen(Act act, bool doesWhatIsLit = false)
    {
        float silence = 3;
        string? end = act.Words.Length > 0 && !float.TryParse(act.Word(0), out silence) ? act.Word(0) : null;
        Await(() => _screen.Speaker() != null || doesWhatIsLit && _screen.Lit() != null, ScenePatience, () => "nobody says anything");
        for (int silent = 0; end != null ? !game.IsIn(end) && _screen.Obstacle(end, out _) != null : silent < silence * 60; silent++)
        {
            if (silent > ScenePatience * 60)
                throw new ScriptException($"nobody says anything any more, and {_screen.Obstacle(end!, out _)}");
            var box = _screen.Speaker();
            var lit = doesWhatIsLit ? _screen.Lit() : null;
            if (box != null || lit != null)
                silent = 0;
            if (engine.Pointers.Cover.IsOn)
                lit = null;
            else if (box != null && Screen.Front(box, static node => node.Name == "FrontCover") != null)
            {
                if (Screen.Front(box, static node => node is NextArrow) != null)
                    Keep();
                Touch(engine.Canvas.Size / 2);
                Step();
            }
            else if (lit != null)
            {
                Wait(.5f); // until it is as dark around it as it gets
                Keep();
                Touch(Pointers.MiddleOf(lit));
                Step();
            }
            Step();
        }
    }

    /// <summary>Touches the screen anywhere, like a small child. Wherever that leads, the game must go on from there, or have been quit.</summary>
    void Fumble(int times, Random random)
    {
        Vector2 Anywhere() => new(random.Next(640), random.Next(1136));
        try
        {
            for (; times > 0; times--)
            {
                if (random.Next(8) == 0)
                    Drag(Anywhere(), Anywhere(), random.NextSingle() / 2);
                else if (random.Next(8) == 0)
                    Key("Escape");
                else
                {
                    var at = Anywhere();
                    Drag(at, at, 0);
                }
                for (int i = random.Next(60); i > 0; i--)
                    Step();
            }
            Await(() => game.IsIn(game.Scene), ScenePatience, () => $"{game.Scene} can no longer be touched");
        }
        catch (ScriptException) when (engine.IsClosed) { }
    }

    /// <summary>What a long play must not make grow.</summary>
    void Weigh()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        using var process = Process.GetCurrentProcess();
        static int Count(Node node) => 1 + node.Children.Sum(Count);
        Console.WriteLine($"{Time.UnscaledNow / 60,6:0} min  {game.Scene,-20} {process.WorkingSet64 >> 20,5} MB, {GC.GetTotalMemory(false) / 1048576.0,6:0.0} MB of objects, "
            + $"{Count(engine.Canvas),6:N0} nodes, {process.HandleCount,4} handles, {process.Threads.Count,3} threads");
    }

    static Vector2 Point(string word) => Script.TryPoint(word, out var at) ? at : throw new ScriptException($"'{word}' is no place such as 320,500");

    void Key(string name)
    {
        int key = Keys.Read(Script.Unquote(name));
        if (key == 0)
            throw new ScriptException($"there is no key '{name}'");
        _events.Add(new(InputKind.KeyDown, Code: key));
        _events.Add(new(InputKind.KeyUp, Code: key));
        Step();
    }

    void Expect(Act act)
    {
        string stored = game.Stored(act.Word(0), act.Word(1)), wanted = Script.Unquote(act.Word(3));
        bool areNumbers = decimal.TryParse(stored, out var a) & decimal.TryParse(wanted, out var b);
        int order = areNumbers ? a.CompareTo(b) : string.CompareOrdinal(stored, wanted);
        bool holds = act.Word(2) switch
        {
            "=" or "==" => order == 0,
            "!=" => order != 0,
            "<" => order < 0,
            "<=" => order <= 0,
            ">" => order > 0,
            ">=" => order >= 0,
            "has" => stored.Contains(wanted),
            var other => throw new ScriptException($"'{other}' compares nothing"),
        };
        if (!holds)
            throw new ScriptException($"{act.Word(1)} is {stored}");
    }
}
