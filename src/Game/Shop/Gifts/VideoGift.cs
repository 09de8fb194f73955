using Q8206.World.Data;

namespace Q8206.Shop;

/// <summary>A random gift for watching a video in the shop: one gives seals, the other talent points, each once every four hours.</summary>
/// <param name="Chances">Amounts with their weights.</param>
/// <param name="Interval">Seconds from one to the next.</param>
public sealed record VideoGift(AdVideo Purpose, Reward Kind, (float Weight, long Amount)[] Chances, long Interval,
    Func<long> GetTime, Action<long> SetTime)
{
    public static readonly VideoGift Seals = new(AdVideo.VideoBonusBlackCoin, new(ItemType.BlackMoney, Define.BlackMoneyItemId, 0),
        Define.VideoBonusBlackCoinChances, Define.VideoBonusBlackCoinInterval,
        DataStore.User.GetVideoBonusBcTime, DataStore.User.SetVideoBonusBcTime);

    public static readonly VideoGift TalentPoints = new(AdVideo.VideoBonusPotentialPoint,
        new(ItemType.PotentialPoint, Define.PotentialPointItemId, 0),
        Define.VideoBonusPotentialPointChances, Define.VideoBonusPotentialPointInterval,
        DataStore.User.GetVideoBonusPpTime, DataStore.User.SetVideoBonusPpTime);

    /// <summary>Seconds until the next one; 0 when it is ready, and while the server's time is unknown.</summary>
    public long Wait => Director.I.Time.IsInitTime ? Math.Max(0, GetTime() + Interval - Director.I.Time.GetNowTime()) : 0;

    public bool IsReady => Director.I.Time.IsInitTime && Wait == 0;

    /// <summary>
    /// Draws a gift and pays it. The gift, the wait for the next one, and the progress towards the bonus for videos are one commit.
    /// </summary>
    public Reward Pay(IRandom random)
    {
        var gift = Kind with { Quantity = random.Draw(Chances, static chance => chance.Weight).Amount };
        DataStore.Together(() =>
        {
            Payment.Pay([gift], []);
            SetTime(Director.I.Time.GetNowTime());
            DataStore.User.SetVideoBonus(DataStore.User.GetVideoBonus() + 1);
        });
        return gift;
    }
}
