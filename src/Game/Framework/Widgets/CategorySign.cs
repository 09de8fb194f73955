/*
 * Draws a round sign whose colour and symbol follow from Category, from outlines made for a square
 * of 64 units and scaled to the node's width.
 */
namespace Q8206.Util;

/// <summary>What an employee's skill does: red star, green cross, blue arrow. (x, y) is its middle.</summary>
public sealed class CategorySign : PaperNode
{
    public SkillCategory Category { get; set => Set(ref field, value); }

    public CategorySign(float x, float y, float size, SkillCategory category = default)
    {
        Bounds = SKRect.Create(x - size / 2, y - size / 2, size, size);
        Category = category;
    }

    protected override void OnSketch(Sketch sketch, SKRect r)
    {
        // A sign 32 wide has a unit of .5, so its ink is 2.5 thick and its shade 2.
        float unit = r.Width / 64;
        var (paper, sign) = Category switch
        {
            SkillCategory.Support => (Palette.Blue, "M32 11L51 32H40V50H24V32H13z"),
            SkillCategory.Recovery => (Palette.Green, "M25 13h14v12h12v14h-12v12h-14v-12h-12v-14h12z"),
            _ => (Palette.Red, "X32 32 23 9 4"),
        };
        using var disc = Outline.Read("O32 32 30");
        using var mark = Outline.Read(sign);
        using var scaledDisc = Scaled(disc, unit);
        using var scaledMark = Scaled(mark, unit);
        sketch.Piece(scaledDisc, In(paper), ink: 5 * unit, shade: 4 * unit);
        sketch.Fill(scaledMark, In(Palette.Card));
    }

    /// <summary>
    /// The caller owns the new path and has to dispose it; Detach takes it out of the builder,
    /// which is disposed here.
    /// </summary>
    static SKPath Scaled(SKPath path, float unit)
    {
        using var scaled = new SKPathBuilder();
        scaled.AddPath(path, SKMatrix.CreateScale(unit, unit));
        return scaled.Detach();
    }
}
