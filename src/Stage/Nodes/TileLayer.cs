using System.Numerics;

namespace Stage;

/// <summary>What lies on one cell of a layer.</summary>
/// <param name="Placing">Turns, mirrors or moves the picture about the cell's middle; null leaves it.</param>
public readonly record struct Tile(Picture? Picture, Matrix3x2? Placing = null);

public enum TileGrid
{
    /// <summary>Rows and columns.</summary>
    Square,
    /// <summary>Squares seen from a corner, as floors of an office are.</summary>
    Diamond,
}

/// <summary>
/// A field of cells in a world, each with a picture or none. Cell (0, 0) lies at the node's place, x grows to the right and
/// y upwards (in a diamond grid to the upper right and the upper left). Only the cells in view cost anything.
/// </summary>
public sealed class TileLayer(int columns, int rows, Vector2 cell, TileGrid grid = TileGrid.Square) : Node
{
    readonly Tile[] _tiles = new Tile[columns * rows];

    public int Columns => columns;
    public int Rows => rows;

    /// <summary>World units for one unit of a picture.</summary>
    public float PictureScale { get; set; } = 1;

    public Tile this[int x, int y]
    {
        get => Has(x, y) ? _tiles[y * columns + x] : default;
        set => _tiles[Has(x, y) ? y * columns + x : throw new ArgumentOutOfRangeException(nameof(x), $"({x}, {y}) lies outside {columns} × {rows} cells")] = value;
    }

    public bool Has(int x, int y) => (uint)x < columns && (uint)y < rows;

    public void FillAll(Tile tile) => Array.Fill(_tiles, tile);

    /// <summary>Copies a block, transforms included; what reaches over the edge of either layer is left out.</summary>
    public void CopyFrom(TileLayer from, int fromX, int fromY, int width, int height, int toX, int toY)
    {
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                if (from.Has(fromX + x, fromY + y) && Has(toX + x, toY + y)) this[toX + x, toY + y] = from[fromX + x, fromY + y];
    }

    /// <summary>The middle of a cell, in the layer's coordinates.</summary>
    public Vector2 PlaceOf(float x, float y) => grid == TileGrid.Square
        ? new Vector2(x + 0.5f, y + 0.5f) * cell
        : new Vector2(x - y, x + y + 1) * cell / 2;

    /// <summary>The cell at a place of the layer, whether it exists or not.</summary>
    public (int X, int Y) CellAt(Vector2 place)
    {
        var at = place / cell;
        if (grid == TileGrid.Diamond) at = new(at.X + at.Y, at.Y - at.X);
        return ((int)MathF.Floor(at.X), (int)MathF.Floor(at.Y));
    }

    protected internal override void OnDraw(Painter painter)
    {
        var (low, high) = InView(painter);
        for (int y = Math.Min(high.Y, rows - 1); y >= Math.Max(low.Y, 0); y--)
            for (int x = Math.Max(low.X, 0); x <= Math.Min(high.X, columns - 1); x++)
            {
                var tile = _tiles[y * columns + x];
                if (tile.Picture is not { } picture) continue;
                var place = Matrix3x2.CreateTranslation(-picture.Size / 2) * Matrix3x2.CreateScale(PictureScale, -PictureScale);
                if (tile.Placing is { } placing) place *= placing;
                place.Translation += PlaceOf(x, y);
                picture.Draw(painter.List, place * Matrix * painter.View, picture.Size, Rgba.White);
            }
    }

    /// <summary>The cells that the window may show, and one more on each side for pictures larger than their cell.</summary>
    ((int X, int Y) Low, (int X, int Y) High) InView(Painter painter)
    {
        Matrix3x2.Invert(Matrix * painter.View, out var toLayer);
        var clip = painter.List.Clip;
        (int X, int Y) low = (int.MaxValue, int.MaxValue), high = (int.MinValue, int.MinValue);
        for (int i = 0; i < 4; i++)
        {
            var (x, y) = CellAt(Vector2.Transform(new(clip.X + i % 2 * clip.Width, clip.Y + i / 2 * clip.Height), toLayer));
            low = (Math.Min(low.X, x - 1), Math.Min(low.Y, y - 1));
            high = (Math.Max(high.X, x + 1), Math.Max(high.Y, y + 1));
        }
        return (low, high);
    }
}
