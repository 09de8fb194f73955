namespace Q8206.Util;

/// <summary>The print of a rubber stamp: a word in a frame.</summary>
public sealed class InkStamp : Drawn
{
    readonly SKColor _ink;

    /// <param name="width">The width of the frame, into which longer words are squeezed. Unless set, it fits the word.</param>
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

    /// <summary>The time from its first sight until it hits the paper.</summary>
    public const float StrikeTime = .13f;

    /// <summary>Strikes at once. The animation ends when the stamp hits the paper.</summary>
    public Tween Strike()
    {
        (Scale, Opacity) = (new(2.4f), 0);
        return Tween.Value(this, 0, 1, StrikeTime, part =>
        {
            Scale = new(2.4f - 1.4f * part * part * part);
            Opacity = Math.Min(1, part * StrikeTime / .08f);
        }).Ease(Ease.Linear).Unscaled();
    }

    /// <summary>Comes down slowly, from ten times its size. The sound plays shortly before it arrives.</summary>
    public Tween Fall()
    {
        (Scale, Opacity) = (new(10), 0);
        return Tween.Sequence(this).Append(Tween.Scale(this, 1, 0.8f)).Join(Tween.Fade(this, 1, 0.5f))
            .Insert(0.7f, static () => Director.I.Sound.PlaySe(SeDefine.ButtonOKBig))
            .Ease(Ease.OutQuad).Unscaled().OnKill(() => (Scale, Opacity) = (Vector2.One, 1));
    }
}
