using Q8206;
using Q8206.Locker;
using Q8206.OfficeTop;
using Q8206.Shop;

namespace Gallery;

/// <summary>The company's own screens, with a company that has come as far as --world 5 says.</summary>
abstract class HomePage : Page
{
    protected virtual int World => Program.Number("world") ?? 5;

    protected HomePage()
    {
        int[] workers = [12, 13, 25, 41, 57];
        DataStore.Character.SetCharacterList(Enumerable.Range(1, Math.Min(20, World * 3)).Select(id => new UserCharacterData
        {
            Id = id, Level = 47 - id, CareerCount = id % 3 + 1, WorkerIds = [.. Enumerable.Range(id * 8 - 7, id % 3 + 1)],
        }));
        DataStore.Character.SetDeck(new Dictionary<int, List<int>> { [0] = [1, 3, 4, 5, 2], [1] = [2, 6] });
        DataStore.World.SetWorldProgressList(
            from world in Enumerable.Range(1, World)
            from stage in Enumerable.Range(1, world < World ? 3 : 2)
            select new UserWorldProgressData(world, stage)
            {
                ClearCount = world < World || stage == 1 ? 1 : 0, IsFirstPlay = true, IsGetReward = world < World,
            });
        DataStore.World.SetBeforeWorldId(World);
        DataStore.User.SetOpenList([1, 2, 3, 4, .. Enumerable.Range(102, 9)]);
        DataStore.Scenario.SetTutorial(TutorialState.End);
        DataStore.User.SetMoney(48200);
        DataStore.User.SetBlackMoney(320, PaymentType.Free);
        Director.I.Time.Synchronise(1_000_000);
        Director.I.Common.UserId = "1";
        Director.I.Common.SetMaxStamina(31);
        Director.I.Common.SetStamina(38, true);
        Director.I.Fade.SwitchFadeImmediately(true);
    }
}

/// <summary>
/// The office, with a new room for every other world behind the company; or with as many --staff, --rooms and as high a --level of these as one
/// wants to see.
/// </summary>
class Office : HomePage
{
    protected override int World => Program.Number("world") ?? 9;

    public Office()
    {
        DataStore.Scenario.SetTutorial(TutorialState.End);
        DataStore.World.SetWorldProgressList([.. DataStore.World.GetWorldProgressList(), new(1, 0) { ClearCount = 1 }]);
        if (Program.Number("staff") is { } staff)
            DataStore.Character.SetCharacterList(Enumerable.Range(1, staff).Select(id => new UserCharacterData { Id = id, Level = 1 }));
        var rooms = Enumerable.Range(1, Program.Number("rooms") ?? Math.Min(6, World / 2 + 1)).ToArray();
        int LevelOf(int room) => Program.Number("level") ?? Math.Max(1, World - room);
        DataStore.Office.SetOfficeDataList(rooms.Select(id => new UserOfficeData { Id = id, Level = LevelOf(id) }));
        DataStore.Office.SetFloorDataList(rooms.Select(id => new UserFloorData
        {
            Id = id, FloorState = id % 3 == 2 ? FloorState.Progress : FloorState.Open, OpenTime = 1_000_000 - (id == 2 ? 99_999 : 60),
        }));
        Add(new OfficeTopManager());
    }

    public override void Before(int picture) => Settle(60);
}

/// <summary>The changing room; the stages of a world; the form of a trip.</summary>
class Lockers : HomePage
{
    public override (int, int) Motion => (3, 1);

    public Lockers()
    {
        DataStore.World.SetBeforeWorldId(1);
        Add(new LockerManager());
    }

    public override void Before(int picture)
    {
        if (picture == 0)
            Settle(150);
        else
            Tap(picture == 1 ? "Select" : "Stage1", 90);
    }
}

/// <summary>A locker that nobody may open, beside one that stands open.</summary>
sealed class LockedLocker : HomePage
{
    public LockedLocker()
    {
        Add(new MoveLockerBackGround { Position = new(320, 0) });
        foreach (int world in (int[])[4, 5])
        {
            float left = 24 + (world - 4) * 300;
            Put(new LockerItem(world, $"Assets/AssetBundle/Locker/LockerWorld{world:000}.png") { IsLock = world == 5 }, left, 222, left + 288, 868);
        }
        Director.I.Fade.SwitchFadeImmediately(false);
    }

