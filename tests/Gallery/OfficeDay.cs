using Q8206.OfficeTop;

namespace Gallery;

/// <summary>Some minutes of the whole staff's day, at high speed.</summary>
class OfficeDay : Office
{
    public override (int Pictures, int Frames) Motion => (12, 50);

    public override void Before(int picture)
    {
        if (picture == 0)
            base.Before(picture);
        Time.Speed = Program.Number("speed") ?? 10;
    }
}

/// <summary>Everybody gets up at once, so that all they do is seen soon.</summary>
sealed class OfficeHabits : OfficeDay
{
    public override void Before(int picture)
    {
        base.Before(picture);
        Time.Speed = 1;
        if (picture > 0)
            return;
        var (staff, places) = (Find<OfficeCharacterManager>()!, Find<OfficeObjectManager>()!.Places);
        staff.StopManageAnimation();
        var idle = new Queue<OfficeCharacter>(staff.OfficeCharacters.Where(one => one != staff.Chief));
        foreach (var (type, action) in new[]
        {
            (OfficeObjectType.RestArea, OfficeAction.Rest), (OfficeObjectType.Vending, OfficeAction.Vending),
            (OfficeObjectType.SpecialPoint, OfficeAction.Special), (OfficeObjectType.Door, OfficeAction.ToHome),
        })
            foreach (var spot in places[type])
                if (idle.TryDequeue(out var one))
                    one.Begin(action, spot);
        while (idle.TryDequeue(out var one))
            one.Begin(OfficeAction.Doze);
    }
}

/// <summary>All rooms at once, however many there are.</summary>
sealed class WholeOffice : Office
{
    public override void Before(int picture)
    {
        base.Before(picture);
        Find<MoveOfficeCamera>()!.IsExpanding = true;
    }
}
