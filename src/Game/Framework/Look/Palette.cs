namespace Q8206.Util;

/// <summary>Every colour of the game, by name. "red-" is the shadow tone of red, "red+" a paler one; both marks may be repeated.</summary>
public static class Palette
{
    static readonly Dictionary<string, SKColor> Named = new(StringComparer.OrdinalIgnoreCase);
    static readonly Dictionary<string, SKColor> Shadows = new(StringComparer.OrdinalIgnoreCase);

    // The main colours, for panels and outlines.
    public static readonly SKColor Ink = Add("ink", "2F2B3A", "1F1C28");
    public static readonly SKColor Paper = Add("paper", "FFF6E2", "EBDDBF");
    public static readonly SKColor Card = Add("card", "FFFDF6", "EFE5CF");
    public static readonly SKColor Manila = Add("manila", "E9C77B");
    public static readonly SKColor Red = Add("red", "E4523B");
    public static readonly SKColor Green = Add("green", "2F8F83");
    public static readonly SKColor Blue = Add("blue", "3F6FB0");
    public static readonly SKColor Yellow = Add("yellow", "F6C244", "E2A02E");
    public static readonly SKColor Pink = Add("pink", "F0A0A8");
    public static readonly SKColor Plum = Add("plum", "7A5A8C");
    public static readonly SKColor Char = Add("char", "4A4656");

    // Further colours for panels and things.
    public static readonly SKColor White = Add("white", "FFFFFF");
    public static readonly SKColor PaperShade = Add("shade", "EBDDBF");
    public static readonly SKColor Sky = Add("sky", "A9D3E3");
    public static readonly SKColor Mint = Add("mint", "A5D6BC");
    public static readonly SKColor Leaf = Add("leaf", "7FB069");
    public static readonly SKColor Orange = Add("orange", "EF8E3C");
    public static readonly SKColor Wood = Add("wood", "C08B5C");
    public static readonly SKColor Bark = Add("bark", "8A5F45");
    public static readonly SKColor Steel = Add("steel", "B8C2CC");
    public static readonly SKColor Stone = Add("stone", "9A97A6");
    public static readonly SKColor Lilac = Add("lilac", "C9B6DC");
    public static readonly SKColor Brick = Add("brick", "C96F53");
    public static readonly SKColor Night = Add("night", "3B4270");

    static Palette()
    {
        // Only drawings use these, for skin, hair, clothes and materials. The third word, if any, is a shadow tone chosen by hand.
        const string others = """
            peach F8CFAC | rose F5BFA6 | honey DEA66E | cocoa 9A6244 | deep 6F4535 | bone F3E8CF DDCDB0 | brown 6E4630 | rust B9552F | sand DDB974
            grey A9A5AE | chalk F4F0EA DCD3D0 | navy 34406B | indigo 2C3F86 | azure 86BFDC | ice CFE6EE AECFDC | glass BFE3EA
            olive 8A8F4E | lime A9C957 | moss 7FAE72 | brass C9973F | gold F2B632 D8932A
            cream FBE7B8 EBCB8C | carton D3A468 | iron 8FA3B5 | silver CFD6DC ADB7C1 | slate 66707F
            tomato D9573F | coral EF7F63 | blood B8372B | glue EAF1E4 CBDCCB | black 231F2B
            """;
        foreach (var words in others.Split('|', '\n').Select(entry => entry.Split(' ', StringSplitOptions.RemoveEmptyEntries)))
            Add(words[0], words[1], words.ElementAtOrDefault(2));
    }

    static SKColor Add(string name, string colour, string? shadow = null)
    {
        if (shadow != null)
            Shadows[name] = SKColor.Parse(shadow);
        return Named[name] = SKColor.Parse(colour);
    }

    /// <summary>
    /// A colour by name or #hex. Dyes: names that mean another colour in this drawing, such as "hair" of a person or "ground" of a world.
    /// </summary>
    public static SKColor Get(string name, IReadOnlyDictionary<string, string>? dyes = null)
    {
        var steps = 0;
        while (true)
        {
            for (; name[^1] is '-' or '+'; name = name[..^1])
                steps += name[^1] == '-' ? -1 : 1;
            if (dyes == null || !dyes.TryGetValue(name, out var real) || real == name)
                break;
            name = real;
        }
        var colour = name[0] == '#' ? SKColor.Parse(name) : Named.TryGetValue(name, out var known) ? known
            : throw new ArgumentException($"There is no colour \"{name}\".");
        if (steps < 0 && Shadows.TryGetValue(name, out var shadow))
        {
            colour = shadow;
            steps++;
        }
        for (; steps < 0; steps++)
            colour = Shade(colour);
        for (; steps > 0; steps--)
            colour = Tint(colour, .4f);
        return colour;
    }

    public static SKColor Mix(SKColor a, SKColor b, float t) => new(
        (byte)(a.Red + (b.Red - a.Red) * t),
        (byte)(a.Green + (b.Green - a.Green) * t),
        (byte)(a.Blue + (b.Blue - a.Blue) * t),
        (byte)(a.Alpha + (b.Alpha - a.Alpha) * t));

    /// <summary>Towards ink: the flat shadow tone.</summary>
    public static SKColor Shade(SKColor c, float t = .2f) => Mix(c, Ink.WithAlpha(c.Alpha), t);

    /// <summary>Towards card: a paler paper.</summary>
    public static SKColor Tint(SKColor c, float t = .45f) => Mix(c, Card.WithAlpha(c.Alpha), t);

    /// <summary>Dark enough to be written on in white.</summary>
    public static bool IsDark(SKColor c) => c.Red * .3f + c.Green * .59f + c.Blue * .11f < 150;
}
