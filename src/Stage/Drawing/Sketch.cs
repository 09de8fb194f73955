/*
 * Flattens paths into points and turns them into coloured triangles whose rims fade to clear over
 * one pixel. Begin sets that softness and empties the buffers, so it comes before recording; Fill,
 * Stroke and Line then append, and Draw or DrawBehind hands the triangles to a draw list. Contours
 * loads one contour at a time into a shared list of points. Fill orients it, may grow it and cuts
 * it into ears, while strokes go through ribs, the offsets from the line. These lists are scratch
 * space, so one contour must be finished before the next is read.
 */
namespace Stage;

/// <summary>
/// Flat shapes, cut into triangles when a control changes and drawn again every frame as they are.
/// They stay sharp at any size of the window, and each can have any colour.
/// </summary>
public sealed class Sketch
{
    /// <summary>A place on an outline, and the way out of the shape there.</summary>
    readonly record struct Rib(Vector2 At, Vector2 Out);

    /// <summary>Corners that turn farther than this are rounded by a fan, others mitred.</summary>
    const float SharpTurn = 0.45f;

    /// <summary>
    /// Only the entries below the two counts are valid; the rest is room kept from earlier
    /// recordings.
    /// </summary>
    Vertex[] _vertices = new Vertex[256];
    int[] _indices = new int[512];
    int _vertexCount, _indexCount;
    readonly List<Vector2> _points = [];
    readonly List<Rib> _ribs = [];
    readonly List<int> _left = [];

    /// <summary>Half the width of the soft edge, in units: it covers one pixel.</summary>
    float _soft = 0.5f;

    /// <summary>Forgets everything and records for this many pixels a unit.</summary>
    public void Begin(float pixelsPerUnit)
    {
        // At 2 pixels a unit this is 0.25, so an edge fades over 0.5 units, which is one pixel.
        // The lower limit keeps a scale of zero from dividing by zero.
        _soft = 0.5f / MathF.Max(pixelsPerUnit, 0.01f);
        _vertexCount = _indexCount = 0;
    }

    /// <param name="grow">How far the colour reaches out of the outline, with rounded corners.</param>
    public void Fill(SKPath path, SKColor colour, float grow = 0)
    {
        // Each contour is filled by itself, so an inner one adds colour and cuts no hole. Open
        // ones are filled as if their last point led back to the first.
        foreach (bool _ in Contours(path))
        {
            // Must precede Grow and FillContour, which both take the left of the way as outside.
            Orient();
            if (grow > 0)
                Grow(grow);
            FillContour(colour);
        }
    }

    /// <summary>A line along the outline, half of it on either side, with round corners and ends.</summary>
    /// <param name="dash">Lengths of ink and gap in turn.</param>
    public void Stroke(SKPath path, SKColor colour, float width, params ReadOnlySpan<float> dash)
    {
        if (dash.Length > 0)
        {
            // Every dash becomes an open contour with two round ends, each reaching half the width
            // into the gap: a gap of 10 under a width of 4 shows as 6.
            using var pieces = Dashes(path, dash);
            Stroke(pieces, colour, width);
            return;
        }
        foreach (bool closed in Contours(path))
            StrokeContour(colour, width / 2, closed);
    }

    public void Line(Vector2 from, Vector2 to, SKColor colour, float width)
    {
        // The ends must differ, since the direction between them is normalised.
        _points.Clear();
        _points.Add(from);
        _points.Add(to);
        StrokeContour(colour, width / 2, closed: false);
    }

    static SKPath Dashes(SKPath path, ReadOnlySpan<float> dash)
    {
        using var pieces = new SKPathBuilder();
        using var measure = new SKPathMeasure(path);
        do
        {
            float at = 0;
            // Even turns are ink and odd ones gap, starting afresh on each contour. With an odd
            // count of lengths the roles swap every round. The minimum step lets the loop end even
            // if all lengths are zero.
            for (int i = 0; at < measure.Length; at += MathF.Max(dash[i % dash.Length], 0.1f), i++)
            {
                if (i % 2 == 1)
                    continue;
                using var piece = measure.GetSegment(at, MathF.Min(at + dash[i % dash.Length], measure.Length), true);
                if (piece != null)
                    pieces.AddPath(piece);
            }
        }
        while (measure.NextContour());
        return pieces.Detach();
    }

    public void Draw(DrawList list, ITexture white, in Matrix3x2 place, Rgba tint)
    {
        if (_indexCount > 0)
            list.Mesh(white, _vertices.AsSpan(0, _vertexCount), _indices.AsSpan(0, _indexCount), place, tint);
    }

