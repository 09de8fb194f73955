/*
 * Lays out the receipt for one product and lets the player buy it if the purse covers the price.
 * The constructor builds everything from the values it is given. PracticeStore shows the sheet,
 * waits until it has closed and then reads IsBought; the sheet itself writes nothing into the
 * books.
 */
namespace Q8206.Shop;

/// <summary>The practice store's own sheet: a receipt that slides up, with a figure looking over its edge.</summary>
sealed class StoreSheet : DialogBase
{
    /// <summary>
    /// How far below its resting place the card starts.
    /// </summary>
    const float Below = 760;

    /// <summary>The height of a note.</summary>
    const float NoteHeight = 68;

    /// <summary>
    /// Taken from the card once, because PoseCard overwrites Card.Y and could not find the way back
    /// otherwise.
    /// </summary>
    readonly float _rest;

    /// <param name="purse">How much the company can spend.</param>
    /// <param name="firstFee">What a stage adds to it when it is first cleared.</param>
    /// <param name="laterFee">What it adds each time after that.</param>
    /// <param name="write">Writes an amount in the store's currency.</param>
    /// <param name="note">Something that the player should know before he buys; may be empty.</param>
    public StoreSheet(
        string icon, StoreProduct product, decimal purse, decimal firstFee, decimal laterFee, Func<decimal, string> write, string note = "")
        : base(new Node { Bounds = new(40, note == "" ? 400 : 400 - NoteHeight, 600, 1080), BlocksTouches = true })
    {
        // A note makes the card start 68 higher, at 332 instead of 400, and pushes all that stands
        // below the note down by as much. The buttons thus move from 542 to 610 and keep their
        // distance of 42 from the lower edge.
        float more = note == "" ? 0 : NoteHeight;
        // Negative when the purse is too small. With 3.00 for a price of 4.99 it is -1.99: the
        // sheet shows 1.99 as missing, and the buy button is disabled. A change of exactly 0 still
        // allows buying.
        decimal change = purse - product.Price.Amount;
        _rest = Card.Y;
        // Added before the receipt, so that the paper covers the figure up to its edge.
        Card.Add(new ScreenFigure(ScreenFigure.Shopkeeper) { Position = new(430, 132), Scale = new(1.45f) });
        Card.Add(new Panel(PanelKind.Receipt)).Fill();
        Card.Write(ScreenWord.Store.Title, new SKRect(30, 22, 530, 82), Lettering.Heading with { Size = 36, Wraps = false });
        Card.Write(ScreenWord.Store.Free, new SKRect(24, 82, 536, 122),
            new(24, FontWeight.Black) { Align = Align.Centre, Colour = Palette.Green, Wraps = false });
        foreach (float y in (ReadOnlySpan<float>)[138, 284 + more])
            Card.Add(new Drawn(static (sketch, box) => sketch.Stroke($"M0 2H{box.Right}", Palette.Char, 4, 1, 11)) { Bounds = new(32, y, 528, y + 4) });
        Card.Icon(icon, 52, 166, 88);
        Card.Write(product.Title, new SKRect(166, 160, 532, 212), Lettering.Word with { Size = 33, Align = Align.Left });
        Card.Write(string.Format(ScreenWord.Store.Seller, DataStore.User.GetUserName()), new SKRect(166, 212, 532, 250),
            new(23) { Colour = Palette.Char, Wraps = false });
        Card.Write(note, SKRect.Create(32, 264, 496, NoteHeight), new(22) { Align = Align.Centre, LineHeight = 1.3f });
        Card.Write(ScreenWord.Store.Total, SKRect.Create(44, 306 + more, 206, 52), new(30) { Wraps = false });
        Card.Write(product.PriceText, SKRect.Create(230, 296 + more, 286, 72), Lettering.Number with { Size = 54, Align = Align.Right });
        AddLine(368, ScreenWord.Store.Purse, purse, Palette.Ink);
        if (change < 0)
            AddLine(408, ScreenWord.Store.Missing, -change, Palette.Red);
        else
            AddLine(408, ScreenWord.Store.Change, change, Palette.Ink);
        Card.Write(string.Format(ScreenWord.Store.Filling, write(firstFee), write(laterFee)), SKRect.Create(24, 456 + more, 512, 74),
            new(23) { Align = Align.Centre, Colour = Palette.Char, LineHeight = 1.35f });
        Card.Add(new LabelButton(ScriptLocalization.Common.Button_Cancel) { Name = "StoreCancel", Bounds = SKRect.Create(30, 542 + more, 236, 96) })
            .SetClick(() => CloseDialog());
        Card.Add(new StampButton(ScreenWord.Store.Buy)
        {
            Name = "StoreBuy", IsCostly = true, IsEnable = change >= 0, Bounds = SKRect.Create(294, 542 + more, 236, 96),
        }).SetClick(() =>
        {
            // Has to be set before the sheet closes, since the buyer's code goes on after that and
            // reads it.
            IsBought = true;
            CloseDialog();
        });

        void AddLine(float y, string name, decimal amount, SKColor colour)
        {
            // Callers give the height for a sheet without a note; 368 becomes 436 with one.
            y += more;
            Card.Write(name, new SKRect(44, y, 330, y + 38), new(25) { Colour = colour, Wraps = false });
            Card.Write(write(amount), new SKRect(330, y, 516, y + 38), Lettering.Number with { Size = 29, Align = Align.Right, Colour = colour });
        }
    }

    /// <summary>
    /// Stays false however else the sheet closes, which PracticeStore then reports as cancelled by
    /// the user.
    /// </summary>
    public bool IsBought { get; private set; }

    /// <summary>
    /// Place runs from 0, where the card is 760 below its rest, to 1, where it has arrived; at .5
    /// it is 380 below.
    /// </summary>
    protected override void PoseCard(float shown, float place) => Card.Y = _rest + (1 - place) * Below;
}
