using Q8206.World.Data;

namespace Q8206.World.Sugoroku;

/// <summary>A conversation of a lesson. Lessons and their conversations are numbered as they are written.</summary>
public sealed record LessonTalk(TutorialState Lesson, int Number) : Cue;

/// <summary>Somebody has come through the wrong locker, and meets somebody with a parcel.</summary>
public sealed record Meeting : Cue;

/// <summary>The curtain falls on the two of them.</summary>
public sealed record MeetingEnds : Cue;

/// <summary>It rises on the board, where they wait for help.</summary>
public sealed record CallersWait : Cue;

/// <summary>The leader arrives.</summary>
public sealed record HelpComes : Cue;

/// <summary>The dice lie there to be talked about. Nobody can take one yet.</summary>
/// <param name="Place">The one that is talked about; null for all of them.</param>
/// <param name="GoesOn">The player's turn has begun before.</param>
public sealed record DiceLieReady(IReadOnlyList<DiceKind> Hand, int? Place = null, bool GoesOn = false) : Cue;

/// <summary>
/// Of the dice that lie there the player takes the one that the lesson is about. Those who have waited for the leader move into his pouch.
/// </summary>
public sealed record TakeDie(IReadOnlyList<DiceKind> Hand, int Place) : Question<int>
{
    public override int Answer(Policy policy) => Place;
}

/// <summary>
/// The first trip. Everything happens as on any other, but the lessons below say what comes next; each reads from top to bottom. How far the
/// player has come is saved where a lesson ends, and one that was broken off begins anew.
/// </summary>
public sealed class TutorialProgressManager(DataManager data, IBoardPresenter presenter, IRandom random, TimeProvider clock)
    : ProgressManager(data, presenter, random, clock)
{
    /// <summary>The die in the middle is the one that lessons are about.</summary>
    const int Middle = 1;
    const int FirstDrive = 150;

    /// <summary>Until the pencil is coloured in and the team has got its strength. Only then is that spoken of.</summary>
    const float DriveTime = 1.2f;

    bool _isShown;

    DataManager Data => Event.Data;
    IBoardPresenter Presenter => Event.Presenter;

    public override async Task<TripPause> Play()
    {
        await TakeUp();
        while (true)
        {
            switch (Data.State.Tutorial)
            {
                case TutorialState.None:
                    await Presenter.Show(new Meeting());
                    await Talk(TutorialState.Phase1, 0);
                    await Presenter.Show(new MeetingEnds());
                    await Learn(TutorialState.Phase1);
                    break;
                case TutorialState.Phase1:
                    await FirstDie();
                    return TripPause.Battle;
                case TutorialState.Phase2:
                    await Drive();
                    break;
                case TutorialState.Phase3:
                    await Goat();
                    return TripPause.Battle;
                default:
                    await Appear(isHushed: true);
                    await Talk(TutorialState.Phase6, 0);
                    return TripPause.Arrived;
            }
        }
    }

    /// <summary>Back from a fight. One that was not won, or in which the game was closed, comes again with the lesson before it.</summary>
    Task TakeUp()
    {
        var state = Data.State.Tutorial;
        if (Data.BattleData.IsWin)
        {
            if (state is TutorialState.Phase4)
                state = TutorialState.Phase5;
            Data.AddFlag(FlagKind.TutorialBattleWin, (int)state);
        }
        else if (!Data.FlagSave.Exists(flag => (flag.Id, flag.SubId) == ((int)FlagKind.TutorialBattleWin, (int)state)))
        {
            state = state switch
            {
                TutorialState.Phase2 => TutorialState.Phase1,
                TutorialState.Phase4 or TutorialState.Phase5 => TutorialState.Phase3,
                _ => state,
            };
            Data.ChangeAllCharaHp_Rate(1);
        }
        Data.Phase = PhaseStatus.Start_Tutorial;
        return Learn(state);
    }

    /// <summary>What has been learnt and what the trip has come to are one commit.</summary>
    Task Learn(TutorialState state)
    {
        Data.ChangeTutorial(state);
        return Data.SaveEventEnd();
    }

    Task Talk(TutorialState lesson, int number) => Presenter.Show(new LessonTalk(lesson, number));

    async Task Appear(bool isHushed = false)
    {
        if (!_isShown)
            await Presenter.Show(new Returning(isHushed));
        _isShown = true;
    }

    async Task FirstDie()
    {
        Data.RouteListIndex = 0;
        Data.ChangeAllCharaHp_Rate(1);
        await Presenter.Show(new CallersWait());
        await Talk(TutorialState.Phase2, 0);
        await Presenter.Show(new HelpComes());
        await Talk(TutorialState.Phase2, 1);
        await Walk(DiceKind.Num3, TutorialState.Phase2, 2);
        await Talk(TutorialState.Phase2, 3);
        await Fight(TutorialState.Phase2);
    }

    async Task Drive()
    {
        Data.RouteListIndex = 3;
        await Appear();
        await Talk(TutorialState.Phase3, 0);
        Data.ChangeAllCharaExperience(FirstDrive);
        await Presenter.Show(new DriveChanges(FirstDrive, HasEffect: false));
        await Presenter.Show(new Effect(BoardEffectKind.TensionUp, DriveTime));
        await Talk(TutorialState.Phase3, 1);
        await Walk(DiceKind.Num5, TutorialState.Phase3, 2);
        await RunEvent(Data.CurrentSquare!);
        await Talk(TutorialState.Phase3, 3);
        await Learn(TutorialState.Phase3);
    }

    async Task Goat()
    {
        Data.RouteListIndex = 8;
        await Appear();
        await Walk(DiceKind.Num3, TutorialState.Phase4, 0);
        await Fight(TutorialState.Phase4);
    }

    /// <summary>The lesson counts from the moment in which the fight begins.</summary>
    Task Fight(TutorialState state)
    {
        Data.ChangeTutorial(state);
        return RunEvent(Data.CurrentSquare!);
    }

    /// <summary>The dice are explained, and then there is only one to take.</summary>
    async Task Walk(DiceKind die, TutorialState lesson, int talk)
    {
        Data.Phase = PhaseStatus.Start_Tutorial;
        Data.DiceList[Middle] = die;
        await Presenter.Show(new DiceLieReady(Data.DiceList, Middle));
        await Talk(lesson, talk);
        await Presenter.Ask(new TakeDie(Data.DiceList, Middle));
        await PlayDie(Middle);
    }

    /// <summary>Where others have an event in passing, the walk is over.</summary>
    protected override Task SquareMovementProcess4_ThroughNext(SquareInfo square)
    {
        if (SquareManager.CheckIsThrough(square.Kind))
            Dice.Remaining = 1;
        return Task.CompletedTask;
    }

    /// <summary>What happens on the square comes when the lesson says so.</summary>
    protected override Task SquareMovementProcess5_StopNext(SquareInfo square) =>
        Presenter.Show(new TeamTurns(SquareEvents.Of(square.Kind).Faces));
}
