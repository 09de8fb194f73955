/*
 * Stages a gate from the keeper's rising to the gate's opening: he talks, the player chooses
 * between duel and toll, and a duel shows its score while BetOnDie asks for bets. Gates are looked
 * up on the map by position for each step, and a missing one is passed over. The guides hidden
 * when the keeper rises stay hidden until GateOpens.
 */
using Q8206.World.Sugoroku.UI;
using Q8206.World.Sugoroku.Unit;

namespace Q8206.World.Sugoroku;

using Words = ScriptLocalization.Sugoroku;

/// <summary>How a gate is shown, with its keeper and his duel.</summary>
static class GateScenes
{
    public static void Register(BoardPresenter board)
    {
        var dialog = board.Dialog;
        var score = dialog.Enter(new CheckpointEventDialog());
        var bet = dialog.Enter(new HighAndLowDialog());

        board.Shows<KeeperRises>(keeper =>
        {
            // His going down does not bring the guides back, so a scene that ends without
            // GateOpens leaves them hidden.
            if (keeper.IsUp)
                board.UI.Guides.IsHidden = true; // they would hang before him
            board.Map.GetCheckPoint(keeper.Gate)?.Rise(keeper.IsUp);
        });
        board.Shows<GateIsNear>(view =>
        {
            // The camera aims at the middle: a gate at x = 4 and a team at x = 0 give x = 2.
            // Without a gate it returns to its usual view.
            if (view.Gate is { } gate)
                board.Camera.ZoomCamera(true, (CharacterManager.PlaceOf(gate) + board.Chara.Position) / 2); // both are to be seen
            else
                board.Camera.RefreshCamera();
        });
        board.Shows<KeeperSays>(async says =>
        {
            var gate = board.Map.GetCheckPoint(says.Gate);
            // The keeper moves his mouth only while the pages run, and is still before the box
            // closes.
            gate?.SwitchTalkAnimation(true);
            await dialog.TextEventConversationsTilemap(says.Pages);
            gate?.SwitchTalkAnimation(false);
            await dialog.CloseTextDialogTilemap();
        });
        board.Shows<GateOpens>(gate =>
        {
            board.Map.GetCheckPoint(gate.Gate)?.OpenGateAnimation();
            board.UI.Guides.IsHidden = false;
        });

        // The answer is nullable because Cancel chooses neither the duel nor the toll.
        board.Asks<ChooseAtGate, CheckPointEventKind?>(choice => dialog.OpenConfirmDialog<CheckPointEventKind?>(
            Words.ConfirmDialog_Title_1, Words.Square_CheckPoint_Body_Notice_1,
            [
                new(Words.Square_CheckPoint_Choice_1, CheckPointEventKind.HighAndLow, Words.Square_CheckPoint_Description_1),
                new(Words.Square_CheckPoint_Choice_2, CheckPointEventKind.PayGold,
                    choice.Purse < choice.Toll ? string.Format(ScreenWord.Board.AllYouHave, choice.Purse)
                        : string.Format(Words.Square_CheckPoint_Description_2, choice.Toll), IsPlain: true, IsCostly: true),
            ], needBackCover: false, closeText: Words.ButtonCommon_Cancel));

        board.Shows<DuelStands>(duel =>
        {
            // The score is filled in before the dialog opens, so that no old numbers are seen.
            score.Show(duel);
            return score.Open();
        });
        board.Shows<DuelRests>(_ => score.Close());
        board.Asks<BetOnDie, bool>(_ => bet.SetChoicesButton());
    }
}
