/*
 * Puts a trip into the save and shows it in the gallery, each page at another moment or with other
 * actions. Board's constructor loads the tables, writes the save and then adds the
 * SugorokuManager; the pages change the start by overriding Square, Dice, Relics or Items. For
 * each picture Before is called, where most pages first let Board's version settle the scene and
 * then press, drag or change data. Pictures build on each other, so what is done at picture 0 is
 * still in effect later.
 */
using Q8206;
using Q8206.World.Sugoroku;
using Q8206.World.Sugoroku.Dice;
using Q8206.World.Sugoroku.UI;

namespace Gallery;

/// <summary>A trip, on any stage with any team: --stage 1-2 --team 1,5,7 --companions 1,3 --relics 48 --dice 4,4,4 --seed 3 --square 6.
/// Square 0 begins a new one; --route 3 counts the squares of another road.</summary>
class Board : TripPage
{
    /// <summary>
    /// Board's constructor uses these, possibly before a subclass's constructor body has run, so
    /// overrides must not rely on anything set there.
    /// </summary>
    protected virtual int Square => 6;
    protected virtual int[] Dice => [3, 0, 1];
    protected virtual int[] Relics => [13, 17, 23, 31, 33, 35, 36, 45, 53];
    protected virtual (int Id, int Number)[] Items => [(61, 3), (62, 2), (77, 1), (74, 1), (80, 1), (79, 1), (76, 1)];

    public Board()
    {
        int[] team = Numbers("team", [1, 2, 3, 4, 5]), relics = Numbers("relics", Relics), dice = Numbers("dice", Dice);
        Director.I.Fade.SwitchFadeImmediately(true);
        // Not awaited: the constructor returns while the tables may still be loading, and the wait
        // in Before leaves time for the rest.
        Begin().Forget();

        async Task Begin()
        {
            var tables = await Load();
            DataStore.Scenario.SetStoryScenarioList(Enum.GetValues<StoryScenario>());
            Send(tables, team, level: 10, skillLevel: 1, workers: 5);
            DataStore.HiddenTreasure.SetHiddenTreasureList(relics.Select(relic => new UserHiddenTreasureData { Id = relic, IsEquip = 1 }));
            // An option of 0 is kept, since only a missing one falls back to Square. It then fails
            // the test for > 0, and no trip under way is written.
            if ((Program.Number("square") ?? Square) is > 0 and var square)
            {
                DataStore.Dispatch.SetPhaseStatus(PhaseStatus.Action);
                DataStore.Dispatch.SetRouteListNum(Program.Number("route") ?? 0);
                DataStore.Dispatch.SetRouteListIndex(square);
                DataStore.Dispatch.SetPlayerGold(12480);
                DataStore.Dispatch.SetDiceList(dice.Select(die => new UserDiceData { Id = die }));
                DataStore.Dispatch.SetItemList(Items.Select(item => new UserItemData { Id = item.Id, Quantity = item.Number }));
            }
            // Comes last, so that the save is complete when the manager starts.
            Add(new SugorokuManager());
        }
    }

    public override void Before(int picture)
    {
        // Later pictures go on from the state of the one before and need no such wait.
        if (picture == 0)
            Settle(150);
    }

    protected void Mark(int die)
    {
        // The die has to be on the stage already, so call this after Board's Before.
        Press(Found(this, node => node is DiceButton button && button.Index == die)!);
        Settle(20);
    }

    protected void Take(int die)
    {
        // The first press only marks the die; the second, on the marked die, plays it.
        for (int i = 0; i < 2; i++)
            Mark(die);
    }

    protected static void Drag(Vector2 from, Vector2 way)
    {
        // Positions are given in canvas units, but input events are in pixels.
        float pixels = Engine.Current.Canvas.PixelsPerUnit;
        Engine.Current.Step([new(InputKind.PointerDown, from * pixels)]);
        // Twenty steps of equal length: from (400, 600) by (-200, 180), step 10 is at (300, 690)
        // and step 20 at (200, 780), where the pointer is then lifted.
        for (int i = 1; i <= 20; i++)
            Engine.Current.Step([new(InputKind.PointerMove, (from + way * i / 20) * pixels)]);
        Engine.Current.Step([new(InputKind.PointerUp, (from + way) * pixels)]);
    }
}

/// <summary>The land of a stage, without the road and those who wait on it.</summary>
sealed class BoardLand : Board
{
    public override void Before(int picture)
    {
        // Has to come first, since the map is looked up right after it.
        base.Before(picture);
        Find<Q8206.World.Sugoroku.Map.SugorokuMap>()!.SwitchDisplaySugorokuMap(false);
    }
}

/// <summary>A die is marked, and the squares that it reaches.</summary>
sealed class BoardDie : Board
{
    public override void Before(int picture)
    {
        base.Before(picture);
        Mark(0);
    }
}

/// <summary>An item is looked at and used: --item 77.</summary>
sealed class BoardItem : Board
{
    /// <summary>
    /// The bag holds this one kind of item, so the first InventoryItem found is the one wanted.
    /// </summary>
    protected override (int Id, int Number)[] Items => [(Program.Number("item") ?? 62, 2)];

    public override (int, int) Motion => (10, 30);

    public override void Before(int picture)
    {
        base.Before(picture);
        if (picture == 0)
        {
            Press(Find<InventoryItem>()!);
            Settle(20);
        }
        // The item is opened at picture 0 and used at picture 1; the other eight pictures show
        // what follows.
        if (picture == 1)
            Tap("Use", 20);
    }
}

