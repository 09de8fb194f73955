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
            board.Talk.IsAmongTalkers = true;
            board.Music.GoOn();
            return CallbackAwait(end => Director.I.Fade.FadeIn(end, MeetingFade));
        });
        board.Shows<MeetingEnds>(async _ =>
        {
            await CallbackAwait(end => Director.I.Fade.FadeOut(end, LeaveFade));
            meadow?.Destroy();
            meadow = null;
            board.Talk.IsAmongTalkers = false;
        });
        board.Shows<DiceLieReady>(dice => CallbackAwait(end => board.UI.Hand.Present(dice.Hand, end, isRight: dice.GoesOn)));
        var light = new Spotlight { Free = board.UI.MenuButton };
        if (board.Data.IsTutorial())
            board.Insert(light, board.UI.Order + 1);
        board.Asks<TakeDie, int>(die => CallbackAwait<int>(chosen =>
        {
            board.UI.Hand.Choose(die.Hand, place =>
            {
                light.Release();
                chosen(place);
            }, die.Place);
            light.PointAt(board.UI.Hand.Buttons[die.Place], Direction4.Down);
        }));
        board.Shows<LessonTalk>(async talk =>
        {
            if (board.UI.Menu.IsActive)
                board.UI.Menu.CloseDialog();
            // What is spoken of must not lie under the box.
            board.Talk.Spare(board.UI.Hand.IsPresented ? board.UI.Hand.Buttons[0] : null);
            await board.Talk.Talk(SpokenLine.Of(board.Data.Tables.TutorialScenarioMaster, talk.Lesson, talk.Number), line =>
            {
                if ((talk.Lesson, talk.Number, line) is (TutorialState.Phase3, 1, 2))
                    board.Talk.PointAt(board.UI.Drive, Direction4.Up);
            });
            await board.Talk.Close();
        });
    }
}
