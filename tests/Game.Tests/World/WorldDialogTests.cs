/*
 * Drives the dialogs of a trip frame by frame: a test opens one through DialogManager, lets frames
 * pass with Step, taps, and reads what has ended from _log. Note turns a finished task or a close
 * action into an entry there, so the number and order of entries show what ended and when. The
 * waits are counted in frames and built from Animation and Writing, which have to follow any
 * change to the speed of the dialogs.
 */
using Q8206.World.Sugoroku.UI;
using Q8206.World.Sugoroku.Unit;
using DialogManager = Q8206.World.Sugoroku.UI.DialogManager;

/// <summary>Messages and questions of a trip.</summary>
public class WorldDialogTests : GameTest
{
    const string Text = "twelve signs";
    /// <summary>
    /// Both are frames. Writing is for the 12 characters of Text: 720 / 50 gives 14 in whole
    /// numbers, and one more makes 15. A longer Text needs another number here.
    /// </summary>
    const int Animation = 14, Writing = 12 * 60 / 50 + 1;

    readonly DialogManager _dialogs;
    readonly List<string> _log = [];

    public WorldDialogTests() => _dialogs = Engine.Canvas.Add(
        new DialogManager(new ArrowDialog(static () => default, static () => 1), new(new PartyFigures(null!))));

    Action Note(string what) => () => _log.Add(what);

    /// <summary>Notes when something has ended.</summary>
    void Note(string what, Task flow) => _log.AddAfter(flow, what);

    /// <summary>A tap somewhere on the screen.</summary>
    void TapAnywhere()
    {
        Tap(new System.Numerics.Vector2(320, 100));
        Step();
    }

    /// <summary>
    /// Counts up while a page is being written and is int.MaxValue, not the length of the text,
    /// once a tap has shown the whole page.
    /// </summary>
    int Written => _dialogs.TextDialogDefault.Find<Label>()!.VisibleLetters;

    [Theory] // whether it closes after that, and whether it goes on without a tap
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    [InlineData(false, true)]
    public void A_message_is_written_then_read_then_goes_on(bool closes, bool isAuto)
    {
        Note("on", _dialogs.OpenTextDialog("", Text, closes, isAuto, delay: 1));
        Step(Animation + 4);
        Assert.InRange(Written, 1, Text.Length - 1);
        TapAnywhere(); // shows the whole page, and no more than that
        Assert.Equal(int.MaxValue, Written);
        // The delay is one second, 60 frames. After 50 nothing may have ended; the 20 more of the
        // automatic case pass the limit, while the other case needs its second tap.
        Step(50);
        Assert.Empty(_log);
        if (isAuto)
            Step(20);
        else
            TapAnywhere();
        Step(Animation);
        Assert.Equal(["on"], _log);
        Assert.Equal(!closes, _dialogs.TextDialogDefault.IsActive);
        // A tap that comes after the end must not be noted as a second one.
        TapAnywhere();
        Step(Animation);
        Assert.Equal(["on"], _log);
    }

    [Fact]
    public void The_shortest_message_that_closes_by_itself_can_be_seen_for_a_second_and_a_half()
    {
        Note("on", _dialogs.OpenTextDialog("", "!", isClose: false, isAuto: true));
        // The limits enclose a second and a half, 90 frames: nothing has ended 85 frames after the
        // opening, and it has by 95.
        Step(Animation + 85);
        Assert.Empty(_log);
        Step(10);
        Assert.Equal(["on"], _log);
    }

    [Fact]
    public void A_conversation_turns_its_pages_and_stays_open()
    {
        // An empty conversation ends at once and never opens the dialog, so its entry is there
        // before any frame has passed.
        Note("nothing to say", _dialogs.TextEventConversationsTilemap([]));
        Assert.False(_dialogs.TextDialogTilemap.IsActive);
        Note("over", _dialogs.TextEventConversationsTilemap([Text, Text]));
        Step(Animation);
        for (int page = 0; page < 2; page++)
        {
            Assert.Equal(["nothing to say"], _log);
            // 17 frames finish a page, so the single tap turns it instead of completing it. The
            // loop looks at the log before each tap, which proves that the first page alone does
            // not end the conversation.
            Step(Writing + 2);
            TapAnywhere();
        }
        Assert.Equal(["nothing to say", "over"], _log);
        Assert.True(_dialogs.TextDialogTilemap.IsActive);
    }

    /// <summary>
    /// Texts that the player has read before go on by themselves, even if the numbers in them have changed. A tap only shortens that, and skips no
    /// new text.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Known_pages_pass_by_themselves_and_new_ones_wait(bool isImpatient)
    {
        Note("heard", _dialogs.TellUnderTitle("Gate", "The toll is 900."));
        // A text met for the first time still waits after 200 frames. This is the measure for the
        // pages below that pass without a tap.
        Step(Animation + 200);
        Assert.Empty(_log);
        TapAnywhere();
        Step(Animation);
        Assert.Equal(["heard"], _log);

        // Only the number differs from the sentence heard above, so this page counts as known,
        // although it now comes in a conversation. Text is new.
        Note("over", _dialogs.TextEventConversationsTilemap(["The toll is 1,200.", Text]));
        Step(Animation + 2);
        if (isImpatient)
            TapAnywhere();
        else
            Step(100);
        // The 12 letters of Text show that the tap, or the 100 frames, turned just the known page.
        Assert.Equal(Text.Length, _dialogs.TextDialogTilemap.Find<Label>()!.LetterCount); // the next page
        Step(Writing + 200);
        Assert.Equal(["heard"], _log);
        TapAnywhere();
        Assert.Equal(["heard", "over"], _log);
    }