    public override void Before(int picture)
    {
        foreach (var locker in Children.OfType<LockerItem>())
            locker.OpenDoor();
        Settle(60);
    }
}

/// <summary>On to the next locker: one door closes, the other opens.</summary>
sealed class LockerStep : Lockers
{
    public override (int, int) Motion => (9, 6);

    public override void Before(int picture)
    {
        if (picture > 0)
            return;
        Settle(150);
        Tap("Right", 8);
    }
}

/// <summary>A team leaves.</summary>
sealed class LockerDeparture : Lockers
{
    public override (int, int) Motion => (8, 16);

    public override void Before(int picture)
    {
        if (picture > 0)
            return;
        Settle(150);
        Tap("Select", 90);
        Tap("Stage1", 90);
        Tap("Go", 16);
    }
}

/// <summary>A page of the status folder.</summary>
abstract class FolderPage : HomePage
{
    protected StatusDialog Folder { get; private set; } = null!;

    protected FolderPage() => Load();

    async void Load()
    {
        DataStore.Scenario.SetTutorial(TutorialState.End);
        Folder = Add(new StatusDialog(await HomeTables.Load(this)));
        Folder.OpenDialog();
        Director.I.Fade.SwitchFadeImmediately(false);
    }
}

/// <summary>The folder with the teams, and the wish for the best five.</summary>
sealed class Team : FolderPage
{
    public override (int, int) Motion => (2, 1);

    public override void Before(int picture)
    {
        Settle(60);
        if (picture == 0)
            Folder.ChangeState(StatusDialog.State.Organization, isTabAnime: false);
        else
            Press(Folder.Find<StatusOrganization>()!.AutoSelectButton);
        Settle(60);
    }
}

/// <summary>The staff page: a level gained, workers, a promotion and its joy.</summary>
sealed class StaffPage : FolderPage
{
    public override (int, int) Motion => (5, 1);

    public override void Before(int picture)
    {
        switch (picture)
        {
            case 0: Settle(90); break;
            case 1: Tap("LevelUp", 28); break;
            case 2: Tap("Workers"); break;
            case 3:
                Director.I.Dialog.DialogRoot.Find<EmployeeWorkerDialog>()!.CloseDialog();
                DataStore.Character.SetCharacterList([.. DataStore.Character.GetCharacterList().Select(employee =>
                {
                    employee.Level = employee.Id == 1 ? 60 : employee.Level;
                    return employee;
                })]);
                Settle(40);
                Folder.Find<StatusEmployee>()!.UpdateData();
                Settle(5);
                Tap("Promote");
                break;
            default: Tap("CareerUp", 240); break;
        }
    }
}

/// <summary>Relics in a set, the sets, and the sale of spares.</summary>
sealed class RelicsPage : FolderPage
{
    public override (int, int) Motion => (4, 1);

    public RelicsPage()
    {
        DataStore.HiddenTreasure.SetHiddenTreasureList(Enumerable.Range(1, 30).Select(id => new UserHiddenTreasureData
        {
            Id = id, Quantity = id % 4 == 1 ? 3 : 1, IsRelease = 1,
        }));
        DataStore.HiddenTreasure.SetIdList(Enumerable.Range(0, 5).ToDictionary(set => set, set => set == 0 ? new List<int> { 1, 4, 9 } : []));
    }

    public override void Before(int picture)
    {
        Settle(30);
        if (picture == 0)
            Folder.ChangeState(StatusDialog.State.Treasure, isTabAnime: false);
        else if (picture == 1)
            Press(Folder.Find<StatusTreasure>()!.Children.OfType<LabelButton>().First());
        else if (picture == 2)
            Tap("Name0");
        else
        {
            Director.I.Dialog.RemoveAllDialog();
            Press(Folder.Find<StatusTreasure>()!.Children.OfType<NoteButton>().First());
        }
        Settle(60);
    }
}

/// <summary>Talents drawn anew until something rare comes, and their chances.</summary>
sealed class TalentsPage : FolderPage
{
    public override (int, int) Motion => (4, 1);

    public TalentsPage()
    {
        DataStore.User.SetPotentialPoint(5000);
        DataStore.User.SetPotentialSeed(3);
    }

