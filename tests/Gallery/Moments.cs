/*
 * Brings the game to the first frames of an animation and then lets it run while pictures are
 * taken. Sample data goes into DataStore before the screen that shows it is added or refreshed.
 * Before does its work at picture 0, apart from one page that presses again later; after that,
 * time passes through the frames that Shoot plays between pictures. The last step before the first
 * picture is kept to a frame or to Until, because a longer wait would skip the beginning.
 */
using Q8206;
using Q8206.Collection;
using Q8206.OfficeTop;
using Q8206.World.Data;

namespace Gallery;

// Great and small news, ten pictures a second from where they begin.

/// <summary>Somebody gets a better title.</summary>
sealed class MomentPromotion : FolderPage
{
    public override (int, int) Motion => (14, 6);

    public override void Before(int picture)
    {
        if (picture > 0)
            return;
        Settle(90);
        // Lifts employee 1 to level 60 and leaves the others at theirs. The lambda changes the
        // employees themselves and returns them, so the new list holds the same objects.
        DataStore.Character.SetCharacterList([.. DataStore.Character.GetCharacterList().Select(static employee =>
        {
            employee.Level = employee.Id == 1 ? 60 : employee.Level;
            return employee;
        })]);
        // The open folder was built with the old level, so it is refreshed before Promote is
        // pressed.
        Folder.Find<StatusEmployee>()!.UpdateData();
        Tap("Promote");
        // One frame instead of the usual 60, so that Until can stop at the first frame in which
        // the result dialog exists.
        Tap("CareerUp", 1);
        Until(static () => Director.I.Dialog.DialogRoot.Find<CareerUpResultDialog>() != null);
    }
}

/// <summary>A level gained, and another.</summary>
sealed class MomentLevel : FolderPage
{
    public override (int, int) Motion => (8, 6);

    public override void Before(int picture)
    {
        if (picture == 0)
        {
            Settle(90);
            Folder.Find<StatusEmployee>()!.ChangeCurrentId(2);
        }
        // Pictures 0 to 4 follow the first press; picture 5 presses again, and 5 to 7 follow the
        // second.
        if (picture is 0 or 5)
            Tap("LevelUp", 1);
    }
}

/// <summary>The company reaches its next rank.</summary>
sealed class MomentRank : Result
{
    /// <summary>
    /// Five short of the total for 13, so that a gain of five or more from the trip crosses it.
    /// </summary>
    protected override int CompanyExp => Define.GetCompanyTotalExp(13) - 5;
    public override (int, int) Motion => (15, 6);

    public override void Before(int picture)
    {
        // Result fills itself asynchronously, so frames are played until the rank display is on
        // the canvas. Until gives up after 1200 frames without an error.
        if (picture == 0)
            Until(static () => Engine.Current.Canvas.Find<CompanyRankUp>() != null);
    }
}

/// <summary>Relics come out, a new one among them.</summary>
sealed class MomentRelic : Result
{
    public override (int, int) Motion => (22, 6);

    public override void Before(int picture)
    {
        // A missing window fails the pattern just as a small one does, so this waits both for the
        // window to appear and for it to grow past nine tenths of its size.
        if (picture == 0)
            Until(static () => Engine.Current.Canvas.Find<Q8206.World.UI.RelicWindow>() is { Scale.X: > .9f });
    }
}

/// <summary>A room is finished.</summary>
sealed class MomentRoom : HomePage
{
    protected override int World => 2;
    public override (int, int) Motion => (13, 6);

    public MomentRoom()
    {
        // The new entry is appended, so the progress that is already stored stays.
        DataStore.World.SetWorldProgressList([.. DataStore.World.GetWorldProgressList(), new(1, 0) { ClearCount = 1 }]);
        DataStore.Office.SetOfficeDataList([new() { Id = 1, Level = 3 }]);
        DataStore.Office.SetFloorDataList([new() { Id = 1, FloorState = FloorState.Open },
            new() { Id = 2, FloorState = FloorState.Progress, OpenTime = 1_000_000 - 99_999 }]);
        Add(new OfficeTopManager());
    }

    public override void Before(int picture)
    {
        if (picture > 0)
            return;
        Settle(120);
        Tap("Room2", 1);
        Until(static () => Director.I.Dialog.DialogRoot.Find<ExpandCompleteDialog>() != null);
    }
}

/// <summary>A page of the album is full.</summary>
sealed class MomentAlbum : HomePage
{
    public override (int, int) Motion => (14, 6);

