namespace Q8206.OfficeTop;

/// <summary>The office as it is now, on a cutting mat. People are added to it as children, and sorted among the furniture.</summary>
public sealed class OfficeObjectManager : Stage.World
{
    const int Floors = -20, Planned = Floors - 1, Mat = Planned - 1;

    readonly Dictionary<int, FloorMap> _floorMaps = [];

    public OfficeObjectManager(OfficeMap map)
    {
        (Map, Places) = (map, new(map));
        Add(new Drawn(DrawMat) { Size = new(120, 90), Pivot = new(.5f), SortOrder = Mat });
        Lay(DrawPencil, new(124, 32), new(3.45f, 3.55f), turn: 24);
        Lay(DrawEraser, new(66, 42), new(3.95f, 3.15f), turn: -4);
        foreach (var (i, floor) in map.Floors.Index())
            _floorMaps[floor.Id] = Add(new FloorMap(floor, Floors + 2 * i, map.Boundaries.Any(strip => strip.NextId == floor.Id)));
        Add(new RoomImage($"office/soup-shop-{Define.Path(DataStore.User.GetLocalize())}")
        {
            Position = map.Floors[0].Place, SortOrder = Floors + 1,
        });
    }

    public OfficeMap Map { get; }

    /// <summary>The things in the rooms that people use.</summary>
    public OfficePlaces Places { get; }

    /// <summary>The box around the middles of all cells where people can walk. The camera stays inside it.</summary>
    public (Vector2 Min, Vector2 Max) RangeMinMax { get; private set; }

    /// <summary>Furnishes all rooms as they are now, with the passages between them.</summary>
    public void UpdateOpenFloor(Rooms rooms)
    {
        foreach (var (id, floor) in _floorMaps)
        {
            floor.Show(rooms[id].State, rooms[id].Pattern);
            foreach (var thing in Places.In(id, rooms[id].Pattern))
                thing.Picture = floor.Things.ElementAtOrDefault(thing.Thing);
        }
        RangeMinMax = RouteGrid.RangeOf(Map.Floors.Where(floor => rooms[floor.Id].State is not FloorState.None)
            .Select(floor => floor[rooms[floor.Id].Pattern].Route));
    }

    /// <summary>Lays one of the things on the mat with which the plan was drawn.</summary>
    void Lay(Action<Sketch, SKRect> look, Vector2 size, Vector2 place, float turn) => Add(new Drawn(look)
    {
        Size = size, Pivot = new(.5f), Position = place, Rotation = turn, Scale = new(1 / OfficeMap.PictureScale), SortOrder = Planned,
    });

    static void DrawPencil(Sketch sketch, SKRect box)
    {
        sketch.Piece("M2 16L30 3H118a4 4 0 0 1 4 4V25a4 4 0 0 1 -4 4H30z", Palette.Yellow, drop: 8);
        sketch.Fill("M6 16L30 5V27z", Palette.Card);
        sketch.Fill("M3 16L13 11.5V20.5z", Palette.Ink);
        sketch.Fill("B104 5 16 22 3", Palette.Pink);
        sketch.Line(102, 5, 102, 27, Palette.Ink, 4);
    }

    static void DrawEraser(Sketch sketch, SKRect box)
    {
        sketch.Piece("B2 2 62 38 7", Palette.Card, drop: 8);
        sketch.Fill("B24 4 38 34 4", Palette.Blue);
        sketch.Line(24, 4, 24, 38, Palette.Ink, 4);
    }

    static void DrawMat(Sketch sketch, SKRect box)
    {
        const float grid = 0.7f, line = 0.03f;
        var mat = Palette.Mix(Palette.Green, Palette.Mint, .62f);
        sketch.Box(box, 0, mat);
        for (float x = 0; x < box.Right; x += grid)
            sketch.Line(x, 0, x, box.Bottom, Palette.Tint(mat, .16f), line);
        for (float y = 0; y < box.Bottom; y += grid)
            sketch.Line(0, y, box.Right, y, Palette.Tint(mat, .16f), line);
    }
}

/// <summary>A picture of a room or a part of it. They are all drawn around the room's back corner, in the same box.</summary>
public sealed class RoomImage : Image
{
    public RoomImage(string address) : base(address)
    {
        Size = new Vector2(520, 390) / OfficeMap.PictureScale;
        Pivot = new(260 / 520f, 120 / 390f);
    }
}

/// <summary>
/// A room in the office, with the strip that leads there. It is a dashed line until it can be opened, then grey until it has been opened, and then
/// furnished by its level.
/// </summary>
public sealed class FloorMap : Node
{
    readonly FloorPlan _plan;
    readonly int _order;
    readonly bool _hasStrip;
    readonly List<RoomImage> _things = [];
    (FloorState State, OfficePattern Pattern)? _shown;

    /// <param name="order">The sort order of the floor. All things on it are sorted with the people.</param>
    public FloorMap(FloorPlan plan, int order, bool hasStrip)
    {
        (_plan, _order, _hasStrip) = (plan, order, hasStrip);
        Position = plan.Place;
    }

    /// <summary>The walls and whatever stands there, numbered as in the plan.</summary>
    public IReadOnlyList<Image> Things => _things;

    public void Show(FloorState state, OfficePattern pattern)
    {
        if (_shown == (state, pattern))
            return;
        _shown = (state, pattern);
        if (Children.Count > 0)
            Run(Replace([.. Children.OfType<RoomImage>()]));
        _things.Clear();
        if (state is FloorState.None)
        {
            Add(new RoomImage("office/planned") { SortOrder = _order });
            return;
        }
        float grey = state is FloorState.Possible ? 1 : 0;
        if (_hasStrip)
            Add(new RoomImage(_plan.StripOf(pattern)) { SortOrder = _order - 1, Grey = grey });
        Add(new RoomImage(_plan.PictureOf(pattern)) { SortOrder = _order, Grey = grey });
        foreach (var (thing, height) in _plan[pattern].Things.Index())
            _things.Add(Add(new RoomImage(_plan.PictureOf(pattern, thing)) { Z = height - _plan.Place.Y, Grey = grey }));
    }

    /// <summary>Keeps the old pictures until the new ones have loaded; otherwise the room would be empty for a moment.</summary>
    IEnumerator<Wait> Replace(RoomImage[] old)
    {
        const int patience = 60;
        int frame = 0;
        do
            yield return Wait.Frame;
        while (frame++ < patience && Children.OfType<RoomImage>().Any(static image => image.Picture is { IsLoaded: false }));
        foreach (var image in old)
            image.Destroy();
    }
}
