/*
 * Checks hiring and the sale of talent points against the static DataStore, which holds funds,
 * seals, staff, teams and world progress. A test puts a state there with Employ, Reach and the
 * setters, calls Scouting or TalentPack, and reads the store again. Places and prices of the
 * candidates are fixed in Tables, so the expected ids and sums do not follow changes of the
 * balance.
 */
using Q8206.OfficeTop;
using Q8206.Shop;

namespace Game.Tests.Office;

/// <summary>Who can be hired, and what is paid.</summary>
public class ShopTests : GameTest
{
    /// <summary>Employees who are hired for funds after stage 1-2, for seals after stage 4-1, and without any stage.</summary>
    const int Cable = 4, Archive = 17, Rookie = 2;

    /// <summary>The game's own tables, but for who waits where and what he costs: that may change at any time.</summary>
    static readonly HomeTables Tables = BakedBoards.Home with
    {
        CharacterProfileMaster = new[]
        {
            Joins(Rookie, 1, 0, funds: 500),
            Joins(3, 1, 3),
            Joins(Cable, 1, 2, funds: 3000),
            Joins(5, 2, 3),
            Joins(8, 1, 1, funds: 1, isSpecial: true),
            Joins(13, 2, 2, funds: 7000),
            Joins(Archive, 4, 1, seals: 500, isSpecial: true),
            Joins(18, 2, 1, funds: 1, isSpecial: true),
        }.ToDictionary(static profile => profile.Id),
    };

    /// <summary>
    /// Takes the baked profile for everything but place and price. Whoever has no price at all,
    /// like 3 and 5, gets IsInduce; an id that is missing from the baked table throws.
    /// </summary>
    static MasterCharacterProfileData Joins(int id, int world, int stage, int funds = 0, int seals = 0, bool isSpecial = false) =>
        BakedBoards.Home.CharacterProfileMaster[id] with
        {
            ScoutId = world,
            ScoutArea = stage,
            ScoutMoney = funds,
            ScoutBlackMoney = seals,
            IsSpecial = isSpecial,
            IsInduce = funds + seals == 0,
        };

    static void Employ(params int[] staff)
    {
        DataStore.Character.SetCharacterList(staff.Select(id => new UserCharacterData { Id = id, Level = 1, CareerCount = 1 }).ToList());
        DataStore.Character.SetDeck(Enumerable.Range(0, Define.OrganizationMaxGroup).ToDictionary(group => group, _ => staff.ToList()));
    }

    /// <summary>
    /// Lists three stages for each world up to the given one; with clears 0 the worlds are there,
    /// but no stage has been cleared.
    /// </summary>
    static void Reach(int world, int clears = 1) =>
        DataStore.World.SetWorldProgressList([.. from id in Enumerable.Range(1, world) from stage in Enumerable.Range(1, 3)
                                                 select new UserWorldProgressData(id, stage) { ClearCount = clears }]);

    /// <summary>
    /// The ids are joined to a string because tuples would compare a list by reference, and two
    /// snapshots of equal staff would differ.
    /// </summary>
    static (long, long, string, int) Books() => (DataStore.User.GetMoney(), DataStore.User.GetBlackMoney(),
        string.Join(",", DataStore.Character.GetCharacterList().Select(employee => employee.Id)), DataStore.User.GetHistoryList().Count);

    [Fact]
    public void Only_shadows_are_seen_of_the_next_world_and_nothing_of_those_beyond()
    {
        Employ(1, 2);
        Reach(1, clears: 0);
        // Rookie is missing as he is employed, and 17 because he waits in world 4. With world 1
        // reached, 5, 13 and 18 of world 2 are listed but not known.
        Assert.Equal([(3, false, true), (4, false, true), (5, false, false), (8, true, true), (13, false, false), (18, true, false)],
            Scouting.Listed(Tables).Select(profile => (profile.Id, profile.IsSpecial, Scouting.IsKnown(profile))));
    }

    [Theory]
    [InlineData(Cable, 3000, 0, true)]
    [InlineData(Cable, 2999, 900, false)]
    [InlineData(Archive, 0, 500, true)]
    [InlineData(Archive, 90_000, 499, false)]
    public void The_last_coin_hires_and_one_too_few_changes_nothing(int id, long funds, long seals, bool isHired)
    {
        Employ(1);
        Reach(4);
        DataStore.User.SetMoney(funds);
        DataStore.User.SetBlackMoney(seals, PaymentType.Free);
        var before = Books();

        Assert.Equal(isHired, Scouting.Hire(Tables, Tables.CharacterProfileMaster[id]));

        Assert.Equal(isHired ? (0, 0, $"1,{id}", before.Item4 + 1) : before, Books());
        // Single also fails if the newcomer brings no worker or several; the one he brings must
        // point back to him in WorkerMaster.
        if (isHired)
            Assert.Equal(id, Tables.WorkerMaster[DataStore.Character.GetCharacterList()[^1].WorkerIds.Single()].EmployeeId);
    }

