/*
 * Stages the first trip's lessons: a meeting on a meadow, the callers on the board, the help that
 * comes, and dice taken under guidance. The meadow passes from Meeting to MeetingEnds, and the
 * callers are kept in board.Chara until TakeDie lets them vanish. LessonTalk arranges camera, box
 * and leader's display around what is already on the screen, so its look depends on whether the
 * dice are presented.
 */
using Q8206.World.Sugoroku.UI;
using Q8206.World.Sugoroku.Unit;

namespace Q8206.World.Sugoroku;

/// <summary>How the lessons of the first trip are shown.</summary>
static class LessonScenes
{
    const float MeetingFade = 3, LeaveFade = 0.5f, BoardPause = 0.3f, BoardFade = 0.5f;
    const float ViewTime = 0.6f, ArrivalPause = 0.5f;

    public static void Register(BoardPresenter board)
    {
        Meadow? meadow = null;
        board.Shows<Meeting>(_ =>
        {
            board.Insert(meadow = new(), board.Talk.Order);
            board.Talk.IsAmongTalkers = true;
            board.Music.GoOn();
            return TripScenes.Uncover(board, MeetingFade);
        });
        board.Shows<MeetingEnds>(async _ =>
        {
            await Director.I.Fade.FadeOut(LeaveFade).WaitAsync(board.Gone);
            // Removed only behind the faded screen. If no meeting was shown there is nothing to
            // remove.
            meadow?.Destroy();
        });
        board.Shows<CallersWait>(async _ =>
        {
            TripScenes.PlaceTeam(board);
            board.Chara.SetCharacterWidthImmediately(true);
            board.UI.SwitchDisplay_CharaInfoMini(false);
            // The same callers go to the map and to board.Chara, where TakeDie finds them later.
            var callers = board.Chara.TutorialUnits = board.Map.Add(new TutorialUnits(board.Map.Unit) { Position = board.Chara.Position });
            await callers.Dress(Director.I.Resource.GetWorldPerson(Define.SugorokuSkeletonName_Kakaricho));
            board.Camera.LookAside(board.Chara.Position + Define.TutorialInitialOffset);
            board.Talk.IsAmongTalkers = true;
            board.Music.GoOn();
            await board.PauseScaled(BoardPause);
            // The curtain rises last, when the team is placed, the callers are dressed and the
            // camera stands.
            await TripScenes.Uncover(board, BoardFade);
        });
        board.Shows<HelpComes>(async _ =>
        {
            // Goes back from the callers' offset to the team before the arrival is shown there.
            await board.Camera.MoveCamera(board.Chara.Position, ViewTime).End;
            board.UI.SwitchDisplay_CharaInfoMini(true);
            await board.Show(new WarpEnds());
            await board.PauseScaled(ArrivalPause);
        });
        board.Shows<DiceLieReady>(dice =>
        {
            // Where they lead is spoken of, too.
            board.Camera.LookAhead(dice.Place is { } place ? DiceManager.GetDiceNum(dice.Hand[place]) : RoadAhead.HighestNumber);
            return board.UI.Hand.Present(dice.Hand, isRight: dice.GoesOn);
        });
        var light = new Spotlight { Free = board.UI.MenuButton };
        // The spotlight belongs to the tutorial only, and lies one layer above the UI so that it
        // can cover it.
        if (board.Data.IsTutorial())
            board.Insert(light, board.UI.Order + 1);
        board.Asks<TakeDie, int>(async die =>
        {
            // Before anything points at the die, or nobody would look.
            await (board.Chara.TutorialUnits?.Vanish() ?? Task.CompletedTask);
            board.Talk.IsAmongTalkers = false;
            // Started but not yet awaited: the light must point at the button while the player is
            // choosing, and be released once he has.
            var choice = board.UI.Hand.Choose(die.Hand, die.Place);
            var button = board.UI.Hand.Buttons[die.Place];
            light.PointAt(button.Whole, Direction4.Down, usable: button);
            int taken = await choice;
            light.Release();
            return taken;
        });
        board.Shows<LessonTalk>(async talk =>
        {
            // An open menu would stand in the way of the talk.
            if (board.UI.Menu.IsActive)
                board.UI.Menu.CloseDialog();
            // With dice on show the camera stays where DiceLieReady has turned it.
            if (!board.UI.Hand.IsPresented)
                board.Camera.LookAtTeam();
            // What is spoken of must not lie under the box.
            board.Talk.Spare(board.UI.Hand.IsPresented ? board.UI.Hand.Buttons[0] : null);
            if (board.Talk.IsAbove)
                board.UI.SwitchDisplay_CharaInfoMini(false); // or a strip of the leader's stamp looks out behind the box
            await board.Talk.Talk(SpokenLine.Of(board.Data.Tables.TutorialScenarioMaster, talk.Lesson, talk.Number), line =>
            {
                if ((talk.Lesson, talk.Number, line) is (TutorialState.Phase3, 1, 2))
                    board.Talk.PointAt(board.UI.Drive, Direction4.Up);
            });
            await board.Talk.Close();
            // Undoes the hiding above under the same condition, after the box has closed.
            if (board.Talk.IsAbove)
                board.UI.SwitchDisplay_CharaInfoMini(true);
        });
    }
}
