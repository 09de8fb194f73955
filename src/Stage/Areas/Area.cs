using System.Numerics;

namespace Stage;

/// <summary>
/// A shape that notices when it touches others: a fist, a foot, a place on the floor. It has no body and stops nothing.
/// Touches begin, last and end on the fixed step. Switched off and on again, it notices everything anew.
/// </summary>
public class Area : Node
{
    internal readonly Shape Shape = new();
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
        Shape.SetOutline(points, radius);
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

    /// <summary>Works out where the outline is now.</summary>
    internal void Place() => Shape.Place(Matrix);

    /// <summary>Whether the two lie on each other now, wherever they were at the last step.</summary>
    public bool Overlaps(Area other)
    {
        Place();
        other.Place();
        return Shape.Overlaps(other.Shape);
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
            if (area.Shape.Overlaps(other.Shape))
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
                if (!forA && !forB || a.Space != b.Space || !a.Shape.Overlaps(b.Shape))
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
