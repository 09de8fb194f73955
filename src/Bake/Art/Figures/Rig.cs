namespace Bake.Art;

using Pose = IReadOnlyDictionary<string, Joint>;

/// <summary>
/// Papers of one bone that follow each other, back to front; a bone may have several parts (hair behind the body, the head before it).
/// Objects (Own) have a thinner contour of their own inside the figure.
/// </summary>
public sealed record Part(string Bone, bool Own, Shape[] Shapes);

/// <summary>A skeleton with the papers that hang on it. Draws itself in any pose with one whole contour.</summary>
/// <param name="Dyes">What the drawings' open colours mean: "hair", "top", "main" …</param>
public sealed record Rig(Skeleton Skeleton, IReadOnlyDictionary<string, string> Dyes, float Contour = 5)
{
    /// <summary>Back to front.</summary>
    public List<Part> Parts { get; private init; } = [];

    /// <summary>Hangs a drawing on a bone, before all that is there.</summary>
    public void Add(string bone, string? drawing, float x = 0, float y = 0, float wide = 1, float high = 1, bool own = false)
    {
        if (string.IsNullOrEmpty(drawing))
            return;
        var place = SKMatrix.CreateTranslation(x, y).PreConcat(SKMatrix.CreateScale(wide, high));
        Shape[] shapes = [.. Shape.Read(drawing).Select(s => s.Moved(place))];
        if (Parts is [.., var last] && last.Bone == bone && last.Own == own)
            Parts[^1] = last with { Shapes = [.. last.Shapes, .. shapes] };
        else
            Parts.Add(new(bone, own, shapes));
    }

    /// <summary>Draws the figure in its own space.</summary>
    public void Draw(SKCanvas canvas, Pose pose, Recolour colour = default)
    {
        var placed = Skeleton.Solve(pose);
        foreach (var (part, contour) in DrawingOrder())
            Draw(canvas, part, placed[part.Bone], contour, colour);
    }

    /// <summary>The contours of the body come first, so that they join; objects bring their own. Baked parts are drawn in the same order.</summary>
    public IEnumerable<(Part Part, bool Contour)> DrawingOrder()
    {
        foreach (var part in Parts.Where(p => !p.Own))
            yield return (part, true);
        foreach (var part in Parts)
        {
            if (part.Own)
                yield return (part, true);
            yield return (part, false);
        }
    }

    /// <summary>Draws the contour or the papers of one part.</summary>
    public void Draw(SKCanvas canvas, Part part, SKMatrix place, bool contour, Recolour colour = default)
    {
        // Moved before they are drawn, not by the canvas: shadows always fall to the lower right.
        Shape[] shapes = [.. part.Shapes.Select(s => s.Moved(place))];
        if (contour)
        {
            foreach (var shape in shapes.Where(s => s.Touch == Touch.Paper))
                Press.Contour(canvas, shape.Path, part.Own ? Contour * .65f : Contour, colour.Apply(Palette.Ink));
        }
        else
        {
            Press.Paint(canvas, shapes, Dyes, colour);
        }
        foreach (var shape in shapes)
            shape.Path.Dispose();
    }

    /// <summary>The same figure with one bone and what hangs on it; the whole figure if it has no such bone.</summary>
    public Rig Only(string bone)
    {
        if (!Skeleton.Has(bone))
            return this;
        var kept = new HashSet<string> { bone, "jaw" };
        foreach (var child in Skeleton.Bones.Where(b => b.Parent != null && kept.Contains(b.Parent)))
            kept.Add(child.Name);
        return this with { Parts = [.. Parts.Where(p => kept.Contains(p.Bone))] };
    }

    /// <summary>The box around the figure (or one bone of it) in a pose, contour included.</summary>
    public SKRect Bounds(Pose pose, string? bone = null)
    {
        var placed = Skeleton.Solve(pose);
        var papers =
            from part in Parts
            where bone == null || part.Bone == bone
            from shape in part.Shapes
            where shape.Touch == Touch.Paper
            select shape.Moved(placed[part.Bone]).Path.TightBounds;
        var box = papers.Aggregate(SKRect.Union);
        box.Inflate(Contour, Contour);
        return box;
    }
}
