/*
 * Tests the rules behind the filing cabinet without playing its pages: sorting staff, raising and
 * promoting them, and wearing, selling and merging gear. The constructor resets staff, gear and
 * money in the static DataStore, the tests call Personnel, Gear or Synthesis, and the result is
 * read back from the store. Employees refer to gear by id, with 0 for none, so whatever removes a
 * piece must also clear that id in the employees.
 */
using Q8206.Drawers;
using Q8206.OfficeTop;

namespace Game.Tests.Drawers;

/// <summary>What the filing cabinet changes in employees and their gear, on the game's own tables.</summary>
public class GearTests : GameTest
{
    static readonly DrawerTables Tables = BakedBoards.Home;

    public GearTests()
    {
        DataStore.Scenario.SetTutorial(TutorialState.End);
        DataStore.User.SetMoney(500);
        // Piece 1 has 2 stars, pieces 2 to 6 have 4 and piece 7 has 5, which gives a merge enough
        // equals and also some that do not fit.
        DataStore.Equip.SetEquipList([Ruler(1, 2), Ruler(2, 4), Ruler(3, 4), Ruler(4, 4), Ruler(5, 4), Ruler(6, 4), Ruler(7, 5)]);
        DataStore.Character.SetCharacterList([new() { Id = 1, WeaponId = 1, ArmorId = 9 }, new() { Id = 2, WeaponId = 4 }]);
    }

    static UserEquipData Ruler(int id, int rarity) => new()
    {
        Id = id, EquipId = 1, Rare = rarity, ItemType = ItemType.Weapon, SpecialOne = 1, SpecialTwo = 2,
    };

    /// <summary>
    /// Read from the store at each use, so the same name shows the state before and after a change.
    /// </summary>
    static int[] Pieces => [.. DataStore.Equip.GetEquipList().Select(piece => piece.Id)];
    static int[] Weapons => [.. DataStore.Character.GetCharacterList().Select(employee => employee.WeaponId)];

    [Fact]
    public void The_register_sorts_by_hiring_and_by_level_and_keeps_the_order_among_equals()
    {
        UserCharacterData[] staff =
        [
            new() { Id = 1, HireDate = 203, Level = 5 }, new() { Id = 2, HireDate = 105, Level = 9 }, new() { Id = 3, HireDate = 103, Level = 5 },
        ];
        // One order for each tab: by hire date from 103 up, by level from 9 down with 1 before 3
        // at level 5, and as given.
        int[][] orders = [[3, 2, 1], [2, 1, 3], [1, 2, 3]];
        Assert.All(orders, (order, tab) => Assert.Equal(order, EmployeeList.Sorted(staff, tab).Select(employee => employee.Id)));
    }

    [Theory]
    [InlineData(0, 10)]
    [InlineData(-1, 9)]
    public void Funds_that_are_just_enough_raise_a_level_and_promotions_are_free(int more, int level)
    {
        DataStore.Character.SetCharacterList([new() { Id = 1, Level = 9, CareerCount = 1, SkillLv = 1 }]);
        var staff = new Personnel(Tables) { IsPromotionFree = true };
        long price = staff.LevelPrice(staff.Employees[0])!.Value;
        // With exactly the price the level rises and 0 is left; with one less nothing is bought
        // and price - 1 remains.
        DataStore.User.SetMoney(price + more);
        Assert.Equal(more == 0, staff.LevelUp(1));
        Assert.Equal((level, more == 0 ? 0 : price - 1), (staff.Employees[0].Level, staff.Money));

        // Promotion works at exactly the ClassLevel of the next career. The Personnel made earlier
        // sees this new list, so it does not hold on to the staff it was created with.
        DataStore.Character.SetCharacterList([new() { Id = 1, Level = Tables.CharacterMaster[(1, 2)].ClassLevel, CareerCount = 1, SkillLv = 1 }]);
        long funds = staff.Money;
        Assert.True(staff.Promote(1));
        Assert.Equal((2, 2, funds), (staff.Employees[0].CareerCount, staff.Employees[0].SkillLv, staff.Money));
    }

    [Fact]
    public void Gear_that_the_tables_do_not_know_can_be_changed_for_other()
    {
        var unknown = Ruler(8, 3);
        unknown.SpecialOne = 99;
        DataStore.Equip.SetEquipList([Ruler(1, 2), unknown]);
        var dialog = Engine.Canvas.Add(new SelectEquipDialog(new(Tables), new() { Id = 1, WeaponId = 8 }, ItemType.Weapon));
        // Piece 8 is worn but has a special that the tables lack; the dialog must open all the
        // same and offer piece 1 alone.
        Assert.Equal(["Piece1"], dialog.Find<EquipScroll>()!.Find<EquipItem>()!.Parent!.Children.Select(item => item.Name));
    }

    [Fact]
    public void Sold_gear_leaves_its_wearer_and_brings_nothing()
    {
        // Piece 1 was worn by the first employee, whose weapon becomes 0, while armor 9 and the
        // money stay as they were.
        Gear.Sell(new HashSet<int> { 1, 3 });
        Assert.Equal([2, 4, 5, 6, 7], Pieces);
        Assert.Equal([0, 4], Weapons);
        Assert.Equal((9, 500), (DataStore.Character.GetCharacterList()[0].ArmorId, DataStore.User.GetMoney()));
    }

    [Fact]
    public void Three_pieces_raise_a_fourth_and_leave_whoever_wore_them()
    {
        var table = new Synthesis(new(Tables), ItemType.Weapon);
        Assert.DoesNotContain(table.Offered, piece => piece.Id == 7);
        table.TouchItem(2);
        // Once piece 2 is chosen, only pieces with its 4 stars are on offer, itself among them, so
        // piece 1 is gone.
        Assert.Equal([2, 3, 4, 5, 6], table.Offered.Select(piece => piece.Id));
        foreach (int id in (int[])[3, 4, 5, 6, 3, 6])
            table.TouchItem(id);
        Assert.Equal([4, 5, 6], table.MaterialIds); // there was no place for 6 until 3 was removed
        Assert.True(table.Merge());
        Assert.Equal([1, 2, 3, 7], Pieces);
        // Piece 2, now second in the list, rose from 4 to 5 stars, and the second employee lost
        // weapon 4, which was used up.
        Assert.Equal((5, 0), (DataStore.Equip.GetEquipList()[1].Rare, Weapons[1]));
        // Piece 2 now has 5 stars and the three have 2, 4 and 5: the merge is refused and uses up
        // none of them.
        Assert.False(Gear.Merge(2, new HashSet<int> { 1, 3, 7 }));
        Assert.Equal(4, Pieces.Length);
    }

    [Fact]
    public void Two_people_can_wear_the_same_piece()
    {
        Gear.Wear(1, ItemType.Weapon, 4);
        Assert.Equal([4, 4], Weapons);
        // Taking the piece off the second employee leaves it with the first, though both refer to
        // the same id.
        Gear.Wear(2, ItemType.Weapon, 0);
        Assert.Equal([4, 0], Weapons);
    }
}
