/*
 * Turns rewards into rows, looking each id up in the item or employee table to decide whether and
 * how it is shown. Open runs the whole course: it creates the dialog, loads both tables, adds the
 * rows and shows the result. Code that builds the dialog itself has to await Init before adding,
 * because the tables start empty and an id not found in them adds no row.
 */
namespace Q8206.Util;

/// <summary>Lists what the player has just received. Screens call <see cref="Open"/>.</summary>
public sealed class ItemGetDialog : ReceivedDialog<ItemGet>
{
    List<MasterItemData> _itemMaster = [];
    List<MasterCharacterProfileData> _profileMaster = [];

    public async Task Init()
    {
        _itemMaster = await DataStore.Item.LoadItemMaster();
        _profileMaster = await DataStore.Character.LoadCharacterProfileMaster();
    }

    /// <summary>Shows these rewards, and ends when the player has closed the dialog.</summary>
    public static async Task Open(IEnumerable<Reward> rewards, Node who)
    {
        var dialog = new ItemGetDialog();
        await dialog.Init();
        foreach (var reward in rewards)
            dialog.AddRewardItem(reward.Type, reward.Id, reward.Quantity);
        await Director.I.Dialog.ShowDialog(dialog, who);
    }

    /// <param name="iconSprite">A picture in place of the usual icon.</param>
    public void AddRewardItem(ItemType type, int id, long quantity, Picture? iconSprite = null)
    {
        // The quantity is not passed on for an employee, whose row shows 1 whatever was given.
        if (type == ItemType.Character)
            AddTypeCharacter(id, iconSprite);
        else
            AddTypeItem(id, quantity, iconSprite);
    }

    public void AddTypeItem(int id, long quantity, Picture? iconSprite = null)
    {
        if (_itemMaster.Find(row => row.Id == id) is not { } item)
            return;
        var row = AddRow(new ItemGet());
        row.SetItemName(Localization.GetText(LocalizeSheet.ItemName, id));
        row.SetQuantity(quantity);
        // A given picture goes first. With neither that nor an address for the item, the row still
        // appears, with an empty disc.
        row.SetItemIcon(iconSprite ?? (ItemPicture.Of(item) is { } address ? Engine.Current.Assets.Find(address) : null));
    }

    public void AddTypeCharacter(int id, Picture? iconSprite = null)
    {
        if (_profileMaster.Find(row => row.Id == id) is not { MiniIconName: var icon })
            return;
        var row = AddRow(new ItemGet(id));
        row.SetItemName(Localization.GetText(LocalizeSheet.CharaName, id));
        row.SetQuantity(1);
        // The portrait is used only when the table names one and no picture was given. Otherwise
        // the disc takes over, and stays empty if there is no picture either.
        if (iconSprite is null && icon != "")
            row.SetCharacterIcon(Engine.Current.Assets.Find(string.Format(Define.ResourceLoad.IconCharaOfficePersonMiniPath, icon)));
        else
            row.SetItemIcon(iconSprite);
    }

    protected override void OnOpened() => Director.I.Sound.PlaySe(SeDefine.ItemGet);
}
