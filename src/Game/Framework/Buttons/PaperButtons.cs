namespace Q8206.Util;

/// <summary>The main action, in the rubber stamp's red or a colour of its own.</summary>
public class StampButton(string text) : CommonButton(text);

/// <summary>All other actions.</summary>
public class LabelButton(string text) : CommonButton(text, KeyKind.Label);

/// <summary>Offers something extra, such as a video's reward.</summary>
public class NoteButton(string text) : CommonButton(text, KeyKind.Note);

/// <summary>A square button with an icon.</summary>
public class CommonNoTextButton : CommonButton
{
    public CommonNoTextButton(string? icon, string text = "") : base(text, KeyKind.Plain)
    {
        Size = new(96);
        BackImage.Icon = icon;
    }
}

/// <summary>The same with a word under the icon.</summary>
public class IconButton(string icon, string text = "") : CommonNoTextButton(icon, text);

/// <summary>The round button that closes a dialog; (x, y) is its middle.</summary>
public class CloseButton : CommonButton
{
    public CloseButton(float x, float y, float radius = 33) : base("", KeyKind.Disc)
    {
        Bounds = new(x - radius, y - radius, x + radius, y + radius + 4);
        SetSE(SeDefine.ButtonCancel);
    }
}