    public MomentAlbum()
    {
        // Ids 1 to 60 are all released before the manager is added.
        DataStore.HiddenTreasure.SetHiddenTreasureList(Enumerable.Range(1, 60).Select(id => new UserHiddenTreasureData { Id = id, IsRelease = 1 }));
        Add(new CollectionManager());
    }

    public override void Before(int picture)
    {
        if (picture > 0)
            return;
        Settle(60);
        // Press plays no frames itself; the single one after it starts the motion.
        Press(Engine.Current.Canvas.Find<CollectionPage>()!.Find<StampButton>()!);
        Settle(1);
    }
}

/// <summary>A stage was cleared for the first time, and its reward is claimed.</summary>
sealed class MomentFirstClear : HomePage
{
    protected override int World => 1;
    public override (int, int) Motion => (14, 6);

    public MomentFirstClear() => Add(new Q8206.Locker.LockerManager());

    public override void Before(int picture)
    {
        if (picture > 0)
            return;
        Settle(150);
        Tap("Select", 90);
        Press(Engine.Current.Canvas.Find<Q8206.Locker.TransferButton>()!.GetRewardButton);
        Settle(1);
    }
}

/// <summary>Three pieces of gear make a fourth rarer.</summary>
sealed class MomentGear : DrawersPage
{
    public override (int, int) Motion => (13, 6);

    /// <summary>
    /// The ids 1 to 4 matter: Before looks the pieces up by the names Piece1 to Piece4.
    /// </summary>
    public MomentGear() => DataStore.Equip.SetEquipList(
        [.. Enumerable.Range(1, 4).Select(static id => Piece(id, ItemType.Weapon, 3, 3))]);

    public override void Before(int picture)
    {
        if (picture > 0)
            return;
        Settle(60);
        Tap("Gear");
        Tap("Synthesis");
        foreach (int id in (int[])[1, 2, 3, 4])
        {
            // Searches below the dialogs, while Tap would search the whole canvas and might press
            // a node of the same name behind them.
            Press(Found(Director.I.Dialog.DialogRoot, $"Piece{id}")!);
            Settle(20);
        }
        Tap("Merge");
        // Merge brings up a question first; its right button confirms it.
        Press(Director.I.Dialog.DialogRoot.Find<CommonManagerDialog>()!.RightButton);
        Until(static () => Director.I.Dialog.DialogRoot.Find<Q8206.Drawers.SynthesizeRankUpDialog>() != null);
    }
}

/// <summary>Talents drawn anew, with something rare among them.</summary>
sealed class MomentTalent : FolderPage
{
    public override (int, int) Motion => (10, 6);

    public MomentTalent()
    {
        // Points and seed are the same in every run, and are stored before Auto is pressed.
        DataStore.User.SetPotentialPoint(5000);
        DataStore.User.SetPotentialSeed(3);
    }

    public override void Before(int picture)
    {
        if (picture > 0)
            return;
        Settle(30);
        Folder.ChangeState(StatusDialog.State.Potential, isTabAnime: false);
        Settle(60);
        Tap("Auto");
        Press(Director.I.Dialog.DialogRoot.Find<CommonManagerDialog>()!.RightButton);
        var tables = new HomeTables();
        // Talents is built anew at each check, so that it can take in what has been stored since.
        // An empty slot gives null, and a comparison with null is false, so it does not count as
        // rare.
        Until(() => new Talents(tables) is var drawn && drawn[0].Any(slot => drawn.TalentOf(slot)?.Rarity >= Talents.RareFrom));
    }
}

/// <summary>A team is back: the month turns, and its money is counted.</summary>
sealed class MomentHomecoming : Office
{
    public override (int, int) Motion => (16, 6);

    public MomentHomecoming()
    {
        DataStore.User.SetYear(2);
        DataStore.User.SetMonth(12);
        DataStore.User.SetCompanyLevel(5);
        DataStore.User.SetCompanyExp(850);
        DataStore.Dispatch.SetProgress(DispatchProgress.Return);
        // The state before the trip, level 4 with 500, against level 5 with 850 stored above: the
        // difference is what the screen has to show.
        Director.I.TempData.Add(TempKey.CompanyBefore, new CompanyValues(36_150, 270, Exp: 500, Level: 4));
    }

    public override void Before(int picture)
    {
        // Starts the pictures as soon as the fade no longer covers the office.
        if (picture == 0)
            Until(static () => !Director.I.Fade.IsFadeOut());
    }
}
