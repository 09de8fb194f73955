namespace Q8206.OfficeTop;

/// <summary>
/// What the company earns by itself: funds and talent points for every full hour since the player last collected them. How much depends on the
/// farthest stage that has been cleared. Until the server's time is known there is nothing.
/// </summary>
public sealed class SideIncome
{
    internal const float VideoFactor = 1.5f;

    readonly MasterSugorokuWorldData? _rates;

    public readonly record struct Earned(long Funds, long TalentPoints);

    public SideIncome(HomeTables tables)
    {
        Farthest = DataStore.World.GetWorldProgressList().Where(row => row.ClearCount > 0).Select(row => (row.Id, row.StageId))
            .DefaultIfEmpty((Define.OfflineOpenWorld, Define.TutorialStageId)).Max();
        _rates = tables.SugorokuWorldMaster.GetValueOrDefault(Farthest);
        if (_rates is null)
            Fault.Note($"There is no side income: no table has the stage {Farthest.World}-{Farthest.Stage}.");
    }

    public static bool IsOpen => Unlocks.IsCleared(Define.OfflineOpenWorld, Define.OfflineOpenStage);

    public (int World, int Stage) Farthest { get; }

    public Earned AnHour => _rates is null ? default : new(_rates.GoldUp, _rates.PotentialUp);
    public Earned Most => After(Define.MaxOfflineRewardTime);
    public Earned Now => After(Hours);

    /// <summary>Full hours that can be collected.</summary>
    public int Hours => !Director.I.Time.IsInitTime || !DataStore.User.ExistsKey(UserDataKind.OfflineTime) ? 0
        : (int)Math.Clamp((Director.I.Time.GetNowTime() - DataStore.User.GetOfflineTime()) / TimeManager.Hour, 0, Define.MaxOfflineRewardTime);

    /// <summary>What a number of hours brings, without the limit for <see cref="Hours"/>.</summary>
    public Earned After(int hours) => _rates is null || hours < 1 ? default
        : new(_rates.GoldBase + (long)_rates.GoldUp * (hours - 1), _rates.PotentialBase + (long)_rates.PotentialUp * (hours - 1));

    /// <summary>The first hour is ready at once. To be called when the time is known.</summary>
    public static void Begin()
    {
        if (!DataStore.User.ExistsKey(UserDataKind.OfflineTime))
            DataStore.User.SetOfflineTime(Director.I.Time.GetNowTime() - TimeManager.Hour);
        Director.I.Notice.PushOfflineRewardMax();
    }

    /// <summary>Pays the side income and starts counting anew. Nothing happens before the first full hour.</summary>
    public IReadOnlyList<Reward> Collect(bool hasSeenVideo)
    {
        if (Hours < 1)
            return [];
        var (funds, talentPoints) = Now;
        IReadOnlyList<Reward> paid = [];
        DataStore.Together(() =>
        {
            paid = Payment.Pay([new(ItemType.Money, Define.MoneyItemId, Raised(funds)),
                new(ItemType.PotentialPoint, Define.PotentialPointItemId, Raised(talentPoints))], []);
            DataStore.User.SetOfflineTime(Director.I.Time.GetNowTime());
        });
        Director.I.Notice.PushOfflineRewardMax();
        return paid;

        long Raised(long amount) => hasSeenVideo ? (long)(VideoFactor * amount) : amount;
    }
}
