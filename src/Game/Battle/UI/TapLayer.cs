namespace Q8206.World.Battle.UI;

/// <summary>Lies over the field while blows are open: each tap lands one there.</summary>
public sealed class TapLayer : Node, IPressTarget
{
    const float Top = 80;

    /// <summary>How far the signs move apart in a wide window.</summary>
    const float Aside = 300;

    readonly SkillPunch _skill;
    readonly BattleField _field;
    readonly Node _below;
    readonly Label _countText, _timeText;
    readonly Node _title, _call, _clock;
    int _count = -1, _hundredths = -1;

    /// <summary>It comes with the first use of the skill, and goes with the last blow.</summary>
    /// <param name="below">What the field ends at, for blows can be placed everywhere on it.</param>
    public TapLayer(SkillPunch skill, BattleField field, Node below)
    {
        (_skill, _field, _below) = (skill, field, below);
        Name = "TapLayer";
        IsActive = false;
        (Anchors, Position) = ((Vector2.Zero, Vector2.One), new(0, Top));
        BlocksTouches = true;
        var frame = Add(new Drawn(static (sketch, box) => sketch.Stroke($"B4 4 {box.Right - 8} {box.Bottom - 8} 26", Palette.Yellow, 7, 26, 18)));
        frame.Anchors = (Vector2.Zero, Vector2.One);
        (frame.Position, frame.Size) = (new(10, 82), new(-20, -92));
        (_call, _clock) = (Add(new Node { Anchor = new(0.5f, 0) }), Add(new Node { Anchor = new(0.5f, 0) }));
        _title = _call.Add(new TitleTape(0, 142, ScreenWord.Battle.Tap, Palette.Orange, -3, 46));
        var count = Lettering.Word with { Colour = Palette.Card, Outline = Palette.Ink };
        _call.Write(ScreenWord.Battle.Left, new SKRect(-292, 88, -156, 120), count with { Size = 26, OutlineWidth = 4 });
        _countText = _call.Write("", new SKRect(-292, 110, -156, 240), count with { Size = 118, OutlineWidth = 11 });
        _clock.Icon("clock", 195, 106, 54);
        _timeText = _clock.Write("", new SKRect(150, 160, 294, 208), count with { Size = 42, OutlineWidth = 6 });
        skill.OnSkillExecute += () => IsActive = true;
    }

    /// <summary>On them hang the call to tap with the number of blows left, and the time for these.</summary>
    public IEnumerable<Node> Signs => [_call, _clock];

    public void OnPointerDown(Pointer pointer)
    {
        if (_skill.Owner.Fight.State is BattleState.Battle)
            _field.Punch(_skill, pointer.Position);
    }

    public void OnPointerUp(Pointer pointer) { }
    public void OnPointerExit(Pointer pointer) { }

    /// <summary>What a boss loses is written below signs that hang over him, and in a flat window that would be in his face.</summary>
    protected override void OnArrange() => _call.X = -(_clock.X = Math.Min((Width - Canvas.Least.X) / 2, Aside));

    protected override void OnEnable() => Size = new(0, -Top - _below.Height);

    protected override void OnUpdate()
    {
        if (_skill.Count == 0)
        {
            IsActive = false;
            return;
        }
        _title.Scale = new(1 + 0.05f * MathF.Sin(Animator.Phase(0.6f) * MathF.Tau));
        if (_count != _skill.Count)
            _countText.Text = $"{_count = _skill.Count}";
        int hundredths = (int)(_skill.Time * 100);
        if (_hundredths != hundredths)
            _timeText.Text = $"{(_hundredths = hundredths) / 100f:0.00}";
    }
}