    /// <summary>
    /// Draws only the part behind a line, which may move every frame at no cost of memory.
    /// </summary>
    /// <param name="edge">A point of the line.</param>
    /// <param name="way">Across it, towards what is cut off; of length 1.</param>
    public void DrawBehind(DrawList list, ITexture white, in Matrix3x2 place, Rgba tint, Vector2 edge, Vector2 way)
    {
        // Kept between calls, so its arrays are allocated only when they must grow.
        _part ??= new();
        _part._vertexCount = _part._indexCount = 0;
        // Cutting a convex shape by a line adds at most one corner: a triangle gives up to 4, and
        // the second cut up to 5.
        Span<Vertex> triangle = stackalloc Vertex[3], part = stackalloc Vertex[5], rim = stackalloc Vertex[5];
        for (int i = 0; i < _indexCount; i += 3)
        {
            for (int corner = 0; corner < 3; corner++)
                triangle[corner] = _vertices[_indices[i + corner]];
            // First the part at full strength, ending half a soft edge before the line. It is
            // copied here, so the buffer can be used again below.
            _part.Add(part[..Clip(triangle, part, edge - way * _soft, way)]);
            // A soft edge, like all others.
            var outer = part[..Clip(triangle, part, edge + way * _soft, way)];
            // Cutting again the other way round leaves only the strip in which the colour fades.
            var soft = rim[..Clip(outer, rim, edge - way * _soft, -way)];
            foreach (ref var vertex in soft)
                vertex.Color *= Math.Clamp(0.5f - Vector2.Dot(vertex.Position - edge, way) / (2 * _soft), 0, 1);
            _part.Add(soft);
        }
        _part.Draw(list, white, place, tint);
    }

    Sketch? _part;

    /// <summary>Leaves of a convex shape what lies behind the line, and answers how many corners that has.</summary>
    static int Clip(ReadOnlySpan<Vertex> shape, Span<Vertex> part, Vector2 edge, Vector2 way)
    {
        int count = 0;
        for (int i = 0; i < shape.Length; i++)
        {
            ref readonly var a = ref shape[i];
            ref readonly var b = ref shape[(i + 1) % shape.Length];
            float from = Vector2.Dot(a.Position - edge, way), to = Vector2.Dot(b.Position - edge, way);
            if (from <= 0)
                part[count++] = a;
            // Both ends on the same side: no crossing. Past this test one distance is positive and
            // the other is not, so the division below cannot be by zero.
            if (from <= 0 == to <= 0)
                continue;
            // Distances of -1 and 3 give 0.25: the crossing lies a quarter of the way from a to b.
            float share = from / (from - to);
            part[count++] = a with { Position = Vector2.Lerp(a.Position, b.Position, share), Color = Rgba.Mix(a.Color, b.Color, share) };
        }
        return count;
    }

    void Add(ReadOnlySpan<Vertex> shape)
    {
        // A fan from the first corner, which is right only for convex shapes. Fewer than three
        // corners give no triangle.
        int first = _vertexCount;
        foreach (ref readonly var vertex in shape)
            Vertex(vertex.Position, vertex.Color);
        for (int i = 2; i < shape.Length; i++)
            Triangle(first, first + i - 1, first + i);
    }

    /// <summary>Puts one contour after the other into the list of points, and says whether it is closed.</summary>
    IEnumerable<bool> Contours(SKPath path)
    {
        // Runs lazily: the points belong to the caller until it asks for the next contour, so it
        // may reverse or replace them meanwhile.
        using var steps = path.CreateRawIterator();
        var p = new SKPoint[4];
        _points.Clear();
        SKPathVerb verb;
        while ((verb = steps.Next(p)) != SKPathVerb.Done)
        {
            switch (verb)
            {
                case SKPathVerb.Move:
                    if (_points.Count > 1)
                        yield return IsLoop();
                    _points.Clear();
                    Add(p[0].X, p[0].Y);
                    break;
                case SKPathVerb.Line: Add(p[1].X, p[1].Y); break;
                case SKPathVerb.Quad: Curve(p[0], p[1], p[1], p[2], 1, cubic: false); break;
                case SKPathVerb.Conic: Curve(p[0], p[1], p[1], p[2], steps.ConicWeight(), cubic: false); break;
                case SKPathVerb.Cubic: Curve(p[0], p[1], p[2], p[3], 1, cubic: true); break;
                case SKPathVerb.Close:
                    // Called only to drop an end point that repeats the start; the contour counts
                    // as closed either way.
                    IsLoop();
                    if (_points.Count > 1)
                        yield return true;
                    _points.Clear();
                    break;
            }
        }
        if (_points.Count > 1)
            yield return IsLoop();
    }

    void Add(float x, float y)
    {
        var point = new Vector2(x, y);
        // Points within 0.01 of the last are dropped, because Left cannot normalise a step of no
        // length.
        if (_points.Count == 0 || Vector2.DistanceSquared(_points[^1], point) > 1e-4f)
            _points.Add(point);
    }

