namespace Q8206.Util;

/// <summary>
/// The looks of a button. Stamp is red and for the main action of a screen, Label has green margins and is for all others. Note offers something
/// extra, Plain carries a picture, and Disc is the round one that closes things.
/// </summary>
public enum KeyKind { Stamp, Label, Note, Plain, Disc }

/// <summary>The look of all buttons: a sheet of paper on a side edge, into which it sinks when pressed, and what is written on it.</summary>
public sealed class KeyFace : PaperNode
{
    /// <summary>Height of the side edge; a pressed button keeps a little of it.</summary>
    const float Edge = 8, Way = Edge - 2;

    readonly Node _top;

    /// <summary>Whatever is added here sinks with the button when it is pressed.</summary>
    public Node Top => _top;

    static readonly TextStyle Letters = new(28, FontWeight.Black) { Align = Align.Centre, Wraps = false };

    readonly Label _text, _price;
    Image? _icon, _priceIcon;

    public KeyFace()
    {
        _top = Add(new Node { Name = "Top" });
        _text = _top.Add(new Label("", Letters));
        _price = _top.Add(new Label("", Letters));
    }

    public KeyKind Kind { get; init => Set(ref field, value); }

    /// <summary>The paper's colour; each kind has its own unless set.</summary>
    public SKColor? PaperColour { get; set => Change(ref field, value); }

    /// <summary>The letters' colour; readable on the paper unless set.</summary>
    public SKColor? InkColour { get; set => Change(ref field, value); }

    /// <summary>The price's colour, where it is not that of the other letters.</summary>
    public SKColor? PriceColour { get; set => Change(ref field, value); }

    public string Text
    {
        get => _text.Text;
        set
        {
            _text.Text = value;
            Arrange();
        }
    }

    /// <summary>A picture before the word, or over it on a plain key.</summary>
    public string? Icon
    {
        get;
        set
        {
            field = value;
            Show(ref _icon, value);
        }
    }

    public string? PriceIcon
    {
        get;
        set
        {
            field = value;
            Show(ref _priceIcon, value);
        }
    }

    void Show(ref Image? image, string? icon)
    {
        image ??= _top.Add(new Image());
        image.Show(icon is null ? null : "ui/icon/" + icon);
        Arrange();
    }

    /// <summary>Letter size; by the height unless set.</summary>
    public float FontSize { get; set => Change(ref field, value); }

    /// <summary>A second, smaller line.</summary>
    public string Price
    {
        get => _price.Text;
        set
        {
            _price.Text = value;
            Arrange();
        }
    }

