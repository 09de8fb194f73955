namespace Stage;

/// <summary>What lies on one cell of a layer.</summary>
/// <param name="Placing">Turns, mirrors or moves the picture about the cell's middle, the way counted in cells' units; null leaves it.</param>
/// <param name="Motion">Null stands still.</param>
public sealed record Tile(Picture? Picture, Matrix3x2? Placing = null, TileMotion? Motion = null)
{
    /// <summary>More pictures on the same cell, drawn after this one in their order.</summary>
    public Tile[]? Over { get; init; }
}

/// <summary>
/// A field of cells in a world, each with a picture or none. Cell (0, 0) lies at the node's place, x grows to the right and
/// y upwards. Only the cells in view cost anything.
/// </summary>
public sealed class TileLayer(int columns, int rows, Vector2 cell) : Node, IColoured
{
    readonly Tile?[] _tiles = new Tile?[columns * rows];

    /// <summary>How far its pictures reach from their places, in their own units, and how far these lie from the middle of their cells.</summary>
    Vector2 _reach, _shift;

    /// <summary>Laid over all its pictures; white leaves them as they are.</summary>
    public Rgba Colour { get; set; } = Rgba.White;

    /// <summary>
    /// Its pictures do not lie on their cells but stand on them, with the middle of their lower edge, and are sorted one by one among all
    /// else that stands there.
    /// </summary>
    public bool IsStanding { get; init; }

    public Tile? this[int x, int y]
    {
        get => Has(x, y) ? _tiles[y * columns + x] : null;
        set
        {
            _tiles[Has(x, y)
                ? y * columns + x : throw new ArgumentOutOfRangeException(nameof(x), $"({x}, {y}) lies outside {columns} × {rows} cells")] = value;
            Note(value);
        }
    }

    void Note(Tile? tile)
    {
        if (tile?.Picture is not { } picture)
            return;
        var (size, over) = (picture.Size * (IsStanding ? new Vector2(0.5f, 1) : new(0.5f)), picture.Overhang);
        size += new Vector2(MathF.Max(over.Left, over.Right), MathF.Max(over.Top, over.Bottom)) + (tile.Motion?.Reach ?? default);
        _reach = Vector2.Max(_reach, size * MathF.Max(1, MathF.Abs(tile.Placing?.M22 ?? 1)));
        _shift = Vector2.Max(_shift, Vector2.Abs(tile.Placing?.Translation ?? default));
        foreach (var more in tile.Over ?? [])
            Note(more);
    }

    public bool Has(int x, int y) => (uint)x < columns && (uint)y < rows;

    public void FillAll(Tile tile)
    {
        Array.Fill(_tiles, tile);
        Note(tile);
    }

    /// <summary>The middle of a cell, in the layer's coordinates.</summary>
    public Vector2 PlaceOf(float x, float y) => new Vector2(x + 0.5f, y + 0.5f) * cell;

    /// <summary>The cell at a place of the layer, whether it exists or not.</summary>
    public (int X, int Y) CellAt(Vector2 place)
    {
        var at = place / cell;
        return ((int)MathF.Floor(at.X), (int)MathF.Floor(at.Y));
    }

    /// <summary>Where the picture of a cell stands, in the world.</summary>
    internal Vector2 FootOf(int x, int y) => FootOf(this[x, y], x, y);

    Vector2 FootOf(Tile? tile, int x, int y) => Vector2.Transform(PlaceOf(x, y) + (tile?.Placing?.Translation ?? default), Matrix);

    protected internal override void OnDraw(Painter painter)
    {
        var (low, high) = InView(painter);
        for (int y = high.Y; y >= low.Y; y--)
            for (int x = low.X; x <= high.X; x++)
                Draw(painter, x, y);
    }

    internal void Draw(Painter painter, int x, int y)
    {
        if (this[x, y] is not { } tile)
            return;
        Draw(painter, tile, x, y);
        foreach (var more in tile.Over.AsSpan())
            Draw(painter, more, x, y);
    }

    void Draw(Painter painter, Tile tile, int x, int y)
    {
        if (tile.Picture is not { } picture)
            return;
        var size = picture.Size;
        var place = Matrix3x2.CreateTranslation(-size.X / 2, IsStanding ? -size.Y : -size.Y / 2) * Matrix3x2.CreateScale(1, -1);
        if (tile.Motion is { } motion)
            place *= motion.At(x, y);
        if (tile.Placing is { } placing)
            place *= placing with { Translation = default };
        place *= Matrix with { Translation = default };
        place *= Space is World world ? world.UprightIn(painter.View) : painter.View with { Translation = default };
        place.Translation += Vector2.Transform(FootOf(tile, x, y), painter.View);
        picture.Draw(painter.List, place, size, Colour);
    }

    /// <summary>The cells that the window may show, and as many more as pictures reach over.</summary>
    internal ((int X, int Y) Low, (int X, int Y) High) InView(Painter painter)
    {
        Matrix3x2.Invert(Matrix * painter.View, out var toLayer);
        var clip = painter.List.Clip;
        (int X, int Y) low = (int.MaxValue, int.MaxValue), high = (int.MinValue, int.MinValue);
        for (int i = 0; i < 4; i++)
        {
            var (x, y) = CellAt(Vector2.Transform(new(clip.X + i % 2 * clip.Width, clip.Y + i / 2 * clip.Height), toLayer));
            low = (Math.Min(low.X, x), Math.Min(low.Y, y));
            high = (Math.Max(high.X, x), Math.Max(high.Y, y));
        }
        var reach = (_reach / (Space is World world ? world.Unit : Vector2.One) + _shift) / cell;
        int across = (int)reach.X + 1, below = (int)reach.Y + 1;
        // What stands above the view hangs into it by no more than its shadow.
        int above = IsStanding ? 1 : below;
        return ((Math.Max(low.X - across, 0), Math.Max(low.Y - below, 0)),
            (Math.Min(high.X + across, columns - 1), Math.Min(high.Y + above, rows - 1)));
    }
}
