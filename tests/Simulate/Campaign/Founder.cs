using Q8206;
using Q8206.OfficeTop;
using Q8206.World.Data;

namespace Simulate;

/// <summary>What it took to get through a stage, counted from when it opened, and how the company stood then.</summary>
sealed class Chapter
{
    public int Trips, Tries, Won, Day, Relics, Colleagues, Rank;
    public double Minutes, Level;
    public long Funds;

    /// <summary>What each victory there has brought, the later ones too.</summary>
    public List<double> Pays { get; } = [];

    /// <summary>How long the fights took that were won there.</summary>
    public List<(EnemyGroup Group, double Seconds)> Victories { get; } = [];

    /// <summary>What each defeat has cost and brought. IsSurprise: the very first try, with a team of the level that the stage asks for.</summary>
    public List<(double Minutes, double Pay, bool IsFirst, bool IsSurprise)> Defeats { get; } = [];

    /// <summary>Null when nobody has asked for one.</summary>
    public Rehearsal? Rehearsal;
}

/// <summary>
/// Somebody who plays the whole game sensibly, but not perfectly: he trusts the level that a stage asks for more or less, trains where he has won
/// before, and watches no films. He sits down three times a day.
/// </summary>
sealed class Founder
{
    static readonly HomeTables Tables = BakedBoards.Home;

    /// <summary>When he plays, and for how many minutes at most. On the first evening he cannot stop.</summary>
    static readonly int[] Hours = [8, 13, 20];
    const double Sitting = 30, FirstSitting = 90;
    const long FirstEvening = 1_767_268_800 + 20 * TimeManager.Hour;

    /// <summary>After a defeat he trains until his team is so much better, or his patience ends.</summary>
    const double Lesson = 1.05;
    const int Patience = 4;

    readonly Household _household;
    readonly Travels _travels;

    /// <summary>How much of the level that a stage asks for is enough for him. He learns to trust it.</summary>
    double _daring;
    (int Trip, double Level) _defeat;

    long _now = FirstEvening, _satDown = FirstEvening;
    double _played, _firstDay;

    /// <param name="without">What he never touches: skills, relics, talents, rooms.</param>
    public Founder(uint seed, IReadOnlyCollection<string> without)
    {
        var random = new SingleRandom(seed);
        _daring = random.Range(0.75f, 1);
        _household = new(Tables, random, without);
        _travels = new(random) { NeverUses = without.Contains("skills") ? static _ => true : null };
        var common = Director.I.Common;
        // The server that comes with the game takes up a company that has a number and a password.
        DataStore.User.SetId($"{seed:000000000}");
        DataStore.User.SetPassword($"founder {seed}");
        DataStore.Scenario.SetComicFlag(true);
        common.Init();
        common.SaveInitialData();
        common.IsLogin = true; // his stamina comes back
        Spend(0);
    }

    /// <summary>A page for each stage that he has seen.</summary>
    public Dictionary<(int World, int Stage), Chapter> Diary { get; } = [];
    public int Trips { get; private set; }
    public bool IsThrough { get; private set; }

    /// <summary>Minutes that he played before he had to wait for the first time.</summary>
    public double FirstWait { get; private set; }

    /// <summary>From the second day on.</summary>
    public double MinutesADay => (_played - _firstDay) / TimeManager.Minute / Math.Max(Day - 1, 1);

    int Day => (int)((_now - FirstEvening + Hours[^1] * TimeManager.Hour) / TimeManager.Day) + 1;

    /// <summary>A trip, and what he does with its money.</summary>
    /// <param name="rehearsals">How often he tries a new stage before he goes there.</param>
    public void PlayRound(int rehearsals)
    {
        var newest = Newest();
        if (!Diary.TryGetValue((newest.WorldId, newest.StageId), out var page))
        {
            Diary[(newest.WorldId, newest.StageId)] = page = new();
            if (rehearsals > 0 && newest.StageId != Define.TutorialStageId)
                page.Rehearsal = Rehearsal.Play(newest, _travels, rehearsals, () => _household.Suppose(newest.RecommendedLevel));
        }
        DataStore.Together(() =>
        {
            var stage = Choose(newest);
            while (!_travels.CanAfford(stage) || _now - _satDown > (Day == 1 ? FirstSitting : Sitting) * TimeManager.Minute)
                Rest(isForced: !_travels.CanAfford(stage));
            var (result, seconds) = _travels.Go(stage);
            Trips++;
            page.Trips++;
            if (result.End is TripEnd.Cleared)
                Diary[(stage.WorldId, stage.StageId)].Pays.Add(result.Gold);
            Diary[(stage.WorldId, stage.StageId)].Victories.AddRange(_travels.Victories);
            Spend(seconds);
            if (stage == newest)
                Note(page, stage, result, seconds);
            Spend(_household.Manage());
            IsThrough = result.End is TripEnd.Cleared && Settlement.NextStage(Tables, stage.WorldId, stage.StageId) is null;
        });
    }

    /// <summary>Whether a stage is open to him.</summary>
    public static bool Has((int World, int Stage) stage) => DataStore.World.GetWorldProgressList().Exists(row => (row.Id, row.StageId) == stage);

    static MasterSugorokuWorldData Newest() => Tables.SugorokuWorldMaster[DataStore.Scenario.GetTutorial() is TutorialState.End
        ? DataStore.World.GetWorldProgressList().Max(row => (row.Id, row.StageId)) : (Define.TutorialWorldId, Define.TutorialStageId)];

    /// <summary>The newest stage, or the one before while it looks too hard.</summary>
    MasterSugorokuWorldData Choose(MasterSugorokuWorldData newest)
    {
        double level = _household.TeamLevel;
        bool dares = level >= newest.RecommendedLevel * _daring && (level > _defeat.Level * Lesson || Trips > _defeat.Trip + Patience);
        return dares ? newest : Tables.SugorokuWorldMaster.Values
            .LastOrDefault(stage => stage.StageId != Define.TutorialStageId && Unlocks.IsCleared(stage.WorldId, stage.StageId), newest);
    }

    void Note(Chapter page, MasterSugorokuWorldData stage, TripResult result, double seconds)
    {
        page.Tries++;
        page.Level = _household.TeamLevel;
        if (result.End is TripEnd.Lost)
        {
            bool isFirst = page.Tries == 1;
            page.Defeats.Add((seconds / TimeManager.Minute, result.Gold, isFirst, isFirst && page.Level >= stage.RecommendedLevel));
            (_defeat, _daring) = ((Trips, page.Level), Math.Min(_daring * Lesson, 1));
            return;
        }
        page.Won++;
        (page.Minutes, page.Day, page.Rank) = (_played / TimeManager.Minute, Day, result.CompanyLevel);
        page.Funds = DataStore.User.GetMoney();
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
            FirstWait = _played / TimeManager.Minute;
        long midnight = _now - _now % TimeManager.Day;
        _satDown = Hours.Append(Hours[0] + 24).Select(hour => midnight + hour * TimeManager.Hour).First(time => time > _now);
        Pass(_satDown - _now);
        Spend(_household.Manage());
    }
}
