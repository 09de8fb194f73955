using System.Text.Json.Nodes;

namespace LocalServer.Services;

/// <summary>What mail can hold, in words such as "seals=50", and as the games understand it.</summary>
static class Gifts
{
    static readonly Dictionary<string, (int Type, int Id)> Things = new()
    {
        ["funds"] = (7, 10000), ["seals"] = (8, 10001), ["talent"] = (17, 10002),
        ["stamina-day"] = (18, 10003), ["stamina-pass"] = (18, 10004), ["video-day"] = (19, 10005), ["video-pass"] = (19, 10006),
    };

    /// <summary>The games take anything of an unknown type as the item of that number.</summary>
    const int EmployeeType = 13, ItemType = 0;

    /// <exception cref="ArgumentException">These words are no gift; the message says why.</exception>
    public static JsonObject Read(string words)
    {
        var (name, number) = Number(words);
        var (type, id) = Find(name);
        return new() { ["iid"] = id, ["type"] = type, ["n"] = number };
    }

    /// <summary>Takes "seals=50" apart.</summary>
    public static (string Name, int Number) Number(string words) =>
        words.Split('=') is [var name, var text] && int.TryParse(text, out int number) && number > 0
            ? (name, number) : throw new ArgumentException($"'{words}' should be a thing and a number, such as seals=50");

    static (int Type, int Id) Find(string name)
    {
        if (Things.TryGetValue(name, out var thing))
            return thing;
        return name.Split(':') is [var kind and ("employee" or "item"), var text] && int.TryParse(text, out int id)
            ? (kind == "employee" ? EmployeeType : ItemType, id)
            : throw new ArgumentException($"There is no thing '{name}'");
    }
}
