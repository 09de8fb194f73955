using System.Text.Json;
using System.Text.Unicode;
using LocalServer.Services;
using LocalServer.State;

namespace LocalServer;

/// <summary>Why a request was turned down. The games show a text of their own for most of these numbers.</summary>
enum Fault
{
    DiskIsFull = 10005, TryLater = 10007,
    Malformed = 40001, WrongPassword = 40008, HasMoved = 40009,
    WrongTransferCode = 40012, TransferExpired = 40013, BackupDamaged = 40015, TooLarge = 40016,
    IdentityTaken = 40017, ProviderLinked = 40018, OwnNumber = 40030, AlreadyAsked = 40033, AlreadyLinked = 40035,
    NameRefused = 40040, MailExpired = 40041, Deleted = 40044,
    NotAllowed = 40100,
    UnknownUser = 40400, NoBackup = 40401, UnknownMail = 40402, UnknownTransfer = 40403, UnknownLink = 40404, TransferComplete = 40406,
    UnknownMember = 40409, UnknownPartner = 40411, NoRequest = 40416, NotLinked = 40417, UnknownMission = 40418, MissionNotCleared = 40419,
    UnknownApp = 40421, UnknownPath = 40499,
}

/// <summary>Turns a request down and undoes all that it has changed.</summary>
sealed class Refusal(Fault fault) : Exception(fault.ToString())
{
    public Fault Fault => fault;
    /// <summary>The first three digits of every fault that only a server can have are its HTTP status.</summary>
    public int Status => (int)fault < 40000 ? 400 : (int)fault / 100;
}

/// <summary>One request: who sends it, what it says, and the state that it works on, inside a transaction of its own.</summary>
/// <param name="Now">Unix seconds.</param>
/// <param name="Sender">The computer that it comes from.</param>
/// <param name="Caller">Who the sender has proved to be: a user, a member of the linkage, or a sign-in's identity.</param>
sealed record Call(Database Data, Rules Rules, Guesses Guesses, long Now, JsonElement Body, string Sender, string Caller)
{
    /// <summary>A text of the body that must be there.</summary>
    public string Text(string name) => OptionalText(name) ?? throw new Refusal(Fault.Malformed);

    public string? OptionalText(string name) =>
        Body.ValueKind == JsonValueKind.Object && Body.TryGetProperty(name, out var value) ? Read(value) : null;

    static string Read(JsonElement value) =>
        value.ValueKind == JsonValueKind.String ? value.GetString()! : throw new Refusal(Fault.Malformed);

    /// <summary>The object that a body holds. Its texts and names are whole: half a character would otherwise fail wherever it is read.</summary>
    public static JsonElement Parse(ReadOnlySpan<byte> body)
    {
        try
        {
            var parsed = JsonElement.Parse(body);
            for (var reader = new Utf8JsonReader(body); reader.Read();)
                if (reader.TokenType is JsonTokenType.String or JsonTokenType.PropertyName
                    && (reader.ValueIsEscaped || !Utf8.IsValid(reader.ValueSpan)))
                    reader.GetString();
            return parsed.ValueKind == JsonValueKind.Object ? parsed : throw new Refusal(Fault.Malformed);
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            throw new Refusal(Fault.Malformed);
        }
    }

    public JsonElement Object(string name) => Member(Body, name, JsonValueKind.Object);
    public IEnumerable<JsonElement> List(string name) => Member(Body, name, JsonValueKind.Array).EnumerateArray();

    /// <summary>A name, on which the games put backslashes before quotes and backslashes.</summary>
    public string Name(string name)
    {
        string sent = Text(name);
        var plain = new System.Text.StringBuilder(sent.Length);
        for (int i = 0; i < sent.Length; i++)
            plain.Append(sent[i] == '\\' && i + 1 < sent.Length && sent[i + 1] is '\\' or '"' ? sent[++i] : sent[i]);
        return plain.Length <= 64 ? plain.ToString() : throw new Refusal(Fault.NameRefused);
    }

    public static JsonElement Member(JsonElement from, string name, JsonValueKind kind) =>
        from.ValueKind == JsonValueKind.Object && from.TryGetProperty(name, out var value) && value.ValueKind == kind
            ? value : throw new Refusal(Fault.Malformed);

    public static string Text(JsonElement from, string name) => Read(Member(from, name, JsonValueKind.String));

    public static long Number(JsonElement from, string name) =>
        Member(from, name, JsonValueKind.Number).TryGetInt64(out long number) ? number : throw new Refusal(Fault.Malformed);
}

/// <summary>What whoever starts the server decides.</summary>
public sealed record Rules
{
    /// <summary>The server's clock. A game that runs faster than real time hands in its own.</summary>
    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>
    /// This is the server inside a game. It believes a company that nobody here has heard of, since its folder can lose its memory, and
    /// the company on the same disk must not be shut out for ever. Nor does it ask for passwords, since nobody else can come.
    /// </summary>
    public bool IsInGame { get; init; }

    /// <summary>Whether companies get the letters that the server writes by itself.</summary>
    public bool WritesLetters { get; init; } = true;

    /// <summary>Hears of what went wrong in the server itself, on any thread.</summary>
    public Action<Exception> OnFault { get; init; } = static error => Console.Error.WriteLine($"{DateTimeOffset.Now:u} {error}");

    /// <summary>Opens the developers' side of the server to whoever sends it. Empty, that side is closed.</summary>
    public string DebugKey { get; init; } = "";

    /// <summary>Makes user numbers repeatable, for play that must go the same way each time.</summary>
    public int? Seed { get; init; }
}
