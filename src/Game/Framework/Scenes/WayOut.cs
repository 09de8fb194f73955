namespace Q8206.Util;

/// <summary>
/// Looks after the player when an error has left him a screen without anything to touch, such as a black one, or one under a cover that nobody takes
/// away. After a while he is told, and led to the title.
/// </summary>
sealed class WayOut : Node
{
    /// <summary>In seconds. Requests are given up after half of that, and nothing goes on for so long without a button.</summary>
    public const int Patience = 60;

    readonly int _errorsBefore = Fault.Count;
    int _idle;

    protected override void OnUpdate()
    {
        if (Fault.Count == _errorsBefore || Time.Frame % 60 != 0)
            return;
        _idle = Engine.Current.Pointers.CanPress || MainThread.IsExpecting ? 0 : _idle + 1;
        if (_idle < Patience)
            return;
        _idle = 0;
        Director.I.Scene.ReturnToTitle().Forget();
    }
}
