using Q8206;
using Q8206.Locker;

namespace Gallery;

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
