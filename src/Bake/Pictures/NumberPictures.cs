namespace Bake.Pictures;

/// <summary>battle/digit-0 to -9, white for tinting, and battle/digit-back-0 to -9: contours, which lie behind all digits of a number.</summary>
static class NumberPictures
{
    const float Size = 30, Contour = 4;

    public static void Bake(Output output)
    {
        var face = new TextStyle(Size, FontWeight.Black) { Colour = SKColors.White };
        foreach (var digit in Enumerable.Range(0, 10).Select(number => number.ToString()))
        {
            var box = new SKRect(0, 0, Lettering.Width(digit, face), Size);
            Draw($"battle/digit-{digit}", face);
            Draw($"battle/digit-back-{digit}", face with { Colour = Palette.Ink, Outline = Palette.Ink, OutlineWidth = Contour });

            void Draw(string name, TextStyle style) =>
                output.Picture(name, box, canvas => Lettering.Line(canvas, digit, box.MidX, box.MidY, style), reach: Contour + 2);
        }
    }
}
