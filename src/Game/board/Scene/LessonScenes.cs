/*
 * Shows the meeting in the meadow, the dice in the hand and the talks of the lessons. Meeting and
 * MeetingEnds share the captured meadow, which is null while none stands on the board: a repeated
 * Meeting then ends at once, and a new one can follow after MeetingEnds.
 */
using Q8206.Definition;
using Q8206.Util;
using static Q8206.Util.TaskExtension;

namespace Q8206.World.Sugoroku;

/// <summary>How the lessons of the first trip are shown.</summary>
static class LessonScenes
{
    const float MeetingFade = 1.5f, LeaveFade = 0.5f;

    public static void Register(BoardPresenter board)
    {
        Meadow? meadow = null;
        board.Shows<Meeting>(_ =>
        {
            if (meadow is not null)
                return Task.CompletedTask;
            meadow = new();
            board.Insert(meadow, board.Talk.Order);
            Director.I.Sound.PlayMainBgm(board.Data.FieldBgm);
            return CallbackAwait(end => Director.I.Fade.FadeIn(end, MeetingFade));
        });
        board.Shows<MeetingEnds>(async _ =>
        {
            // The fade comes first, so that the player does not see the meadow being taken away.
            await CallbackAwait(end => Director.I.Fade.FadeOut(end, LeaveFade));
            meadow?.Destroy();
            meadow = null;
        });
        board.Shows<DiceLieReady>(dice => CallbackAwait(end => board.UI.Hand.Present(dice.Hand, end)));
        board.Asks<TakeDie, int>(die => CallbackAwait<int>(chosen => board.UI.Hand.Choose(die.Hand, chosen, die.Place)));
        board.Shows<LessonTalk>(async talk =>
        {
            // Takes the rows of this lesson and number, of which only the first conversation is
            // spoken; the table must hold at least one.
            var lines = SpokenLine.Conversations(LocalizeSheet.Tutorial,
                board.Data.Tables.TutorialScenarioMaster.Where(line => line.Group == talk.Lesson && line.GroupSubId == talk.Number));
            GuideArrow? arrow = null;
            // What is spoken of must not lie under the box.
            board.Talk.IsAbove = board.UI.Hand.IsPresented;
            await board.Talk.Talk(lines[0], line =>
            {
                if ((talk.Lesson, talk.Number, line) is (TutorialState.Phase3, 1, 2))
                    arrow = board.Add(new GuideArrow(board.UI.Drive, Direction4.Up));
                else if (line == 5)
                    arrow?.Destroy();
            });
            await board.Talk.Close();
        });
    }
}
