namespace Q8206.Util;

/// <summary>
/// Plays effects on a fixed number of players. When all are busy, the effect that started first is cut off. Methods that take an effect act on all
/// players that play it; <see cref="SeDefine.None"/> stands for all players.
/// </summary>
public sealed class SoundPool(SoundManager manager, SoundType type, IEnumerable<SoundPlayer> players)
{
    readonly List<SoundPlayer> _players = [.. players];

    /// <summary>The one used longest ago comes first.</summary>
    internal IReadOnlyList<SoundPlayer> Players => _players;

    /// <summary>Starts an effect. Null when it is not loaded, or when the same one has begun too often in this frame.</summary>
    /// <param name="index">Which player to cut off when all are busy; 0 was started longest ago.</param>
    /// <param name="isLimit">Whether the same effect may begin only twice in a frame.</param>
    public SoundPlayer? FadeIn(SeDefine seType, float fadeTime = SoundManager.DefaultFadeTime, float delayTime = 0, bool isLoop = false,
        float timeScale = 1, int index = 0, bool isLimit = true) =>
        FadeIn(seType, null, fadeTime, delayTime, isLoop, timeScale, index, isLimit);

    internal SoundPlayer? FadeIn(SeDefine seType, Node? transform, float fadeTime, float delayTime, bool isLoop, float timeScale,
        int index, bool isLimit)
    {
        manager.Report(seType);
        if (!manager.IsThere(seType) || isLimit && manager.LimitSameSoundCount(seType) || manager.Ses.Find(seType) is not { } clip)
            return null;
        if (clip.IsJingle)
            timeScale *= manager.PaceInKey(delayTime);
        int idle = _players.FindIndex(static player => player.State == SoundState.Stop);
        int at = idle < 0 ? index : idle;
        var player = _players[at];
        _players.RemoveAt(at);
        _players.Add(player);
        if (idle < 0)
            player.Stop();
        player.FadeInPlay(clip, manager.SeVolume, 1, type, seType, fadeTime, delayTime, isLoop, timeScale, transform);
        return player;
    }

    /// <inheritdoc cref="FadeIn(SeDefine, float, float, bool, float, int, bool)"/>
    public SoundPlayer? Play(SeDefine seType, float delayTime = 0, bool isLoop = false, float timeScale = 1, int index = 0,
        bool isLimit = true) =>
        FadeIn(seType, 0, delayTime, isLoop, timeScale, index, isLimit);

    public void FadeOut(SeDefine se = SeDefine.None, float fadeTime = 0)
    {
        foreach (var player in _players)
            if (Plays(player, se))
                player.FadeOutStop(fadeTime);
    }

    public void Stop(SeDefine se = SeDefine.None) => FadeOut(se, 0);

    public void Pause(SeDefine se = SeDefine.None)
    {
        foreach (var player in _players)
            if (Plays(player, se))
                player.Pause();
    }

    public void UnPause(SeDefine se = SeDefine.None)
    {
        foreach (var player in _players)
            if (Plays(player, se))
                player.UnPause();
    }

    public void SetTimeScale(float timeScale = 1, SeDefine se = SeDefine.None)
    {
        foreach (var player in _players)
            if (Plays(player, se))
                player.SetTimeScale(timeScale);
    }

    public void FadeVolume(float endVolume, SeDefine se = SeDefine.None, float fadeTime = SoundManager.DefaultFadeTime, float delayTime = 0)
    {
        foreach (var player in _players)
            if (Plays(player, se) && player.IsPlaying)
                player.Fade(fadeTime, Math.Clamp(endVolume, 0, 1), delayTime);
    }

    static bool Plays(SoundPlayer player, SeDefine se) => se == SeDefine.None || player.Se == se;
}
