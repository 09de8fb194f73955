using System.Text.Json;
using System.Text.Json.Serialization;
using Q8206.Network;

namespace Q8206;

/// <summary>
/// The settings of an installation: addresses, keys and tokens, which do not belong into the program. They are read from <c>settings.json</c> in the
/// data folder. The game works without any of them, with local replacements for all services.
/// </summary>
public sealed record Settings
{
    public static Settings Current { get; set; } = new();

    /// <summary>The cipher password of the save files. Unset, each data folder makes its own.</summary>
    public string SavePassword { get; init; } = "";

    /// <summary>A server for several installations, as it prints its settings when it starts. Without one, each game uses its own server.</summary>
    public ServerSettings? Server { get; init; }

    /// <summary>Whether the game uses its own server, which no other device can reach. Codes from it are of no use elsewhere.</summary>
    [JsonIgnore] public bool IsAlone => Server is null;

    /// <summary>The key for the developers' pages and for the server's part of them. Without a key both are closed.</summary>
    public string DebugApiKey { get; init; } = "";

    /// <summary>The server that the developers' pages use; the game's own unless set.</summary>
    public string DebugUrl { get; init; } = "";

    /// <summary>The attribution service's token for this game.</summary>
    public string AttributionAppToken { get; init; } = "";

    /// <summary>The names that the two networks of rewarded videos have for this game's videos.</summary>
    public string FirstNetworkAdUnitId { get; init; } = "";
    public string MediationAdUnitId { get; init; } = "";

    /// <summary>The keys for the second of those networks, and for the service of odd jobs.</summary>
    public string MediationSdkKey { get; init; } = "";
    public string OfferwallSdkKey { get; init; } = "";

    /// <summary>Writes what the player does into events.log in the data folder.</summary>
    public bool EventLog { get; init; }

    /// <summary>Hosts of the terms, the help and the support page. Pages without one open in the game.</summary>
    public string ContentHost { get; init; } = "";
    public string HelpHost { get; init; } = "";
    public string SupportHost { get; init; } = "";

    /// <summary>Tokens of the attribution service by event; what has none is not sent.</summary>
    public Dictionary<string, string> EventTokens { get; init; } = [];

    static readonly JsonSerializerOptions Form = new(JsonSerializerDefaults.Web)
    {
        ReadCommentHandling = JsonCommentHandling.Skip,
        AllowTrailingCommas = true,
        // An incomplete server entry is reported when the game starts, and not only when the first request fails.
        RespectNullableAnnotations = true,
        RespectRequiredConstructorParameters = true,
        // So is a misspelt name. Otherwise the setting would be ignored, and the player would use another server than he thinks.
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    /// <exception cref="SettingsException">The file cannot be read as settings; the message tells why.</exception>
    public static Settings Read(string path)
    {
        if (!File.Exists(path))
            return new();
        try
        {
            var settings = JsonSerializer.Deserialize<Settings>(File.ReadAllText(path), Form) ?? new();
            settings.Server?.Check();
            if (settings.DebugUrl != "")
                ServerSettings.Check(settings.DebugUrl);
            return settings;
        }
        catch (Exception error) when (error is JsonException or InvalidDataException)
        {
            throw new SettingsException($"{path}\n{error.Message}", error);
        }
    }
}

/// <summary>The settings file has a mistake.</summary>
public sealed class SettingsException(string message, Exception cause) : Exception(message, cause);
