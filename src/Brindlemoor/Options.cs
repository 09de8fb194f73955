namespace Brindlemoor;

/// <summary>What the program was started with.</summary>
/// <param name="Data">The folder that holds everything of this installation.</param>
/// <param name="Link">An address such as brindlemoor://…, when the browser started the game.</param>
/// <param name="Open">The scene to begin with: developers have pages of their own, such as DebugTop.</param>
/// <param name="Window">The size of the window or of a script's pictures, where the usual one does not do.</param>
/// <param name="Script">A script to play instead of showing a window.</param>
/// <param name="From">The line of the script to begin at; null leaves it to <see cref="Driving.Lives"/>.</param>
/// <param name="Album">A folder for pictures of all that is said and tapped while a script plays.</param>
/// <param name="Sound">A file for what is heard while a script plays.</param>
/// <param name="HasWays">Tells what each way from scene to scene costs while a script plays.</param>
sealed record Options(string Data = "", string Link = "", Language? Language = null, int? Seed = null, SceneName Open = SceneName.First,
    (int Width, int Height)? Window = null, string? Script = null, int? From = null, bool InRealTime = false, string? Album = null,
    string? Sound = null, bool HasWays = false)
{
    public const string Usage = """
        brindlemoor [LINK] [--data DIR] [--language Japanese|English|Korean|TraditionalChinese|SimplifiedChinese] [--seed N] [--open SCENE]
                    [--window WIDTHxHEIGHT]
        brindlemoor --drive FILE [--real] [--album DIR] [--sound OUT.wav] [--ways]     plays a script without a window
        """;

    /// <exception cref="ArgumentException">An argument makes no sense.</exception>
    public static Options Read(string[] args)
    {
        var options = new Options();
        for (int i = 0; i < args.Length; i++)
        {
            string Next() => ++i < args.Length ? args[i] : throw new ArgumentException($"{args[i - 1]} needs a value");
            int Number() => int.TryParse(Next(), out int number) ? number : throw new ArgumentException($"{args[i]} is no number");
            options = args[i] switch
            {
                "--data" => options with { Data = Path.GetFullPath(Next()) },
                "--language" => Enum.TryParse<Language>(Next(), true, out var language)
                    ? options with { Language = language } : throw new ArgumentException($"The game does not speak {args[i]}"),
                "--open" => Enum.TryParse<SceneName>(Next(), out var scene)
                    ? options with { Open = scene } : throw new ArgumentException($"There is no scene {args[i]}"),
                "--window" => Next().Split('x') is [var wide, var high] && int.TryParse(wide, out int width) && int.TryParse(high, out int height)
                    && width > 0 && height > 0
                    ? options with { Window = (width, height) } : throw new ArgumentException($"{args[i]} is no size such as 540x960"),
                "--album" => options with { Album = Path.GetFullPath(Next()) },
                "--sound" => options with { Sound = Path.GetFullPath(Next()) },
                "--seed" => options with { Seed = Number() },
                "--drive" => File.Exists(Next()) ? options with { Script = args[i] } : throw new ArgumentException($"There is no script {args[i]}"),
                "--from" => options with { From = Number() },
                "--ways" => options with { HasWays = true },
                "--real" => options with { InRealTime = true },
                var link when link.StartsWith("brindlemoor://") => options with { Link = link },
                var other => throw new ArgumentException($"What is {other}?"),
            };
        }
        return options.Data != "" ? options : options with { Data = Path.Combine(OwnPlace(), "Brindlemoor") };
    }

    /// <summary>Also where nothing has made the folder yet, which must not lead to the one that the game was started in.</summary>
    static string OwnPlace() =>
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify) is { Length: > 0 } own
        ? own : throw new ArgumentException("You have no folder of your own here: name one with --data");
}
