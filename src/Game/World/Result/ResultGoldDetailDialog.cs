/*
 * Shows the gold the team brought back as a heading, and below it a row for each thing sold and
 * each bonus, appearing one after another. Rows is the one source for both the height of the card
 * and the rows themselves. ShowRows runs at each opening and takes the number of rows already in
 * the column as its starting point, so the dialog can be opened again after a film has changed the
 * shared TripResult. The close button stays inactive until the first full run is through.
 */
using Q8206.World.Data;

namespace Q8206.World.UI;

/// <summary>Where the gold of a trip comes from, line by line, until it comes to what the receipt says.</summary>
sealed class ResultGoldDetailDialog : DialogBase
{
    const float CashOutItemDisplayInterval = 0.065f, CashOutItemScrollAutoMoveTime = 0.13f;

    readonly TripResult _result;
    readonly Column _rows = new() { Padding = new(0, 14, 0, 0) };
    readonly ScrollView _view;
    bool _isCompleteDisplayCashOutItem;

    /// <summary>
    /// The rows made here are only counted and then dropped; ShowRows makes its own.
    /// </summary>
    public ResultGoldDetailDialog(TripResult result)
        : base(new DialogCard(PlaceFor(Rows(result).Count()), ScriptLocalization.Common.ResultGoldDetail_GoldAmount), .62f)
    {
        _result = result;
        var total = Card.Add(new Drawn(static (sketch, box) => sketch.Piece(box, 12, 1, Palette.Yellow, drop: 4)) { Bounds = new(28, 64, 552, 144) });
        total.Icon("gold", 18, 12, 56);
        total.Write(ScriptLocalization.Common.ResultGoldDetail_Gold, new SKRect(86, 0, 340, 78), new(27, FontWeight.Black) { Wraps = false });
        total.Write(string.Format(ScriptLocalization.Common.Header_Money, result.RunGold), new SKRect(340, 0, 506, 78),
            Lettering.Number with { Size = 36, Align = Align.Right });
        _view = Card.Add(new ScrollView(_rows) { Bounds = new(28, 154, 530, Card.Height - 28) });
        Card.Add(new ScrollBar(_view) { Bounds = new(536, 176, 556, Card.Height - 32) });
        openCallback = () => Run(ShowRows());
        CloseButton!.IsActive = false;
    }

    public override void OpenDialog()
    {
        // It was closed before all rows were there: they begin anew.
        if (!_isCompleteDisplayCashOutItem)
            _rows.DestroyChildren();
        // The clearing has to come before this, since ShowRows skips as many rows as the column
        // holds.
        base.OpenDialog();
    }

    /// <summary>A sheet as high as its rows, and one that a film may add.</summary>
    static SKRect PlaceFor(int rows)
    {
        // The 196 is the 154 above the scroll view, the 28 below it and the column's padding of
        // 14. Three rows give 196 + 4 * 106 = 620; from six rows on, the limit of 916 holds and
        // the rest is scrolled to.
        float height = Math.Min(916, 196 + (rows + 1) * ResultCashOutItem.High);
        return SKRect.Create(30, 578 - height / 2, 580, height);
    }

    /// <summary>
    /// The order must stay the same between openings, with the film's row last: ShowRows skips by
    /// position, and that row is the one that can turn up later.
    /// </summary>
    static IEnumerable<ResultCashOutItem> Rows(TripResult result)
    {
        foreach (var item in result.Sold)
            yield return new(item);
        if (result.NoContinueBonus > 0)
            yield return new("star", string.Format(ScriptLocalization.Common.ResultMain_NoContinueBonus, ResultDialog.NoContinuePercent),
                result.NoContinueBonus);
        if (result.VideoBonus > 0)
            yield return new("video", string.Format(ScriptLocalization.Common.ResultMain_AdVideoDescription, ResultButtons.VideoRate),
                result.VideoBonus);
    }

    /// <summary>Adds what is not there yet: a film may have been seen since the last time.</summary>
    IEnumerator<Wait> ShowRows()
    {
        // With four rows shown and a film seen since, only the fifth is left. The list is complete
        // before the first wait.
        foreach (var row in Rows(_result).Skip(_rows.Children.Count).ToList())
        {
            Director.I.Sound.PlaySe(SeDefine.DisplayingItemsInResults);
            if (_rows.Children.Count > 0)
                row.Add(new Drawn(static (sketch, box) => sketch.Stroke($"M0 2H{box.Right}", Palette.PaperShade, 3, 10, 9))
                {
                    Bounds = new(6, -12, 498, -8),
                });
            _rows.Add(row);
            // The column must be arranged with the new row before the end of the scroll range is
            // read.
            _rows.ArrangeNow();
            if (_view.End.Y > 0)
                Tween.Value(_view, _view.Scroll.Y, _view.End.Y, CashOutItemScrollAutoMoveTime, y => _view.Scroll = new(0, y))
                    .Ease(Ease.Linear).Unscaled();
            yield return Wait.UnscaledSeconds(CashOutItemDisplayInterval);
        }
        yield return Wait.UnscaledSeconds(CashOutItemDisplayInterval);
        // Reached only when no row is left, so a run that is broken off leaves it false and
        // OpenDialog clears the column.
        _isCompleteDisplayCashOutItem = true;
        CloseButton!.IsActive = true;
    }
}

/// <summary>What a thing sold for, or what a bonus added. 502 × 106.</summary>
sealed class ResultCashOutItem : Node
{
    public const float High = 106;

    /// <summary>
    /// Money counts as one piece, whatever its quantity, so its row shows the amount without a
    /// multiplier.
    /// </summary>
    public ResultCashOutItem(SoldItem sold) : this(
        sold.Item.ItemType is ItemType.Money ? ScriptLocalization.Common.ResultMain_GoldAmount
            : Localization.GetText(LocalizeSheet.ItemName, sold.Item.Id) ?? "",
        sold.Item.ItemType is ItemType.Money ? 1 : sold.Quantity, sold.Amount) =>
        Add(new ItemFrame(sold.Item.Rarity, ItemPicture.Of(sold.Item)) { Bounds = new(6, 0, 88, 82) });

    public ResultCashOutItem(string icon, string name, long amount) : this(name, 1, amount) => this.Icon(icon, 17, 11, 60);

    ResultCashOutItem(string name, int quantity, long amount)
    {
        Size = new(502, High);
        // A single piece has the full height of 82 for its name; several leave the lower part to
        // the quantity.
        this.Write(name, new SKRect(106, 0, 382, quantity > 1 ? 46 : 82), new(27, FontWeight.Black) { Wraps = false });
        if (quantity > 1)
            this.Write(string.Format(ScriptLocalization.Common.List_MultiplicationValue, quantity), new SKRect(108, 42, 380, 82),
                Lettering.Number with { Size = 24, Colour = Palette.Char });
        this.Write(string.Format(ScriptLocalization.Common.Header_Money, amount), new SKRect(350, 0, 498, 82),
            Lettering.Number with { Size = 32, Align = Align.Right });
    }
}
