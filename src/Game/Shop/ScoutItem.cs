using Q8206.OfficeTop;

namespace Q8206.Shop;

/// <summary>
/// Somebody who could be hired, on a card of 600 × 200: his values at the beginning, and the price of his first promotion. The shop has too many
/// people for such large cards, and uses <see cref="ScoutShopItem"/>.
/// </summary>
[NothingLeadsHere]
public sealed class ScoutItem : Node
{
    /// <param name="whyNot">Shown in place of the price when he cannot be hired.</param>
    public ScoutItem(HomeTables tables, MasterCharacterProfileData profile, Action detail, Action contract, string? whyNot = null)
    {
        Size = new(600, 200);
        var first = tables.CharacterMaster[(profile.Id, 1)];
        Add(new Drawn((sketch, box) => sketch.Piece(box, 14, profile.Id, Palette.Card, drop: 6))).Fill();
        var way = Add(new Mask { Bounds = new(14, 14, 134, 186) });
        way.Add(new Drawn(static (sketch, box) =>
        {
            sketch.Box(box, 10, Palette.Tint(Palette.Mint, .3f));
            sketch.Fill($"M46 70H74L{box.Right} {box.Bottom}H0z", Palette.Tint(Palette.Yellow, .55f));
        })).Fill();
        way.Add(new ScreenFigure(profile.AnimeName, Define.AnimRunFront) { Position = new(60, 160), Scale = new(.6f) });
        Add(new EmployeePhoto { Size = new(206, 250), Position = new(201, 101), Scale = new(.53f), Rotation = -2 }).Show(profile.Id, first.Rarity);

        this.Write(Localization.GetText(LocalizeSheet.CharaName, profile.Id) ?? "", new SKRect(270, 12, 588, 58),
            Lettering.Word with { Size = 30, Align = Align.Left });
        Value(270, 62, "hp", $"{Define.GetHp(first, 1):N0}");
        Value(382, 62, "attack", $"{Define.GetAttack(first, 1):N0}");
        int cost = tables.CharacterMaster.GetValueOrDefault((profile.Id, 2))?.ClassUpGold ?? 0;
        Value(482, 62, "funds", string.Format(ScriptLocalization.Common.Header_Money, cost));

        Add(new LabelButton(ScriptLocalization.Office.Employee_Detail) { Name = $"Detail{profile.Id}", Bounds = new(266, 112, 404, 186) }).SetClick(detail);
        var hire = new SKRect(414, 112, 586, 186);
        if (whyNot is not null)
        {
            Add(new LabelButton(whyNot) { Name = $"NotNow{profile.Id}", IsEnable = false, Bounds = hire });
            return;
        }
        var contractButton = Add(new StampButton("") { Name = $"Contract{profile.Id}", IsCostly = true, Bounds = hire });
        PriceTag.For(Scouting.PriceOf(profile)).WriteOn(contractButton);
        contractButton.SetClick(contract);
    }

    void Value(float x, float y, string icon, string value)
    {
        this.Icon(icon, x, y, 32);
        this.Write(value, new SKRect(x + 36, y, x + 110, y + 34), Lettering.Number with { Size = 23 });
    }
}
