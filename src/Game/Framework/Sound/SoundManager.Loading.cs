namespace Q8206.Util;

public partial class SoundManager
{
    /// <summary>Queues tunes for the next <see cref="LoadSound"/>.</summary>
    public void RegisterBgm(params IEnumerable<BgmDefine> bgmList) => Bgms.Register(bgmList);

    /// <summary>Queues effects for the next <see cref="LoadSound"/>.</summary>
    public void RegisterSe(params IEnumerable<SeDefine> seList) => Ses.Register(seList);

    /// <summary>Loads all that is queued. The task ends when it has come, or at once when nothing is missing.</summary>
    public async Task LoadSound()
    {
        int scene = _scene;
        var loaded = Task.WhenAll([.. Bgms.Load(), .. Ses.Load()]);
        _loader.StartLoad();
        await loaded;
        if (scene != _scene)
            throw new OperationCanceledException();
    }

    int _scene;

    /// <summary>Cancels all who wait for sounds to load or to end, because the scene is gone. Sounds go on.</summary>
    public void CancelWaiting()
    {
        _scene++;
        foreach (var player in Players)
            player.ForgetCallbacks();
    }

    /// <summary>Loads the effects that all scenes share, with all that is queued.</summary>
    public Task LoadCommonSound()
    {
        RegisterSe(CommonSeList);
        return LoadSound();
    }

    public void ClearLoadBgmList() => Bgms.ClearQueue();
    public void ClearLoadSeList() => Ses.ClearQueue();

    public void ClearLoadList()
    {
        ClearLoadBgmList();
        ClearLoadSeList();
    }

    public bool IsLoadedBgm(BgmDefine bgm) => Bgms.Names.Contains(bgm);
    public bool IsLoadedSE(SeDefine se) => Ses.Names.Contains(se);

    // A sound that is playing goes on when it is removed here.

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

    /// <summary>The same, but keeps the tunes that are playing.</summary>
    public void ClearSoundApartFromPlayBgm()
    {
        ClearSe();
        ClearBgm(Bgms.Names.Except(BgmSoundPlayers.Where(player => player.State != SoundState.Stop).Select(player => player.Bgm)));
    }

    /// <summary>Releases the files of all loaded sounds. They can still be played.</summary>
    public void ClearSoundReleaseData()
    {
        Bgms.ReleaseFiles();
        Ses.ReleaseFiles();
    }
}
