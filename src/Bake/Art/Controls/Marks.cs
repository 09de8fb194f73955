using SkiaSharp;

namespace Bake.Art;

public enum SkillKind { Attack = 1, Recovery, Support }

/// <summary>Small marks that stand for rarity and skill.</summary>
public static class Marks
{
    /// <summary>Rarity 1 to 5: steel, green, blue, plum, gold.</summary>
    public static SKColor RarityColour(int rarity) => rarity switch
    {
        1 => Palette.Steel,
        2 => Palette.Leaf,
        3 => Palette.Mix(Palette.Blue, Palette.Sky, .25f),
        4 => Palette.Mix(Palette.Plum, Palette.Lilac, .25f),
        _ => Palette.Yellow,
    };

    /// <summary>Relics have one to three stars; they use every other colour.</summary>
    public static SKColor StarColour(int stars) => RarityColour(stars * 2 - 1);

    /// <summary>A star with the number of the rarity; (x, y) is its middle.</summary>
    public static void Rarity(SKCanvas canvas, float x, float y, float size, int rarity)
    {
        var colour = RarityColour(rarity);
        Drawing.Read($"{colour.ToString().Remove(1, 2)} X32 35 35 24 5").Draw(canvas, x - size / 2, y - size / 2, size / 64, 4.5f);
        Lettering.Line(canvas, rarity.ToString(), x, y + size * .02f, TextStyle.Number with
        {
            Size = size * .56f,
            MinSize = 10,
            Align = Align.Centre,
            Colour = Palette.IsDark(colour) ? Palette.Card : Palette.Ink
        });
    }

    /// <summary>What an employee's skill does; (x, y) is the middle.</summary>
    public static void Skill(SKCanvas canvas, float x, float y, float size, SkillKind kind)
    {
        var drawing = kind switch
        {
            SkillKind.Attack => "red O32 32 30; .card X32 32 23 9 4",
            SkillKind.Recovery => "green O32 32 30; .card M25 13h14v12h12v14h-12v12h-14v-12h-12v-14h12z",
            _ => "blue O32 32 30; .card M32 11L51 32H40V50H24V32H13z",
        };
        Drawing.Read(drawing).Draw(canvas, x - size / 2, y - size / 2, size / 64, 4.5f);
    }

    /// <summary>The red "!" (or a number) that sits on an upper right corner.</summary>
    public static void Badge(SKCanvas canvas, float x, float y, string text = "!", float radius = 18)
    {
        var half = MathF.Max(radius, Lettering.Width(text, TextStyle.Number with { Size = 24 }) / 2 + 9);
        Paper.Piece(canvas, new(x - half, y - radius, x + half, y + radius), radius, 1, Palette.Red, shade: 0);
        Lettering.Number(canvas, text, x, y, 24, Align.Centre, Palette.Card);
    }
}
