namespace Q8206.OfficeTop;

/// <summary>A room by itself, as dialogs show it: 520 × 390 at full size.</summary>
public sealed class RoomPicture : Node
{
    public RoomPicture(FloorPlan floor, OfficePattern pattern)
    {
        Size = new(520, 390);
        Add(new Image(floor.PictureOf(pattern)) { Bounds = new(0, 0, 520, 390) });
        for (int i = 0; i < floor[pattern].Things.Count; i++)
            Add(new Image(floor.PictureOf(pattern, i)) { Bounds = new(0, 0, 520, 390) });
    }
}
