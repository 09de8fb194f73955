using Q8206.Data;
using Q8206.Definition;
using Q8206.Util;
using SkiaSharp;
using Stage;

namespace Q8206.Drawers;

/// <summary>A table on which three pieces of gear become a star on a fourth. The shelf below offers what still fits.</summary>
public sealed class EquipSynthesizeDialog : DialogBase
{
    const float MaterialScale = .8f;

    readonly Gear _gear;
    readonly Synthesis _synthesis;
    readonly EquipItem _originalIcon, _evolutionIcon;
    readonly EquipItem[] _materialIcons;
    readonly Label _originalText, _equipNameText;
    readonly Label[] _details;
    readonly CommonButton _synthesizeButton;
    readonly EquipScroll _selectEquipScroll;

    public EquipSynthesizeDialog(Gear gear, ItemType slot)
        : base(new DialogCard(new(18, 92, 622, 1056), ScriptLocalization.Office.Equip_Synthesis, tape: Palette.Blue))
    {
        (_gear, _synthesis) = (gear, new(gear, slot));
        _originalIcon = Card.Add(new EquipItem { Bounds = SKRect.Create(122, 58, EquipItem.Side, EquipItem.Side) });
        _originalIcon.SetClick(() => Touch(_synthesis.OriginalId));
        Card.Icon("play", 272, 84, 60);
        _evolutionIcon = Card.Add(new EquipItem { Bounds = SKRect.Create(370, 58, EquipItem.Side, EquipItem.Side), IsEnable = false });
        var name = Lettering.Word with { Size = 22 };
        _originalText = Card.Write("", new SKRect(24, 176, 298, 210), name);
        _equipNameText = Card.Write("", new SKRect(306, 176, 580, 210), name with { Colour = Palette.Red });
        Card.Write(ScriptLocalization.Office.Equip_SynthesisTitle, new SKRect(24, 222, 214, 308), new(23) { Align = Align.Centre });
        _materialIcons =
        [
            .. Enumerable.Range(0, Gear.MaxMaterialCount).Select(i =>
            {
                var icon = Card.Add(new Node { Position = new(270 + i * 104, 266), Scale = new(MaterialScale) }).Add(new EquipItem());
                icon.SetClick(() => Touch(_synthesis.MaterialIds.ElementAtOrDefault(i)));
                return icon;
            }),
        ];
        _details =
        [
            .. Enumerable.Range(0, 3)
                .Select(i => Card.Write("", new SKRect(30, 320 + i * 32, 574, 352 + i * 32), name with { Colour = Palette.Green })),
        ];
        Card.Add(new Dots { Bounds = new(24, 424, 580, 428) });
        _selectEquipScroll = Card.Add(new EquipScroll(gear) { OnCard = new(2, 430, 602, 852), TouchCallback = item => Touch(item.ItemId) });
        Card.Add(new Drawn(static (sketch, box) => sketch.Line(0, 2, box.Right, 2, Palette.PaperShade, 4)) { Bounds = new(8, 852, 596, 856) });
        _synthesizeButton = Card.Add(new StampButton(ScriptLocalization.Office.Equip_SynthesisButton)
        {
            Name = "Merge", Bounds = new(172, 864, 432, 950),
        });
        _synthesizeButton.SetClick(() => SynthesizeEquip().Forget());
        UpdateScroll();
    }

    /// <summary>The shelf changes with the piece that is raised, not with what is used up for it.</summary>
    void Touch(int id)
    {
        if (id == 0)
            return;
        int before = _synthesis.OriginalId, materials = _synthesis.MaterialIds.Count;
        _synthesis.TouchItem(id);
        bool isMore = before == 0 || _synthesis.MaterialIds.Count > materials;
        bool isSame = before == _synthesis.OriginalId;
        if (isSame && _synthesis.MaterialIds.Count == materials)
            return;
        Director.I.Sound.PlaySe(isMore ? SeDefine.SelectIcon : SeDefine.RemoveIcon);
        if (isSame)
            Show();
        else
            UpdateScroll();
    }

    void UpdateScroll()
    {
        _selectEquipScroll.UpdateEquip(_synthesis.Offered);
        Show();
    }

    void Show()
    {
        var original = _synthesis.Find(_synthesis.OriginalId);
        _selectEquipScroll.SetSelectMark(_synthesis.MaterialIds.Append(_synthesis.OriginalId));
        Show(_originalIcon, original);
        Show(_evolutionIcon, original, more: 1);
        _evolutionIcon.Opacity = _synthesis.IsComplete || original is null ? 1 : .5f;
        foreach (var (i, icon) in _materialIcons.Index())
            Show(icon, _synthesis.Find(_synthesis.MaterialIds.ElementAtOrDefault(i)));
        _originalText.Text = original is null ? "" : GearTexts.Name(original);
        _equipNameText.Text = original is null ? "" : GearTexts.Name(original, more: 1);
        string[] details = original is null ? ["", "", ""] :
        [
            string.Format(ScriptLocalization.Office.Equip_LimitLevel, original.Rare * 10, (original.Rare + 1) * 10),
            .. GearTexts.Effects(_gear.Tables, original),
        ];
        foreach (var (label, text) in _details.Zip(details))
            label.Text = text;
        _synthesizeButton.IsEnable = _synthesis.IsComplete;
    }

    void Show(EquipItem icon, UserEquipData? piece, int more = 0) =>
        icon.Show(piece, piece is null ? null : _gear.Tables.EquipMaster[piece.EquipId], rarity: piece is null ? 0 : piece.Rare + more);

    async Task SynthesizeEquip()
    {
        if (!await Director.I.Dialog.Ask(this, ScriptLocalization.Office.Equip_SynthesisDialogTitle,
            ScriptLocalization.Office.Equip_SynthesisDialogBody, ScriptLocalization.Common.Button_No) || !_synthesis.Merge())
            return;
        var raised = _synthesis.Find(_synthesis.OriginalId)!;
        _synthesis.Reset();
        UpdateScroll();
        await Director.I.Dialog.ShowDialog(new SynthesizeRankUpDialog(raised, _gear.Tables.EquipMaster[raised.EquipId]), this);
    }
}

/// <summary>A piece of gear has become better.</summary>
public sealed class SynthesizeRankUpDialog : DialogBase
{
    readonly EquipIcon _equipItem;

    public SynthesizeRankUpDialog(UserEquipData piece, MasterEquipData master)
        : base(new TouchArea { Pivot = new(.5f), Bounds = new(0, 0, 640, 1136) }, .72f)
    {
        Card.Add(new Rays(520, Palette.Yellow.WithAlpha(70), 16) { Position = new(320, 480) });
        _equipItem = Card.Add(new EquipIcon { Position = new(192, 352), Scale = new(2) });
        _equipItem.SetFrame(piece.Rare);
        _equipItem.SetIcon(master.Picture());
        Card.Add(new Ribbon(GearTexts.Name(piece)) { Bounds = new(36, 700, 604, 784) });
        ((TouchArea)Card).Tapped += () => CloseDialog();
    }

    public override void OpenDialog()
    {
        base.OpenDialog();
        _equipItem.AppearIcon(AppearIconType.Special);
        Director.I.Sound.PlaySe(SeDefine.CombineEquipment);
    }
}
