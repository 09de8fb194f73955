namespace Brindlemoor.Driving;

/// <summary>What a script needs to know of the game.</summary>
interface IPlayed
{
    string Scene { get; }

    /// <summary>Whether a scene is shown, faded in and taking input.</summary>
    bool IsIn(string scene);

    void Open(string scene);

    string Stored(string file, string key);

    /// <summary>Writes a value into the save, for plays that begin in the middle of the game.</summary>
    void Store(string file, string key, string value);

    /// <summary>An operator's act at the local server.</summary>
    string Operate(string[] words);

    /// <summary>Chooses how a stand-in for an outside service answers from now on.</summary>
    void Serve(string service, string answer);

    /// <summary>Whether a tune can be heard.</summary>
    bool HasMusic { get; }

    /// <summary>Whether anybody answers requests.</summary>
    bool HasServer { set; }
}
