namespace Q8206.World.Sugoroku.Dice;

/// <summary>A die of the hand. Lying there it bobs; a tap marks it, and an arrow points at it.</summary>
public sealed class DiceButton : PressButton
{
    const float DiceMoveRange = 8, DiceMoveTime = 1.3f, ArrowMoveRange = 15, ArrowMoveTime = 0.5f;

    /// <summary>Of the die itself.</summary>
    public const float Wide = 112;

    /// <summary>How high a taken die flies on its way, and for how many seconds.</summary>
    const float FlightHeight = 90, FlightTime = 0.4f;

    /// <summary>Where the arrow's middle rests above the die's.</summary>
    const float InitialArrowPosY = -104;

    /// <summary>Where the die's middle rests in the button.</summary>
    static readonly Vector2 Centre = new(68, 70);

    static readonly TextStyle Lettering = new(30, FontWeight.Black)
    {
        Align = Align.Centre, Wraps = false, Colour = Palette.Card,
        Outline = Palette.Ink, OutlineWidth = 4
    };

    readonly Node _mainRect, _selectedArrowRect, _shadow;
    readonly Drawn _face;
    readonly Label _question, _diceName;
    Tween? _bob, _arrow;
    DiceKind _kind;

    public DiceButton(int index)
    {
        Index = index;
        Name = $"Die{index + 1}";
        Size = new(136, 140);
        isDragExit = false;
        SetSE(SeDefine.ButtonOKSmall);
        _shadow = Add(new Drawn(new(8, 110, 140, 138), static (sketch, box) =>
            sketch.Fill($"O{box.MidX} {box.MidY} 60 14", Palette.Ink.WithAlpha(60))));
        _mainRect = Add(new Node { Position = Centre });
        _face = _mainRect.Add(new Drawn(DrawFace) { Bounds = new(-68, -70, 68, 70) });
        _question = _mainRect.Write("?", new SKRect(-50, -56, 50, 44), Lettering with { Size = 72 });
        _diceName = _mainRect.Write("", new SKRect(-70, 62, 70, 102), Lettering);
        Whole = Add(new Node { Bounds = new(-8, 0, 144, 174) });
        _selectedArrowRect = _mainRect.Add(
            new Image("ui/icon/arrow") { Bounds = SKRect.Create(-30, InitialArrowPosY - 30, 60, 60), IsActive = false });
        IsActive = false;
    }

    /// <summary>Its place in the hand.</summary>
    public int Index { get; }

    /// <summary>Where the die lies, with what is written below it.</summary>
    public Node Whole { get; }

    public DiceKind Kind
    {
        get => _kind;
        set
        {
            _kind = value;
            WriteName();
            _question.IsActive = !DiceManager.IsFixedDice(value);
            _face.Redraw();
        }
    }

    protected override void OnSink(float depth)
    {
        _face.Y = -70 + depth * 6;
        _question.Y = -56 + depth * 6;
    }

    /// <summary>Marked: the next tap takes it.</summary>
    public bool IsSelected
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            _face.Redraw();
            WriteName();
            _arrow?.Kill();
            _selectedArrowRect.IsActive = value;
            _selectedArrowRect.Y = InitialArrowPosY - 30;
            if (value)
                _arrow = Tween.Sequence(_selectedArrowRect)
                    .Append(Tween.MoveY(_selectedArrowRect, InitialArrowPosY - 30 - ArrowMoveRange, ArrowMoveTime).Ease(Ease.OutQuad))
                    .Append(Tween.MoveY(_selectedArrowRect, InitialArrowPosY - 30, ArrowMoveTime).Ease(Ease.InQuad)).Loops(-1);
        }
    }

    /// <summary>Below a marked die stands what the next tap does.</summary>
    void WriteName() => (_diceName.Text, _diceName.Colour) = IsSelected
        ? (ScreenWord.Board.TapToGo, Palette.Yellow) : (DiceManager.Row(Kind).Name, Palette.Card);

    /// <summary>Starts the bob, or lays the die still.</summary>
    public void DiceMoveAnimation(bool isEnter)
    {
        _bob?.Kill();
        _mainRect.Position = Centre;
        _mainRect.Scale = Vector2.One;
        _diceName.IsActive = _shadow.IsActive = true;
        if (isEnter)
            _bob = Tween.MoveY(_mainRect, Centre.Y - DiceMoveRange, DiceMoveTime).Ease(Ease.InOutSine).Loops(-1, LoopKind.BackAndForth);
    }

    /// <summary>Off the mat and to those who walk by it.</summary>
    /// <param name="to">On the canvas.</param>
    public void Fly(Vector2 to)
    {
        DiceMoveAnimation(false);
        _diceName.IsActive = _shadow.IsActive = false;
        _bob = Tween.Sequence(_mainRect)
            .Append(Tween.Jump(_mainRect, _mainRect.Position + to - _mainRect.WorldPosition, FlightHeight, 1, FlightTime))
            .Join(Tween.Scale(_mainRect, 0.2f, FlightTime).Ease(Ease.InQuad))
            .OnComplete(() => IsActive = false);
    }

    /// <summary>Where the middle of the die is now, on the canvas.</summary>
    public Vector2 Middle => _mainRect.WorldPosition;

    void DrawFace(Sketch sketch, SKRect box)
    {
        var (x, y) = (box.MidX, box.MidY);
        var face = Kind switch { DiceKind.Normal => Palette.Sky, DiceKind.Lower => Palette.Red, _ => Palette.Card };
        if (IsSelected)
            sketch.Piece(new SKRect(x - 65, y - 67, x + 65, y + 67), 32, 1, Palette.Yellow, shade: 0);
        sketch.Piece(new SKRect(x - 56, y - 58, x + 56, y + 58), 26, 1, Palette.Shade(face, .2f), ink: 5, shade: 0);
        using var top = Cut.Sheet(new(x - 53, y - 55, x + 53, y + 43), 23, 2);
        sketch.Fill(top, face);
        if (DiceManager.IsFixedDice(Kind))
            sketch.Fill(Pips.Of(DiceManager.GetDiceNum(Kind), x, y - 6, 0.56f), Kind == DiceKind.Num1 ? Palette.Red : Palette.Ink);
    }
}
