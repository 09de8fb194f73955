namespace Q8206.Util;

/// <summary>
/// Norma announces what has been unlocked, and explains it in three lines. A touch anywhere leads to the next announcement, and closes the dialog
/// after the last one.
/// </summary>
public sealed class DevilDialog : DialogBase
{
    const float ReplyTime = .22f;

    static readonly TextStyle Letters = new(29) { LineHeight = 1.72f, IsRuled = true };

    readonly IReadOnlyList<(OpenContent Content, string Text)> _news;
    readonly Drawn _bubble;
    readonly Label _text;
    int _told;

    /// <param name="news">The announcements, at least one. Each is stored as told when the player has read it.</param>
    public DevilDialog(params IReadOnlyList<(OpenContent Content, string Text)> news)
        : base(new Node { Pivot = new(.5f), Bounds = new(0, 0, Define.CanvasWidth, Define.CanvasHeight) }, .68f)
    {
        _news = news;
        Card.Add(new Drawn(static (sketch, _) => sketch.Fill("O170 170 170", Palette.Lilac.WithAlpha(90))) { Bounds = new(20, 590, 360, 930) });
        Card.Add(new ScreenFigure(ScreenFigure.Norma) { Position = new(190, 960), Scale = new(2.1f) });
        _bubble = Card.Add(new Drawn(new(70, 262, 570, 532), static (sketch, _) =>
        {
            sketch.Piece("M0 0H500V216H260L198 270L192 216H0z", Palette.Card, 4, 6, 8);
            for (int i = 0; i < 3; i++)
                sketch.Line(30, 84 + i * 50, 470, 84 + i * 50, Palette.PaperShade, 3);
        }));
        _text = _bubble.Write("", new SKRect(30, 22, 474, 198), Letters);
        _text.IsRich = true;
        TellNext();
        SetCoverClose(true);
    }

    void TellNext()
    {
        var (content, text) = _news[_told++];
        DataStore.User.SetOpenContent(content);
        _text.Text = text;
    }

    public override void CloseDialog()
    {
        if (IsClosing || _told == _news.Count)
        {
            base.CloseDialog();
            return;
        }
        TellNext();
        PlaySound(opens: true);
        _bubble.Swell(.05f, ReplyTime);
        Director.I.Overlay.CoverFor(ReplyTime, this).Forget(); // otherwise a quick second touch would skip the next announcement
    }
}
