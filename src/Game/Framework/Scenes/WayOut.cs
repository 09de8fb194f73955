namespace Q8206.Util;

/// <summary>
/// Looks after the player when an error has left him a screen without anything to touch. A cover that is put over it for moments only is taken away
/// soon, since whoever would do that may have broken off. If a minute later there is still nothing, as on a black screen, he is told, and led to the
/// title.
/// </summary>
sealed class WayOut : Node
{
    /// <summary>In seconds of play, which a sleeping computer does not count. By itself the game always has a button after a quarter of it.</summary>
    public const int Patience = 60;

    /// <summary>The same for the cover over what moves, which is there for 2.5 s at most.</summary>
    internal const int CoverPatience = 5;

    readonly int _errorsBefore = Fault.Count;
    int _idle;

    /// <summary>A server, a service or the disk may take its time, and has limits of its own. A service may also ask the player something.</summary>
    static bool IsWaitingForOthers => Engine.Current.IsExpecting || Director.I.Dialog.IsLoadingManual;

    protected override void OnUpdate()
    {
        if (Fault.Count == _errorsBefore || Time.Frame % 60 != 0)
            return;
        var pointers = Engine.Current.Pointers;
        if (pointers.Cover.IsOn && Time.UnscaledNow > pointers.Cover.Since + CoverPatience)
        {
            Director.I.Overlay.SetEnableCover(false);
            Director.I.BackKey.SetEnabled(true);
        }
        _idle = IsWaitingForOthers || pointers.CanPress ? 0 : _idle + 1;
        if (_idle < Patience)
            return;
        _idle = 0;
        Director.I.Scene.ReturnToTitle().Forget();
    }
}
