namespace Q8206.Util;

/// <summary>Something made of paper. It is drawn in grey when it cannot be used.</summary>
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

    /// <summary>A colour of the drawing, turned to grey if the node is grey.</summary>
    public SKColor In(SKColor colour) => IsGrey ? Recolour.Greyed.Apply(colour) : colour;

    /// <summary>The colour for letters on such a paper.</summary>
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
