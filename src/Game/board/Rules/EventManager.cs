using Q8206.Definition;
using Q8206.World.Data;

namespace Q8206.World.Sugoroku;

using static SquareKind;

/// <summary>A step of a square's event. The next one follows when it has ended, unless it asks for something else.</summary>
public delegate Task EventStep(EventManager running);

/// <summary>
/// Runs the events of squares. The event of a kind is a row of steps in <see cref="SquareEvents"/>; a step finds here
/// what it acts on, and says where the event goes on.
/// </summary>
public sealed class EventManager(
    ProgressManager progress, DataManager data, DiceManager dice, IBoardPresenter presenter, IRandom random,
    IReadOnlyDictionary<SquareKind, EventStep[]> events)
{
    readonly List<EventStep> _steps = [];
    int _progress;

    public ProgressManager Progress => progress;
    public DataManager Data => data;
    public DiceManager Dice => dice;
    public IBoardPresenter Presenter => presenter;
    public IRandom Random => random;

    public SquareKind Kind { get; private set; }
    /// <summary>The square's own number, which picks for instance the line-up of a fight.</summary>
    public int EventId { get; private set; }
    public string Title { get; private set; } = "";

    /// <summary>For the steps of one event: whether what they are about is there.</summary>
    public bool IsExist { get; set; }

    /// <summary>The event of a checkpoint lets the team pass unless a step denies it.</summary>
    public bool IsSucceededEnterEvent { get; set; }

    /// <summary>The event of this kind takes the place of the running one when the step has ended.</summary>
    public SquareKind NextSquareEvent { private get; set; }

    /// <summary>Runs the event of a square to its end.</summary>
    public async Task EventSquare(SquareKind kind, int eventId)
    {
        IsSucceededEnterEvent = true;
        for (NextSquareEvent = kind; NextSquareEvent is not None;)
        {
            (Kind, EventId, Title, NextSquareEvent, IsExist) = (NextSquareEvent, eventId, GetSquareTitle(NextSquareEvent), None, false);
            if (Define.IsSaveToNextSquare(Kind))
                data.SaveNextSquareInfo(Kind, dice.Selected);
            await Run(Kind is BattleNormal or BattleHard && data.BuffSave.GetValueOrDefault((int)BuffType.Smoke) is { Count: > 0 }
                ? SquareEvents.HiddenBySmoke
                : events.GetValueOrDefault(Kind, SquareEvents.NotYetMade));
        }
    }

    async Task Run(EventStep[] steps)
    {
        presenter.BeginEvent(Kind, SquareEvents.GetArrivalSound(Kind), SquareEvents.GetMusic(Kind));
        _steps.Clear();
        _steps.AddRange(steps);
        for (_progress = 0; _progress < _steps.Count && NextSquareEvent is None; _progress++)
            await _steps[_progress](this);
        presenter.EndEvent();
    }

    // Where the event goes on when the running step has ended.

    /// <summary>Goes on so many steps, though not beyond the last one; 1 follows anyway.</summary>
    public void NextEvent(int value)
    {
        if (_progress < _steps.Count - 1)
            _progress = Math.Min(_progress + value, _steps.Count - 1) - 1;
    }

    /// <summary>Goes back so many steps and on with the one after: 2 repeats the step before. The first one never runs again.</summary>
    public void PrevEvent(int value) => _progress = Math.Max(_progress - value, 0);

    /// <summary>Adds steps that the player's answer has brought about.</summary>
    public void Append(IEnumerable<EventStep> steps) => _steps.AddRange(steps);

    public void ForcedEndEvent() => _progress = _steps.Count;

    /// <summary>Empty for a plain square.</summary>
    public static string GetSquareTitle(SquareKind kind) => ScriptLocalization.Find(nameof(ScriptLocalization.Sugoroku), $"Square_{kind switch
    {
        Direction_N or Direction_E or Direction_W or Direction_S => nameof(BattleNormal),
        Warp_TypeStop or Warp_TypeThrough or WarpExit => "Warp",
        _ => kind.ToString(),
    }}_Title") ?? "";
}
