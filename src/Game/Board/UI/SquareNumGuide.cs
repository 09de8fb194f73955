namespace Q8206.World.Sugoroku.UI;

/// <summary>A flag on a square that a number reaches, and what is there: below it, or beside the flag.</summary>
public sealed class SquareNumGuide : Node
{
    static readonly Vector2 MoveVec = new(3, 5);
    const float MoveTime = 0.5f;

    /// <summary>The pole stands right of the square's middle.</summary>
    static readonly Vector2 InitialPos = new(22, 6);

    /// <summary>How far the flag reaches beyond the middle of its square.</summary>
    const float FlagReach = 75;

    const float HalfSquare = 50, NameBelow = -44, NameBeside = 46, NameHigh = 34, Gap = 6;

    readonly Label _num, _name;
    readonly Drawn _flag, _slip;
    bool _isOverRoad;

    public SquareNumGuide()
    {
        Name = "Guide";
        SortOrder = Map.SugorokuMap.GuideOrder;
        _flag = Add(new Drawn(static (sketch, _) => sketch.Piece("M7 62V4H56l-9 19l9 19H13V62z", Palette.Blue, 4, 4, 4))
        {
            Size = new(60, 66), Pivot = new(10 / 60f, 62 / 66f),
        });
        _num = _flag.Add(new Label("", Lettering.Number with { Size = 31, Align = Align.Centre, Colour = Palette.Card })
        {
            Size = new(36, 34), Pivot = new(0.5f), Position = new(20, 39),
        });
        _slip = Add(new Drawn(static (sketch, box) => sketch.Piece(box, 8, 1, Palette.Card, 3.5f, 2, 2)) { Pivot = new(.5f) });
        _name = _slip.Add(new Label("", Lettering.Word with { Size = 22, Align = Align.Centre, Wraps = false }) { Pivot = new(.5f) });
    }

    /// <summary>Whether its flag or its name reaches into a box of the canvas.</summary>
    /// <param name="middle">Of its square.</param>
    /// <param name="size">How large a unit is seen.</param>
    public bool IsIn(SKRect box, Vector2 middle, float size)
    {
        float name = _slip.IsActive ? _slip.Width / 2 : 0, flag = _flag.Scale.X * FlagReach;
        return Meets(_slip.X - name, _slip.Y - NameHigh / 2, _slip.X + name, _slip.Y + NameHigh / 2)
            || Meets(MathF.Min(flag, 0), InitialPos.Y, MathF.Max(flag, 0), FlagReach);

        bool Meets(float left, float low, float right, float high) => box.IntersectsWith(
            new(middle.X + left * size, middle.Y - high * size, middle.X + right * size, middle.Y - low * size));
    }

    /// <summary>Shows a number and starts to sway.</summary>
    /// <param name="name">What the square is; empty for a plain one.</param>
    /// <param name="left">From the middle of the square to where the view ends.</param>
    /// <param name="right">The same on the other side; where it is too narrow, the flag flies to the left.</param>
    /// <param name="isOverRoad">The team may stand right below, and the name must not lie across it as if it were the team's.</param>
    public void SetInfo(int num, string name, float left, float right, bool isOverRoad = false)
    {
        _slip.IsActive = name != "";
        _name.Text = name;
        _num.Text = num.ToString();
        _slip.Size = _name.Size = new(_name.Measure().X + 20, NameHigh);
        _isOverRoad = isOverRoad;
        float half = _slip.Width / 2 + Gap;
        bool isInView = MathF.Min(left, right) > -HalfSquare; // the exit of a warp may lie anywhere
        _slip.Position = new(isInView ? MathF.Max(half - left, 0) - MathF.Max(half - right, 0) : 0, NameBelow);
        Fly(right < Reach ? -1 : 1);
    }

    /// <summary>How far the flag, and the name beside it, reach to their side.</summary>
    float Reach => FlagReach + (_isOverRoad ? _slip.Width + 2 * Gap : 0);

    /// <summary>The view has moved: where the flag or its name no longer fits on its side, it flies to the other.</summary>
    public void KeepInView(float left, float right)
    {
        bool isRight = _flag.Scale.X > 0;
        if ((isRight ? right : left) < Reach && (isRight ? left : right) >= Reach)
            Fly(isRight ? -1 : 1);
    }

    void Fly(int way)
    {
        var side = new Vector2(way, 1);
        if (_isOverRoad)
            _slip.Position = new(way * (FlagReach + _slip.Width / 2), NameBeside);
        var pos = InitialPos * side;
        _flag.Scale = _num.Scale = side; // turned twice, the number can be read
        Tween.Kill(_flag);
        _flag.Position = pos;
        Tween.Sequence(_flag)
            .Append(Tween.Move(_flag, pos + MoveVec, MoveTime).Ease(Ease.OutQuad))
            .Append(Tween.Move(_flag, pos, MoveTime).Ease(Ease.InQuad)).Loops(-1);
    }
}
