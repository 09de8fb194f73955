namespace Q8206.Util;

/// <summary>What a rubber stamp leaves: a word in a frame.</summary>
public sealed class InkStamp : Drawn
{
    readonly SKColor _ink;

    /// <param name="width">Of the frame; by the word unless set. Longer words are squeezed into it.</param>
    public InkStamp(float x, float y, string text, float size = 62, float turn = -5, float width = 0, SKColor? ink = null)
    {
        _ink = ink ?? Palette.Red;
        var word = Add(new Label(text, Lettering.Word with { Size = size, Colour = _ink }));
        Pivot = new(0.5f);
        Size = new(width > 0 ? width : word.Measure().X + size * 1.1f, size * 1.55f);
        word.Bounds = new(18, 0, Width - 18, Height);
        (Position, Rotation) = (new(x, y), turn);
    }

    protected override void OnSketch(Sketch sketch, SKRect box)
    {
        using var frame = Cut.Sheet(SKRect.Inflate(box, -4, -4), 12, 2);
        sketch.Stroke(frame, _ink, 8);
    }

    /// <summary>From its first sight until it hits.</summary>
    public const float StrikeTime = .13f;

    /// <summary>Strikes at once. It hits at the end.</summary>
    public Tween Strike()
    {
        (Scale, Opacity) = (new(2.4f), 0);
        return Tween.Value(this, 0, 1, StrikeTime, part =>
        {
            Scale = new(2.4f - 1.4f * part * part * part);
            Opacity = Math.Min(1, part * StrikeTime / .08f);
        }).Ease(Ease.Linear).Unscaled();
    }

    /// <summary>Comes down slowly, from ten times its size. It is heard when it has as good as arrived.</summary>
    public Tween Fall()
    {
        (Scale, Opacity) = (new(10), 0);
        return Tween.Sequence(this).Append(Tween.Scale(this, 1, 0.8f)).Join(Tween.Fade(this, 1, 0.5f))
            .Insert(0.7f, static () => Director.I.Sound.PlaySe(SeDefine.ButtonOKBig))
            .Ease(Ease.OutQuad).Unscaled().OnKill(() => (Scale, Opacity) = (Vector2.One, 1));
    }
}
