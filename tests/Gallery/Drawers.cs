/*
 * Films the staff register, the gear, the recruits, the rooms and the old trip form by working
 * them as a player would. The constructors fill DataStore first and then add the screen that reads
 * it. Before is then called with the number of each picture and taps its way to the next view.
 * Pictures build on one another: many steps need the dialog or tab that the picture before left
 * open, so cases cannot be reordered or left out singly.
 */
using Q8206;
using Q8206.Drawers;
using Q8206.OfficeTop;

namespace Gallery;

/// <summary>The filing cabinet, in a company that owns some gear.</summary>
abstract class DrawersPage : HomePage
{
    protected DrawersPage()
    {
        DataStore.Scenario.SetTutorial(TutorialState.End);
        // Ids 1 to 24 are weapons, 31 to 36 armour and 41 to 43 accessories. Each kind is a
        // multiple of five plus the rarity: weapon i = 8 has rarity 4 - 1 = 3 and kind 0 * 5 + 3 =
        // 3, and armour i = 5 has rarity 3 and kind 21 + 10 + 2 = 33.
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
            // Taken before the career count may change below, so it keeps the count as it was
            // stored.
            employee.SkillLv = employee.CareerCount;
            employee.Level = i == 2 ? 2 : employee.Level; // he can still be trained
            employee.CareerCount = i == 2 ? 1 : employee.CareerCount;
        }
        (staff[0].WeaponId, staff[0].ArmorId, staff[1].WeaponId) = (3, 34, 5);
        // The ids just given out, 3, 34 and 5, must be among the pieces made above. Two people at
        // least are needed here.
        DataStore.Character.SetCharacterList(staff);
        // A fixed seed keeps what is drawn from Chance the same from run to run, so that pictures
        // can be compared.
        Chance.Seed(4);
        // Sample is handed over as a function, because the tables it needs are passed in by
        // whoever calls it.
        Add(new EmployeeManager { Recruits = tables => Sample(tables, staff[0]) });
    }

    static Recruits Sample(DrawerTables tables, UserCharacterData boss)
    {
        var recruits = new Recruits(tables, seats: 30, free: 19);
        // Draws 18 against the 19 given as free, before the fixed entries are added.
        for (int i = 0; i < 18; i++)
            recruits.Recruit();
        recruits.Add(boss, 1);
        recruits.Add(new() { Id = 2, CareerCount = 5 }, 4);
        return recruits;
    }

    /// <summary>
    /// Derives the whole piece from its number, so a piece is the same on each run. Id 2 with
    /// rarity 4 has level 4 * 4 + 2 = 18. The enemy types lie 0 to 7 after Slime: id 5 gives 5 and
    /// 7, while multiples of 4 give the same type twice, as id 4 does.
    /// </summary>
    protected static UserEquipData Piece(int id, ItemType slot, int kind, int rarity) => new()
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
            case 1: Tap("LevelUp3", 22); break;
            case 2: Tap("Detail1"); break;
            default:
                // Needs the staff card that picture 2 opened; its arrow turns to the other side.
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
                Tap("Sort", 20);
                Tap("Sort", 20);
                break;
            case 1:
                Tap("Mark", 20);
                Tap("Piece2", 10);
                Tap("Piece6", 10);
                break;
            case 2:
                Tap("Synthesis");
                // Pieces 2 and 6 are alike: i = 1 and i = 5 both leave 3 from i * 7 % 4, hence
                // kind 19 and rarity 4. They are looked up inside the dialog, since the shelf
                // behind has pieces of the same names.
                foreach (int id in (int[])[2, 6])
                {
                    Press(Found(Director.I.Dialog.DialogRoot, $"Piece{id}")!);
                    Settle(20);
                }
                break;
            default:
                // The table for merging is still open from the picture before and must go before
                // the tab is changed.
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
                // Searched for in the dialog only, because the tab tapped for picture 0 is called
                // "Workers" too.
                Press(Found(Director.I.Dialog.DialogRoot, "Workers")!);
                Settle(60);
                break;
            default:
                // Relies on the list of workers that picture 3 left open.
                Press(Found(Director.I.Dialog.DialogRoot, "Member1")!);
                Settle(60);
                break;
        }
    }
}

/// <summary>The building with rooms of every state, and what is said about a closed one, an open one and one at its top.</summary>
sealed class Storeys : HomePage
{
    public override (int, int) Motion => (4, 1);

