using Q8206;
using Q8206.Data;
using Q8206.Definition;
using Q8206.Locker;
using Q8206.OfficeTop;
using Q8206.Util;
using Stage;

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
        DataStore.User.SetMoney(48200);
        DataStore.User.SetBlackMoney(320, PaymentType.Free);
        Director.I.Time.Synchronise(1_000_000);
        Director.I.Common.UserId = "1";
        Director.I.Common.SetMaxStamina(31);
        Director.I.Common.SetStamina(38, true);
        Director.I.Fade.SwitchFadeImmediately(true);
    }

    /// <summary>Presses something as a finger would.</summary>
    protected static void Press(Node button)
    {
        var (target, pointer) = ((IPressTarget)button, new Pointer());
        target.OnPointerDown(pointer);
        target.OnPointerUp(pointer);
    }
}

/// <summary>The office.</summary>
sealed class Office : HomePage
{
    public Office() => Add(new OfficeTopManager());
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

    protected void Tap(string name, int frames)
    {
        Press(Found(Engine.Current.Canvas, name)!);
        Settle(frames);
    }

    static Node? Found(Node node, string name) => node.Name == name && node.IsShown
        ? node : node.Children.Select(child => Found(child, name)).FirstOrDefault(found => found != null);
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

/// <summary>The folder with the teams, and the wish for the best five.</summary>
sealed class Team : HomePage
{
    StatusDialog? _dialog;

    public override (int, int) Motion => (3, 1);

    public Team() => Load();

    async void Load()
    {
        _dialog = Add(new StatusDialog(await HomeTables.Load(this)));
        _dialog.OpenDialog();
        Director.I.Fade.SwitchFadeImmediately(false);
    }

    public override void Before(int picture)
    {
        Settle(60);
        if (picture == 1)
            Press(_dialog!.Find<StatusOrganization>()!.AutoSelectButton);
        if (picture == 2)
        {
            Director.I.Dialog.DialogRoot.Find<AutoSelectDialog>()!.ChangeSelect(AutoSelect.Slime);
            Settle(5);
        }
        Settle(40);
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
