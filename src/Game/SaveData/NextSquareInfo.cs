using System.Text.Json.Serialization;

namespace Q8206.Data;

/// <summary>Where on the board the team stood when the event of its square began.</summary>
public sealed class NextSquareInfo
{
    [JsonPropertyName("kind")] public SquareKind Kind { get; set; }
    /// <summary>The route.</summary>
    [JsonPropertyName("num")] public int Num { get; set; }
    /// <summary>The place in the route.</summary>
    [JsonPropertyName("index")] public int Index { get; set; }
    /// <summary>The die in use; −1 for none.</summary>
    [JsonPropertyName("diceIndex")] public int DiceIndex { get; set; } = -1;
}
