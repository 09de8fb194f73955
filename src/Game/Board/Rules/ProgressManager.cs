using Q8206.World.Data;

namespace Q8206.World.Sugoroku;

using static SquareKind;

/// <summary>Why the board stops playing.</summary>
public enum TripPause
{
    /// <summary>A fight waits in the record of the trip. Afterwards the trip is taken up again from there.</summary>
    Battle,
    /// <summary>The road is behind the team.</summary>
    Arrived,
    /// <summary>The team has taken a door that leads straight home.</summary>
    WentHome,
}

/// <summary>
/// The turns of a trip on the board. A turn is: choose what to do, walk square by square, run the events on the way, let the turn end and
/// save. Whoever shows the trip hands in the presenter; the rules themselves know no scene.
/// </summary>
public class ProgressManager
{
    /// <summary>How long a die with a fixed number is looked at before the team walks.</summary>
    static readonly TimeSpan DelayTime_SkipDiceRoll = TimeSpan.FromSeconds(0.4);

    /// <summary>The next square; the way to it, and the route when it begins another one.</summary>
    readonly record struct Way(SquareInfo Square, Direction4 Dir, ForkInfo? NewRoute);

    readonly DataManager _data;
    readonly IBoardPresenter _presenter;
    readonly TimeProvider _clock;
    readonly BuffManager _buff;
    readonly ItemManager _items;
    readonly HashSet<(int Route, Direction4 Dir)> _refused = [];

    /// <param name="clock">Measures the rules' own pauses.</param>
    /// <param name="instead">What happens on some kinds of squares instead of what <see cref="SquareEvents"/> says.</param>
    public ProgressManager(DataManager data, IBoardPresenter presenter, IRandom random, TimeProvider clock,
        IReadOnlyDictionary<SquareKind, SquareEvent>? instead = null)
    {
        (_data, _presenter, _clock) = (data, presenter, clock);
        Dice = new(data, random);
        Event = new(this, data, Dice, presenter, random, instead);
        _buff = new(Event);
        _items = new(Event);
    }

    public DiceManager Dice { get; }
    public EventManager Event { get; }
    SquareManager Square => _data.Square;
    HiddenTreasureManager Treasures => Event.HiddenTreasures;

    /// <summary>Enemies have taken over: walk and turn are over, whatever the die has left.</summary>
    bool IsInBattle => _data.Phase is PhaseStatus.Battle;

    /// <summary>No further turn follows, and the present one ends without what else happens at the end of a turn.</summary>
    bool IsOver => _data.Phase is PhaseStatus.Battle or PhaseStatus.End;

    /// <summary>Plays the trip from where its record left it, until the board has nothing more to do.</summary>
    public virtual async Task<TripPause> Play()
    {
        if (_data.IsClearStage)
        {
            // Only the settlement is left, and what there is to say before it.
            await _data.SaveReturn();
            await _presenter.Show(new Returning());
            await Event.Stories.Tell(ScenarioTiming.Cleared);
            return TripPause.Arrived;
        }
        await SugorokuStart();
        while (!IsOver && Square.HasWay(_data.RouteListNum, _data.RouteListIndex))
            await Turn();
        if (IsInBattle)
            return TripPause.Battle;
        if (IsOver)
            return TripPause.WentHome;
        _data.Phase = PhaseStatus.End;
        return TripPause.Arrived;
    }

    /// <summary>Leads to the first turn.</summary>
    protected virtual async Task SugorokuStart()
    {
        switch (_data.Phase)
        {
            case PhaseStatus.Start:
                await Treasures.OnActivateHiddenTreasure(_data.Phase = PhaseStatus.HiddenTreasure_Initial);
                _data.ChangeAllCharaHp_Rate(1);
                _data.Phase = PhaseStatus.Opening;
                await _presenter.Show(new Opening());
                await TellArrival();
                await Treasures.EventsHiddenTreasure(HiddenTreasureEvent.Other_ItemSquare);
                _data.Phase = PhaseStatus.Action;
                _data.ChangeDiceListInfo();
                await _data.SaveEventEnd();
                break;
            case PhaseStatus.Battle: // the team comes back from a fight
                await _data.SaveReturn();
                await _presenter.Show(new Returning());
                await TellArrival();
                if (_data.BattleData.IsContinue)
                    await Treasures.EventsHiddenTreasure(HiddenTreasureKind.Continue);
                await GetExpProcess();
                await TurnEndProcess();
                break;
            default: // the game was left on the way
                await _data.SaveReturn();
                await _presenter.Show(new Returning());
                await TellArrival();
                break;
        }
    }

    /// <summary>What a stage tells whoever has never been there. Nothing else can be done meanwhile.</summary>
    Task TellArrival()
    {
        _data.Phase = PhaseStatus.StoryScenario;
        return Event.Stories.Tell(ScenarioTiming.FirstEnter);
    }

