/*
 * Lists the gear of one slot at a time, sorted, with a bar for selling marked pieces and a key for
 * merging. Tabs, sorting, selling and merging all end in ChangeEquipList, which reads the gear
 * anew, fills the scroll and updates the sale bar. CurrentType remembers the slot between these
 * calls.
 */
namespace Q8206.Drawers;

/// <summary>The list of gear, with a tab for each slot. Pieces can be sold and merged here.</summary>
[NothingLeadsHere]
public sealed class EquipList : DrawerPage
{
    const float SaleBar = 104;

    /// <summary>
    /// Indexed by the number of the tab, so it has to follow the order of the titles given to
    /// AddTabs.
    /// </summary>
    static readonly ItemType[] Types = [ItemType.Weapon, ItemType.Armor, ItemType.Accessory];

    readonly Gear _gear;
    readonly EquipScroll _equipListScroll;
    readonly MarkBar<EquipItem> _saleBar;
    readonly SortButton _sortButton;

    public EquipList(DrawerTables tables) : base(ScriptLocalization.Office.EmployeeDetail_16, Palette.Blue, hasTabs: true)
    {
        _gear = new(tables);
        _equipListScroll = Body.Add(new EquipScroll(_gear) { Anchors = (new(0, 0), new(1, 1)), Size = new(0, -SaleBar) });
        _saleBar = Body.Add(new MarkBar<EquipItem>(_equipListScroll, ScriptLocalization.Office.Equip_Sale,
            ScriptLocalization.Office.Equip_SaleDialogTitle, ScriptLocalization.Office.Equip_SaleDialogBody, SaleEquip)
        {
            Anchor = new(0, 1), Position = new(200, 12 - SaleBar),
        });
        _sortButton = Body.Add(new SortButton(() => ChangeEquipList(CurrentType))
        {
            Anchor = new(0, 1), Position = new(80, 50 - SaleBar), Size = new(120, 88),
        });
        AddTabs(tab => ChangeEquipList(Types[tab]), ScriptLocalization.Office.Equip_Weapon, ScriptLocalization.Office.Equip_Armor,
            ScriptLocalization.Office.Equip_Accessory);
    }

    /// <summary>Opens the dialog in which gear is merged.</summary>
    public CommonButton SynthesizeButton => Key("Synthesis", "sq-buff", ScriptLocalization.Office.Equip_Synthesis, () => Synthesize().Forget());

    public ItemType CurrentType { get; private set; } = ItemType.Weapon;

    /// <summary>
    /// Fills the list whenever the page is enabled, so changes made to the gear elsewhere show up
    /// on return.
    /// </summary>
    protected override void OnEnable() => ChangeEquipList(CurrentType);

    void ChangeEquipList(ItemType type)
    {
        CurrentType = type;
        _equipListScroll.UpdateEquip(_sortButton.Sort(_gear.Of(type), static piece => piece.Rare));
        // Comes after the scroll has its new pieces, since the bar works on that scroll.
        _saleBar.UpdateConfirm();
    }

    void SaleEquip(IReadOnlySet<int> pieces)
    {
        Gear.Sell(pieces);
        ChangeEquipList(CurrentType);
    }

    async Task Synthesize()
    {
        await Director.I.Dialog.ShowDialog(new EquipSynthesizeDialog(_gear, CurrentType), this);
        // Runs however the dialog was closed, as its result is not read.
        ChangeEquipList(CurrentType);
    }
}
