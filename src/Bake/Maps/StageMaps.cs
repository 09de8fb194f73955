/*
 * Turns the stage plans under content/maps into pictures and three JSON files for each stage. Bake
 * reads tables and plans once, draws the pictures one plan after another, then makes and writes
 * the texts in parallel. Make works out the routes first, because the bosses and the landscape are
 * both taken from them. RoutesOf needs only the plan and can be called without the tables.
 */
using System.Text.Encodings.Web;
using System.Text.Json;
using Bake.Tables;
using Q8206.World.Sugoroku.Map;

namespace Bake.Maps;

/// <summary>What maps take from the tables.</summary>
public sealed record StageTables(IReadOnlyList<Square> Squares, IReadOnlyList<SeenFoe> Foes)
{
    public static StageTables Read(string content) => new(Square.ReadAll(content), Tables.Foes.Seen(content));
}

/// <summary>
/// The stages of content/maps as the game reads them: routes, where bosses stand, the land around, and its number in large figures.
/// </summary>
public static class StageMaps
{
    const string Root = "Assets/AssetBundle/StageMapData/";
    static readonly JsonSerializerOptions Json = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping, IncludeFields = false };

    public static void Bake(Output output)
    {
        var tables = StageTables.Read(output.Content);
        var plans = StagePlan.ReadAll(output.Content);
        foreach (var plan in plans)
        {
            output.StartPage();
            output.Picture($"board/{plan.World}/opening-{plan.Stage}", 640, 320, canvas => StageNumber.Draw(canvas, plan.World, plan.Stage),
                reach: 0, scale: 1.5f);
            Floors.Bake(output, plan);
        }
        // Several plans run at once here, so Make and what it calls may only read the tables and
        // must change nothing shared. World and stage in each path keep the files of different
        // stages apart.
        Parallel.ForEach(plans, plan =>
        {
            var (routes, bosses, land) = Make(plan, tables);
            output.Text($"{Root}MapRoute/World{plan.World}_{plan.Stage}.json", Write(routes));
            output.Text($"{Root}BossObjInfo/World{plan.World}_{plan.Stage}_BossObjInfo.json", Write(bosses));
            output.Text($"{Root}Block/Sugoroku{plan.World}_{plan.Stage}.json", JsonSerializer.Serialize(land, Json));
        });
    }

    /// <summary>
    /// The list goes under a property named target, so the JSON is an object and not a bare array.
    /// </summary>
    static string Write<T>(IReadOnlyList<T> list) => JsonSerializer.Serialize(new { target = list }, Json);

    public static (List<CreatedMapInfo> Routes, List<BossTileObjInfo> Bosses, BlockTemplate Land) Make(StagePlan plan, StageTables tables)
    {
        if (!tables.Foes.Any(foe => (foe.World, foe.Stage) == (plan.World, plan.Stage)))
            throw new FormatException($"content/maps: there is a map {plan.World}-{plan.Stage}, but no such stage.");
        var routes = RoutesOf(plan);
        // The last square before a fork is repeated as the first of each branch; without
        // DistinctBy a boss there would be listed more than once.
        var bosses = (from square in routes.SelectMany(route => route.RouteList).DistinctBy(square => square.Pos)
                      where square.Kind is SquareKind.BattleMiddle or SquareKind.BattleBoss
                      select new BossTileObjInfo
                      {
                          EventId = square.EventId,
                          Pos = square.Pos,
                          Category = square.Kind == SquareKind.BattleBoss ? EnemyCategory.Boss : EnemyCategory.MiddleBoss,
                      }).ToList();
        return (routes, bosses, new Landscape(plan, routes, tables).Make());
    }

    public static List<CreatedMapInfo> RoutesOf(StagePlan plan)
    {
        var roads = new Surveyor(plan).Survey();
        // RouteOf gets the whole list, since a warp may aim at any road in it, even one that comes
        // later.
        return [.. roads.Select(road => RouteOf(road, roads))];
    }

    /// <summary>
    /// The last place looks to the branches: none gives End, two or more give Fork, and a single
    /// one gives the way to its second place, since its first is this same square. The label serves
    /// two ends: on a warp it picks the target road and EventId is 0; elsewhere it becomes EventId,
    /// and WarpTo is (-1, -1).
    /// </summary>
    static CreatedMapInfo RouteOf(Surveyor.Road road, List<Surveyor.Road> all)
    {
        var places = road.Places;
        return new()
        {
            RouteNum = road.Number,
            RouteList = [.. places.Select((place, i) => new SquareInfo
            {
                Pos = place.At,
                Kind = place.Square.Kind,
                NextDir = i + 1 < places.Count ? Surveyor.WayFrom(place.At, places[i + 1].At) : road.Branches.Count switch
                {
                    0 => Direction4.End,
                    1 => Surveyor.WayFrom(place.At, road.Branches[0].Places[1].At),
                    _ => Direction4.Fork,
                },
                WarpTo = MapCheck.IsWarp(place.Square.Kind) ? TargetOf(place.Square.Label, all) : new(-1, -1),
                EventId = MapCheck.IsWarp(place.Square.Kind) ? 0 : place.Square.Label,
            })],
            ForkList = [.. road.Branches.Select(branch =>
                new ForkInfo { Num = branch.Number, Dir = Surveyor.WayFrom(branch.Places[0].At, branch.Places[1].At) })],
        };
    }

    /// <summary>A warp without such a road leads nowhere, which the check will name.</summary>
    static GridPoint TargetOf(int label, List<Surveyor.Road> all) => all.Find(road => road.Plan.Label == label)?.Places[0].At ?? new(-2, -2);
}
