namespace Bake.Art;

/// <summary>A thing drawn in one piece: an icon, a prop, furniture. Its notation is explained at <see cref="Shape"/>.</summary>
public sealed class Drawing
{
    static readonly Dictionary<(string, object?, Language), Drawing> Known = [];
    readonly Shape[] _shapes;
    readonly IReadOnlyDictionary<string, string>? _dyes;

    /// <summary>The box around all papers, or the print if there are none, without their contour.</summary>
    public SKRect Bounds { get; }

    /// <summary>Print alone lies flat on the ground.</summary>
    public bool IsFlat { get; }

    Drawing(string text, IReadOnlyDictionary<string, string>? dyes)
    {
        this._dyes = dyes;
        _shapes = Shape.Read(text);
        Shape[] papers = [.. _shapes.Where(shape => shape.Touch == Touch.Paper)];
        IsFlat = papers.Length == 0;
        Bounds = (papers.Length > 0 ? papers : _shapes).Select(shape => shape.Path.Bounds).Aggregate(SKRect.Union);
    }

    /// <summary>Reads a drawing; what was read once is kept.</summary>
    /// <param name="dyes">What its open colours mean, such as those of a world.</param>
    public static Drawing Read(string text, IReadOnlyDictionary<string, string>? dyes = null)
    {
        lock (Known)
        {
            var key = (text, dyes, Words.Language); // for its letters
            return Known.TryGetValue(key, out var drawing) ? drawing : Known[key] = new(text, dyes);
        }
    }

    /// <summary>Draws with its 0 0 at (x, y).</summary>
    /// <param name="ink">Width of the contour in the drawing's own units; 0 leaves out shadows too.</param>
    public void Draw(SKCanvas canvas, float x, float y, float scale = 1, float ink = 3, bool flip = false, Recolour colour = default)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(flip ? -scale : scale, scale);
        foreach (var shape in _shapes.Where(static shape => shape.Touch == Touch.Paper))
            Press.Contour(canvas, shape.Path, ink, colour.Apply(Palette.Ink));
        if (!colour.IsSilhouette)
            Press.Paint(canvas, _shapes, _dyes, colour, shadows: ink > 0);
        canvas.Restore();
    }

    /// <summary>Draws it standing on a point: x is its middle, y its foot.</summary>
    public void Stand(SKCanvas canvas, float x, float y, float scale = 1, float ink = 3, bool flip = false) =>
        Draw(canvas, x + (flip ? 1 : -1) * Bounds.MidX * scale, y - Bounds.Bottom * scale, scale, ink, flip);
}
