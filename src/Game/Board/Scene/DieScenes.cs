
/*
 * Asks in a confirm dialog whether to roll again, and true means yes. If a video is needed the
 * retry carries it, otherwise "dice"; a best roll advises keeping it and makes the retry plain.
 */
namespace Q8206.World.Sugoroku;

using Words = ScriptLocalization.Sugoroku;

/// <summary>How the die that decides something is asked for once more.</summary>
static class DieScenes
{
    public static void Register(BoardPresenter board) =>
        board.Asks<RollAgain, bool>(roll => board.Dialog.OpenConfirmDialog<bool>(roll.Title, roll.Body,
        [
            new(Words.ButtonCommon_OK, false, IsAdvised: roll.IsBest),
            new(Words.ButtonCommon_DiceRetry, true, roll.Again, roll.NeedsVideo ? AdVideo.ReLottery : null, roll.NeedsVideo ? null : "dice",
                IsPlain: roll.IsBest),
        ]));
}
