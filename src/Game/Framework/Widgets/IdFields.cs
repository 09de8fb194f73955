namespace Q8206.Util;

/// <summary>
/// A company's id in three fields of three digits, 472 × 76. When a field is full, the next one gets the cursor. A whole id can be pasted into any
/// field, or typed over the old one.
/// </summary>
public sealed class IdFields : Node
{
    const int Parts = 3, Digits = 3;

    readonly InputField[] _fields = new InputField[Parts];
    bool _wasWhole, _isTypedOver;

    public IdFields(TextStyle? style = null)
    {
        Size = new(472, 76);
        for (int i = 0; i < Parts; i++)
        {
            int index = i;
            var field = _fields[i] = Add(new FormField("000", style) { Bounds = new(i * 166, 0, i * 166 + 140, 76) }).Input;
            field.Name = $"Id{i + 1}";
            field.Limit = Digits;
            field.StartsAnew = true;
            field.Validate = static (_, _, typed) => typed.ToNarrow() is var digit && char.IsAsciiDigit(digit) ? digit : '\0';
            field.Pasting = Spread;
            field.Changed = text => OnChanged(index, text);
            if (i < Parts - 1)
                Add(new Drawn(static (sketch, _) => sketch.Fill("O5 5 5", Palette.Ink)) { Bounds = new(148 + i * 166, 57, 158 + i * 166, 67) });
        }
    }

    /// <summary>The digits without their points.</summary>
    public string Text
    {
        get => string.Concat(_fields.Select(static part => part.Text));
        set
        {
            foreach (var (i, part) in _fields.Index())
                part.Text = new(value.Skip(i * Digits).Take(Digits).ToArray());
            _wasWhole = IsWhole;
        }
    }

    public bool IsWhole => Text.Length == Parts * Digits;

    /// <summary>Called when the player has written something.</summary>
    public Action? Changed { get; set; }

    /// <summary>Called when the id is complete, whichever field was the last one. No field has the cursor then.</summary>
    public Action? Filled { get; set; }

    bool Spread(string pasted)
    {
        string digits = string.Concat(pasted.Select(StringExtension.ToNarrow).Where(char.IsAsciiDigit));
        if (digits.Length < Parts * Digits)
            return false;
        Text = digits;
        Changed?.Invoke();
        End();
        return true;
    }

    void OnChanged(int index, string text)
    {
        // The number was complete. If this field is now nearly empty, the player types it anew and goes on with the next fields;
        // if only a digit is gone, he corrects this field alone.
        if (_wasWhole)
            _isTypedOver = text.Length <= 1;
        _wasWhole = IsWhole;
        Changed?.Invoke();
        if (text.Length < Digits)
            return;
        if (IsWhole && (index == Parts - 1 || !_isTypedOver))
            End();
        else if (index < Parts - 1)
        {
            var next = _fields[index + 1];
            next.Focus();
            if (next.Text.Length == Digits)
                next.SelectAll();
        }
        else
            _fields.First(static part => part.Text.Length < Digits).Focus();
    }

    void End()
    {
        foreach (var part in _fields)
            part.Unfocus();
        Filled?.Invoke();
    }
}
