namespace Q8206.World.Data;

/// <summary>How a trip comes to its end.</summary>
public enum TripEnd
{
    /// <summary>The stage is cleared.</summary>
    Cleared,
    /// <summary>The team took the door that leads straight home. It keeps all that it carries, but the stage stays as it was.</summary>
    WentHome,
    /// <summary>A fight was lost, and nobody goes on.</summary>
    Lost,
    /// <summary>The player called the team back.</summary>
    Left,
}

/// <summary>What came of a trip, as the result screen tells it. All of it is in the save already.</summary>
public sealed record TripResult(TripEnd End, int WorldId, int StageId)
{
    /// <summary>The company as it was before.</summary>
    public required CompanyValues Before { get; init; }

    /// <summary>What the trip has brought the company, also where the last rank has no use for it.</summary>
    public int Exp { get; init; }
    /// <summary>The company's experience and rank now.</summary>
    public int CompanyExp { get; init; }
    public int CompanyLevel { get; init; }
    /// <summary>Each rank that was reached, in order.</summary>
    public IReadOnlyList<RankGain> Ranks { get; init; } = [];

    /// <summary>The team's own gold, after what a loss has cost.</summary>
    public long RunGold { get; init; }
    /// <summary>Gold that a team without success has left where it was.</summary>
    public long GoldLeftBehind { get; init; }
    /// <summary>All that was turned into gold.</summary>
    public IReadOnlyList<SoldItem> Sold { get; init; } = [];
    /// <summary>For a cleared stage on which nobody needed a second chance.</summary>
    public int NoContinueBonus { get; init; }
    /// <summary>All gold together.</summary>
    public long Gold { get; init; }
    /// <summary>What a film has added to it; 0 until one has been watched.</summary>
    public long VideoBonus { get; set; }

    /// <summary>One entry for each piece.</summary>
    public IReadOnlyList<FoundRelic> Relics { get; init; } = [];

    /// <summary>For a cleared stage.</summary>
    public int TalentPoints { get; init; }
    /// <summary>For a first clear: they wait in the list of stages.</summary>
    public int Seals { get; init; }
    /// <summary>Who has joined the company; 0 for nobody.</summary>
    public int NewColleague { get; init; }
    /// <summary>How often the stage had been cleared before.</summary>
    public int ClearCount { get; init; }
    public bool IsFirstClear => End is TripEnd.Cleared && ClearCount == 0;
    /// <summary>The stage that can be entered from now on.</summary>
    public (int World, int Stage)? Opened { get; init; }
    public bool IsTutorial { get; init; }
}

public sealed record CompanyValues(long Money, long BlackMoney, int Exp, int Level)
{
    public static CompanyValues Current => new(DataStore.User.GetMoney(), DataStore.User.GetBlackMoney(),
        DataStore.User.GetCompanyExp(), DataStore.User.GetCompanyLevel());

    /// <summary>The company with so much more experience. The last rank is the end: nothing is counted beyond it.</summary>
    public CompanyValues Grow(int gain)
    {
        if (gain <= 0 || Level >= Define.MaxCompanyLevel)
            return this;
        var (exp, level) = ((int)Math.Min((long)Exp + gain, Define.GetCompanyTotalExp(Define.MaxCompanyLevel)), Level);
        while (level < Define.MaxCompanyLevel && exp >= Define.GetCompanyTotalExp(level + 1))
            level++;
        return this with { Exp = exp, Level = level };
    }
}

/// <summary>A rank that the company has reached, and what came with it.</summary>
public sealed record RankGain(int Rank, IReadOnlyList<Reward> Rewards);

public sealed record SoldItem(MasterItemData Item, int Quantity)
{
    /// <summary>Gold that was found as a thing is worth what it says.</summary>
    public long Amount => Item.ItemType is ItemType.Money ? Quantity : (long)Quantity * Item.SaleValue;
}

/// <param name="IsNew">The company has never had one.</param>
public sealed record FoundRelic(MasterHiddenTreasureData Treasure, bool IsNew);
