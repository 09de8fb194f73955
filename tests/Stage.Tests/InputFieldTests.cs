/// <summary>
/// Sends text, keys, compositions and taps to an input field and checks its text, its focus and the
/// clipboard. The constructor taps the field, because typing reaches only the field that has the
/// focus. Events go through Engine.Step, so their effect can be read straight afterwards.
/// </summary>
public class InputFieldTests : StageTest
{
    readonly InputField _field;

    public InputFieldTests()
    {
        _field = Engine.Canvas.Add(new InputField(new(26)) { Position = new(20, 20), Size = new(400, 50) });
        Tap(new Vector2(30, 40));
    }

    void Type(string text) => Engine.Step([new(InputKind.Text, Text: text)]);
    void Press(int key, Modifiers modifiers = default) => Engine.Step([new(InputKind.KeyDown, Code: key, Modifiers: modifiers)]);

    [Fact]
    public void An_input_methods_text_counts_only_when_it_is_finished()
    {
        List<string> changes = [];
        _field.Changed = changes.Add;
        Engine.Step([new(InputKind.Composition, Text: "よろ")]);
        Press(Keys.Backspace); // the input method's key, not ours
        Assert.Equal(("", 0), (_field.Text, changes.Count));
        // The composition ends and its result arrives within one step, and Changed is called just
        // once, with the finished text.
        Engine.Step([new(InputKind.Composition, Text: ""), new(InputKind.Text, Text: "万派遣")]);
        Assert.Equal("万派遣", _field.Text);
        Assert.Equal(["万派遣"], changes);
    }

    [Fact]
    public void What_is_being_composed_stands_in_the_place_of_the_selection_until_it_is_given_up()
    {
        _field.Text = "old name";
        Press('a', Modifiers.Command);
        Engine.Step([new(InputKind.Composition, Text: "やまだぶんぐかぶしきがいしゃ")]);
        Assert.Equal("やまだぶんぐかぶしきがいしゃ", Shown());
        Engine.Step([new(InputKind.Composition, Text: "")]);
        Assert.Equal("old name", Shown());

        // The last label among the children shows the composition, which Text does not contain.
        string Shown() => _field.Children.OfType<Label>().Last().Text;
    }

    [Fact]
    public void Tab_leads_to_the_next_field_that_can_be_touched_and_back()
    {
        var second = Engine.Canvas.Add(new InputField(new(26)) { Position = new(20, 120), Size = new(400, 50), Text = "old" });
        Engine.Canvas.Add(new InputField(new(26)) { Position = new(20, 220), Size = new(400, 50) });
        // Lies over the third field, which reaches from 220 to 270, so that field cannot be
        // touched.
        Engine.Canvas.Add(new Node { Position = new(0, 200), Size = new(640, 100), BlocksTouches = true });
        Type("12");
        Press(Keys.Tab);
        // Replaces "old" altogether, so arriving by Tab selects what the field holds.
        Type("7");
        Press(Keys.Tab);
        Press(Keys.Tab, Modifiers.Shift);
        Assert.Equal(("12", "7", true), (_field.Text, second.Text, second.IsFocused));
    }

    [Fact]
    public void Paste_replaces_the_selection_within_filter_and_limit()
    {
        _field.Limit = 8;
        // A returned '\0' refuses the character. The dragon is a pair of surrogates, and each half
        // is refused.
        _field.Validate = (_, _, typed) => char.IsSurrogate(typed) ? '\0' : typed;
        Type("abc def");
        Press(Keys.Left, Modifiers.Shift | Modifiers.Command);
        Engine.Desktop.Clipboard = "1\r\n2🐉3456";
        Press('v', Modifiers.Command);
        // "def" was selected, so "abc " leaves room for 8 - 4 = 4 characters. The line break and
        // the dragon take none of it, and 5 and 6 are cut off.
        Assert.Equal("abc 1234", _field.Text);
        Press('a', Modifiers.Command);
        // The selection must survive the refusal, or the cut that follows would find nothing to
        // take.
        Type("🐉"); // is refused, and costs nothing
        Press('x', Modifiers.Command);
        Assert.Equal(("", "abc 1234"), (_field.Text, Engine.Desktop.Clipboard));
    }

    [Fact]
    public void A_touch_places_the_caret_and_one_elsewhere_ends_writing()
    {
        Type("wwwwwwwwww");
        // Just inside the left edge at 20, so the caret goes before the first letter. The tap at
        // 400 is right of the text but still in the field, and sets it at the end.
        Tap(new Vector2(21, 40));
        Type("A");
        Tap(new Vector2(400, 40));
        Type("Z");
        Assert.Equal("AwwwwwwwwwwZ", _field.Text);
        Tap(new Vector2(300, 900));
        Type("!");
        Assert.Equal((false, "AwwwwwwwwwwZ"), (_field.IsFocused, _field.Text));
    }
}
