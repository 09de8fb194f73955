/*
 * Lists the relics that StatusTreasure has sorted and filtered, and reports taps on them.
 * UpdateData stores the relics and starts the scroll, which has its rows filled through InfoChange
 * and TreasureScrollItem.Show. A row changes nothing itself: a tap goes through the list's
 * SelectCallback to the page, which changes the set and has the rows filled again.
 */
namespace Q8206.OfficeTop;

/// <summary>The owned relics, a row each.</summary>
public sealed class TreasureScroll : CommonInfiniteScroll<TreasureScrollItem>
{
    IReadOnlyList<Relic> _relics = [];
    RelicSets? _sets;

    /// <summary>
    /// The cell has the same size as the sheet of TreasureScrollItem, 584 × 102, so the two must be
    /// changed together.
    /// </summary>
    public TreasureScroll() : base(static () => new TreasureScrollItem())
    {
        CellSize = new(584, 102);
        Spacing = new(0, 10);
        Padding = new(0, 8, 0, 12);
    }

    public Action<Relic>? SelectCallback { get; init; }

    /// <summary>
    /// The fields are set before InitScroll, because InfoChange reads them to fill the rows. The
    /// count passed on keeps each index within the list.
    /// </summary>
    public void UpdateData(IReadOnlyList<Relic> relics, RelicSets sets)
    {
        (_relics, _sets) = (relics, sets);
        InitScroll(relics.Count);
    }

    /// <summary>
    /// Asks the set anew on each call, so a refresh after a tap shows the new mark without new
    /// data. UpdateData must have run before, since _sets is null until then.
    /// </summary>
    protected override void InfoChange(TreasureScrollItem item, int index) => item.Show(_relics[index], _sets!.Contains(_relics[index].Id), this);
}

/// <summary>A relic with its effect and its points, 584 × 102. A tap adds it to the set in use, or removes it.</summary>
public sealed class TreasureScrollItem : SheetButton
{
    /// <summary>If a relic costs more points than this, they are drawn in two rows.</summary>
    const int PointsInRow = 5;

    readonly ItemFrame _icon;
    readonly Label _quantityText, _treasureNameText, _treasureEffectText;
    readonly Node _equip, _plus;
    TreasureScroll? _list;
    Relic? _relic;
    bool _isSelect;

    public TreasureScrollItem() : base(new(584, 102))
    {
        IsSe = IsCover = false;
        _icon = Sheet.Add(new ItemFrame { Bounds = new(18, 13, 80, 73) });
        _quantityText = Sheet.Write("", new SKRect(12, 71, 86, 97), Lettering.Number with { Size = 20, Align = Align.Centre });
        _quantityText.IsRich = true;
        _treasureNameText = Sheet.Write("", new SKRect(100, 8, 446, 50), new(27, FontWeight.Black) { Wraps = false });
        _treasureEffectText = Sheet.Write("", new SKRect(100, 48, 452, 94), new(20) { Colour = Palette.Shade(Palette.Stone, .4f) });
        _equip = Sheet.Add(new Drawn(static (sketch, box) => sketch.Tape(box, Palette.Green, 3.5f, 3))
        {
            Bounds = new(460, 46, 574, 88), Rotation = -2,
        });
        _equip.Write(ScriptLocalization.Office.Status_TreasureEquipped, new SKRect(12, 0, 102, 42),
            Lettering.Word with { Size = 21, Colour = Palette.Card });
        _plus = Sheet.Icon("plus", 508, 42, 48);
        // Attached once, and it reads the fields at the time of the tap, so a row that Show has
        // given another relic reports that one. Before the first Show there is no list and a tap
        // does nothing.
        SetClick(() => _list?.SelectCallback?.Invoke(_relic!));
    }

    internal void Show(Relic relic, bool isSelect, TreasureScroll list)
    {
        (_relic, _isSelect, _list) = (relic, isSelect, list);
        (_icon.Grade, _icon.Picture) = (relic.Item.Rarity, ItemPicture.Of(relic.Item));
        _treasureNameText.Text = Localization.GetText(LocalizeSheet.ItemName, relic.Item.Id) ?? "";
        _treasureEffectText.Text = Localization.GetText(LocalizeSheet.ItemDetail, relic.Item.Id) ?? "";
        // The other text is used as soon as there are spares. With three owned, Spares is 2 and
        // the red variant gets the numbers 3 and 1.
        string owned = relic.Spares > 0 ? ScriptLocalization.Office.Status_TreasureValueRed : ScriptLocalization.Office.Status_TreasureValue;
        _quantityText.Text = string.Format(owned, relic.Quantity, 1); // one of them can go on a trip
        (_equip.IsActive, _plus.IsActive) = (isSelect, !isSelect);
        Sheet.Redraw();
    }

    /// <summary>
    /// Draws one block per point, ending near the right edge at 568. Up to five stand in one row.
    /// Seven give across = 4 and lower blocks: four from x = 500 at y = 7, then three from x = 500
    /// at y = 23. Halving with + 1 puts the odd block in the upper row. Without a relic, or with 0
    /// points, across may be 0, but the loop that divides by it does not run.
    /// </summary>
    protected override void DrawSheet(Sketch sketch, SKRect box)
    {
        int points = _relic?.Master.TreasurePoint ?? 0;
        sketch.Piece(box, 12, points, _isSelect ? Palette.Tint(Palette.Yellow, .5f) : Palette.Card, drop: 4 * Lift);
        var (across, top, high) = points > PointsInRow ? ((points + 1) / 2, 7, 14) : (points, 14, 16);
        for (int i = 0; i < points; i++)
        {
            float x = 568 - (across - i % across) * 17, y = top + i / across * (high + 2);
            sketch.Box(SKRect.Create(x, y, 14, high), 3, Palette.Ink);
            sketch.Box(SKRect.Create(x + 3, y + 3, 8, high - 6), 2, Palette.Yellow);
        }
    }
}
