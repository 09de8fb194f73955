namespace Q8206.Util;

/// <summary>The two channels that can play music at the same time, such as a boss's tune while that of the board is paused.</summary>
public enum BgmType { Main, Sub }

/// <summary>
/// All music and effects. While a scene loads, it queues what it needs with <see cref="RegisterBgm"/> and
/// <see cref="RegisterSe"/> and calls <see cref="LoadSound"/>; then <c>PlayMainBgm</c>, <c>PlaySe</c> and the like play
/// it by name. A sound that is not loaded stays silent, see <see cref="TellsMissing"/>. Its assets are apart from those of the scenes.
/// </summary>
public sealed partial class SoundManager : Node
{
    public const float DefaultFadeTime = 3;
    const int MaxSeCount = 20, MaxSe3DCount = 20, MaxSameSeCount = 2;
    const string BgmMixerGroupName = "Bgm", SeMixerGroupName = "Se";

    static readonly SeDefine[] FirstCommon =
    [
        SeDefine.ButtonOK, SeDefine.ButtonOKSmall, SeDefine.ButtonOKBig, SeDefine.ButtonCancel, SeDefine.ButtonDisable,
        SeDefine.OpenDialog, SeDefine.CloseDialog, SeDefine.ScrollMove, SeDefine.ItemGet,
    ];

    static readonly List<SeDefine> Common = [.. FirstCommon];

    /// <summary>Effects that all scenes share. Clearing never takes them.</summary>
    public static IReadOnlyList<SeDefine> CommonSeList => Common;

    /// <summary>Lets further effects stay loaded from scene to scene. What is there already is not added again.</summary>
    public static void AddCommonSe(params ReadOnlySpan<SeDefine> effects)
    {
        foreach (var se in effects)
            if (!Common.Contains(se))
                Common.Add(se);
    }

    // Makes PlayMainBgm, FadeOutSubBgm, StopSe and so on.
    [Operations("Bgm")] readonly MusicChannel _main, _sub;
    [Operations] readonly SoundPool _se;
    readonly SoundPool _se3D;

    /// <summary>The volume to which music is lowered by <see cref="MakeRoom"/>, and how much it changes in a second on the way down and up.</summary>
    const float Room = 0.65f, GiveWay = 4, ComeBack = 0.7f;

    readonly MixerGroup _bgmGroup = Engine.Current.Mixer.Group(BgmMixerGroupName);
    float _roomLeft;

    readonly ResourceLoader _loader = new(Engine.Current.Assets);
    readonly HashSet<SoundName> _missed = [];
    readonly Dictionary<SeDefine, int> _sameSeCount = [];
    long _countedIn;

    internal ClipTable<BgmDefine> Bgms { get; }
    internal ClipTable<SeDefine> Ses { get; }

    /// <summary>Whether effects that have a place sound from there.</summary>
    public bool IsSound3d { get; init; }

    /// <summary>
    /// The world of the dice board, 0 elsewhere. Some tunes have arrangements of their own for a world, which are loaded from now on.
    /// </summary>
    public int World
    {
        get;
        set
        {
            if (field == value)
                return;
            ClearBgm();
            field = value;
        }
    }

    /// <summary>Silences all music while something else is heard, such as a film. It fades, and comes back gently.</summary>
    public bool IsBgmSilent { get; set; }

    public float BgmVolume => IsBgmSilent ? 0 : ChosenBgmVolume;
    internal float ChosenBgmVolume { get; private set; } = 1;
    public float SeVolume { get; private set; } = 1;

    public IReadOnlyList<SoundPlayer> BgmSoundPlayers { get; }
    public IReadOnlyList<SoundPlayer> SeSoundPlayers => _se.Players;
    public IReadOnlyList<SoundPlayer> Se3DSoundPlayers => _se3D.Players;

    /// <summary>All players, for music and for effects.</summary>
    public IReadOnlyList<SoundPlayer> Players { get; }

    /// <summary>Raised for every effect that is to be played, whether it is loaded or not.</summary>
    public event Action<SeDefine>? Played;

    /// <summary>
    /// Whether a sound that is to be played but is not loaded is reported as an error, once each. Players just hear nothing, and nobody would notice.
    /// </summary>
    public bool TellsMissing { get; set; }

