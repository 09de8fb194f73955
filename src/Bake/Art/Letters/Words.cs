namespace Bake.Art;

public enum Lang { Ja, Ko, ZhHans, ZhHant, En }

/// <summary>The language that is being drawn in.</summary>
public static class Words
{
    [ThreadStatic]
    static Lang language;
    public static Lang Language { get => language; set => language = value; }

    /// <summary>Its code in the texts.</summary>
    public static string Code => Language switch { Lang.Ja => "ja", Lang.Ko => "ko", Lang.ZhHans => "cn", Lang.ZhHant => "tw", _ => "en" };

    /// <summary>Draws something in another language.</summary>
    public static void In(Lang other, Action draw)
    {
        var before = Language;
        Language = other;
        draw();
        Language = before;
    }
}
