namespace Stage;

/// <summary>
/// One line that the player writes: selection, clipboard, and an input method's unfinished text, which shows underlined
/// in the place that it will take and belongs to nobody until it is finished. Tab leads to the next field.
/// </summary>
public sealed class InputField : Node, IPressTarget, IDragTarget
{
    readonly Label _label, _placeholder;
    readonly Ink _ink;
    string _text = "", _composition = "";
    int _caret, _anchor;

    /// <summary>The ends of what is selected; both are the caret where nothing is.</summary>
    int From => Math.Min(_caret, _anchor);
    int To => Math.Max(_caret, _anchor);

    double _blinkFrom;

    public InputField(TextStyle style)
    {
        style = style with { Wraps = false, MinSize = style.Size };
        _ink = Add(new Ink(this));
        _placeholder = Add(new Label("", style) { Opacity = 0.45f });
        _label = Add(new Label("", style));
        _ink.Fill();
        _placeholder.Fill();
        _label.Fill();
    }

    protected internal override bool ClipsTouches => true;

    /// <summary>Setting it puts the caret at the end and does not run <see cref="Changed"/>.</summary>
    public string Text
    {
        get => _text;
        set
        {
            _text = value;
            _caret = _anchor = value.Length;
            Show();
        }
    }

    /// <summary>Shown while the field is empty.</summary>
    public string Placeholder { get => _placeholder.Text; set => _placeholder.Text = value; }

    /// <summary>The most UTF-16 units it takes; 0 is unlimited.</summary>
    public int Limit { get; set; }

    /// <summary>What is written into a full field takes the place of all that stands there, instead of being refused.</summary>
    public bool StartsAnew { get; set; }

    /// <summary>Sees each character before it goes in, with the text and the place; what it answers goes in, '\0' nothing.</summary>
    public Func<string, int, char, char>? Validate { get; set; }

    /// <summary>Sees what is pasted as a whole, and answers whether it has dealt with it; else it goes in letter by letter.</summary>
    public Func<string, bool>? Pasting { get; set; }

    /// <summary>The player changed the text.</summary>
    public Action<string>? Changed { get; set; }

    /// <summary>The player pressed Enter.</summary>
    public Action<string>? Submitted { get; set; }

    public Rgba SelectionColour { get; set; } = new(0xF6, 0xC2, 0x44, 0xFF);

    public bool IsFocused { get; private set; }

    public void Focus()
    {
        if (IsFocused || !IsShown)
            return;
        Engine.Current.Focused?.Unfocus();
        Engine.Current.Focused = this;
        IsFocused = true;
        _blinkFrom = Time.UnscaledNow;
        Engine.Current.KeyPressed += Take;
        Engine.Current.Desktop.TakeText(Painter.Bounds(Size, Matrix * Space!.View));
    }

    /// <summary>What is written next takes the place of all that stands there.</summary>
    public void SelectAll()
    {
        (_anchor, _caret) = (0, _text.Length);
        Show();
    }

    /// <summary>Ends writing; an unfinished composition is dropped.</summary>
    public void Unfocus()
    {
        if (!IsFocused)
            return;
        IsFocused = false;
        Engine.Current.Focused = null;
        Engine.Current.KeyPressed -= Take;
        Engine.Current.Desktop.TakeText(null);
        Compose("");
    }

    protected override void OnDisable() => Unfocus();

    void Take(InputEvent e)
    {
        switch (e.Kind)
        {
            case InputKind.Text: Compose(""); Insert(e.Text!); break;
            case InputKind.Composition: Compose(e.Text!); break;
            case InputKind.KeyDown or InputKind.KeyRepeat when _composition == "":
                Press(e.Code, e.Modifiers.HasFlag(Modifiers.Shift), e.Modifiers.HasFlag(Modifiers.Command));
                break;
        }
    }

    void Press(int key, bool shift, bool command)
    {
        int from = From, to = To;
        switch (key)
        {
            case Keys.Left: MoveTo(!shift && from < to ? from : command ? WordBefore(_caret) : StepBack(_caret), shift); break;
            case Keys.Right: MoveTo(!shift && from < to ? to : command ? WordAfter(_caret) : StepOn(_caret), shift); break;
            case Keys.Home: MoveTo(0, shift); break;
            case Keys.End: MoveTo(_text.Length, shift); break;
            case Keys.Backspace: Replace(from < to ? from : StepBack(from), to, ""); break;
            case Keys.Delete: Replace(from, from < to ? to : StepOn(to), ""); break;
            case Keys.Enter or Keys.KeypadEnter: Unfocus(); Submitted?.Invoke(_text); break;
            case Keys.Tab: FocusNext(shift ? -1 : 1); break;
            case 'a' when command: SelectAll(); break;
            case 'c' when command && from < to: Engine.Current.Desktop.Clipboard = _text[from..to]; break;
            case 'x' when command && from < to: Engine.Current.Desktop.Clipboard = _text[from..to]; Replace(from, to, ""); break;
            case 'v' when command: Paste(Engine.Current.Desktop.Clipboard); break;
        }
    }

