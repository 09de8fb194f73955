namespace Q8206.Locker;

/// <summary>
/// The changing room behind the lockers, which passes by with them: tiles on the wall, boards on the floor. It is as wide as the window.
/// </summary>
public sealed class MoveLockerBackGround : Node
{
    /// <summary>Where the floor begins.</summary>
    public const float Floor = 868;

    const float Tile = 64, Row = 46, Board = 80, High = 460;
    static readonly SKColor Wall = SKColor.Parse("#D9EBE4"), Joint = SKColor.Parse("#BCD6CE");

    readonly Drawn _wall;
    readonly Boards _boards;
    float _canvasWidth, _shift;

    /// <summary>Its origin is the middle of the screen, like that of the lockers.</summary>
    public MoveLockerBackGround()
    {
        _wall = Add(new Drawn(DrawWall) { Y = -High });
        _boards = Add(new Boards { Position = new(0, Floor - 8) });
        Widen();
    }

    /// <summary>How far everything has moved, in units.</summary>
    public float Shift
    {
        set
        {
            _shift = value;
            _wall.X = -_wall.Width / 2 + value % Tile;
            _boards.Shift = value % Board;
        }
    }

    protected override void OnUpdate() => Widen();

    void Widen()
    {
        float width = Engine.Current.Canvas.Width;
        if (_canvasWidth == width)
            return;
        _canvasWidth = width;
        // Wider than the window: its movement uncovers up to a tile at the edge, and the departure first zooms out a little.
        float reach = MathF.Ceiling(width * .55f / Tile + 1) * Tile;
        _wall.Size = new(2 * reach, High + Floor);
        _boards.Reach = reach;
        Shift = _shift;
    }

    static void DrawWall(Sketch sketch, SKRect box)
    {
        sketch.Box(box, 0, Wall);
        int row = 0;
        for (float y = box.Bottom - 776; y > 0; y -= Row)
            DrawRow(sketch, box, y, row++);
        row = 1;
        for (float y = box.Bottom - 776 + Row; y < box.Bottom; y += Row)
            DrawRow(sketch, box, y, row++);
        float band = box.Bottom - 178;
        sketch.Box(new(0, band, box.Right, band + Row), 0, Palette.Mix(Palette.Green, Palette.Mint, .4f));
        for (float x = 0; x < box.Right; x += Tile)
            sketch.Line(x, band, x, band + Row, Palette.Green, 3);
        sketch.Box(new(0, box.Bottom - 22, box.Right, box.Bottom), 0, Palette.Shade(Joint, .1f));
    }

    static void DrawRow(Sketch sketch, SKRect box, float y, int row)
    {
        sketch.Line(0, y, box.Right, y, Joint, 3);
        for (float x = row % 2 * Tile / 2; x < box.Right; x += Tile)
            sketch.Line(x, y, x, MathF.Min(box.Bottom, y + Row), Joint, 3);
    }

    /// <summary>Floorboards that run towards the wall. Nearer parts move faster.</summary>
    sealed class Boards : Node
    {
        const float Deep = 900, Slope = 1.2f / 378;
        static readonly SKColor Wood = SKColor.Parse("#D8C3A0"), Gap = SKColor.Parse("#C2AA84");

        readonly Sketch _ground = new(), _gaps = new();
        float _drawnFor;

        public float Shift { get; set; }

        /// <summary>How far the floor reaches to the left and to the right.</summary>
        public float Reach
        {
            get;
            set => (field, _drawnFor) = (value, 0);
        }

        protected override void OnDraw(Painter painter)
        {
            float scale = new Vector2(painter.Box.M11, painter.Box.M12).Length();
            if (scale > _drawnFor * 1.5f || scale < _drawnFor * .4f)
                Sketch(_drawnFor = scale);
            _ground.Draw(painter.List, painter.Blank, painter.Box, Rgba.White);
            _gaps.Draw(painter.List, painter.Blank, new Matrix3x2(1, 0, Shift * Slope, 1, Shift, 0) * painter.Box, Rgba.White);
        }

        void Sketch(float scale)
        {
            _ground.Begin(scale);
            _ground.Box(new(-Reach, 0, Reach, Deep), 0, Wood);
            _ground.Line(-Reach, 0, Reach, 0, Palette.Ink, 4);
            foreach (float y in (ReadOnlySpan<float>)[44, 102, 186, 300, 440, 620])
                _ground.Line(-Reach, y, Reach, y, Gap, 3);
            _gaps.Begin(scale);
            int boards = (int)(Reach / Board);
            for (int i = -boards; i <= boards; i++)
                _gaps.Line(i * Board, 2, i * Board * (1 + Deep * Slope), Deep, Gap, 3);
        }
    }
}
