namespace Q8206.Util;

/// <summary>A thing made of paper. Grey, all its colours tell that it cannot be used now.</summary>
public class PaperNode(Action<Sketch, SKRect>? look = null) : Drawn(look)
{
    public bool IsGrey
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            OnGreyChange();
            Redraw();
        }
    }

    protected virtual void OnGreyChange() { }

    /// <summary>The colour as it is now.</summary>
    public SKColor In(SKColor colour) => IsGrey ? Recolour.Greyed.Apply(colour) : colour;

    /// <summary>What can be read on a paper.</summary>
    public SKColor InkOn(SKColor paper) => (Palette.IsDark(paper), IsGrey) switch
    {
        (true, true) => Palette.PaperShade,
        (false, true) => Palette.Shade(Palette.Stone, .25f),
        (true, _) => Palette.Card,
        _ => Palette.Ink,
    };

    /// <summary>Greys a picture on the paper as well.</summary>
    public void Match(Image? icon)
    {
        if (icon != null)
            (icon.Grey, icon.Colour) = IsGrey ? (1, Rgba.White * 0.6f) : (0, Rgba.White);
    }
}
