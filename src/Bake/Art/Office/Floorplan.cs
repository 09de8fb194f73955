namespace Bake.Art;

public enum Furnishing { Cheap = 1, Normal, Splendid }

/// <summary>
/// The office cut open: six rooms of 6 × 6 cells, each furnished along its one outer wall (b = 0); rooms 3 and 5 stand the other way round.
/// A room's back corner lies at (0, 0).
/// </summary>
public static partial class Floorplan
{
    public const int Rooms = 6;
    public const float Size = 6, Wall = 104;

    /// <summary>The box around a room with walls and floor.</summary>
    public static readonly SKRect Box = new(-260, -120, 260, 270);

    sealed record Look(SKColor Wall, SKColor Panel, SKColor Floor, SKColor Rug);
    static readonly Look[] Looks =
    [
        new(SKColor.Parse("#F6E3B8"), SKColor.Parse("#DDBB7C"), SKColor.Parse("#D9A873"), Palette.Brick),
        new(SKColor.Parse("#DDF0E4"), SKColor.Parse("#A9D8C2"), SKColor.Parse("#DDE8E0"), Palette.Mint),
        new(SKColor.Parse("#D5E5F2"), SKColor.Parse("#9FBFDD"), SKColor.Parse("#C9B79C"), Palette.Sky),
        new(SKColor.Parse("#DCCFE4"), SKColor.Parse("#A88FB8"), SKColor.Parse("#A57B5E"), Palette.Plum),
        new(SKColor.Parse("#FBE7A9"), SKColor.Parse("#E3B95A"), SKColor.Parse("#C4956A"), Palette.Green),
        new(SKColor.Parse("#CDD6D2"), SKColor.Parse("#A2B1AC"), SKColor.Parse("#BDB9AE"), Palette.Steel),
    ];

    /// <summary>What people do at a thing, and where. Places are cells of the room.</summary>
    /// <param name="Room">What somebody there takes up, so that others walk around.</param>
    public sealed record Use(OfficeObjectType Type, OfficeDirection Direction, SKPoint At, SKRect Room);

    /// <summary>A thing in a room.</summary>
    /// <param name="Floor">The part of the floor that it covers. People walk around it and are hidden behind it.</param>
    public sealed record Piece(SKRect Floor, Action<SKCanvas> Draw, Use? Use = null)
    {
        /// <summary>How far in front it stands: the sum of both coordinates, as for people.</summary>
        public float Depth => Floor.MidX + Floor.MidY;
    }

    /// <param name="Things">From back to front, beginning with the walls.</param>
    /// <param name="Places">Where people do something that needs no thing.</param>
    public sealed record Furnished(Action<SKCanvas> Floor, IReadOnlyList<Piece> Things, IReadOnlyList<Use> Places);

    /// <summary>A room that is being furnished.</summary>
    sealed record Scene(Iso At, Furnishing Style, Look Look)
    {
        public List<Piece> Things { get; } = [];
        public List<Use> Places { get; } = [];

        /// <summary>The same room with both coordinates exchanged: what is put there looks to the lower right instead of the lower left.</summary>
        public Scene Turned => this with { At = At with { Mirrored = !At.Mirrored }, IsTurned = !IsTurned };
        bool IsTurned { get; init; }

        public void Add(SKRect floor, Action<SKCanvas> draw, Use? use = null) => Things.Add(!IsTurned ? new(floor, draw, use)
            : new(Turn(floor), draw, use is null ? null : use with { At = new(use.At.Y, use.At.X), Room = Turn(use.Room) }));

        static SKRect Turn(SKRect box) => new(box.Top, box.Left, box.Bottom, box.Right);

        /// <summary>Whoever sits behind a thing faces us, whoever sits before it shows their back.</summary>
        public OfficeDirection Facing(bool us) => (us, At.Mirrored) switch
        {
            (true, false) => OfficeDirection.LowerLeft,
            (true, true) => OfficeDirection.LowerRight,
            (false, false) => OfficeDirection.UpperRight,
            (false, true) => OfficeDirection.UpperLeft,
        };

        /// <summary>One of three, by furnishing.</summary>
        public T Pick<T>(T cheap, T normal, T splendid) => Style switch { Furnishing.Cheap => cheap, Furnishing.Normal => normal, _ => splendid };
    }

    public static bool IsMirrored(int room) => room is 3 or 5;

    static Iso At(int room) => new(0, 0, IsMirrored(room));

    /// <summary>Drawn in parts, so that people can walk between.</summary>
    public static Furnished Room(int room, Furnishing style)
    {
        var scene = new Scene(At(room), style, Looks[room - 1]);
        scene.Add(default, canvas => Walls(canvas, scene, room));
        Furnish(scene, room);
        return new(canvas =>
        {
            Slab(canvas, scene.At);
            Floor(canvas, scene, room);
        }, [.. scene.Things.OrderBy(thing => thing.Depth)], scene.Places);
    }

