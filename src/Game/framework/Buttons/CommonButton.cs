using SkiaSharp;
using Stage;

namespace Q8206.Util;

/// <summary>A button that looks like a key of paper, with a word, an icon or both on it.</summary>
public class CommonButton : ButtonBase
{
    const string Stay = "Base Layer.Stay", Down = "Base Layer.Down", Click = "Base Layer.Click";

    protected override string IsDownAnimationName => "isDown";
    protected override string TrgClickAnimationName => "trgClick";
    protected override string ClickAnimationState => Click;
    protected override string StayAnimationState => Stay;

    /// <summary>The label's text and the paper under it.</summary>
    public KeyFace BackImage { get; }

    /// <summary>What guide arrows and flying things take as their target.</summary>
    public Node BackImageTra => BackImage;

    public Action? ClickCallback => clickCallback;

    public string Text { get => BackImage.Text; set => SetText(value); }

    public CommonButton(string text = "", KeyKind kind = KeyKind.Stamp)
    {
        Size = new(236, 84);
        BackImage = Add(new KeyFace { Kind = kind, Text = text });
        BackImage.Fill();
        float from = 0;
        void Sink(float to, float part)
        {
            if (part == 0) from = BackImage.Sunk;
            BackImage.Sunk = from + (to - from) * part;
        }
        buttonAnimator
            .Add(Stay, 0.06f, part => Sink(0, part))
            .Add(Down, 0.04f, part => Sink(1, part))
            .Add(Click, 0.16f, part =>
            {
                // The stamp comes down, leaves the paper and settles with a small overshoot.
                if (part < 0.3f) Sink(1, part / 0.3f); else BackImage.Sunk = 1 - Ease.OutBack.At((part - 0.3f) / 0.7f);
                Scale = new(1 - 0.04f * MathF.Sin(part * MathF.PI));
            })
            .When("isDown", true, Stay, Down)
            .When("isDown", false, Down, Stay)
            .On("trgClick", Click)
            .Then(Click, Stay);
    }

    protected override void OnEnableChange() => BackImage.IsGrey = !IsEnable;

    public virtual void SetText(string text) => BackImage.Text = text;
    public virtual void SetTextColor(SKColor colour) => BackImage.InkColour = colour;
    /// <summary>Dyes the paper.</summary>
    public virtual void SetColor(SKColor colour) => BackImage.PaperColour = colour;
}
