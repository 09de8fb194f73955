/*
 * Builds the page once and afterwards only switches parts of it on and off. The constructor makes
 * the golden ticket for both passes, the four single cards and the thanks, and UpdateState picks
 * from them by two flags in DataStore.User: stamina for good and videos for good. The page does
 * not watch these flags, so UpdateState has to run again once a permanent pass has been gained.
 * The cards for a day do follow a clock by themselves, through SetTimeLeft. A click on a button
 * hands the item to Director.I.Purchase.
 */
using R3;

namespace Q8206.Shop;

/// <summary>Sells passes, for a day and for good. One that the player owns for good is no longer offered.</summary>
public sealed class PackShop : ShopList
{
    /// <summary>
    /// Cards go into the grid of two columns in this order, so the two for videos stay together, as
    /// do the two for stamina.
    /// </summary>
    static readonly ShopItemType[] Passes =
        [ShopItemType.VideoSkipInfinity, ShopItemType.VideoSkip24, ShopItemType.StaminaSkipInfinity, ShopItemType.StaminaSkip24];

    /// <summary>
    /// Never visible together: _offers stays while at least one permanent pass is missing, _thanks
    /// takes over when both are owned.
    /// </summary>
    readonly Node[] _offers, _thanks;
    readonly CompletePackCard _complete;
    readonly PassCard[] _passes;

    public PackShop()
    {
        var heading = AddHeading(ScriptLocalization.Office.Shop_SpecialPackTitle, ScriptLocalization.Office.Shop_SpecialPackText_0);
        _complete = Content.Add(new CompletePackCard());
        var grid = Content.Add(new Grid { Columns = 2, Cell = PassCard.Measure, Spacing = new(8, 6), Padding = new(0, 6, 0, 0) });
        // Builds each card and puts it into the grid in one go, since Add gives back what was
        // added.
        _passes = Array.ConvertAll(Passes, type => grid.Add(new PassCard(PurchaseData.Of(type))));
        // The golden ticket is left out because its rule is stricter: it goes as soon as one
        // permanent pass is owned, while these stay until both are.
        _offers = [heading, grid];
        _thanks =
        [
            AddHeading(ScriptLocalization.Office.Shop_SpecialPackTitle, ScriptLocalization.Office.Shop_SpecialPackText_9),
            Content.Add(new Thanks()),
        ];
        // Has to come last, because it goes through all the nodes stored above.
        UpdateState();
    }

    /// <summary>Shows what the player can still buy.</summary>
    public void UpdateState()
    {
        // With only the videos owned, for example, the ticket and both video cards vanish, the two
        // stamina cards and the heading stay, and the thanks remain hidden.
        bool hasStamina = DataStore.User.GetStaminaInfinity(), hasVideo = DataStore.User.GetVideoSkipInfinity();
        _complete.IsActive = !hasStamina && !hasVideo;
        // The pass for a day disappears together with the permanent one of its kind, as it would
        // add nothing to it.
        foreach (var pass in _passes)
            pass.IsActive = !(pass.IsForVideos ? hasVideo : hasStamina);
        foreach (var node in _offers)
            node.IsActive = !hasStamina || !hasVideo;
        foreach (var node in _thanks)
            node.IsActive = hasStamina && hasVideo;
    }
}

/// <summary>The figures beside the passes: one for the videos, the cook for the stamina, and the section chief for both.</summary>
static class Fans
{
    public static ScreenFigure Of(bool isForVideos, bool isHappy) => isForVideos ? Make(4, isHappy) : Make(15, isHappy);

    static ScreenFigure Make(int id, bool isHappy) =>
        new(id, isHappy ? "Cheer_Front" : "Idle_Front") { Mood = isHappy ? "happy" : "" };

    /// <summary>Adds all three figures; (x, y) is the place of the middle one.</summary>
    public static void AddAll(Node parent, float x, float y, float scale)
    {
        // The steps are for scale 1 and shrink with the figures. On the golden ticket, with x =
        // 146 and scale .86, the outer two stand about 76 to each side, at 70 and 222.
        foreach (var (id, step) in (ReadOnlySpan<(int, float)>)[(4, -88), (15, 88), (21, 0)])
        {
            var fan = parent.Add(Make(id, isHappy: true));
            (fan.Position, fan.Scale) = (new(x + step * scale, y), new(scale));
        }
    }
}

/// <summary>Both permanent passes together, on a golden ticket.</summary>
sealed class CompletePackCard : Node
{
    public CompletePackCard()
    {
        var item = PurchaseData.Of(ShopItemType.CompletePack);
        Size = new(600, 244);
        var ticket = Add(new Panel(PanelKind.Ticket, Palette.Yellow, 6) { Bounds = new(0, 0, 600, 238) });
        ticket.Add(new Mask { Bounds = new(16, 16, 584, 222) })
            .Add(new Rays(420, Palette.Tint(Palette.Yellow, .35f), 16) { Position = new(126, 130) });
        Fans.AddAll(ticket, 146, 214, .86f);
        ticket.Write(ScriptLocalization.Office.Shop_SpecialPackText_1, new SKRect(292, 16, 584, 68),
            Lettering.Heading with { Size = 34, Wraps = false });
        Line(0, "skip", ScriptLocalization.Office.Shop_SpecialPackText_2);
        Line(1, "stamina", ScriptLocalization.Office.Shop_SpecialPackText_3);
        Line(2, "funds", string.Format(ScriptLocalization.Office.Shop_SpecialPackText_18, item.Funds));
        var button = ticket.Add(new StampButton("") { Name = $"{item.Type}", IsCostly = true, Bounds = new(304, 168, 580, 228) });
        (PriceTag.For(item) with { Colour = Palette.Red }).WriteOn(button);
        button.SetClick(() => Director.I.Purchase.Buy(item));

        void Line(int line, string icon, string text)
        {
            ticket.Icon(icon, 306, 70 + line * 32, 30);
            ticket.Write(text, new SKRect(346, 66 + line * 32, 584, 104 + line * 32), new(24, FontWeight.Black) { Wraps = false });
        }
    }
}

