/*
 * Lets the player pack up to EmployeeDispatchForm.MaxItems items, starting from the choice stored
 * last time. A tap in the list goes to Select, which changes _selectItems, and Show then redraws
 * the places at the top and the marks in the list from the same ids. Reset works on _selectItems
 * too, and only the confirm button hands the ids to DataStore. The static helpers draw such a row
 * of places on any card, and ForgetMissing tidies the stored choice without a dialog.
 */
using Q8206.OfficeTop;

namespace Q8206.Drawers;

/// <summary>Chooses the items for a trip. The choice is stored when the player confirms, and offered again for the next trip.</summary>
[NothingLeadsHere]
public sealed class SelectWorldItem : DialogBase
{
    /// <summary>
    /// Places are 130 wide and start 152 apart, which leaves a gap of 22: from x = 11 they begin at
    /// 11, 163, 315 and so on.
    /// </summary>
    const float Side = 130, Step = 152;

    readonly HomeTables _tables;
    readonly Choice _selectItems = new(EmployeeDispatchForm.MaxItems, DataStore.Item.GetPrevWorldItem());
    readonly ItemFrame[] _worldItemIcons;
    readonly WorldItemScroll _list;
    readonly Label _itemDescription;

    public SelectWorldItem(HomeTables tables)
        : base(new DialogCard(new(16, 120, 624, 1040), ScriptLocalization.Office.Locker_WorldItemTitle, tape: Palette.Blue))
    {
        _tables = tables;
        _worldItemIcons = AddPlaces(Card, 11, 64);
        _itemDescription = Card.Write("", new SKRect(30, 204, 578, 274), new(23) { Align = Align.Centre });
        _list = Card.Add(new WorldItemScroll(tables) { OnCard = new(4, 278, 604, 806), TouchCallback = Select });
        // Scrolling can bring other items into view, so the marks are set again from the chosen
        // ids.
        _list.ScrolledCallback = () => _list.SetSelectMark(_selectItems.Ids);
        Card.Add(new LabelButton(ScriptLocalization.Office.Locker_WorldItemReset) { Name = "Reset", Bounds = new(80, 820, 294, 906) }).SetClick(() =>
        {
            // Leaves the stored choice to the confirm button: closing the dialog after a reset
            // does not call SetPrevWorldItem.
            _selectItems.Set([]);
            Show();
        });
        Card.Add(new StampButton(ScriptLocalization.Office.Locker_WorldItemSelect)
        {
            Name = "Confirm", Bounds = new(312, 820, 526, 906),
        }).SetClick(() =>
        {
            DataStore.Item.SetPrevWorldItem(_selectItems.Ids);
            CloseDialog();
        });
        // The list needs its items before Show can mark the chosen ones.
        _list.UpdateItems();
        Show();
    }

    void Select(WorldItem item)
    {
        // Comes before the choice is changed, so that a tap which changes nothing still describes
        // the item.
        _itemDescription.Text = Localization.GetText(LocalizeSheet.ItemDetail, item.ItemId) ?? "";
        if (!_selectItems.Change(item.ItemId))
            return;
        // Asked after the change: an id that is in the choice now was just added, one that is not
        // was just removed.
        Director.I.Sound.PlaySe(_selectItems.Ids.Contains(item.ItemId) ? SeDefine.SelectIcon : SeDefine.RemoveIcon);
        Show();
    }

    void Show()
    {
        Show(_tables, _worldItemIcons, _selectItems.Ids);
        _list.SetSelectMark(_selectItems.Ids);
    }

    /// <summary>Removes items from the stored choice that the company does not have any more.</summary>
    public static void ForgetMissing()
    {
        var owned = DataStore.Item.GetItemList().Where(static item => item.Quantity > 0).Select(static item => item.Id).ToHashSet();
        var packed = DataStore.Item.GetPrevWorldItem();
        // RemoveAll returns how many ids it dropped, so the store is written only if something
        // changed. With 3, 5 and 8 packed and only 3 and 8 owned, it drops one and stores 3 and 8.
        if (packed.RemoveAll(id => !owned.Contains(id)) > 0)
            DataStore.Item.SetPrevWorldItem(packed);
    }

    /// <summary>The places for things, side by side.</summary>
    internal static ItemFrame[] AddPlaces(Node card, float x, float y) =>
    [
        .. Enumerable.Range(0, EmployeeDispatchForm.MaxItems)
            .Select(i => card.Add(new ItemFrame { Bounds = SKRect.Create(x + i * Step, y, Side, Side) })),
    ];

    /// <summary>
    /// Fills each place by its position in ids. A place beyond the end of ids, or whose id is not
    /// in the table, gets grade 0 and the plus sign.
    /// </summary>
    internal static void Show(HomeTables tables, ItemFrame[] places, IReadOnlyList<int> ids)
    {
        foreach (var (i, place) in places.Index())
        {
            var item = i < ids.Count ? tables.ItemMaster.GetValueOrDefault(ids[i]) : null;
            (place.Grade, place.Picture) = (item?.Rarity ?? 0, item is null ? "ui/icon/plus" : ItemPicture.Of(item));
        }
    }
}

/// <summary>All that the company has in store.</summary>
[NothingLeadsHere]
public sealed class WorldItemScroll(HomeTables tables) : MarkScroll<WorldItem>(static () => new WorldItem(), new(112))
{
    List<UserItemData> _items = [];

    public void UpdateItems()
    {
        // Leaves out items without an entry in ItemMaster, because Show looks each one up there by
        // key and would throw.
        _items = [.. DataStore.Item.GetItemList().Where(item => item.Quantity > 0 && tables.ItemMaster.ContainsKey(item.Id))];
        InitScroll(_items.Count);
    }

    protected override void Show(WorldItem item, int index) => item.Show(tables.ItemMaster[_items[index].Id], _items[index].Quantity);
}

/// <summary>Something in store, 112 × 112.</summary>
[NothingLeadsHere]
public sealed class WorldItem : MarkItem
{
    readonly ItemFrame _itemIcon;
    readonly Image _selectObject;

    public WorldItem() : base(new(112))
    {
        _itemIcon = Sheet.Add(new ItemFrame());
        _itemIcon.Fill();
        _selectObject = Sheet.Icon("check", 60, -10, 58);
    }

    /// <summary>
    /// The check icon's visibility is the state itself; there is no second flag to keep in step.
    /// </summary>
    public override bool IsSelected { get => _selectObject.IsActive; set => _selectObject.IsActive = value; }

    internal void Show(MasterItemData item, int quantity)
    {
        ItemId = item.Id;
        Name = $"Item{item.Id}";
        (_itemIcon.Grade, _itemIcon.Picture) = (item.Rarity, ItemPicture.Of(item));
        _itemIcon.Count = string.Format(ScriptLocalization.Common.List_MultiplicationValue, quantity);
    }

    /// <summary>
    /// Nothing to draw here, as the ItemFrame fills the sheet.
    /// </summary>
    protected override void DrawSheet(Sketch sketch, SKRect box) { }
}
