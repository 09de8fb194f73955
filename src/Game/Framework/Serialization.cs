using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Serialization;

namespace Q8206.Util;

/// <summary>The JSON object that contains a stored list: {"target":[…]}. The list is never null.</summary>
public sealed class Serialization<T>
{
    [JsonPropertyName("target"), AllowNull]
    public List<T> Target { get; set => field = value ?? []; } = [];
}