    /// <summary>How deep it is pressed, 0 to 1; a little less than 0 while it springs back.</summary>
    public float Sunk
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            _top.Y = value * Way;
            Redraw();
        }
    }

    void Change<T>(ref T part, T value)
    {
        part = value;
        Arrange();
    }

    SKColor Paint => PaperColour ?? Kind switch
    {
        KeyKind.Stamp => Palette.Red,
        KeyKind.Note => Palette.Yellow,
        KeyKind.Disc => Palette.Paper,
        _ => Palette.Card,
    };

    SKColor Ink => InkColour is { } own && !IsGrey ? own : InkOn(Paint);

    protected override void OnGreyChange() => Restyle();

    void Restyle()
    {
        _text.Colour = Ink;
        _price.Colour = PriceColour ?? Ink;
        Match(_icon);
        Match(_priceIcon);
        Redraw();
    }

    protected override void OnResize()
    {
        base.OnResize();
        Arrange();
    }

    void Arrange()
    {
        if (Width <= 0)
            return;
        Restyle();
        var top = new SKRect(4, 4, Width - 4, Height - 4 - Edge);
        _top.Size = Size;
        if (Kind == KeyKind.Plain)
        {
            // The picture fills the key, or leaves a line for the word.
            float picture = MathF.Min(top.Width, top.Height) * (Text == "" ? .74f : .6f);
            if (_icon != null)
                _icon.Bounds = SKRect.Create(top.MidX - picture / 2, Text == "" ? top.MidY - picture / 2 : top.Top + 5, picture, picture);
            Write(_text, _icon == null ? top : new(top.Left + 5, top.Bottom - 29, top.Right - 5, top.Bottom - 3), FontSize > 0 ? FontSize : 21);
            return;
        }
        float margin = Kind == KeyKind.Label ? Inset(top) + 14 : Price == "" ? 16 : 14;
        float size = FontSize > 0 ? FontSize : Math.Clamp(top.Height * (Price == "" ? .46f : .38f), 21, 34);
        float middle = Price == "" ? top.MidY : top.Top + top.Height * .32f, line = top.Top + top.Height * .73f;
        float half = Price == "" ? top.Height / 2 : size;
        Write(_text, new(top.Left + margin, middle - half, top.Right - margin, middle + half), size, _icon);
        Write(_price, new(top.Left + margin, line - 17, top.Right - margin, line + 17), _priceIcon == null ? 21 : 25, _priceIcon);
    }

    /// <summary>An icon and a word, centred as one.</summary>
    static void Write(Label label, SKRect area, float size, Image? icon = null)
    {
        label.Style = Letters with { Size = size };
        label.Bounds = area;
        if (icon?.Picture == null)
            return;
        float picture = MathF.Min(48, area.Height * .78f), gap = label.Text == "" ? 0 : 8;
        float width = MathF.Min(label.Measure().X + 2, area.Width - picture - gap);
        float left = area.MidX - (picture + gap + width) / 2;
        icon.Bounds = SKRect.Create(left, area.MidY - picture / 2, picture, picture);
        label.Bounds = new(left + picture + gap, area.Top, left + picture + gap + width, area.Bottom);
    }

    static float Inset(SKRect top) => top.Width < 130 ? 6 : 9;

    protected override void OnSketch(Sketch sketch, SKRect box)
    {
        float sunk = Sunk * Way, radius = Kind == KeyKind.Disc ? box.Width / 2 : 18;
        var (paint, face) = (Paint, In(Paint));
        var side = Palette.IsDark(paint) ? Palette.Shade(face, .36f) : Palette.Shade(Palette.Mix(face, Palette.PaperShade, .3f), .2f);
        sketch.Piece(new SKRect(2, 2 + sunk, box.Right - 2, box.Bottom - 2), radius, 1, side, shade: 0, drop: 4 * Math.Clamp(1 - Sunk, 0, 1));
        var top = new SKRect(4, 4 + sunk, box.Right - 4, box.Bottom - 4 - Edge + sunk);
        using var sheet = Cut.Sheet(top, radius - 2, 1);
        sketch.Fill(sheet, face);
        switch (Kind)
        {
            case KeyKind.Stamp:
                using (var frame = Cut.Sheet(SKRect.Inflate(top, -6, -6), 11, 3))
                    sketch.Stroke(frame, Palette.Mix(face, Palette.Card, .4f), 3);
                break;
            case KeyKind.Label:
                foreach (float x in (ReadOnlySpan<float>)[top.Left + Inset(top), top.Right - Inset(top) - 6])
                    sketch.Box(new(x, top.Top + 9, x + 6, top.Bottom - 9), 3, In(Palette.Green));
                break;
            case KeyKind.Note:
                sketch.Box(new(top.Left + 4, top.Top + 2, top.Right - 4, top.Top + 12), 5, Palette.Shade(face, .07f));
                break;
            case KeyKind.Disc:
                float arm = box.Width * .14f;
                sketch.Line(top.MidX - arm, top.MidY - arm, top.MidX + arm, top.MidY + arm, Ink, 7);
                sketch.Line(top.MidX + arm, top.MidY - arm, top.MidX - arm, top.MidY + arm, Ink, 7);
                break;
        }
    }
}
