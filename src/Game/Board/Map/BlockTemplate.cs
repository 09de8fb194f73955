using System.Text.Json;
using Key = System.Text.Json.Serialization.JsonPropertyNameAttribute;

namespace Q8206.World.Sugoroku.Map;

/// <summary>What a stage looks like: the picture that its ground is made of, and tiles on layers.</summary>
public sealed record BlockTemplate
{
    /// <summary>Columns and rows of every board.</summary>
    public const int Size = 100;

    [Key("worldId")] public int WorldId { get; init; }
    [Key("stageId")] public int StageId { get; init; }
    [Key("backgroundTileA")] public string BackgroundTileA { get; init; } = "";
    /// <summary>The light on the ground, as rrggbb. On what stands there it is half as strong, and squares and people keep their colours.</summary>
    [Key("light")] public string Light { get; init; } = "ffffff";

    public static BlockTemplate Read(string text) => JsonSerializer.Deserialize<BlockTemplate>(text)!;

    /// <summary>The address of every picture that tiles name by its number.</summary>
    [Key("pictures")] public IReadOnlyList<string> Pictures { get; init; } = [];

    /// <summary>Ponds and the like.</summary>
    [Key("normalA_1")] public IReadOnlyList<BlockTile> NormalA_1 { get; init; } = [];
    /// <summary>What grows and stands on the ground.</summary>
    [Key("objectTileA")] public IReadOnlyList<BlockTile> ObjectTileA { get; init; } = [];
    /// <summary>The road itself.</summary>
    [Key("sugorokuLine")] public IReadOnlyList<BlockTile> SugorokuLine { get; init; } = [];
    /// <summary>What the squares are.</summary>
    [Key("sugorokuMap")] public IReadOnlyList<BlockTile> SugorokuMap { get; init; } = [];
    /// <summary>Who waits on them.</summary>
    [Key("sugorokuObject")] public IReadOnlyList<BlockTile> SugorokuObject { get; init; } = [];
}

/// <summary>A picture on a cell. Offsets count from the cell's middle, as shares of the cell, up and to the right.</summary>
/// <param name="Scale">Below 0 it is mirrored.</param>
public readonly record struct BlockTile(
    [property: Key("x")] int X, [property: Key("y")] int Y, [property: Key("p")] int Picture,
    [property: Key("dx")] float OffsetX, [property: Key("dy")] float OffsetY, [property: Key("s")] float Scale = 1);