    /// <summary>The player may do several things before one of them ends his turn.</summary>
    async Task Turn()
    {
        for (bool isOver = false, goesOn = false; !isOver; goesOn = true)
        {
            _data.Phase = PhaseStatus.Action;
            isOver = await _presenter.Ask(WhatNow(goesOn)) switch
            {
                TurnChoice.Die die => await PlayDie(die.Place),
                TurnChoice.Item item => await GoOnAfter(await _items.OnUseItem(item.Used)),
                TurnChoice.Reshuffle => await GoOnAfter(await _items.OnDiceShuffle()),
                var other => throw new InvalidOperationException($"Nobody can do this: {other}"),
            };
        }
        if (!IsOver)
            await TurnEndProcess();
    }

    ChooseTurn WhatNow(bool goesOn) => new(_data.DiceList,
        [.. _data.ItemSave.Keys.Select(id => _data.Tables.ItemMaster.GetValueOrDefault(id)).OfType<MasterItemData>().Where(_data.IsUseableItem)],
        _data.RemainingDiceShuffles, _data.GetAllCharacterHPAverageRate(), goesOn);

    /// <summary>Answers whether the item was the last that the team did in this turn.</summary>
    async Task<bool> GoOnAfter(AfterItem item)
    {
        if (item is AfterItem.TripIsOver)
            _data.Phase = PhaseStatus.End;
        if (item is AfterItem.TeamWalks)
        {
            await Task.Delay(DelayTime_SkipDiceRoll, _clock);
            await Walk(Dice.Remaining);
            return true;
        }
        return IsOver;
    }

    protected async Task<bool> PlayDie(int place)
    {
        _data.Phase = PhaseStatus.Dice;
        Dice.Selected = place;
        var kind = _data.DiceList[place];
        int number = Dice.Roll(kind);
        if (DiceManager.IsFixedDice(kind))
            await Task.Delay(DelayTime_SkipDiceRoll, _clock);
        else
            await _presenter.Show(new DieRolls(kind, number));
        await Treasures.EventsHiddenTreasure(HiddenTreasureKind.SelectDice, number);
        await Walk(number);
        return true;
    }

    /// <summary>Walks so far, or as far as the road goes.</summary>
    async Task Walk(int squares)
    {
        SquareInfo? reached = null;
        for (Dice.Remaining = squares; Dice.Remaining > 0 && await GoOn() is { } square; Dice.Remaining--)
        {
            reached = square;
            await SquareMovementProcess4_ThroughNext(square);
            if (IsInBattle)
                return;
        }
        await _presenter.Show(new TeamStands());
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
        {
            Fault.Note("分岐選択肢が不足しています");
            return null;
        }
        if (ways.All(way => _refused.Contains((route, way.Dir))))
            _refused.RemoveWhere(refused => refused.Route == route);
        _data.Phase = PhaseStatus.Fork;
        var dir = await _presenter.Ask(new ChooseWay([.. ways.Where(way => !_refused.Contains((route, way.Dir)))], Dice.Remaining));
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
        await _presenter.Show(new TeamSteps(way.Square, way.Dir));
        if (way.NewRoute is { } route)
            (_data.RouteListNum, _data.RouteListIndex) = (route.Num, 0);
        _data.RouteListIndex++;
    }

    /// <summary>Some squares let nobody pass without their event.</summary>
    protected virtual async Task SquareMovementProcess4_ThroughNext(SquareInfo square)
    {
        if (!SquareManager.CheckIsThrough(square.Kind))
            return;
        if (square.Kind is Warp_TypeThrough)
            Dice.Remaining = 1;
        _data.Phase = PhaseStatus.Event;
        await Event.EventExactlyStop(square.Kind, Dice.Remaining);
        await _presenter.Show(new TeamTurns(SquareEvents.Of(square.Kind).Faces));
        await RunEvent(square);
    }

    protected virtual async Task SquareMovementProcess5_StopNext(SquareInfo square)
    {
        if (SquareManager.CheckIsStop(square.Kind))
            await RunEvent(square);
    }

    protected Task RunEvent(SquareInfo square)
    {
        _data.Phase = PhaseStatus.Event;
        return Event.EventSquare(square.Kind, square.EventId, square.Pos);
    }

    async Task TurnEndProcess()
    {
        _data.Phase = PhaseStatus.Buff;
        await _buff.StartTurnProcess();
        await Treasures.OnActivateHiddenTreasure(_data.Phase = PhaseStatus.HiddenTreasure_TurnEnd);
        Dice.RestartDiceRoll();
        await Treasures.EventsHiddenTreasure(HiddenTreasureEvent.Other_DiceBingo);
        _data.Phase = PhaseStatus.Action;
        await _data.SaveEventEnd();
    }

    /// <summary>A fight that was won without help makes the team more experienced.</summary>
    async Task GetExpProcess()
    {
        if (_data.BattleData is not { Exp: > 0 and var gain, IsWin: true, IsContinue: false })
            return;
        await Event.ChangeTensionProcess(gain);
    }

    /// <summary>Takes the team to where the warp of its square leads; false when that is nowhere.</summary>
    public async Task<bool> WarpMovement()
    {
        if (Square.GetWarp(_data.RouteListNum, _data.RouteListIndex) is not var (target, route))
            return false;
        await _presenter.Show(new TeamGlides(target));
        (_data.RouteListNum, _data.RouteListIndex) = (route, 0);
        return true;
    }
}