    /// <summary>Goes on in the next field, or the one before, among those that can be touched now; in the first where none is written in.</summary>
    public static void FocusNext(int way)
    {
        InputField[] fields = [.. AllIn(Engine.Current.Canvas).Where(static field =>
            Engine.Current.Pointers.Hit(Vector2.Transform(field.Size / 2, field.BoxMatrix))?.Above<InputField>() == field)];
        if (fields.Length == 0)
            return;
        int current = Array.IndexOf(fields, Engine.Current.Focused);
        var next = current < 0 ? fields[0] : fields[(current + way + fields.Length) % fields.Length];
        next.Focus();
        next.SelectAll();
    }

    /// <summary>The fields at or below a node, in their order.</summary>
    public static IEnumerable<InputField> AllIn(Node node) => node is InputField field ? [field] : node.Children.SelectMany(AllIn);

    int StepBack(int at) => at <= 1 ? 0 : char.IsLowSurrogate(_text[at - 1]) ? at - 2 : at - 1;
    int StepOn(int at) => at >= _text.Length ? at : char.IsHighSurrogate(_text[at]) ? Math.Min(at + 2, _text.Length) : at + 1;

    int WordBefore(int at)
    {
        while (at > 0 && _text[at - 1] == ' ')
            at--;
        while (at > 0 && _text[at - 1] != ' ')
            at--;
        return at;
    }

    int WordAfter(int at)
    {
        while (at < _text.Length && _text[at] != ' ')
            at++;
        while (at < _text.Length && _text[at] == ' ')
            at++;
        return at;
    }

    void MoveTo(int at, bool selects)
    {
        _caret = at;
        if (!selects)
            _anchor = at;
        _blinkFrom = Time.UnscaledNow;
        Show();
    }

    void Paste(string text)
    {
        if (Pasting?.Invoke(text) is not true)
            Insert(text);
    }

    /// <summary>What is typed or pasted takes the selection's place, as far as filter and limit let it.</summary>
    void Insert(string added)
    {
        int from = From, to = To;
        if (StartsAnew && from == to && _text.Length == Limit)
            (from, to) = (0, Limit);
        string rest = _text.Remove(from, to - from);
        var taken = new System.Text.StringBuilder();
        foreach (char typed in added)
        {
            if (char.IsControl(typed) || Limit > 0 && rest.Length + taken.Length >= Limit)
                continue;
            char kept = Validate?.Invoke(rest.Insert(from, taken.ToString()), from + taken.Length, typed) ?? typed;
            if (kept != '\0')
                taken.Append(kept);
        }
        if (taken.Length > 0 && char.IsHighSurrogate(taken[^1]))
            taken.Length--; // half a character
        if (taken.Length > 0)
            Replace(from, to, taken.ToString());
    }

    void Replace(int from, int to, string with)
    {
        if (from == to && with == "")
            return;
        _text = _text[..from] + with + _text[to..];
        _caret = _anchor = from + with.Length;
        _blinkFrom = Time.UnscaledNow;
        Show();
        Changed?.Invoke(_text);
    }

    void Compose(string text)
    {
        if (text == _composition)
            return;
        _composition = text;
        Show();
    }

    void Show()
    {
        _caret = Math.Clamp(_caret, 0, _text.Length);
        _anchor = Math.Clamp(_anchor, 0, _text.Length);
        _label.Text = _composition == "" ? _text : _text[..From] + _composition + _text[To..];
        _placeholder.IsActive = _label.Text == "";
    }

    public void OnPointerDown(Pointer pointer)
    {
        Focus();
        MoveTo(Nearest(pointer.Position), false);
    }

    public void OnPointerUp(Pointer pointer) { }
    public void OnPointerExit(Pointer pointer) { }
    public void OnDragBegin(Pointer pointer) { }
    public void OnDrag(Pointer pointer) => MoveTo(Nearest(pointer.Position), true);
    public void OnDragEnd(Pointer pointer) { }

    int Nearest(Vector2 at)
    {
        Matrix3x2.Invert(_label.Matrix, out var inverse);
        int letter = _label.LetterAt(Vector2.Transform(at, inverse).X);
        int index = 0;
        while (letter-- > 0)
            index = StepOn(index);
        return index;
    }

    /// <summary>Selection, caret and the line under an unfinished text.</summary>
    sealed class Ink(InputField field) : Node
    {
        protected internal override void OnDraw(Painter painter)
        {
            if (!field.IsFocused)
                return;
            float size = field._label.Style.Size, top = (Height - size * 1.2f) / 2;
            float Place(int index) => field._label.PlaceOf(CountLetters(field._label.Text.AsSpan(0, index)));
            bool isComposing = field._composition != "";
            float caret = Place(isComposing ? field.From + field._composition.Length : field._caret);
            if (isComposing)
            {
                float from = Place(field.From);
                painter.Fill(new(from, top + size * 1.2f), new(caret - from, 2), field._label.Colour);
            }
            else if (field._caret != field._anchor)
            {
                float from = Place(field._anchor);
                painter.Fill(new(Math.Min(from, caret), top), new(Math.Abs(caret - from), size * 1.2f), field.SelectionColour);
            }
            if ((Time.UnscaledNow - field._blinkFrom) % 1 < 0.55)
                painter.Fill(new(caret - 1, top), new(2.5f, size * 1.2f), field._label.Colour);
        }

        static int CountLetters(ReadOnlySpan<char> text)
        {
            int count = 0;
            foreach (char unit in text)
                if (!char.IsLowSurrogate(unit))
                    count++;
            return count;
        }
    }
}
