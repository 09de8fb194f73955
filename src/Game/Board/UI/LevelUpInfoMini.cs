namespace Q8206.World.Sugoroku.UI;

/// <summary>
/// Pops up on somebody's stamp when he has got stronger or weaker. Beside it, it would hide the road, and the player may choose already.
/// </summary>
sealed class LevelUpInfoMini : Drawn
{
    const float OpenTime = 0.3f, ShownTime = 2, CloseTime = 0.1f, Wide = 84, Row = 26, Margin = 3;

    readonly Node _rows;
    Tween? _sequenceWindow;

    public LevelUpInfoMini() : base(static (sketch, box) => sketch.Piece(box, 8, 1, Palette.Card, 3.5f, 2, 3))
    {
        Pivot = new(0.5f);
        IsActive = false;
        _rows = Add(new Node());
    }

    /// <summary>What does not change has no row.</summary>
    public void SetStatus(int hp, int attack)
    {
        _rows.DestroyChildren();
        float y = Margin;
        foreach (var (icon, change) in (ReadOnlySpan<(string, int)>)[("hp", hp), ("attack", attack)])
        {
            if (change == 0)
                continue;
            _rows.Icon(icon, 4, y + 1, 24);
            _rows.Write(string.Format(change < 0 ? ScriptLocalization.Common.Status_MinusValue : ScriptLocalization.Common.Status_PlusValue,
                Math.Abs(change)), new SKRect(29, y, Wide - 3, y + Row),
                Lettering.Number with { Size = 21, Colour = change < 0 ? Palette.Plum : Palette.Red, Wraps = false });
            y += Row;
        }
        Size = new(Wide, y + Margin);
    }

    /// <summary>Hidden with the stamp, it does not come back with it.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        IsActive = false;
    }

    public void OpenWindow()
    {
        _sequenceWindow?.Kill();
        IsActive = true;
        Scale = default;
        _sequenceWindow = Tween.Sequence(this).Append(Tween.Scale(this, 1, OpenTime).Ease(Ease.OutBounce)).Interval(ShownTime)
            .Append(Tween.Scale(this, 0, CloseTime).Ease(Ease.Linear)).OnKill(() => IsActive = false);
    }
}