    /// <summary>A room that is still a dashed line on the mat: cut here.</summary>
    public static void Planned(SKCanvas canvas, int room)
    {
        var iso = At(room);
        using var shape = iso.Shape((0, 0, -18), (Size, 0, -18), (Size, Size, -18), (0, Size, -18));
        Paper.Fill(canvas, shape, Palette.Card.WithAlpha(26));
        Paper.Stroke(canvas, shape, Palette.Card.WithAlpha(150), 4, 12, 11);
    }

    /// <summary>The floor's thickness and its flat shadow on the desk.</summary>
    static void Slab(SKCanvas canvas, Iso iso)
    {
        using var shape = iso.Shape((-.1f, -.1f, 0), (Size, -.1f, 0), (Size, Size, 0), (-.1f, Size, 0));
        canvas.Save();
        canvas.Translate(10, 34);
        Paper.Fill(canvas, shape, Palette.Ink.WithAlpha(50));
        canvas.Restore();
        new Blocks(iso).Box(-.1f, -.1f, -18, Size + .1f, Size + .1f, 18, Palette.Bark).Draw(canvas, 4);
    }

    /// <summary>The awning of the shop below, where a new company sees all of it; its steam comes up the wall.</summary>
    public static void SoupShop(SKCanvas canvas)
    {
        const float left = 1.4f;
        var iso = At(1);
        canvas.Save();
        canvas.Concat(iso.Along(left, Size, -20, 200));
        Paper.Box(canvas, new(-3, -4, 143, 54), 2, Palette.Ink);
        Paper.Box(canvas, new(1, 0, 139, 50), 1, Palette.Shade(Palette.Bark, .2f));
        for (var i = 0; i < 7; i++)
        {
            Paper.Piece(canvas, $"M{i * 20} 0h20v26a10 9 0 0 1 -20 0z", i % 2 == 0 ? Palette.Red : Palette.Card, 3, 0);
        }
        Paper.Box(canvas, new(30, 3, 110, 27), 4, Palette.Ink);
        Paper.Box(canvas, new(33, 6, 107, 24), 3, Palette.Card);
        Lettering.Line(canvas, Inscriptions.Get("SoupShop"), 70, 15, new(17, FontWeight.Black) { Colour = Palette.Red, MinSize = 12 });
        canvas.Restore();
        var place = iso.At(left + .5f, Size, -60);
        foreach (var (dx, dy, k) in new[] { (-34, 8, 1f), (-52, -26, .8f), (-40, -56, .6f) })
            Paper.Fill(canvas,
                $"M{place.X + dx} {place.Y + dy}c{-16 * k} 0 {-18 * k} {-20 * k} {-2 * k} {-22 * k}c{4 * k} {-16 * k} {28 * k} {-14 * k} {30 * k} 0c{16 * k} {2 * k} {14 * k} {22 * k} 0 {22 * k}z", Palette.Card.WithAlpha(210));
    }

    /// <summary>The passage between a room and the one before it; it lies before a = 0, and is furnished as the room is.</summary>
    public static void Strip(SKCanvas canvas, int room, Furnishing style)
    {
        var scene = new Scene(At(room), style, Looks[room - 1]);
        var boards = scene.Pick(Palette.Mix(Palette.Wood, Palette.Stone, .35f), Palette.Wood, Palette.Wood);
        new Blocks(scene.At).Box(-1.05f, 1.5f, -16, 1.1f, 3, 16, boards)
            .OnTop(-1, 1.5f, 0, print =>
            {
                for (var i = 1; i < 4; i++)
                    Paper.Line(print, i * 10, 4, i * 10, 116, Palette.Shade(boards, .12f), 2.5f);
                if (style == Furnishing.Cheap)
                    Paper.Line(print, 4, 34, 25, 46, Palette.Tint(Palette.Manila, .2f), 9);
                if (style != Furnishing.Splendid)
                    return;
                Paper.Box(print, new(-2, 28, 42, 92), 0, Palette.Ink);
                Paper.Box(print, new(-2, 32, 42, 88), 0, scene.Look.Rug);
                foreach (var edge in new[] { 39, 81 })
                    Paper.Line(print, -2, edge, 42, edge, Palette.Yellow, 5);
            }).Draw(canvas, 4);
    }

    static void Floor(SKCanvas canvas, Scene scene, int room)
    {
        var (iso, look) = (scene.At, scene.Look);
        var floor = scene.Pick(Palette.Mix(look.Floor, Palette.Stone, .25f), look.Floor, Palette.Shade(look.Floor, .04f));
        using var shape = iso.Shape((0, 0, 0), (Size, 0, 0), (Size, Size, 0), (0, Size, 0));
        Paper.Fill(canvas, shape, floor);
        canvas.Save();
        canvas.ClipPath(shape, SKClipOperation.Intersect, true);
        canvas.Concat(iso.Floor(0, 0));
        FloorPattern(canvas, scene, room, floor);
        canvas.Restore();
        Paper.Stroke(canvas, shape, Palette.Ink, 4);
    }

