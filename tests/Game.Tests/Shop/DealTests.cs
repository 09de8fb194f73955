/*
 * Carries out shop deals and looks at what they leave in the save folder. The first test prepares
 * one rich company for any entry of Deals and compares the commit files before and after it. The
 * last one lets EndlessDealer trade in a process of its own, on the same folder, and counts the
 * deals in the save after that process has been killed.
 */
using Q8206.OfficeTop;
using Q8206.Shop;
using Q8206.World.Data;

/// <summary>
/// If the game is killed, each commit is stored completely or not at all. So everything that belongs together has to be in a single one.
/// </summary>
public class DealTests : GameTest
{
    /// <summary>
    /// The key names the test case, and the action has to succeed with what the test has prepared.
    /// The asserts inside matter: a refused deal would otherwise show up only as a missing commit.
    /// </summary>
    static readonly Dictionary<string, Action> Deals = new()
    {
        ["somebody is hired"] = static () => Assert.True(Scouting.Hire(BakedBoards.Home, BakedBoards.Home.CharacterProfileMaster[2])),
        ["talent points are sold"] = static () => Assert.True(TalentPack.All[0].Buy()),
        ["stamina is filled up for seals"] = static () => Assert.True(StaminaRefill.ForSeals()),
        ["stamina is filled up for a film"] = StaminaRefill.ForVideo,
        ["a film brings a gift"] = static () => VideoGift.Seals.Pay(new GlobalRandom()),
        ["five films bring a bonus"] = static () => VideoReward.Claim(),
        ["odd jobs are paid by mail"] = static () => Assert.Equal(30, Bookings.Send(DataStore.User.GetBookings(), LocalMessageType.Offerwall)),
        ["equipment is drawn"] = static () => Assert.Equal(11, Draw().Roll(ItemType.Armor, 11).Count),
    };

    public static TheoryData<string> Names => [.. Deals.Keys];

    static EquipDraw Draw() => new([new() { Id = 21, ItemType = ItemType.Armor }], [new() { Id = 3, ItemType = ItemType.Armor }]);

    /// <summary>The last three commits, which are stored in files of their own.</summary>
    string[] Commits() => [.. Directory.GetFiles(SaveFolder, "commit.*").Order().Select(path => Convert.ToBase64String(File.ReadAllBytes(path)))];

    [Theory]
    [MemberData(nameof(Names))]
    public void Price_goods_and_limits_are_one_commit(string deal)
    {
        Director.Common.UserId = "1";
        Director.Common.SetMaxStamina(1);
        Director.Time.Synchronise(1_700_000_000);
        DataStore.World.SetWorldProgressList([new(1, 1) { ClearCount = 1 }]);
        DataStore.User.SetMoney(10_000);
        DataStore.User.SetBlackMoney(1000, PaymentType.Free);
        DataStore.User.SetVideoBonus(Define.VideoRewardMaxCount);
        DataStore.User.SetBookings([new()
        {
            Service = BookingService.Offerwall, Id = "1", Items = [new() { Id = Define.BlackMoneyItemId, Type = ItemType.BlackMoney, Quantity = 30 }],
        }]);
        // Taken after the preparations, so that their own commits do not count. Contents are
        // compared, not the number of files, because that stays at three when old ones make room.
        var before = Commits();
        Deals[deal]();
        Assert.Single(Commits().Except(before));
    }

    [Theory]
    [InlineData(240, true, 0, 500)]
    [InlineData(239, false, 239, 0)]
    public void Talent_points_are_sold_to_the_last_seal(long seals, bool isSold, long left, long points)
    {
        DataStore.User.SetBlackMoney(seals, PaymentType.Free);
        Assert.Equal(isSold, TalentPack.All[1].Buy());
        // 240 seals are just enough and leave 0, with 500 points gained. With 239 nothing at all
        // may change.
        Assert.Equal((left, points), (DataStore.User.GetBlackMoney(), DataStore.User.GetPotentialPoint()));
    }

    [Fact]
    public void A_program_killed_at_any_moment_has_paid_and_got_each_deal_once()
    {
        EndlessDealer.Found();
        var random = new Random(1);
        // The loop has no step of its own: Live returns the last number told, which also seeds the
        // next life.
        for (int told = 0; told < 300;)
        {
            // The other process opens the same folder, so the store is closed here until that one
            // is dead.
            DataStore.Close();
            told = KilledProgram.Live(told, random, SaveFolder, $"{told}");
            DataStore.Open(SaveFolder);
            // One more than told is right: the program may die after the commit but before it has
            // printed the number.
            Assert.InRange(EndlessDealer.Count(), told, told + 1);
        }
    }
}
