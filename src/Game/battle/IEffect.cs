using Stage;

namespace Q8206.World.Battle.Effect;

/// <summary>An effect of a fight. Whoever shows it moves it on, so that it keeps the time of its unit or skill.</summary>
public interface IEffect
{
    /// <summary>What is moved, turned and scaled.</summary>
    Node Trs { get; }

    /// <summary>What is shown and hidden.</summary>
    Node Obj { get; }

    void DoUpdate(float deltaTime);
}
