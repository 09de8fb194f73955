/*
 * Lists what a trip's goods sold for under a total that is shown from the start. Opening empties
 * an unfinished list and starts ShowRows, which adds a row at a time, scrolls to it and finally
 * shows the close button. Once that has run to its end, _isCompleteDisplayCashOutItem keeps the
 * rows for later openings, which then show them at once.
 */
using Q8206.Definition;
using Q8206.Util;
using Q8206.World.Data;
using SkiaSharp;
using Stage;

namespace Q8206.World.UI;

/// <summary>Where the gold of a trip comes from. The first time its rows are added up one by one.</summary>
sealed class ResultGoldDetailDialog : DialogBase
{
    /// <summary>
    /// In seconds. A scroll takes two intervals (2 × 0.065 = 0.13), so the next row arrives while
    /// the view is still moving; each scroll therefore starts from where the view is at that
    /// moment.
    /// </summary>
    const float CashOutItemDisplayInterval = 0.065f, CashOutItemScrollAutoMoveTime = 0.13f;

    readonly TripResult _result;
    readonly Column _rows = new() { Padding = new(0, 14, 0, 0) };
    readonly ScrollView _view;
    bool _isCompleteDisplayCashOutItem;

    public ResultGoldDetailDialog(TripResult result)
        : base(new DialogCard(new(30, 120, 610, 1036), ScriptLocalization.Common.ResultGoldDetail_GoldAmount), .62f)
    {
        _result = result;
        var total = Card.Add(new Drawn(static (sketch, box) => sketch.Piece(box, 12, 1, Palette.Yellow, drop: 4)) { Bounds = new(28, 64, 552, 144) });
        total.Icon("gold", 18, 12, 56);
        total.Write(ScriptLocalization.Common.ResultGoldDetail_Gold, new SKRect(86, 0, 340, 78), new(27, FontWeight.Black) { Wraps = false });
        total.Write(string.Format(ScriptLocalization.Common.Header_Money, result.RunGold), new SKRect(340, 0, 506, 78),
            Lettering.Number with { Size = 36, Align = Align.Right });
        _view = Card.Add(new ScrollView(_rows) { Bounds = new(28, 154, 530, 888) });
        Card.Add(new ScrollBar(_view) { Bounds = new(536, 176, 556, 884) });
        openCallback = () =>
        {
            if (!_isCompleteDisplayCashOutItem)
                Run(ShowRows());
        };
        // Hidden until ShowRows has come to its end, which is the only place here that shows it
        // again.
        CloseButton!.IsActive = false;
    }

    public override void OpenDialog()
    {
        // Whoever closed it in the middle sees the sum done again.
        if (!_isCompleteDisplayCashOutItem)
            _rows.DestroyChildren();
        // Comes after the emptying, because opening leads to the callback that adds the rows from
        // the first one on; old rows would otherwise stand there twice.
        base.OpenDialog();
    }

    /// <summary>
    /// The waits and the scroll are unscaled, so they go on while the game's time stands still.
    /// With nothing sold the loop is skipped, and the close button appears after a single interval.
    /// </summary>
    IEnumerator<Wait> ShowRows()
    {
        foreach (var item in _result.Sold)
        {
            Director.I.Sound.PlaySe(SeDefine.DisplayingItemsInResults);
            _rows.Add(new ResultCashOutItem(item, hasLine: _rows.Children.Count > 0));
            // The column is arranged at once so that the end of the view, read next, counts the
            // new row. The view is 888 - 154 = 734 high and seven rows of 106 make 742, so
            // scrolling begins with the seventh row at the latest.
            _rows.ArrangeNow();
            if (_view.End.Y > 0)
                Tween.Value(_view, _view.Scroll.Y, _view.End.Y, CashOutItemScrollAutoMoveTime, y => _view.Scroll = new(0, y))
                    .Ease(Ease.Linear).Unscaled();
            yield return Wait.UnscaledSeconds(CashOutItemDisplayInterval);
        }
        yield return Wait.UnscaledSeconds(CashOutItemDisplayInterval);
        _isCompleteDisplayCashOutItem = true;
        CloseButton!.IsActive = true;
    }
}

/// <summary>Some pieces of a thing, and what they sold for. 502 × 106.</summary>
sealed class ResultCashOutItem : Node
{
    public ResultCashOutItem(SoldItem sold, bool hasLine)
    {
        var item = sold.Item;
        Size = new(502, 106);
        // The line lies above the row's own top, at -12 to -8, so it parts this row from the one
        // before; the first row has none.
        if (hasLine)
            Add(new Drawn(static (sketch, box) =>
                sketch.Stroke($"M0 2H{box.Right}", Palette.PaperShade, 3, 10, 9)) { Bounds = new(6, -12, 498, -8) });
        Add(new ItemFrame(item.Rarity, ItemPicture.Of(item)) { Bounds = new(6, 0, 88, 82) });
        // Money never shows a count. For a thing sold three times the name ends at 46 and the
        // count stands below it; for a single one the name has the full 82.
        bool isMoney = item.ItemType is ItemType.Money;
        this.Write(isMoney ? ScriptLocalization.Common.ResultMain_GoldAmount : Localization.GetText(LocalizeSheet.ItemName, item.Id) ?? "",
            new SKRect(106, 0, 382, sold.Quantity > 1 && !isMoney ? 46 : 82), new(27, FontWeight.Black) { Wraps = false });
        if (sold.Quantity > 1 && !isMoney)
            this.Write(string.Format(ScriptLocalization.Common.List_MultiplicationValue, sold.Quantity), new SKRect(108, 42, 380, 82),
                Lettering.Number with { Size = 24, Colour = Palette.Char });
        this.Write(string.Format(ScriptLocalization.Common.Header_Money, sold.Amount), new SKRect(350, 0, 498, 82),
            Lettering.Number with { Size = 32, Align = Align.Right });
    }
}