    [Fact]
    public void What_has_just_been_read_elsewhere_passes_the_first_time()
    {
        // The same 200 frames in which an unknown text would still be waiting are enough here,
        // because isKnown treats the text as read before.
        Note("heard", _dialogs.TellUnderTitle("Gate", "The toll is 900.", isKnown: true));
        Step(Animation + 200);
        Assert.Equal(["heard"], _log);
    }

    [Fact]
    public void A_conversation_that_is_known_is_replaced_by_a_remark()
    {
        for (int time = 0; time < 2; time++)
        {
            Note("over", _dialogs.TextEventConversationsTilemap([Text], remark: "Nice day."));
            Step(Animation + Writing + 2);
            // The first round shows Text and needs a tap. In the second Text is known, so the
            // remark stands in for it and goes on by itself within 100 frames, though it has not
            // been shown before.
            Assert.Equal(time == 0 ? Text : "Nice day.", _dialogs.TextDialogTilemap.Find<Label>()!.Text);
            if (time == 0)
                TapAnywhere();
            else
                Step(100);
        }
        Assert.Equal(["over", "over"], _log);
    }

    [Fact]
    public void Another_text_takes_the_place_of_one_that_is_still_being_written()
    {
        Note("first", _dialogs.OpenTextDialog("", Text, isClose: false, isAuto: true, delay: 0));
        Step(Animation + 4);
        Note("second", _dialogs.OpenTextDialog("", Text, isClose: false, isAuto: true, delay: 0));
        // The dialog is open already, so no Animation is added. The first text's task must not end
        // along with the second, or the log would hold both.
        Step(Writing + 3);
        Assert.Equal(["second"], _log);
    }

    [Fact]
    public void Another_text_can_be_tapped_on_also_when_the_first_would_have_gone_on_by_itself()
    {
        Note("first", _dialogs.OpenTextDialog("", Text, isClose: false, isAuto: true, delay: 1));
        // The first text is now fully written and about halfway through its second of delay. What
        // is left of that delay must not carry the second text on, which waits for its tap even
        // after 60 further frames.
        Step(Animation + Writing + 30);
        Note("second", _dialogs.OpenTextDialog("", Text, isClose: false));
        Step(Writing + 60);
        TapAnywhere();
        Assert.Equal(["second"], _log);
    }

    [Fact]
    public void Opened_while_it_closes_it_opens_again_and_what_was_due_runs_once()
    {
        var dialog = _dialogs.ConfirmDialog;
        dialog.CloseDialog(); // it is closed already, so its close action runs at once
        dialog.SetCloseAction(Note("closed"));
        dialog.CloseDialog();
        dialog.OpenDialog();
        Step(Animation);
        dialog.CloseDialog();
        Step(3);
        // Opening breaks off the closing after 3 of its 14 frames, and the action that was due
        // runs now. The 42 frames below show that the abandoned closing neither runs it again nor
        // shuts the dialog.
        dialog.OpenDialog();
        Assert.Equal(["closed", "closed"], _log);
        Step(3 * Animation);
        Assert.True(dialog.IsActive);
        Assert.False(Engine.Pointers.Cover.IsOn);
        dialog.CloseDialog();
        // The cover goes on as soon as closing begins, while the close action waits for the end of
        // the animation. The action stays set after it has run, hence the third entry.
        Assert.True(Engine.Pointers.Cover.IsOn);
        Step(Animation);
        Assert.Equal(["closed", "closed", "closed"], _log);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_question_closes_with_its_answer_unless_something_else_closes_with_it(bool closes)
    {
        var answer = _dialogs.OpenConfirmDialog<string>("", "?", [new("No", "no"), new("Yes", "yes")], closes);
        Step(Animation);
        // Without a closeText there is no close button, so the player has to choose an answer.
        Assert.Null(_dialogs.ConfirmDialog.Find<Q8206.Util.CloseButton>());
        // Find reaches the button for Yes, although No comes first in the list.
        Tap(_dialogs.ConfirmDialog.Find<Q8206.Util.StampButton>()!.WorldPosition);
        Step(40);
        Assert.Equal((true, !closes), (answer.IsCompleted, _dialogs.ConfirmDialog.IsActive));
        Assert.Equal("yes", await answer);
    }

    [Fact]
    public async Task A_question_can_be_closed_without_an_answer_only_where_that_means_something()
    {
        // A closeText brings the close button. Closing then completes the answer with null, which
        // is why the type is bool? and not bool.
        var answer = _dialogs.OpenConfirmDialog<bool?>("", "?", [], closeText: "");
        Step(Animation);
        Tap(_dialogs.ConfirmDialog.Find<Q8206.Util.CloseButton>()!.WorldPosition);
        Step(20);
        Assert.Equal((true, false), (answer.IsCompleted, _dialogs.ConfirmDialog.IsActive));
        Assert.Null(await answer);
    }

    /// <summary>Whoever waits for the player would otherwise go on in a scene that is gone.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(Animation + 4)]
    [InlineData(Animation + Writing + 4)]
    public void A_scene_that_ends_ends_what_is_being_read_in_it(int frames)
    {
        // The three cases stop at different stages: 3 frames are within the opening, 18 within the
        // writing, and 33 come after the page is complete, while it waits for a tap. In each the
        // task has to be cancelled, so that code awaiting it does not run on.
        var reading = _dialogs.TellUnderTitle("", Text);
        Step(frames);
        Assert.False(reading.IsCompleted);
        _dialogs.Destroy();
        Assert.True(reading.IsCanceled);
    }
}
