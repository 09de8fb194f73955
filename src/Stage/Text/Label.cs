using System.Runtime.InteropServices;

namespace Stage;

/// <summary>
/// A text in a box. It wraps, shrinks down to its style's least size and is then squeezed, so that no language breaks a
/// screen. Laid out only when something about it changed.
/// </summary>
public class Label : Node, IRevealed, IColoured
{
    /// <summary>What stands between two of these word joiners stays together in one line, blanks included. They are not shown.</summary>
    public const char Bond = '\u2060';

    /// <summary>How much smaller a text may get only to keep a word whole.</summary>
    const float SmallerForWords = 0.75f;

    readonly List<Letter> _letters = [];
    readonly List<Line> _lines = [];
    char[] _text = [];
    int _length, _version;
    string? _string;
    bool _isLaidOut;
    float _squeeze = 1, _size, _step;

    /// <summary>How large a unit was when it was last drawn, in pixels, and whether it had been as large before.</summary>
    float _unit;
    bool _isSteady;

    public Label() { }

    public Label(string text, TextStyle? style = null)
    {
        if (style != null)
            Style = style;
        Text = text;
    }

    public string Text
    {
        get => _string ??= new string(_text, 0, _length);
        set
        {
            if (_string == value)
                return;
            SetText(value);
            _string = value;
        }
    }

    /// <summary>For texts that change all the time: costs no memory.</summary>
    public void SetText(ReadOnlySpan<char> text)
    {
        if (text.SequenceEqual(_text.AsSpan(0, _length)))
            return;
        if (text.Length > _text.Length)
            _text = new char[Math.Max(text.Length, _text.Length * 2)];
        text.CopyTo(_text);
        (_length, _string) = (text.Length, null);
        Changed();
        OnTextChanged();
    }

