/*
 * Drives dialogs through the engine step by step with simulated keys and touches, and checks what
 * closes them, in which order their actions and awaited tasks finish, and what they leave behind.
 * Most tests open a dialog, step until its movement is over, send input and step again; a few
 * steps instead of a full movement catch it halfway, where the edge cases lie. Small private
 * dialogs stand for plain, failing and form-like cases. While a dialog moves it holds the back key
 * and covers the screen against touches, and both must be released however the movement ends.
 */
using Q8206;
using Q8206.World.UI;
using R3;
using Stage.Saves;

public class DialogTests : GameTest
{
    /// <summary>
    /// Counted in engine steps: enough for one opening or closing movement to end. Tests that want
    /// a dialog still in motion step by 2 instead.
    /// </summary>
    const int Animation = 20;

    /// <summary>
    /// Waits until the closing movement is over. Tests that look at the time during closing send
    /// Escape themselves, since this would step past it.
    /// </summary>
    void PressBack()
    {
        Engine.Step([new(InputKind.KeyDown, Code: Keys.Escape)]);
        Step(Animation);
    }

    CommonManagerDialog? Shown => Engine.Canvas.Find<CommonManagerDialog>();

    /// <summary>
    /// Waits for two movements because a button reacts first and the dialog closes after it; with
    /// one, the dialog could still be on its way out.
    /// </summary>
    void Tap(CommonButton button)
    {
        Tap(button.WorldPosition);
        Step(2 * Animation);
    }

    [Theory] // which button: 1 close, 2 left, 3 right, -1 back key
    [InlineData("No", "Yes", 2)]
    [InlineData("No", "Yes", 3)]
    [InlineData("", "", 1)]
    [InlineData("No", "Yes", -1)]
    public void An_observed_message_tells_everybody_once_what_closed_it(string left, string right, int pressed)
    {
        List<int> heard = [];
        Time.IsPaused = true; // dialogs also work while the game is paused
        var answer = Director.Dialog.OpenDialogObservable("title", "body", left, right);
        // Nothing is on the canvas straight after the call. Two subscribers then share a single
        // dialog, and one press must reach both.
        Assert.Null(Shown);
        answer.Subscribe(heard.Add);
        answer.Subscribe(heard.Add);
        Step(Animation);
        var dialog = Shown!;
        switch (pressed)
        {
            case 1: Tap(dialog.MiddleButton); break;
            case 2: Tap(dialog.LeftButton); break;
            case 3: Tap(dialog.RightButton); break;
            default: PressBack(); break;
        }
        // This subscriber comes when the dialog has already closed and must still get the result
        // at once. With the left button heard therefore ends as 2, 2, 2.
        answer.Subscribe(heard.Add);
        Assert.Equal([pressed, pressed, pressed], heard);
        Assert.Null(Shown);
    }

    [Theory]
    [InlineData("Yes", true)]
    [InlineData("No", false)]
    [InlineData("", null)] // the back key
    public async Task A_question_is_answered_at_once_and_confirmed_when_it_has_closed(string button, bool? expected)
    {
        var question = Director.Dialog.OpenDialog("title", "body", "No", "Yes");
        // Both tasks are taken before any input. Answer ends with the choice, Confirmed() with the
        // end of the closing movement, and it gives a plain bool.
        var (answer, confirmed) = (question.Answer, question.Confirmed());
        Step(Animation);
        // Sent without PressBack, which would step past the moment between the answer and the end
        // of closing that is checked below.
        if (button == "")
            Engine.Step([new(InputKind.KeyDown, Code: Keys.Escape)]);
        else
            Tap((button == "Yes" ? question.RightButton : question.LeftButton).WorldPosition);
        // Stops at the first step that brings the answer, so that the dialog is still closing and
        // confirmed can be seen to be pending.
        for (int i = 0; i < Animation && !answer.IsCompleted; i++)
            Step();
        Assert.Equal((true, false), (answer.IsCompleted, confirmed.IsCompleted));
        Assert.Equal(expected, await answer);
        Step(Animation);
        Assert.True(confirmed.IsCompleted);
        // The back key answers null, which counts as not confirmed, just like No.
        Assert.Equal(expected is true, await confirmed);
    }