    public Storeys()
    {
        // Room 1 is at 99, room 2 at 4 and room 3 at 1; higher numbers have no entry, so room 6
        // can stand for a closed one.
        DataStore.Office.SetOfficeDataList([new() { Id = 1, Level = 99 }, new() { Id = 2, Level = 4 }, new() { Id = 3, Level = 1 }]);
        Add(new RoomManager());
    }

    public override void Before(int picture)
    {
        if (picture == 0)
        {
            Settle(60);
            return;
        }
        Director.I.Dialog.RemoveAllDialog();
        Tap($"Room{picture switch { 1 => 6, 2 => 2, _ => 1 }}");
    }
}

/// <summary>The old form of a trip, and what opens from it: people, a card, things, missions; and a list of treasures.</summary>
class OldForm : HomePage
{
    public override (int, int) Motion => (6, 1);

    DrawerTables? _tables;

    public OldForm()
    {
        DataStore.Scenario.SetTutorial(TutorialState.End);
        Load();
    }

    /// <summary>
    /// Called from the constructor, which does not wait for it: the form and _tables may be missing
    /// until the load has finished. The Settle at the start of Before gives it frames to do so.
    /// </summary>
    async void Load()
    {
        var tables = _tables = await DrawerTables.Load(this);
        DataStore.Item.SetItemList(tables.ItemMaster.Values.Where(item => item.ItemType is ItemType.Sugoroku).Take(12)
            .Select(item => new UserItemData { Id = item.Id, Quantity = item.Id % 4 + 1 }));
        // Reads back the list stored just above, so it must come after it.
        DataStore.Item.SetPrevWorldItem(DataStore.Item.GetItemList().Take(2).Select(item => item.Id));
        var form = Add(new EmployeeDispatchForm(new(tables), new(tables, 1, 2)));
        form.AddKeys(new ReturnButton(), form.StartButton);
        // The base constructor covered the screen; it is uncovered once the form stands.
        Director.I.Fade.SwitchFadeImmediately(false);
    }

    public override void Before(int picture)
    {
        Settle(60);
        if (picture == 0)
            return;
        Director.I.Dialog.RemoveAllDialog();
        switch (picture)
        {
            case 1:
                Press(Found(this, "Place1")!);
                Settle(60);
                foreach (int id in (int[])[1, 4, 6, 2, 3, 5])
                {
                    Press(Director.I.Dialog.DialogRoot.Find<OrganizationScroll>()!.GetItem(id));
                    Settle(20);
                }
                Press(Found(Director.I.Dialog.DialogRoot, "Confirm")!);
                Settle(60);
                // Opens the place again and leaves its dialog open, which OldFormLeaves counts on
                // when it presses "Confirm".
                Press(Found(this, "Place1")!);
                break;
            // Pressed down but not released, so that what appears while holding stays in the
            // picture.
            case 2:
                ((IPressTarget)Found(this, "Place2")!).OnPointerDown(new());
                break;
            case 5: Director.I.Dialog.ShowDialog(new TreasureDialog(_tables!, Enumerable.Range(1, 400)), this).Forget(); break;
            default: Press(Found(this, picture == 3 ? "Items" : "Missions")!); break;
        }
        Settle(90);
    }
}

/// <summary>A staff card that cannot be changed, and one of somebody who does not work here yet.</summary>
sealed class StaffCards : DrawersPage
{
    public override (int, int) Motion => (2, 1);

    public override void Before(int picture)
    {
        Settle(60);
        Director.I.Dialog.RemoveAllDialog();
        Open(picture == 0 ? EmployeeDialog.DetailState.NotEquip : EmployeeDialog.DetailState.NoGet);
        Settle(60);
    }

    /// <summary>
    /// With the default world of 5 the company has 15 people, ids 1 to 15, so 19 is somebody who is
    /// not on the staff.
    /// </summary>
    void Open(EmployeeDialog.DetailState state) => Director.I.Dialog.ShowDialog(
        new EmployeeDialog(new(new()), state is EmployeeDialog.DetailState.NoGet ? 19 : 1, state), this).Forget();
}

/// <summary>The old form is handed in, and the team runs.</summary>
sealed class OldFormLeaves : OldForm
{
    public override (int, int) Motion => (5, 8);

    /// <summary>
    /// Everything happens before the first picture; the later ones just watch the team run.
    /// Before(1) chooses the people, and the two presses after it confirm them and start the trip.
    /// </summary>
    public override void Before(int picture)
    {
        if (picture > 0)
            return;
        base.Before(0);
        base.Before(1);
        Press(Found(Director.I.Dialog.DialogRoot, "Confirm")!);
        Settle(60);
        Tap("Start", 8);
    }
}
