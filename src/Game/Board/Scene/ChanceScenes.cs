/*
 * Hooks up on the board how chests, the wheel and the reel are played. Register enters their three
 * dialogs once, and the handlers reuse them. A chest takes two steps: ChooseChest darkens the
 * board and hands back the selection but leaves the chests standing, then ChestOpens or ChestBites
 * plays the outcome and closes them. The wheel and the reel run whole in one handler, between
 * Begin and End.
 */
using Q8206.World.Sugoroku.UI;
using Q8206.World.Sugoroku.Util;
using TextPosY = Q8206.World.Sugoroku.Util.TextDialogBase.TextDialogPosYType;

namespace Q8206.World.Sugoroku;

using Words = ScriptLocalization.Sugoroku;

/// <summary>How chests, the wheel and the reel are shown: before the darkened board, with a line of text below.</summary>
static class ChanceScenes
{
    public static void Register(BoardPresenter board)
    {
        var dialog = board.Dialog;
        var chests = dialog.Enter(new ChoiceDialog_Pattern2());
        var wheel = dialog.Enter(new ItemSquareDialog());
        var reel = dialog.Enter(new HappeningSquareDialog());

        board.Asks<ChooseChest, int>(async choice =>
        {
            Begin(board, Words.Square_Chest_Body_1, TextPosY.Type1);
            await chests.Init(choice.Chests);
            await chests.Choose();
            await dialog.CloseTextDialogTilemap();
            return chests.Selected;
        });
        board.Shows<ChestOpens>(async chest =>
        {
            // An empty chest has no Find, and then the chests are just put away without an
            // announcement.
            if (chest.Find is { } find)
            {
                await chests.OpenSelectedChest(Director.I.Resource.GetItem(find.Icon));
                board.UI.AddTreasure(find.Number);
                // Kept open, so that the chests can be closed behind the prize before its own
                // dialog goes.
                await EventScenes.Announce(board, find, isClose: false);
                chests.CloseDialog();
                await dialog.CloseGetDialog();
            }
            else
            {
                LeaveChests();
            }
        });
        board.Shows<ChestBites>(async _ =>
        {
            await chests.OpenMimic();
            await dialog.OpenTextDialogTilemap(Words.Square_Chest_Body_Mimic, type: TextPosY.Type1);
            LeaveChests();
        });

        board.Shows<WheelTurns>(async turn =>
        {
            Begin(board, Words.Square_Item_Body_1, TextPosY.Default_Tilemap);
            await wheel.Turn(turn.Items, turn.Won);
            await End(board, wheel);
        });
        board.Shows<ReelRolls>(async roll =>
        {
            Begin(board, Words.Square_Happening_Body_1, TextPosY.Type4);
            await reel.Roll(roll.Squares, roll.Won);
            await End(board, reel);
        });

        void LeaveChests()
        {
            chests.CloseDialog();
            dialog.SetBackCover(false);
        }
    }

    static void Begin(BoardPresenter board, string text, TextPosY place)
    {
        board.Dialog.SetBackCover(true);
        // Not awaited: the game starts while the line is being written. The line stays up until
        // End or ChooseChest closes it.
        board.Dialog.OpenTextDialogTilemap(text, isClose: false, isAuto: true, delay: 0, type: place).Forget();
    }

    static async Task End(BoardPresenter board, SugorokuDialogBase game)
    {
        // Text and game close at the same time, but the cover is lifted only once the game is
        // gone.
        board.Dialog.CloseTextDialogTilemap().Forget();
        await game.Close();
        board.Dialog.SetBackCover(false);
    }
}