    static void Walls(SKCanvas canvas, Scene scene, int room)
    {
        Raise(canvas, scene, room, true);
        if (room == 1)
            Raise(canvas, scene, room, false);
    }

    static void FloorPattern(SKCanvas canvas, Scene scene, int room, SKColor floor)
    {
        var line = Palette.Shade(floor, .1f);
        if (room is 2 or 6)
            for (var i = 1; i < 6; i++)
            {
                Paper.Line(canvas, i * 40, 0, i * 40, 240, line, 2.5f);
                Paper.Line(canvas, 0, i * 40, 240, i * 40, line, 2.5f);
            }
        else
            for (var i = 1; i < 12; i++)
            {
                Paper.Line(canvas, 0, i * 20, 240, i * 20, line, 2.5f);
                for (var k = 0; k < 2; k++)
                    Paper.Line(canvas, (i * 53 + k * 120) % 240, i * 20 - 20, (i * 53 + k * 120) % 240, i * 20, line, 2.5f);
            }
        if (scene.Style == Furnishing.Cheap)
        {
            Paper.Box(canvas, new(150, 150, 196, 190), 3, Palette.Tint(Palette.Manila, .2f));
            Paper.Line(canvas, 146, 148, 200, 192, Palette.Shade(Palette.Manila, .1f), 8);
            return;
        }
        if (room == 6 && scene.Style == Furnishing.Normal)
            return;
        var rug = new SKRect(64, 76, 214, 206);
        Paper.Box(canvas, rug, 6, Palette.Ink);
        rug.Inflate(-4, -4);
        Paper.Box(canvas, rug, 4, scene.Look.Rug);
        rug.Inflate(-10, -10);
        Paper.Stroke(canvas, $"B{rug.Left} {rug.Top} {rug.Width} {rug.Height} 4", scene.Style == Furnishing.Splendid
            ? Palette.Yellow : Palette.Tint(scene.Look.Rug), 5);
        if (scene.Style == Furnishing.Splendid)
            Paper.Fill(canvas, $"X{rug.MidX} {rug.MidY} 36 24 8", Palette.Yellow);
    }

    /// <summary>A wall with its panelling; main: along a, otherwise along b.</summary>
    static void Raise(SKCanvas canvas, Scene scene, int room, bool main)
    {
        var iso = scene.At;
        var (wall, panel) = (scene.Look.Wall, scene.Look.Panel);
        if (scene.Style == Furnishing.Cheap)
        {
            wall = Palette.Mix(wall, Palette.PaperShade, .5f);
            panel = Palette.Mix(panel, Palette.Stone, .4f);
        }
        var side = main == iso.Mirrored ? .0f : .08f;
        wall = Palette.Shade(wall, side);
        panel = Palette.Shade(panel, side);
        const float thick = .16f;
        var b = new Blocks(iso);
        if (main)
            b.Box(-thick, -thick, 0, Size + thick, thick, Wall, wall).OnAlong(0, 0, Wall, 240, Inside);
        else
            b.Box(-thick, 0, 0, thick, Size, Wall, wall).OnAcross(0, 0, Wall, 240, Inside);
        b.Draw(canvas, 4);
        void Inside(SKCanvas plane)
        {
            Paper.Box(plane, new(0, 0, 240, Wall), 0, wall);
            if (scene.Style == Furnishing.Splendid)
                for (var i = 0; i < 12; i++)
                    Paper.Box(plane, new(i * 20 + 5, 0, i * 20 + 13, Wall), 0, Palette.Tint(wall, .4f));
            Paper.Box(plane, new(0, Wall - 34, 240, Wall), 0, panel);
            Paper.Box(plane, new(0, Wall - 36, 240, Wall - 31), 0, scene.Style == Furnishing.Splendid ? Palette.Yellow : Palette.Tint(panel));
            for (var i = 1; i < 12; i++)
                Paper.Line(plane, i * 20, Wall - 27, i * 20, Wall - 4, Palette.Shade(panel, .1f), 2.5f);
            if (scene.Style == Furnishing.Cheap)
            {
                Paper.Box(plane, new(176, 12, 214, 32), 2, Palette.Tint(Palette.Manila, .35f));
                Paper.Line(plane, 172, 10, 180, 18, Palette.Manila, 7);
                Paper.Line(plane, 210, 28, 219, 34, Palette.Manila, 7);
            }
            if (main)
                OnMainWall(plane, scene, room);
            else
                OnSideWall(plane, scene);
        }
    }
}
