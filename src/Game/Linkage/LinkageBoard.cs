/*
 * Shows a locker whose door swings open, then lets the board with the partner rows grow out of it.
 * Show fills the rows and may be called again at any time; Open is a routine that runs frame by
 * frame and ends in OpenImmediately, which sets the final state. The board is inactive until the
 * door is open, and the front is switched off at the end.
 */
namespace Q8206.Cooperation.Linkage;

/// <summary>The locker that all linked games share. Its door opens, and the board that lies in it comes forward.</summary>
public sealed class LinkageBoard : Node
{
    const float OpenTime = .5f, ForwardTime = .25f;

    /// <summary>Where the board begins, and how far it reaches behind the counter.</summary>
    const float Top = 232, Sunk = 16;

    readonly Drawn _door;
    readonly Node _front, _board;
    readonly Column _rows;

    public LinkageBoard()
    {
        Fill();
        _front = Add(new Node { Size = Canvas.Least, Anchor = new(.5f, 1), Position = new(-Canvas.Least.X / 2, -Canvas.Least.Y) });
        _front.Add(new Drawn(static (sketch, box) => sketch.Piece(box, 20, 1, Palette.Char, 5, 0)) { Bounds = new(166, 258, 474, 1022) });
        _door = _front.Add(new Drawn(DrawDoor) { Pivot = new(0, .5f), Bounds = new(166, 258, 474, 1022) });
        _door.Icon("link", 94, 60, 120);
        _front.Add(new ScreenFigure(2) { Position = new(98, 1032) });
        _front.Add(new ScreenFigure(1) { Position = new(544, 1032), Scale = new(-1, 1) });

        // The height follows the parent: for a height H the board runs from Top, 232, to H -
        // Counter.Tall + 16. Half the sum of both margins puts its middle pivot in the right
        // place.
        _board = Add(new Drawn(DrawBoard)
        {
            Anchors = (new(.5f, 0), new(.5f, 1)), Pivot = new(.5f), Position = new(0, (Top + Sunk - Counter.Tall) / 2),
            Size = new(580, Sunk - Top - Counter.Tall), IsActive = false,
        });
        _rows = new Column { Spacing = new(0, 12), Padding = new(10, 10, 10, 30) };
        _board.Add(new ScrollView(_rows) { Anchors = (new(0, 0), new(1, 1)), Position = new(18, 20), Size = new(-36, -20) });
    }

    public void Show(IEnumerable<PartnerRow> rows)
    {
        // The explanatory sheet is a child of the column like the rows, so it is destroyed too and
        // has to be added again.
        _rows.DestroyChildren();
        _rows.Add(new Drawn(static (sketch, box) => sketch.Piece(box, 8, 1, Palette.Tint(Palette.Yellow, .5f), drop: 4)) { Size = new(524, 84) })
            .Write(ScriptLocalization.Cooperation.Linkage_BodyMain, new SKRect(16, 4, 508, 80), new(25) { Align = Align.Centre, MinSize = 20 });
        foreach (var row in rows)
            _rows.Add(row);
    }

    public IEnumerator<Wait> Open()
    {
        Director.I.Sound.PlaySe(SeDefine.OpenLocker);
        for (float elapsed = 0; elapsed < OpenTime; elapsed += Time.Delta)
        {
            // The pivot on the left edge acts as the hinge. The width follows a quarter of a
            // cosine: 1 at the start, about .71 after .25 seconds, near 0 at the end.
            _door.Scale = new(MathF.Cos(elapsed / OpenTime * MathF.PI / 2), 1);
            yield return Wait.Frame;
        }
        _door.IsActive = false;
        _board.IsActive = true;
        for (float elapsed = 0; elapsed < ForwardTime; elapsed += Time.Delta)
        {
            // Grows from half size, and OutBack carries it a little beyond full size before it
            // settles, while the locker fades.
            _board.Scale = new(.5f + .5f * Ease.OutBack.At(elapsed / ForwardTime));
            _front.Opacity = 1 - elapsed / ForwardTime;
            yield return Wait.Frame;
        }
        // The loop stops before its end value is reached, so the exact final scale is set here.
        OpenImmediately();
    }

    /// <summary>Shows the board without the animation.</summary>
    public void OpenImmediately()
    {
        _board.IsActive = true;
        _board.Scale = new(1);
        _front.IsActive = false;
    }

    static void DrawDoor(Sketch sketch, SKRect box)
    {
        sketch.Piece(box, 22, 1, Palette.Stone, 5, 26, 6);
        sketch.Box(new(70, 60, 238, 180), 16, Palette.Card);
        // Three air slits, 20 high and 42 apart, beginning at 236, 278 and 320.
        for (int i = 0; i < 3; i++)
            sketch.Box(new(84, 236 + i * 42, 224, 256 + i * 42), 10, Palette.Shade(Palette.Stone, .2f));
        sketch.Box(new(228, 426, 256, 520), 12, Palette.Yellow);
    }

    static void DrawBoard(Sketch sketch, SKRect box)
    {
        sketch.Piece(box, 4, 1, Palette.Stone, 5, 0);
        sketch.Box(new(18, 18, box.Right - 18, box.Bottom), 0, Palette.Char);
    }
}