    public SoundManager()
    {
        Common.RemoveRange(FirstCommon.Length, Common.Count - FirstCommon.Length); // no scene has added any yet
        var files = new AssetFamily<Sound>(_loader, Define.ResourceLoad.SePath);
        Bgms = new("BGM", bgm => Define.FileNameInWorld(bgm, World) is { Length: > 0 } file ? [file] : [], files);
        Ses = new("SE", Define.FileNames, files);
        (_main, _sub) = (new(this, AddPlayer(BgmMixerGroupName)), new(this, AddPlayer(BgmMixerGroupName)));
        BgmSoundPlayers = [_main.Player, _sub.Player];
        _se = new(this, SoundType.Se, Enumerable.Range(0, MaxSeCount).Select(_ => AddPlayer(SeMixerGroupName)));
        _se3D = new(this, SoundType.Se3D, Enumerable.Range(0, MaxSe3DCount).Select(_ => AddPlayer(SeMixerGroupName)));
        Players = [.. BgmSoundPlayers, .. SeSoundPlayers, .. Se3DSoundPlayers];
    }

    SoundPlayer AddPlayer(string mixerGroup) => Add(new SoundPlayer(mixerGroup));

    protected override void OnStart()
    {
        if (DataStore.IsOpen)
            LoadVolumes();
    }

    /// <summary>Sets the volumes that are stored in the save.</summary>
    public void LoadVolumes()
    {
        SetBgmVolume(DataStore.User.GetBgmVolume());
        SetSeVolume(DataStore.User.GetSeVolume());
    }

    public void SetBgmVolume(float volume)
    {
        ChosenBgmVolume = Math.Clamp(volume, 0, 1);
        foreach (var player in BgmSoundPlayers)
            player.SetVolume(ChosenBgmVolume);
    }

    public void SetSeVolume(float volume)
    {
        SeVolume = Math.Clamp(volume, 0, 1);
        foreach (var player in SeSoundPlayers)
            player.SetVolume(SeVolume);
        foreach (var player in Se3DSoundPlayers)
            player.SetVolume(SeVolume);
    }

    /// <summary>Lowers the music for some seconds, so that an important sound can be heard.</summary>
    public void MakeRoom(float seconds) => _roomLeft = Math.Max(_roomLeft, seconds);

    protected override void OnUpdate()
    {
        _roomLeft -= Time.Unscaled;
        float wanted = IsBgmSilent ? 0 : _roomLeft > 0 ? Room : 1;
        _bgmGroup.Volume += Math.Clamp(wanted - _bgmGroup.Volume, -GiveWay * Time.Unscaled, ComeBack * Time.Unscaled);
    }

    public SoundPlayer GetBgmPlayer(BgmType bgmType) => BgmSoundPlayers[bgmType == BgmType.Main ? 0 : 1];

    public bool IsPausedBgm(BgmType bgmType, BgmDefine bgm = BgmDefine.None) =>
        bgm != BgmDefine.None && GetBgmPlayer(bgmType) is { IsPause: true } player && player.Bgm == bgm;

    /// <summary>Counts how often an effect starts in this frame. True when it has started often enough, and one more would only be louder.</summary>
    public bool LimitSameSoundCount(SeDefine seType)
    {
        if (_countedIn != Time.Frame)
            _sameSeCount.Clear();
        _countedIn = Time.Frame;
        int count = _sameSeCount.GetValueOrDefault(seType);
        if (count >= MaxSameSeCount)
            return true;
        _sameSeCount[seType] = count + 1;
        return false;
    }

    internal void Report(SeDefine seType) => Played?.Invoke(seType);

    /// <summary>The speed at which a jingle has to be played to be in the key that the music will have when the jingle begins.</summary>
    internal float PaceInKey(float delayTime)
    {
        static float Heard(SoundPlayer player) => player.IsPause ? 0 : player.GetVolume();
        var (main, sub) = (_main.Player, _sub.Player);
        var music = Heard(main) >= Heard(sub) ? main : sub;
        return !IsBgmSilent && Heard(music) > 0 ? MathF.Pow(2, music.KeyAfter(delayTime) / 12f) : 1;
    }

    /// <summary>Whether it can be played. See <see cref="TellsMissing"/>.</summary>
    internal bool IsThere(BgmDefine bgm) => IsThere(Bgms, bgm, bgm);

    /// <inheritdoc cref="IsThere(BgmDefine)"/>
    internal bool IsThere(SeDefine se) => IsThere(Ses, se, se);

    bool IsThere<T>(ClipTable<T> clips, T name, SoundName sound) where T : struct, Enum
    {
        bool isThere = clips.Names.Contains(name);
        if (!isThere && TellsMissing && sound != default && !clips.IsComing(name) && _missed.Add(sound))
            Fault.Report(new InvalidOperationException(
                $"{sound} is to be played, but nobody has loaded it, or it has no file in Define.Files.cs.\n{Environment.StackTrace}"));
        return isThere;
    }
}
