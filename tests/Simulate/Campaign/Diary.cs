namespace Simulate;

/// <summary>How a player got on.</summary>
sealed class Diary
{
    /// <summary>One for each stage that he has seen.</summary>
    public List<Chapter> Pages { get; init; } = [];

    public int Trips { get; set; }

    /// <summary>Whether he saw the last scene.</summary>
    public bool IsThrough { get; set; }

    /// <summary>Minutes that he played before he had to wait for the first time.</summary>
    public double FirstWait { get; set; }

    /// <summary>From the second day on.</summary>
    public double MinutesADay { get; set; }

    public Chapter? Of(MasterSugorokuWorldData stage) => Pages.Find(page => (page.World, page.Stage) == (stage.WorldId, stage.StageId));
}

/// <summary>What it took to get through a stage, counted from when it opened, and how the company stood then.</summary>
sealed class Chapter
{
    public int World, Stage, Trips, Day, Relics, Colleagues, Rank;
    public double Minutes;
    public long Funds;

    /// <summary>His trips there until he got through.</summary>
    public List<Try> Tries { get; init; } = [];

    /// <summary>What each victory there has brought, the later ones too.</summary>
    public List<double> Pays { get; init; } = [];

    /// <summary>How long the fights took that were won there.</summary>
    public List<(EnemyGroup Group, double Seconds)> Victories { get; init; } = [];

    /// <summary>Null when nobody has asked for one.</summary>
    public Rehearsal? Rehearsal;

    public bool IsCleared => Tries is [.., { IsWon: true }];
}

/// <param name="Level">The team's.</param>
/// <param name="Last">Whom it met last.</param>
sealed record Try(bool IsWon, double Level, EnemyGroup Last, double Minutes, double Pay);
