
namespace Q8206.World.Sugoroku;

using Words = ScriptLocalization.Sugoroku;

/// <summary>How the die that decides something is asked for once more.</summary>
static class DieScenes
{
    public static void Register(BoardPresenter board) =>
        board.Asks<RollAgain, bool>(roll => board.Await<bool>(answer =>
        {
            bool needsFilm = roll.NeedsVideo && !Director.I.Common.IsSkipVideo;
            void Close(bool again) => board.Dialog.CloseConfirmDialog(() => answer(again));
            board.Dialog.OpenConfirmDialog(roll.Title, roll.Body,
            [
                new(Words.ButtonCommon_OK, () => Close(false), IsAdvised: roll.IsBest),
                new(Words.ButtonCommon_DiceRetry, () => Retry().Forget(), roll.Again,
                    Image: needsFilm ? "video" : roll.NeedsVideo ? "skip-ticket" : "dice", IsPlain: roll.IsBest),
            ]);

            // Without the whole film the question stays open.
            async Task Retry()
            {
                if (!roll.NeedsVideo || await Director.I.Ad.PlayVideo(AdVideo.ReLottery))
                    Close(true);
            }
        }));
}
