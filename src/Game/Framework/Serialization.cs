using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Serialization;

namespace Q8206.Util;

/// <summary>The envelope in which every stored or shipped list travels: {"target":[…]}. It always holds a list.</summary>
public sealed class Serialization<T>
{
    [JsonPropertyName("target"), AllowNull]
    public List<T> Target { get; set => field = value ?? []; } = [];
}
