/*
 * Ties requests from the rules to sounds, dialogs, effects and fades. A handler that returns a
 * task from CallbackAwait ends only when its callback comes, while a plain one starts its show and
 * is done. EventBegins and EventEnds keep no state between them: both ask SquareEvents.GetMusic,
 * so they must be given the same kind of square for the music to be put back.
 */
using Q8206.Definition;
using Q8206.Util;
using Q8206.World.Sugoroku.Util;
using static Q8206.Util.TaskExtension;

namespace Q8206.World.Sugoroku;

/// <summary>How the events of squares are heard and seen, as far as many of them share it.</summary>
static class EventScenes
{
    const float MusicFade = 0.5f, BattleFade = 0.6f, BossFade = 1.05f;

    public static void Register(BoardPresenter board)
    {
        board.Shows<EventBegins>(begin =>
        {
            if (SquareEvents.GetArrivalSound(begin.Kind) is { } heard)
                Director.I.Sound.PlaySe(heard);
            // Heal, for example, has no music and leaves the main music running; Shop has Event01,
            // which replaces it within half a second.
            if (SquareEvents.GetMusic(begin.Kind) is not { } tune)
                return;
            Director.I.Sound.FadeOutMainBgm(fadeTime: MusicFade);
            Director.I.Sound.FadeInSubBgm(tune, MusicFade);
        });
        board.Shows<EventEnds>(end =>
        {
            if (SquareEvents.GetMusic(end.Kind) is null)
                return;
            Director.I.Sound.FadeOutSubBgm(fadeTime: MusicFade);
            Director.I.Sound.FadeInMainBgm(board.Data.FieldBgm, MusicFade);
        });

        board.Shows<Message>(message => CallbackAwait(end => board.Dialog.OpenTextDialog(message.Title, message.Body, end)));
        board.Asks<RollAgain, bool>(roll => CallbackAwait<bool>(answer => board.Dialog.OpenConfirmDialog(roll.Title, roll.Body,
        [
            new Answer(ScriptLocalization.Sugoroku.ButtonCommon_OK, () => board.Dialog.CloseConfirmDialog(() => answer(false))),
        ])));

        board.Shows<GoldChanges>(change => board.UI.AddGold(change.Value));
        // A change of -3 plays Damage and one of 3 plays Heal; without effect nothing is shown and
        // the task is already complete.
        board.Shows<HpChanges>(change => change.HasEffect
            ? CallbackAwait(end => board.Pool.Play(change.Value < 0 ? TemplateKind.Damage : TemplateKind.Heal, end))
            : Task.CompletedTask);
        board.Shows<DriveChanges>(change =>
        {
            board.UI.SetTension(change.Value);
            board.Pool.Play(change.Value < 0 ? TemplateKind.TensionDown : TemplateKind.TensionUp);
        });
        board.Shows<Effect>(effect => board.Pool.Play(effect.Kind));
        // Unlike BoardPresenter.Roll, this asks for no delay before the turning and opens no guide
        // for the number.
        board.Shows<EventDieRolls>(roll =>
            CallbackAwait(end => board.Die.Roll(DiceKind.Normal, roll.Number, needBeforeRotatingDelay: false, end)));

        board.Shows<BattleBegins>(async battle =>
        {
            // True for Middle and for Boss, which silence the music and fade for longer. The sound
            // below splits differently: only Normal gets the lighter one.
            bool isBoss = battle.Group is EnemyGroup.Middle or EnemyGroup.Boss;
            Director.I.Sound.PlaySe(battle.Group is EnemyGroup.Normal ? SeDefine.ContactWithEnemy : SeDefine.ContactWithStrongEnemy);
            if (isBoss)
                Director.I.Sound.FadeOutMainBgm(fadeTime: MusicFade);
            Director.I.Fade.SetEffectFadeImage(board.Wipes.GetRandomTexture());
            await CallbackAwait(end => Director.I.Fade.EffectFadeOut(end, isBoss ? BossFade : BattleFade));
        });
    }
}
