/*
 * Lets the player try out gear for one slot of an employee before anything is put on. Taps in the
 * list and on the remove button, and the piece worn at the start, go through SetSelectEquip, which
 * stores the id and fills the detail area. Only the confirm button calls Gear.Wear, with the id
 * that is stored then. The sort button rebuilds the list through UpdateEquipScroll and leaves the
 * choice alone.
 */
namespace Q8206.Drawers;

/// <summary>
/// Chooses a piece of gear for a slot of an employee. It is put on when the player confirms. Several employees can wear the same piece.
/// </summary>
[NothingLeadsHere]
public sealed class SelectEquipDialog : DialogBase
{
    readonly Gear _gear;
    readonly ItemType _slot;
    readonly EquipIcon _selectIcon;
    readonly Node _noEquipImage, _detail;
    readonly Label _equipNameText, _equipLevelText, _equipValueText, _equipExperienceText;
    readonly Label[] _effects;
    readonly Gauge _gaugeFill;
    readonly Image _equipTypeImage;
    readonly CommonButton _removeButton;
    readonly EquipScroll _selectEquipScroll;
    readonly SortButton _sortButton;
    /// <summary>
    /// Id of the piece on show, 0 for none. SetSelectEquip writes it only from a piece that Find
    /// returned, so an id that is gone does not reach Gear.Wear.
    /// </summary>
    int _currentEquipId;

    public SelectEquipDialog(Gear gear, UserCharacterData employee, ItemType slot) : base(new DialogCard(new(16, 120, 624, 1040), slot switch
    {
        ItemType.Weapon => ScriptLocalization.Office.Equip_Weapon,
        ItemType.Armor => ScriptLocalization.Office.Equip_Armor,
        _ => ScriptLocalization.Office.Equip_Accessory,
    }, tape: Palette.Blue))
    {
        (_gear, _slot) = (gear, slot);
        _noEquipImage = Card.Add(new EquipItem { Position = new(138, 146), Scale = new(1.6f), IsEnable = false });
        _selectIcon = Card.Add(new EquipIcon { Position = new(48, 56), Scale = new(1.4f) });
        _detail = Card.Add(new Node { Name = "Detail" });
        _equipNameText = _detail.Write("", new SKRect(256, 58, 584, 104), new(30, FontWeight.Black) { Wraps = false });
        _equipLevelText = _detail.Write("", new SKRect(258, 106, 340, 150), Lettering.Number with { Size = 26 });
        _equipTypeImage = _detail.Icon("attack", 346, 106, 44);
        _equipValueText = _detail.Write("", new SKRect(396, 106, 584, 150), Lettering.Number with { Size = 32, Colour = Palette.Green });
        _equipExperienceText = _detail.Write("", new SKRect(470, 168, 580, 202), Lettering.Number with { Size = 24, Align = Align.Centre });
        _gaugeFill = _detail.Add(new Gauge(Palette.Green) { Bounds = new(470, 204, 580, 222) });
        // Two rows, each 32 high: the first runs from 246 to 278, the second from 278 to 310.
        _effects =
        [
            .. Enumerable.Range(0, 2).Select(i => _detail.Write("", new SKRect(40, 246 + i * 32, 568, 278 + i * 32),
                Lettering.Word with { Size = 22, Colour = Palette.Green })),
        ];
        _removeButton = Card.Add(new LabelButton(ScriptLocalization.Office.WorkerDetail_Remove)
        {
            Name = "TakeOff", Bounds = new(256, 164, 456, 240),
        });
        _removeButton.SetSE(SeDefine.RemoveIcon);
        // Only empties the choice in the dialog; the employee keeps the piece until the player
        // confirms.
        _removeButton.SetClick(() => SetSelectEquip(0));
        _selectEquipScroll = Card.Add(new EquipScroll(gear) { OnCard = new(4, 316, 604, 806) });
        _selectEquipScroll.TouchCallback = item =>
        {
            Director.I.Sound.PlaySe(SeDefine.SelectIcon);
            SetSelectEquip(item.ItemId);
        };
        Card.Add(new Drawn(static (sketch, box) => sketch.Line(0, 2, box.Right, 2, Palette.PaperShade, 4)) { Bounds = new(8, 806, 600, 810) });
        Card.Add(new StampButton(ScriptLocalization.Office.Worker_Select) { Name = "Confirm", Bounds = new(174, 820, 434, 906) }).SetClick(() =>
        {
            Gear.Wear(employee.Id, slot, _currentEquipId);
            CloseDialog();
        });
        _sortButton = Card.Add(new SortButton(UpdateEquipScroll) { Bounds = new(30, 818, 150, 906) });
        // Must follow the assignment of _sortButton, which UpdateEquipScroll reads. The list is
        // filled before SetSelectEquip marks the worn piece in it.
        UpdateEquipScroll();
        SetSelectEquip(Gear.WornBy(employee, slot));
    }

    void UpdateEquipScroll()
    {
        // Reads the gear again on each call and orders it by the button's current state. The mark
        // is set anew afterwards, because sorting does not change what is chosen.
        _selectEquipScroll.UpdateEquip(_sortButton.Sort(_gear.Of(_slot), static piece => piece.Rare));
        _selectEquipScroll.SetSelectMark(_currentEquipId);
    }

    /// <summary>Shows a piece; 0, or one that is gone or unknown, for none.</summary>
    void SetSelectEquip(int id)
    {
        var piece = _gear.Find(_slot, id);
        // Takes the id from the piece found instead of the argument, so an unknown id turns into
        // 0.
        _currentEquipId = piece?.Id ?? 0;
        _selectEquipScroll.SetSelectMark(_currentEquipId);
        _removeButton.IsEnable = _selectIcon.IsActive = _detail.IsActive = piece is not null;
        _noEquipImage.IsActive = piece is null;
        if (piece is null)
            return;
        var master = _gear.Tables.EquipMaster[piece.EquipId];
        _selectIcon.SetFrame(piece.Rare);
        _selectIcon.SetIcon(ItemPicture.Of(master));
        _equipNameText.Text = GearTexts.Name(piece);
        // Pairs labels and texts by position; Zip drops a text beyond the second.
        foreach (var (label, text) in _effects.Zip(GearTexts.Effects(_gear.Tables, piece, isRaised: false)))
            label.Text = text;
        int top = Gear.TopLevel(piece.Rare);
        _equipExperienceText.Text = string.Format(ScriptLocalization.Common.List_Count, piece.Level, top);
        // The cast keeps the fraction: level 5 of 20 gives 0.25, where whole numbers would give 0
        // until the top level.
        _gaugeFill.Value = (float)piece.Level / top;
        _equipLevelText.Text = string.Format(ScriptLocalization.Office.Employee_Level, piece.Level);
        bool isWeapon = master.ItemType is ItemType.Weapon;
        _equipTypeImage.Show(isWeapon ? "ui/icon/attack" : "ui/icon/hp");
        // Weapons show their attack, armour and accessories their health, in step with the icon
        // above. N0 groups the digits and drops decimals.
        _equipValueText.Text = $"+{(isWeapon ? master.Status[0].BaseAttack : master.Status[0].BaseHp):N0}";
    }
}
