/*
 * Opens a place beside the road, lets its host speak and the player buy, and closes it again.
 * PlaceOpens raises the hand and shows the picture, and every way out runs through Leave, which
 * puts the hand back. At an inn the team's stamps are added too, kept in a variable that
 * PlaceOpens fills and Leave empties. TeamSleeps leaves by itself, under a dark screen.
 */
using Q8206.World.Sugoroku.UI;
using Q8206.World.Sugoroku.Util;

namespace Q8206.World.Sugoroku;

using Words = ScriptLocalization.Sugoroku;

/// <summary>How places are shown that lie beside the road, and what one buys there.</summary>
static class PlaceScenes
{
    public static void Register(BoardPresenter board)
    {
        var dialog = board.Dialog;
        var goods = dialog.Enter(new ChoiceDialog_Pattern1());
        TeamStamps? stamps = null;
        board.Shows<PlaceOpens>(async place =>
        {
            board.UI.Hand.Raise(true);
            await dialog.OpenTilemapDialog(place.Kind);
            // Whoever thinks about a nap wants to see who needs it.
            if (place.Kind is SquareKind.Inn)
                stamps = dialog.TilemapDialog.Add(new TeamStamps(board.Data));
            await dialog.TilemapDialog.Enter(place.Guests);
        });
        board.Shows<HostSays>(async says =>
        {
            await dialog.TextEventConversationsTilemap(says.Pages, says.Remark);
            await dialog.CloseTextDialogTilemap();
        });
        board.Shows<PlaceCloses>(_ => Leave());

        board.Asks<ChooseGood, int?>(choice => goods.Ask(choice.Goods, choice.IsReduced));
        board.Asks<LeaveShop, bool>(leave => Confirm(board, leave.Title, Words.Square_Shop_Body_ExitConfirm));
        // For a useless nap the remark NobodyIsTired stands at the yes button and makes it plain,
        // but the nap can still be bought.
        board.Asks<TakeNap, bool>(nap =>
            Confirm(board, Words.ConfirmDialog_Title_1, string.Format(Words.Square_Inn_Body_Notice_1, nap.Price.ToString("N0")),
                against: nap.IsUseless ? ScreenWord.Board.NobodyIsTired : ""));
        board.Shows<TeamSleeps>(async _ =>
        {
            // Hush also forgets that the place had music, so a later Stop does nothing and GoOn
            // below has to bring the tune back.
            board.Music.Hush();
            dialog.OpenTextDialogTilemap(Words.Square_Inn_Body_Notice_2, isClose: false, isAuto: true, delay: 0).Forget();
            Director.I.Sound.PlaySe(SeDefine.HealInn);
            await Director.I.Fade.FadeOut(Define.InnFadeOutTime).WaitAsync(board.Gone);
            await dialog.CloseTextDialogTilemap();
            // The place is taken down while the screen is dark, so that the board is what appears
            // when it brightens.
            await Leave();
            board.Music.GoOn();
            await Director.I.Fade.FadeIn(Define.InnFadeInTime).WaitAsync(board.Gone);
        });

        Task Leave()
        {
            board.UI.Hand.Raise(false);
            // Only an inn has stamps. Forgetting them keeps a second Leave from destroying them
            // twice.
            stamps?.Destroy();
            stamps = null;
            return dialog.CloseTilemapDialog();
        }
    }

    /// <param name="against">What speaks against saying yes.</param>
    static Task<bool> Confirm(BoardPresenter board, string title, string question, string against = "") =>
        board.Dialog.OpenConfirmDialog<bool>(title, question,
            [new(Words.ButtonCommon_No, false), new(Words.ButtonCommon_Yes, true, against, IsPlain: against != "", IsCostly: true)],
            type: ConfirmDialog.ConfirmDialogPosYType.Type1);
}
