/*
 * Fills the received list from the master tables of items and equipment. Init loads both and has
 * to be awaited before rows are added; AddRewardItem then picks the table by type, and each way
 * looks up the id, adds a RewardItem and gives it text and icon. An id that its table lacks adds
 * no row.
 */
namespace Q8206.Util;

/// <summary>A plainer list of what has been received, which knows equipment as well.</summary>
[NothingLeadsHere]
public sealed class RewardDialog : ReceivedDialog<RewardItem>
{
    List<MasterItemData>? _itemMaster;
    List<MasterEquipData> _equipMaster = [];

    public async Task Init()
    {
        _itemMaster = await DataStore.Item.LoadItemMaster();
        _equipMaster = await DataStore.Equip.LoadEquipMaster();
    }

    /// <summary>
    /// The type only decides which table is searched. For an item, the row goes by the type in the
    /// table and not by the one handed in.
    /// </summary>
    public void AddRewardItem(ItemType type, int id, int quantity, Picture? iconSprite = null)
    {
        if (_itemMaster is null)
            Fault.Note("マスターデータがありません。");
        else if (type is ItemType.Weapon or ItemType.Armor or ItemType.Accessory)
            AddTypeEquip(type, id, quantity);
        else
            AddTypeItem(id, quantity, iconSprite);
    }

    /// <summary>
    /// The picture handed in is used only for StaminaRecovery, and may be null there; other items
    /// look up their own by address, and keep an empty icon if they have none.
    /// </summary>
    public void AddTypeItem(int id, int quantity, Picture? iconSprite = null)
    {
        if (_itemMaster?.Find(row => row.Id == id) is not { } item)
            return;
        var row = AddRow(new RewardItem());
        row.SetItem(item.ItemType, Localization.GetText(LocalizeSheet.ItemName, id), quantity);
        if (item.ItemType == ItemType.StaminaRecovery)
            row.SetIcon(iconSprite);
        else if (ItemPicture.Of(item) is { } address)
            row.SetIcon(Engine.Current.Assets.Find(address));
    }

    /// <summary>
    /// Before Init has finished the table is empty, so the call adds nothing and reports nothing.
    /// </summary>
    public void AddTypeEquip(ItemType type, int id, int quantity)
    {
        if (_equipMaster.Find(row => row.Id == id) is not { IconName: var icon })
            return;
        var row = AddRow(new RewardItem());
        row.SetItem(type, Localization.GetText(LocalizeSheet.Equip, id), quantity);
        row.SetIcon(Engine.Current.Assets.Find(ItemPicture.Of(type, icon)));
    }
}

/// <summary>A row of <see cref="RewardDialog"/>: an icon, and name and amount in one line.</summary>
[NothingLeadsHere]
public sealed class RewardItem : ReceivedRow
{
    readonly Image _iconImage;
    readonly Label _itemText;

    public RewardItem()
    {
        _iconImage = Content.Add(new Image { Bounds = new(44, 16, 108, 80) });
        _itemText = Content.Write("", new SKRect(136, 8, 516, 88), new(28, FontWeight.Black) { Wraps = false });
    }

    /// <summary>
    /// Formats in two steps: first the quantity alone, where Money has a format of its own, then
    /// the name together with that result.
    /// </summary>
    public void SetItem(ItemType itemType, string? itemName, int quantity)
    {
        string format = itemType == ItemType.Money ? ScriptLocalization.Common.Header_Money : ScriptLocalization.Common.Header_BlackMoney;
        _itemText.Text = string.Format(ScriptLocalization.Common.List_ItemMultiplication, itemName, string.Format(format, quantity));
    }

    public void SetIcon(Picture? sprite) => _iconImage.Picture = sprite;
}