    [Theory]
    [InlineData(Cable, 0)]
    [InlineData(Rookie, 1)]
    public void Nobody_comes_before_his_stage_is_cleared_or_twice(int id, int times)
    {
        Employ(1);
        Reach(1, clears: 0);
        DataStore.User.SetMoney(50_000);
        var profile = Tables.CharacterProfileMaster[id];
        // Cable waits for stage 1-2 and is refused both times. Rookie needs no stage: the first
        // call takes 500 and leaves 49,500, the second finds him employed.
        Assert.Equal(times == 1, Scouting.Hire(Tables, profile));
        Assert.False(Scouting.Hire(Tables, profile));
        Assert.Equal(50_000 - times * profile.ScoutMoney, DataStore.User.GetMoney());
    }

    [Theory]
    [InlineData(4, true)]
    [InlineData(5, false)]
    public void While_all_fit_into_one_team_whoever_is_new_joins_every_team(int staff, bool joins)
    {
        Employ([.. new[] { 1, 3, 5, 6, 7 }.Take(staff)]);
        Reach(1);
        DataStore.User.SetMoney(3000);
        Assert.True(Scouting.Hire(Tables, Tables.CharacterProfileMaster[Cable]));
        // Four employees and the newcomer make five, who fill a team; with five there already he
        // would be the sixth and stays out.
        Assert.All(DataStore.Character.GetDeck().Values, team => Assert.Equal(joins, team.Contains(Cable)));
    }

    [Theory]
    [InlineData(499)]
    [InlineData(500, Rookie)]
    [InlineData(3000, Rookie, Cable)]
    public void The_badge_tells_of_ordinary_staff_only(long funds, params int[] affordable)
    {
        // Leaves Rookie for 500 and Cable for 3000 as ordinary candidates of world 1. Number 8
        // costs 1 but is special, so 499 still gives an empty list. 3000 names both, as each price
        // is compared with the whole sum.
        Employ(1, 3);
        Reach(1);
        DataStore.User.SetMoney(funds);
        Assert.Equal(affordable, Scouting.Affordable(Tables).Select(profile => profile.Id));
    }

    [Theory]
    [InlineData(3000, 10, true, true)]
    [InlineData(2999, 10, false, true)]
    [InlineData(3000, 9, false, false)]
    public void Somebody_with_two_prices_causes_a_badge_if_both_can_be_paid_but_costs_only_the_seals(long funds, long seals, bool calls, bool isHired)
    {
        var tables = Tables with
        {
            CharacterProfileMaster = new Dictionary<int, MasterCharacterProfileData>
            {
                [Cable] = Tables.CharacterProfileMaster[Cable] with { ScoutBlackMoney = 10 },
            },
        };
        Employ(1);
        Reach(1);
        DataStore.User.SetMoney(funds);
        DataStore.User.SetBlackMoney(seals, PaymentType.Free);
        Assert.Equal(calls, Scouting.Affordable(tables).Any());
        Assert.Equal(isHired, Scouting.Hire(tables, tables.CharacterProfileMaster[Cable]));
        // Funds stay as they were: 2999 and 10 are too little for the badge, which wants both
        // prices, yet Hire succeeds and leaves 2999 and 0.
        Assert.Equal((funds, isHired ? 0 : seals), (DataStore.User.GetMoney(), DataStore.User.GetBlackMoney()));
    }

    [Theory]
    [InlineData(240, true, 500, 0)]
    [InlineData(239, false, 0, 239)]
    public void Talent_points_are_sold_for_seals(long seals, bool isSold, long points, long left)
    {
        DataStore.User.SetBlackMoney(seals, PaymentType.Free);
        // The second pack costs 240 seals for 500 points; with 239 neither balance moves.
        Assert.Equal(isSold, TalentPack.All[1].Buy());
        Assert.Equal((points, left), (DataStore.User.GetPotentialPoint(), DataStore.User.GetBlackMoney()));
    }

    [Fact]
    public void Larger_packs_tell_what_they_save() => Assert.Equal([0, 20, 100, 500, 1000], TalentPack.All.Select(pack => pack.Bonus));
}
