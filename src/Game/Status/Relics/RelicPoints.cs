/*
 * Shows an amount of points as text and as a field of small boxes. Show writes the text at once,
 * while the boxes either jump to the amount or follow it one by one through Count. Blink and Count
 * run independently and only change state; OnSketch turns _shown, _max and _isRefusing into the
 * picture at each redraw.
 */
namespace Q8206.OfficeTop;

/// <summary>The points of the relics as forty places in two rows, 600 × 68: used, free, or not yet earned. They fill one after the other.</summary>
public sealed class RelicPoints : Drawn
{
    const int Most = 40, Columns = 20;
    const float Interval = 0.02f, BlinkTime = 0.12f;
    const int Blinks = 3;

    readonly Label _tpText;
    Routine? _count, _flash;
    /// <summary>
    /// The amount that the boxes show, which lags behind the text during a count.
    /// </summary>
    int _shown, _max;
    bool _isRefusing;

    public RelicPoints()
    {
        this.Icon("relic", 10, 8, 52);
        _tpText = this.Write("", new SKRect(66, 10, 176, 60), Lettering.Number with { Size = 34 });
    }

    public void Show(int points, int max, bool isNoWait)
    {
        _tpText.Text = string.Format(ScriptLocalization.Office.Status_TreasureValue, points, max);
        _max = max;
        // Two counts with different targets would pull _shown back and forth. The new one goes on
        // from wherever the old one stopped.
        _count?.Stop();
        if (isNoWait || !IsShown)
            Paint(points);
        else
            _count = Run(Count(points));
    }

    /// <summary>Blinks to tell that there are too few points.</summary>
    public void Flash()
    {
        _flash?.Stop();
        _flash = Run(Blink());
    }

    IEnumerator<Wait> Blink()
    {
        // Odd steps are red and even ones normal, so the sixth and last restores the colour.
        for (int i = 1; i <= Blinks * 2; i++)
        {
            _isRefusing = i % 2 == 1;
            _tpText.Colour = _isRefusing ? Palette.Red : Palette.Ink;
            Redraw();
            yield return Wait.UnscaledSeconds(BlinkTime);
        }
    }

    IEnumerator<Wait> Count(int to)
    {
        while (_shown != to)
        {
            // Works in both directions: from 12 to 9 it paints 11, 10 and 9.
            Paint(_shown + Math.Sign(to - _shown));
            yield return Wait.UnscaledSeconds(Interval);
        }
    }

    void Paint(int points)
    {
        _shown = points;
        Redraw();
    }

    protected override void OnSketch(Sketch sketch, SKRect box)
    {
        sketch.Piece(box, 14, 2, Palette.Card, drop: 5);
        for (int i = 0; i < Most; i++)
        {
            // Box 25, for example, is in column 5 of the second row, at 282, 35.
            float x = 180 + i % Columns * 20.4f, y = 13 + i / Columns * 22;
            sketch.Box(SKRect.Create(x, y, 16, 18), 4, i < _max ? Palette.Ink : Palette.PaperShade);
            if (i < _max)
                sketch.Box(SKRect.Create(x + 3, y + 3, 10, 12), 2, i < _shown ? _isRefusing ? Palette.Red : Palette.Yellow : Palette.Card);
        }
    }
}
