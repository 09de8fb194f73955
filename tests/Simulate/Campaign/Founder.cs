using Q8206;
using Q8206.Data;
using Q8206.Definition;
using Q8206.Locker;
using Q8206.OfficeTop;
using Q8206.Util;
using Q8206.World.Battle;
using Q8206.World.Data;
using Q8206.World.Sugoroku;

namespace Simulate;

/// <summary>What it took to get through a stage, counted from when it opened, and how the company stood then.</summary>
sealed class Chapter
{
    public int Trips, Tries, Won, Day, Relics, Colleagues, Rank;
    public double Minutes, Pay, Level;
    public long Funds;
}

/// <summary>
/// Somebody who plays the whole game sensibly, but not perfectly: he trusts the level that a stage asks for, trains where he has won before,
/// never pays for a second chance and watches no films. He sits down three times a day.
/// </summary>
sealed class Founder
{
    static readonly HomeTables Tables = BakedBoards.Home;

    /// <summary>When he plays, and how long at most. On the first evening he cannot stop.</summary>
    static readonly int[] Hours = [8, 13, 20];
    const double Sitting = 30, FirstSitting = 90;
    const long FirstEvening = 1_767_268_800 + 20 * TimeManager.Hour;

    /// <summary>After a defeat his team has to be so much better.</summary>
    const double Lesson = 1.05;

    readonly SingleRandom _random;
    readonly Household _household;
    readonly Watch _watch;
    readonly DispatchStart _dispatch = new(Tables, Director.I.Common);
    readonly Dictionary<(int, int), double> _respect = [];

    /// <summary>How much of the level that a stage asks for is enough for him.</summary>
    readonly double _daring;

    long _now = FirstEvening, _satDown = FirstEvening;
    double _played, _firstDay;

    public Founder(uint seed)
    {
        _random = new(seed);
        _daring = _random.Range(0.75f, 1);
        _watch = new(new(_random, IsGreedy: true));
        _household = new(Tables, _random);
        var common = Director.I.Common;
        DataStore.User.SetId($"{seed}");
        common.Init();
        common.SaveInitialData();
        Pass(0);
    }

    /// <summary>A page for each stage that he has seen.</summary>
    public Dictionary<(int World, int Stage), Chapter> Diary { get; } = [];
    public int Trips { get; private set; }
    public bool IsThrough { get; private set; }

    /// <summary>Minutes that he played before he had to wait for the first time.</summary>
    public double FirstWait { get; private set; }
    public double MinutesADay => (_played - _firstDay) / 60 / Math.Max(Day - 1, 1);

    int Day => (int)((_now - FirstEvening + Hours[^1] * TimeManager.Hour) / TimeManager.Day) + 1;

    /// <summary>A trip, and what he does with its money.</summary>
    public void PlayRound() => DataStore.Together(() =>
    {
        var newest = Newest();
        var stage = Choose(newest);
        if (DataStore.Scenario.GetTutorial() is TutorialState.End)
            while (!_dispatch.CanAfford(stage.Stamina) || (_now - _satDown) / 60.0 > (Day == 1 ? FirstSitting : Sitting))
                Rest(isForced: !_dispatch.CanAfford(stage.Stamina));
        var result = Travel(stage);
        Trips++;
        Note(newest, stage, result);
        Spend(_household.Manage());
        IsThrough = result.End is TripEnd.Cleared && Settlement.NextStage(Tables, stage.WorldId, stage.StageId) is null;
    });

    static MasterSugorokuWorldData Newest() => DataStore.Scenario.GetTutorial() is not TutorialState.End
        ? Tables.SugorokuWorldMaster[(Define.TutorialWorldId, Define.TutorialStageId)]
        : Tables.SugorokuWorldMaster[DataStore.World.GetWorldProgressList().Max(row => (row.Id, row.StageId))];

    /// <summary>The newest stage, or the one before while it looks too hard.</summary>
    MasterSugorokuWorldData Choose(MasterSugorokuWorldData newest)
    {
        double needed = Math.Max(newest.RecommendedLevel * _daring, _respect.GetValueOrDefault((newest.WorldId, newest.StageId)));
        return _household.TeamLevel >= needed ? newest : Tables.SugorokuWorldMaster.Values
            .LastOrDefault(stage => stage.StageId != Define.TutorialStageId && Unlocks.IsCleared(stage.WorldId, stage.StageId), newest);
    }

    TripResult Travel(MasterSugorokuWorldData stage)
    {
        bool isFirst = stage.StageId == Define.TutorialStageId;
        if (isFirst)
            RunRecord.Prepare(Tables, Director.I.Common);
        else
            _dispatch.Begin(stage.WorldId, stage.StageId, 0, out _);
        var state = RunState.Load();
        var play = new Trip(Tables, BakedBoards.Routes(stage.WorldId, stage.StageId), _watch, _random, Fight).Play(state);
        var result = play.GetAwaiter().GetResult().Settle(Trip.IsLost(state) ? TripEnd.Lost : TripEnd.Cleared,
            isFirst ? static () => DataStore.Scenario.SetTutorial(TutorialState.End) : null);
        Spend(_watch.Take());
        return result;
    }

    void Fight(RunState trip)
    {
        var fight = UnseenFight.Play(Tables, BakedBoards.Figures, trip, _random.Next(), _random);
        _watch.Add(fight.Clock.Now);
        if (fight.IsWon)
            return;
        if (trip.IsTutorial)
            fight.Data.Continue(SecondChance.Lesson);
        else
            trip.ContinueCount = 0;
    }

    void Note(MasterSugorokuWorldData newest, MasterSugorokuWorldData stage, TripResult result)
    {
        var place = (newest.WorldId, newest.StageId);
        if (!Diary.TryGetValue(place, out var page))
            Diary[place] = page = new();
        page.Trips++;
        if (stage != newest)
            return;
        page.Tries++;
        page.Level = _household.TeamLevel;
        if (result.End is TripEnd.Lost)
        {
            _respect[place] = page.Level * Lesson + 0.5;
            return;
        }
        page.Won++;
        page.Pay = result.Gold;
        (page.Minutes, page.Day, page.Funds, page.Rank) = (_played / 60, Day, DataStore.User.GetMoney(), result.CompanyLevel);
        page.Relics = DataStore.HiddenTreasure.GetHiddenTreasureList().Count;
        page.Colleagues = DataStore.Character.GetCharacterList().Count;
    }

    /// <summary>Plays for some seconds.</summary>
    void Spend(double seconds)
    {
        _played += seconds;
        if (Day == 1)
            _firstDay = _played;
        Pass((long)seconds);
    }

    void Pass(long seconds) => Director.I.Time.Synchronise(_now += seconds);

    /// <summary>Closes the game until the next time.</summary>
    void Rest(bool isForced)
    {
        if (isForced && FirstWait == 0)
            FirstWait = _played / 60;
        long midnight = _now - _now % TimeManager.Day;
        _satDown = Hours.Select(hour => midnight + hour * TimeManager.Hour).Append(midnight + TimeManager.Day + Hours[0] * TimeManager.Hour)
            .First(time => time > _now);
        Pass(_satDown - _now);
        Spend(_household.Manage());
    }
}
