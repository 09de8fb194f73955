namespace Brindlemoor.Driving;

/// <summary>The game as scripts see it.</summary>
sealed class Played : IPlayed
{
    public string Scene => "nowhere";
    public bool IsIn(string scene) => false;
    public string Stored(string file, string key) => throw new ScriptException("not built yet");
    public string Operate(string[] words) => throw new ScriptException("not built yet");
}
