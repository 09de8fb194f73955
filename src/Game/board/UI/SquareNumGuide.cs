using System.Numerics;
using Q8206.Util;
using Stage;

namespace Q8206.World.Sugoroku.UI;

/// <summary>A flag on a square that a number reaches.</summary>
public sealed class SquareNumGuide : Node
{
    static readonly Vector2 MoveVec = new(3, 5);
    const float MoveTime = 0.5f;

    /// <summary>The pole stands right of the square's middle.</summary>
    static readonly Vector2 InitialPos = new(22, 6);

    readonly Label _num;
    readonly Drawn _flag;

    public SquareNumGuide()
    {
        Name = "Guide";
        SortOrder = Map.SugorokuMap.GuideOrder;
        _flag = Add(new Drawn(static (sketch, _) => sketch.Piece("M7 62V4H56l-9 19l9 19H13V62z", Palette.Blue, 4, 4, 4)) { Size = new(60, 66),
            Pivot = new(10 / 60f, 62 / 66f) });
        _num = _flag.Add(new Label("", Lettering.Number with { Size = 31, Align = Align.Centre, Colour = Palette.Card }) { Size = new(36, 34),
            Pivot = new(0.5f), Position = new(20, 39) });
    }

    /// <summary>Shows a number and starts to sway.</summary>
    /// <param name="isLeft">It flies to the left, where the view ends on the right.</param>
    public void SetInfo(int num, bool isLeft)
    {
        var side = new Vector2(isLeft ? -1 : 1, 1);
        var pos = InitialPos * side;
        _flag.Scale = _num.Scale = side; // turned twice, the number can be read
        _num.Text = num.ToString();
        Tween.Kill(_flag);
        _flag.Position = pos;
        Tween.Sequence(_flag)
            .Append(Tween.Move(_flag, pos + MoveVec, MoveTime).Ease(Ease.OutQuad))
            .Append(Tween.Move(_flag, pos, MoveTime).Ease(Ease.InQuad)).Loops(-1);
    }
}