/// <summary>A full bag: flags, many people, and the windows behind them. --window Status|Bag|Buff2, --then Member1.</summary>
sealed class BoardFull : Board
{
    public override void Before(int picture)
    {
        base.Before(picture);
        var data = Find<BoardPresenter>()!.Data;
        foreach (int companion in (ReadOnlySpan<int>)[1, 2, 3])
            data.AddCompanion(companion);
        // Three entries share the Id 2 but differ in value, duration and icon, so the page shows
        // how several buffs of one kind appear together.
        data.AddBuff([
            new() { Id = 2, ValueF = 0.08f, Remaining = 3, IconName = data.IconOf(SquareKind.BuffAttack) },
            new() { Id = 2, ValueF = 0.07f, Remaining = 1, IconName = data.Tables.ItemMaster[84].Icon },
            new() { Id = 2, ValueF = 0.05f, IsInfinity = 1, IconName = data.IconOf(HiddenTreasureEvent.InitialItem_HealRank1) },
            new() { Id = 7, ValueF = 0.125f, IsInfinity = 1 }, new() { Id = 10, Remaining = 3 }, new() { Id = 8, ValueF = 100, Remaining = 2 },
        ]);
        // Takes up to 14 items: junk, goods, and those that belong to a relic of this world. The
        // amounts run 1, 5, 9 and begin again.
        foreach (var (i, item) in data.Tables.ItemMaster.Values.Where(item => item.TreasureType is TreasureType.Junk or TreasureType.Goods
            || data.Tables.HiddenTreasureMaster.Values.Any(relic => relic.ItemId == item.Id && relic.WorldId == data.WorldId)).Take(14).Index())
            data.AddTreasure(item.Id, 1 + i % 3 * 4);
        // Called after the data is filled, so that the trip is shown with it.
        Find<MainUIManager>()!.ShowTrip();
        Settle(60);
        // The order matters: "then" may name something that appears only in the window opened
        // before.
        foreach (string option in (ReadOnlySpan<string>)["window", "then"])
            if (Program.Option(option) is { } name)
                Tap(name, 80);
    }
}

/// <summary>The whole hand can be rolled anew.</summary>
sealed class BoardReshuffle : Board
{
    public override void Before(int picture)
    {
        base.Before(picture);
        Tap("DiceShuffle", 20);
    }
}

/// <summary>The open die tumbles over the board.</summary>
sealed class BoardRoll : Board
{
    public override (int, int) Motion => (10, 13);

    public override void Before(int picture)
    {
        base.Before(picture);
        if (picture == 0)
            Take(1);
    }
}

/// <summary>A team walks to a fork, where it has the choice.</summary>
sealed class BoardFork : Board
{
    /// <summary>
    /// The team has to start close enough to the fork for the first of these dice to bring it
    /// there.
    /// </summary>
    protected override int Square => 15;
    protected override int[] Dice => [3, 11, 6];

    public override (int, int) Motion => (5, 30);

    public override void Before(int picture)
    {
        base.Before(picture);
        if (picture == 0)
            Take(0);
    }
}

/// <summary>The player looks around, far from the team, and from farther away.</summary>
sealed class BoardAway : Board
{
    public override (int, int) Motion => (3, 60);

    public override void Before(int picture)
    {
        base.Before(picture);
        // Picture 0 drags and picture 1 turns the wheel; picture 2 only shows how the view comes
        // to rest.
        if (picture == 0)
            Drag(new(400, 600), new(-200, 180));
        if (picture == 1)
            Find<MoveSugorokuCamera>()!.OnWheel(new(0, -8));
    }
}

/// <summary>A new trip is announced.</summary>
sealed class BoardOpening : Board
{
    /// <summary>
    /// With 0 no trip under way is written to the save, unless --square says otherwise.
    /// </summary>
    protected override int Square => 0;

    public override (int, int) Motion => (10, 40);

    /// <summary>
    /// Leaves out Board's long wait, which would let the announcement pass before the first
    /// picture.
    /// </summary>
    public override void Before(int picture) { }
}

/// <summary>A whole trip that plays itself: every ten seconds a picture.</summary>
sealed class BoardTrip : Board
{
    protected override int Square => 0;

    public override (int, int) Motion => (10, 600);

    public override void Before(int picture) { }

    /// <summary>Presses whatever waits for the player, without haste.</summary>
    protected override void OnUpdate()
    {
        // Acts on every 30th frame at most, and not while the cover is on.
        if (Time.Frame % 30 != 0 || Engine.Current.Pointers.Cover.IsOn)
            return;
        // The board is missing while the tables are still loading.
        if (Find<BoardPresenter>() is not { } board)
            return;
        // Open questions come first, then a die already marked, so that the second press plays it
        // instead of marking another. Otherwise the dice take turns: frame 30 tries index 1, frame
        // 60 index 2, frame 90 index 0. If that die cannot be used, a later turn tries the next.
        var waiting = BoardSquare.Last(board.Dialog) ?? Found(this, node => node is DiceButton { IsEnable: true, IsSelected: true })
            ?? Found(this, node => node is DiceButton { IsEnable: true } die && die.Index == Time.Frame / 30 % 3);
        if (waiting != null)
            Press(waiting);
    }
}
