namespace Q8206.OfficeTop;

/// <summary>A desk, a sofa, a door: something of one room in one furnishing that people go to.</summary>
public sealed class OfficeObject(ObjectPlan plan, int floorId, OfficePattern pattern)
{
    public OfficeObjectType ObjectType => plan.ObjectType;
    public int Id => plan.Id;

    /// <inheritdoc cref="ObjectPlan"/>
    public int Thing => plan.Thing;
    public int FloorId => floorId;
    public OfficePattern Pattern => pattern;

    /// <summary>The direction in which it faces, and in which its user looks.</summary>
    public OfficeDirection Direction => plan.Direction;
    public Vector2 Place => plan.Place;

    /// <summary>Whether somebody is using it or is on the way to it.</summary>
    public bool IsUse { get; set; }

    /// <summary>
    /// Whether its own picture is hidden. The figure of its user contains the thing, so that parts of it can be before and behind him.
    /// </summary>
    public bool IsHidden
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>Its picture in the room.</summary>
    public Node? Picture
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    void Show() => Picture?.IsActive = !IsHidden;
}

/// <summary>Where people can go and what they find there, in all rooms that are in use.</summary>
public sealed class OfficePlaces
{
    readonly OfficeMap _map;
    readonly Dictionary<(int Floor, OfficePattern Pattern), List<OfficeObject>> _all = [];
    readonly Dictionary<OfficeObjectType, List<OfficeObject>> _found = [];

    public OfficePlaces(OfficeMap map)
    {
        _map = map;
        foreach (var floor in map.Floors)
            foreach (var pattern in (OfficePattern[])[OfficePattern.Cheap, OfficePattern.Normal, OfficePattern.Gorgeous])
                _all[(floor.Id, pattern)] = [.. floor[pattern].Objects.Select(plan => new OfficeObject(plan, floor.Id, pattern))];
    }

    public RouteGrid Routes { get; private set; } = new([]);

    public IReadOnlyList<OfficeObject> this[OfficeObjectType type] => _found.GetValueOrDefault(type) ?? [];

    /// <summary>What is in a room, whether that is in use or not.</summary>
    public IReadOnlyList<OfficeObject> In(int floor, OfficePattern pattern) => _all[(floor, pattern)];

    /// <summary>Takes the rooms that people use now, each with its furnishing.</summary>
    public void Update(IReadOnlyDictionary<int, OfficePattern> floors)
    {
        _found.Clear();
        foreach (var floor in _map.Floors)
            if (floors.TryGetValue(floor.Id, out var pattern))
                foreach (var thing in In(floor.Id, pattern))
                {
                    if (!_found.TryGetValue(thing.ObjectType, out var same))
                        _found[thing.ObjectType] = same = [];
                    same.Add(thing);
                }
        SeatChief(floors);
        Routes = new([.. from floor in _map.Floors where floors.ContainsKey(floor.Id) select floor[floors[floor.Id]].Route,
            .. from strip in _map.Boundaries where floors.ContainsKey(strip.CurrentId) && floors.ContainsKey(strip.NextId) select strip.Route]);
    }

    /// <summary>
    /// There are several desks for the chief. He gets the one with the highest number, even if its room is not in use yet. The others are hidden.
    /// </summary>
    void SeatChief(IReadOnlyDictionary<int, OfficePattern> floors)
    {
        OfficeObject[] desks =
        [
            .. _map.Floors.SelectMany(floor => In(floor.Id, floors.GetValueOrDefault(floor.Id, OfficePattern.Cheap)))
                .Where(static thing => thing.ObjectType is OfficeObjectType.SectionChief).OrderByDescending(static desk => desk.Id),
        ];
        _found[OfficeObjectType.SectionChief] = [.. desks.Take(1)];
        foreach (var other in desks.Skip(1))
            other.IsHidden = true;
    }
}
