/*
 * Tests the office once for each of three furnishings, since each has its own things and its own
 * free cells. Faults lists the things of all rooms, counts the desks, and then searches for ways
 * on one grid of rooms and boundary strips. Each broken rule adds a sentence to one shared list,
 * which comes back empty if nothing was found.
 */
using Q8206.OfficeTop;

namespace Bake.Maps;

/// <summary>Whether people can live in the office: one line for each fault.</summary>
public static class OfficeCheck
{
    /// <summary>As many as there are employees besides the chief.</summary>
    const int Desks = 20;

    /// <summary>Nobody walks further than from a neighbouring cell to what they use.</summary>
    const float Reach = 0.95f;

    public static List<string> Faults(OfficeMap map)
    {
        List<string> faults = [];
        foreach (var pattern in (OfficePattern[])[OfficePattern.Cheap, OfficePattern.Normal, OfficePattern.Gorgeous])
        {
            var floors = map.Floors.Select(floor => (floor.Id, Furnishing: floor[pattern])).ToArray();
            var objects = floors.SelectMany(floor => floor.Furnishing.Objects.Select(thing => (Room: floor.Id, Thing: thing))).ToArray();
            void Fault(string what) => faults.Add($"Office, {pattern}: {what}.");

            foreach (var same in objects.GroupBy(place => (place.Thing.ObjectType, place.Thing.Id)).Where(same => same.Count() > 1))
                Fault($"{same.Key.ObjectType} {same.Key.Id} stands {same.Count()} times");
            if (objects.Count(place => place.Thing.ObjectType == OfficeObjectType.Seat) is var desks && desks < Desks)
                Fault($"{desks} desks are too few for {Desks} people");
            // The first test counts chiefs in room 1 alone; the second catches one in another
            // room, which that count would miss.
            if (objects.Count(place => place.Thing.ObjectType == OfficeObjectType.SectionChief && place.Room == 1) != 1
                || objects.Any(place => place.Thing.ObjectType == OfficeObjectType.SectionChief && place.Room != 1))
                Fault("the chief has his one desk in room 1");

            var grid = new RouteGrid([.. floors.Select(floor => floor.Furnishing.Route), .. map.Boundaries.Select(strip => strip.Route)]);
            List<Vector2> route = [];
            // Each door is tried with the things of all rooms, not just its own, so the boundary
            // strips have to connect them. The end of the route is read only when one was found;
            // an end 0.9 from the thing passes, one 1.0 away does not.
            foreach (var (doorRoom, door) in objects.Where(place => place.Thing.ObjectType == OfficeObjectType.Door))
                foreach (var (room, thing) in objects.Where(place => place.Thing.ObjectType
                    is not (OfficeObjectType.Door or OfficeObjectType.SectionChief)))
                    if (!grid.GetRoute(door.Place, thing.Place, route) || Vector2.Distance(route[^1], thing.Place) > Reach)
                        Fault($"no way leads from the door in room {doorRoom} to {thing.ObjectType} {thing.Id} in room {room}");
        }
        return faults;
    }
}
