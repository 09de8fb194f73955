namespace Q8206.Util;

/// <summary>A small sign as a button, with a touch area that is larger than the sign; (x, y) is its middle.</summary>
public abstract class SignButton : PressButton
{
    /// <summary>How far the touch area reaches from the middle.</summary>
    const float Reach = 28;

    protected PaperNode Sign { get; }

    protected SignButton(float x, float y, float radius)
    {
        Bounds = new(x - Reach, y - Reach, x + Reach, y + Reach);
        SetSE(SeDefine.ButtonOKSmall);
        Sign = Add(new PaperNode(Draw) { Pivot = new(0.5f), Bounds = new(Reach - radius, Reach - radius, Reach + radius, Reach + radius) });
    }

    protected override void OnSink(float depth) => Sign.Scale = new(1 - 0.15f * depth);

    protected override void OnEnableChange() => Sign.IsGrey = !IsEnable;

    protected abstract void Draw(Sketch sketch, SKRect r);
}

/// <summary>The red "+" that gets more of something.</summary>
public sealed class PlusButton(float x, float y) : SignButton(x, y, 14)
{
    protected override void Draw(Sketch sketch, SKRect r)
    {
        sketch.Piece(r, 9, 1, Sign.In(Palette.Red), 3, 0);
        sketch.Line(r.MidX - 7, r.MidY, r.MidX + 7, r.MidY, Palette.Card, 5);
        sketch.Line(r.MidX, r.MidY - 7, r.MidX, r.MidY + 7, Palette.Card, 5);
    }
}

/// <summary>The red disc with a "−" that takes something off a list.</summary>
public sealed class MinusButton(float x, float y) : SignButton(x, y, 19)
{
    protected override void Draw(Sketch sketch, SKRect r) => DrawSign(sketch, r, Sign.In(Palette.Red), drop: 3);

    /// <summary>The same sign where it is only spoken of: without a shadow, it does not look as if it could be pressed.</summary>
    public static void DrawSign(Sketch sketch, SKRect r) => DrawSign(sketch, r, Palette.Red, drop: 0);

    static void DrawSign(Sketch sketch, SKRect r, SKColor paper, float drop)
    {
        sketch.Piece($"O{r.MidX} {r.MidY} {r.Width / 2}", paper, shade: 0, drop: drop);
        sketch.Line(r.MidX - 8, r.MidY, r.MidX + 8, r.MidY, Palette.Card, 6);
    }
}

/// <summary>Turns to the page on the left or on the right. It pulsates slightly to be noticed.</summary>
public sealed class PageArrow : SignButton
{
    const float Breath = 1.6f;

    readonly bool _isLeft;

    public PageArrow(float x, float y, bool isLeft) : base(x, y, 36)
    {
        _isLeft = isLeft;
        IsSe = false; // the page has a sound of its own
    }

    protected override void OnUpdate() => Opacity = .9f + .1f * MathF.Cos(Animator.Phase(Breath) * MathF.Tau);

    protected override void Draw(Sketch sketch, SKRect r)
    {
        float back = _isLeft ? r.Right - 14 : 14, tip = _isLeft ? 12 : r.Right - 12;
        string arrow = $"M{back} 8L{tip} {r.MidY}L{back} {r.Bottom - 8}z";
        sketch.Stroke(arrow, Palette.Card, 14);
        sketch.Piece(arrow, Sign.In(Palette.Red), shade: 4);
    }
}
