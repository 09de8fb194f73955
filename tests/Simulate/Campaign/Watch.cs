using Q8206.World.Sugoroku;

namespace Simulate;

/// <summary>Plays a trip that nobody sees, and reckons how long somebody would have looked at it.</summary>
sealed class Watch(Policy policy) : Unseen(policy)
{
    /// <summary>Seconds for whatever is not listed below, and for making up one's mind.</summary>
    const double Moment = 0.5, Thought = 2;

    /// <summary>Seconds for what somebody says.</summary>
    public const double Line = 2.5;

    double _seconds;

    /// <summary>How long it has taken since the last question.</summary>
    public double Take()
    {
        var taken = _seconds;
        _seconds = 0;
        return taken;
    }

    public void Add(double seconds) => _seconds += seconds;

    public override Task<T> Ask<T>(Question<T> question)
    {
        _seconds += Thought;
        return base.Ask(question);
    }

    public override Task Show(Cue cue)
    {
        _seconds += cue switch
        {
            TeamSteps => 0.3,
            DieRolls or EventDieRolls => 1.8,
            Message or Got or HostSays or PlaceOpens => 2,
            Talk talk => talk.Lines.Count * Line,
            Opening or TeamSleeps => 5,
            BattleBegins => 5, // with the way back to the board
            Effect effect => effect.Seconds,
            _ => Moment,
        };
        return Task.CompletedTask;
    }
}
