namespace Q8206.Util;

/// <summary>A rubber stamp that comes down on one form after the other, to show that the game is working.</summary>
public sealed class LoadingMark : Drawn
{
    const float Beat = 0.9f;

    readonly Node _print, _stamp;
    readonly Label? _text;

    /// <param name="hasText">Whether a text below it, on a dark ground, says that the game is loading.</param>
    public LoadingMark(bool hasText = false)
    {
        Size = new(220, 190);
        Pivot = new(0.5f);
        _print = Add(new Drawn(static (sketch, _) => sketch.Stroke("B88 104 108 60 10", Palette.Red, 6)));
        _stamp = this.Icon("seal", 64, 0, 157);
        if (hasText)
            _text = this.Write("", new SKRect(-150, 202, 370, 258), Lettering.Word with { Size = 28, Colour = Palette.Card });
    }

    /// <summary>The player may have chosen another language since.</summary>
    protected override void OnEnable() => _text?.Text = ScriptLocalization.Common.Loading_Text;

    protected override void OnUpdate()
    {
        float beat = Animator.Phase(Beat);
        // Falls fast, rests, rises slowly.
        float lift = beat < .35f ? 1 - MathF.Pow(beat / .35f, 3) : beat < .5f ? 0 : MathF.Sin((beat - .5f) * MathF.PI);
        _stamp.Y = -lift * 70;
        _print.IsActive = beat > .35f;
    }

    protected override void OnSketch(Sketch sketch, SKRect box)
    {
        sketch.Piece(new SKRect(0, 84, 220, 188), 10, 2, Palette.Card, drop: 8);
        for (int i = 0; i < 3; i++)
            sketch.Line(20, 108 + i * 22, 70, 108 + i * 22, Palette.PaperShade, 5);
    }
}
