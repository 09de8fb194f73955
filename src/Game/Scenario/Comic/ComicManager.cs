using Q8206.Title;

namespace Q8206.Comic;

using Words = ScriptLocalization.Common;

/// <summary>The opening comic in three pages. When it ends or is skipped, the first trip begins.</summary>
public sealed class ComicManager : Node
{
    const float LeaveTime = 2;

    static readonly SeDefine[] Sounds =
    [
        SeDefine.OpenLocker, SeDefine.SuckedIntoLocker, SeDefine.PopupSpeechBubble, SeDefine.SwapComicPage, SeDefine.ComicFancy,
        SeDefine.SurprisedEffect01, SeDefine.SurprisedEffect02, SeDefine.ComicLockerWind, SeDefine.ComicGrass, SeDefine.ComicBushes,
        SeDefine.ComicFallingStar, SeDefine.ComicOpenLocker, SeDefine.ComicAnxietyJingle, SeDefine.ComicSlimeJumping,
    ];

    /// <summary>Sounds that repeat, and have to be stopped when the comic is skipped.</summary>
    static readonly SeDefine[] Loops = [SeDefine.ComicAnxietyJingle, SeDefine.ComicLockerWind, SeDefine.ComicGrass];

    readonly ComicPageBase[] _pages;
    readonly IconButton _skipButton;
    bool _isStopped;

    public ComicManager()
    {
        Fill();
        Add(new Drawn(static (sketch, box) => sketch.Box(box, 0, SKColors.White))).Fill();
        _pages = [Add(new ComicPage01(this)), Add(new ComicPage02(this)), Add(new ComicPage03(this))];
        _skipButton = Add(new IconButton("skip") { Name = "Skip", Size = new(64), Anchor = new(0.5f), Position = new(257, -506) });
        _skipButton.SetClick(Skip);
    }

    /// <summary>Whether the comic can be skipped. It cannot while the page changes.</summary>
    public bool CanSkip { set => _skipButton.IsEnable = value; }

    protected override void OnStart() => this.Begin(Play, ScreenWord.Home.SomethingWrong);

    async Task Play()
    {
        var sound = Director.I.Sound;
        sound.RegisterBgm(BgmDefine.Comic);
        sound.RegisterSe(Sounds);
        await sound.LoadSound();
        await this.Loaded();
        foreach (var page in _pages)
        {
            page.IsActive = true;
            await page.Play().WaitAsync(Gone);
            page.IsActive = false;
        }
        await Finish();
    }

    /// <summary>Waits as long as the player is being asked whether to skip the comic. Animations on the page go on meanwhile.</summary>
    public Task GoOn() => this.Until(() => !_isStopped);

    async Task Skip()
    {
        _isStopped = true;
        if (!await Director.I.Dialog.Ask(this, Words.Comic_Skip_Title, Words.Comic_Skip_Body, Words.Button_Cancel))
        {
            _isStopped = false;
            return;
        }
        Director.I.Sound.FadeOutMainBgm(fadeTime: LeaveTime);
        foreach (var loop in Loops)
            Director.I.Sound.FadeOutSe(loop, LeaveTime);
        await Finish();
    }

    /// <summary>Stores the same, whether the comic was read or skipped.</summary>
    async Task Finish()
    {
        var next = SceneName.Sugoroku;
        DataStore.Together(() =>
        {
            DataStore.Scenario.SetComicFlag(true);
            next = NextScene.Enter();
        });
        Director.I.Tracking.TrackEventAttribution(AttributionDefine.Tutorial_Manga);
        Director.I.Tracking.TrackEventTutorialBeginAnalytics();
        await Director.I.Fade.FadeOut(LeaveTime);
        Director.I.Scene.ChangeScene(next, saveFlag: true);
    }
}
