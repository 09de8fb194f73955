using Q8206;
using Q8206.World.Sugoroku.UI;

namespace Simulate;

/// <summary>Whole campaigns, from a company's first trip to the last scene, and what each stage has asked of the players.</summary>
static class Campaign
{
    /// <summary>Whoever has not been through by then never will be.</summary>
    const int MostTrips = 600;

    public static void Run(Options options)
    {
        var (players, seed, rehearsals) = (options.Number("players", 3), options.Number("seed", 1), options.Number("rehearse", 0));
        var (until, folder) = (Options.Stage(options.Text("until", "0-0")), options.Text("save", ""));
        string[] without = options.Text("without", "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        if (Directory.Exists(folder) && Directory.EnumerateFileSystemEntries(folder).Any())
            throw new FormatException($"{folder} is not empty.");
        using var engine = Launch();
        Console.WriteLine($"{players:N0} players{(without.Length > 0 ? " without " + string.Join(", ", without) : "")}, seed {seed}. What it took from the opening of a stage until it was cleared,"
            + " and how they stood then:\n");
        List<Founder> all = [];
        for (int i = 0; i < players; i++)
        {
            DataStore.DeleteAllFiles();
            all.Add(new((uint)(seed + i), without));
            while (!all[i].IsThrough && !Founder.Has(until) && all[i].Trips < MostTrips)
                all[i].PlayRound(rehearsals);
        }
        PrintStages(all);
        Console.WriteLine($"\n{"Players who saw the last scene:",-34}{all.Count(player => player.IsThrough)}");
        Console.WriteLine($"{"Minutes until stamina ran out:",-34}{all.Average(player => player.FirstWait):N0}");
        Console.WriteLine($"{"Minutes a day, from the second on:",-34}{all.Average(player => player.MinutesADay):N0}");
        PrintDefeats(all);
        if (rehearsals > 0)
            PrintRehearsals(all);
        if (folder != "")
            Save(folder);
    }

    /// <summary>Leaves the last player's company where the game can take it up.</summary>
    static void Save(string folder)
    {
        new Hearsay().Remember(BakedBoards.SquareTexts); // its trips were silent, but it has been there
        var company = DataStore.GenerateCompressSaveData(withPassword: true);
        DataStore.Open(folder);
        DataStore.OverWrite(company, Cryption.GetMD5Hash(company));
        Console.WriteLine($"\nTo play on from here: ./play --data {Path.GetFullPath(folder)}");
    }

    /// <summary>Starts the game, for its clock and its stamina, with nothing to be seen or heard.</summary>
    public static Engine Launch()
    {
        var graphics = new NullGraphics();
        var engine = new Engine(graphics, new TextPainter(new Atlas(graphics, 64, TextureUse.Plain), new()));
        Director.Launch();
        return engine;
    }

    static void PrintStages(List<Founder> players)
    {
        Console.WriteLine($"{"",-6}{"trips",6}{"most",6}{"tries",6}{"won, %",8}{"minutes",9}{"day",6}{"pays",9}{"funds",10}{"level",7}"
            + $"{"asked",7}{"relics",8}{"colleagues",12}{"rank",6}{"fights, s",11}{"last, s",9}{"longest",9}");
        foreach (var stage in BakedBoards.Home.SugorokuWorldMaster.Values)
        {
            var pages = PagesOf(players, stage).FindAll(page => page.Won > 0);
            if (pages.Count == 0)
                break;
            Console.WriteLine($"{stage.WorldId + "-" + stage.StageId,-6}{Mean(page => page.Trips),6:N1}{pages.Max(page => page.Trips),6}"
                + $"{Mean(page => page.Tries),6:N1}{100 * Mean(page => page.Won) / Mean(page => page.Tries),8:N0}"
                + $"{Mean(page => page.Minutes),9:N0}{Mean(page => page.Day),6:N1}"
                + $"{pages.SelectMany(page => page.Pays).Average(),9:N0}{Mean(page => page.Funds),10:N0}{Mean(page => page.Level),7:N1}"
                + $"{stage.RecommendedLevel,7}{Mean(page => page.Relics),8:N0}{Mean(page => page.Colleagues),12:N1}{Mean(page => page.Rank),6:N0}"
                + $"{Seconds(EnemyGroup.Normal).Average(),11:N1}{Seconds(EnemyGroup.Boss).Average(),9:N1}{Seconds(EnemyGroup.Boss).Max(),9:N1}");

            double Mean(Func<Chapter, double> of) => pages.Average(of);
            IEnumerable<double> Seconds(EnemyGroup group) => pages.SelectMany(page => page.Victories).Where(fight => fight.Group == group)
                .Select(static fight => fight.Seconds).DefaultIfEmpty();
        }
    }

    static void PrintDefeats(List<Founder> players)
    {
        Console.WriteLine("\nLost at the first try, and of those who had the level that is asked for; what a defeat took and brought:\n");
        Console.WriteLine($"{"",-6}{"lost, %",8}{"ready, %",10}{"minutes",9}{"pays",9}");
        foreach (var stage in BakedBoards.Home.SugorokuWorldMaster.Values)
            if (PagesOf(players, stage) is var pages && pages.SelectMany(page => page.Defeats).ToList() is { Count: > 0 } defeats)
                Console.WriteLine($"{stage.WorldId + "-" + stage.StageId,-6}{100.0 * defeats.Count(one => one.IsFirst) / pages.Count,8:N0}"
                    + $"{100.0 * defeats.Count(one => one.IsSurprise) / pages.Count,10:N0}{defeats.Average(one => one.Minutes),9:N1}"
                    + $"{defeats.Average(one => one.Pay),9:N0}");
    }

    static void PrintRehearsals(List<Founder> players)
    {
        Console.WriteLine($"\nWith just the level that a stage asks for, foes might have so many levels more for two trips of three to be won:\n");
        Console.WriteLine($"{"",-6}{"levels",8}{"least",8}{"most",8}{"pays",10}");
        foreach (var stage in BakedBoards.Home.SugorokuWorldMaster.Values)
            if (PagesOf(players, stage).Select(page => page.Rehearsal).OfType<Rehearsal>().ToList() is { Count: > 0 } all)
                Console.WriteLine($"{stage.WorldId + "-" + stage.StageId,-6}{all.Average(one => one.Levels),8:N1}{all.Min(one => one.Levels),8:N1}"
                    + $"{all.Max(one => one.Levels),8:N1}{all.Average(one => one.Pay),10:N0}");
    }

    static List<Chapter> PagesOf(List<Founder> players, MasterSugorokuWorldData stage) =>
        [.. players.Select(player => player.Diary.GetValueOrDefault((stage.WorldId, stage.StageId))).OfType<Chapter>()];
}
