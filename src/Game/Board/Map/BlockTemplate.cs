using System.Text.Json;
using System.Text.Json.Serialization;
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Sugoroku.Map;

/// <summary>What a stage looks like: the picture that its ground is made of, and tiles on layers.</summary>
public sealed record BlockTemplate
{
    [Key("worldId")] public int WorldId { get; init; }
    [Key("stageId")] public int StageId { get; init; }
    [Key("backgroundTileA")] public string BackgroundTileA { get; init; } = "";
    /// <summary>The light on the ground, as rrggbb. On what stands there it is half as strong, and squares and people keep their colours.</summary>
    [Key("light")] public string Light { get; init; } = "ffffff";

    public static BlockTemplate Read(string text) => JsonSerializer.Deserialize<BlockTemplate>(text)!;

    /// <summary>The address of every picture that tiles name by its number.</summary>
    [Key("pictures")] public IReadOnlyList<string> Pictures { get; init; } = [];

    /// <summary>How pictures move, which tiles name by its number.</summary>
    [Key("motions")] public IReadOnlyList<BlockMotion> Motions { get; init; } = [];

    /// <summary>The ground under the roads: its edges, and then what lies on them.</summary>
    [Key("normalA_2_edge")] public IReadOnlyList<BlockTile> NormalA_2_Edge { get; init; } = [];
    [Key("normalA_2")] public IReadOnlyList<BlockTile> NormalA_2 { get; init; } = [];
    /// <summary>Ponds and the like.</summary>
    [Key("normalA_1")] public IReadOnlyList<BlockTile> NormalA_1 { get; init; } = [];
    /// <summary>What moves on the ground and under the squares: grass, waves, parcels on a belt.</summary>
    [Key("lively")] public IReadOnlyList<BlockTile> Lively { get; init; } = [];
    /// <summary>What grows and stands on the ground.</summary>
    [Key("objectTileA")] public IReadOnlyList<BlockTile> ObjectTileA { get; init; } = [];
    /// <summary>The road itself.</summary>
    [Key("sugorokuLine")] public IReadOnlyList<BlockTile> SugorokuLine { get; init; } = [];
    /// <summary>What the squares are.</summary>
    [Key("sugorokuMap")] public IReadOnlyList<BlockTile> SugorokuMap { get; init; } = [];
    /// <summary>Who waits on them.</summary>
    [Key("sugorokuObject")] public IReadOnlyList<BlockTile> SugorokuObject { get; init; } = [];
}

/// <summary>
/// A picture on a cell. Offsets count from the cell's middle, as shares of the cell, up and to the right. Of several on one cell of a layer
/// each covers those before it.
/// </summary>
/// <param name="Scale">Below 0 it is mirrored.</param>
/// <param name="Motion">0 stands still; others count from 1.</param>
public readonly record struct BlockTile(
    [property: Key("x")] int X, [property: Key("y")] int Y, [property: Key("p")] int Picture,
    [property: Key("dx")] float OffsetX, [property: Key("dy")] float OffsetY, [property: Key("s")] float Scale = 1,
    [property: Key("m"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] int Motion = 0);

/// <summary>A motion that a picture repeats.</summary>
/// <param name="PivotX">Its turns leave this point where it is, counted from the picture's middle or foot, y up.</param>
/// <param name="Poses">Each is a moment from 0 to 1, degrees, a way to the right and up, width and height.</param>
public sealed record BlockMotion(
    [property: Key("seconds")] float Seconds, [property: Key("even")] bool IsEven, [property: Key("together")] bool IsTogether,
    [property: Key("x")] float PivotX, [property: Key("y")] float PivotY, [property: Key("poses")] IReadOnlyList<float[]> Poses);
