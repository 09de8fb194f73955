/*
 * Checks the office map that OfficePlans.Make builds. OfficeCheck must find no fault after a round
 * trip through Write and Read, and must name the faults planted in a changed copy. The last test
 * walks the straight line from a route's end to each seat, and uses CellOf to turn points of the
 * world into the room's cells, in which the furniture's floor is given.
 */
using Bake.Art;
using Bake.Maps;
using Q8206.OfficeTop;

namespace Bake.Tests.Maps;

public class OfficeTests
{
    [Fact]
    public void People_can_live_in_every_furnishing() => Assert.Empty(OfficeCheck.Faults(OfficeMap.Read(OfficePlans.Make().Write())));

    [Fact]
    public void A_desk_behind_things_and_a_number_used_twice_are_named()
    {
        var map = OfficePlans.Make();
        var room = map.Floors[2];
        var cheap = room[OfficePattern.Cheap];
        var seats = cheap.Objects.Where(thing => thing.ObjectType == OfficeObjectType.Seat).ToArray();
        // Boxes all around the second desk, and the third one renumbered.
        var blocked = new RouteGrid([cheap.Route]).TileList.Where(tile => (tile.WorldPosition - seats[1].Place).Length() < 1.2f)
            .Select(tile => tile.TilePosition).ToHashSet();
        // Rows count from the grid's own X and Y, so these are added before a cell is looked up
        // among the blocked tiles.
        var route = cheap.Route with
        {
            Rows = [.. cheap.Route.Rows.Select((row, y) => string.Concat(
                row.Select((sign, x) => blocked.Contains(new(cheap.Route.X + x, cheap.Route.Y + y)) ? '#' : sign)))],
        };
        var broken = cheap with
        {
            Route = route,
            Objects = [.. cheap.Objects.Select(thing => thing == seats[2] ? thing with { Id = seats[0].Id } : thing)],
        };
        // The broken furnishing takes the first place in the list, so Cheap has to be the first
        // one of its room.
        var faults = OfficeCheck.Faults(map with
        {
            Floors = [.. map.Floors.Select(floor => floor == room ? floor with { Furnishings = [broken, .. floor.Furnishings.Skip(1)] } : floor)],
        });

        Assert.Contains($"Office, Cheap: Seat {seats[0].Id} stands 2 times.", faults);
        Assert.Contains($"Office, Cheap: no way leads from the door in room 1 to Seat {seats[1].Id} in room 3.", faults);
        Assert.DoesNotContain(faults, fault => fault.Contains("room 1 to Seat 1"));
    }

    [Fact]
    public void Nobody_walks_through_furniture_to_get_to_a_desk()
    {
        List<string> faults = [];
        var map = OfficePlans.Make();
        foreach (var style in Enum.GetValues<Furnishing>())
            foreach (var room in map.Floors)
            {
                var furnishing = room[(OfficePattern)style];
                var things = Floorplan.Room(room.Id, style).Things;
                foreach (var seat in furnishing.Objects.Where(static thing => thing.ObjectType == OfficeObjectType.Seat))
                {
                    List<Vector2> end = [];
                    new RouteGrid([furnishing.Route]).GetRoute(seat.Place, seat.Place, end);
                    // About a hundred points are tried for each seat, and several may hit the same
                    // thing, hence the Distinct below.
                    for (float part = 0; part <= 1; part += 0.01f)
                    {
                        var (a, b) = CellOf(Vector2.Lerp(end[0], seat.Place, part), room);
                        if (things.Any(thing => thing.Floor.Contains(a, b)))
                            faults.Add($"{style} {room.Id}: {seat.Id}");
                    }
                }
            }
        Assert.Empty(faults.Distinct());
    }

    /// <summary>In the room's own cells.</summary>
    static (float, float) CellOf(Vector2 place, FloorPlan room)
    {
        var way = place - room.Place;
        // One cell along x is (0.5, -0.25) in the world: 0.5 + 0.5 = 1 and -0.5 + 0.5 = 0. One
        // along y is (-0.5, -0.25). Mirrored rooms swap the two.
        var (x, y) = (way.X - 2 * way.Y, -way.X - 2 * way.Y);
        return Floorplan.IsMirrored(room.Id) ? (y, x) : (x, y);
    }
}
