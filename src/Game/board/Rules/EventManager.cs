using Q8206.Definition;
using Q8206.World.Data;

namespace Q8206.World.Sugoroku;

using static SquareKind;

/// <summary>The event of a kind of square. It asks, changes the run and shows what has come of it, from top to bottom.</summary>
public delegate Task SquareEvent(SquareVisit at);

/// <summary>The event of one square while it runs. Another one can run inside it.</summary>
/// <param name="EventId">The square's own number, which picks for instance the line-up of a fight; 0 for any.</param>
public sealed record SquareVisit(EventManager Event, SquareKind Kind, int EventId)
{
    public string Title { get; } = EventManager.GetSquareTitle(Kind);

    /// <summary>The event of this kind takes the place of this one when it has ended.</summary>
    public SquareKind NextSquareEvent { get; set; }

    public DataManager Data => Event.Data;
    public DiceManager Dice => Event.Dice;
    public IRandom Random => Event.Random;

    public Task<T> Ask<T>(Question<T> question) => Event.Presenter.Ask(question);
    public Task Show(Cue cue) => Event.Presenter.Show(cue);

    /// <summary>A dialog under the square's name.</summary>
    public Task Say(string body) => Show(new Message(Title, body));
}

/// <summary>Runs the events of squares, and does what many of them do. What a kind does stands in <see cref="SquareEvents"/>.</summary>
public sealed class EventManager(
    ProgressManager progress, DataManager data, DiceManager dice, IBoardPresenter presenter, IRandom random,
    IReadOnlyDictionary<SquareKind, SquareEvent> events)
{
    public ProgressManager Progress => progress;
    public DataManager Data => data;
    public DiceManager Dice => dice;
    public IBoardPresenter Presenter => presenter;
    public IRandom Random => random;

    /// <summary>The event of a checkpoint lets the team pass unless it says otherwise.</summary>
    public bool IsSucceededEnterEvent { get; set; } = true;

    /// <summary>Runs the event of a square to its end, and those that take its place.</summary>
    public async Task EventSquare(SquareKind kind, int eventId)
    {
        while (kind is not None)
        {
            if (Define.IsSaveToNextSquare(kind))
                data.SaveNextSquareInfo(kind, dice.Selected);
            var visit = new SquareVisit(this, kind, eventId);
            await presenter.Show(new EventBegins(kind));
            await EventOf(kind)(visit);
            await presenter.Show(new EventEnds(kind));
            kind = visit.NextSquareEvent;
        }
    }

    SquareEvent EventOf(SquareKind kind) => kind is BattleNormal or BattleHard && data.BuffSave.ContainsKey((int)BuffType.Smoke)
        ? SquareEvents.HiddenBySmoke
        : events.GetValueOrDefault(kind, SquareEvents.NotYetMade);

    /// <summary>
    /// Enemies. The board ends here, whatever the die has left: an event that calls them has nothing more to do. False when the stage has none
    /// of the group.
    /// </summary>
    public async Task<bool> BattleEvent(EnemyGroup group, int eventId)
    {
        if (!data.SetBattleData(group, eventId, random))
            return false;
        data.Phase = PhaseStatus.Battle;
        data.SavePhaseStatus();
        await presenter.Show(new BattleBegins(group));
        return true;
    }

    /// <summary>Throws a die that decides something.</summary>
    public async Task<int> PlayEventDice(int minNum = 1, int maxNum = 6)
    {
        int number = random.Range(minNum, maxNum + 1);
        await presenter.Show(new EventDieRolls(number));
        return number;
    }

    /// <summary>Heals everybody or hurts them. On the board nobody falls.</summary>
    public Task ChangeHPProcess(float value, EffectUnit unit, bool needEffects = true)
    {
        if (unit is EffectUnit.Rate)
            data.ChangeAllCharaHp_Rate(value);
        else
            data.ChangeAllCharaHp_Value((int)value);
        return presenter.Show(new HpChanges(value, unit, needEffects));
    }

    /// <summary>Gives gold or takes it, though never more than there is.</summary>
    public Task ChangeGoldProcess(long value)
    {
        value = Math.Max(value, -data.Gold);
        data.AddGold(value);
        return presenter.Show(new GoldChanges(value));
    }

    /// <summary>Empty for a plain square.</summary>
    public static string GetSquareTitle(SquareKind kind) => ScriptLocalization.Find(nameof(ScriptLocalization.Sugoroku), $"Square_{kind switch
    {
        Direction_N or Direction_E or Direction_W or Direction_S => nameof(BattleNormal),
        Warp_TypeStop or Warp_TypeThrough or WarpExit => "Warp",
        _ => kind.ToString(),
    }}_Title") ?? "";
}
