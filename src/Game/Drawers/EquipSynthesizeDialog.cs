/*
 * Lets the player pick a piece to raise and the materials for it, then plays the merge as a short
 * scene. Taps on the list and on the icons end in Touch, which passes the id to _synthesis and
 * redraws from it, so the choice lives there and the controls mirror it. SynthesizeEquip asks,
 * merges, clears the choice and opens SynthesizeRankUpDialog with the piece as it is after the
 * merge. That dialog therefore starts one rarity lower and reaches the real one when the bell
 * rings. An id of 0 means an empty place.
 */
namespace Q8206.Drawers;

/// <summary>Merges gear: three pieces are used up to raise the rarity of a fourth. The list below shows the pieces that can be chosen now.</summary>
[NothingLeadsHere]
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
                // Looks the id up at the moment of the tap. With one material chosen, the second
                // and third icons yield 0, which Touch ignores.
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
        _synthesizeButton.SetClick(SynthesizeEquip);
        // Must come last, as it writes to the labels, icons, list and button built above.
        UpdateScroll();
    }

    /// <summary>Chooses or removes a piece. The list below changes only with the piece to be raised, not with its materials.</summary>
    void Touch(int id)
    {
        if (id == 0)
            return;
        // Taken before TouchItem changes them; comparing afterwards is how the dialog learns what
        // the tap did.
        int before = _synthesis.OriginalId, materials = _synthesis.MaterialIds.Count;
        _synthesis.TouchItem(id);
        // Going from no original to one, or from one material to two, counts as adding; dropping
        // from two to one, or giving up the original, plays the removal sound.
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
        // The list is filled before Show sets the marks, because an item loses its mark when it is
        // given new content.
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
        // A piece of rarity 2 gives 20 and 30 in the first line. Zip below stops at the shorter
        // side, so all three labels need a text, even an empty one, or an old text would remain.
        string[] details = original is null ? ["", "", ""] :
        [
            string.Format(ScriptLocalization.Office.Equip_LimitLevel, Gear.TopLevel(original.Rare), Gear.TopLevel(original.Rare + 1)),
            .. GearTexts.Effects(_gear.Tables, original, isRaised: true),
        ];
        foreach (var (label, text) in _details.Zip(details))
            label.Text = text;
        _synthesizeButton.IsEnable = _synthesis.IsComplete;
    }

    /// <summary>
    /// The indexer needs the piece's EquipId in EquipMaster, which Gear.Of ensures for the pieces
    /// it returns. With more: 1 the icon previews the next rarity without touching the piece.
    /// </summary>
    void Show(EquipItem icon, UserEquipData? piece, int more = 0) =>
        icon.Show(piece, piece is null ? null : _gear.Tables.EquipMaster[piece.EquipId], rarity: piece is null ? 0 : piece.Rare + more);

    async Task SynthesizeEquip()
    {
        // Merge runs only after a yes, since || stops at a refused question.
        if (!await Director.I.Dialog.Ask(this, ScriptLocalization.Office.Equip_SynthesisDialogTitle,
            ScriptLocalization.Office.Equip_SynthesisDialogBody, ScriptLocalization.Common.Button_No) || !_synthesis.Merge())
            return;
        // Fetched before Reset gives up the choice, and after Merge, because the next dialog takes
        // Rare as the rarity already reached.
        var raised = _synthesis.Find(_synthesis.OriginalId)!;
        _synthesis.Reset();
        UpdateScroll();
        await Director.I.Dialog.ShowDialog(new SynthesizeRankUpDialog(raised, _gear.Tables.EquipMaster[raised.EquipId]), this);
    }
}

/// <summary>Shows a piece of gear after merging: the others are stapled to it, and its rarity rises by one.</summary>
[NothingLeadsHere]
public sealed class SynthesizeRankUpDialog : MomentDialog
{
    /// <summary>When the two staples in the sound go in, and when its bell rings.</summary>
    const float FirstStaple = .24f, SecondStaple = FirstStaple + .12f, Bell = FirstStaple + .25f;
    /// <summary>
    /// Seconds that a material flies; it must not exceed FirstStaple, or the first flights would
    /// have to start before time 0.
    /// </summary>
    const float Flight = .16f;

    readonly int _rarity;
    readonly Node _sheet, _ribbon;
    readonly EquipIcon _equipItem;
    readonly EquipIcon[] _materials;

    public SynthesizeRankUpDialog(UserEquipData piece, MasterEquipData master)
    {
        // Set first, since Icon reads it for the frame. A piece raised from 2 to 3 arrives with 3,
        // and the icons start with the frame for 2.
        _rarity = piece.Rare;
        _materials = [.. Enumerable.Range(0, Gear.MaxMaterialCount).Select(_ => Card.Add(Icon(master, 1.2f)))];
        _sheet = Card.Add(new Node { Pivot = new(.5f), Bounds = new(192, Middle - 128, 448, Middle + 128) });
        _equipItem = _sheet.Add(Icon(master, 2));
        _equipItem.Position = new(128);
        _ribbon = Card.Add(new Ribbon(GearTexts.Name(piece)) { Pivot = new(.5f), Bounds = new(36, 650, 604, 734) });
    }

    EquipIcon Icon(MasterEquipData master, float scale)
    {
        var icon = new EquipIcon { Pivot = new(.5f), Scale = new(scale) };
        icon.SetFrame(_rarity - 1);
        icon.SetIcon(ItemPicture.Of(master));
        return icon;
    }

    protected override void Play(Sequence moment)
    {
        // GetStar leaves the raised frame on, so the start has to put the lower one back.
        _equipItem.SetFrame(_rarity - 1);
        moment.Insert(FirstStaple, static () => Director.I.Sound.PlaySe(SeDefine.CombineEquipment));
        foreach (var (i, material) in _materials.Index())
        {
            // Two come from the sides, the last from below.
            var from = i == 2 ? new Vector2(320, Middle + 420) : new Vector2(i == 0 ? -100 : 740, Middle);
            float hit = i == 2 ? SecondStaple : FirstStaple;
            (material.Position, material.IsActive) = (from, false);
            // The first two are seen from .08 to .24 and the third from .20 to .36; hidden outside
            // that span, they seem to vanish into the sheet.
            moment.Insert(hit - Flight, () => material.IsActive = true)
                .Insert(hit - Flight, Tween.Move(material, new(320, Middle), Flight).Ease(Ease.InQuad))
                .Insert(hit, () => material.IsActive = false);
        }
        // Bell comes to .49, and the ribbon follows at .59, once the new frame is on.
        moment.Jolt(FirstStaple, _sheet, .6f).Jolt(SecondStaple, _sheet, .6f)
            .Insert(Bell, GetStar).Jolt(Bell, _sheet, 1.6f).Appear(Bell + .1f, _ribbon, new(.5f, 1));
    }

    void GetStar()
    {
        _equipItem.SetFrame(_rarity);
        Celebrate(_sheet, 48);
    }
}
