/*
 * Lists the treasures held in a run's save as rows in a scrolling card. The constructor builds
 * only the frame: veil, card, view and scroll bar. Each OpenDialog has Show throw away the old
 * rows and build new ones from the save, so a change made while the window is open appears only at
 * the next call. Show stacks headings and InventoryTreasure rows by a running y, then sizes the
 * scrolled content and the card from it.
 */
using Q8206.World.Data;
using Q8206.World.Sugoroku.Util;

namespace Q8206.World.UI;

using Words = ScriptLocalization.Sugoroku;

/// <summary>What the team has found so far: relics first, new ones marked, then what will be sold at home.</summary>
public sealed class TreasureInventoryWindow : SugorokuDialogBase
{
    /// <summary>
    /// Row is the pitch: a row is 88 high, which leaves a gap of 10.
    /// </summary>
    const float Wide = 592, Tall = 936, Row = 98, Heading = 60, ListTop = 46, ListFoot = 22, Empty = 200;

    readonly DataBase _data;
    readonly DialogCard _card;
    readonly ScrollView _view;

    public TreasureInventoryWindow(DataBase data)
    {
        _data = data;
        IsBackkey = true;
        SetBackkeyAction(CloseByKey);
        Add(new Veil(.5f));
        _card = Add(new DialogCard(new(0, 0, Wide, Tall), Words.TreasureInventory_Title));
        (_card.Anchor, _card.Position) = (new(0.5f), new(0, 4));
        _card.Close!.SetClick(CloseDialog);
        // Anchored to the card's top and bottom, its height is the card's less 68, so it follows
        // when Show changes the card.
        _view = _card.Add(new ScrollView
        {
            Anchors = (new(0, 0), new(0, 1)), Position = new(24, ListTop), Size = new(540, -ListTop - ListFoot),
        });
        _card.Add(new ScrollBar(_view)
        {
            Anchors = (new(0, 0), new(0, 1)), Position = new(564, 104), Size = new(20, -134),
        });
        // The view was added after the title and would otherwise cover it.
        _card.Title?.ToFront();
    }

    protected override void Pose(float shown, float place)
    {
        // Fully opaque once a third of the way is shown, while the card still grows from 0.9.
        Opacity = Math.Min(1, shown * 3);
        _card.Scale = new(0.9f + 0.1f * place);
    }

    public override void OpenDialog()
    {
        // Comes first, so that the card has its final height before it starts to move.
        Show();
        base.OpenDialog();
    }

    void Show()
    {
        _view.Content.DestroyChildren();
        _view.Scroll = default;
        // Used-up treasures drop out, and so do ids without master data, on which the lookup below
        // would throw. A group without entries comes back empty, not as an error.
        var found = _data.TreasureSave.Values.Where(treasure => treasure.Quantity > 0 && _data.Tables.ItemMaster.ContainsKey(treasure.Id))
            .Select(treasure => (Item: _data.Tables.ItemMaster[treasure.Id], treasure.Quantity))
            .ToLookup(treasure => treasure.Item.TreasureType is TreasureType.HiddenTreasure);
        float y = 0;
        foreach (bool isRelic in (ReadOnlySpan<bool>)[true, false])
        {
            if (!found[isRelic].Any())
                continue;
            AddHeading(isRelic ? Words.TreasureInventory_HiddenTreasure : Words.TreasureInventory_CashItem,
                isRelic ? Palette.Plum : Palette.Green, y);
            y += Heading;
            foreach (var (item, quantity) in found[isRelic])
            {
                int? worth = isRelic ? null : item.SaleValue;
                _view.Content.Add(new InventoryTreasure(item, quantity, worth, isRelic && _data.IsNewRelic(item)) { Y = y });
                y += Row;
            }
        }
        // A heading alone adds 60, so y is 0 only when both groups are empty. The assignment in
        // the call then gives the message its height.
        if (y == 0)
            _view.Content.Write(ScreenWord.Board.EmptyBag, new SKRect(0, 0, 540, y = Empty), Lettering.Heading with { Colour = Palette.Stone });
        _view.Content.Size = new(540, y + 8);
        // One relic and two cash items make y = 60 + 98 + 60 + 196 = 414, content 422 and card
        // 490. Content above 868 reaches the cap and scrolls.
        _card.Height = Math.Min(Tall, ListTop + _view.Content.Height + ListFoot);
    }

    void AddHeading(string text, SKColor colour, float y)
    {
        var heading = _view.Content.Add(new Node { Bounds = SKRect.Create(0, y, 540, Heading) });
        var label = heading.Write(text, new SKRect(28, 8, 540, 52), Lettering.Heading with { Size = 29, Align = Align.Left, Wraps = false });
        // The rule starts 10 after the measured text, however long the translation is.
        float end = 28 + label.Measure().X + 10;
        heading.Add(new Drawn((sketch, _) =>
        {
            sketch.Box(new(6, 14, 16, 46), 3, colour);
            sketch.Line(end, 32, 528, 32, Palette.PaperShade, 4);
        }));
    }
}

/// <summary>A treasure in the bag.</summary>
sealed class InventoryTreasure : Drawn
{
    /// <param name="worth">What one of them sells for; null for a relic, which is kept.</param>
    public InventoryTreasure(MasterItemData item, int quantity, int? worth, bool isNew)
        : base((sketch, box) => sketch.Piece(box, 10, 1, worth is null ? Palette.Tint(Palette.Lilac, .5f) : Palette.Paper, drop: 4))
    {
        Size = new(532, 88);
        X = 2;
        Add(new Image { Picture = Director.I.Resource.GetItem(item.Icon), Bounds = new(14, 10, 82, 78) });
        this.Write(Localization.GetText(LocalizeSheet.ItemName, item.Id) ?? "", new SKRect(94, 6, 396, 48),
            new(28, FontWeight.Black) { VAlign = VAlign.Middle, Wraps = false });
        Add(new RarityRow(32, 30, item.Rarity) { Position = new(92 + item.Rarity * 15, 46) });
        if (worth is not null)
        {
            // Starts further right with each step of rarity, to clear the row of marks: 195 for
            // rarity 3.
            float left = 93 + item.Rarity * 34;
            this.Icon("gold", left, 47, 30);
            this.Write($"{worth:N0}", new SKRect(left + 36, 44, left + 207, 80),
                Lettering.Number with { Size = 25, Align = Align.Left, Colour = Palette.Char });
        }
        bool isMany = quantity > 1;
        // With a count on the right, the tape is smaller and sits lower and further left.
        if (isNew)
            Add(isMany ? new TitleTape(390, 66, ScreenWord.Board.New, Palette.Red, 2, 21, 60, 60)
                : new TitleTape(460, 44, ScreenWord.Board.New, Palette.Red, 4, 26, 60, 60));
        if (isMany)
            this.Write(string.Format(Words.TreasureInventory_Count, quantity), new SKRect(400, 14, 512, 74),
                Lettering.Number with { Size = 32, Align = Align.Right });
    }
}
