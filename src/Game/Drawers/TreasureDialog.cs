/*
 * Shows treasures as rows with picture, name and description, for reading only. The dialog turns
 * ids into table entries once, in its constructor, and hands them to the scroll, which fills a row
 * whenever InfoChange asks for an index.
 */
using Q8206.OfficeTop;

namespace Q8206.Drawers;

/// <summary>A list of treasures, and what each of them does.</summary>
[NothingLeadsHere]
public sealed class TreasureDialog : DialogBase
{
    /// <param name="itemIds">Those that no table knows are left out.</param>
    public TreasureDialog(HomeTables tables, IEnumerable<int> itemIds)
        : base(new DialogCard(new(16, 120, 624, 1040), ScriptLocalization.Office.Locker_Treasure, tape: Palette.Plum))
    {
        SetCoverClose(true);
        // GetValueOrDefault gives null for an unknown id and OfType drops the nulls, so ids 4 and
        // 99 with only 4 in the table make one row.
        var scroll = Card.Add(new TreasureItemScroll([.. itemIds.Select(tables.ItemMaster.GetValueOrDefault).OfType<MasterItemData>()])
        {
            Bounds = new(4, 48, 584, 900),
        });
        Card.Add(new ScrollBar(scroll) { Bounds = new(584, 64, 602, 890) });
    }
}

/// <summary>The treasures, a row each.</summary>
[NothingLeadsHere]
sealed class TreasureItemScroll : CommonInfiniteScroll<FileRow>
{
    readonly IReadOnlyList<MasterItemData> _items;

    public TreasureItemScroll(IReadOnlyList<MasterItemData> items) : base(static () => new FileRow { Spine = Palette.Plum })
    {
        _items = items;
        CellSize = new(552, 112);
        Spacing = new(0, 12);
        Padding = new(0, 16, 0, 16);
    }

    /// <summary>
    /// The row count is set here, after the base class has woken and the constructor has set the
    /// cell measures.
    /// </summary>
    protected override void OnWake()
    {
        base.OnWake();
        InitScroll(_items.Count);
    }

    /// <summary>
    /// A missing name or description becomes an empty text.
    /// </summary>
    protected override void InfoChange(FileRow row, int index)
    {
        int id = _items[index].Id;
        row.Picture = ItemPicture.Of(_items[index]);
        row.Title = Localization.GetText(LocalizeSheet.ItemName, id) ?? "";
        row.Sub = Localization.GetText(LocalizeSheet.ItemDetail, id) ?? "";
    }
}
