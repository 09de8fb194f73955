/*
 * Prints to the console what simulated campaigns went through: how stages were cleared, how tries
 * were lost, and how rehearsals came out. Print runs the three tables in turn over the same
 * diaries. The tables of stages and rehearsals follow the order of the stage master and collect
 * their pages through PagesOf, while the table of defeats takes the pages of all players as one
 * list and groups them by world.
 */
namespace Simulate;

/// <summary>What the campaigns of some players have asked of them.</summary>
static class Report
{
    public static void Print(IReadOnlyList<Diary> players)
    {
        Console.WriteLine("What it took from the opening of a stage until it was cleared, and how they stood then:\n");
        PrintStages(players);
        Console.WriteLine($"\n{"Players who saw the last scene:",-34}{players.Count(player => player.IsThrough)}");
        Console.WriteLine($"{"Minutes until stamina ran out:",-34}{players.Average(player => player.FirstWait):N0}");
        Console.WriteLine($"{"Minutes a day, from the second on:",-34}{players.Average(player => player.MinutesADay):N0}");
        PrintDefeats([.. players.SelectMany(player => player.Pages).Where(page => page.Stage != Define.TutorialStageId)]);
        PrintRehearsals(players);
    }

    static void PrintStages(IReadOnlyList<Diary> players)
    {
        Console.WriteLine($"{"",-6}{"trips",6}{"most",6}{"tries",6}{"won, %",8}{"minutes",9}{"day",6}{"pays",9}{"funds",10}{"level",7}"
            + $"{"asked",7}{"relics",8}{"colleagues",12}{"rank",6}{"fights, s",11}{"last, s",9}{"longest",9}");
        foreach (var stage in BakedBoards.Home.SugorokuWorldMaster.Values)
        {
            // Players who came to the stage without clearing it are left out, so the means speak
            // only of those who got through. The first stage that nobody cleared ends the table.
            // That check also keeps Average and Max below from an empty list, on which they would
            // throw.
            var pages = PagesOf(players, stage).FindAll(static page => page.IsCleared);
            if (pages.Count == 0)
                break;
            // A cleared page counts as one win, so the share of tries won is one over their mean
            // number: 1.25 tries on average give 100 / 1.25 = 80 %. The level is that of the last
            // try. Widths have to match those of the heading.
            Console.WriteLine($"{stage.WorldId + "-" + stage.StageId,-6}{Mean(page => page.Trips),6:N1}{pages.Max(page => page.Trips),6}"
                + $"{Mean(page => page.Tries.Count),6:N1}{100 / Mean(page => page.Tries.Count),8:N0}"
                + $"{Mean(page => page.Minutes),9:N0}{Mean(page => page.Day),6:N1}"
                + $"{pages.SelectMany(page => page.Pays).Average(),9:N0}{Mean(page => page.Funds),10:N0}{Mean(page => page.Tries[^1].Level),7:N1}"
                + $"{stage.RecommendedLevel,7}{Mean(page => page.Relics),8:N0}{Mean(page => page.Colleagues),12:N1}{Mean(page => page.Rank),6:N0}"
                + $"{Seconds(EnemyGroup.Normal).Average(),11:N1}{Seconds(EnemyGroup.Boss).Average(),9:N1}{Seconds(EnemyGroup.Boss).Max(),9:N1}");

            double Mean(Func<Chapter, double> of) => pages.Average(of);
            // Where no won fight is of this kind, DefaultIfEmpty puts in a single 0, so that
            // Average and Max give 0 instead of throwing.
            IEnumerable<double> Seconds(EnemyGroup group) => pages.SelectMany(page => page.Victories).Where(fight => fight.Group == group)
                .Select(static fight => fight.Seconds).DefaultIfEmpty();
        }
    }

