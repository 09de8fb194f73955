/*
 * Shows one message on a sheet of paper that slides between a resting place and an open one. Show
 * fills in title, body and gifts at once, and Move runs the slide, so a caller fills the letter
 * before moving it up. During a slide the text is hidden and IsTextBoxAppear keeps its old value;
 * both change on arrival, just before Arrived is called.
 */
using Q8206.Network;

namespace Q8206.MailBox;

/// <summary>The letter that is being read. It slides up from behind the counter; its gifts are shown at its foot.</summary>
public sealed class Letter : Node
{
    const float TextBoxAppearPositionY = 306, TextBoxAppearTime = 0.15f;
    const float TextWidth = 524;

    /// <summary>Up to so many gifts are drawn in full size side by side. If there are more, all are smaller.</summary>
    const int GiftsInFull = 4;

    /// <summary>
    /// DrawRules takes its spacing from this style too, so text and ruled lines stay together when
    /// it changes: 25 × 1.36 = 34 per line.
    /// </summary>
    static readonly TextStyle Letters = new(25) { VAlign = VAlign.Top, LineHeight = 1.36f };

    readonly Node _text, _gifts;
    readonly ScrollView _page;
    readonly Drawn _rules;
    readonly Label _title, _body;
    float _basePosition;
    Routine? _textBoxRoutine;

    public Letter()
    {
        BlocksTouches = true;
        Add(new Drawn(DrawPaper)).Fill();
        _text = Add(new Node { IsActive = false });
        _text.Fill();
        _title = _text.Write("", new SKRect(32, 18, 560, 62), new(32, FontWeight.Black) { Wraps = false });
        _page = _text.Add(new ScrollView { Bounds = new(32, 66, 556, 204) });
        _page.Content.Add(_rules = new Drawn(DrawRules));
        _body = _page.Content.Write("", new SKRect(0, 0, TextWidth, 0), Letters);
        _text.Add(new ScrollBar(_page) { Bounds = new(560, 70, 576, 200) });
        _gifts = _text.Add(new Node { Position = new(42, 214) });
    }

    /// <summary>Whether the letter is open.</summary>
    public bool IsTextBoxAppear { get; private set; }

    public bool IsMoving => _textBoxRoutine is { IsDone: false };

    /// <summary>Called when it has finished sliding up or down.</summary>
    public Action? Arrived { get; init; }

    public void Show(MessageData message, IReadOnlyDictionary<int, MasterItemData> items)
    {
        (_title.Text, _body.Text) = (message.ShownText.Title, message.ShownText.Body);
        // A short text still fills the visible page, so the rules reach its foot; a longer one
        // makes the content higher and lets it scroll.
        float height = MathF.Max(_page.Height, _body.Measure(TextWidth).Y);
        _body.Size = new(TextWidth, height);
        _page.Content.Size = _rules.Size = new(_page.Width, height);
        _page.StopMovement();
        _page.Scroll = default;
        _gifts.DestroyChildren();
        // Gifts stand 132 apart, so four take 528. Six are scaled by 4 / 6 and take 528 again.
        _gifts.Scale = new((float)GiftsInFull / Math.Max(message.Items.Count, GiftsInFull));
        foreach (var (i, item) in message.Items.Index())
        {
            var gift = _gifts.Add(new Node { X = i * 132 });
            gift.Add(new Image { Bounds = new(0, 0, 64, 64) }).Show(ItemPicture.Of(item, items));
            string count = string.Format(ScriptLocalization.Common.List_MultiplicationMoneyValue, item.Quantity);
            gift.Write(count, new SKRect(70, 4, 130, 64), Lettering.Number);
        }
    }

    /// <summary>Slides the letter up or down, from wherever an unfinished slide has left it.</summary>
    public void Move(bool isAppear)
    {
        // A stopped slide does not reach its end, so only the latest one sets IsTextBoxAppear and
        // calls Arrived.
        _textBoxRoutine?.Stop();
        _textBoxRoutine = Run(MoveTextBox(isAppear));
    }

    protected override void OnWake() => _basePosition = Y;

    IEnumerator<Wait> MoveTextBox(bool isAppear)
    {
        _text.IsActive = false;
        var from = Position;
        // Measured from the resting place, not the present one, so an interrupted slide still ends
        // at one of the same two heights.
        var to = new Vector2(X, _basePosition - (isAppear ? TextBoxAppearPositionY : 0));
        for (float elapsed = 0; elapsed < TextBoxAppearTime; elapsed += Time.Delta)
        {
            Position = Vector2.Lerp(from, to, elapsed / TextBoxAppearTime);
            yield return Wait.Frame;
        }
        Position = to;
        _text.IsActive = IsTextBoxAppear = isAppear;
        // Cleared before the callback, so that IsMoving is already false there.
        _textBoxRoutine = null;
        Arrived?.Invoke();
    }

    static void DrawPaper(Sketch sketch, SKRect box)
    {
        const int teeth = 34;
        float wide = box.Width / teeth;
        string edge = string.Concat(Enumerable.Repeat($"l{wide / 2} -8l{wide / 2} 8", teeth));
        sketch.Piece($"M0 8{edge}V{box.Bottom}H0z", Palette.Card, drop: 6);
    }

    static void DrawRules(Sketch sketch, SKRect box)
    {
        float step = Letters.Size * Letters.LineHeight;
        // The spare 1 keeps the last rule when adding up the steps has carried y slightly past the
        // bottom.
        for (float y = step; y <= box.Bottom + 1; y += step)
            sketch.Line(0, y, TextWidth, y, Palette.Sky, 3);
    }
}
