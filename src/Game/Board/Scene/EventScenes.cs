/*
 * Answers the events that many squares share: sounds, messages, gains and losses, blows, effects
 * and the start of a fight. A handler that returns a task holds the board until it ends, while
 * whatever is forgotten runs alongside. EventBegins and EventEnds frame a square's event and pass
 * its music to board.Music. Announce is also called by the chests, which keep its dialog open for
 * a while.
 */
using Q8206.World.Sugoroku.UI;
using Q8206.World.Sugoroku.Unit;

namespace Q8206.World.Sugoroku;

using Words = ScriptLocalization.Common;

/// <summary>How the events of squares are heard and seen, as far as many of them share it.</summary>
static class EventScenes
{
    const float BattleFade = 0.6f, BossFade = 1.05f, DamageDelay = 0.8f, DeadlineDelay = 3;

    public static void Register(BoardPresenter board)
    {
        board.Shows<EventBegins>(begin =>
        {
            // A kind without a sound of its own begins silently.
            if (SquareEvents.Of(begin.Kind).Sound is { } heard)
                Director.I.Sound.PlaySe(heard);
            board.Music.Play(begin.Kind);
        });
        board.Shows<EventEnds>(_ =>
        {
            board.Music.Stop();
            board.Camera.LookAhead();
        });

        board.Shows<Heard>(heard => Director.I.Sound.PlaySe(heard.Sound));
        board.Shows<Message>(message => board.Dialog.OpenTextDialog(message.Title, message.Body, isAuto: message.IsAuto));
        board.Shows<Told>(told => board.Dialog.TellUnderTitle(told.Title, told.Body, told.IsKnown));
        board.Shows<Got>(got => Announce(board, got));

        board.Shows<GoldChanges>(change =>
        {
            // A loss is booked on the display at once, while a gain is counted up beside the
            // floating text.
            if (change.IsLoss)
                board.UI.AddGold(change.Value);
            else
                board.UI.RewardGoldAnimation(change.Value).Forget();
            // The sign is left to the chosen text: a change of -300 takes Status_MinusValue with
            // 300.
            return board.UI.TextAnimation.StartAnimation(isGold: true,
                string.Format(change.IsLoss ? Words.Status_MinusValue : Words.Status_PlusValue, Math.Abs(change.Value)),
                change.IsLoss ? Palette.Pink : Palette.Yellow);
        });
        board.Shows<HpChanges>(change =>
        {
            bool isLoss = change.Value < 0;
            // Without HasEffect only the number is shown. A change of 0 is no loss, so it would
            // heal and be written in mint.
            if (change.HasEffect && isLoss)
                Director.I.Sound.PlaySe(SeDefine.OccurNegativeEvents);
            else if (change.HasEffect)
                board.Pool.Play(BoardEffectKind.Heal).Forget();
            return board.UI.TextAnimation.StartAnimation(isGold: false, BuffBar.Write(change.Value, change.Unit),
                isLoss ? Palette.Red : Palette.Mint);
        });
        board.Shows<DriveChanges>(change =>
        {
            // Nothing is awaited here: the bar is set and the board goes on while the effect
            // plays.
            board.UI.SetTension(change.Value);
            if (change.HasEffect)
                board.Pool.Play(change.Value < 0 ? BoardEffectKind.TensionDown : BoardEffectKind.TensionUp).Forget();
        });
        board.Shows<TeamIsStruck>(strike =>
        {
            // GodOfDeath brings a figure of his own and a delay of 3 for the shaking, other
            // strikes one of 0.8. The step ends with the shaking, not with the figure.
            bool isFatal = strike.By is SquareKind.GodOfDeath;
            if (isFatal)
                MeetDeadline(board).Forget();
            else
                board.Pool.Play(BoardEffectKind.Damage).Forget();
            return board.Camera.ShakeCamera_Damage(strike.By, isFatal ? DeadlineDelay : DamageDelay);
        });
        // The place is handed over as a function, because the team moves on after this is
        // registered.
        var use = board.UI.Add(new ItemUseAnimation(() => board.Map.ToCanvas(board.Chara.Position)));
        board.Shows<ItemIsUsed>(item => use.StartAnimation(Director.I.Resource.GetItem(item.Icon)));
        board.Shows<Effect>(effect =>
        {
            board.Pool.Play(effect.Kind).Forget();
            // With 0 seconds the board goes on at once and the effect plays by itself.
            return effect.Seconds == 0 ? Task.CompletedTask : board.PauseScaled(effect.Seconds);
        });
        board.Shows<EventDieRolls>(roll => board.Die.Roll(DiceKind.Normal, roll.Number, from: null));

        board.Shows<BattleBegins>(async battle =>
        {
            // Middle and Boss silence the tune and fade for 1.05, the others for 0.6. The sound is
            // divided differently: every group but Normal gets the stronger one.
            bool isBoss = battle.Group is EnemyGroup.Middle or EnemyGroup.Boss;
            Director.I.Sound.PlaySe(battle.Group is EnemyGroup.Normal ? SeDefine.ContactWithEnemy : SeDefine.ContactWithStrongEnemy);
            if (isBoss)
                board.Music.Rest();
            Time.IsPaused = true; // until the fight's scene
            // The texture has to be set before the fade that draws with it.
            Director.I.Fade.SetEffectFadeImage(await FadeTexture.GetRandomTexture());
            // The wait is given up when the board is gone, so that nothing hangs on a scene that
            // has been left.
            await Director.I.Fade.EffectFadeOut(isBoss ? BossFade : BattleFade).WaitAsync(board.Gone);
        });
    }

    /// <summary>
    /// Runs beside the camera's shaking. The slash starts only after Strike has ended, and the
    /// figure leaves while it is still to be seen.
    /// </summary>
    static async Task MeetDeadline(BoardPresenter board)
    {
        var deadline = board.Chara.Add(new Deadline());
        await deadline.Strike(CameraManager.BeforeGodOfDeathAttackDelay);
        board.Pool.Play(BoardEffectKind.GodOfDeathSlashing).Forget();
        await deadline.Leave();
    }

    /// <summary>Shows what the team has got, with the picture that the tables give it.</summary>
    /// <inheritdoc cref="UI.DialogManager.OpenGetDialog"/>
    public static Task Announce(BoardPresenter board, Got got, bool isClose = true)
    {
        var resource = Director.I.Resource;
        // The same icon key is looked up in a different table for each kind. Whatever is neither
        // Buff nor NPC counts as an item.
        var icon = got.Kind switch
        {
            ItemGetKind.Buff => resource.GetBuff(got.Icon),
            ItemGetKind.NPC => resource.GetIconWorldCompanion(got.Icon),
            _ => resource.GetItem(got.Icon),
        };
        return board.Dialog.OpenGetDialog(got, icon, isClose);
    }
}