    bool IsLoop()
    {
        if (_points.Count < 3 || Vector2.DistanceSquared(_points[0], _points[^1]) > 1e-4f)
            return false;
        // The repeated start must go, or the step from last to first would have no length.
        _points.RemoveAt(_points.Count - 1);
        return true;
    }

    void Curve(SKPoint a, SKPoint b, SKPoint c, SKPoint d, float weight, bool cubic)
    {
        float length = SKPoint.Distance(a, b) + SKPoint.Distance(b, c) + SKPoint.Distance(c, d);
        // More steps for longer curves and finer scales: a length of 100 with a softness of 0.5
        // gives 8. The start is not added, being the end of the piece before.
        int steps = Math.Clamp((int)(MathF.Sqrt(length / _soft) * 0.6f), 3, 24);
        for (int i = 1; i <= steps; i++)
        {
            float t = i / (float)steps, u = 1 - t;
            // Quadratic curves leave c out. Dividing by the sum matters for conics, whose weights
            // need not add up to 1.
            var (k0, k1, k2, k3) = cubic ? (u * u * u, 3 * u * u * t, 3 * u * t * t, t * t * t) : (u * u, 2 * u * t * weight, 0, t * t);
            float sum = k0 + k1 + k2 + k3;
            Add((a.X * k0 + b.X * k1 + c.X * k2 + d.X * k3) / sum, (a.Y * k0 + b.Y * k1 + c.Y * k2 + d.Y * k3) / sum);
        }
    }

