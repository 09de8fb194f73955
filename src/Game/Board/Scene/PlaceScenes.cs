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
            await board.Await(end => dialog.TilemapDialog.Enter(place.Guests, end));
        });
        board.Shows<HostSays>(async says =>
        {
            await board.Await(end => dialog.TextEventConversationsTilemap(says.Pages, end, says.Remark));
            await board.Await(dialog.CloseTextDialogTilemap);
        });
        board.Shows<PlaceCloses>(_ => Leave());

        board.Asks<ChooseGood, int?>(async choice =>
        {
            bool buys = await board.Await<bool>(answer =>
            {
                goods.Init(choice.Goods, choice.IsReduced, () => answer(true), () => answer(false));
                goods.OpenDialog();
            });
            int chosen = goods.Selected;
            await goods.Close();
            return buys ? chosen : null;
        });
        board.Asks<LeaveShop, bool>(leave => Confirm(board, leave.Title, Words.Square_Shop_Body_ExitConfirm));
        board.Asks<TakeNap, bool>(nap =>
            Confirm(board, Words.ConfirmDialog_Title_1, string.Format(Words.Square_Inn_Body_Notice_1, nap.Price.ToString("N0")),
                against: nap.IsUseless ? ScreenWord.Board.NobodyIsTired : ""));
        board.Shows<TeamSleeps>(async _ =>
        {
            board.Music.Hush();
            dialog.OpenTextDialogTilemap(Words.Square_Inn_Body_Notice_2, isClose: false, isAuto: true, delay: 0);
            Director.I.Sound.PlaySe(SeDefine.HealInn);
            await board.Await(end => Director.I.Fade.FadeOut(end, Define.InnFadeOutTime));
            await board.Await(dialog.CloseTextDialogTilemap);
            await Leave();
            board.Music.GoOn();
            await board.Await(end => Director.I.Fade.FadeIn(end, Define.InnFadeInTime));
        });

        Task Leave()
        {
            board.UI.Hand.Raise(false);
            stamps?.Destroy();
            stamps = null;
            return board.Await(dialog.CloseTilemapDialog);
        }
    }

    /// <param name="against">What speaks against saying yes.</param>
    static async Task<bool> Confirm(BoardPresenter board, string title, string question, string against = "")
    {
        bool yes = await board.Await<bool>(answer => board.Dialog.OpenConfirmDialog(title, question,
            [
                new Answer(Words.ButtonCommon_No, () => answer(false)),
                new Answer(Words.ButtonCommon_Yes, () => answer(true), against, IsPlain: against != "", IsCostly: true),
            ],
            type: ConfirmDialog.ConfirmDialogPosYType.Type1));
        await board.Await(board.Dialog.CloseConfirmDialog);
        return yes;
    }
}
