using Q8206;
using Q8206.Data;
using Q8206.Definition;
using Q8206.Drawers;
using Q8206.Util;
using Stage;

namespace Gallery;

/// <summary>The filing cabinet, in a company that owns some gear.</summary>
abstract class DrawersPage : HomePage
{
    protected DrawersPage()
    {
        DataStore.Scenario.SetTutorial(TutorialState.End);
        DataStore.Equip.SetEquipList(
        [
            .. Enumerable.Range(0, 24).Select(i => Piece(i + 1, ItemType.Weapon, i * 7 % 4 * 5 + 4 - i / 7, 4 - i / 7)),
            .. Enumerable.Range(0, 6).Select(i => Piece(i + 31, ItemType.Armor, 21 + i % 3 * 5 + i / 2, 1 + i / 2)),
            .. Enumerable.Range(0, 3).Select(i => Piece(i + 41, ItemType.Accessory, 40 + i * 5, 5)),
        ]);
        var staff = DataStore.Character.GetCharacterList();
        foreach (var (i, employee) in staff.Index())
        {
            employee.HireDate = Define.GetSaveHireDate(i / 3 + 1, i * 5 % 12 + 1);
            employee.SkillLv = employee.CareerCount;
            employee.Level = i == 2 ? 12 : employee.Level;
            employee.CareerCount = i == 2 ? 1 : employee.CareerCount;
        }
        (staff[0].WeaponId, staff[0].ArmorId, staff[1].WeaponId) = (3, 34, 5);
        DataStore.Character.SetCharacterList(staff);
        Chance.Seed(4);
        Add(new EmployeeManager { Recruits = tables => Sample(tables, staff[0]) });
    }

    static Recruits Sample(DrawerTables tables, UserCharacterData boss)
    {
        var recruits = new Recruits(tables, seats: 30, free: 19);
        for (int i = 0; i < 18; i++)
            recruits.Recruit();
        recruits.Add(boss, 1);
        return recruits;
    }

    static UserEquipData Piece(int id, ItemType slot, int kind, int rarity) => new()
    {
        Id = id, EquipId = kind, Level = rarity * 4 + id % 3, Rare = rarity, ItemType = slot,
        SpecialOne = ((int)slot - 10) * 2 + 1, SpecialTwo = ((int)slot - 10) * 2 + 2,
        EnemyTypeOne = EnemyType.Slime + id % 8, EnemyTypeTwo = EnemyType.Slime + id * 3 % 8,
    };
}

/// <summary>The staff register; somebody is raised; both sides of a staff card.</summary>
sealed class StaffRegister : DrawersPage
{
    public override (int, int) Motion => (4, 1);

    public override void Before(int picture)
    {
        switch (picture)
        {
            case 0: Settle(60); break;
            case 1: Tap("LevelUp2", 22); break;
            case 2: Tap("Detail1"); break;
            default:
                Press(Director.I.Dialog.DialogRoot.Find<EmployeeDialog>()!.Find<PageArrow>()!);
                Settle(60);
                break;
        }
    }
}

/// <summary>The shelf of gear, the table on which it is merged, and the choice for one slot.</summary>
sealed class GearShelf : DrawersPage
{
    public override (int, int) Motion => (4, 1);

    public override void Before(int picture)
    {
        switch (picture)
        {
            case 0:
                Settle(60);
                Tap("Gear");
                break;
            case 1:
                Tap("Mark", 20);
                Tap("Piece2", 10);
                Tap("Piece6", 10);
                break;
            case 2:
                Tap("Synthesis");
                foreach (int id in (int[])[2, 6])
                {
                    Press(Found(Director.I.Dialog.DialogRoot, $"Piece{id}")!);
                    Settle(20);
                }
                break;
            default:
                Director.I.Dialog.RemoveAllDialog();
                Tap("Staff");
                Tap("Detail1");
                Tap("Weapon");
                break;
        }
    }
}

/// <summary>Recruits: their list, somebody new, who somebody is, and whom he works for.</summary>
sealed class RecruitList : DrawersPage
{
    public override (int, int) Motion => (5, 1);

    public override void Before(int picture)
    {
        switch (picture)
        {
            case 0:
                Settle(60);
                Tap("Workers");
                break;
            case 1: Tap("Recruit", 100); break;
            case 2: Tap("Detail"); break;
            case 3:
                Director.I.Dialog.RemoveAllDialog();
                Tap("Staff");
                Tap("Detail1");
                Press(Found(Director.I.Dialog.DialogRoot, "Workers")!);
                Settle(60);
                break;
            default:
                Press(Found(Director.I.Dialog.DialogRoot, "Worker1")!);
                Settle(60);
                break;
        }
    }
}
