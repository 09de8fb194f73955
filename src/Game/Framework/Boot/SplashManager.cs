/*
 * Plays the splash as one routine, started in OnStart beside two tasks that it does not wait for:
 * one loads and plays the song, the other fades the screen in and then begins the warm-up. The
 * routine shows both pages in turn and changes the scene itself. A tap or the back key goes
 * through Confirm, which cuts the routine short and makes the same change.
 */
namespace Q8206.Splash;

/// <summary>The maker's logo, then a word of caution, then the title. A tap anywhere goes straight on, as do Enter, Space and Escape.</summary>
public sealed class SplashManager : Node, IConfirmed
{
    const float FadeSeconds = 0.8f, LogoHold = 1.2f, CautionHold = 7;

    readonly Node _logo, _caution;
    Routine? _splash;

    public SplashManager()
    {
        Director.I.Font.Wake(); // the language may still be that of a company that has been deleted
        Fill();
        Add(new Drawn((sketch, box) => sketch.Box(box, 0, Palette.Card))).Fill();
        _logo = AddPage();
        _logo.Add(new Image("ui/bowl") { Pivot = new(.5f, 1), Position = new(320, 564), Scale = new(1.3f) });
        _logo.Add(new Image("ui/maker") { Pivot = new(.5f), Position = new(320, 626) });
        _logo.Write("SECOND HELPING WORKS", 320, 672, Lettering.Body with { Size = 21, Align = Align.Centre, Colour = Palette.Stone });
        _caution = AddPage();
        _caution.Write(ScriptLocalization.Common.Splash_Caution, new SKRect(40, 260, 600, 876),
            Lettering.Body with { Size = 28, Align = Align.Centre, LineHeight = 1.6f });
        var skip = Add(new TouchArea());
        skip.Fill();
        skip.Tapped += Confirm;
    }

    protected override void OnEnable() => Director.I.BackKey.HoldWhileShown(this, Confirm);

    public void Confirm()
    {
        // Stopped first, or the routine could ask for the scene change again; it is still null if
        // this comes before OnStart.
        _splash?.Stop();
        ChangeNextScene();
    }

    protected override void OnDisable()
    {
        if (!Director.IsNull)
            Director.I.Sound.FadeOutSe(SeDefine.SoupSong, FadeManager.FadeTime);
    }

    /// <summary>
    /// Pages start at opacity 0, so only the background shows until Appear raises them.
    /// </summary>
    Node AddPage() => Add(new Node { Opacity = 0, Size = Canvas.Least, Pivot = new(.5f), Anchor = new(.5f) });

    protected override void OnStart()
    {
        Sing().Forget();
        Uncover().Forget();
        _splash = Run(AppearSplash());
    }

    async Task Sing()
    {
        var sound = Director.I.Sound;
        sound.RegisterSe(SeDefine.SoupSong);
        await sound.LoadSound();
        // Loading may outlast the splash, and a song begun after OnDisable would miss the fade-out
        // there.
        if (IsShown)
            sound.PlaySe(SeDefine.SoupSong);
    }

    static async Task Uncover()
    {
        await Director.I.Fade.FadeIn(FadeManager.FadeTime);
        WarmUp.Begin();
    }

    /// <summary>
    /// Left alone, the logo takes 0.8 + 1.2 + 0.8 = 2.8 seconds and the caution 8.6, so the title
    /// is due after about 11.4.
    /// </summary>
    IEnumerator<Wait> AppearSplash()
    {
        yield return Run(Appear(_logo, LogoHold));
        yield return Run(Appear(_caution, CautionHold));
        ChangeNextScene();
    }

    static IEnumerator<Wait> Appear(Node picture, float hold)
    {
        for (float elapsed = 0; elapsed < FadeSeconds; elapsed += Time.Delta)
        {
            picture.Opacity = elapsed / FadeSeconds;
            yield return Wait.Frame;
        }
        // The loop ends before it reaches full opacity: 0.4 seconds give 0.5, but at 0.8 it stops
        // without setting 1.
        picture.Opacity = 1;
        yield return Wait.Seconds(hold);
        for (float elapsed = 0; elapsed < FadeSeconds; elapsed += Time.Delta)
        {
            picture.Opacity = 1 - elapsed / FadeSeconds;
            yield return Wait.Frame;
        }
        picture.Opacity = 0;
    }

    /// <summary>The screen turns white at once and stays so until the title fades in.</summary>
    static void ChangeNextScene()
    {
        Director.I.Fade.SetFadeColor(1, 1, 1, 1);
        Director.I.Fade.FadeOut(0).Forget();
        Director.I.Scene.ChangeScene(SceneName.Title, true);
    }
}
