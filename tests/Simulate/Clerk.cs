/*
 * Listens to the questions and cues of a trip and books them in a Ledger. Ask counts turns, Show
 * books gains on the kind of square where the team stands, and NoteFight counts fights from
 * outside. NoteEnd has to follow each trip, since it turns the counts into an account and sets
 * them back to zero.
 */
using Q8206.World.Sugoroku;

namespace Simulate;

/// <summary>Plays trips that nobody sees, and writes down what they bring.</summary>
sealed class Clerk(Policy policy) : Unseen(policy)
{
    /// <summary>
    /// The account on which the next changes are booked. Until a first step or event it is one that
    /// the ledger does not hold.
    /// </summary>
    SquareAccount _here = new();
    int _turns, _fights, _defeats;

    public Ledger Ledger { get; } = new();

    public override Task<T> Ask<T>(Question<T> question)
    {
        // Result below would block on an unfinished task, so the policy has to answer at once.
        var answer = base.Ask(question);
        // What is used before belongs to the same turn.
        if (answer is Task<TurnChoice> { Result: TurnChoice.Die })
            _turns++;
        return answer;
    }

    public override Task Show(Cue cue)
    {
        switch (cue)
        {
            // A step moves the account but is no visit: passing one square and stopping on the
            // next gives one visit, to the second.
            case TeamSteps step: _here = AccountOf(step.Square.Kind); break;
            case EventBegins begin:
                _here = AccountOf(begin.Kind);
                _here.Visits++;
                break;
            case GoldChanges gold: _here.Gold += gold.Value; break;
            case DriveChanges drive: _here.Drive += drive.Value; break;
            case HpChanges { Unit: EffectUnit.Rate } life: _here.Life += life.Value; break;
            case Got { Kind: ItemGetKind.InventoryItem }: _here.Items++; break;
            case ChestOpens { Find: not null }: _here.Treasures++; break;
        }
        return Task.CompletedTask;
    }

    SquareAccount AccountOf(SquareKind kind)
    {
        if (!Ledger.Squares.TryGetValue(kind, out var account))
            Ledger.Squares[kind] = account = new();
        return account;
    }

    public void NoteFight(bool isWon)
    {
        _fights++;
        _defeats += isWon ? 0 : 1;
    }

    /// <summary>A trip is over.</summary>
    public void NoteEnd(DataManager data)
    {
        Ledger.Trips.Add(new(!UnseenTrip.IsLost(data.State), _defeats, _turns, _fights, data.Gold, data.CharaWorldSaveList[0].Experience,
            data.CharaWorldSaveList[0].Level, data.GetAllCharacterHPAverageRate(), data.ItemSave.Values.Sum(item => item.Quantity),
            data.TreasureSave.Values.Sum(treasure => treasure.Quantity)));
        (_turns, _fights, _defeats) = (0, 0, 0);
    }
}
