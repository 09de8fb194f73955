using System.Text.Json;
using System.Text.Unicode;
using LocalServer.State;

namespace LocalServer;

/// <summary>One request: who sends it, what it says, and the state that it works on, inside a transaction of its own.</summary>
/// <param name="Sender">The computer that it comes from, or its network.</param>
/// <param name="Caller">Who the sender has proved to be: a user, a member of the linkage, or a sign-in's identity.</param>
/// <param name="Login">By which login; empty where it took none.</param>
sealed record Call(Desk Desk, string Sender, string Caller, string Login, JsonElement Body)
{
    public Database Data => Desk.Data;
    public Rules Rules => Desk.Rules;
    /// <summary>Unix seconds.</summary>
    public long Now { get; } = Desk.Rules.Now;

    /// <summary>The answer to what only has to be done.</summary>
    public static readonly object Nothing = new();

    /// <summary>A text of the body that must be there.</summary>
    public string Text(string name) => OptionalText(name) ?? throw new Refusal(Fault.Malformed);

    public string? OptionalText(string name) =>
        Body.ValueKind == JsonValueKind.Object && Body.TryGetProperty(name, out var value) ? Read(value) : null;

    static string Read(JsonElement value) =>
        value.ValueKind == JsonValueKind.String ? value.GetString()! : throw new Refusal(Fault.Malformed);

    /// <summary>
    /// The object that a body holds, if there is one. Its texts and names are whole: half a character would otherwise fail wherever it is read.
    /// </summary>
    public static JsonElement Parse(ReadOnlySpan<byte> body)
    {
        if (body.IsEmpty)
            return default;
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
