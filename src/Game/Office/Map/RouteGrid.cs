namespace Q8206.OfficeTop;

/// <summary>A block of the floor.</summary>
/// <param name="X">Of its first column, among all cells of the office.</param>
/// <param name="Rows">A sign for each cell, '.' where people can walk.</param>
public sealed record RouteLayer(int X, int Y, IReadOnlyList<string> Rows)
{
    internal int Columns => Rows.Count == 0 ? 0 : Rows[0].Length;

    /// <summary>All cells, row by row, and whether people can walk there.</summary>
    internal IEnumerable<(GridPoint Cell, bool IsFree)> Cells =>
        from row in Rows.Index() from cell in row.Item.Index() select (new GridPoint(X + cell.Index, Y + row.Index), cell.Item == '.');
}

/// <summary>A cell where people can walk, and its middle.</summary>
public readonly record struct TileData(GridPoint TilePosition, Vector2 WorldPosition);

/// <summary>The ways through all rooms that are in use.</summary>
public sealed class RouteGrid
{
    const int Blocked = -1, Unmet = 0;

    /// <summary>Looked at in this order, so that of several shortest ways always the same one is taken.</summary>
    static readonly (int X, int Y)[] Neighbours = [(-1, 0), (1, 0), (0, -1), (0, 1)];

    readonly List<TileData> _tileList = [];
    readonly int _columns;
    readonly int[] _tileArray;

    /// <summary>How many cells away from the start a cell is, counting the start as 1.</summary>
    readonly int[] _waves;
    readonly Queue<GridPoint> _front = [];

    /// <summary>Layers begin at cell (0, 0) or later. Where two share cells, the later one decides.</summary>
    public RouteGrid(IReadOnlyCollection<RouteLayer> layers)
    {
        _columns = layers.Select(layer => layer.X + layer.Columns).DefaultIfEmpty().Max();
        _tileArray = new int[_columns * layers.Select(layer => layer.Y + layer.Rows.Count).DefaultIfEmpty().Max()];
        _waves = new int[_tileArray.Length];
        Array.Fill(_tileArray, Blocked);
        foreach (var layer in layers)
            foreach (var (cell, isFree) in layer.Cells)
            {
                _tileArray[IndexOf(cell)] = isFree ? Unmet : Blocked;
                if (isFree)
                    _tileList.Add(new(cell, MiddleOf(cell)));
            }
    }

    public IReadOnlyList<TileData> TileList => _tileList;

    /// <summary>The box around the middles of all cells where people can walk.</summary>
    public static (Vector2 Min, Vector2 Max) RangeOf(IEnumerable<RouteLayer> layers)
    {
        var range = (Min: new Vector2(9999), Max: new Vector2(-9999));
        foreach (var (cell, isFree) in layers.SelectMany(layer => layer.Cells))
            if (isFree)
                range = (Vector2.Min(range.Min, MiddleOf(cell)), Vector2.Max(range.Max, MiddleOf(cell)));
        return range;
    }

    /// <summary>Opens a cell that was blocked.</summary>
    public void RemoveTilePosition(GridPoint cell)
    {
        if (IsInside(cell))
            _tileArray[IndexOf(cell)] = Unmet;
    }

    /// <summary>Finds the shortest way between the cells nearest to two places.</summary>
    /// <param name="route">Is filled with the middles of the cells on the way, from the first to the last.</param>
    /// <returns>Whether there is one.</returns>
    public bool GetRoute(Vector2 start, Vector2 end, List<Vector2> route)
    {
        route.Clear();
        if (NearestTile(start) is not { } from || NearestTile(end) is not { } to)
            return false;
        CalculateArray(from, to);
        var at = to;
        for (int wave = WaveOf(to); wave > 1; wave--)
        {
            route.Add(MiddleOf(at));
            foreach (var (x, y) in Neighbours)
                if (WaveOf(new(at.X + x, at.Y + y)) == wave - 1)
                {
                    at = new(at.X + x, at.Y + y);
                    break;
                }
        }
        route.Add(MiddleOf(at));
        route.Reverse();
        if (at != from)
            route.Clear();
        return at == from;
    }

    GridPoint? NearestTile(Vector2 place)
    {
        GridPoint? nearest = null;
        float least = float.MaxValue;
        foreach (var tile in _tileList)
            if (Vector2.Distance(tile.WorldPosition, place) is var distance && distance < least)
                (nearest, least) = (tile.TilePosition, distance);
        return nearest;
    }

    /// <summary>Numbers the cells by their distance from the start, in growing circles, until the end is reached.</summary>
    void CalculateArray(GridPoint start, GridPoint end)
    {
        _tileArray.CopyTo(_waves, 0);
        _waves[IndexOf(start)] = 1;
        _front.Clear();
        _front.Enqueue(start);
        while (WaveOf(end) == Unmet && _front.TryDequeue(out var cell))
            foreach (var (x, y) in Neighbours)
                if (new GridPoint(cell.X + x, cell.Y + y) is var next && WaveOf(next) == Unmet)
                {
                    _waves[IndexOf(next)] = WaveOf(cell) + 1;
                    _front.Enqueue(next);
                }
    }

    int WaveOf(GridPoint cell) => IsInside(cell) ? _waves[IndexOf(cell)] : Blocked;

    bool IsInside(GridPoint cell) => cell.X >= 0 && cell.X < _columns && cell.Y >= 0 && IndexOf(cell) < _waves.Length;

    int IndexOf(GridPoint cell) => cell.Y * _columns + cell.X;

    static Vector2 MiddleOf(GridPoint cell) => OfficeMap.PlaceOf(cell.X + 0.5f, cell.Y + 0.5f);
}
