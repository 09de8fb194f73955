using Q8206;
using Q8206.World.Data;

namespace Simulate;

/// <summary>
/// Plays each trip in several ways with the same chance, on the same road and with the same dice, so that little but their difference tells.
/// Won or lost would say too little about a trip: what counts is how much life it costs a team that gets up whenever it has fallen. Foes are as
/// strong that five trips of six are won: stronger ones would leave more to chance.
/// </summary>
/// <param name="cost">What a trip has cost.</param>
sealed class Comparison(MasterSugorokuWorldData stage, uint seed, Func<Travels, double> cost)
{
    /// <summary>Trips to find out how strong foes must be, and the first step on the way, as a share of the level that the stage asks for.</summary>
    const int Search = 40, VictoriesPerDefeat = 5;
    const double FirstStep = 0.15;

    /// <summary>By how much foes differ from trip to trip, likewise: it shows what a level more of them costs.</summary>
    const double Spread = 0.1;

    readonly SingleRandom _random = new(seed);
    readonly List<(double Harder, double Cost)> _usual = [];
    readonly Dictionary<string, List<(Outcome Usual, Outcome Other)>> _ways = [];
    double _middle, _harder;
    uint _luck;

    /// <summary>How many levels stronger foes may be in one way, give or take an error, and how much more a trip pays and lasts.</summary>
    public sealed record Worth(string Name, double Levels, double Error, double Pay, double Seconds);

    sealed record Outcome(bool IsWon, double Cost, double Pay, double Seconds);

    /// <summary>What the fights took, one with another. What heals on the road does not count.</summary>
    public static double LifeInFights(Travels trip) => trip.Lives.Average(static fight => fight.Before - fight.After);

    /// <summary>What was gone with each fall, and at the end.</summary>
    public static double LifeInAll(Travels trip) =>
        trip.Lives.Where(fight => fight.After <= 0 || fight == trip.Lives[^1]).Sum(static fight => 1 - fight.After);

    /// <summary>Finds out how strong foes may be.</summary>
    public void Begin(Func<SingleRandom, Travels> usual)
    {
        for (int i = 1; i <= Search; i++)
        {
            (_luck, _harder) = (_random.Next(), _middle);
            _middle += (Go(usual).IsWon ? 1.0 / VictoriesPerDefeat : -1) * FirstStep * stage.RecommendedLevel / Math.Sqrt(i);
        }
    }

    /// <summary>The next trip, in the usual way and in others.</summary>
    public void Play(Func<SingleRandom, Travels> usual, IEnumerable<(string Name, Func<SingleRandom, Travels> Way)> others)
    {
        (_luck, _harder) = (_random.Next(), _middle + _random.Range(-1f, 1f) * Spread * stage.RecommendedLevel);
        var known = Go(usual);
        _usual.Add((_harder, known.Cost));
        foreach (var (name, way) in others)
        {
            if (!_ways.TryGetValue(name, out var trips))
                _ways[name] = trips = [];
            trips.Add((known, Go(way)));
        }
    }

    public IEnumerable<Worth> Results()
    {
        double harder = _usual.Average(static trip => trip.Harder);
        double level = _usual.Sum(trip => (trip.Harder - harder) * trip.Cost) / _usual.Sum(trip => Math.Pow(trip.Harder - harder, 2));
        foreach (var (name, trips) in _ways)
        {
            double saved = trips.Average(static trip => trip.Usual.Cost - trip.Other.Cost);
            double error = Math.Sqrt(trips.Sum(trip => Math.Pow(trip.Usual.Cost - trip.Other.Cost - saved, 2))) / trips.Count;
            yield return new(name, saved / level, error / level, More(static trip => trip.Pay), More(static trip => trip.Seconds));

            double More(Func<Outcome, double> of) => trips.Sum(trip => of(trip.Other)) / trips.Sum(trip => of(trip.Usual)) - 1;
        }
    }

    Outcome Go(Func<SingleRandom, Travels> way)
    {
        Outcome? outcome = null;
        Rehearsal.Pretend(() =>
        {
            var travels = way(new(_luck));
            travels.Harder = _harder;
            Director.I.Common.SetStamina(Director.I.Common.MaxStamina, false);
            var (result, seconds) = travels.Go(stage);
            outcome = new(travels.Victories.Count == travels.Lives.Count, cost(travels), result.Gold, seconds);
        });
        return outcome!;
    }
}