    public override void Before(int picture)
    {
        Settle(30);
        switch (picture)
        {
            case 0: Folder.ChangeState(StatusDialog.State.Potential, isTabAnime: false); break;
            case 1: Tap("Reroll"); break;
            case 2:
                Tap("Auto");
                Press(Director.I.Dialog.DialogRoot.Find<CommonManagerDialog>()!.RightButton);
                Settle(400);
                break;
            default: Press(Found(Folder, "Foot")!.Children.OfType<LabelButton>().First()); break;
        }
        Settle(60);
    }
}

/// <summary>The relic album, at the page of the last world and the one before.</summary>
sealed class Album : HomePage
{
    public override (int, int) Motion => (2, 1);

    public Album()
    {
        DataStore.HiddenTreasure.SetHiddenTreasureList(Enumerable.Range(1, 60).Select(id => new UserHiddenTreasureData { Id = id, IsRelease = 1 }));
        Director.I.TempData.Add(TempKey.CollectionIndex, World - 1);
        Add(new Q8206.Collection.CollectionManager());
    }

    public override void Before(int picture)
    {
        Settle(60);
        if (picture == 1)
            Tap("Left");
        Settle(60);
    }
}

/// <summary>
/// The shop: whom it offers to a young company, goods from seals to talent points, passes, one of them running, and all of them owned.
/// With --world 5 all the ordinary staff has joined.
/// </summary>
sealed class Shop : HomePage
{
    protected override int World => Program.Number("world") ?? 2;

    public override (int, int) Motion => (6, 1);

    public Shop()
    {
        if (World < 5)
            DataStore.Character.SetCharacterList([.. DataStore.Character.GetCharacterList().Take(1)]);
        Add(new ShopManager());
    }

    public override void Before(int picture)
    {
        Settle(picture == 0 ? 90 : 10);
        var shop = Engine.Current.Canvas.Find<ShopManager>()!;
        shop.ChangeShopType(
            picture switch { 0 => ShopManager.ShopType.Scout, 1 or 2 => ShopManager.ShopType.Item, _ => ShopManager.ShopType.Pack }, isSound: false);
        if (picture == 2)
            shop.Find<ItemShop>()!.Scroll = new(0, 2000);
        if (picture == 4)
            Payment.Pay([new(ItemType.StaminaSkip, Define.StaminaSkipItemId, 1)], []);
        if (picture == 5)
            Payment.Pay(PurchaseData.Of(ShopItemType.CompletePack).Goods(new()), []);
        if (picture > 3)
            shop.Find<PackShop>()!.UpdateState();
        Settle(20);
    }
}

/// <summary>What opens over the shop: the practice store's sheet, for a colleague too, odd jobs of which one is done, and gifts for films.</summary>
sealed class ShopDialogs : HomePage
{
    public override (int, int) Motion => (5, 1);

    public ShopDialogs()
    {
        DataStore.User.SetVideoBonus(2);
        Engine.Current.Preferences.Set("PracticeOffers", """{"Done":["shopkeeper"]}""");
        Add(new ShopManager());
    }

    public override void Before(int picture)
    {
        if (picture == 0)
            Settle(90);
        else if (picture == 1)
            Engine.Current.Canvas.Find<ShopManager>()!.ChangeShopType(ShopManager.ShopType.Item, isSound: false);
        Director.I.Dialog.RemoveAllDialog();
        DataStore.User.SetVideoBonusPpTime(990_000);
        Tap(((string[])["Hire18", "BC420", "OddJobs", "VideoBonusBlackCoin", "VideoBonusPotentialPoint"])[picture]);
    }
}

/// <summary>Old Vendor, eleven pieces of equipment on their way, and all of them.</summary>
sealed class EquipmentDraw : HomePage
{
    public override (int, int) Motion => (3, 1);

    public EquipmentDraw() => Add(new GachaShop());

    public override void Before(int picture)
    {
        if (picture == 0)
            Settle(90);
        else if (picture == 1)
            Tap("DrawEleven", 110);
        else
            Settle(400);
    }
}

/// <summary>Applications of somebody who comes for funds, somebody for seals, and somebody who cannot come yet.</summary>
sealed class Applications : HomePage
{
    public Applications()
    {
        Add(new ScrollBackGround(Palette.Tint(Palette.Mint, .4f)));
        Director.I.Fade.SwitchFadeImmediately(false);
        Show().Forget();
    }

