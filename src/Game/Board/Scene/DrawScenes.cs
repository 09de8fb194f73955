using Q8206.World.Sugoroku.UI;

namespace Q8206.World.Sugoroku;

/// <summary>How the prize draw is played, in front of the darkened picture of the place.</summary>
static class DrawScenes
{
    public static void Register(BoardPresenter board)
    {
        var slots = board.Dialog.Enter(new CasinoSlotDialog());
        board.Shows<ReelsRun>(reels =>
        {
            board.Dialog.TilemapDialog.SwitchImageColor(true);
            return slots.Play(reels.Prize);
        });
        board.Shows<ReelsRest>(_ =>
        {
            board.Dialog.TilemapDialog.SwitchImageColor(false);
            return slots.Close();
        });
    }
}
