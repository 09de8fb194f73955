/*
 * Checks rate, state and prize of an album page against the real tables. Find stores which relics
 * the player owns, and a WorldRelics made afterwards judges them.
 */
using Q8206.Collection;
using Q8206.OfficeTop;

/// <summary>What the album counts and pays, on the game's own tables.</summary>
public class WorldRelicsTests : GameTest
{
    static readonly HomeTables Tables = BakedBoards.Home;

    static int[] RelicsOf(int world) => [.. Tables.HiddenTreasureMaster.Values.Where(row => row.WorldId == world).Select(row => row.Id)];

    static void Find(IEnumerable<int> relics) =>
        DataStore.HiddenTreasure.SetHiddenTreasureList(relics.Select(id => new UserHiddenTreasureData { Id = id, Quantity = 1, IsRelease = 1 }));

    [Fact]
    public void A_page_that_lacks_one_says_so_and_pays_nothing()
    {
        int all = RelicsOf(2).Length;
        // Leaves out one relic, so the page is as full as it can be without being complete.
        Find(RelicsOf(2).Skip(1));
        var relics = new WorldRelics(Tables, 2);
        // Integer division cuts the fraction off: 5 of 6 would give 500 / 6 = 83.
        Assert.Equal((100 * (all - 1) / all, WorldRelics.GetState.NoGet), (relics.Rate, relics.State)); // never rounded up to a full page
        Assert.Empty(relics.Claim());
    }

    [Fact]
    public void A_full_page_pays_once_and_for_good()
    {
        Find(RelicsOf(1));
        var relics = new WorldRelics(Tables, 1);
        Assert.Equal(relics.Prize!.Quantity, Assert.Single(relics.Claim()).Quantity);
        Assert.Empty(relics.Claim());
        // Drops what is held in memory, so that the new objects below have to read the claim from
        // the save.
        DataStore.ClearSaveList(); // as after a restart
        Assert.Equal(WorldRelics.GetState.Obtained, new WorldRelics(Tables, 1).State);
        Assert.Empty(new WorldRelics(Tables, 1).Claim());
        Assert.Equal(relics.Prize.Quantity, DataStore.User.GetBlackMoney());
    }
}
