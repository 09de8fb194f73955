/// <summary>
/// Drives an IdFields control through engine steps, sending paste, typing, Tab and backspace, and
/// then compares the texts of its three input fields, joined by dots. The constructor adds the
/// control to the canvas and steps once before it collects the fields, so the indexes 0 to 2 in the
/// test data follow the order of the control's children. Tests that count completions set the
/// Filled callback before the first key is sent.
/// </summary>
public class IdFieldsTests : GameTest
{
    readonly IdFields _id;
    readonly InputField[] _fields;

    public IdFieldsTests()
    {
        _id = Engine.Canvas.Add(new IdFields());
        Step();
        _fields = [.. _id.Children.OfType<FormField>().Select(field => field.Input)];
    }

    void Paste(int field, string text)
    {
        _fields[field].Focus();
        Engine.Desktop.Clipboard = text;
        Engine.Step([new(InputKind.KeyDown, Code: 'v', Modifiers: Modifiers.Command)]);
    }

    [Theory]
    [InlineData(0, "123-456-789", "123.456.789")]
    [InlineData(1, "No. 123 456 789 0", "123.456.789")]
    [InlineData(0, "１２３．４５６．７８９", "123.456.789")]
    [InlineData(0, "12345", "123..")]
    [InlineData(1, "４5", ".45.")]
    [InlineData(2, "12", "..12")]
    public void A_whole_number_fills_all_fields_and_part_of_one_its_own(int field, string pasted, string written)
    {
        Paste(field, pasted);
        Assert.Equal(written, string.Join('.', _fields.Select(one => one.Text)));
        // A whole number is nine digits and two dots, thus 11 characters, while "123.." has only 5
        // and must not count as whole.
        Assert.Equal(written.Length == 11, _id.IsWhole);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void The_number_is_complete_when_its_last_part_is_filled_whichever_that_is(int last)
    {
        int filled = 0;
        _id.Filled = () => filled++;
        // The chosen part is moved to the end: for last = 1 the order is 0, 2, 1. The check at the
        // start of each round proves that one or two full parts do not yet report completion.
        foreach (int part in (int[])[.. new[] { 0, 1, 2 }.Where(part => part != last), last])
        {
            Assert.Equal(0, filled);
            _fields[part].Focus();
            foreach (char digit in "123")
                Engine.Step([new(InputKind.Text, Text: $"{digit}")]);
        }
        Assert.Equal(1, filled);
    }

    [Fact]
    public void Behind_the_last_part_writing_goes_on_where_digits_are_missing()
    {
        _fields[2].Focus();
        foreach (char digit in "123456789")
            Engine.Step([new(InputKind.Text, Text: $"{digit}")]);
        // 123 fills the last field, then 456 goes to the first and 789 to the second.
        Assert.Equal("456789123", _id.Text);
    }

    /// <summary>A digit is typed, &lt; is the backspace key, &gt; is Tab, and any other sign is refused.</summary>
    [Theory]
    [InlineData(0, "123456789", "123.456.789")]
    [InlineData(0, "123-456-789", "123.456.789")]
    [InlineData(0, "1234", "123.4.999")]
    [InlineData(1, "123456", "999.123.456")]
    [InlineData(2, "1234", "999.999.123")]
    [InlineData(0, "123<456789", "123.456.789")]
    [InlineData(0, ">123456", "999.123.456")]
    [InlineData(0, "<1", "991.999.999")]
    [InlineData(1, "<<12", "999.912.999")]
    public void A_whole_number_is_typed_over_from_the_touched_field_on_and_corrected_with_backspace(int field, string keys, string written)
    {
        // Set before Filled is assigned, so that the old number is not counted as a completion.
        _id.Text = "999999999";
        int filled = 0;
        _id.Filled = () => filled++;
        Tap(Vector2.Transform(_fields[field].Size * new Vector2(0.95f, 0.5f), _fields[field].BoxMatrix)); // the cursor goes behind the digits
        foreach (char key in keys)
            Engine.Step([key switch
            {
                '<' => new(InputKind.KeyDown, Code: Keys.Backspace),
                '>' => new(InputKind.KeyDown, Code: Keys.Tab),
                _ => new(InputKind.Text, Text: $"{key}"),
            }]);
        Assert.Equal(written, string.Join('.', _fields.Select(one => one.Text)));
        // "1234" ends as 123.4.999, which is not whole and must not report, while "<1" turns 999
        // into 99 and then 991, which reports once.
        Assert.Equal(_id.IsWhole ? 1 : 0, filled);
    }

    [Fact]
    public void A_paste_over_old_digits_counts_alone_and_a_digit_less_is_no_number()
    {
        _id.Text = "999";
        Paste(0, "123456789");
        Assert.Equal("123456789", _id.Text);
        _fields[1].Focus();
        Engine.Step([new(InputKind.KeyDown, Code: Keys.Backspace)]);
        Assert.False(_id.IsWhole);
    }
}
