using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.Definition;

/// <summary>A cell of a stage's grid.</summary>
public readonly record struct GridPoint([property: Key("x")] int X, [property: Key("y")] int Y);

/// <summary>One route of a stage: squares in walking order, and the routes that follow.</summary>
public sealed record CreatedMapInfo
{
    [Key("routeNum")] public int RouteNum { get; init; }
    [Key("routeList")] public IReadOnlyList<SquareInfo> RouteList { get; init; } = [];
    /// <summary>
    /// The routes that can follow. At a fork the player chooses one by its direction; otherwise the first one follows after the last square. If there
    /// is none, the way ends.
    /// </summary>
    [Key("forkList")] public IReadOnlyList<ForkInfo> ForkList { get; init; } = [];
}

/// <summary>A square on a route.</summary>
public sealed record SquareInfo
{
    [Key("pos")] public GridPoint Pos { get; init; }
    [Key("kind")] public SquareKind Kind { get; init; }
    [Key("nextDir")] public Direction4 NextDir { get; init; }
    /// <summary>Where a warp leads; (−1, −1) on other squares.</summary>
    [Key("warpTo")] public GridPoint WarpTo { get; init; } = new(-1, -1);
    /// <summary>Picks the line-up of a battle.</summary>
    [Key("eventId")] public int EventId { get; init; }
}

/// <summary>A route that can follow, and the direction in which it lies.</summary>
public sealed record ForkInfo
{
    [Key("num")] public int Num { get; init; }
    [Key("dir")] public Direction4 Dir { get; init; }
}

/// <summary>A warp and where it leads.</summary>
[NothingLeadsHere]
public sealed record WarpInfo
{
    [Key("from")] public GridPoint From { get; init; }
    [Key("to")] public GridPoint To { get; init; }
}

/// <summary>Where a boss stands on the map.</summary>
public sealed record BossTileObjInfo
{
    [Key("eventId")] public int EventId { get; init; }
    [Key("category")] public EnemyCategory Category { get; init; }
    [Key("pos")] public GridPoint Pos { get; init; }
}
