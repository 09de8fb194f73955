namespace Q8206.World.Battle.UI;

/// <summary>How a fight has ended: a form that is stamped as done, or the sign of a closed shop.</summary>
public sealed class BattleResultTitle : Node
{
    const float WinTitleMaxScale = 1.3f, WinTitleAnimeTime = 0.4f;
    const float LoseTitleMoveY = -80, LoseTitleAnimeTime = 1.5f, LoseBgAnimeTime = 3, LoseBg = 0.5f;

    /// <summary>
    /// From the lower edge of the window: the sign hangs over the cards of those who are out. Higher up it would hide faces, since bosses reach up to
    /// their gauges.
    /// </summary>
    const float LosePlace = -130;

    /// <summary>
    /// The form is stamped in the sky, and takes no more than half of it: beside it the last foe is seen to fly. Once he is so high, it takes the
    /// middle.
    /// </summary>
    const float WinTop = 232, WinWidth = 452, WinScale = 0.8f, OutOfSight = 9, ToMiddle = 0.35f;

    /// <summary>Questions have a veil of their own.</summary>
    const float Behind = 0.3f, ClearTime = 0.3f;

    Veil? _veil;
    Node? _sign, _form;
    UnitBase? _last;

    public BattleResultTitle()
    {
        Fill();
        IsActive = false;
    }

    /// <param name="last">The foe who has fallen last. He flies backwards, and so there is room before him.</param>
    public void ShowWin(UnitBase? last)
    {
        IsActive = true;
        _last = last;
        int side = last?.Direction ?? 0;
        var chads = Add(new Chads());
        float scale = Math.Min(Width / 2 / WinTitleMaxScale / WinWidth, WinScale);
        var place = _form = Add(new Node
        {
            Anchor = new(0.5f, 0), Position = new(side * WinWidth * WinTitleMaxScale / 2 * scale, WinTop), Scale = new(scale),
        });
        place.Add(new Drawn(static (sketch, _) => sketch.Fill("O0 126 220 24", Palette.Ink.WithAlpha(60))));
        var slip = place.Add(new Node { Rotation = -6, Size = new(WinWidth, 196), Pivot = new(.5f) });
        var form = slip.Add(new Drawn(static (sketch, _) =>
        {
            sketch.Piece(new SKRect(-226, -98, 226, 98), 16, 2, Palette.Card, 5, 7, 10);
            for (int i = 0; i < 3; i++)
                sketch.Line(-200, -50 + i * 50, 200, -50 + i * 50, Palette.PaperShade, 3);
            sketch.Stroke("B-196 -78 392 156 20", Palette.Red, 11);
            sketch.Stroke("B-180 -62 360 124 10", Palette.Red, 4);
        }));
        form.Position = slip.Size / 2;
        slip.Write(ScreenWord.Battle.Filed, new SKRect(54, 28, 398, 168), Lettering.Word with { Size = 108, Colour = Palette.Red });
        chads.Burst(slip);
        chads.Rain();
        Tween.Scale(slip, WinTitleMaxScale, WinTitleAnimeTime).Ease(Ease.InOutQuad).Loops(-1, LoopKind.BackAndForth);
    }

    protected override void OnUpdate()
    {
        if (_last is null || _last.Flight is not null && _last.Position.Y < OutOfSight)
            return;
        _last = null;
        Tween.MoveX(_form!, 0, ToMiddle).Ease(Ease.InOutQuad);
    }

    /// <summary>It comes down while it gets dark.</summary>
    public void ShowLose()
    {
        IsActive = true;
        var veil = _veil = Add(new Veil(0));
        Tween.Value(veil, 0, LoseBg, LoseBgAnimeTime, value => veil.Strength = value).Ease(Ease.OutQuad);
        var sign = _sign = Add(new Node { Anchor = new(0.5f, 1), Position = new(0, LosePlace + LoseTitleMoveY), Opacity = 0 });
        sign.Add(new Drawn(static (sketch, _) =>
        {
            foreach (var (thick, colour) in (ReadOnlySpan<(float, SKColor)>)[(9, Palette.Ink), (4, Palette.Manila)])
                sketch.Stroke("M-150 -70L0 -132L150 -70", colour, thick);
            sketch.Piece(new SKRect(-236, -86, 236, 86), 18, 3, Palette.Wood, 5, 8);
            sketch.Stroke("B-218 -68 436 136 10", Palette.Tint(Palette.Wood, .4f), 5);
            foreach (var (x, y) in (ReadOnlySpan<(float, float)>)[(-150, -70), (0, -132), (150, -70)])
                sketch.Piece($"O{x} {y} 9", Palette.Steel, 4, 0);
        }));
        sign.Write(ScreenWord.Battle.AllAtLunch, new SKRect(-206, -56, 206, 56), Lettering.Word with
        {
            Size = 70,
            Colour = Palette.Card,
            Outline = Palette.Shade(Palette.Bark, .5f),
            OutlineWidth = 7,
        });
        Tween.MoveY(sign, LosePlace, LoseTitleAnimeTime).Ease(Ease.OutQuad);
        Tween.Fade(sign, 1, LoseTitleAnimeTime).Ease(Ease.OutQuad);
    }

    /// <summary>The sign makes room for questions. It stays as dark behind them as it is, or nearly so.</summary>
    public void MakeRoom()
    {
        if (_veil is not { } veil || _sign is not { } sign)
            return;
        Tween.Fade(sign, 0, ClearTime);
        Tween.Value(veil, veil.Strength, Behind, ClearTime, value => veil.Strength = value);
    }
}
