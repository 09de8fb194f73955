namespace Q8206.World.Sugoroku.UI;

/// <summary>
/// A flag on a square that a number reaches, and what is there. Flag and name have several places, of which they take the first where they can
/// be seen and hide nothing else. All boxes are units of pictures around the middle of the square, y up.
/// </summary>
public sealed class SquareNumGuide : Node
{
    /// <summary>To which side the flag flies, and where the name stands: below the square's picture, beside the flag or on top.</summary>
    static readonly (int Way, float Name)[] Looks =
        [(1, NameBelow), (-1, NameBelow), (1, NameBeside), (-1, NameBeside), (1, NameOnTop), (-1, NameOnTop)];

    static readonly Vector2 MoveVec = new(3, 5);
    const float MoveTime = 0.5f;

    /// <summary>The pole stands right of the square's middle.</summary>
    static readonly Vector2 InitialPos = new(22, 6);

    /// <summary>The picture of the square itself.</summary>
    static readonly SKRect Sign = new(-30, -26, 30, 28);

    /// <summary>How far the flag reaches beyond the middle of its square.</summary>
    const float FlagReach = 75;

    const float HalfSquare = 50, NameBelow = -44, NameBeside = 46, NameOnTop = 94, NameHigh = 34, Gap = 6;

    /// <summary>So little of it may be hidden before it moves.</summary>
    const float Corner = 200;

    readonly Label _num, _name;
    readonly Drawn _flag, _slip;
    int _look;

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

    /// <summary>Shows a number.</summary>
    /// <param name="name">What the square is; empty for a plain one.</param>
    public void SetInfo(int num, string name)
    {
        _slip.IsActive = name != "";
        _name.Text = name;
        _num.Text = num.ToString();
        _slip.Size = _name.Size = new(_name.Measure().X + 20, NameHigh);
        _slip.Position = new(0, NameBelow);
        _look = 0;
        Fly(Looks[0].Way);
    }

    /// <summary>Notes the boxes that have to be seen: the square's picture, the flag and perhaps the name.</summary>
    /// <param name="place">Where its square is for whoever asks.</param>
    public void Note(List<SKRect> boxes, Vector2 place, bool withName)
    {
        boxes.Add(Moved(Sign, place));
        boxes.Add(Moved(Flag(Looks[_look].Way), place));
        if (_slip.IsActive && withName)
            boxes.Add(Moved(Slip(_slip.Position), place));
    }

    public static SKRect Moved(SKRect box, Vector2 way)
    {
        box.Offset(way.X, way.Y);
        return box;
    }

    /// <summary>Stays as it is while it is well seen, and otherwise looks as it is seen best.</summary>
    /// <param name="clear">Where nothing lies over the board.</param>
    /// <param name="others">What else has to be seen.</param>
    public void Settle(SKRect clear, List<SKRect> others)
    {
        int best = _look;
        float least = Hidden(_look);
        for (int look = 0; look < Looks.Length; look++)
            if (Hidden(look) is var area && area < least - Corner)
                (best, least) = (look, area);
        _slip.Position = NamePlace(Looks[best], clear);
        if (Looks[best].Way != Looks[_look].Way)
            Fly(Looks[best].Way);
        _look = best;

        float Hidden(int look) =>
            Of(Flag(Looks[look].Way)) + (_slip.IsActive ? Of(Slip(NamePlace(Looks[look], clear))) : 0);

        // What is cut off can't be read at all.
        float Of(SKRect box) => 2 * (box.Width * box.Height - Common(box, clear)) + Common(box, others);
    }

    /// <summary>Below the square or on top it moves into view, as long as the square is seen at all: the exit of a warp may lie anywhere.</summary>
    Vector2 NamePlace((int Way, float Name) look, SKRect clear)
    {
        float half = _slip.Width / 2;
        if (look.Name is NameBeside)
            return new(look.Way * (FlagReach + half), NameBeside);
        half += Gap;
        bool isSeen = MathF.Min(-clear.Left, clear.Right) > -HalfSquare;
        return new(isSeen ? MathF.Max(half + clear.Left, 0) - MathF.Max(half - clear.Right, 0) : 0, look.Name);
    }

    SKRect Slip(Vector2 middle) => SKRect.Create(middle.X - _slip.Width / 2, middle.Y - NameHigh / 2, _slip.Width, NameHigh);

    static SKRect Flag(int way) => new(MathF.Min(way * FlagReach, 0), InitialPos.Y, MathF.Max(way * FlagReach, 0), FlagReach);

    /// <summary>How much of a box lies in others.</summary>
    public static float Common(SKRect box, List<SKRect> others)
    {
        float area = 0;
        foreach (var other in others)
            area += Common(box, other);
        return area;
    }

    static float Common(SKRect one, SKRect other) => MathF.Max(MathF.Min(one.Right, other.Right) - MathF.Max(one.Left, other.Left), 0)
        * MathF.Max(MathF.Min(one.Bottom, other.Bottom) - MathF.Max(one.Top, other.Top), 0);

    /// <summary>It sways as long as it is seen, also when a close look has hidden it for a while.</summary>
    protected override void OnEnable() => Fly(Looks[_look].Way);

    void Fly(int way)
    {
        var side = new Vector2(way, 1);
        var pos = InitialPos * side;
        _flag.Scale = _num.Scale = side; // mirrored with the flag and back, so that it can be read
        Tween.Kill(this);
        Tween.Value(this, 0, 1, MoveTime, part => _flag.Position = pos + part * MoveVec).Ease(Ease.OutQuad).Loops(-1, LoopKind.BackAndForth);
    }
}
