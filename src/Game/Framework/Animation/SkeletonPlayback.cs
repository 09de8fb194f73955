using Stage.Skeletons;

namespace Q8206.Util;

/// <summary>
/// How the game plays figures: one animation at a time, looped or once, with one action that runs whenever
/// the animation that was asked for comes to its end.
/// </summary>
public abstract class SkeletonPlayback<T> : Node where T : SkeletonNode
{
    string _currentAnimeName = "";
    Action? _onCompleteAnime;

    private protected SkeletonPlayback(T figure)
    {
        Figure = Add(figure);
        figure.Completed += motion =>
        {
            if (motion.Name == _currentAnimeName)
                _onCompleteAnime?.Invoke();
        };
    }

    protected T Figure { get; }

    /// <summary>Gives the figure its look. False when that is missing or the same as before; then nothing changes.</summary>
    public virtual bool SetResource(SkeletonData? data)
    {
        if (data is null)
            Fault.Note($"{this}: the skeleton's data is missing");
        if (data is null || data == Figure.Data)
            return false;
        Figure.Data = data;
        return true;
    }

    /// <param name="onComplete">Runs at the end of every cycle.</param>
    public void SetAnimeLoop(string name, Action? onComplete = null) => SetAnime(name, true, onComplete);

    public void SetAnimeOneTime(string name, Action? onComplete = null) => SetAnime(name, false, onComplete);

    public void SetAnime(string name, bool loop, Action? onComplete)
    {
        (_currentAnimeName, _onCompleteAnime) = (name, onComplete);
        Figure.Player?.Play(name, loop);
    }

    /// <summary>Replaces the action without touching the animation.</summary>
    public void SetAnimeCompleteEvent(Action? onComplete) => _onCompleteAnime = onComplete;
}
