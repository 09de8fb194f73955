/*
 * Films the pages of the status folder: teams, staff, relics and talents. The base class loads the
 * tables, opens the folder and keeps it in Folder; the derived pages prepare their data and then
 * change tabs or press buttons in Before. Each picture starts from what the one before left on the
 * screen, so their order matters.
 */
using Q8206;
using Q8206.OfficeTop;

namespace Gallery;

/// <summary>A page of the status folder.</summary>
abstract class FolderPage : HomePage
{
    protected StatusDialog Folder { get; private set; } = null!;

    protected FolderPage() => Load();

    /// <summary>
    /// Runs on after the constructor has returned, so Folder is null until the tables are there.
    /// Derived pages therefore settle before they first use it.
    /// </summary>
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
                // Closes the dialog that picture 2 opened, to reach the staff page again.
                Director.I.Dialog.DialogRoot.Find<EmployeeWorkerDialog>()!.CloseDialog();
                // Lifts employee 1 to level 60 so that the promotion can be shown; the others are
                // stored again as they are.
                DataStore.Character.SetCharacterList([.. DataStore.Character.GetCharacterList().Select(employee =>
                {
                    employee.Level = employee.Id == 1 ? 60 : employee.Level;
                    return employee;
                })]);
                Settle(40);
                // The stored list was changed behind the page's back, so the page is told to read
                // it again before "Promote" is tapped.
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
        // Ids 1, 5, 9 and so on up to 29 come three at a time, which leaves spares to sell; the
        // others come singly. The base constructor has already called Load by now.
        DataStore.HiddenTreasure.SetHiddenTreasureList(Enumerable.Range(1, 30).Select(id => new UserHiddenTreasureData
        {
            Id = id, Quantity = id % 4 == 1 ? 3 : 1, IsRelease = 1,
        }));
        // Set 0 holds relics 1, 4 and 9, and sets 1 to 4 are empty.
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
            // The dialog from picture 2 must go before the button on the page behind it is
            // pressed.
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
        // A fixed seed, so that the film does not change with each run.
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
                // The right button of the dialog that "Auto" opened starts the drawing, and the
                // long wait after it gives the repeated draws time to finish.
                Press(Director.I.Dialog.DialogRoot.Find<CommonManagerDialog>()!.RightButton);
                Settle(400);
                break;
            default: Press(Found(Folder, "Foot")!.Children.OfType<LabelButton>().First()); break;
        }
        Settle(60);
    }
}
