namespace Q8206.Util;

/// <summary>Follows another node. When that is destroyed, it stays where it was.</summary>
public class Adulation : Node
{
    Node? _target;

    public void SetAdulationTransform(Node? target) => _target = target;

    protected override void OnUpdate()
    {
        if (_target is { IsGone: true })
            _target = null;
        if (_target != null)
            WorldPosition = _target.WorldPosition;
    }
}
