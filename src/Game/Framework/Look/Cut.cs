namespace Q8206.Util;

/// <summary>Outlines that look as if cut by hand, for controls and baked pictures alike.</summary>
public static class Cut
{
    /// <summary>A rectangle cut by hand: straight edges, no two corners alike.</summary>
    public static SKPath Sheet(SKRect r, float radius = 14, int seed = 0)
    {
        float half = MathF.Min(r.Width, r.Height) / 2;
        bool isRound = radius >= half;
        radius = MathF.Min(radius, half);
        float most = isRound ? 0 : MathF.Min(1.6f, radius * .12f);
        float Off(int i) => ((seed * 7 + i * 5) % 5 - 2) / 2f * most;
        // Two corners that meet must not reach past each other.
        float Round(int i) => isRound ? half : MathF.Min(radius * (1 + ((seed * 3 + i * 4) % 5 - 2) * .07f), half - most);
        var topLeft = new SKPoint(r.Left + Off(0), r.Top + Off(1));
        var topRight = new SKPoint(r.Right + Off(2), r.Top + Off(3));
        var bottomRight = new SKPoint(r.Right + Off(4), r.Bottom + Off(5));
        var bottomLeft = new SKPoint(r.Left + Off(6), r.Bottom + Off(7));
        using var path = new SKPathBuilder();
        path.MoveTo(topLeft.X + Round(0), topLeft.Y);
        path.ArcTo(topRight, bottomRight, Round(1));
        path.ArcTo(bottomRight, bottomLeft, Round(2));
        path.ArcTo(bottomLeft, topLeft, Round(3));
        path.ArcTo(topLeft, topRight, Round(0));
        path.Close();
        return path.Detach();
    }

    /// <summary>A strip of tape with torn ends.</summary>
    public static SKPath Tape(SKRect r)
    {
        int teeth = Math.Max(2, (int)(r.Height / 12));
        float high = r.Height / teeth;
        using var path = new SKPathBuilder();
        path.MoveTo(r.Left, r.Top);
        path.LineTo(r.Right, r.Top);
        for (int i = 0; i < teeth; i++)
        {
            path.LineTo(r.Right - 7, r.Top + (i + .5f) * high);
            path.LineTo(r.Right, r.Top + (i + 1) * high);
        }
        for (int i = teeth; i > 0; i--)
        {
            path.LineTo(r.Left, r.Top + i * high);
            path.LineTo(r.Left + 7, r.Top + (i - .5f) * high);
        }
        path.Close();
        return path.Detach();
    }
}
