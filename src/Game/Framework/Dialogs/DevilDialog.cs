namespace Q8206.Util;

/// <summary>Norma, who delivers what becomes available and explains it in three lines. A touch anywhere sends her on.</summary>
public sealed class DevilDialog : DialogBase
{
    static readonly TextStyle Letters = new(29) { LineHeight = 1.72f, IsRuled = true };

    public DevilDialog(string text) : base(new Node { Pivot = new(.5f), Bounds = new(0, 0, Define.CanvasWidth, Define.CanvasHeight) }, .68f)
    {
        Card.Add(new Drawn(static (sketch, _) => sketch.Fill("O170 170 170", Palette.Lilac.WithAlpha(90))) { Bounds = new(20, 590, 360, 930) });
        Card.Add(new ScreenFigure("Other", "WorldOther001") { Position = new(190, 960), Scale = new(2.1f) });
        Card.Add(new Drawn(new(70, 262, 570, 532), static (sketch, _) =>
        {
            sketch.Piece("M0 0H500V216H260L198 270L192 216H0z", Palette.Card, 4, 6, 8);
            for (int i = 0; i < 3; i++)
                sketch.Line(30, 84 + i * 50, 470, 84 + i * 50, Palette.PaperShade, 3);
        }));
        Card.Write(text, new SKRect(100, 284, 544, 460), Letters).IsRich = true;
        SetCoverClose(true);
    }
}
