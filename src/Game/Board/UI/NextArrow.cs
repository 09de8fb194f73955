namespace Q8206.World.Sugoroku.Util;

/// <summary>Says that a tap leads on, and bobs until it comes.</summary>
public sealed class NextArrow : Drawn
{
    const float ArrowMoveRange = 12, ArrowMoveTime = 0.4f;

    readonly float _rest;

    /// <param name="x">Its middle, as y.</param>
    public NextArrow(float x, float y) : base(static (sketch, _) => sketch.Piece("M0 0H34L17 24z", Palette.Red, 4, 0, 3))
    {
        Bounds = new(x - 17, y - 12, x + 17, y + 12);
        _rest = Y;
    }

    protected override void OnEnable()
    {
        Y = _rest;
        Tween.Sequence(this)
            .Append(Tween.MoveY(this, _rest - ArrowMoveRange, ArrowMoveTime).Ease(Ease.OutQuad))
            .Append(Tween.MoveY(this, _rest, ArrowMoveTime).Ease(Ease.InQuad)).Loops(-1).Unscaled();
    }
}
