namespace Simulate;

/// <summary>What was asked for on the command line: words, and options with a value each.</summary>
sealed class Options(string[] args)
{
    public string Word(int place) => args.ElementAtOrDefault(place) is { } word && !word.StartsWith("--")
        ? word : throw new FormatException("Something is missing behind: " + string.Join(' ', args.TakeWhile(arg => !arg.StartsWith("--"))));

    public string Text(string name, string usual)
    {
        int at = Array.IndexOf(args, "--" + name);
        return at < 0 ? usual : args.ElementAtOrDefault(at + 1) ?? throw new FormatException($"--{name} needs a value.");
    }

    public int Number(string name, int usual) => int.TryParse(Text(name, usual.ToString()), out int value)
        ? value : throw new FormatException($"--{name} needs a number.");
}
