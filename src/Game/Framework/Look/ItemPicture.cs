using Q8206.Network;

namespace Q8206.Util;

/// <summary>Where the picture of an item or of a piece of gear lies, for controls that fetch their pictures by themselves.</summary>
public static class ItemPicture
{
    public static string? Of(MasterItemData item) => item.Icon == "" ? null : string.Format(Define.ResourceLoad.ItemPath, item.Icon);

    public static string Of(MasterEquipData gear) => Of(gear.ItemType, gear.IconName);

    public static string Of(ItemType gear, string icon) => string.Format(gear switch
    {
        ItemType.Weapon => Define.ResourceLoad.IconWeaponPath,
        ItemType.Armor => Define.ResourceLoad.IconArmorPath,
        _ => Define.ResourceLoad.IconAccessoryPath,
    }, icon);

    /// <summary>Of a gift, which may be a colleague; nothing for one that this version does not know.</summary>
    public static string? Of(MessageItemData gift, IReadOnlyDictionary<int, MasterItemData> items) =>
        gift.Type is ItemType.Character ? $"ui/head/employee{gift.Id}" : items.TryGetValue(gift.Id, out var item) ? Of(item) : null;
}
