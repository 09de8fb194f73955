/*
 * Begins on the white screen that ComicPage02 leaves, fades in and shows its panels, then lets the
 * meadow live on while the reader takes his time. Play awaits the main steps; Fall and HopAcross
 * are coroutines started with Run that move the shavings and the slime beside it. After the tap
 * the page fades out, and ComicManager finishes the comic.
 */
namespace Q8206.Comic;

/// <summary>The third page: a meadow, with a slime behind a bush.</summary>
public sealed class ComicPage03 : ComicPageBase
{
    const int Hops = 7;
    /// <summary>
    /// From (738, 508), seven hops lead through (202, 1000), the slime's place in the picture, to
    /// (-200, 1369). Both ends lie outside the panel.
    /// </summary>
    static readonly Vector2 Hop = new(-134, 123);

    readonly Image _frame01, _frame02, _frame03, _frame03_Main, _surprisedEF, _slime;
    readonly Image[] _trees, _leaves;

    public ComicPage03(ComicManager comic) : base(comic, 3)
    {
        _frame01 = Part("frame01");
        _frame02 = Part("frame02", 320, 478);
        _surprisedEF = Part("surprisedEF", 356, 397);
        _frame03 = Part("frame03");
        _trees = [Part("tree1"), Part("tree2"), Part("tree3")];
        // Slime and shavings come from outside the panel and leave it again, so they are cut off at its edges.
        var panel = Add(new Mask { Size = new(617, 1113), Position = new(23, 0) });
        var meadow = panel.Add(new Mask { Size = new(594, 470), Position = new(0, 643) });
        // Cancels the offsets of both masks, (23, 0) and (0, 643), so that parts in here keep the
        // coordinates of the page. If a mask is moved, this has to change with it.
        var inside = meadow.Add(new Node { Size = Size, Position = new(-23, -643) });
        _leaves = [Part("leaf1", parent: inside), Part("leaf2", parent: inside), Part("leaf3", parent: inside)];
        _slime = Part("slime", 202, 1000, inside);
        _frame03_Main = Part("frame03_Main");
    }

    public override async Task Play()
    {
        var (sound, fade) = (Director.I.Sound, Director.I.Fade);
        fade.SwitchFadeImmediately(isFadeOut: true); // the screen stays white for a while on purpose
        await Wait(3);
        sound.FadeInSe(SeDefine.ComicGrass, 4, isLoop: true);
        await Until(fade.FadeIn(1.5f));
        CanSkip = true;
        await Frame(_frame01, 1, rest: 1);
        await Frame(_frame02, 0.4f, scale: 0.9f, fades: false, growing: Ease.OutBounce);
        sound.PlaySe(SeDefine.SurprisedEffect02, 0.1f);
        await PopUp(_surprisedEF, new(10, 2), new(0.4f, 1.2f), new(1.3f, 0.3f), new(-20, -4), rest: 1);

        // Panel, trees and foreground fade in at the same time; the wait of 3.8 s below covers
        // them nearly to the end.
        Frame(_frame03, 4).Forget();
        foreach (var tree in _trees)
            FadeIn(tree, 3.8f);
        FadeIn(_frame03_Main, 4);
        Run(Fall(_leaves[0], 0.5f, 0.8f, new(30, 45)));
        Run(Fall(_leaves[1], 0.7f, 1, new(35, 45)));
        Run(Fall(_leaves[2], 0.8f, 1.5f, new(55, 50)));
        await Wait(3.8f);
        Run(HopAcross());
        sound.PlaySe(SeDefine.ComicBushes, 0.3f);
        // A hop takes 0.9 s, so the arrow appears after three of the seven and the slime hops on
        // behind it. A quick tap ends the page before it has crossed.
        await Wait(2.7f);
        await Read();

        // From here Play runs on into ComicManager.Finish; a skip would call that a second time.
        CanSkip = false;
        sound.FadeOutSe(SeDefine.ComicGrass, 2.5f);
        Tween.Fade(this, 0, 2.5f).Ease(Ease.Linear);
        await Wait(2.5f);
    }

    /// <summary>Lets a shaving sway down and fade, again and again.</summary>
    static IEnumerator<Wait> Fall(Image leaf, float delay, float cycle, Vector2 range)
    {
        // Kept from before the first round, as each round has to start from the same place.
        var place = leaf.Position;
        while (true)
        {
            (leaf.IsActive, leaf.Position, leaf.Opacity) = (true, place, 0);
            var sway = Tween.MoveX(leaf, place.X + range.X, cycle).Ease(Ease.InOutQuad).Loops(-1, LoopKind.BackAndForth);
            // Each cycle adds to the last one. With a cycle of 0.8 s and a range of 45, a round of
            // 10.4 s has 13 cycles and falls 585.
            var fall = Tween.MoveY(leaf, place.Y + range.Y, cycle).Ease(Ease.OutQuad).Loops(-1, LoopKind.Incremental);
            yield return Stage.Wait.Seconds(delay);
            Tween.Fade(leaf, 1, 1.2f).Ease(Ease.Linear);
            yield return Stage.Wait.Seconds(1.2f + 7.5f);
            Tween.Fade(leaf, 0, 1.2f).Ease(Ease.Linear);
            yield return Stage.Wait.Seconds(1.2f);
            // Neither tween ends by itself; left alive, they would pull at the leaf along with
            // those of the next round.
            sway.Kill();
            fall.Kill();
        }
    }

    IEnumerator<Wait> HopAcross()
    {
        // The picture shows it in the middle of its way, so it begins four hops earlier.
        _slime.Position -= Hop * 4;
        _slime.IsActive = true;
        for (int hop = 0; hop < Hops; hop++)
        {
            yield return Stage.Wait.Seconds(0.2f);
            Tween.Scale(_slime, new Vector2(1.1f, 0.9f), 0.1f).Ease(Ease.OutQuad);
            yield return Stage.Wait.Seconds(0.1f);
            // Hops 1 to 4 lead from (604, 631) to (68, 1123), the way through the meadow's mask.
            // The others run beyond its edges and stay silent.
            if (hop is >= 1 and <= 4)
                Director.I.Sound.PlaySe(SeDefine.ComicSlimeJumping);
            Tween.Scale(_slime, new Vector2(0.7f, 1.2f), 0.2f).Ease(Ease.OutQuad);
            // The target is counted from the present position, so the slime must have landed
            // before the next hop; the following waits see to that.
            Tween.Jump(_slime, _slime.Position + Hop, 80, 1, 0.4f);
            yield return Stage.Wait.Seconds(0.4f);
            Tween.Scale(_slime, 1, 0.2f).Ease(Ease.OutBack);
            yield return Stage.Wait.Seconds(0.2f);
        }
        _slime.IsActive = false;
    }
}
