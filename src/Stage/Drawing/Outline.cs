using System.Globalization;
using System.Text.RegularExpressions;

namespace Stage;

/// <summary>
/// Outlines written as text: SVG path data, and these shapes with absolute numbers between or instead of it.
///   O x y r [ry]        disc                        B x y w h [r]     box with rounded corners
///   R x y x y …         soft curve through points   P r x y x y …     polygon with corners rounded by r
///   X x y R r n [turn]  star with n points          G x y R r n       cog with n teeth
/// </summary>
public static partial class Outline
{
    [GeneratedRegex("([OBRPXG])([^A-Za-z]*)")]
    private static partial Regex Shapes { get; }

    [GeneratedRegex(@"-?(\d+\.?\d*|\.\d+)")]
    private static partial Regex Number { get; }

    public static SKPath Read(string text) => Read(text, line: false, half: false);

    /// <param name="line">The outline will be drawn as a line, so soft curves stay open.</param>
    /// <param name="half">The points of R and P are the right half; their mirror image completes them.</param>
    public static SKPath Read(string text, bool line, bool half)
    {
        using var path = new SKPathBuilder();
        var from = 0;
        foreach (Match shape in Shapes.Matches(text))
        {
            AddSvg(path, text[from..shape.Index]);
            var n = Number.Matches(shape.Groups[2].Value).Select(m => float.Parse(m.Value, CultureInfo.InvariantCulture)).ToArray();
            Add(path, shape.Value[0], n, line, half);
            from = shape.Index + shape.Length;
        }
        AddSvg(path, text[from..]);
        return path.Detach();
    }

    static void AddSvg(SKPathBuilder path, string data)
    {
        if (string.IsNullOrWhiteSpace(data))
            return;
        using var svg = SKPath.ParseSvgPathData(data) ?? throw new FormatException($"No outline: \"{data}\"");
        path.AddPath(svg);
    }

    static void Add(SKPathBuilder path, char kind, float[] n, bool line, bool half)
    {
        switch (kind)
        {
            case 'O':
                var (rx, ry) = (n[2], n.Length > 3 ? n[3] : n[2]);
                path.AddOval(new(n[0] - rx, n[1] - ry, n[0] + rx, n[1] + ry));
                break;
            case 'B':
                var r = n.Length > 4 ? n[4] : 0;
                path.AddRoundRect(new SKRect(n[0], n[1], n[0] + n[2], n[1] + n[3]), r, r);
                break;
            case 'R':
                Curve(path, Points(n, half), !line);
                break;
            case 'P':
                Polygon(path, Points(n[1..], half), n[0]);
                break;
            case 'X':
                Round(path, n, [(0, n[2]), (.5f, n[3])], n.Length > 5 ? n[5] : 0);
                break;
            case 'G':
                Round(path, n, [(-.3f, n[3]), (-.2f, n[2]), (.2f, n[2]), (.3f, n[3])], 0);
                break;
        }
    }

    static SKPoint[] Points(float[] n, bool half)
    {
        if (n.Length % 2 != 0)
            throw new FormatException("a number is missing");
        var points = n.Chunk(2).Select(q => new SKPoint(q[0], q[1])).ToArray();
        return half ? [.. points, .. points.Reverse().Where(q => MathF.Abs(q.X) > .01f).Select(q => new SKPoint(-q.X, q.Y))] : points;
    }

    /// <summary>A curve through all points (Catmull-Rom).</summary>
    public static void Curve(SKPathBuilder path, SKPoint[] q, bool closed)
    {
        var n = q.Length;
        SKPoint At(int i) => closed ? q[(i + n) % n] : q[Math.Clamp(i, 0, n - 1)];
        path.MoveTo(q[0]);
        for (var i = 0; i < (closed ? n : n - 1); i++)
        {
            var (a, b, c, d) = (At(i - 1), At(i), At(i + 1), At(i + 2));
            path.CubicTo(b.X + (c.X - a.X) / 6, b.Y + (c.Y - a.Y) / 6, c.X - (d.X - b.X) / 6, c.Y - (d.Y - b.Y) / 6, c.X, c.Y);
        }
        if (closed)
            path.Close();
    }

    static void Polygon(SKPathBuilder path, SKPoint[] q, float radius)
    {
        var n = q.Length;
        var begun = false;
        for (var i = 0; i < n; i++)
        {
            var (a, b, c) = (q[(i + n - 1) % n], q[i], q[(i + 1) % n]);
            var (before, after) = (SKPoint.Distance(a, b), SKPoint.Distance(b, c));
            if (before < .01f || after < .01f)
                continue;
            var r = MathF.Min(radius, MathF.Min(before, after) * .45f);
            var from = new SKPoint(b.X + (a.X - b.X) * r / before, b.Y + (a.Y - b.Y) * r / before);
            if (begun)
                path.LineTo(from);
            else
                path.MoveTo(from);
            path.QuadTo(b, new SKPoint(b.X + (c.X - b.X) * r / after, b.Y + (c.Y - b.Y) * r / after));
            begun = true;
        }
        path.Close();
    }

    /// <summary>Corners repeated all round: how far between this tooth and the next, and how far from the middle.</summary>
    static void Round(SKPathBuilder path, float[] n, (float Part, float Radius)[] corners, float turn)
    {
        var teeth = (int)n[4];
        for (var i = 0; i < teeth * corners.Length; i++)
        {
            var (part, radius) = corners[i % corners.Length];
            var angle = MathF.Tau * (i / corners.Length + part) / teeth + (turn - 90) * MathF.PI / 180;
            var corner = new SKPoint(n[0] + radius * MathF.Cos(angle), n[1] + radius * MathF.Sin(angle));
            if (i == 0)
                path.MoveTo(corner);
            else
                path.LineTo(corner);
        }
        path.Close();
    }
}
