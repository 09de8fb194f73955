/*
 * Plays the first page as a fixed run of awaited steps: the constructor adds the hidden parts, and
 * Play shows them in turn until a tap sends the page away. Tweens that are not awaited run beside
 * these steps, so their times have to fit into the waits that follow.
 */
namespace Q8206.Comic;

/// <summary>The first page: the end of a party.</summary>
public sealed class ComicPage01 : ComicPageBase
{
    readonly Image _frame01, _frame02, _frame03, _frame04, _frame05, _frame06, _star, _beer, _noteEF;

    public ComicPage01(ComicManager comic) : base(comic, 1)
    {
        _frame01 = Part("frame01");
        _star = Part("star");
        _frame02 = Part("frame02");
        _frame03 = Part("frame03");
        _beer = Part("beer", 560, 380);
        _frame04 = Part("frame04");
        _noteEF = Part("noteEF", 295, 594);
        _frame05 = Part("frame05");
        _frame06 = Part("frame06");
    }

    public override async Task Play()
    {
        var (sound, fade) = (Director.I.Sound, Director.I.Fade);
        sound.FadeOutMainBgm(fadeTime: 1);
        await Until(fade.FadeIn(1));
        sound.PlayMainBgm(BgmDefine.Comic);
        await Frame(_frame01, 1, new(0, -50), rest: 0.7f);

        sound.PlaySe(SeDefine.ComicFallingStar);
        var place = _star.Position;
        (_star.IsActive, _star.Position) = (true, place + new Vector2(113, -48));
        // The star starts 113 to the right of its place and 48 above it. It arrives after 0.6 s,
        // which leaves 0.6 s of the wait to look at it.
        Tween.Path(_star, [place + new Vector2(56, -26), place], 0.6f).Ease(Ease.OutQuad);
        await Wait(1.2f);

        await Frame(_frame02, 0.4f, rest: 1);
        await Frame(_frame03, 1, new(50, 0));
        sound.PlaySe(SeDefine.PopupSpeechBubble);
        await PopUp(_beer, default, new(1.2f, 0.3f), new(0.3f, 1.3f), new(0, -20), rest: 0.3f);

        (_noteEF.IsActive, _noteEF.Rotation) = (true, -20);
        FadeIn(_noteEF, 1, Ease.OutQuad);
        await Frame(_frame04, 1, new(-50, 0));
        sound.PlaySe(SeDefine.ComicFancy);
        // One swing from -20 to 20 degrees takes 0.44 s, so four take 1.76 s and fit into the wait
        // of 1.8 s.
        Tween.Sequence(_noteEF)
            .Append(Tween.Rotate(_noteEF, 0, 0.22f).Ease(Ease.InSine))
            .Append(Tween.Rotate(_noteEF, 20, 0.22f).Ease(Ease.OutSine)).Loops(4, LoopKind.BackAndForth);
        await Wait(1.8f);

        await Frame(_frame05, 1, new(50, 0), rest: 1.2f);
        sound.PlaySe(SeDefine.ComicOpenLocker);
        await Frame(_frame06, 1, rest: 1.2f);
        await Read();

        sound.FadeOutMainBgm(fadeTime: 1.4f);
        sound.PlaySe(SeDefine.SwapComicPage);
        Tween.MoveY(this, -Tall, 0.5f).Ease(Ease.OutQuad);
        // Fading starts when the move is over; together they fill the second after which
        // ComicManager hides the page.
        Tween.Fade(this, 0, 0.5f).Ease(Ease.Linear).Delay(0.5f);
        await Wait(1);
    }
}