    [Fact]
    public void The_back_key_closes_the_newest_message_and_none_that_moves()
    {
        var first = Director.Dialog.OpenDialog("first", "");
        Step(Animation);
        var second = Director.Dialog.OpenDialog("second", "");
        // Two steps leave the second message in motion, so the Escape that follows must be
        // dropped: it closes neither this one nor the message below.
        Step(2);
        Engine.Step([new(InputKind.KeyDown, Code: Keys.Escape)]);
        Step(Animation);
        Assert.False(second.IsGone);
        PressBack();
        // The first message is still there, which also shows that the dropped key did not fall
        // through to it.
        Assert.Equal((true, false), (second.IsGone, first.IsGone));
        PressBack();
        Assert.True(first.IsGone);
    }

    /// <summary>
    /// With one label or none there is just something to acknowledge, so Enter closes it. Two
    /// labels make a choice that Enter must not take for the player.
    /// </summary>
    [Theory]
    [InlineData(null, null, true)]
    [InlineData("OK", null, true)]
    [InlineData("No", "Yes", false)]
    public void Enter_confirms_a_message_but_answers_no_question(string? left, string? right, bool closes)
    {
        var below = Director.Dialog.OpenDialog("below", "");
        var dialog = Director.Dialog.OpenDialog("title", "body", left, right);
        Step(Animation);
        Engine.Step([new(InputKind.KeyDown, Code: Keys.Enter)]);
        // A held key goes on repeating for 80 steps, long after the upper message has closed. The
        // message below must not take these repeats for a confirmation of its own.
        for (int i = 0; i < 4 * Animation; i++)
            Engine.Step([new(InputKind.KeyRepeat, Code: Keys.Enter)]);
        Assert.Equal((closes, false), (dialog.IsGone, below.IsGone));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void News_are_told_one_by_one_and_then_close_by_a_touch_at_the_edge_of_a_wide_window_or_by_a_key(bool byKey)
    {
        // In so wide a window the point (20, 20) touched in GoOn lies far from the card, and a
        // touch there must count as well.
        Engine.Canvas.SetWindow(new(1920, 900));
        var news = Engine.Canvas.Add(new DevilDialog((OpenContent.Offline, "income"), (OpenContent.World02, "a world")));
        news.OpenDialog();
        Step(Animation);
        // An item is stored as told as soon as it is shown, without waiting for the player; the
        // second is not yet in the list because its turn has not come.
        Assert.Equal([(int)OpenContent.Offline], DataStore.User.GetOpenList());
        GoOn();
        Assert.True(news.IsActive);
        Assert.Equal([(int)OpenContent.Offline, (int)OpenContent.World02], DataStore.User.GetOpenList());
        GoOn();
        Assert.False(news.IsActive);

        // The first call moves on to the second item and leaves the dialog open; the second call
        // finds no further item and closes it.
        void GoOn()
        {
            if (byKey)
                Engine.Step([new(InputKind.KeyDown, Code: ' ')]);
            else
                Tap(new System.Numerics.Vector2(20, 20));
            Step(Animation);
        }
    }

    [Fact]
    public void A_message_stands_lower_over_another_and_in_the_same_place_after_it()
    {
        CommonManagerDialog? next = null;
        var first = Director.Dialog.OpenDialog("", "first");
        first.SetCloseAction(() => next = Director.Dialog.OpenDialog("", "next"));
        // Kept as the reference for a message that stands alone. A larger Y is lower on the
        // screen, so the one opened above it must have a larger value.
        float place = first.Card.Y;
        var above = Director.Dialog.OpenDialog("", "above");
        Assert.True(above.Card.Y > place);
        Step(Animation);
        // The first press closes the upper message, the second the lower one, whose close action
        // opens the next. By then nothing else is open, so next must stand where first stood and
        // not at the lower place.
        PressBack();
        PressBack();
        Assert.Equal(place, next!.Card.Y);
    }

    [Fact]
    public void A_message_without_any_button_still_closes_by_the_back_key()
    {
        // Without labels and with isClose false there is no button to press, so the back key is
        // the way out that is left.
        var message = Director.Dialog.OpenDialog("wait", "", isClose: false);
        Step(Animation);
        Assert.False(message.MiddleButton.IsShown || message.RightButton.IsShown);
        PressBack();
        Assert.True(message.IsGone);
    }

    /// <summary>
    /// Adds nothing to DialogBase, so that tests see its plain behaviour. The card begins at (100,
    /// 100): a touch at (300, 300) lands on it, one at (20, 20) beside it.
    /// </summary>
    sealed class Note() : DialogBase(new DialogCard(new(100, 100, 500, 500), "note"));

    [Fact]
    public void Closing_twice_counts_once_opening_while_closing_opens_again_and_dying_frees_everything()
    {
        List<string> log = [];
        var note = Engine.Canvas.Add(new Note());
        note.SetOpenAction(() => log.Add("open"));
        note.SetCloseAction(() => log.Add("close"));
        note.CloseDialog(); // it is not open, but the close action runs all the same
        note.OpenDialog();
        Step(Animation);
        note.CloseDialog();
        // The second call comes while the dialog is already closing and must not queue another run
        // of the close action.
        note.CloseDialog();
        Step(2);
        // Two steps into the closing the dialog is opened again. The unfinished closing is dropped
        // together with its action, and the open action runs once more, which gives the two
        // neighbouring "open" entries in the log.
        note.OpenDialog();
        Step(Animation);
        note.CloseDialog();
        Step(Animation);
        Assert.Equal(["close", "open", "open", "close"], log);
        note.OpenDialog();
        Step(2);
        // Destroyed while it opens, so its open action no longer runs and the log stays at 4
        // entries. The back key and the cover must be given back here, since no movement is left
        // to do it.
        note.Destroy();
        Step(Animation);
        Assert.Equal((4, true, false), (log.Count, Director.BackKey.IsEnabled, Engine.Pointers.Cover.IsOn));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_touch_beside_the_card_closes_only_dialogs_that_allow_it(bool closes)
    {
        var note = Engine.Canvas.Add(new Note { IsActive = false });
        note.SetCoverClose(true);
        // The later call decides: the false case shows that permission to close by a touch can be
        // withdrawn again.
        note.SetCoverClose(closes);
        note.OpenDialog();
        Step(Animation);
        Tap(new System.Numerics.Vector2(300, 300));
        Step(Animation);
        Assert.True(note.IsActive);
        Tap(new System.Numerics.Vector2(20, 20));
        Step(Animation);
        Assert.Equal(!closes, note.IsActive);
    }

    /// <summary>
    /// A dialog with a given number of text fields and one button to send them. Field is the first
    /// field that Find meets, and IsSent records the click of the button.
    /// </summary>
    sealed class Form : DialogBase
    {
        public InputField Field { get; }
        public bool IsSent { get; private set; }

        public Form(int fields) : base(new DialogCard(new(100, 100, 500, 500)))
        {
            for (int i = 0; i < fields; i++)
                Card.Add(new FormField { Bounds = new(0, i * 80, 300, i * 80 + 70) });
            Field = Card.Find<InputField>()!;
            Card.Add(new StampButton("")).SetClick(() => IsSent = true);
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void A_dialog_with_text_fields_can_be_filled_in_and_sent_without_the_mouse(int fields)
    {
        var form = Engine.Canvas.Add(new Form(fields));
        form.OpenDialog();
        Step(Animation);
        // Opening gives the first field the focus, so typing can start without a touch.
        Assert.True(form.Field.IsFocused);
        form.Field.Unfocus(); // like a touch beside the field
        // The three inputs arrive in a single step and must be handled in order: Tab brings the
        // focus back to the first field, the text goes there, and Enter presses the send button.
        // With two fields the result is the same, as Enter does not wait for the second to be
        // filled.
        Engine.Step([new(InputKind.KeyDown, Code: Keys.Tab), new(InputKind.Text, Text: "soup"), new(InputKind.KeyDown, Code: Keys.Enter)]);
        Step(Animation);
        Assert.Equal(("soup", true), (form.Field.Text, form.IsSent));
    }

    [Theory]
    [InlineData("/dev/full", "10005")]
    [InlineData("/proc/nothing/here", null)] // other errors are only logged
    public void A_full_disk_is_told_once(string path, string? code)
    {
        // The paths that provoke the two errors exist in this form on Linux, so elsewhere the test
        // ends without checking anything.
        if (!OperatingSystem.IsLinux())
            return;
        // The format ends with {2}, so the end of the message shows which code was put in.
        ScriptLocalization.Load(ScriptLocalization.Language, "ErrorMessageList/Format_0\t{0} {2}");
        // The same error is told twice, yet one dialog is expected. The path below /proc fails
        // with an IOException too, but that one opens no dialog.
        for (int i = 0; i < 2; i++)
            DiskNotice.Tell(Assert.ThrowsAny<IOException>(() => File.WriteAllText(path, "a save")));
        Assert.Equal(code is null ? 0 : 1, Director.Dialog.ErrorDialogRoot.Children.Count);
        if (code != null)
            Assert.EndsWith(code, Shown!.Find<ScrollView>()!.Find<Label>()!.Text);
        ScriptLocalization.Load(ScriptLocalization.Language, "");
    }

    [Fact]
    public void The_player_is_told_when_something_cannot_be_stored()
    {
        // The write fails with a CommitException that is passed on to DiskNotice. The store must
        // then still give the old 0, not the 5 that never reached the disk.
        WithoutDisk(() => DiskNotice.Tell(Assert.Throws<CommitException>(() => DataStore.User.SetMoney(5))));
        Assert.Single(Director.Dialog.ErrorDialogRoot.Children);
        Assert.Equal(0, DataStore.User.GetMoney());
    }

    [Fact]
    public void Opening_an_open_dialog_again_keeps_the_back_key_working()
    {
        var note = Engine.Canvas.Add(new Note());
        note.OpenDialog();
        Step(Animation);
        // The dialog already stands open here. If this call kept the back key disabled or left a
        // movement unfinished, the PressBack below would have no effect.
        note.OpenDialog();
        Step(Animation);
        PressBack();
        Assert.False(note.IsActive);
    }

    /// <summary>
    /// The counterpart of Note for TripDialog, so that a test can run the same steps on both kinds
    /// of PopUp.
    /// </summary>
    sealed class TripNote() : TripDialog(new DialogCard(new(100, 100, 500, 500), "note"));

    [Theory]
    [InlineData(false, true)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    [InlineData(true, false)]
    public void A_dialog_that_was_hidden_while_it_moved_has_finished_when_it_comes_back(bool isOnTrip, bool opens)
    {
        List<string> log = [];
        var screen = Engine.Canvas.Add(new Node());
        PopUp note = screen.Add<PopUp>(isOnTrip ? new TripNote() : new Note());
        note.SetCloseAction(() => log.Add("close"));
        note.OpenDialog();
        // For the closing case the dialog is first opened completely and then sent away. The open
        // action is attached after this block, so that earlier opening is not logged and each case
        // expects one entry.
        if (!opens)
        {
            Step(Animation);
            note.CloseDialog();
        }
        note.SetOpenAction(() => log.Add("open"));
        Step(2);
        // Hiding the parent stops the movement halfway. No action runs while hidden, but the back
        // key and the cover must be free again, or the rest of the game would be stuck behind a
        // dialog nobody sees.
        screen.IsActive = false;
        Step(Animation);
        Assert.True(log.Count == 0 && Director.BackKey.IsEnabled && !Engine.Pointers.Cover.IsOn);
        screen.IsActive = true;
        Step(2);
        // Back on the screen the movement is taken as finished: an opening dialog is open, a
        // closing one is gone, and the matching action has run exactly once.
        Assert.Equal((opens, opens ? "open" : "close", true), (note.IsActive, Assert.Single(log), Director.BackKey.IsEnabled));
        // The card must be fully visible and at full size, not frozen in the pose it had when it
        // was hidden.
        if (opens && note.Find<DialogCard>() is var card)
            Assert.Equal((1f, 1f), (card!.Opacity, card.Scale.X));
        PressBack();
        // An opened dialog now adds its close entry, making 2. The one that was closing is already
        // gone, so the key adds nothing and the log stays at 1.
        Assert.Equal((false, opens ? 2 : 1), (note.IsActive, log.Count));
    }

    /// <summary>Notes when the dialog has closed, or that it never will.</summary>
    static async Task Follow(PopUp dialog, List<string> log)
    {
        try
        {
            await dialog.Closed;
            log.Add("on");
        }
        catch (OperationCanceledException)
        {
            log.Add("cancelled");
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_awaits_a_dialog_goes_on_after_its_close_action_also_if_that_opens_it_again_or_fails(bool isOnTrip)
    {
        List<string> log = [];
        PopUp note = Engine.Canvas.Add<PopUp>(isOnTrip ? new TripNote() : new Note());
        Follow(note, log).Forget();
        Assert.Equal(["on"], log); // it is not open
        // The first closing logs, swaps in an action that throws, and opens the dialog again with
        // a new follower. That follower belongs to the second opening, so the first closing must
        // not wake it.
        note.SetCloseAction(() =>
        {
            log.Add("action");
            note.SetCloseAction(() => throw new InvalidOperationException());
            note.OpenDialog();
            Follow(note, log).Forget();
        });
        note.OpenDialog();
        Follow(note, log).Forget();
        Step(Animation);
        PressBack();
        // The follower of the first opening goes on after the action has run, although the dialog
        // is open again by then. The one added inside the action is still waiting.
        Assert.Equal(["on", "action", "on"], log);
        Step(Animation);
        var handler = Fault.Handler;
        // Replaced just for this press, since Fault.Handler is static. The order matters: the
        // awaiting follower logs "on" before the failed action is reported, so an error in the
        // action does not leave it waiting.
        Fault.Handler = _ => log.Add("fault");
        PressBack();
        Fault.Handler = handler;
        Assert.Equal(["on", "action", "on", "on", "fault"], log);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_error_in_the_open_action_goes_to_whoever_awaits_the_opening_and_is_reported_if_nobody_does(bool isAwaited)
    {
        TakeThread();
        var faults = KeepErrors();
        var note = Engine.Canvas.Add(new Note());
        note.SetOpenAction(static () => throw new InvalidOperationException());
        note.OpenDialog();
        // Reading Opened before the movement ends counts as waiting for it. The exception then
        // arrives in this task and faults stays empty; if nobody asks, it goes to faults instead.
        var opened = isAwaited ? note.Opened : null;
        Step(Animation);
        Assert.Equal((isAwaited ? 0 : 1, isAwaited), (faults.Count, opened?.Exception?.InnerException is InvalidOperationException));
        // Read anew after the opening, the property no longer carries the failure, as the dialog
        // is open in spite of the error.
        Assert.True(note.Opened.IsCompletedSuccessfully); // it stands there all the same
    }

    /// <summary>
    /// Fails as it wakes, before there is any movement.
    /// </summary>
    sealed class Torn() : DialogBase(new DialogCard(new(100, 100, 500, 500), "torn"))
    {
        protected override void OnWake() => throw new InvalidOperationException("torn");
    }

    [Fact]
    public void A_dialog_that_cannot_open_leaves_nothing_that_its_screen_would_make_room_for()
    {
        var shown = Director.Dialog.ShowDialog(new Torn(), Engine.Canvas.Add(new Node()));
        Step(Animation);
        // The failure arrives in the returned task instead of being thrown at the caller.
        // HasDialogs must be false afterwards, or the screen would keep room for a dialog that is
        // not there.
        Assert.Equal("torn", shown.Exception?.InnerException?.Message);
        Assert.False(Director.Dialog.HasDialogs);
    }

    /// <summary>
    /// Wakes normally but fails whenever its card is to be posed, so the error strikes during the
    /// movement.
    /// </summary>
    sealed class Clumsy() : DialogBase(new DialogCard(new(100, 100, 500, 500), "clumsy"))
    {
        protected override void PoseCard(float shown, float place) => throw new InvalidOperationException();
    }

    [Fact]
    public void A_dialog_that_cannot_move_lets_go_of_touches_and_the_back_key()
    {
        KeepErrors();
        var dialog = Engine.Canvas.Add(new Clumsy());
        dialog.OpenDialog();
        Step(Animation);
        // The failed movement must still end as an opening does: keys work, touches pass, and the
        // dialog can be closed although that movement fails as well.
        Assert.Equal((true, false), (Director.BackKey.IsEnabled, Engine.Pointers.Cover.IsOn));
        PressBack();
        Step(Animation);
        Assert.False(dialog.IsActive);
    }

    [Fact]
    public void A_dialog_whose_sounds_fail_opens_and_closes_all_the_same()
    {
        Director.Sound.Played += static _ => throw new InvalidOperationException();
        var note = Engine.Canvas.Add(new Note());
        // The listener's exception leaves OpenDialog itself, yet the movement must go on to its
        // end in the following steps. The same holds for closing below.
        Assert.Throws<InvalidOperationException>(note.OpenDialog);
        Step(Animation);
        Assert.True(note.Opened.IsCompleted);
        Assert.Throws<InvalidOperationException>(note.CloseDialog);
        Step(Animation);
        Assert.False(note.IsActive);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_awaits_a_dialog_hears_also_that_it_has_disappeared(bool isDestroyed)
    {
        List<string> log = [];
        var note = Engine.Canvas.Add(new Note());
        note.OpenDialog();
        Follow(note, log).Forget();
        Step(Animation);
        note.CloseDialog();
        // The dialog is still closing when it disappears, so its closing never comes to a regular
        // end. Followers must then see a cancellation, not hang and not be told that it closed.
        Step(2);
        if (isDestroyed)
            note.Destroy();
        else
            note.IsActive = false;
        Assert.Equal(["cancelled"], log);
    }

    sealed class News : MomentDialog
    {
        public Node Value { get; }

        public News() => Value = Card.Add(new Node());

        /// <summary>
        /// Adds the appearance of Value to the sequence. It has not begun to show when the dialog
        /// has finished opening, which lets the tests tell the start (opacity 0) from the end
        /// (opacity 1).
        /// </summary>
        protected override void Play(Sequence moment) => moment.Appear(1, Value, new(.5f));
    }

    [Fact]
    public void A_touch_shows_how_great_news_end_and_the_next_one_closes_them()
    {
        var news = Engine.Canvas.Add(new News());
        news.OpenDialog();
        Step(Animation);
        Assert.Equal(0, news.Value.Opacity);
        // The sequence is still running, so this touch jumps to its end and leaves the dialog
        // open. The same touch after the end closes it.
        Tap(new System.Numerics.Vector2(320, 100));
        Step();
        Assert.Equal((1, true), (news.Value.Opacity, news.IsActive));
        Tap(new System.Numerics.Vector2(320, 100));
        Step(Animation);
        Assert.False(news.IsActive);
    }

    [Fact]
    public void Great_news_that_were_hidden_show_their_end_when_they_come_back_and_begin_anew_the_next_time()
    {
        var screen = Engine.Canvas.Add(new Node());
        var news = screen.Add(new News());
        news.OpenDialog();
        Step(Animation);
        screen.IsActive = false;
        Step();
        screen.IsActive = true;
        Step(2);
        // The sequence was cut off by hiding and is shown at its end when the screen returns, not
        // continued or restarted. A new opening, however, must reset Value to 0 and play from the
        // beginning.
        Assert.Equal(1, news.Value.Opacity);
        PressBack();
        news.OpenDialog();
        Step(Animation);
        Assert.Equal(0, news.Value.Opacity);
    }

    [Fact]
    public void A_message_whose_close_action_fails_is_gone_all_the_same()
    {
        var handler = Fault.Handler;
        List<Exception> faults = [];
        Fault.Handler = faults.Add;
        // Fault.Handler is static, so it is put back even if the body throws; otherwise later
        // tests would report into this list.
        try
        {
            Director.Dialog.OpenDialog("", "").SetCloseAction(() => throw new InvalidOperationException());
            Step(Animation);
            PressBack();
        }
        finally
        {
            Fault.Handler = handler;
        }
        Step(Animation);
        // The error is reported once, and the message is still taken off the list of open dialogs.
        Assert.Equal((1, false), (faults.Count, Director.Dialog.HasDialogs));
    }

    sealed class Question() : TripQuestion<bool>(new DialogCard(new(60, 360, 580, 700), "a"), withdrawal: false);

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_screen_stays_dark_between_two_dialogs_and_lights_up_after_the_last(bool isOnTrip)
    {
        // Adds up the darkness of the visible veils, skipping branches that are inactive. While
        // one veil fades out and another fades in, their shares must make up the same total, for
        // example a half and a half instead of one whole.
        float Dark() => Veils(Engine.Canvas).Sum(veil => veil.Opacity * veil.Strength);
        static IEnumerable<Veil> Veils(Node node) => !node.IsActive ? [] : node is Veil veil ? [veil] : node.Children.SelectMany(Veils);

        Task Show() => isOnTrip ? new Question().AskIn(Engine.Canvas) : Director.Dialog.ShowDialog(new Note(), Engine.Canvas);
        // The second dialog is opened as soon as the first one's task ends, with no step in
        // between in which the screen should light up.
        async Task Ask()
        {
            await Show();
            await Show();
        }
        _ = Ask();
        Step(Animation);
        float dark = Dark();
        // Sent directly because PressBack would run 20 steps unmeasured. The 40 steps below cover
        // the closing of the first dialog and the opening of the second, each checked to within
        // one percent.
        Engine.Step([new(InputKind.KeyDown, Code: Keys.Escape)]);
        for (int i = 0; i < 40; i++)
        {
            Step();
            Assert.InRange(Dark(), dark * .99f, dark * 1.01f);
        }
        PressBack();
        Step(10);
        Assert.Equal((0, false), (Dark(), Director.Dialog.HasDialogs));
    }

    /// <summary>
    /// One line needs less than 300, so the height is raised to 300 and no bar is needed. Twelve
    /// lines need more than 500, so the height stops there and a single scroll bar appears.
    /// </summary>
    [Theory]
    [InlineData(1, 300, 0)]
    [InlineData(12, 500, 1)]
    public void Texts_are_300_to_500_high_and_scroll_beyond(int lines, float height, int bars)
    {
        var dialog = Director.Dialog.OpenDialog("title", string.Concat(Enumerable.Repeat("a line of text\n", lines)));
        Assert.Equal(height, dialog.Find<ScrollView>()!.Height);
        Assert.Equal(bars, dialog.Card.Children.Count(child => child is ScrollBar));
    }

    [Fact]
    public void The_loading_overlay_blocks_touches_at_once_but_can_be_seen_only_after_a_moment()
    {
        bool IsSeen() => Engine.Canvas.Find<LoadingMark>()!.Parent!.Opacity > 0;
        // The second round shows that hiding resets the delay: the overlay must be invisible again
        // at first instead of reappearing at once.
        for (int i = 0; i < 2; i++)
        {
            Director.Dialog.ShowLoading();
            Step(10);
            Assert.False(IsSeen());
            // The centre of the canvas already hits the veil while its parent is still
            // transparent, so touches are held back before anything can be seen.
            Assert.IsType<Veil>(Engine.Pointers.Hit(Engine.Canvas.Size / 2));
            Step(30);
            Assert.True(IsSeen());
            Director.Dialog.HideLoading();
        }
    }
}
