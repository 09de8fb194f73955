using Q8206.Network;

namespace Q8206.MailBox;

/// <summary>The letter that is being read. It slides up from behind the counter, and what lies in it is at its foot.</summary>
public sealed class Letter : Node
{
    const float TextBoxAppearPositionY = 306, TextBoxAppearTime = 0.15f;
    const int MostGifts = 4;

    readonly Node _text, _gifts;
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
        _rules = _text.Add(new Drawn(DrawRules) { Bounds = new(32, 68, 562, 202) });
        _body = _text.Write("", new SKRect(32, 68, 562, 202), new(25) { VAlign = VAlign.Top, LineHeight = 1.76f });
        _gifts = _text.Add(new Node { Position = new(42, 214) });
    }

    /// <summary>It lies there to be read.</summary>
    public bool IsTextBoxAppear { get; private set; }

    public bool IsMoving => _textBoxRoutine is { IsDone: false };

    /// <summary>It has come up or gone down.</summary>
    public Action? Arrived { get; init; }

    public void Show(MessageData message, IReadOnlyDictionary<int, MasterItemData> items)
    {
        (_title.Text, _body.Text) = (message.ShownText.Title, message.ShownText.Body);
        _rules.Redraw();
        _gifts.DestroyChildren();
        foreach (var (i, item) in message.Items.Take(MostGifts).Index())
        {
            var gift = _gifts.Add(new Node { X = i * 132 });
            gift.Add(new Image { Bounds = new(0, 0, 64, 64) }).Show(ItemPicture.Of(item, items));
            string count = string.Format(ScriptLocalization.Common.List_MultiplicationMoneyValue, item.Quantity);
            gift.Write(count, new SKRect(70, 4, 130, 64), Lettering.Number);
        }
    }

    /// <summary>A slide that still runs goes on from where it is.</summary>
    public void Move(bool isAppear)
    {
        _textBoxRoutine?.Stop();
        _textBoxRoutine = Run(MoveTextBox(isAppear));
    }

    protected override void OnWake() => _basePosition = Y;

    IEnumerator<Wait> MoveTextBox(bool isAppear)
    {
        _text.IsActive = false;
        var from = Position;
        var to = new Vector2(X, _basePosition - (isAppear ? TextBoxAppearPositionY : 0));
        for (float elapsed = 0; elapsed < TextBoxAppearTime; elapsed += Time.Delta)
        {
            Position = Vector2.Lerp(from, to, elapsed / TextBoxAppearTime);
            yield return Wait.Frame;
        }
        Position = to;
        _text.IsActive = IsTextBoxAppear = isAppear;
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

    /// <summary>As far apart as the lines of the text, which are closer in a long letter.</summary>
    void DrawRules(Sketch sketch, SKRect box)
    {
        float step = _body.WrittenSize * _body.Style.LineHeight;
        for (float y = step; y <= box.Bottom; y += step)
            sketch.Line(0, y, box.Right, y, Palette.Sky, 3);
    }
}
