using Q8206.Definition;
using Q8206.World.Data;

namespace Q8206.World.Sugoroku;

using static SquareKind;

/// <summary>
/// The turns of a trip on the board. A turn is: choose a die, walk square by square, run the events on the way, let the
/// turn end and save. Whoever shows the trip hands in the presenter; the rules themselves know no scene.
/// </summary>
public sealed class ProgressManager
{
    /// <summary>How long a die with a fixed number is looked at before the team walks.</summary>
    static readonly TimeSpan DelayTime_SkipDiceRoll = TimeSpan.FromSeconds(0.4);

    /// <summary>The next square; the way to it, and the route when it begins another one.</summary>
    readonly record struct Way(SquareInfo Square, Direction4 Dir, ForkInfo? NewRoute);

    readonly DataManager _data;
    readonly IBoardPresenter _presenter;
    readonly TimeProvider _clock;
    readonly BuffManager _buff;
    readonly HashSet<(int Route, Direction4 Dir)> _refused = [];

    /// <param name="clock">Measures the rules' own pauses.</param>
    /// <param name="events">The steps of each kind of square; <see cref="SquareEvents.All"/> when left out.</param>
    public ProgressManager(DataManager data, IBoardPresenter presenter, IRandom random, TimeProvider clock,
        IReadOnlyDictionary<SquareKind, EventStep[]>? events = null)
    {
        (_data, _presenter, _clock) = (data, presenter, clock);
        Dice = new(data, random);
        Event = new(this, data, Dice, presenter, random, events ?? SquareEvents.All);
        _buff = new(data, Dice, presenter);
    }

    public DiceManager Dice { get; }
    public EventManager Event { get; }
    SquareManager Square => _data.Square;

    /// <summary>Plays the trip from where the save left it. Ends when the team stands at the end of its road.</summary>
    public async Task Play()
    {
        await SugorokuStart();
        while (Square.HasWay(_data.RouteListNum, _data.RouteListIndex))
            await Turn();
        _data.Phase = PhaseStatus.End;
    }

    /// <summary>Leads to the first turn.</summary>
    async Task SugorokuStart()
    {
        switch (_data.Phase)
        {
            case PhaseStatus.Start:
                _data.ChangeAllCharaHp_Rate(1);
                _data.Phase = PhaseStatus.Opening;
                await _presenter.Open();
                _data.Phase = PhaseStatus.Action;
                _data.ChangeDiceListInfo();
                _data.SaveEventEnd();
                break;
            case PhaseStatus.Battle:
                _data.SaveReturn();
                await _presenter.Return();
                await GetExpProcess();
                await TurnEndProcess();
                break;
            default:
                _data.SaveReturn();
                await _presenter.Return();
                break;
        }
    }

    async Task Turn()
    {
        _data.Phase = PhaseStatus.Action;
        var selected = await _presenter.ChooseDie(_data.DiceList);
        _data.Phase = PhaseStatus.Dice;
        Dice.Selected = selected;
        var kind = _data.DiceList[selected];
        Dice.Remaining = Dice.Roll(kind);
        if (DiceManager.IsFixedDice(kind))
            await Task.Delay(DelayTime_SkipDiceRoll, _clock);
        else
            await _presenter.Roll(kind, Dice.Remaining);
        await Walk();
        await TurnEndProcess();
    }

    /// <summary>Walks as far as the die says, or the road goes.</summary>
    async Task Walk()
    {
        SquareInfo? reached = null;
        for (; Dice.Remaining > 0 && await GoOn() is { } square; Dice.Remaining--)
        {
            reached = square;
            await SquareMovementProcess4_ThroughNext(square);
        }
        _presenter.Stand();
        if (reached is not null)
            await SquareMovementProcess5_StopNext(reached);
    }

    /// <summary>Goes to the next square. A checkpoint that refuses the team leaves it the other ways of the fork.</summary>
    async Task<SquareInfo?> GoOn()
    {
        while (await SquareMovementProcess1_ExitCurrent() is { } way)
        {
            if (await SquareMovementProcess2_EnterNext(way.Square))
            {
                await SquareMovementProcess3_MoveToNext(way);
                return way.Square;
            }
            if (_data.CurrentSquare?.NextDir is not Direction4.Fork)
                return null;
            _refused.Add((_data.RouteListNum, way.Dir));
        }
        return null;
    }

