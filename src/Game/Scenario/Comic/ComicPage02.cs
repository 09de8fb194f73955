/*
 * Shows its panels over two looping sounds, waits for a tap, then zooms into the locker until the
 * screen is white. Play ends with the screen covered and skipping switched off; ComicPage03 takes
 * over in that state and undoes both.
 */
namespace Q8206.Comic;

/// <summary>The second page: somebody is pulled into the locker.</summary>
public sealed class ComicPage02 : ComicPageBase
{
    /// <summary>The middle of the panel into which the page zooms.</summary>
    static readonly Vector2 Locker = new(415, 905);

    readonly Image _frame01, _frame02, _frame03, _frame04;
    readonly Image[] _paperEF;

    public ComicPage02(ComicManager comic) : base(comic, 2)
    {
        _frame01 = Part("frame01", 170, 200);
        _frame02 = Part("frame02", 462, 194);
        _frame03 = Part("frame03");
        _frame04 = Part("frame04");
        _paperEF = [Part("paperEF1"), Part("paperEF2"), Part("paperEF3")];
    }

    public override async Task Play()
    {
        var (sound, fade) = (Director.I.Sound, Director.I.Fade);
        sound.PlaySe(SeDefine.OpenLocker);
        await Wait(0.7f);
        sound.PlaySe(SeDefine.SurprisedEffect01);
        await Frame(_frame01, 0.4f, scale: 0, growing: Ease.OutBounce, rest: 0.8f);
        // Both loops go on until they are faded out below or, after a skip, through
        // ComicManager.Loops.
        sound.PlaySe(SeDefine.ComicAnxietyJingle, isLoop: true);
        sound.PlaySe(SeDefine.ComicLockerWind, isLoop: true);
        await Frame(_frame02, 0.4f, scale: 0, fades: false, rest: 1.5f);

        // Not awaited, so that the papers already shake while the panel appears.
        Frame(_frame03, 1, new(0, 50)).Forget();
        foreach (var (i, paper) in _paperEF.Index())
        {
            paper.IsActive = true;
            Tween.Shake(paper, new(5 + i), 20, vibrato: i + 1, fade: false).Loops(-1);
        }
        await Wait(2.5f);
        await Frame(_frame04, 1, new(-50, 50));
        await Read();

        CanSkip = false;
        sound.FadeOutSe(SeDefine.ComicAnxietyJingle, 0.5f);
        sound.FadeOutSe(SeDefine.ComicLockerWind, 0.5f);
        sound.PlaySe(SeDefine.SuckedIntoLocker);
        // Pivot and position change together, so the picture stays where it is while the locker
        // becomes its fixed point. Moving to zero then brings the locker to the middle of the
        // screen, and the scaling grows around it.
        Pivot = Locker / Size;
        Position = Locker - Size / 2;
        Tween.Move(this, default, 0.8f);
        await Wait(0.8f);
        Tween.Scale(this, 3, 0.4f).Ease(Ease.Linear);
        fade.SetFadeColor(1, 1, 1, 1);
        await Until(fade.FadeOut(0.4f));
    }
}
