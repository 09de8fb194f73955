using Q8206;
using Q8206.World.Sugoroku.UI;

namespace Simulate;

/// <summary>Whole campaigns, from a company's first trip to the last scene.</summary>
static class Campaign
{
    /// <summary>Whoever has not been through by then never will be.</summary>
    const int MostTrips = 600;

    public static void Run(Options options)
    {
        var (players, folder) = (options.Number("players", 3), options.Text("save", ""));
        if (Directory.Exists(folder) && Directory.EnumerateFileSystemEntries(folder).Any())
            throw new FormatException($"{folder} is not empty.");
        string without = options.Text("without", "");
        Console.WriteLine($"{players:N0} players{(without != "" ? " without " + without : "")}, seed {options.Number("seed", 1)}.");
        using var engine = Launch();
        Report.Print(folder != "" || players == 1 ? [.. Play(options)] : Crowd.Play<Diary>(options, players));
        if (folder != "")
            Save(folder);
    }

    /// <summary>One player after the other; the company of the last one stays.</summary>
    public static IEnumerable<Diary> Play(Options options)
    {
        int rehearsals = options.Number("rehearse", 0);
        var until = Options.Stage(options.Text("until", "0-0"));
        string[] without = options.Text("without", "").Split(',', StringSplitOptions.RemoveEmptyEntries);
        foreach (uint seed in Crowd.Seeds(options, players: options.Number("players", 3)))
            yield return Found(seed, until, without, rehearsals);
    }

    /// <summary>Plays a new company from its first trip until a stage is open, or to the last scene.</summary>
    public static Diary Found(uint seed, (int World, int Stage) until, IReadOnlyCollection<string> without, int rehearsals = 0)
    {
        DataStore.DeleteAllFiles();
        var player = new Founder(seed, without);
        while (!player.Diary.IsThrough && !Founder.Has(until) && player.Diary.Trips < MostTrips)
            player.PlayRound(rehearsals);
        return player.Diary;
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
}