    /// <summary>Lets the points run clockwise, so that out is always on their left.</summary>
    void Orient()
    {
        // Twice the signed area. With y running down, (0,0), (1,0), (1,1), (0,1) gives 2, and
        // positive means clockwise.
        float area = 0;
        for (int i = 0; i < _points.Count; i++)
            area += Cross(_points[i], _points[(i + 1) % _points.Count]);
        if (area < 0)
            _points.Reverse();
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;

    static Vector2 Left(Vector2 from, Vector2 to)
    {
        var way = Vector2.Normalize(to - from);
        // Heading right, (1, 0), gives (0, -1), which is up on the screen.
        return new(way.Y, -way.X);
    }

    void FindRibs(bool closed, bool fans)
    {
        _ribs.Clear();
        int n = _points.Count;
        for (int i = 0; i < n; i++)
        {
            var at = _points[i];
            if (!closed && (i == 0 || i == n - 1))
            {
                _ribs.Add(new(at, i == 0 ? Left(at, _points[1]) : Left(_points[n - 2], at)));
                continue;
            }
            var a = Left(_points[(i + n - 1) % n], at);
            var b = Left(at, _points[(i + 1) % n]);
            // Positive where the line turns clockwise, which is an outward corner of an oriented
            // outline. Without fans, inward corners are mitred however sharp they are.
            float turn = MathF.Atan2(Cross(a, b), Vector2.Dot(a, b));
            if (MathF.Abs(turn) < SharpTurn || !fans && turn < 0)
            {
                // The sum is scaled to keep its distance from both edges: a right angle gives a
                // length of 1.41. The lower limit stops long spikes where the line nearly turns
                // back.
                _ribs.Add(new(at, (a + b) / MathF.Max(1 + Vector2.Dot(a, b), 0.4f))); // mitred
                continue;
            }
            Fan(at, a, turn);
        }
    }

    void Fan(Vector2 at, Vector2 from, float turn)
    {
        // Steps of at most 0.4 radians: a quarter turn takes 4 and leaves 5 ribs, all at the same
        // place.
        int steps = Math.Max(1, (int)MathF.Ceiling(MathF.Abs(turn) / 0.4f));
        for (int i = 0; i <= steps; i++)
            _ribs.Add(new(at, Vector2.Transform(from, Matrix3x2.CreateRotation(turn * i / steps))));
    }

    void Grow(float by)
    {
        FindRibs(closed: true, fans: false);
        // Safe to empty now, as the ribs hold their own copies of the places.
        _points.Clear();
        foreach (var (at, way) in _ribs)
            _points.Add(at + way * by);
    }

    void FillContour(Rgba colour)
    {
        int n = _points.Count;
        if (n < 3)
            return;
        int first = _vertexCount;
        for (int i = 0; i < n; i++)
        {
            var a = Left(_points[(i + n - 1) % n], _points[i]);
            var b = Left(_points[i], _points[(i + 1) % n]);
            var way = (a + b) / MathF.Max(1 + Vector2.Dot(a, b), 0.5f) * _soft;
            // Point i owns vertex first + 2i, inside and coloured, and the clear one after it.
            // CutEars relies on this order.
            Vertex(_points[i] - way, colour);
            Vertex(_points[i] + way, Rgba.Clear);
        }
        for (int i = 0; i < n; i++)
        {
            int here = first + 2 * i, next = first + 2 * ((i + 1) % n);
            Triangle(here, here + 1, next + 1);
            Triangle(here, next + 1, next);
        }
        CutEars(first);
    }

    /// <summary>Cuts one corner after the other off the polygon: slow for huge ones, right for all that do not cross themselves.</summary>
    void CutEars(int first)
    {
        _left.Clear();
        for (int i = 0; i < _points.Count; i++)
            _left.Add(i);
        // Counts misses since the last cut. When a whole round finds no ear, as can happen if the
        // outline crosses itself, the rest stays unfilled.
        int tries = 0;
        for (int i = 0; _left.Count > 2 && tries <= _left.Count;)
        {
            i %= _left.Count;
            int a = _left[(i + _left.Count - 1) % _left.Count], b = _left[i], c = _left[(i + 1) % _left.Count];
            if (!IsEar(_points[a], _points[b], _points[c]))
            {
                i++;
                tries++;
                continue;
            }
            Triangle(first + 2 * a, first + 2 * b, first + 2 * c);
            _left.RemoveAt(i);
            tries = 0;
            i++; // takes corners all around, for fewer thin slivers
        }
    }

    bool IsEar(Vector2 a, Vector2 b, Vector2 c)
    {
        // An inward corner is no ear. A straight one passes and is cut off as a flat triangle.
        if (Cross(b - a, c - b) < 0)
            return false;
        foreach (int i in _left)
        {
            var p = _points[i];
            // Compared by place, so another point lying exactly on a corner does not block the ear
            // either.
            if (p == a || p == b || p == c)
                continue;
            if (Cross(b - a, p - a) > 0 && Cross(c - b, p - b) > 0 && Cross(a - c, p - c) > 0)
                return false;
        }
        return true;
    }

    void StrokeContour(Rgba colour, float half, bool closed)
    {
        FindRibs(closed, fans: true);
        int first = _vertexCount, n = _ribs.Count;
        // For lines thinner than the soft edge both coloured rows meet in the middle: half of 0.2
        // puts the rows at 0.4, 0, 0 and -0.4.
        float soft = MathF.Min(_soft, half);
        foreach (var (at, way) in _ribs)
        {
            Vertex(at + way * (half + soft), Rgba.Clear);
            Vertex(at + way * (half - soft), colour);
            Vertex(at - way * (half - soft), colour);
            Vertex(at - way * (half + soft), Rgba.Clear);
        }
        for (int i = 0; i < (closed ? n : n - 1); i++)
        {
            // Each rib has four vertices across the line, so three bands join it to the next; a
            // closed line also joins last to first.
            int here = first + 4 * i, next = first + 4 * ((i + 1) % n);
            for (int row = 0; row < 3; row++)
            {
                Triangle(here + row, here + row + 1, next + row + 1);
                Triangle(here + row, next + row + 1, next + row);
            }
        }
        if (closed)
            return;
        // Copied before the first Cap, which empties the ribs.
        var (start, end) = (_ribs[0], _ribs[^1]);
        Cap(start.At, -start.Out, colour, half, soft);
        Cap(end.At, end.Out, colour, half, soft);
    }

    /// <summary>The round end of a line: half a disc, clockwise from one of its sides.</summary>
    void Cap(Vector2 at, Vector2 from, Rgba colour, float half, float soft)
    {
        _ribs.Clear();
        Fan(at, from, MathF.PI);
        int middle = _vertexCount;
        Vertex(at, colour);
        foreach (var (_, way) in _ribs)
        {
            Vertex(at + way * (half - soft), colour);
            Vertex(at + way * (half + soft), Rgba.Clear);
        }
        for (int i = 0; i < _ribs.Count - 1; i++)
        {
            // After the middle come pairs of coloured and clear vertices: one triangle fills the
            // disc, two make its rim.
            int here = middle + 1 + 2 * i;
            Triangle(middle, here, here + 2);
            Triangle(here, here + 1, here + 3);
            Triangle(here, here + 3, here + 2);
        }
    }

    void Vertex(Vector2 at, Rgba colour)
    {
        if (_vertexCount == _vertices.Length)
            Array.Resize(ref _vertices, _vertexCount * 2);
        // All vertices take the centre of the texture, so only their colours vary.
        _vertices[_vertexCount++] = new() { Position = at, Uv = new(0.5f), Color = colour };
    }

    void Triangle(int a, int b, int c)
    {
        if (_indexCount + 3 > _indices.Length)
            Array.Resize(ref _indices, _indices.Length * 2);
        _indices[_indexCount++] = a;
        _indices[_indexCount++] = b;
        _indices[_indexCount++] = c;
    }
}