    /// <summary>Whether tags such as &lt;b&gt; are obeyed instead of shown.</summary>
    public bool IsRich
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Changed();
            }
        }
    }

    public TextStyle Style
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Changed();
            }
        }
    } = new();

    /// <summary>The style's colour unless set; only letters without a colour of their own take it.</summary>
    public Rgba Colour { get => _colour ?? Style.Colour; set => _colour = value; }
    Rgba? _colour;

    /// <summary>Letters, blanks included; tags and line breaks do not count.</summary>
    public int LetterCount
    {
        get
        {
            LayOut();
            int count = 0;
            foreach (ref readonly var letter in CollectionsMarshal.AsSpan(_letters))
                if (letter.Rune != '\n')
                    count++;
            return count;
        }
    }

    public int VisibleLetters { get; set; } = int.MaxValue;

    /// <summary>The size at which the letters are written, which is less than the style's where the box is small.</summary>
    public float WrittenSize
    {
        get
        {
            LayOut();
            return _size;
        }
    }

    protected virtual void OnTextChanged() { }

    protected override void OnResize() => _isLaidOut = false;

    void Changed() => _isLaidOut = false;

    /// <summary>The room that the text would take at the style's own size, exactly; without a width it never wraps.</summary>
    public Vector2 Measure(float width = float.MaxValue)
    {
        Read(Style.Size);
        LineBreaks.Break(_letters, width, Style.Wraps && width < float.MaxValue, _lines);
        _isLaidOut = false;
        return new(Widest(), _lines.Count * Style.Size * Style.LineHeight);
    }

    void Read(float size) => Markup.Read(_text.AsSpan(0, _length), IsRich, Style, size, Engine.Current.Text, _letters);

    float Widest()
    {
        float widest = 0;
        foreach (ref readonly var line in CollectionsMarshal.AsSpan(_lines))
            widest = Math.Max(widest, line.Width);
        return widest;
    }

    void LayOut()
    {
        var painter = Engine.Current.Text;
        if (_isLaidOut && _version == painter.Version)
            return;
        (_isLaidOut, _version) = (true, painter.Version);
        var box = Size;
        bool hasBox = box.X > 0;
        float height = box.Y > 0 ? box.Y : float.MaxValue, step = Math.Min(1, Style.Size * 0.04f); // a world's units may be large
        if (!Fit(Math.Max(Style.MinSize, Style.Size * SmallerForWords), breaksWords: false))
            Fit(Style.MinSize, breaksWords: true);
        float ruled = Style.Size * Style.LineHeight;
        _step = Style.IsRuled && _lines.Count * ruled <= height + 1 ? ruled : _size * Style.LineHeight;
        _squeeze = hasBox && Widest() > box.X + step ? Math.Max(0.5f, box.X / Widest()) : 1;

        bool Fit(float least, bool breaksWords)
        {
            for (_size = Style.Size; ; _size = Math.Max(least, _size - step))
            {
                Read(_size);
                bool isWhole = LineBreaks.Break(_letters, box.X, Style.Wraps && hasBox, _lines);
                if ((isWhole || breaksWords) && _lines.Count * _size * Style.LineHeight <= height + _size * 0.35f
                    && (!hasBox || Widest() <= box.X + step))
                    return true;
                if (_size <= least)
                    return false;
            }
        }
    }

    protected internal override void OnDraw(Painter painter)
    {
        if (_length == 0)
            return;
        LayOut();
        float unit = new Vector2(painter.Box.M21, painter.Box.M22).Length();
        (_isSteady, _unit) = (_unit == unit, unit);
        var style = Style;
        if (style.Shadow.A > 0)
            Pass(painter, style.ShadowOffset, style.OutlineWidth, style.Shadow, true);
        if (style.OutlineWidth > 0)
            Pass(painter, default, style.OutlineWidth, style.Outline, true);
        painter.EndOutline();
        Pass(painter, default, 0, Colour, false);
    }

    /// <summary>Where the letter of the first line begins, or the line ends, from the box's left side.</summary>
    internal float PlaceOf(int letter)
    {
        LayOut();
        float width = 0, at = 0;
        for (int i = 0; i < _letters.Count; i++)
        {
            if (i < letter)
                at += _letters[i].Advance;
            width += _letters[i].Advance;
        }
        float start = Style.Align switch { Align.Left => 0, Align.Right => Width - width, _ => (Width - width) / 2 };
        float middle = Style.Align switch { Align.Left => 0, Align.Right => Width, _ => Width / 2 };
        return middle + (start + at - middle) * _squeeze;
    }

    /// <summary>The gap between letters that is nearest to a place.</summary>
    internal int LetterAt(float x)
    {
        int nearest = 0;
        LayOut();
        for (int i = 1; i <= _letters.Count; i++)
            if (Math.Abs(PlaceOf(i) - x) < Math.Abs(PlaceOf(nearest) - x))
                nearest = i;
        return nearest;
    }

    void Pass(Painter painter, Vector2 offset, float outline, Rgba colour, bool isOneColour)
    {
        var box = Size;
        float step = _step;
        float top = Style.VAlign switch { VAlign.Top => 0, VAlign.Bottom => box.Y - step * _lines.Count, _ => (box.Y - step * _lines.Count) / 2 };
        float x = Style.Align switch { Align.Left => 0, Align.Right => box.X, _ => box.X / 2 };
        var place = _squeeze == 1 ? painter.Box : Matrix3x2.CreateScale(_squeeze, 1, new(x, 0)) * painter.Box;
        var letters = CollectionsMarshal.AsSpan(_letters);
        var (pen, size, isSlanted) = (default(TextPainter.Pen), 0f, false);
        int visible = VisibleLetters;
        for (int row = 0; row < _lines.Count && visible > 0; row++)
        {
            var line = _lines[row];
            var at = new Vector2(x - line.Width * (Style.Align switch { Align.Left => 0, Align.Right => 1, _ => 0.5f }),
                top + step * (row + 0.5f) + _size * 0.37f) + offset;
            for (int i = line.Start; i < line.End && visible-- > 0; i++)
            {
                ref readonly var letter = ref letters[i];
                if (letter.Size != size || letter.IsSlanted != isSlanted)
                {
                    (size, isSlanted) = (letter.Size, letter.IsSlanted);
                    pen = painter.Text.Take(size, outline, place, isSlanted, InWorld, _isSteady);
                }
                painter.Text.Draw(painter.List, pen, letter.Face, letter.Glyph, at, isOneColour || !letter.HasColour ? colour : letter.Colour);
                at.X += letter.Advance;
            }
        }
    }
}
