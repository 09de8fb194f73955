namespace Q8206.World.Sugoroku.UI;

/// <summary>Pops up beside a stamp when somebody has got stronger or weaker.</summary>
sealed class LevelUpInfoMini : Drawn
{
    const float OpenTime = 0.3f, ShownTime = 2, CloseTime = 0.1f, Row = 33;

    readonly Node _rows;
    Tween? _sequenceWindow;
    float _tall;

    public LevelUpInfoMini()
    {
        Pivot = new(0, 0.5f);
        IsActive = false;
        _rows = Add(new Node());
    }

    /// <summary>What does not change has no row.</summary>
    public void SetStatus(int hp, int attack)
    {
        _rows.DestroyChildren();
        float y = 7;
        foreach (var (icon, change) in (ReadOnlySpan<(string, int)>)[("hp", hp), ("attack", attack)])
        {
            if (change == 0)
                continue;
            _rows.Icon(icon, 22, y, 30);
            _rows.Write(string.Format(change < 0 ? ScriptLocalization.Common.Status_MinusValue : ScriptLocalization.Common.Status_PlusValue,
                Math.Abs(change)), new SKRect(58, y, 132, y + 30),
                Lettering.Number with { Size = 24, Colour = change < 0 ? Palette.Plum : Palette.Red });
            y += Row;
        }
        _tall = y + 4;
        Size = new(138, _tall);
    }

    public void OpenWindow()
    {
        _sequenceWindow?.Kill();
        IsActive = true;
        Scale = default;
        _sequenceWindow = Tween.Sequence(this).Append(Tween.Scale(this, 1, OpenTime).Ease(Ease.OutBounce)).Interval(ShownTime)
            .Append(Tween.Scale(this, 0, CloseTime).Ease(Ease.Linear)).OnKill(() => IsActive = false);
    }

    protected override void OnSketch(Sketch sketch, SKRect box) =>
        sketch.Piece($"M0 {box.MidY}L16 {box.MidY - 10}V0H{box.Right}V{box.Bottom}H16V{box.MidY + 10}z", Palette.Card, 4, 4, 5);
}
