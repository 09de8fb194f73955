using Q8206.Definition;

namespace Q8206.Util;

public partial class SoundManager
{
    /// <summary>Queues tunes for the next <see cref="LoadSound"/>.</summary>
    public void RegisterBgm(params IEnumerable<BgmDefine> bgmList) => Bgms.Register(bgmList);

    /// <summary>Queues effects for the next <see cref="LoadSound"/>.</summary>
    public void RegisterSe(params IEnumerable<SeDefine> seList) => Ses.Register(seList);

    /// <summary>Loads all that is queued. <paramref name="completed"/> runs when it has come, or at once when nothing is missing.</summary>
    public void LoadSound(Action? completed = null)
    {
        int left = 0, scene = _scene;
        left = Bgms.Load(End) + Ses.Load(End);
        if (left == 0)
            completed?.Invoke();
        _loader.StartLoad();

        void End()
        {
            if (--left == 0 && scene == _scene)
                completed?.Invoke();
        }
    }

    int _scene;

    /// <summary>Forgets everybody who waits for a sound to come or to end, because their scene is gone. What plays goes on.</summary>
    public void ForgetCompleted()
    {
        _scene++;
        foreach (var player in (IEnumerable<SoundPlayer>)[.. BgmSoundPlayers, .. SeSoundPlayers])
            player.ForgetCallbacks();
    }

    /// <summary>Loads the effects that all scenes share, with all that is queued.</summary>
    public void LoadCommonSound(Action? completed = null)
    {
        RegisterSe(CommonSeList);
        LoadSound(completed);
    }

    // Forgetting a sound stops nobody who plays it.

    public void ClearBgm() => ClearBgm(Bgms.Names);
    public void ClearBgm(params IEnumerable<BgmDefine> bgmList) => Bgms.Clear(bgmList);

    /// <summary>Forgets all effects but the common ones.</summary>
    public void ClearSe() => ClearSe(Ses.Names);
    public void ClearSe(params IEnumerable<SeDefine> seList) => Ses.Clear(seList.Except(CommonSeList));

    /// <summary>Forgets all music, and all effects but the common ones.</summary>
    public void ClearSound()
    {
        ClearBgm();
        ClearSe();
    }
}
