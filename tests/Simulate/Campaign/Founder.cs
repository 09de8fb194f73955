using Q8206;
using Q8206.OfficeTop;
using Q8206.World.Data;

namespace Simulate;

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

    /// <summary>A few days: whoever cannot go anywhere then never will.</summary>
    const int MostRests = 10;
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
        var random = LuckOf(seed);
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

    /// <summary>Neighbouring seeds themselves would begin with nearly the same numbers, and make players equally daring.</summary>
    public static SingleRandom LuckOf(uint seed) => new(seed * 0x9E3779B9);

    public Diary Diary { get; } = new();

    int Day => (int)((_now - FirstEvening + Hours[^1] * TimeManager.Hour) / TimeManager.Day) + 1;

    /// <summary>A trip, and what he does with its money.</summary>
    /// <param name="rehearsals">How often he tries a new stage before he goes there.</param>
    public void PlayRound(int rehearsals)
    {
        var newest = Newest();
        var page = Diary.Of(newest);
        if (page is null)
        {
            Diary.Pages.Add(page = new() { World = newest.WorldId, Stage = newest.StageId });
            if (rehearsals > 0 && newest.StageId != Define.TutorialStageId)
                page.Rehearsal = Rehearsal.Play(newest, _travels, rehearsals, () => _household.Suppose(newest.RecommendedLevel));
        }
        DataStore.Together(() =>
        {
            var stage = Choose(newest);
            for (int rests = 0; !_travels.CanAfford(stage) || _now - _satDown > (Day == 1 ? FirstSitting : Sitting) * TimeManager.Minute; rests++)
            {
                if (rests > MostRests)
                    throw new InvalidOperationException("However long he rests, he never gets the stamina for another trip.");
                Rest(isForced: !_travels.CanAfford(stage));
            }
            var (result, seconds) = _travels.Go(stage);
            Diary.Trips++;
            page.Trips++;
            if (result.End is TripEnd.Cleared)
                Diary.Of(stage)!.Pays.Add(result.Gold);
            Diary.Of(stage)!.Victories.AddRange(_travels.Victories);
            Spend(seconds);
            if (stage == newest)
                Note(page, result, seconds);
            Spend(_household.Manage());
            Diary.IsThrough = result.End is TripEnd.Cleared && Settlement.NextStage(Tables, stage.WorldId, stage.StageId) is null;
        });
    }

    /// <summary>Whether a stage is open to him. None is before the first trip.</summary>
    public static bool Has((int World, int Stage) stage) => DataStore.Scenario.GetTutorial() is TutorialState.End
        && DataStore.World.GetWorldProgressList().Exists(row => (row.Id, row.StageId) == stage);

    static MasterSugorokuWorldData Newest() => Tables.SugorokuWorldMaster[DataStore.Scenario.GetTutorial() is TutorialState.End
        ? DataStore.World.GetWorldProgressList().Max(row => (row.Id, row.StageId)) : (Define.TutorialWorldId, Define.TutorialStageId)];

    /// <summary>The newest stage, or the one before while it looks too hard.</summary>
    MasterSugorokuWorldData Choose(MasterSugorokuWorldData newest)
    {
        double level = _household.TeamLevel;
        bool dares = level >= newest.RecommendedLevel * _daring && (level > _defeat.Level * Lesson || Diary.Trips > _defeat.Trip + Patience);
        return dares ? newest : Tables.SugorokuWorldMaster.Values
            .LastOrDefault(stage => stage.StageId != Define.TutorialStageId && Unlocks.IsCleared(stage.WorldId, stage.StageId), newest);
    }

    void Note(Chapter page, TripResult result, double seconds)
    {
        double level = _household.TeamLevel;
        page.Tries.Add(new(result.End is TripEnd.Cleared, level, _travels.Last, seconds / TimeManager.Minute, result.Gold));
        if (!page.IsCleared)
        {
            (_defeat, _daring) = ((Diary.Trips, level), Math.Min(_daring * Lesson, 1));
            return;
        }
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
        Diary.MinutesADay = (_played - _firstDay) / TimeManager.Minute / Math.Max(Day - 1, 1);
        Pass((long)seconds);
    }

    void Pass(long seconds) => Director.I.Time.Synchronise(_now += seconds);

    /// <summary>Closes the game until the next time.</summary>
    void Rest(bool isForced)
    {
        if (isForced && Diary.FirstWait == 0)
            Diary.FirstWait = _played / TimeManager.Minute;
        long midnight = _now - _now % TimeManager.Day;
        _satDown = Hours.Append(Hours[0] + 24).Select(hour => midnight + hour * TimeManager.Hour).First(time => time > _now);
        Pass(_satDown - _now);
        Spend(_household.Manage());
    }
}
