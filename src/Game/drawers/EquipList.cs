/*
 * Shows the gear of one slot at a time and lets the player sell or merge it. Selling is a mode:
 * UpdateSelectSale turns it on by giving the scroll a TouchCallback, and UpdateSelectCancel turns
 * it off by taking that away. What is marked is kept by the items of the scroll, not here, so the
 * sale button must be checked again whenever marks may have changed. Sales and merges end in
 * ChangeEquipList, because the scroll works on a copy of the list.
 */
using Q8206.Definition;
using Q8206.Util;
using SkiaSharp;
using Stage;

namespace Q8206.Drawers;

/// <summary>The shelf of gear, a tab for each slot. Pieces are sold here, and merged.</summary>
public sealed class EquipList : DrawerPage
{
    const float SaleBar = 104;

    /// <summary>
    /// The number of a tab is an index into this, so the order must match the labels given to
    /// AddTabs.
    /// </summary>
    static readonly ItemType[] Types = [ItemType.Weapon, ItemType.Armor, ItemType.Accessory];

    readonly Gear _gear;
    readonly EquipScroll _equipListScroll;
    readonly CommonButton _selectSaleButton, _selectSaleCancelButton, _saleButton;

    public EquipList(DrawerTables tables) : base(ScriptLocalization.Office.EmployeeDetail_16, Palette.Blue)
    {
        _gear = new(tables);
        // Fills the body except for the lowest 104, where the bar lies. Scrolling can clear marks,
        // hence the callback to the sale button.
        _equipListScroll = Body.Add(new EquipScroll(_gear)
        {
            Anchors = (new(0, 0), new(1, 1)), Size = new(0, -SaleBar), ScrolledCallback = UpdateSaleButton,
        });
        var bar = Body.Add(new Drawn(static (sketch, box) => sketch.Line(24, 1, box.Right - 24, 1, Palette.PaperShade, 4))
        {
            Anchors = (new(0, 1), new(1, 1)), Size = new(0, SaleBar), Position = new(0, -SaleBar),
        });
        _selectSaleButton = bar.Add(new NoteButton(ScriptLocalization.Office.Equip_Sale) { Name = "SellSome", Bounds = new(376, 12, 616, 92) });
        _selectSaleButton.SetClick(UpdateSelectSale);
        _selectSaleCancelButton = bar.Add(new LabelButton(ScriptLocalization.Common.Button_Cancel) { Bounds = new(24, 12, 264, 92) });
        _selectSaleCancelButton.SetClick(UpdateSelectCancel);
        // Takes the same place as SellSome; ShowSale keeps only one of the two active.
        _saleButton = bar.Add(new StampButton(ScriptLocalization.Office.Equip_SaleDialogTitle) { Name = "Sell", Bounds = new(376, 12, 616, 92) });
        _saleButton.SetClick(() => SaleEquip().Forget());
        AddTabs(tab => ChangeEquipList(Types[tab]), ScriptLocalization.Office.Equip_Weapon, ScriptLocalization.Office.Equip_Armor,
            ScriptLocalization.Office.Equip_Accessory);
        // The callbacks are init properties, set after this constructor has run, so the lambdas
        // look them up at the tap.
        AddKeys(Key("Staff", "staff", ScriptLocalization.Office.Status_TitleEmployee, () => EmployeeCallback?.Invoke()),
            Key("Synthesis", "sq-buff", ScriptLocalization.Office.Equip_Synthesis, () => Synthesize().Forget()),
            Key("Back", "back", ScriptLocalization.Common.Button_Return, () => ReturnCallback?.Invoke()));
    }

    public Action? EmployeeCallback { get; init; }
    public Action? ReturnCallback { get; init; }

    public ItemType CurrentType { get; private set; } = ItemType.Weapon;

    /// <summary>Whoever opens the shelf sells nothing at first.</summary>
    protected override void OnEnable()
    {
        // The list is filled first, since clearing the marks reads the Piece of each item.
        ChangeEquipList(CurrentType);
        UpdateSelectCancel();
    }

    void ChangeEquipList(ItemType type)
    {
        // Leaves TouchCallback alone, so a change of tab does not end the selling.
        CurrentType = type;
        _equipListScroll.UpdateEquip(_gear.Of(type));
        UpdateSaleButton();
    }

    void UpdateSelectSale()
    {
        ShowSale(true);
        // Setting this also makes the pieces tappable.
        _equipListScroll.TouchCallback = item =>
        {
            item.IsSelected = !item.IsSelected;
            Director.I.Sound.PlaySe(item.IsSelected ? SeDefine.SelectIcon : SeDefine.RemoveIcon);
            UpdateSaleButton();
        };
    }

    void UpdateSelectCancel()
    {
        ShowSale(false);
        _equipListScroll.TouchCallback = null;
        // No ids means no marks. The sale button was checked before this, but it is hidden by now
        // and ShowSale checks it again when selling starts.
        _equipListScroll.SetSelectMark();
    }

    void ShowSale(bool isOn)
    {
        _selectSaleButton.IsActive = !isOn;
        _selectSaleCancelButton.IsActive = _saleButton.IsActive = isOn;
        UpdateSaleButton();
    }

    void UpdateSaleButton() => _saleButton.IsEnable = _equipListScroll.Selected.Any();

    async Task SaleEquip()
    {
        // Selected is a live query over the items, so the ids are copied before the question;
        // marks that change during the wait do not alter what is sold.
        HashSet<int> ids = [.. _equipListScroll.Selected.Select(static item => item.Piece!.Id)];
        if (ids.Count == 0 || !await Director.I.Dialog.Ask(this, ScriptLocalization.Office.Equip_SaleDialogTitle,
            ScriptLocalization.Office.Equip_SaleDialogBody, ScriptLocalization.Common.Button_No))
            return;
        Gear.Sell(ids);
        ChangeEquipList(CurrentType);
    }

    async Task Synthesize()
    {
        await Director.I.Dialog.ShowDialog(new EquipSynthesizeDialog(_gear, CurrentType), this);
        ChangeEquipList(CurrentType);
    }
}
