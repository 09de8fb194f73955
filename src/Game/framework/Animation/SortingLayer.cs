using Q8206.Definition;

namespace Q8206.Util;

/// <summary>
/// Layers of a world, from back to front, as bands of <see cref="Stage.Node.SortOrder"/>: any order in a higher layer
/// lies in front of all orders in a lower one.
/// </summary>
public static class SortingLayer
{
    const int Band = 1 << 20;

    static readonly string[] Names = ["Default", Define.SortingLayerName_UpperEffMinus1, Define.SortingLayerName_UpperEff,
        Define.SortingLayerName_UpperEffPlus1];

    static int LayerOf(int sortOrder) => (int)Math.Floor((sortOrder + Band / 2) / (double)Band);

    /// <summary>Another order in the same layer.</summary>
    public static int WithOrder(int sortOrder, int order) => LayerOf(sortOrder) * Band + order;

    /// <summary>The same order in another layer; a layer without such a name is the lowest.</summary>
    public static int WithLayer(int sortOrder, string layer) => Math.Max(0, Array.IndexOf(Names, layer)) * Band
        + sortOrder - LayerOf(sortOrder) * Band;
}
