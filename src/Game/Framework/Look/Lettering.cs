namespace Q8206.Util;

/// <summary>The text styles of the game. Change single values with <c>with</c>.</summary>
public static class Lettering
{
    public static readonly TextStyle Body = new(26);
    public static readonly TextStyle Heading = new(34, FontWeight.Black) { Align = Align.Centre };
    public static readonly TextStyle Number = new(30, FontWeight.Black) { Wraps = false };
    /// <summary>A word on a button, a tab or a tape.</summary>
    public static readonly TextStyle Word = new(26, FontWeight.Black) { Align = Align.Centre, Wraps = false };

    /// <summary>Writes into a box of the parent.</summary>
    public static Label Write(this Node parent, string text, SKRect box, TextStyle? style = null) =>
        parent.Add(new Label(text, style ?? Body) { Bounds = box });

    /// <summary>One line at a point; y is the middle of the line.</summary>
    public static Label Write(this Node parent, string text, float x, float y, TextStyle style)
    {
        var label = new Label(text, style with { Wraps = false });
        float width = label.Measure().X + 2;
        float left = style.Align switch { Align.Left => x, Align.Right => x - width, _ => x - width / 2 };
        label.Bounds = new(left, y - style.Size, left + width, y + style.Size);
        return parent.Add(label);
    }

    /// <summary>Adds an icon of this size, with its upper left corner at this point.</summary>
    public static Image Icon(this Node parent, string name, float x, float y, float size = 64) =>
        parent.Add(new Image("ui/icon/" + name) { Bounds = SKRect.Create(x, y, size, size) });
}
