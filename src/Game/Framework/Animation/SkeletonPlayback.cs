using Stage.Skeletons;

namespace Q8206.Util;

/// <summary>
/// How the game plays figures: one animation at a time, looped or once, whose end can be awaited.
/// </summary>
public abstract class SkeletonPlayback<T> : Node where T : SkeletonNode
{
    readonly Waiters _waiting = new();
    string _currentAnimeName = "";

    private protected SkeletonPlayback(T figure)
    {
        Figure = Add(figure);
        figure.Completed += motion =>
        {
            if (motion.Name == _currentAnimeName)
                _waiting.Tell();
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

    /// <summary>
    /// Ends with the animation, or with its present cycle; at once if the figure has no look. If another takes its place, whoever waits is cancelled.
    /// </summary>
    public Task AnimeEnd => Figure.Data is null ? Task.CompletedTask : _waiting.Add(Gone);

    public void SetAnimeLoop(string name) => SetAnime(name, true);

    /// <inheritdoc cref="AnimeEnd"/>
    public Task SetAnimeOneTime(string name)
    {
        SetAnime(name, false);
        return AnimeEnd;
    }

    public void SetAnime(string name, bool loop)
    {
        _currentAnimeName = name;
        _waiting.Cancel();
        Figure.Player?.Play(name, loop);
    }
}
