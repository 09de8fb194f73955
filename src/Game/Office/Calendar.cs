namespace Q8206.OfficeTop;

/// <summary>The company's calendar, 120 × 88: a leaf for each month, held by two rings over which it turns when the month is over.</summary>
public sealed class Calendar : Node
{
    const float TurnTime = .7f;

    readonly Leaf _next, _top;

    public Calendar()
    {
        Size = new(120, 88);
        _next = Add(new Leaf());
        _top = Add(new Leaf());
        Add(new Drawn(static (sketch, _) =>
        {
            foreach (float x in (ReadOnlySpan<float>)[14, 106])
                sketch.Line(x, 2, x, 16, Palette.Ink, 6);
        })).Fill();
        _next.IsActive = false;
    }

    public void SetYears(int year, int month) => _top.Show(year, month);

    /// <summary>Turns the leaf over to another month.</summary>
    public Tween Turn(int year, int month)
    {
        _next.IsActive = true;
        _next.Show(year, month);
        return Tween.Value(this, 0, 1, TurnTime, Lift).Ease(Ease.InOutSine).Unscaled().OnKill(() =>
        {
            SetYears(year, month);
            Lift(0);
            _next.IsActive = false;
        });
    }

    /// <summary>Swings the top leaf up to the rings. Half of the way it gets lower, since it is seen from below.</summary>
    void Lift(float part)
    {
        _top.Scale = new(1 + .12f * MathF.Sin(part * MathF.PI), MathF.Cos(part * MathF.PI / 2));
        _top.Rotation = -5 * MathF.Sin(part * MathF.PI);
    }

    sealed class Leaf : Drawn
    {
        readonly Label _yearsText, _monthText;

        public Leaf()
        {
            Size = new(120, 88);
            Pivot = new(.5f, 12 / 88f);
            Position = new(60, 12);
            _yearsText = this.Write("", new SKRect(4, 9, 116, 39), Lettering.Word with { Size = 21, Colour = Palette.Card });
            _monthText = this.Write("", new SKRect(10, 39, 110, 86), Lettering.Word with { Size = 34 });
        }

        public void Show(int year, int month)
        {
            _yearsText.Text = string.Format(ScreenWord.Home.YearOf, Math.Clamp(year, 1, ReturnedDispatch.MaxYear));
            _monthText.Text = string.Format(ScreenWord.Home.MonthOf, Math.Clamp(month, 1, ReturnedDispatch.Months));
        }

        protected override void OnSketch(Sketch sketch, SKRect box)
        {
            sketch.Piece(new SKRect(0, 8, box.Right, box.Bottom), 8, 1, Palette.Card, shade: 4, drop: 5);
            sketch.Box(new(2, 10, box.Right - 2, 38), 4, Palette.Red);
        }
    }
}
