namespace Stage;

/// <summary>An outline in some place that can lie on others: a fist, a foot, what a skill strikes.</summary>
public sealed class Shape
{
    Vector2[] _outline = [Vector2.Zero];
    Vector2[] _placed = [Vector2.Zero];
    int _points = 1;
    float _ownRadius, _radius;

    /// <summary>The corners of the upright box around it, where it was placed last.</summary>
    public Vector2 Min { get; private set; }
    public Vector2 Max { get; private set; }

    public Vector2 Middle => (Min + Max) / 2;

    public static Shape Box(Vector2 min, Vector2 max) => new Shape().SetOutline([min, new(max.X, min.Y), max, new(min.X, max.Y)]);

    /// <summary>
    /// Takes any outline that does not cross itself, grown by a radius all around. One point is a circle, two are a capsule.
    /// May change every frame.
    /// </summary>
    public Shape SetOutline(ReadOnlySpan<Vector2> points, float radius = 0)
    {
        if (points.Length > _outline.Length)
            (_outline, _placed) = (new Vector2[points.Length], new Vector2[points.Length]);
        points.CopyTo(_outline);
        (_points, _ownRadius) = (points.Length, radius);
        return this;
    }

    /// <summary>Puts it where a matrix takes its outline.</summary>
    public void Place(in Matrix3x2 matrix)
    {
        _radius = _ownRadius * MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (int i = 0; i < _points; i++)
        {
            var at = _placed[i] = Vector2.Transform(_outline[i], matrix);
            (min, max) = (Vector2.Min(min, at), Vector2.Max(max, at));
        }
        (Min, Max) = (min - new Vector2(_radius), max + new Vector2(_radius));
    }

    /// <summary>Two outlines overlap where an edge comes near enough to one of the other, or one lies inside the other.</summary>
    public bool Overlaps(Shape other)
    {
        if (Max.X < other.Min.X || other.Max.X < Min.X || Max.Y < other.Min.Y || other.Max.Y < Min.Y)
            return false;
        ReadOnlySpan<Vector2> p = _placed.AsSpan(0, _points), q = other._placed.AsSpan(0, other._points);
        float reach = _radius + other._radius;
        for (int i = 0; i < p.Length; i++)
            for (int j = 0; j < q.Length; j++)
                if (DistanceSquared(p[i], p[(i + 1) % p.Length], q[j], q[(j + 1) % q.Length]) <= reach * reach)
                    return true;
        return Holds(p, q[0]) || Holds(q, p[0]);
    }

    static bool Holds(ReadOnlySpan<Vector2> outline, Vector2 point)
    {
        bool inside = false;
        for (int i = 0, j = outline.Length - 1; i < outline.Length; j = i++)
        {
            Vector2 a = outline[i], b = outline[j];
            if (a.Y > point.Y != b.Y > point.Y && point.X < (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y) + a.X)
                inside = !inside;
        }
        return inside;
    }

    static float DistanceSquared(Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        if (Cross(b - a, c - a) * Cross(b - a, d - a) < 0 && Cross(d - c, a - c) * Cross(d - c, b - c) < 0)
            return 0;
        return Math.Min(Math.Min(ToEdge(a, c, d), ToEdge(b, c, d)), Math.Min(ToEdge(c, a, b), ToEdge(d, a, b)));
    }

    static float ToEdge(Vector2 point, Vector2 a, Vector2 b)
    {
        var edge = b - a;
        float length = edge.LengthSquared();
        float t = length == 0 ? 0 : Math.Clamp(Vector2.Dot(point - a, edge) / length, 0, 1);
        return Vector2.DistanceSquared(point, a + edge * t);
    }

    static float Cross(Vector2 a, Vector2 b) => a.X * b.Y - a.Y * b.X;
}
