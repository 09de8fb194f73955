using Q8206;
using Q8206.OfficeTop;
using Q8206.Shop;
using Q8206.World.Data;

/// <summary>A program that hires, drinks coffee and takes gifts until it is killed. It prints the number of its deals.</summary>
sealed class EndlessDealer : StageTest
{
    const long Capital = 900_000;
    const long SmallestGift = 20;

    static readonly HomeTables Tables = BakedBoards.Home;

    sealed class Miser : IRandom
    {
        public int Range(int from, int to) => from;
        public float Range(float from, float to) => from;
    }

    static void Main(string[] arguments)
    {
        KilledProgram.EndWithTests();
        DataStore.Open(arguments[0]);
        using var dealer = new EndlessDealer();
        var director = Director.Launch();
        director.Common.Init();
        director.Time.Synchronise(1_700_000_000);
        Action[] deals = [() => StaminaRefill.ForSeals(), StaminaRefill.ForVideo, () => VideoGift.TalentPoints.Pay(new Miser()), Hire];
        for (var random = new Random(int.Parse(arguments[1])); ;)
        {
            // Only a few people can be hired, so that has to happen less often.
            deals[Math.Min(random.Next(30) / 9, deals.Length - 1)]();
            Console.WriteLine(Count());
        }
    }

    static void Hire()
    {
        if (Scouting.Listed(Tables).FirstOrDefault() is { } employee)
            Scouting.Hire(Tables, employee);
    }

    /// <summary>A company with all stages cleared and much money, but without anything else.</summary>
    public static void Found() => DataStore.Together(static () =>
    {
        DataStore.World.SetWorldProgressList([.. Tables.SugorokuWorldMaster.Values.Select(static stage =>
            new UserWorldProgressData(stage.WorldId, stage.StageId) { ClearCount = 1 })]);
        DataStore.User.SetMoney(Capital);
        DataStore.User.SetBlackMoney(Capital, PaymentType.Free);
    });

    /// <summary>Counts the deals by what they have left in the save, and checks that each was paid.</summary>
    public static int Count()
    {
        var staff = DataStore.Character.GetCharacterList();
        int films = DataStore.User.GetStaminaVideo(), refills = DataStore.User.GetStamina() / Define.StaminaDefaultValue - films;
        int gifts = (int)(DataStore.User.GetPotentialPoint() / SmallestGift);
        var prices = staff.ToLookup(static one => Scouting.PriceOf(Tables.CharacterProfileMaster[one.Id]).IsSeals,
            static one => Scouting.PriceOf(Tables.CharacterProfileMaster[one.Id]).Amount);
        Assert.Equal((Capital - prices[false].Sum(), Capital - prices[true].Sum() - refills * Define.RecoveryStaminaUseBlackCoin, films + gifts),
            (DataStore.User.GetMoney(), DataStore.User.GetBlackMoney(), DataStore.User.GetVideoBonus()));
        Assert.Equal(staff.Select(static one => one.Id), DataStore.User.GetHistoryList().Select(static entry => entry.Value));
        Assert.Equal(staff.Take(Define.OrganizationMaxEmployeeCount).Select(static one => one.Id),
            DataStore.Character.GetDeck().GetValueOrDefault(0, []));
        return staff.Count + refills + films + gifts;
    }
}
