using Q8206.World.Sugoroku.Dice;
using Q8206.World.Sugoroku.Util;

namespace Q8206.World.Sugoroku.UI;

/// <summary>
/// A date stamp whose wheel is turned to a number from 1 to 6. Whether it is pressed is asked right below, so that the road above can be seen.
/// </summary>
public sealed class NumberSelectDialog : SugorokuDialogBase, IOverBoard
{
    const float ArrowMoveAmount = 30, ArrowMoveTime = 1.2f, ArrowRest = 26;

    const float Wide = 588, Tall = 214;

    /// <summary>From the middle of the screen down to where it ends, just above the question.</summary>
    const float Foot = 170;

    readonly Node _panel;
    readonly NumberSelectScroll _scroll;
    readonly Label _diceName;
    readonly Arrow _arrowLeft, _arrowRight;

    public NumberSelectDialog()
    {
        _panel = Add(new Node { Name = "Stamp", Size = new(Wide, Tall), Pivot = new(0.5f), Anchor = new(0.5f), Y = Foot - Tall / 2, BlocksTouches = true });
        _panel.Add(new Drawn(static (sketch, _) =>
        {
            sketch.Piece("M236 40Q236 0 294 0Q352 0 352 40z", Palette.Wood, 6, 6);
            sketch.Piece(new SKRect(0, 34, Wide, 190), 26, 1, Palette.Blue, drop: 6);
            sketch.Piece(new SKRect(68, 48, 520, 172), 10, 1, Palette.Ink, shade: 0);
        }));
        _scroll = _panel.Add(new NumberSelectScroll { Bounds = new(72, 52, 516, 168) });
        _panel.Add(new Drawn(static (sketch, box) => sketch.Piece(box, 14, 2, Palette.Card, drop: 4)) { Bounds = new(254, 168, 334, 212) });
        _diceName = _panel.Write("", new SKRect(254, 168, 334, 212), Lettering.Number with { Size = 34, Align = Align.Centre });
        _arrowLeft = AddArrow(-1, ArrowRest);
        _arrowRight = AddArrow(1, Wide - ArrowRest);
        _scroll.Changed += ChangeSelected;
    }

    /// <summary>Hears each number to which it is turned.</summary>
    public event Action<int>? Turned;

    /// <summary>The question lies below it, and there is a little air above.</summary>
    Vector2 IOverBoard.Low => new(0, IsActive ? Height / 2 - Foot + Tall + 16 : 0);

    Arrow AddArrow(int way, float x)
    {
        var arrow = _panel.Add(new Arrow(way) { Name = way < 0 ? "Less" : "More", Position = new(x, 110) });
        arrow.SetClick(() => _scroll.Choose(_scroll.SelectedNum + way));
        return arrow;
    }

    public int SelectedNum => _scroll.SelectedNum;

    protected override void Pose(float shown, float place) => Settle(_panel, shown, place, 0.86f);

    /// <summary>It begins at 1, whatever it was set to before.</summary>
    public override void OpenDialog()
    {
        _scroll.Reset();
        ChangeSelected();
        base.OpenDialog();
    }

    void ChangeSelected()
    {
        _diceName.Text = SelectedNum.ToString();
        _arrowLeft.IsActive = SelectedNum > 1;
        _arrowRight.IsActive = SelectedNum < NumberSelectScroll.Numbers;
        Turned?.Invoke(SelectedNum);
    }

    /// <summary>Moves out and fades, again and again.</summary>
    sealed class Arrow : PressButton
    {
        readonly int _way;
        readonly Drawn _look;

        public Arrow(int way)
        {
            _way = way;
            (Size, Pivot) = (new(90, 150), new(0.5f));
            _look = Add(new Drawn((sketch, _) =>
                sketch.Piece(way < 0 ? "M74 14L16 75L74 136z" : "M16 14L74 75L16 136z", Palette.Yellow, 6, 5)));
        }

