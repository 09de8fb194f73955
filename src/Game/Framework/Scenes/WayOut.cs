namespace Q8206.Util;

/// <summary>
/// Looks after the player when an error has left him a screen without anything to touch. What is covered for a moment only, he can touch again at
/// once, since whoever would uncover it may have broken off. If a minute later there is still nothing, as on a black screen, he is told, and led to
/// the title.
/// </summary>
sealed class WayOut : Node
{
    /// <summary>In seconds of play, which a sleeping computer does not count. By itself the game always has a button sooner.</summary>
    public const int Patience = 60;

    readonly int _errorsBefore = Fault.Count;
    int _errors = Fault.Count, _idle;

    /// <summary>A server, a service or the disk may take its time, and has limits of its own. A service may also ask the player something.</summary>
    static bool IsWaitingForOthers => Engine.Current.IsExpecting || Director.I.Dialog.IsLoadingManual;

    protected override void OnUpdate()
    {
        if (_errors != Fault.Count)
        {
            _errors = Fault.Count;
            Director.I.Overlay.SetEnableCover(false);
            Director.I.BackKey.SetEnabled(true);
        }
        if (_errors == _errorsBefore || Time.Frame % 60 != 0)
            return;
        _idle = IsWaitingForOthers || Engine.Current.Pointers.CanPress ? 0 : _idle + 1;
        if (_idle < Patience)
            return;
        _idle = 0;
        Director.I.Scene.ReturnToTitle().Forget();
    }
}
