namespace Stage;

/// <summary>
/// All faces that are installed, for a computer without the fonts that the game knows. Looking through them takes some tenths of a second.
/// </summary>
sealed class InstalledFaces(IEnumerable<string> files)
{
    /// <summary>Families whose fine strokes would vanish on signs and buttons.</summary>
    static readonly string[] Fine = ["Serif", "Mincho", "Ming", "Song", "Batang", "Myeongjo", "Mono"];

    readonly (string File, int Number, SKTypeface Face)[] _upright =
        [.. files.Order(StringComparer.Ordinal).SelectMany(Read).Where(found => found.Face.FontSlant == SKFontStyleSlant.Upright)];

    static IEnumerable<(string File, int Number, SKTypeface Face)> Read(string file)
    {
        for (int number = 0; SKTypeface.FromFile(file, number) is { } face; number++)
            yield return (file, number, face);
    }

    /// <summary>The one that suits best among those that have all letters.</summary>
    /// <param name="mark">With which a family's name ends where it has a face for each region.</param>
    public Fonts.Face? Find(string letters, string mark, FontWeight weight)
    {
        int wanted = weight == FontWeight.Black ? 900 : 700;
        return (from found in _upright
                where Has(found.Face, letters)
                orderby Fine.Any(found.Face.FamilyName.Contains), !found.Face.FamilyName.EndsWith(mark), Math.Abs(found.Face.FontWeight - wanted)
                select new Fonts.Face(found.File, found.Number, thicken: found.Face.FontWeight < wanted - 100)).FirstOrDefault();
    }

    static bool Has(SKTypeface face, string letters)
    {
        using var font = new SKFont(face);
        return font.ContainsGlyphs(letters);
    }
}