        protected override void OnEnable()
        {
            base.OnEnable();
            Tween.Value(this, 0, 1, ArrowMoveTime, part =>
                (_look.X, _look.Opacity) = (_way * ArrowMoveAmount * Ease.OutSine.At(part), 1 - Ease.InSine.At(part))).Ease(Ease.Linear).Loops(-1);
        }
    }
}

/// <summary>A strip of numbers that a finger moves sideways. The one nearest to the middle grows, and comes to rest there when let go.</summary>
public sealed class NumberSelectScroll : Mask, IDragTarget
{
    public const int Numbers = 6;
    const float DefaultSize = 0.8f, MaxSize = 1, AutoScrollTime = 0.1f, Apart = 150;

    readonly Node _strip;
    readonly Cell[] _cells = new Cell[Numbers];
    Tween? _sequence;
    float _from;

    public NumberSelectScroll()
    {
        BlocksTouches = true;
        _strip = Add(new Node { Name = "Strip" });
        AddPaper(-1);
        AddPaper(Numbers);
        for (int i = 0; i < Numbers; i++)
        {
            var paper = AddPaper(i);
            var light = paper.Add(new Drawn(static (sketch, box) => sketch.Box(box, 2, Palette.Card)));
            light.Fill();
            int number = i + 1;
            var die = paper.Add(new Drawn((sketch, _) =>
            {
                sketch.Piece(new SKRect(-46, -46, 46, 46), 18, 1, Palette.Card, ink: 5, drop: 0);
                sketch.Fill(Pips.Of(number, 0, 0, 0.43f), number == 1 ? Palette.Red : Palette.Ink);
            }));
            die.Position = new(70, 58);
            _cells[i] = new(light, die);
        }
    }

    /// <summary>A piece of the band. Before the first number and behind the last it is empty.</summary>
    Node AddPaper(int place) => _strip.Add(new Drawn(static (sketch, box) => sketch.Box(box, 2, Palette.PaperShade))
    {
        Bounds = SKRect.Create(place * Apart - 70, 0, 140, 116),
    });

    /// <summary>A number, and the light that falls on it in the middle.</summary>
    readonly record struct Cell(Node Light, Node Die);

    public event Action? Changed;

    public int SelectedNum { get; private set; } = 1;

    /// <summary>Where the strip has a number in the middle.</summary>
    float FocusPosX(int number) => Width / 2 - (number - 1) * Apart;

    public void Reset()
    {
        _sequence?.Kill();
        Place(FocusPosX(1));
    }

    /// <summary>Turns to a number.</summary>
    public void Choose(int number)
    {
        _sequence?.Kill();
        _sequence = Tween.Value(_strip, _strip.X, FocusPosX(Math.Clamp(number, 1, Numbers)), AutoScrollTime, Place).Ease(Ease.Linear).Unscaled();
    }

    public void OnDragBegin(Pointer pointer)
    {
        _sequence?.Kill();
        _from = _strip.X;
    }

    public void OnDrag(Pointer pointer) => Place(_from + pointer.Position.X - pointer.PressedAt.X);

    public void OnDragEnd(Pointer pointer) => Choose(SelectedNum);

    /// <summary>Half-way between two numbers it is the lower one.</summary>
    void Place(float x)
    {
        _strip.X = Math.Clamp(x, FocusPosX(Numbers), FocusPosX(1));
        float at = (FocusPosX(1) - _strip.X) / Apart;
        int number = 1 + (int)MathF.Ceiling(at - 0.5f);
        for (int i = 0; i < _cells.Length; i++)
        {
            var cell = _cells[i];
            cell.Light.Opacity = MathF.Max(0, 1 - MathF.Abs(at - i) * 2);
            cell.Die.Scale = new(DefaultSize + (MaxSize - DefaultSize) * cell.Light.Opacity);
        }
        if (number == SelectedNum)
            return;
        SelectedNum = number;
        Changed?.Invoke();
    }
}
