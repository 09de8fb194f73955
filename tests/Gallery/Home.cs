using Q8206;
using Q8206.OfficeTop;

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

    void ShowEmpty() => Director.I.Dialog.ShowDialog(new SideMoneyDialog(new(new())), this).Forget();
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
