namespace Q8206.Shop;

/// <summary>Talent points that are sold for seals.</summary>
public sealed record TalentPack(PotentialShopBuy Type, long Points, long Seals)
{
    /// <summary>From the smallest to the largest.</summary>
    public static IReadOnlyList<TalentPack> All { get; } =
    [
        new(PotentialShopBuy.PP100, 100, 50),
        new(PotentialShopBuy.PP500, 500, 240),
        new(PotentialShopBuy.PP1500, 1500, 700),
        new(PotentialShopBuy.PP3500, 3500, 1500),
        new(PotentialShopBuy.PP5000, 5000, 2000),
    ];

    public Price Price => new(Seals, IsSeals: true);

    /// <summary>How many more points it has than the smallest packs would for the same seals.</summary>
    public long Bonus => Points - Seals * All[0].Points / All[0].Seals;

    /// <summary>False, and nothing changes, when there are too few seals.</summary>
    public bool Buy()
    {
        if (!Price.Pay(() => Payment.Pay([new(ItemType.PotentialPoint, Define.PotentialPointItemId, Points)], [])))
            return false;
        Director.I.Tracking.TrackEventPpAttribution(Type);
        return true;
    }
}
