namespace Q8206.Util;

/// <summary>An arrow that points at something in a lesson. It hops to and fro, so that any text below it can be read.</summary>
public sealed class GuideArrow : Node
{
    const float ArrowPosBuffer = 50, ArrowMoveRange = 15, ArrowMoveTime = 0.5f, Length = 120, Wide = 92;

    readonly Node _icon;

    public GuideArrow()
    {
        Name = "GuideArrow";
        _icon = Add(new Drawn(static (sketch, _) =>
        {
            sketch.Piece("M26 0H66V58H90L46 118L2 58H26z", Palette.Red, 5, 4, 4);
            sketch.Fill("M36 10H44V70H36z", Palette.Tint(Palette.Red, .4f));
        }));
        (_icon.Size, _icon.Pivot) = (new(Wide, Length), new(0.5f));
    }

    /// <param name="target">The edges of the thing, in the coordinates of the arrow's parent.</param>
    /// <param name="dir">The direction in which it points; an arrow that points down stands above the thing. If there is no room, it stands on the
    /// opposite side.</param>
    public void PointAt(SKRect target, Direction4 dir)
    {
        Vector2 way = dir switch
        {
            Direction4.Up => -Vector2.UnitY,
            Direction4.Down => Vector2.UnitY,
            Direction4.Left => -Vector2.UnitX,
            _ => Vector2.UnitX,
        };
        var away = way * (new Vector2(target.Width, target.Height) / 2 + new Vector2(ArrowPosBuffer));
        var middle = new Vector2(target.MidX, target.MidY);
        if (!Parent!.Bounds.Contains((middle - away).X, (middle - away).Y))
            (way, away) = (-way, -away);
        Position = middle - away;
        Rotation = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI - 90;
    }

    protected override void OnEnable() => Tween.Sequence(_icon)
        .Append(Tween.MoveY(_icon, -ArrowMoveRange, ArrowMoveTime).Ease(Ease.OutQuad))
        .Append(Tween.MoveY(_icon, 0, ArrowMoveTime).Ease(Ease.InQuad)).Loops(-1).Unscaled();
}
