/*
 * Holds what the trips of one company brought and prints many companies together. The shares of
 * trips won and unbeaten are worked out for each company first and then compared, the figures of a
 * trip come from all trips in one list, and those of a square are sums over all companies divided
 * by its visits.
 */
namespace Simulate;

/// <summary>What the trips of a company have brought.</summary>
sealed class Ledger
{
    public List<TripAccount> Trips { get; init; } = [];
    public Dictionary<SquareKind, SquareAccount> Squares { get; init; } = [];

    public static void Print(IReadOnlyList<Ledger> companies)
    {
        Console.WriteLine($"{"a company",-16}{"mean",12}{"error",8}{"1 in 10 has",18}{"half have",12}{"1 in 10 has",18}");
        PrintShare("won, %", static trip => trip.IsWon);
        PrintShare("unbeaten, %", static trip => trip.Defeats == 0);

        var trips = companies.SelectMany(static company => company.Trips).ToList();
        Console.WriteLine("\na trip");
        PrintTrip("turns", static trip => trip.Turns);
        PrintTrip("fights", static trip => trip.Fights);
        PrintTrip("gold", static trip => trip.Gold);
        PrintTrip("experience", static trip => trip.Experience);
        PrintTrip("level", static trip => trip.Level);
        PrintTrip("life left, %", static trip => trip.Life * 100);
        PrintTrip("items left", static trip => trip.Items);
        PrintTrip("treasures", static trip => trip.Treasures);

        Console.WriteLine($"\n{"a square",-16}{"visits a trip",14}{"pays gold",12}{"drive",8}{"life, %",10}{"items",8}{"treasures",11}");
        // Sorting before grouping puts the rows in the order of the kinds, since GroupBy keeps the
        // order in which keys first appear.
        foreach (var kind in companies.SelectMany(static company => company.Squares).OrderBy(static square => square.Key)
            .GroupBy(static square => square.Key, static square => square.Value))
        {
            int visits = kind.Sum(static square => square.Visits);
            // Squares that were only passed have an account but no visit. Leaving them out also
            // keeps Each from dividing by zero.
            if (visits > 0)
                Console.WriteLine($"{kind.Key,-16}{visits / (double)trips.Count,14:N2}{Each(static square => square.Gold),12}"
                    + $"{Each(static square => square.Drive),8}{Each(static square => square.Life * 100),10}"
                    + $"{Each(static square => square.Items),8}{Each(static square => square.Treasures),11}");

            // What a square gave in passing is in the sum too, though it adds no visit: 400 gold
            // over 4 visits print as 100.
            string Each(Func<SquareAccount, double> of) => kind.Sum(of) is var sum and not 0 ? (sum / visits).ToString("#,0.##") : "-";
        }

        // Each company gives one value, whatever its number of trips. It needs at least one, or
        // the share is NaN; Expedition.Read sees to that with at least one try for each.
        void PrintShare(string what, Func<TripAccount, bool> of) =>
            Print(what, companies.Select(company => 100.0 * company.Trips.Count(of) / company.Trips.Count), hasError: true);
        void PrintTrip(string what, Func<TripAccount, double> of) => Print(what, trips.Select(of));
    }

    /// <param name="hasError">Whether to say by how much the mean may be wrong.</param>
    static void Print(string what, IEnumerable<double> values, bool hasError = false)
    {
        var all = values.Order().ToList();
        // The standard error of the mean: values of 40 and 60 have the mean 50 and the error √(200
        // / 1 / 2) = 10. A single value gives NaN here, which the check of the count below keeps
        // out of the table.
        double mean = all.Average(), error = Math.Sqrt(all.Sum(value => Math.Pow(value - mean, 2)) / (all.Count - 1) / all.Count);
        // The places are cut to whole numbers in the sorted list: of 40 values they are 4, 20 and
        // 36, counted from 0.
        Console.WriteLine($"{what,-16}{mean,12:N1}{(hasError && all.Count > 1 ? $"± {error:N1}" : ""),8}"
            + $"{"at most " + all[all.Count / 10].ToString("N0"),18}{all[all.Count / 2],12:N0}"
            + $"{"at least " + all[all.Count * 9 / 10].ToString("N0"),18}");
    }
}

/// <summary>What came of a trip.</summary>
/// <param name="Defeats">How many of its fights were lost.</param>
/// <param name="Life">What was left of it, from 0 to 1.</param>
sealed record TripAccount(bool IsWon, int Defeats, int Turns, int Fights, long Gold, long Experience, int Level, double Life, int Items,
    int Treasures);

/// <summary>What a kind of square has done, over all trips.</summary>
sealed class SquareAccount
{
    public int Visits, Drive, Items, Treasures;
    public long Gold;
    public double Life;
}