    /// <summary>Finds the way on, at a fork by the player's choice.</summary>
    async Task<Way?> SquareMovementProcess1_ExitCurrent()
    {
        _data.Phase = PhaseStatus.Move;
        var (route, index) = (_data.RouteListNum, _data.RouteListIndex);
        if (Square.GetSquareInfo(route, index) is not { } current)
            return null;
        if (current.NextDir is not Direction4.Fork)
        {
            if (Square.GetSquareInfo(route, index + 1) is { } next)
                return new(next, current.NextDir, null);
            return Square.GetNextForkInfo(route) is [var following, ..] ? Into(following) : null;
        }
        var ways = Square.GetNextForkInfo(route);
        if (ways.Count == 0)
            return null;
        if (ways.All(way => _refused.Contains((route, way.Dir))))
            _refused.RemoveWhere(refused => refused.Route == route);
        _data.Phase = PhaseStatus.Fork;
        var dir = await _presenter.ChooseWay([.. ways.Where(way => !_refused.Contains((route, way.Dir)))]);
        _data.Phase = PhaseStatus.Move;
        return Into(ways.First(way => way.Dir == dir));

        // Its square 0 is where the team stands.
        Way? Into(ForkInfo way) => Square.GetSquareInfo(way.Num, 1) is { } first ? new(first, way.Dir, way) : null;
    }

    /// <summary>Whether the team may enter.</summary>
    async Task<bool> SquareMovementProcess2_EnterNext(SquareInfo square)
    {
        if (!SquareManager.CheckIsEnter(square.Kind))
            return true;
        await RunEvent(square);
        _data.Phase = PhaseStatus.Move;
        return Event.IsSucceededEnterEvent;
    }

    async Task SquareMovementProcess3_MoveToNext(Way way)
    {
        await _presenter.Step(way.Square, way.Dir);
        if (way.NewRoute is { } route)
            (_data.RouteListNum, _data.RouteListIndex) = (route.Num, 0);
        _data.RouteListIndex++;
    }

    /// <summary>Some squares let nobody pass without their event.</summary>
    async Task SquareMovementProcess4_ThroughNext(SquareInfo square)
    {
        if (!SquareManager.CheckIsThrough(square.Kind))
            return;
        if (square.Kind is Warp_TypeThrough)
            Dice.Remaining = 1;
        _presenter.Face(square.Kind is Shop or Inn ? Direction4.Up : Direction4.Down);
        await RunEvent(square);
    }

    async Task SquareMovementProcess5_StopNext(SquareInfo square)
    {
        if (SquareManager.CheckIsStop(square.Kind))
            await RunEvent(square);
    }

    Task RunEvent(SquareInfo square)
    {
        _data.Phase = PhaseStatus.Event;
        return Event.EventSquare(square.Kind, square.EventId);
    }

    async Task TurnEndProcess()
    {
        _data.Phase = PhaseStatus.Buff;
        await _buff.StartTurnProcess();
        Dice.RestartDiceRoll();
        _data.Phase = PhaseStatus.Action;
        _data.SaveEventEnd();
    }

    /// <summary>A fight that was won without help makes the team more experienced.</summary>
    async Task GetExpProcess()
    {
        if (_data.BattleData is not { Exp: > 0 and var gain, IsWin: true, IsContinue: false })
            return;
        _data.ChangeAllCharaExperience(gain);
        await _presenter.RaiseTension(gain);
    }

    /// <summary>Takes the team to where the warp of its square leads; false when that is nowhere.</summary>
    public async Task<bool> WarpMovement()
    {
        if (Square.GetWarp(_data.RouteListNum, _data.RouteListIndex) is not var (target, route))
            return false;
        await _presenter.Warp(target);
        (_data.RouteListNum, _data.RouteListIndex) = (route, 0);
        return true;
    }
}
