using System.Text.Json;

namespace Q8206.OfficeTop;

/// <summary>
/// The office as it is drawn: its rooms in every furnishing, and the strips between them. Floors are cut into cells that are seen over a
/// corner, one unit wide and half a unit high: x runs down to the right, y down to the left. Places are points of the office's world.
/// </summary>
public sealed record OfficeMap(IReadOnlyList<FloorPlan> Floors, IReadOnlyList<BoundaryPlan> Boundaries)
{
    /// <summary>Its file's name.</summary>
    const string Name = "Office";

    public static readonly string Address = string.Format(Define.ResourceLoad.OfficeMapPath, Name);

    /// <summary>Units of pictures for one of the world.</summary>
    public const float PictureScale = 80;

    /// <summary>Back corner of the first room, so that a new camera sees all that matters.</summary>
    static readonly Vector2 Origin = new(-1.9f, 2.8f);

    static readonly JsonSerializerOptions Json = new(MasterJson.Options) { IncludeFields = true };

    /// <summary>Loads it for a scene.</summary>
    public static async Task<OfficeMap> Load(Node scene)
    {
        var resource = Director.I.Resource;
        await resource.LoadOfficeMap(Name).WaitAsync(scene.Gone);
        return Read(resource.GetOfficeMap(Name) ?? throw new InvalidDataException("The map of the office is missing"));
    }

    public static OfficeMap Read(string text) => JsonSerializer.Deserialize<OfficeMap>(text, Json)!;
    public string Write() => JsonSerializer.Serialize(this, Json);

    /// <summary>The place of a corner between cells, or of any point among them.</summary>
    public static Vector2 PlaceOf(float x, float y) => Origin + new Vector2((x - y) / 2, -(x + y) / 4);
}

/// <summary>One room.</summary>
/// <param name="Place">Its back corner, around which its pictures are drawn.</param>
/// <param name="ButtonPosition">The place above which the room's tag floats.</param>
/// <param name="Furnishings">Cheap, normal and gorgeous.</param>
public sealed record FloorPlan(int Id, Vector2 Place, Vector2 ButtonPosition, IReadOnlyList<FurnishingPlan> Furnishings)
{
    public FurnishingPlan this[OfficePattern pattern] => Furnishings[Math.Clamp((int)pattern - 1, 0, Furnishings.Count - 1)];

    /// <summary>The floor, and each thing by its number.</summary>
    public string PictureOf(OfficePattern pattern, int? thing = null) => $"office/{Id}-{(int)pattern}/{(thing is { } number ? number : "floor")}";

    /// <summary>The strip that leads to it, which is furnished as the room is.</summary>
    public string StripOf(OfficePattern pattern) => $"office/{Id}-{(int)pattern}/strip";
}

/// <param name="Things">For each thing, the height in the world at which it is sorted among people. The first one is the walls.</param>
/// <param name="Route">Where people can walk.</param>
public sealed record FurnishingPlan(IReadOnlyList<float> Things, IReadOnlyList<ObjectPlan> Objects, RouteLayer Route);

/// <summary>Something that people use, or a mere place for them.</summary>
/// <param name="Place">Where its user stands or sits.</param>
/// <param name="Thing">Which of the room's things it is; −1 for none.</param>
public sealed record ObjectPlan(OfficeObjectType ObjectType, int Id, OfficeDirection Direction, Vector2 Place, int Thing);

/// <summary>The strip that leads from one room to the next.</summary>
public sealed record BoundaryPlan(int CurrentId, int NextId, RouteLayer Route);
