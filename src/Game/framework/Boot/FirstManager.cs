using Q8206.Definition;
using Stage;

namespace Q8206.First;

/// <summary>Brings up the outside services, then goes to the splash. It shows nothing.</summary>
public sealed class FirstManager : Node
{
    protected override void OnStart() => Director.I.Scene.ChangeScene(SceneName.Splash, true);
}
