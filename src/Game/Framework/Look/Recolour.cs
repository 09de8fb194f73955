namespace Q8206.Util;

/// <summary>Changes every colour of a drawing, its contour included: mixes it with one colour, or takes the colour out.</summary>
public readonly record struct Recolour(SKColor Colour, float Amount, bool Grey = false)
{
    /// <summary>For things that cannot be used now.</summary>
    public static readonly Recolour Greyed = new(Palette.PaperShade, .4f, true);
    public static Recolour Silhouette(SKColor colour) => new(colour, 1);

    public bool IsSilhouette => Amount >= 1;

    public SKColor Apply(SKColor c)
    {
        if (Grey)
        {
            var light = (byte)(c.Red * .3f + c.Green * .59f + c.Blue * .11f);
            c = new(light, light, light, c.Alpha);
        }
        return Amount > 0 ? Palette.Mix(c, Colour.WithAlpha(c.Alpha), Amount) : c;
    }
}
