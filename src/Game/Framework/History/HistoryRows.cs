namespace Q8206.Util;

/// <summary>A row of the chronicle: 492 wide, with its part of the time line.</summary>
abstract class HistoryRow : Drawn
{
    /// <summary>The line is 8 wide and runs 194 left of the row's middle.</summary>
    protected const float Middle = 246, Line = Middle - 194;

    protected HistoryRow(float height) => Size = new(2 * Middle, height);

    /// <summary>
    /// The height of the row's circle on the time line, where the line begins in the first row and ends in the last one. Rows without a month have
    /// none.
    /// </summary>
    public abstract float Mark { get; }

    /// <summary>The time line starts or ends here, instead of running through.</summary>
    public bool IsFirst { get; set => Set(ref field, value); }
    public bool IsLast { get; set => Set(ref field, value); }

    protected override void OnSketch(Sketch sketch, SKRect r) =>
        sketch.Box(new(Line - 4, IsFirst ? Mark : 0, Line + 4, IsLast ? Mark : r.Bottom), 0, Palette.Lilac);
}

/// <summary>Something that happened. Without texts it is the gap between two years.</summary>
sealed class HistoryItem : HistoryRow
{
    const float MonthLeft = Line + 26, End = 2 * Middle + 4, Tall = 44, Gap = 30;

    static readonly TextStyle Month = new(25, FontWeight.Black) { Colour = Palette.Plum, Wraps = false }, Text = new(25) { LineHeight = 1.2f };

    readonly bool _hasMonth;

    /// <param name="widest">The longest name of a month. All texts begin to the right of it.</param>
    public HistoryItem(string month, string history, string widest) : base(history == "" ? Gap : Tall)
    {
        if (history == "")
            return;
        _hasMonth = month != "";
        float left = MonthLeft + MathF.Max(60, new Label(widest, Month).Measure().X) + 14;
        var text = this.Write(history, new SKRect(left, 5, End, Tall), Text with { VAlign = VAlign.Top });
        float more = text.Measure(End - left).Y - Text.Size * Text.LineHeight;
        Height += more;
        text.Height += more;
        this.Write(month, new SKRect(MonthLeft, 0, left, 40), Month);
    }

    public override float Mark => _hasMonth ? 20 : 0;

    protected override void OnSketch(Sketch sketch, SKRect r)
    {
        base.OnSketch(sketch, r);
        if (_hasMonth)
            sketch.Fill($"O{Line} 20 9", Palette.Plum);
    }
}

/// <summary>
/// A year, with the photograph of somebody who joined in it, if anybody did. Further ones of the same year have a row each, with only theirs.
/// </summary>
sealed class HistoryYearItem : HistoryRow
{
    const float High = 114, Low = 55;

    readonly string _year;

    /// <summary>Null in a year without anybody new.</summary>
    public Photo? CharacterIcon { get; }

    /// <param name="year">Empty below another row of the same year.</param>
    /// <param name="employee">The employee who joined; 0 for none.</param>
    /// <param name="place">How many photographs of the year come before it.</param>
    public HistoryYearItem(string year, int employee = 0, int place = 0) : base(employee == 0 ? Low : High)
    {
        _year = year;
        this.Write(year, new SKRect(Line + 38, 0, Line + 176, Height), new(38, FontWeight.Black) { Wraps = false });
        if (employee != 0)
            CharacterIcon = Add(new Photo(employee)
            {
                HasTape = true, Bounds = SKRect.Create(Line + 179, 9, 90, 96), Rotation = place % 2 == 0 ? 3 : -3,
            });
    }

    /// <summary>Below the circle.</summary>
    public override float Mark => CharacterIcon is null ? 16 : 44;

    protected override void OnSketch(Sketch sketch, SKRect r)
    {
        base.OnSketch(sketch, r);
        if (_year == "")
            return;
        sketch.Piece($"O{Line} {r.MidY} 20", Palette.Plum, 4, 0);
        sketch.Fill($"O{Line} {r.MidY} 7", Palette.Card);
    }
}