/// <summary>A single pass. One for a day turns grey while it runs, and counts down.</summary>
sealed class PassCard : Node
{
    /// <summary>
    /// Also the cell of the grid in PackShop: two cards and the gap of 8 make 600, the width of the
    /// golden ticket.
    /// </summary>
    public static readonly Vector2 Measure = new(296, 238);

    readonly PurchaseData _item;
    readonly PaperNode _paper;
    /// <summary>
    /// Holds whatever has to lose its colour together while a pass runs: the figure and, for a
    /// day's pass, the icon.
    /// </summary>
    readonly Graded _picture;
    readonly CommonButton _button;
    readonly Label _duration;

    public PassCard(PurchaseData item)
    {
        // Set first, because IsForVideos, DrawPaper and SetTimeLeft all read it.
        _item = item;
        Size = Measure;
        _paper = Add(new PaperNode(DrawPaper));
        _paper.Fill();
        this.Write(item.IsForVideos ? ScriptLocalization.Office.Shop_SpecialPackText_5 : ScriptLocalization.Office.Shop_SpecialPackText_7,
            new SKRect(10, 6, 286, 50), Lettering.Word with { Colour = Palette.Card });
        _picture = Add(new Graded());
        // Only the permanent stamina pass gets a cheering figure; the other three stand idle.
        var fan = _picture.Add(Fans.Of(item.IsForVideos, isHappy: !item.IsForADay && !item.IsForVideos));
        (fan.Position, fan.Scale) = (new(70, 180), new(.66f));
        _duration = this.Write("", new SKRect(126, 58, 288, 106), Lettering.Word with { Size = 32 });
        if (item.IsForADay)
        {
            // Goes into _picture so that it turns grey with the figure. The funds of a permanent
            // pass are put on the card itself, as that card never counts down.
            _picture.Icon(item.Icon, 180, 108, 58);
        }
        else
        {
            this.Icon("funds", 138, 116, 36);
            this.Write(string.Format(ScriptLocalization.Office.Shop_SpecialPackText_18, item.Funds), new SKRect(180, 112, 290, 156),
                Lettering.Number with { Size = 26 });
        }
        _button = Add(new StampButton("") { Name = $"{item.Type}", IsCostly = true, Bounds = new(14, 180, 282, 238) });
        _button.SetClick(() => Director.I.Purchase.Buy(item));
        // Gives label, picture and button their first look, so all of them must exist by now. For
        // a permanent pass this is the only call.
        SetTimeLeft(0);
        if (item.IsForADay)
            Keep((IsForVideos ? Director.I.Time.RemainingTimeVideoSkip : Director.I.Time.RemainingTimeStaminaSkip).Subscribe(SetTimeLeft));
    }

    public bool IsForVideos => _item.IsForVideos;

    /// <summary>
    /// Picks its colours from IsGrey at each drawing; SetTimeLeft sets that.
    /// </summary>
    void DrawPaper(Sketch sketch, SKRect box)
    {
        sketch.Piece(box, 14, (int)_item.Type, _paper.IsGrey ? Palette.Paper : Palette.Card, drop: 6);
        sketch.Box(new(7, 7, box.Right - 7, 48), 8, _paper.In(_item.IsForVideos ? Palette.Plum : Palette.Green));
    }

    /// <summary>
    /// Sets the whole look anew from the seconds left, so a card can go from price to countdown and
    /// back with nothing left over. Zero or less means that the pass is not running.
    /// </summary>
    void SetTimeLeft(long seconds)
    {
        bool isRunning = seconds > 0;
        _paper.IsGrey = isRunning;
        _picture.Saturation = isRunning ? -1 : 0;
        _duration.Text = !isRunning ? _item.Duration
            : _item.IsForVideos ? ScriptLocalization.Office.Shop_SpecialPackText_4_gray : ScriptLocalization.Office.Shop_SpecialPackText_6_gray;
        _duration.Colour = isRunning ? Palette.Stone : Palette.Ink;
        // A running pass cannot be bought again until its time is up; then the button works again
        // and the price is looked up afresh.
        _button.IsEnable = !isRunning;
        (isRunning ? new("clock", TimeManager.Write(ScriptLocalization.Office.Shop_RemainingTime, seconds), Palette.Blue, IsGrey: true)
            : PriceTag.For(_item)).WriteOn(_button);
    }
}

/// <summary>Shown when the player owns all permanent passes.</summary>
sealed class Thanks : Node
{
    public Thanks()
    {
        Size = new(524, 460);
        Add(new Drawn(new(0, 30, 524, 450), static (sketch, box) =>
        {
            sketch.Piece(box, 16, 1, Palette.Card, drop: 6);
            sketch.Fill($"X{box.MidX} 168 148 116 14", Palette.Tint(Palette.Yellow, .35f));
        }));
        // Added after the paper, around its middle: 262 is half of 524, so at scale 1 the figures
        // stand at 174, 262 and 350.
        Fans.AddAll(this, 262, 306, 1);
        this.Write(ScriptLocalization.Office.Shop_AllBuySpecialPack, new SKRect(20, 326, 504, 430),
            Lettering.Heading with { Size = 27, LineHeight = 1.4f });
    }
}
