/*
 * Hooks the shows for chests, wheel and reel onto the board. Begin darkens it and puts up the
 * text, and End clears both away around the closing of the dialog; wheel and reel do all this
 * within one show. Chests are spread over two: ChooseChest leaves its dialog and the dark cover
 * standing, and the ChestOpens or ChestBites that follows works on the chosen chest and sees to it
 * that LeaveChests clears up.
 */
using Q8206.Util;
using static Q8206.Util.TaskExtension;
using TextPosY = Q8206.World.Sugoroku.Util.TextDialogBase.TextDialogPosYType;

namespace Q8206.World.Sugoroku;

using Words = ScriptLocalization.Sugoroku;

/// <summary>How chests, the wheel and the reel are shown: before the darkened board, with a line of text below.</summary>
static class ChanceScenes
{
    public static void Register(BoardPresenter board)
    {
        var dialog = board.Dialog;

        board.Asks<ChooseChest, int>(async choice =>
        {
            Begin(board, Words.Square_Chest_Body_1, TextPosY.Type1);
            await dialog.ChoiceDialog_Pattern2.Init(choice.Chests);
            await CallbackAwait(dialog.ChoiceDialog_Pattern2.OpenDialog);
            await CallbackAwait(dialog.CloseTextDialogTilemap);
            // Only the text is closed by now. The chests stay, because OpenSelectedChest and
            // OpenMimic still need the chosen one.
            return dialog.ChoiceDialog_Pattern2.Selected;
        });
        board.Shows<ChestOpens>(async chest =>
        {
            // Without a find no chest is opened and nothing is announced; the chests just go.
            if (chest.Find is { } find)
            {
                await CallbackAwait(end => dialog.ChoiceDialog_Pattern2.OpenSelectedChest(Director.I.Resource.GetItem(find.Icon), end));
                board.UI.AddTreasure(find.Number);
                await EventScenes.Announce(board, find, onTap: LeaveChests);
            }
            else
            {
                LeaveChests();
            }
        });
        board.Shows<ChestBites>(async _ =>
        {
            await CallbackAwait(dialog.ChoiceDialog_Pattern2.OpenMimic);
            await CallbackAwait(end => dialog.OpenTextDialogTilemap(Words.Square_Chest_Body_Mimic, end, type: TextPosY.Type1));
            LeaveChests();
        });

        board.Shows<WheelTurns>(async wheel =>
        {
            Begin(board, Words.Square_Item_Body_1, TextPosY.Default_Tilemap);
            // What is won comes with the request, so the rules have settled it before the wheel is
            // shown.
            await CallbackAwait(end => dialog.ItemSquareDialog.OpenDialog(wheel.Items, wheel.Won, end));
            await End(board, dialog.CloseItemSquareDialog);
        });
        board.Shows<ReelRolls>(async reel =>
        {
            Begin(board, Words.Square_Happening_Body_1, TextPosY.Type4);
            await CallbackAwait(end => dialog.HappeningSquareDialog.OpenDialog(reel.Squares, reel.Won, end));
            await End(board, dialog.CloseHappeningSquareDialog);
        });

        void LeaveChests()
        {
            dialog.CloseChoiceDialog_Pattern2();
            dialog.SetBackCover(false);
        }
    }

    static void Begin(BoardPresenter board, string text, TextPosY place)
    {
        board.Dialog.SetBackCover(true);
        board.Dialog.OpenTextDialogTilemap(text, isClose: false, isAuto: true, delay: 0, type: place);
    }

    static async Task End(BoardPresenter board, Action<Action> close)
    {
        board.Dialog.CloseTextDialogTilemap();
        // The cover goes last, so that the board stays dark until the dialog has closed.
        await CallbackAwait(close);
        board.Dialog.SetBackCover(false);
    }
}
