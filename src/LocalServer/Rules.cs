namespace LocalServer;

/// <summary>What whoever starts the server decides.</summary>
public sealed record Rules
{
    /// <summary>The server's clock. A game that runs faster than real time hands in its own.</summary>
    public TimeProvider Time { get; init; } = TimeProvider.System;

    /// <summary>Unix seconds by that clock.</summary>
    internal long Now => Time.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>
    /// This is the server inside a game. If its database gets lost, it takes the company's own word for number and password: the company on the same
    /// disk must not be shut out for ever. Nor does its sign-in page ask for passwords, since nobody else can come.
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
