namespace Q8206.Util;

/// <summary>A rubber stamp that comes down on one form after the other: the game is at work.</summary>
public sealed class LoadingMark : Drawn
{
    const float Beat = 0.9f;

    readonly Image _stamp;
    readonly Label? _text;

    /// <param name="hasText">What it means is written below, on a dark ground.</param>
    public LoadingMark(bool hasText = false)
    {
        Size = new(220, 190);
        Pivot = new(0.5f);
        _stamp = this.Icon("seal", 64, 0, 157);
        if (hasText)
            _text = this.Write("", new SKRect(-150, 202, 370, 258), Lettering.Word with { Size = 28, Colour = Palette.Card });
    }

    /// <summary>The player may have chosen another language since.</summary>
    protected override void OnEnable() => _text?.Text = ScriptLocalization.Common.Loading_Text;

    float _beat;

    protected override void OnUpdate()
    {
        _beat = Animator.Phase(Beat);
        // Falls fast, rests, rises slowly.
        float lift = _beat < .35f ? 1 - MathF.Pow(_beat / .35f, 3) : _beat < .5f ? 0 : MathF.Sin((_beat - .5f) * MathF.PI);
        _stamp.Y = -lift * 70;
        Redraw();
    }

    protected override void OnSketch(Sketch sketch, SKRect box)
    {
        sketch.Piece(new SKRect(0, 84, 220, 188), 10, 2, Palette.Card, drop: 8);
        for (int i = 0; i < 3; i++)
            sketch.Line(20, 108 + i * 22, 70, 108 + i * 22, Palette.PaperShade, 5);
        if (_beat > .35f)
            sketch.Stroke("B88 104 108 60 10", Palette.Red, 6);
    }
}
