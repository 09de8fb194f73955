namespace Q8206.Util;

/// <summary>A button that looks like a key of paper, with a word, an icon or both on it.</summary>
public class CommonButton : PressButton
{
    /// <summary>The label's text and the paper under it.</summary>
    public KeyFace BackImage { get; }

    /// <summary>What guide arrows and flying things take as their target.</summary>
    public Node BackImageTra => BackImage;

    public Action? ClickCallback => clickCallback;

    public string Text { get => BackImage.Text; set => SetText(value); }

    /// <summary>Always true for a button with a price on it.</summary>
    public override bool IsCostly { get => base.IsCostly || BackImage.Price != ""; set => base.IsCostly = value; }

    public CommonButton(string text = "", KeyKind kind = KeyKind.Stamp)
    {
        Size = new(236, 84);
        BackImage = Add(new KeyFace { Kind = kind, Text = text });
        BackImage.Fill();
    }

    protected override void OnSink(float depth) => BackImage.Sunk = depth;

    protected override void OnEnableChange() => BackImage.IsGrey = !IsEnable;

    public virtual void SetText(string text) => BackImage.Text = text;
    public virtual void SetTextColor(SKColor colour) => BackImage.InkColour = colour;
    /// <summary>Dyes the paper.</summary>
    public virtual void SetColor(SKColor colour) => BackImage.PaperColour = colour;
}
