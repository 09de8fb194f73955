using Q8206.Data;

namespace Q8206.Util;

/// <summary>Where the picture of an item lies, for controls that fetch their pictures by themselves.</summary>
public static class ItemPicture
{
    public static string? Of(MasterItemData item) => item.Icon == "" ? null : $"Assets/AssetBundle/Item/{item.Icon}.png";
}
