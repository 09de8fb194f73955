namespace Q8206.World.Sugoroku.UI;

/// <summary>
/// Pops up on somebody's stamp when he has got stronger or weaker. Beside it, it would hide the road, and the player may choose already.
/// </summary>
sealed class LevelUpInfoMini : Drawn
{
    const float OpenTime = 0.3f, ShownTime = 2, CloseTime = 0.1f, Least = 84, Row = 26, Margin = 3, ToEdge = 5;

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
        float y = Margin, wide = Least;
        foreach (var (icon, change) in (ReadOnlySpan<(string, int)>)[("hp", hp), ("attack", attack)])
        {
            if (change == 0)
                continue;
            _rows.Icon(icon, 4, y + 1, 24);
            string form = change < 0 ? ScriptLocalization.Common.Status_MinusValue : ScriptLocalization.Common.Status_PlusValue;
            var number = _rows.Write(string.Format(form, Math.Abs(change)), 28, y + Row / 2,
                Lettering.Number with { Size = 21, Colour = change < 0 ? Palette.Plum : Palette.Red });
            wide = Math.Max(wide, number.Bounds.Right + Margin);
            y += Row;
        }
        // Long numbers need more than the stamp's width: first as far as the screen's edge, so that hardly any of the road is hidden.
        (Size, X) = (new(wide, y + Margin), Math.Max(Least / 2, wide / 2 - ToEdge));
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
