using System.Text.RegularExpressions;

namespace Bake.Art;

/// <summary>Paper has a contour and a shadow; Print lies on it; Inlay is print that ends at the edge of the last paper.</summary>
public enum Touch { Paper, Print, Inlay }

/// <summary>
/// One shape of a drawing, and the notation of all drawings. A line, or what stands between two ";", is a shape; the first lies at the back:
///   [. | &gt;]colour [both] [half] [holes] [width] outline      "red O0 0 9"   ".ink both 3 M4 0h8"   "&gt;card half R0 2 20 -1 34 -16"
/// No mark is paper, "." print, "&gt;" inlay. With a width the outline is drawn as a line. The outline's letters stand in <see cref="Outline"/>.
/// "both" adds a mirrored copy (x = 0 is the mirror), "half" completes the right half of a shape, "holes" cuts inner outlines out.
/// Two more kinds of line:
///   [.]colour "letters" size x y [width]     printed letters; x is their middle, y the line they stand on. Too wide ones get smaller
///   @name x y [size [turn]]            another drawing, from stationery.txt
/// </summary>
public sealed partial record Shape(string Colour, Touch Touch, SKPath Path)
{
    /// <summary>Letters, which nobody could read in a mirror.</summary>
    public bool IsWritten { get; private init; }

    static readonly Dictionary<string, string> Stationery = ArtData.ReadTable("art/stationery.txt");
    static readonly Dictionary<(string, Language), Shape[]> Known = [];

    [GeneratedRegex("""^(?<touch>[.>]?)(?<colour>[#\w]+[-+]*)(?<word> both| half| holes)*( (?<width>[\d.]+))? (?<outline>[A-Za-z"].*)$""")]
    private static partial Regex Line { get; }

    /// <summary>Reads a drawing; what was read once is kept.</summary>
    public static Shape[] Read(string text)
    {
        lock (Known)
        {
            if (!Known.TryGetValue((text, Words.Language), out var shapes))
                Known[(text, Words.Language)] = shapes = [.. text.Split('\n', ';').Select(l => l.Trim()).Where(l => l != "")
                    .SelectMany(line => ArtData.Quote<Shape[]>("shape", line, line[0] == '@' ? Placed : Drawn))];
            return shapes;
        }
    }

    static Shape[] Drawn(string line)
    {
        var m = Line.Match(line);
        var words = m.Groups["word"].Captures.Select(c => c.Value.Trim()).ToArray();
        var width = m.Groups["width"].Success ? float.Parse(m.Groups["width"].Value) : 0;
        var outline = m.Groups["outline"].Value;
        var path = outline[0] == '"' ? Letters(outline) : Outline.Read(outline, width > 0, words.Contains("half"));
        if (words.Contains("holes"))
            path.FillType = SKPathFillType.EvenOdd;
        if (width > 0)
        {
            using var pen = new SKPaint
            {
                Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = SKStrokeCap.Round,
                StrokeJoin = SKStrokeJoin.Round
            };
            path = pen.GetFillPath(path, 4f);
        }
        var shape = new Shape(m.Groups["colour"].Value,
            m.Groups["touch"].Value switch { "." => Touch.Print, ">" => Touch.Inlay, _ => Touch.Paper }, path)
        {
            IsWritten = outline[0] == '"',
        };
        return words.Contains("both") ? [shape, shape.Moved(SKMatrix.CreateScale(-1, 1))] : [shape];
    }

    static Shape[] Placed(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var n = words.Skip(1).Select(float.Parse).ToArray();
        var place = SKMatrix.CreateTranslation(n[0], n[1]);
        if (n.Length > 3)
            place = place.PreConcat(SKMatrix.CreateRotationDegrees(n[3]));
        if (n.Length > 2)
            place = place.PreConcat(SKMatrix.CreateScale(n[2], MathF.Abs(n[2])));
        return [.. Read(Stationery[words[0][1..]]).Select(s => s.Moved(place))];
    }

    static SKPath Letters(string text)
    {
        var end = text.LastIndexOf('"');
        var n = text[(end + 1)..].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(float.Parse).ToArray();
        using var font = Lettering.Font(Words.Language, FontWeight.Black, n[0]);
        var letters = text[1..end];
        if (n.Length > 3 && font.MeasureText(letters) is var width && width > n[3])
            font.Size *= n[3] / width;
        // Smaller ones stand in the middle of the same line.
        var foot = n[2] - (n[0] - font.Size) * .37f;
        return font.GetTextPath(letters, new SKPoint(n[1] - font.MeasureText(letters) / 2, foot));
    }

    public Shape Moved(SKMatrix by)
    {
        var path = new SKPath(Path);
        path.Transform(by);
        return this with { Path = path };
    }
}
