/*
 * Lets the player begin his turn with a die, an item or a reshuffle, and asks for the number when
 * an item lets him choose one. In ChooseTurn the three ways wait side by side and share one
 * answer, and the first to give it ends the waiting. Closing an item or the reshuffle dialog
 * without using it gives no answer, so the turn stays open. The status and treasure windows open
 * beside this and never answer.
 */
using Q8206.World.Sugoroku.UI;
using Q8206.World.Sugoroku.Util;
using Q8206.World.UI;

namespace Q8206.World.Sugoroku;

using Words = ScriptLocalization.Sugoroku;

/// <summary>How the player's turn begins: he takes a die, or uses something first.</summary>
static class ItemScenes
{
    public static void Register(BoardPresenter board)
    {
        var tools = board.UI.Tools;
        var use = board.Dialog.Enter(new ItemUseDialog());
        var number = board.Dialog.Enter(new NumberSelectDialog());
        // Turning the number marks the squares on the board while the dialog is still open.
        number.Turned += board.UI.Guides.OpenSquareNumGuide_Specified;
        OpenInTurn(tools.BtnStatus, new StatusWindow(board.Data), board.UI.Hand.Unmark);
        OpenInTurn(board.UI.BtnTreasureInventory, new TreasureInventoryWindow(board.Data), board.UI.Buffs.CloseDetails);

        board.Asks<ChooseTurn, TurnChoice>(async turn =>
        {
            board.Camera.LookAhead();
            tools.Raise(true);
            // A hand such as 3, 3, 3 leaves no real choice, so the reshuffle is pointed out.
            if (turn.Hand.Distinct().Count() == 1)
                tools.PointAtReshuffle();
            var choice = await board.Await<TurnChoice>((answer, broken) =>
            {
                // The hand waits from the start, while items and reshuffle wait for a tap.
                // Failures go to broken, or the turn would wait forever for an answer that cannot
                // come.
                TakeDie(turn, answer).Forget(broken);
                tools.OnTap = item => OpenItem(item, answer).Forget(broken);
                tools.BtnDiceShuffle.SetClick(() => AskForReshuffle(turn, answer).Forget(broken));
            });
            // The taps are unhooked once the answer is there, as they would still speak to this
            // finished turn.
            tools.OnTap = null;
            tools.BtnDiceShuffle.SetClick(null);
            tools.Raise(false);
            // Taking a die ends the hand's own waiting. After an item or a reshuffle it is still
            // waiting and has to be sent off.
            if (choice is not TurnChoice.Die)
                board.UI.Hand.Leave();
            board.ResetCamera();
            return choice;
        });

        board.Asks<ChooseNumber, int?>(async _ =>
        {
            board.Dialog.SetBackCover(true);
            number.OpenDialog();
            bool isTaken = await board.Dialog.OpenConfirmDialog<bool>(Words.Item_Use_Title, Words.Item_Use_DiceRafting_Choice,
                [new(Words.ButtonCommon_Cancel, false), new(Words.ButtonCommon_OK, true)],
                isClose: false, needBackCover: false, type: ConfirmDialog.ConfirmDialogPosYType.Type1);
            // Read before the dialogs close. isClose: false above keeps the question open, so that
            // both can go together.
            int chosen = number.SelectedNum;
            await Task.WhenAll(number.Close(), board.Dialog.CloseConfirmDialog());
            board.Dialog.SetBackCover(false);
            // A taken number leaves its squares marked, while a cancelled one clears them.
            if (isTaken)
                return chosen;
            board.UI.Guides.CloseSquareNumGuide_All();
            return null;
        });
        board.Shows<WayIsMarked>(way => board.UI.Guides.OpenSquareNumGuide_Specified(way.Squares));

        // Windows that only show something. They open only while the player can choose what to do.
        void OpenInTurn(ButtonBase button, SugorokuDialogBase window, Action before)
        {
            board.Dialog.Enter(window);
            button.SetClick(() =>
            {
                // Tested at each tap, not when the button is hooked up, since the phase changes
                // during the trip.
                if (board.Data.Phase is not PhaseStatus.Action)
                    return;
                before();
                window.OpenDialog();
            });
        }

        // turn.GoesOn only tells the hand which way to face; the number it returns becomes the
        // answer.
        async Task TakeDie(ChooseTurn turn, Action<TurnChoice> answer) =>
            answer(new TurnChoice.Die(await board.UI.Hand.Choose(turn.Hand, isRight: turn.GoesOn)));

        async Task OpenItem(MasterItemData item, Action<TurnChoice> answer)
        {
            board.Dialog.SetBackCover(true);
            bool isUsed = await use.Ask(item, board.Data.ItemSave[item.Id].Quantity, board.Data.IsUseableItem(item));
            board.Dialog.SetBackCover(false);
            // Saying no just lifts the cover, and the turn goes on waiting.
            if (isUsed)
                answer(new TurnChoice.Item(item));
        }

        async Task AskForReshuffle(ChooseTurn turn, Action<TurnChoice> answer)
        {
            bool isSkip = Director.I.Common.IsSkipVideo;
            // The dice are covered while the question stands, and uncovered before it closes.
            board.UI.Hand.Cover(true);
            bool isTaken = await board.Dialog.OpenConfirmDialog<bool>(Words.DiceShuffleFunc_Title,
                string.Format(Words.DiceShuffleFunc_Body, turn.Reshuffles, Define.MaxDiceShuffleFuncCount),
                [
                    new(Words.ButtonCommon_Cancel, false),
                    turn.IsReshuffleFree && !isSkip ? new(Words.ButtonCommon_FirstTimeFree, true)
                        : new(Words.ButtonCommon_DiceRetry, true, Film: AdVideo.DiceShuffle),
                ], isClose: false, type: ConfirmDialog.ConfirmDialogPosYType.Type1);
            board.UI.Hand.Cover(false);
            await board.Dialog.CloseConfirmDialog();
            if (isTaken)
                answer(new TurnChoice.Reshuffle());
        }
    }
}