    /// <summary>How often somebody fails who comes to a stage for the first time, and whether he gets on when he comes back.</summary>
    static void PrintDefeats(IReadOnlyList<Chapter> pages)
    {
        Console.WriteLine("\nFirst tries lost, give or take an error, and lost with the level that is asked for. Second tries won."
            + " Of all defeats, those at the end of the road, and what one took and brought:\n");
        Console.WriteLine($"{"world",-7}{"lost, %",14}{"-1",5}{"-2",5}{"-3",5}{"ready, %",10}{"2nd won, %",16}{"-1",5}{"-2",5}{"-3",5}"
            + $"{"at the end, %",15}{"minutes",9}{"pays",8}");
        // Pages without a try have to go first, because Tries[0] is read below.
        foreach (var world in pages.Where(static page => page.Tries.Count > 0).GroupBy(static page => page.World))
        {
            var defeats = world.SelectMany(static page => page.Tries).Where(static one => !one.IsWon).ToList();
            // The share under "ready" is taken of all tried pages of the world, not just of those
            // with the level: of 10 pages, 4 with the level and 1 of these lost, it is 10 %, not
            // 25 %.
            Console.WriteLine($"{world.Key,-7}{Shares(world, static page => !page.Tries[0].IsWon),29}"
                + $"{Share(world, static page => !page.Tries[0].IsWon && page.Tries[0].Level >= AskedBy(page)),10}"
                + $"{Shares(world.Where(static page => page.Tries.Count > 1), static page => page.Tries[1].IsWon),31}"
                + $"{Share(defeats, static one => one.Last is EnemyGroup.Boss),15}{defeats.Select(static one => one.Minutes).DefaultIfEmpty().Average(),9:N1}"
                + $"{defeats.Select(static one => one.Pay).DefaultIfEmpty().Average(),8:N0}");
        }

        // In the whole world, and in each of its stages.
        static string Shares(IEnumerable<Chapter> tries, Func<Chapter, bool> of)
        {
            var all = tries.ToList();
            // Without pages this is 0 / 0.0, which gives NaN and does not throw. The error is then
            // left empty and Share answers with a dash.
            double share = all.Count(of) / (double)all.Count;
            // The standard error of a share, in points: 20 of 100 give the root of 0.2 * 0.8 /
            // 100, which is 0.04 and prints as 4.
            string error = all.Count == 0 ? "" : $" ± {100 * Math.Sqrt(share * (1 - share) / all.Count),2:N0}";
            return $"{Share(all, of) + error,14}" + string.Concat(Enumerable.Range(1, Define.LastStage).Select(stage =>
                $"{Share(all.Where(page => page.Stage == stage), of),5}"));
        }

        static string Share<T>(IEnumerable<T> all, Func<T, bool> of) => all.Any() ? $"{100.0 * all.Count(of) / all.Count():N0}" : "-";
        static int AskedBy(Chapter page) => BakedBoards.Home.SugorokuWorldMaster[(page.World, page.Stage)].RecommendedLevel;
    }

    static void PrintRehearsals(IReadOnlyList<Diary> players)
    {
        if (!players.Any(static player => player.Pages.Exists(static page => page.Rehearsal is not null)))
            return;
        Console.WriteLine($"\nWith just the level that a stage asks for, foes might have so many levels more for two trips of three to be won:\n");
        Console.WriteLine($"{"",-6}{"levels",8}{"least",8}{"most",8}{"pays",10}");
        // A stage without rehearsals is passed over and does not end the table, unlike in
        // PrintStages.
        foreach (var stage in BakedBoards.Home.SugorokuWorldMaster.Values)
            if (PagesOf(players, stage).Select(page => page.Rehearsal).OfType<Rehearsal>().ToList() is { Count: > 0 } all)
                Console.WriteLine($"{stage.WorldId + "-" + stage.StageId,-6}{all.Average(one => one.Levels),8:N1}{all.Min(one => one.Levels),8:N1}"
                    + $"{all.Max(one => one.Levels),8:N1}{all.Average(one => one.Pay),10:N0}");
    }

    /// <summary>
    /// Of gives null for a player without a page for the stage, and OfType drops it, so the list
    /// can be shorter than that of the players, or empty.
    /// </summary>
    static List<Chapter> PagesOf(IEnumerable<Diary> players, MasterSugorokuWorldData stage) =>
        [.. players.Select(player => player.Of(stage)).OfType<Chapter>()];
}
