namespace Simulate;

/// <summary>What was asked for on the command line: words, and options with a value each.</summary>
sealed class Options(string[] args)
{
    public IReadOnlyList<string> All => args;

    /// <summary>The same without its first word.</summary>
    public Options Rest => new(args[1..]);

    public string Word(int place) => args.ElementAtOrDefault(place) is { } word && !word.StartsWith("--")
        ? word : throw new FormatException("Something is missing behind: " + string.Join(' ', args.TakeWhile(arg => !arg.StartsWith("--"))));

    public string Text(string name, string usual)
    {
        int at = Array.IndexOf(args, "--" + name);
        return at < 0 ? usual : args.ElementAtOrDefault(at + 1) ?? throw new FormatException($"--{name} needs a value.");
    }

    /// <summary>A stage as it is written everywhere: 1-1.</summary>
    public static (int World, int Stage) Stage(string word) =>
        word.Split('-') is [var world, var stage] && int.TryParse(world, out int first) && int.TryParse(stage, out int second)
            ? (first, second) : throw new FormatException("A stage is written like 1-1.");

    public int Number(string name, int usual) => int.TryParse(Text(name, usual.ToString()), out int value)
        ? value : throw new FormatException($"--{name} needs a number.");
}
