/*
 * Makes trips on the board fail and checks what the player is told and what becomes of the stored
 * trip. A test opens a board, causes an error by a tap or by starting the scene, and steps the
 * engine until a dialog or another scene appears. Break closes the message and waits for the
 * title, while BreakAgain leaves the dialog open so that the caller can look at or press its right
 * button. Both set the static Fault.Handler for the time of the error and put it back to null
 * afterwards.
 */
using Q8206.World.Data;
using Q8206.World.Sugoroku;
using Q8206.World.Sugoroku.Dice;
using Q8206.World.UI;
using Stage.Saves;

/// <summary>Trips that cannot go on.</summary>
public class BrokenTripSceneTests : BoardSceneTest
{
    [Fact]
    public void An_error_in_the_rules_is_told_and_leads_to_the_title_with_the_trip_kept()
    {
        // The 3 is the square on which the team stands, and the test expects to find it again in
        // the store after the error.
        Open(new BrokenRandom(new TimeoutException()), 3, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Assert.IsType<TimeoutException>(Break(() =>
        {
            for (int i = 0; i < 2; i++)
                Tap(Engine.Canvas.Find<DiceButton>()!);
        }));
        Assert.Equal((3, 1), (DataStore.Dispatch.GetRouteListIndex(), DataStore.Dispatch.GetCharacterList().Count));
    }

    /// <summary>What the player is told at a place where the trip has broken off before.</summary>
    CommonManagerDialog BreakAgain(Exception error)
    {
        Open(new BrokenRandom(error), 3, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        DataStore.Dispatch.SetPlayerGold(8);
        // The mark is the text of phase, route and square. It has to match the place opened above,
        // square 3, or the error would not count as the second one there.
        Director.TempData.Add(TempKey.BrokenTrip, (PhaseStatus.Action, 0, 3).ToString());
        Fault.Handler = static _ => { };
        for (int i = 0; i < 2; i++)
            Tap(Engine.Canvas.Find<DiceButton>()!);
        Until(() => Engine.Canvas.Find<CommonManagerDialog>() is not null);
        Step(40);
        Fault.Handler = null;
        return Engine.Canvas.Find<CommonManagerDialog>()!;
    }

    /// <summary>
    /// The place is the same as in the next test, so it is the kind of error that decides whether
    /// the right button can be used.
    /// </summary>
    [Fact]
    public void Nobody_is_asked_to_end_a_trip_that_only_the_disk_refuses() =>
        Assert.False(BreakAgain(new CommitException(new IOException())).RightButton.IsActive);

    [Fact]
    public void A_trip_that_breaks_off_at_the_same_place_again_can_be_ended()
    {
        BreakAgain(new TimeoutException()).RightButton.ClickCallback!();
        Until(() => Engine.Canvas.Find<ResultDialog>() is not null);
        Assert.Equal(DispatchProgress.Return, DataStore.Dispatch.GetProgress());
        Assert.Equal("", Director.TempData.Get(TempKey.BrokenTrip, "")); // the next trip is not asked about at its first error
    }

    /// <summary>
    /// These are delegates because the damage has to be done after Open has filled the store, not
    /// when the cases are listed.
    /// </summary>
    public static TheoryData<Action> Faults =>
    [
        () => DataStore.Dispatch.SetBuffList([null!]),
        () => DataStore.Dispatch.SetCharacterList([]),
        () => DataStore.Dispatch.SetCharacterList([new() { Id = 999, Class = 1 }]),
        () => DataStore.Dispatch.SetSugorokuMap(9, 99),
    ];

    /// <summary>The error may be the game's own, and gone in its next version.</summary>
    [Theory, MemberData(nameof(Faults))]
    public void A_trip_that_cannot_be_loaded_stays_until_the_player_gives_it_up(Action spoil)
    {
        Open(3, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        // The running board goes first, so that the spoiled data is met by the loading that Begin
        // starts.
        Engine.Canvas.Find<SugorokuManager>()!.Destroy();
        spoil();
        DataStore.Dispatch.SetPaidStamina(5);
        int stamina = Director.Common.Stamina;
        for (int i = 0; i < 2; i++) // the second time he is asked, and says no
            Break(() => Director.Scene.Begin(SceneName.Sugoroku));
        Assert.Equal((DispatchProgress.Dispatch, stamina), (DataStore.Dispatch.GetProgress(), Director.Common.Stamina));
        // Break would close this dialog, but here its right button has to be pressed, so the error
        // is swallowed and the dialog stays.
        Fault.Handler = static _ => { };
        Director.Scene.Begin(SceneName.Sugoroku);
        Until(() => Engine.Canvas.Find<CommonManagerDialog>() is not null);
        Step(40);
        Engine.Canvas.Find<CommonManagerDialog>()!.RightButton.ClickCallback!();
        Until(() => Director.Scene.CheckScene(SceneName.OfficeTop));
        // Giving up returns the 5 paid above and leaves no trip, whereas a trip ended from the
        // board goes on to Return and its result.
        Assert.Equal((DispatchProgress.None, stamina + 5), (DataStore.Dispatch.GetProgress(), Director.Common.Stamina));
    }

    /// <summary>
    /// The check lies in Break, which fails unless exactly one error is reported and the title
    /// follows.
    /// </summary>
    [Fact]
    public void A_turn_whose_dice_cannot_be_shown_breaks_off()
    {
        Open(3, DiceKind.Num1, DiceKind.Num1, DiceKind.Num1);
        Engine.Canvas.Find<SugorokuManager>()!.Destroy();
        Break(() =>
        {
            Director.Scene.Begin(SceneName.Sugoroku);
            Until(() => Engine.Canvas.Find<DiceHand>() is not null);
            Engine.Canvas.Find<DiceHand>()!.Destroy();
        });
    }

    /// <summary>Does something that ends in an error, and closes the message about it.</summary>
    Exception Break(Action act)
    {
        List<Exception> errors = [];
        Fault.Handler = errors.Add;
        try
        {
            act();
            Until(() => Engine.Canvas.Find<CommonManagerDialog>() is not null);
        }
        finally
        {
            // The handler is static, so it is reset even if the action throws or the dialog does
            // not come; otherwise later tests would report into this list.
            Fault.Handler = null;
        }
        Step(40);
        Engine.Canvas.Find<CommonManagerDialog>()!.CloseDialog();
        Until(() => Director.Scene.CheckScene(SceneName.Title));
        return Assert.Single(errors);
    }

    /// <summary>
    /// Both overloads throw the same error object, so the first number drawn ends the turn,
    /// whichever type it has.
    /// </summary>
    sealed class BrokenRandom(Exception error) : IRandom
    {
        public int Range(int min, int max) => throw error;
        public float Range(float min, float max) => throw error;
    }
}
