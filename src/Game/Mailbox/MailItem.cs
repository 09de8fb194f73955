/*
 * Draws one row of the mailbox list: an envelope with a stamp, a title, the date of receipt and
 * the time left. MailBoxScroll fills it through Show and sets Touched; a tap is only passed on,
 * and the list decides what is chosen and calls Show again. The choice comes back as IsSelected,
 * which colours the texts and has the paper redrawn by DrawEnvelope.
 */
using Q8206.Network;

namespace Q8206.MailBox;

/// <summary>An envelope in the list. The stamp on it shows the letter's first gift. The chosen envelope is dark.</summary>
public sealed class MailItem : TouchArea
{
    const int Day = TimeManager.Day, Hour = TimeManager.Hour, Minute = TimeManager.Minute;
    const float TextLeft = 132, TextRight = 588, Stripe = 12;

    readonly PaperNode _backImage;
    readonly Image _iconImage, _clock;
    readonly Label _titleText, _receiveDateText, _limitDateText;

    public MailItem()
    {
        // MailManager gives the list cells of this same size, 604 × 128; change both together, or
        // rows overlap or drift apart.
        Size = new(604, 128);
        _backImage = Add(new PaperNode(DrawEnvelope));
        _backImage.Fill();
        var stamp = Add(new Image("ui/frame/stamp") { Bounds = new(12, 8, 114, 110) });
        stamp.Add(new Drawn(static (sketch, box) => sketch.Box(box, 0, Palette.Tint(Palette.Yellow)))).Fill(12);
        _iconImage = stamp.Add(new Image { Bounds = new(17, 17, 85, 85) });
        _titleText = this.Write("", new SKRect(TextLeft, 12, TextRight, 62), new(28, FontWeight.Black) { Wraps = false });
        _receiveDateText = this.Write("", new SKRect(TextLeft, 62, 300, 108), new(23) { Wraps = false });
        _clock = this.Icon("clock", 400, 64, 36);
        _limitDateText = this.Write("", new SKRect(442, 60, TextRight, 108), new(24, FontWeight.Black) { Wraps = false });
    }

    public bool IsSelected
    {
        get;
        private set
        {
            // Stored before Redraw is called, because DrawEnvelope reads the property to choose
            // its paper.
            field = value;
            var (ink, paper) = value ? (Palette.Card, Palette.Char) : (Palette.Ink, Palette.Card);
            _titleText.Colour = _limitDateText.Colour = ink;
            _receiveDateText.Colour = Palette.Mix(ink, paper, .25f);
            _backImage.Redraw();
        }
    }

    /// <summary>The player touched it.</summary>
    public Action? Touched { get; set; }

    protected override void OnTap() => Touched?.Invoke();

    /// <summary>
    /// Only the paper sinks by 3; stamp and texts are its siblings and stay where they are.
    /// </summary>
    protected override void OnPressChange() => _backImage.Y = IsPressed ? 3 : 0;

    /// <param name="picture">The picture of the letter's first gift.</param>
    public void Show(MessageData message, string? picture, bool isSelected)
    {
        // The same item can be filled again with another message, so everything that depends on
        // the message is set here, even when it is empty.
        _titleText.Text = message.ShownText.Title;
        _receiveDateText.Text = DateOf(message);
        _limitDateText.Text = GetRemainingTime(message.DifferenceExpired);
        // A message without time left to show has an empty text, and then the clock goes as well.
        _clock.IsActive = _limitDateText.Text != "";
        _iconImage.Show(picture);
        IsSelected = isSelected;
    }

    static string DateOf(MessageData message)
    {
        long time = message.ReceiveDate;
        // Letters kept on the device carry milliseconds, those of the server seconds. Mixing them
        // up would put the date wrong by a factor of 1000.
        var received = message.IsLocal ? DateTimeOffset.FromUnixTimeMilliseconds(time) : DateTimeOffset.FromUnixTimeSeconds(time);
        var date = TimeZoneInfo.ConvertTime(received, Stage.Time.Calendar.LocalTimeZone);
        return string.Format(ScriptLocalization.Office.MailBox_TimeLimit_4, date.Year, date.Month, date.Day);
    }

    /// <summary>The largest unit of what is left, rounded down; nothing for a letter that stays.</summary>
    /// <param name="time">Seconds.</param>
    public static string GetRemainingTime(long time) => time switch
    {
        >= Day => string.Format(ScriptLocalization.Office.MailBox_TimeLimit, time / Day),
        >= Hour => string.Format(ScriptLocalization.Office.MailBox_TimeLimit_1, time / Hour),
        >= Minute => string.Format(ScriptLocalization.Office.MailBox_TimeLimit_2, time / Minute),
        > 0 => string.Format(ScriptLocalization.Office.MailBox_TimeLimit_3, 0),
        _ => "",
    };

    void DrawEnvelope(Sketch sketch, SKRect box)
    {
        const float way = 18;
        using var sheet = Cut.Sheet(new(2, 2, box.Right - 2, box.Bottom - 4), 10, 1);
        var paper = IsSelected ? Palette.Char : Palette.Card;
        sketch.Piece(sheet, paper, 0, 0, 5);
        // Stripes are 14 wide, 18 apart, and lean 9 to the right. The first starts at -18, so its
        // top reaches from -9 to 5 and still covers the left corner of the sheet, which begins at
        // 2.
        for (float x = -way, i = 0; x < box.Right; x += way, i++)
        {
            using var stripe = Outline.Read($"M{x} {box.Bottom}l9 {-Stripe}h{way - 4}l-9 {Stripe}z");
            sketch.FillOn(sheet, stripe, i % 2 == 0 ? Palette.Blue : Palette.Pink);
        }
        // Drawn last, so that the outline lies over the ends of the stripes.
        sketch.Stroke(sheet, Palette.Ink, 4);
    }
}
