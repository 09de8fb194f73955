using Bake.Art;
using Q8206.OfficeTop;

namespace Bake.Maps;

/// <summary>
/// The map of the office, made from how its rooms are furnished. Each room lies one strip away from the one before, by turns to the right
/// and to the left, so that the office goes down in a zigzag.
/// </summary>
public static class OfficePlans
{
    const int Size = (int)Floorplan.Size;

    /// <summary>Back corners, in cells.</summary>
    static readonly GridPoint[] Corners = [new(0, 0), new(7, 0), new(7, 7), new(14, 7), new(14, 14), new(21, 14)];

    /// <summary>The part of a cell that has to be free, or people would brush past what stands there.</summary>
    const float Needed = 0.25f;

    public static void Bake(Output output) => output.Text(OfficeMap.Address, Make().Write());

    public static OfficeMap Make() => new(
        [.. Enumerable.Range(1, Floorplan.Rooms).Select(FloorOf)],
        [.. Enumerable.Range(2, Floorplan.Rooms - 1).Select(next => new BoundaryPlan(next - 1, next,
            LayerOf(next, SKRectI.Create(-1, 2, 1, 2), static (_, _) => true)))]);

    static FloorPlan FloorOf(int room) => new(room, PlaceIn(room, 0, 0),
        // Over the middle of the wall that is seen best.
        (room == 1 ? PlaceIn(room, 0, Floorplan.Size / 2) : PlaceIn(room, Floorplan.Size / 2, 0)) + new Vector2(0, 60 / OfficeMap.PictureScale),
        [.. Enum.GetValues<Furnishing>().Select(style => FurnishingOf(room, Floorplan.Room(room, style)))]);

    static FurnishingPlan FurnishingOf(int room, Floorplan.Furnished furnished)
    {
        var objects = furnished.Things.Index().Where(thing => thing.Item.Use != null).Select(thing => (Use: thing.Item.Use!, Thing: thing.Index))
            .Concat(furnished.Places.Select(use => (Use: use, Thing: -1)))
            // The same desk has the same number in every furnishing.
            .GroupBy(thing => thing.Use.Type).SelectMany(kind => kind.Index().Select(thing => new ObjectPlan(kind.Key, room * 10 + thing.Index,
                thing.Item.Use.Direction, PlaceIn(room, thing.Item.Use.At.X, thing.Item.Use.At.Y), thing.Item.Thing)));
        SKRect[] taken = [.. furnished.Things.Select(thing => thing.Floor),
            .. furnished.Things.Select(thing => thing.Use).Concat(furnished.Places).OfType<Floorplan.Use>().Select(use => use.Room)];
        return new([.. furnished.Things.Select(thing => PlaceIn(room, thing.Depth, 0).Y)], [.. objects],
            LayerOf(room, SKRectI.Create(Size, Size), (a, b) =>
            {
                var needed = SKRect.Create(a + Needed, b + Needed, 1 - 2 * Needed, 1 - 2 * Needed);
                return !taken.Any(needed.IntersectsWith);
            }));
    }

    /// <summary>A part of a room, or of what lies around it, as the whole office counts its cells.</summary>
    static RouteLayer LayerOf(int room, SKRectI part, Func<int, int, bool> isFree)
    {
        bool mirrored = Floorplan.IsMirrored(room);
        var (left, top, width, height) = mirrored ? (part.Top, part.Left, part.Height, part.Width) : (part.Left, part.Top, part.Width, part.Height);
        var corner = Corners[room - 1];
        return new(corner.X + left, corner.Y + top, [.. from y in Enumerable.Range(top, height)
            select string.Concat(Enumerable.Range(left, width).Select(x => (mirrored ? isFree(y, x) : isFree(x, y)) ? '.' : '#'))]);
    }

    static Vector2 PlaceIn(int room, float a, float b)
    {
        var corner = Corners[room - 1];
        return Floorplan.IsMirrored(room) ? OfficeMap.PlaceOf(corner.X + b, corner.Y + a) : OfficeMap.PlaceOf(corner.X + a, corner.Y + b);
    }
}
