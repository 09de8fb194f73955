/*
 * Places the large and the flat things that a stage's plan names. PlaceLandmarks lays bands across
 * the first road, then sets landmarks near its end, a locker near its start and the bosses' things
 * near them, while PlaceRoadside spreads others along the routes. Both work on the same terrain,
 * so the order of calls decides which thing finds room first.
 */
using Bake.Art;

namespace Bake.Maps;

/// <summary>What makes a stage unlike its neighbours, and gets its place before anything grows.</summary>
sealed class Sights(StagePlan plan, Terrain land, IReadOnlyList<CreatedMapInfo> routes)
{
    const string LockerName = "locker";

    /// <summary>A large thing stands beside every sixth square.</summary>
    const int BesideStep = 6;

    /// <summary>On a belt rides something, so far from the next one: as far as its motion carries it.</summary>
    const int RiderApart = 6, RiderApartUp = 8;

    /// <summary>Where landmarks stand.</summary>
    public List<SKPoint> Landmarks { get; } = [];

    /// <summary>What stands free, and what the road crosses.</summary>
    public void PlaceLandmarks()
    {
        var (sights, first) = (plan.Land, routes[0].RouteList);
        foreach (var name in sights.Crossed)
            Cross(name, first);
        foreach (var name in sights.Landmark)
            StandFree(name, first[^1].Pos, 7);
        StandFree(LockerName, first[0].Pos, 3);
        var bosses = routes.SelectMany(route => route.RouteList).Where(square => square.Kind is SquareKind.BattleBoss).Select(square => square.Pos);
        // Routes can share a square, and without Distinct a boss there would get his things twice.
        foreach (var at in bosses.Distinct())
            foreach (var name in sights.WithBoss)
                StandFree(name, at, 7);
    }

    void StandFree(string name, GridPoint square, int reach)
    {
        // When no place is found the result is null; the thing is then left out without an error,
        // and Landmarks does not list it.
        if (land.StandNear(name, square, 1, reach, isLandmark: true) is { } at)
            Landmarks.Add(at);
    }

    public void PlaceRoadside()
    {
        if (plan.Land.Beside is not { Length: > 0 } beside)
            return;
        // Counts on through all routes, so that a new route takes the next name instead of the
        // first again. With three names and ten squares to a route, the first takes names 0 and 1
        // at squares 3 and 9, and the second begins with name 2.
        int i = 0;
        foreach (var route in routes)
            for (int at = 3; at < route.RouteList.Count; at += BesideStep)
            {
                var (name, square) = (beside[i++ % beside.Length], route.RouteList[at].Pos);
                if (Worlds.Prop(plan.World, name).IsFlat)
                    land.LieNear(name, square, 4);
                else
                    land.StandNear(name, square, land.Dicer.Next(0.85f, 1.1f), Worlds.Floats(name) ? 5 : 3);
            }
    }

    /// <summary>Lays a band right across the land, under a square on which the road leads straight over it.</summary>
    void Cross(string name, IReadOnlyList<SquareInfo> road)
    {
        var size = Worlds.Prop(plan.World, name).Bounds;
        bool isUp = size.Height > size.Width;
        var (wide, high) = (size.Width / Worlds.Column, size.Height / Worlds.Row);
        for (int i = 3; i + 1 < road.Count; i++)
        {
            var (before, at, next) = (road[i - 1].Pos, road[i].Pos, road[i + 1].Pos);
            // A band taller than wide needs the road to go sideways, any other needs it to go up
            // or down, over three squares in a row.
            bool leadsOver = isUp ? before.Y == at.Y && at.Y == next.Y : before.X == at.X && at.X == next.X;
            if (!leadsOver)
                continue;
            // One of the loops runs just once, because its step is the whole block; the other lays
            // copies edge to edge. An upright band two cells high is put at 1, 3, 5 and so on.
            for (float x = isUp ? at.X + 0.5f : wide / 2; x < Define.BlockSize; x += isUp ? Define.BlockSize : wide)
                for (float y = isUp ? high / 2 : at.Y + 0.5f; y < Define.BlockSize; y += isUp ? high : Define.BlockSize)
                {
                    land.Put(LandLayer.Water, $"board/{plan.World}/prop/{name}", new(x, y));
                    land.Take(new(x - wide / 2, y - high / 2, x + wide / 2, y + high / 2));
                }
            Enliven(name, isUp, Terrain.Middle(at));
            return;
        }
    }

    /// <summary>Water glitters, and belts carry parcels.</summary>
    void Enliven(string name, bool isUp, SKPoint at)
    {
        bool isBelt = name.Contains("conveyor");
        if (!isBelt && !name.Contains("brook") && name is not "ink-flow")
            return;
        // Riders on a sideways belt start at 1, 7, 13, on an upright one at 1, 9, 17; glints
        // follow at random gaps from 0.6 to 1.5.
        for (float along = 1; along < Define.BlockSize; along += isBelt ? isUp ? RiderApartUp : RiderApart : land.Dicer.Next(0.6f, 1.5f))
        {
            float aside = isBelt ? 0 : land.Dicer.Next(-0.22f, 0.22f);
            var place = isUp ? new SKPoint(at.X + aside, along) : new(along, at.Y + aside);
            if (isBelt)
                land.Put(LandLayer.Lively, $"board/{plan.World}/prop/riding-parcel", place, 0.9f, isUp ? "riding-parcel-up" : "riding-parcel");
            else
                land.Put(LandLayer.Lively, $"board/{plan.World}/glint", place, land.Dicer.Next(0.8f, 1.2f), "glint");
        }
    }
}