    async Task Show()
    {
        var tables = await HomeTables.Load(this);
        foreach (var (i, profile) in tables.CharacterProfileMaster.Values.OrderBy(static profile => profile.ScoutBlackMoney > 0 ? 1 : 0)
            .Where(static profile => profile.ScoutMoney > 0 || profile.ScoutBlackMoney > 0).Take(3).Index())
        {
            string? closed = i == 1 ? ScriptLocalization.Office.Shop_ScoutNotAchieved : null;
            Add(new ScoutItem(tables, profile, static () => { }, static () => { }, closed) { Position = new(20, 160 + i * 220) });
        }
    }

    public override void Before(int picture) => Settle(60);
}

/// <summary>Drinks and packed lunches that nobody sells; a drink that is wanted is heard of.</summary>
sealed class Drinks : HomePage
{
    public override (int, int) Motion => (2, 1);

    public Drinks() => Add(new DrinkShop { Wanted = static drink => Director.I.Dialog.OpenDialog(null, $"{drink}") });

    public override void Before(int picture)
    {
        Settle(60);
        if (picture == 1)
            Press(Engine.Current.Canvas.Find<DrinkShop>()!.Find<StampButton>()!);
        Settle(40);
    }
}

/// <summary>The developers' playground, with a picture that is half there.</summary>
sealed class Playground : HomePage
{
    public Playground() => Add(new Q8206.Sample.SampleManager());

    public override void Before(int picture)
    {
        Settle(60);
        Tap("Reveal", 30);
    }
}

/// <summary>The offer to fill the stamina up: tired, and nearly full with a strip of films to hand in.</summary>
sealed class StaminaRefills : HomePage
{
    readonly HeaderManager _header;

    public override (int, int) Motion => (2, 1);

    public StaminaRefills()
    {
        Add(new ScrollBackGround(Palette.Mint));
        _header = Add(new HeaderManager());
        _header.LoadData();
        _header.SetActive(true);
        Director.I.Fade.SwitchFadeImmediately(false);
    }

    public override void Before(int picture)
    {
        Director.I.Common.SetStamina(picture == 0 ? 10 : 29, true);
        DataStore.User.SetVideoBonus(picture == 0 ? 3 : 5);
        DataStore.User.SetStaminaVideo(1);
        DataStore.User.SetStaminaVideoTime(picture == 0 ? 0 : 999_000);
        Director.I.Dialog.RemoveAllDialog();
        _header.OpenRecoveryStaminaDialog();
        Settle(60);
    }
}

/// <summary>Side income before the first hour is over; the bag in the office; what it shows after half a day; what was in it.</summary>
sealed class SideMoney : HomePage
{
    public override (int, int) Motion => (4, 1);

    public SideMoney() => Add(new OfficeTopManager());

    public override void Before(int picture)
    {
        Settle(30);
        switch (picture)
        {
            case 0:
                DataStore.User.SetOfflineTime(1_000_000);
                ShowEmpty();
                break;
            case 1:
                DataStore.User.SetOfflineTime(1_000_000 - 10 * 3600);
                Director.I.Dialog.RemoveAllDialog();
                break;
            case 2: Tap("Bag"); break;
            default: Tap("Collect"); break;
        }
        Settle(100);
    }

    async void ShowEmpty() => await Director.I.Dialog.ShowDialog(new SideMoneyDialog(new(new())), this);
}

/// <summary>The office in a young company, and what can be done about its rooms: open one, watch the builders, hurry them, look.</summary>
sealed class RoomsPage : HomePage
{
    protected override int World => 2;
    public override (int, int) Motion => (7, 1);

    public RoomsPage()
    {
        DataStore.World.SetWorldProgressList([.. DataStore.World.GetWorldProgressList(), new(1, 0) { ClearCount = 1 }]);
        DataStore.Office.SetOfficeDataList([new() { Id = 1, Level = 3 }]);
        Add(new OfficeTopManager());
    }

    public override void Before(int picture)
    {
        switch (picture)
        {
            case 0: Settle(120); break;
            case 1: Tap("Room2"); break;
            case 2: Tap("Build", 90); break;
            case 3:
                Tap("Room1");
                Tap("Build", 90);
                Tap("Room1");
                break;
            case 4:
                Director.I.Common.IsSkipVideo = true;
                Tap("HurryVideo", 60);
                break;
            case 5:
                Director.I.Time.Synchronise(1_000_000 + 3600);
                Settle(60);
                break;
            default: Tap("Room2", 120); break;
        }
    }
}
