using System.Numerics;

namespace Stage;

/// <summary>
/// A shape that notices when it touches others: a fist, a foot, a place on the floor. It has no body and stops nothing.
/// Touches begin, last and end on the fixed step. Switched off and on again, it notices everything anew.
/// </summary>
public class Area : Node
{
    Vector2[] _outline = [Vector2.Zero];
    Vector2[] _placed = [Vector2.Zero];
    int _points = 1;
    float _radius;

    internal readonly List<Contact> Touching = [], Before = [];

    /// <summary>How often it was switched on. After a switch it counts as another one, for whom it touches, too.</summary>
    internal int Showings { get; private set; }

    /// <summary>0 to 31: what kind of thing it is.</summary>
    public int Layer { get; set; }

    /// <summary>The layers that it notices, one bit each.</summary>
    public uint Notices { get; set; } = uint.MaxValue;

    public Action<Area>? TouchBegan { get; set; }

    /// <summary>Every further fixed step of a touch.</summary>
    public Action<Area>? Touches { get; set; }

    /// <summary>Also when the other was switched off or destroyed; not when this one was.</summary>
    public Action<Area>? TouchEnded { get; set; }

    public static Area Circle(float radius) => new Area().SetOutline([default], radius);
    public static Area Box(Vector2 size) => new Area().SetOutline([-size / 2, new(size.X / 2, -size.Y / 2), size / 2, new(-size.X / 2, size.Y / 2)]);

    /// <summary>A box with round ends, along its longer side.</summary>
    public static Area Capsule(Vector2 size)
    {
        float radius = Math.Min(size.X, size.Y) / 2;
        var end = size / 2 - new Vector2(radius);
        return new Area().SetOutline([-end, end], radius);
    }

    /// <summary>
    /// Takes any outline that does not cross itself, in the node's coordinates, grown by a radius all around.
    /// One point is a circle, two are a capsule. May change every frame.
    /// </summary>
    public Area SetOutline(ReadOnlySpan<Vector2> points, float radius = 0)
    {
        if (points.Length > _outline.Length)
            (_outline, _placed) = (new Vector2[points.Length], new Vector2[points.Length]);
        points.CopyTo(_outline);
        (_points, _radius) = (points.Length, radius);
        return this;
    }

    /// <summary>Takes the outline of what a picture shows in a world, its middle lying on the node.</summary>
    /// <param name="unit">Units of the node's space for one of the picture.</param>
    public Area SetOutline(Picture picture, float unit)
    {
        Span<Vector2> points = stackalloc Vector2[picture.Outline.Length];
        for (int i = 0; i < points.Length; i++)
            points[i] = picture.Outline[i] * unit;
        return SetOutline(points);
    }

    internal ReadOnlySpan<Vector2> Placed => _placed.AsSpan(0, _points);
    internal float Radius { get; private set; }
    internal Vector2 Min { get; private set; }
    internal Vector2 Max { get; private set; }

    /// <summary>Works out where the outline is now.</summary>
    internal void Place()
    {
        ref readonly var matrix = ref Matrix;
        Radius = _radius * MathF.Sqrt(MathF.Abs(matrix.GetDeterminant()));
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        for (int i = 0; i < _points; i++)
        {
            var at = _placed[i] = Vector2.Transform(_outline[i], matrix);
            (min, max) = (Vector2.Min(min, at), Vector2.Max(max, at));
        }
        (Min, Max) = (min - new Vector2(Radius), max + new Vector2(Radius));
    }

    /// <summary>Whether the two lie on each other now, wherever they were at the last step.</summary>
    public bool Overlaps(Area other)
    {
        Place();
        other.Place();
        return Outlines.Overlap(this, other);
    }

    /// <summary>Fills a list with the areas of some layers that lie on this one, those shown longest first.</summary>
    public void FindOverlaps(uint layers, List<Area> found) => Engine.Current.Areas.Find(this, layers, found);

    protected override void OnEnable()
    {
        Showings++;
        Engine.Current.Areas.Add(this);
    }

    protected override void OnDisable() => Engine.Current.Areas.Remove(this);
}

/// <param name="Showing">Which of its <see cref="Area.Showings"/>.</param>
readonly record struct Contact(Area Area, int Showing)
{
    public static Contact With(Area area) => new(area, area.Showings);

    /// <summary>Not switched off since.</summary>
    public bool Lasts => Area.IsShown && Area.Showings == Showing;
}

/// <summary>Finds who touches whom.</summary>
sealed class Areas
{
    enum Change { Began, Lasts, Ended }

    readonly List<Area> _all = [];
    readonly List<(Contact Who, Area Other, Change Change)> _news = [];

    public void Add(Area area) => _all.Add(area);

    public void Remove(Area area)
    {
        _all.Remove(area);
        area.Touching.Clear();
        area.Before.Clear();
    }

    public void Find(Area area, uint layers, List<Area> found)
    {
        found.Clear();
        area.Place();
        foreach (var other in _all)
        {
            if (other == area || other.Space != area.Space || (layers >> other.Layer & 1) == 0)
                continue;
            other.Place();
            if (Outlines.Overlap(area, other))
                found.Add(other);
        }
    }

    public void Step()
    {
        if (_all.Count == 0)
            return;
        foreach (var area in _all)
        {
            area.Place();
            area.Before.Clear();
            area.Before.AddRange(area.Touching);
            area.Touching.Clear();
        }
        for (int i = 0; i < _all.Count; i++)
            for (int j = i + 1; j < _all.Count; j++)
            {
                Area a = _all[i], b = _all[j];
                bool forA = (a.Notices >> b.Layer & 1) != 0, forB = (b.Notices >> a.Layer & 1) != 0;
                if (!forA && !forB || a.Space != b.Space || !Outlines.Overlap(a, b))
                    continue;
                if (forA)
                    a.Touching.Add(Contact.With(b));
                if (forB)
                    b.Touching.Add(Contact.With(a));
            }
        Tell();
    }

    /// <summary>
    /// Who hears something may switch areas off, move or destroy them. All others still hear of every touch of the step,
    /// also of touches by those who are gone by now.
    /// </summary>
    void Tell()
    {
        foreach (var area in _all)
        {
            var who = Contact.With(area);
            foreach (var touch in area.Before)
                if (!area.Touching.Contains(touch))
                    _news.Add((who, touch.Area, Change.Ended));
            foreach (var touch in area.Touching)
                _news.Add((who, touch.Area, area.Before.Contains(touch) ? Change.Lasts : Change.Began));
        }
        foreach (var (who, other, change) in _news)
            if (who.Lasts)
                try
                {
                    (change switch
                    {
                        Change.Began => who.Area.TouchBegan,
                        Change.Lasts => who.Area.Touches,
                        _ => who.Area.TouchEnded,
                    })?.Invoke(other);
                }
                catch (Exception error)
                {
                    Fault.Report(error);
                }
        _news.Clear();
    }
}

static class Outlines
{
    /// <summary>Two outlines overlap where an edge comes near enough to one of the other, or one lies inside the other.</summary>
    public static bool Overlap(Area a, Area b)
    {
        if (a.Max.X < b.Min.X || b.Max.X < a.Min.X || a.Max.Y < b.Min.Y || b.Max.Y < a.Min.Y)
            return false;
        ReadOnlySpan<Vector2> p = a.Placed, q = b.Placed;
        float reach = a.Radius + b.Radius;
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
