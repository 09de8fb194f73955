using Q8206.Network;

namespace Q8206.Util;

/// <summary>The addresses of the pictures of items and gear, for controls that load their pictures by themselves.</summary>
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

    /// <summary>The picture of a gift, which may also be an employee; null for an item that this version does not know.</summary>
    public static string? Of(MessageItemData gift, IReadOnlyDictionary<int, MasterItemData> items) =>
        gift.Type is ItemType.Character ? $"ui/head/employee{gift.Id}" : items.TryGetValue(gift.Id, out var item) ? Of(item) : null;
}
