namespace Stage;

/// <summary>The languages whose letter forms differ; the numbers are those that saves hold.</summary>
public enum Language { Japanese = 1, English, Korean, TraditionalChinese, SimplifiedChinese }

public enum FontWeight { Bold, Black }

/// <summary>
/// The system's fonts, by language. Han characters look different in each region, so one face for all would be wrong.
/// What a face lacks is taken from the next that has it.
/// </summary>
public sealed class Fonts
{
    /// <summary>
    /// The finest faces for a language, the best first: a file and the face's number in it. {0} is the weight. Where none of them is
    /// installed, any other that has the letters does.
    /// </summary>
    static readonly Dictionary<Language, (string File, int Face)[]> Finest = new()
    {
        [Language.Japanese] = [("NotoSansCJK-{0}.ttc", 0), ("NotoSansCJKjp-{0}.otf", 0), ("YuGothB.ttc", 0), ("meiryob.ttc", 0),
            ("ヒラギノ角ゴシック W8.ttc", 0)],
        [Language.Korean] = [("NotoSansCJK-{0}.ttc", 1), ("NotoSansCJKkr-{0}.otf", 0), ("malgunbd.ttf", 0), ("AppleSDGothicNeo.ttc", 6)],
        [Language.SimplifiedChinese] = [("NotoSansCJK-{0}.ttc", 2), ("NotoSansCJKsc-{0}.otf", 0), ("msyhbd.ttc", 0), ("PingFang.ttc", 4),
            ("STHeiti Medium.ttc", 0)],
        [Language.TraditionalChinese] = [("NotoSansCJK-{0}.ttc", 3), ("NotoSansCJKtc-{0}.otf", 0), ("msjhbd.ttc", 0), ("PingFang.ttc", 0),
            ("STHeiti Medium.ttc", 0)],
        [Language.English] = [("NotoSansCJK-{0}.ttc", 0), ("NotoSans-{0}.ttf", 0), ("segoeuib.ttf", 0), ("HelveticaNeue.ttc", 0)],
    };

    /// <summary>Letters that only a face for the language has, and how large families mark the one that draws them its way.</summary>
    static readonly Dictionary<Language, (string Letters, string Mark)> Signs = new()
    {
        [Language.Japanese] = ("あ語込", "JP"), [Language.Korean] = ("한글", "KR"), [Language.SimplifiedChinese] = ("语们", "SC"),
        [Language.TraditionalChinese] = ("語們", "TC"), [Language.English] = ("Ag", ""),
    };

    /// <summary>Texts of every language use them, but many a face that has its letters lacks them.</summary>
    const string Symbols = "→−∞◆★";

    /// <summary>One face as it is drawn. Its file is read when the first letter asks for it.</summary>
    /// <param name="thicken">The weight itself is missing, so the lighter face is fattened.</param>
    public sealed class Face(string? path, int number, bool thicken)
    {
        readonly Lazy<SKFont> _probe = new(() => new(path is null ? SKTypeface.Default : SKTypeface.FromFile(path, number)));

        internal (string?, int, bool) Identity => (path, number, thicken);

        /// <summary>Null for the system's own.</summary>
        public string? File => path;

        public ushort GlyphOf(int rune) => _probe.Value.GetGlyph(rune);

        public SKFont At(float size) => new(_probe.Value.Typeface, size) { Subpixel = true, Hinting = SKFontHinting.None, Embolden = thicken };
    }

    readonly List<Face> _faces = [];
    readonly Dictionary<(Language, FontWeight), int> _byLanguage = [];

    public IReadOnlyList<Face> Faces => _faces;

    public static Fonts FromSystem() => From(FontFolders());

    public static Fonts From(IEnumerable<string> folders)
    {
        var files = folders.Where(Directory.Exists)
            .SelectMany(folder =>
                Directory.EnumerateFiles(folder, "*.?t?", new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true }))
            .GroupBy(Path.GetFileName, StringComparer.OrdinalIgnoreCase)
                .ToDictionary(same => same.Key!, same => same.First(), StringComparer.OrdinalIgnoreCase);
        var others = new Lazy<InstalledFaces>(() => new(files.Values));
        var fonts = new Fonts();
        foreach (var (language, places) in Finest)
            foreach (var weight in Enum.GetValues<FontWeight>())
            {
                var finest = from place in places
                             from tried in weight == FontWeight.Black ? new[] { FontWeight.Black, FontWeight.Bold } : [FontWeight.Bold]
                             let name = string.Format(place.File, tried)
                             where files.ContainsKey(name)
                             select new Face(files[name], place.Face, weight == FontWeight.Black && !name.Contains("Black"));
                if ((finest.FirstOrDefault() ?? others.Value.Find(Signs[language].Letters, Signs[language].Mark, weight)) is { } face)
                    fonts._byLanguage[(language, weight)] = fonts.Add(face);
            }
        if (fonts._faces.Count == 0)
            fonts.Add(new(null, 0, false));
        foreach (char symbol in Symbols)
            if (!fonts.Has(symbol) && others.Value.Find($"{symbol}", "", FontWeight.Bold) is { } face)
                fonts.Add(face);
        return fonts;
    }

    static IEnumerable<string> FontFolders() =>
    [
        "/usr/share/fonts", "/usr/local/share/fonts", "/System/Library/Fonts", "/Library/Fonts",
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".fonts"),
        // Verified, a missing folder would be that in which the game was started.
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "fonts"),
        Environment.GetFolderPath(Environment.SpecialFolder.Fonts),
    ];

    int Add(Face face)
    {
        int known = _faces.FindIndex(other => other.Identity == face.Identity);
        if (known >= 0)
            return known;
        _faces.Add(face);
        return _faces.Count - 1;
    }

    /// <summary>The face that belongs to a language, or the nearest there is.</summary>
    public int Of(Language language, FontWeight weight) => _byLanguage.TryGetValue((language, weight), out int face) ? face : 0;

    /// <summary>Whether any face has them. Without one the language's texts would be rows of boxes.</summary>
    public bool HasLettersOf(Language language) => _byLanguage.ContainsKey((language, FontWeight.Bold));

    /// <summary>Whether any face has a character.</summary>
    public bool Has(int rune) => _faces.Exists(face => face.GlyphOf(rune) != 0);

    /// <summary>
    /// A character in the preferred face if that has it, else in the first that has it. Full-width ones, which only Asian faces have, become narrow.
    /// </summary>
    public (int Face, ushort Glyph) Find(int rune, int preferred)
    {
        if (_faces[preferred].GlyphOf(rune) is not 0 and var own)
            return (preferred, own);
        for (int i = 0; i < _faces.Count; i++)
            if (_faces[i].GlyphOf(rune) is not 0 and var other)
                return (i, other);
        return rune is >= '！' and <= '～' ? Find(rune - '！' + '!', preferred) : (preferred, (ushort)0);
    }
}
