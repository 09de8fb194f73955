namespace Stage;

/// <summary>The keys that the game knows by name; all others are their character's number.</summary>
public static class Keys
{
    const int Named = 1 << 30;
    public const int Enter = 13, Escape = 27, Backspace = 8, Tab = 9, Delete = 127;
    public const int Home = Named | 74, End = Named | 77, Right = Named | 79, Left = Named | 80, Down = Named | 81, Up = Named | 82,
    KeypadEnter = Named | 88, F11 = Named | 68;

    static readonly Dictionary<string, int> ByName = new(StringComparer.OrdinalIgnoreCase)
    {
        ["Enter"] = Enter, ["Escape"] = Escape, ["Backspace"] = Backspace, ["Tab"] = Tab, ["Delete"] = Delete,
        ["Home"] = Home, ["End"] = End, ["Right"] = Right, ["Left"] = Left, ["Down"] = Down, ["Up"] = Up, ["Space"] = ' ',
    };

    /// <summary>Reads "Escape", "a" …; 0 for what is no key.</summary>
    public static int Read(string name) => ByName.TryGetValue(name, out int key) ? key : name.Length == 1 ? char.ToLowerInvariant(name[0]) : 0;
}
