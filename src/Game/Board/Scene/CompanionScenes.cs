/*
 * Plays the coming, casting and leaving of followers, and the circle from which a companion steps.
 * Some state outlasts a handler: SmokeRises sets a flag that SmokeClears takes back, and
 * RingLightsUp lays a dark cover that CompanionComes removes. Those pairs must be shown in that
 * order.
 */
using Q8206.World.Sugoroku.UI;
using Q8206.World.Sugoroku.Unit;

namespace Q8206.World.Sugoroku;

/// <summary>How somebody joins the team, does magic for it or against it, and leaves.</summary>
static class CompanionScenes
{
    const float MagicBuffDelayTime = 1.2f, SmokeDelay = 1.5f;

    public static void Register(BoardPresenter board)
    {
        var circle = board.Dialog.Enter(new MagicCircleDialog());

        board.Shows<FollowerJoins>(async joins =>
        {
            board.Camera.LookAtTeam(); // until the event ends
            // When Join answers false, neither the effect nor the greeting follows.
            if (!await board.Chara.Followers.Join(joins.Who))
                return;
            board.Pool.Play(joins.Who is BuffType.Devil ? BoardEffectKind.Devil : BoardEffectKind.Fairy, Followers.PlaceOf(joins.Who)).Forget();
            await board.Chara.Followers.Greet(joins.Who);
        });
        board.Shows<FollowerCasts>(casts =>
        {
            board.Chara.Followers.Cast(casts.Who).Forget();
            board.Pool.Play(casts.Who is BuffType.Devil ? BoardEffectKind.DevilMagic : BoardEffectKind.FairyMagic).Forget();
            // The step lasts 1.2 scaled seconds, however long the gesture and the effect take,
            // since both run on unawaited.
            return board.PauseScaled(MagicBuffDelayTime);
        });
        board.Shows<FollowerLeaves>(leaves =>
        {
            if (leaves.Who is BuffType.Devil)
            {
                Director.I.Sound.PlaySe(SeDefine.DevilMagic);
                // Only the Devil is heard leaving: his magic at once, the smoke by a delay of 1.5.
                Director.I.Sound.PlaySe(SeDefine.Smoke, SmokeDelay);
            }
            board.Pool.Play(BoardEffectKind.Leaving, Followers.PlaceOf(leaves.Who)).Forget();
            return board.Chara.Followers.Leave(leaves.Who);
        });
        board.Shows<SmokeRises>(_ =>
        {
            // Set before the effect starts, and still set when it has ended.
            board.Chara.IsInSmoke = true;
            return board.Pool.Play(BoardEffectKind.Smoke);
        });
        board.Shows<SmokeClears>(_ => board.Chara.IsInSmoke = false);

        board.Shows<RingLightsUp>(_ =>
        {
            board.Dialog.SetBackCover(true);
            return circle.LightUp();
        });
        board.Shows<CompanionComes>(async comes =>
        {
            var look = Director.I.Resource.GetWorldCompanion(comes.Look);
            await circle.Reveal(look);
            // The companion joins while the circle still covers the scene, and so already stands
            // there when it closes.
            board.Chara.Companions.Join(look);
            await circle.Close();
            board.Dialog.SetBackCover(false);
        });
    }
}
