namespace Bake.Art;

public enum Weight { Bold, Black }
public enum Align { Left, Centre, Right }
public enum VAlign { Top, Middle, Bottom }

/// <summary>How a text looks. Change single values with "with".</summary>
/// <param name="Lang">Chooses the face; the language that is being drawn in unless given.</param>
/// <param name="LineHeight">In sizes.</param>
/// <param name="MinSize">Smaller letters cannot be read on a phone; what is still too long is squeezed.</param>
public sealed record TextStyle(float Size = 26, Weight Weight = Weight.Bold, SKColor? Colour = null, Align Align = Align.Left,
    VAlign VAlign = VAlign.Middle,
    Lang? Lang = null, SKColor? Outline = null, float OutlineWidth = 0, float LineHeight = 1.3f, bool Wrap = true, float MinSize = 20)
{
    public static readonly TextStyle Number = new(30, Weight.Black, Wrap: false);
}
