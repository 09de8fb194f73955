/*
 * Runs the title scene from loading to leaving it. OnStart waits for the sounds and the animation
 * before it starts the music and fades in. Until EndLogo runs, a tap or the back key asks the
 * animation to finish; afterwards a tap leads to the office and the back key ends the application.
 * The flag _isTitleAnimation makes that choice, and EndLogo, handed to the animation as its
 * callback, is what clears it.
 */
using Q8206.Data;
using Q8206.Definition;
using Q8206.Util;
using Stage;

namespace Q8206.Title;

/// <summary>The title: the first tap ends the logo's rise, the next leads into the game.</summary>
public sealed class TitleManager : Node
{
    /// <summary>Compiled in: it belongs to the program, not to the installation.</summary>
    public const string Version = "1.0.9";

    readonly TitleAnimationManager _animationManager;
    readonly TitleDisplay _titleDisplayRoot;
    bool _isTitleAnimation = true;

    public TitleManager()
    {
        Fill();
        _animationManager = Add(new TitleAnimationManager { CompletedTitleLogo = EndLogo });
        var touchButton = Add(new TouchArea { Name = "TouchButton" });
        touchButton.Fill();
        touchButton.Tapped += ClickStartButton;
        _titleDisplayRoot = Add(new TitleDisplay { IsActive = false });
    }

    protected override void OnEnable() => Director.I.BackKey.AddKeyCallback(this, OnBackKey);

    protected override void OnDisable()
    {
        // The Director can be gone before this node when everything is torn down, so it is asked
        // for first.
        if (!Director.IsNull) Director.I.BackKey.RemoveKeyCallback(this);
    }

    void OnBackKey()
    {
        if (_isTitleAnimation) _animationManager.FinishTitleLogo(); else Director.I.Common.EndApplication();
    }

    protected override async void OnStart()
    {
        // Nothing awaits an async void method, so the cancellation that comes when the node goes
        // has to end here. It returns before the music and the fade, which belong to a scene that
        // still stands.
        try
        {
            await LoadSoundData();
            await _animationManager.Init();
        }
        catch (OperationCanceledException) { return; }
        Director.I.Sound.PlayMainBgm(BgmDefine.TitleRaw);
        Director.I.Fade.FadeIn(null, FadeManager.FadeTime);
    }

    Task LoadSoundData()
    {
        // Turns the callback of the sound manager into a task. What is to be loaded is registered
        // first. The callback may come only once, since SetResult throws the second time.
        // WaitAsync ends the waiting when the node goes, but does not stop the loading itself.
        var end = new TaskCompletionSource();
        var sound = Director.I.Sound;
        SoundManager.AddCommonSe(SeDefine.ButtonOKBig);
        sound.RegisterBgm(BgmDefine.TitleRaw);
        sound.LoadCommonSound(end.SetResult);
        return end.Task.WaitAsync(Gone);
    }

    void EndLogo()
    {
        _titleDisplayRoot.IsActive = true;
        _isTitleAnimation = false;
    }

    void ClickStartButton()
    {
        if (_isTitleAnimation)
        {
            _animationManager.FinishTitleLogo();
            return;
        }
        Director.I.Sound.PlaySe(SeDefine.ButtonOK);
        Director.I.Fade.FadeOut(() => ChangeScene(SceneName.OfficeTop), FadeManager.FadeTime);
    }

    /// <summary>Opens a page in the player's browser; one whose host is not set has no address.</summary>
    internal static void Browse(string address)
    {
        if (Uri.TryCreate(address, UriKind.Absolute, out var page)) Engine.Current.Desktop.Browse(page);
    }

    static void ChangeScene(SceneName nextScene)
    {
        Director.I.Sound.FadeOutMainBgm(BgmDefine.None, 3);
        Director.I.Sound.ClearSound();
        Director.I.Scene.ChangeScene(nextScene, true);
    }
}
