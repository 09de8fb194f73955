namespace Q8206.Util;

/// <summary>Paper printed with stationery that drifts slowly, for quiet screens.</summary>
public sealed class ScrollBackGround : Node
{
    /// <summary>Shares of the pattern a frame, along x and y.</summary>
    const float BackGroundScrollSpeed = 0.05f, BackGroundScrollRate = 0.008f, BackGroundScrollAdjustAngleX = 1, BackGroundScrollAdjustAngleY = 2.5f;

    readonly Image _pattern;

    public ScrollBackGround(SKColor paper)
    {
        Fill();
        Add(new Drawn((sketch, box) => sketch.Box(box, 0, paper))).Fill();
        _pattern = Add(new Image("ui/pattern") { IsTiled = true, Colour = Palette.Shade(paper, .07f) });
        _pattern.Fill();
    }

    protected override void OnUpdate()
    {
        if (_pattern.Picture is not { } picture)
            return;
        const float step = BackGroundScrollSpeed * BackGroundScrollRate;
        var shift = _pattern.Shift + picture.Size * new Vector2(BackGroundScrollAdjustAngleX, BackGroundScrollAdjustAngleY) * step;
        _pattern.Shift = new(shift.X % picture.Size.X, shift.Y % picture.Size.Y);
    }
}
