namespace Q8206.World.Sugoroku.Util;

/// <summary>A number that rises over the team and fades: gold or life, gained or lost.</summary>
public sealed class TextAnimation : Node
{
    const float InitialPosY = 150, TargetPosY = 200;
    const float MovementTime = 0.8f, FadeInTime = 0.3f, DisplayTime = 0.3f, FadeOutTime = 0.2f;
    const float Icon = 44;

    /// <summary>It stays below the counters, wherever the team stands.</summary>
    const float Highest = 104;

    readonly Func<Vector2> _team;
    readonly Node _rising;
    readonly Label _targetText;
    readonly Image _iconImage;
    Tween? _sequence;

    /// <param name="team">Where the team is seen now, on the canvas.</param>
    public TextAnimation(Func<Vector2> team)
    {
        _team = team;
        Name = "TextAnimation";
        IsActive = false;
        _rising = Add(new Node());
        _iconImage = _rising.Add(new Image { Size = new(Icon) });
        _targetText = _rising.Add(new Label("", Lettering.Number with { Size = 38, Outline = Palette.Ink, OutlineWidth = 5 }));
    }

    /// <summary>Ends when it has risen, or at once when another number takes its place.</summary>
    /// <param name="isGold">A coin stands before it, otherwise a heart.</param>
    public Task StartAnimation(bool isGold, string text, SKColor color)
    {
        _sequence?.Kill();
        IsActive = true;
        _iconImage.Show(isGold ? "ui/icon/gold" : "ui/icon/hp");
        _targetText.Text = text;
        _targetText.Colour = color;
        float width = _targetText.Measure().X;
        _iconImage.Position = new(-(width + Icon + 6) / 2, -Icon / 2);
        _targetText.Bounds = SKRect.Create(_iconImage.X + Icon + 6, -30, width + 4, 60);

        Follow();
        _rising.Y = -InitialPosY;
        Opacity = 0;
        return this.Await(read => _sequence = Tween.Sequence(this)
            .Append(Tween.MoveY(_rising, -TargetPosY, MovementTime).Ease(Ease.OutQuart))
            .Join(Tween.Fade(this, 1, FadeInTime).Ease(Ease.OutQuart))
            .Insert(MovementTime, read)
            .Insert(MovementTime + DisplayTime, Tween.Fade(this, 0, FadeOutTime).Ease(Ease.OutQuart))
            .OnComplete(() => IsActive = false).OnKill(read));
    }

    /// <summary>The view may still be on its way.</summary>
    protected override void OnLateUpdate() => Follow();

    void Follow() => Position = Vector2.Max(_team(), new(0, Highest + TargetPosY));
}
