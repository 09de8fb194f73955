namespace Stage;

/// <summary>Shows a baked picture in its box, stretched between its borders if it has some.</summary>
public class Image : Node, IColoured
{
    Rgba _fx;

    public Picture? Picture { get; set; }

    /// <summary>Laid over the picture; white leaves it as it is.</summary>
    public Rgba Colour { get; set; } = Rgba.White;

    /// <summary>Adds light instead of covering what lies below.</summary>
    public bool IsAdditive { get; set; }

    /// <summary>0 leaves all colours, 1 none.</summary>
    public float Grey
    {
        get;
        set
        {
            field = value;
            _fx = _fx with { R = (byte)(value * 255) };
        }
    }

    /// <summary>Towards white, 0 to 1.</summary>
    public float Flash
    {
        get;
        set
        {
            field = value;
            _fx = _fx with { G = (byte)(value * 255) };
        }
    }

    /// <summary>Repeats the picture at its own size over the whole box, instead of stretching it.</summary>
    public bool IsTiled { get; set; }

    /// <summary>How far the tiles are moved, in units.</summary>
    public Vector2 Shift { get; set; }

    /// <summary>The box takes the picture's own size, unless it has a size already.</summary>
    public Image(string? address = null) => Show(address);

    public void Show(string? address)
    {
        Picture = address is null ? null : Engine.Current.Assets.Find(address);
        if (Size == default)
            SetNativeSize();
    }

    public void SetNativeSize()
    {
        if (Picture is { } picture)
            Size = picture.Size;
    }

    protected internal override void OnDraw(Painter painter)
    {
        if (Picture is not { } picture)
            return;
        var colour = IsAdditive ? Colour with { A = 0 } : Colour;
        if (IsTiled)
            DrawTiles(painter, picture, colour);
        else
            picture.Draw(painter.List, painter.Box, Size, colour, _fx);
    }

    void DrawTiles(Painter painter, Picture picture, Rgba colour)
    {
        var (tile, size) = (picture.Size, Size);
        painter.List.PushClip(Painter.Bounds(size, painter.Box));
        for (float y = Start(Shift.Y, tile.Y); y < size.Y; y += tile.Y)
            for (float x = Start(Shift.X, tile.X); x < size.X; x += tile.X)
                picture.Draw(painter.List, Matrix3x2.CreateTranslation(x, y) * painter.Box, tile, colour, _fx);
        painter.List.PopClip();
    }

    /// <summary>Where the first tile begins, at or before the box's edge.</summary>
    static float Start(float shift, float tile) => shift - MathF.Ceiling(shift / tile) * tile;
}
