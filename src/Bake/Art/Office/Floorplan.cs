using SkiaSharp;
using static Bake.Art.Words;

namespace Bake.Art;

public enum Furnishing { Cheap = 1, Normal, Splendid }

/// <summary>Somebody in the office. Room 1 to 6, place in cells of that room.</summary>
public sealed record Somebody(int Room, float A, float B, string Look, View View = View.Front, string Pose = "idle", bool Flip = false, string? Mood = null,
    Action<SKCanvas, SKPoint>? Extra = null, float Lift = 0);

/// <summary>
/// The office cut open: six rooms of 6 × 6 cells that go down in a zigzag, each joined to the next by a strip one cell wide.
/// Every room is furnished along its one outer wall (b = 0); rooms 3 and 5 stand the other way round.
/// </summary>
public static partial class Floorplan
{
    public const float Size = 6, Wall = 104, Person = 84;
    static readonly (int A, int B)[] Corners = [(0, 0), (7, 0), (7, 7), (14, 7), (14, 14), (21, 14)];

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

    static readonly string[] Names =
    [
        "総務室|총무실|总务室|總務室|General Affairs", "医務室|의무실|医务室|醫務室|Infirmary", "企画室|기획실|企划室|企劃室|Planning",
        "資料室|자료실|资料室|資料室|Records", "経理室|경리실|财务室|會計室|Accounts", "倉庫|창고|仓库|倉庫|Storeroom",
    ];

    public static string RoomName(int room) => Names[room - 1].Split('|')[(int)Words.Language];

    /// <summary>The back corner of a room when room 1 has its back corner at x, y.</summary>
    public static Iso RoomAt(int room, float x = 0, float y = 0)
    {
        var (a, b) = Corners[room - 1];
        var p = new Iso(x, y).At(a, b);
        return new(p.X, p.Y, room is 3 or 5);
    }

    /// <summary>Things of one room with how far in front they stand.</summary>
    sealed class Scene(Iso at, Furnishing style, Look look)
    {
        public readonly Iso At = at; public readonly Furnishing Style = style; public readonly Look Look = look;
        readonly List<(float Depth, Action<SKCanvas> Draw)> things = [];
        public void Add(float depth, Action<SKCanvas> draw) => things.Add((depth, draw));
        public void Draw(SKCanvas canvas)
        {
            foreach (var t in things.OrderBy(t => t.Depth))
                t.Draw(canvas);
        }
        /// <summary>One of three, by furnishing.</summary>
        public T Pick<T>(T cheap, T normal, T splendid) => Style switch { Furnishing.Cheap => cheap, Furnishing.Normal => normal, _ => splendid };
    }

    /// <param name="rooms">furnishing of rooms 1, 2 …; null: can be opened, shown grey; missing: not there yet</param>
    public static void Draw(SKCanvas canvas, float x, float y, IReadOnlyList<Furnishing?> rooms, IReadOnlyList<Somebody> people)
    {
        for (var i = rooms.Count + 1; i <= 6; i++)
            Planned(canvas, RoomAt(i, x, y));
        for (var i = 1; i <= rooms.Count; i++)
            Slab(canvas, RoomAt(i, x, y));
        SoupShop(canvas, RoomAt(1, x, y));
        for (var i = 1; i <= rooms.Count; i++)
        {
            if (i > 1)
                Strip(canvas, i, x, y, rooms[i - 1] != null);
            if (rooms[i - 1] is { } style)
                Room(canvas, i, RoomAt(i, x, y), style, people.Where(p => p.Room == i));
            else
            {
                using var grey = new SKPaint
                {
                    ColorFilter = SKColorFilter.CreateColorMatrix([.24f, .4f, .16f, 0, .02f, .24f, .4f, .16f, 0, .02f, .24f, .4f,
                    .18f, 0, .04f, 0, 0, 0, 1, 0])
                };
                canvas.SaveLayer(grey);
                Room(canvas, i, RoomAt(i, x, y), Furnishing.Cheap, []);
                canvas.Restore();
            }
        }
    }

    /// <summary>One room by itself, its main wall on the right.</summary>
    public static void Alone(SKCanvas canvas, int room, Furnishing style, IEnumerable<Somebody> people)
    {
        var r = new Iso(0, 0);
        Slab(canvas, r);
        Room(canvas, room, r, style, people);
    }

    /// <summary>A room that is still a dashed line on the mat: cut here.</summary>
    static void Planned(SKCanvas canvas, Iso r)
    {
        using var s = r.Shape((0, 0, -18), (Size, 0, -18), (Size, Size, -18), (0, Size, -18));
        Paper.Fill(canvas, s, Palette.Card.WithAlpha(26));
        Paper.Stroke(canvas, s, Palette.Card.WithAlpha(150), 4, 12, 11);
    }

    /// <summary>The floor's thickness and its flat shadow on the desk.</summary>
    static void Slab(SKCanvas canvas, Iso r)
    {
        using var s = r.Shape((-.1f, -.1f, 0), (Size, -.1f, 0), (Size, Size, 0), (-.1f, Size, 0));
        canvas.Save();
        canvas.Translate(10, 34);
        Paper.Fill(canvas, s, Palette.Ink.WithAlpha(50));
        canvas.Restore();
        new Blocks(r).Box(-.1f, -.1f, -18, Size + .1f, Size + .1f, 18, Palette.Bark).Draw(canvas, 4);
    }

    /// <summary>The awning of the shop below; its steam comes up the wall.</summary>
    static void SoupShop(SKCanvas canvas, Iso r)
    {
        canvas.Save();
        canvas.Concat(r.Along(.5f, Size, -20, 200));
        Paper.Box(canvas, new(-3, -4, 143, 54), 2, Palette.Ink);
        Paper.Box(canvas, new(1, 0, 139, 50), 1, Palette.Shade(Palette.Bark, .2f));
        for (var i = 0; i < 7; i++)
        {
            Paper.Piece(canvas, $"M{i * 20} 0h20v26a10 9 0 0 1 -20 0z", i % 2 == 0 ? Palette.Red : Palette.Card, 3, 0);
        }
        Paper.Box(canvas, new(30, 3, 110, 27), 4, Palette.Ink);
        Paper.Box(canvas, new(33, 6, 107, 24), 3, Palette.Card);
        Lettering.Line(canvas, Say("スープ", "SOUP"), 70, 15, new(17, Weight.Black, Palette.Red, Align.Centre, MinSize: 12));
        canvas.Restore();
        var p = r.At(1, Size, -60);
        foreach (var (dx, dy, k) in new[] { (-34, 8, 1f), (-52, -26, .8f), (-40, -56, .6f) })
            Paper.Fill(canvas, $"M{p.X + dx} {p.Y + dy}c{-16 * k} 0 {-18 * k} {-20 * k} {-2 * k} {-22 * k}c{4 * k} {-16 * k} {28 * k} {-14 * k} {30 * k} 0c{16 * k} {2 * k} {14 * k} {22 * k} 0 {22 * k}z", Palette.Card.WithAlpha(210));
    }

    /// <summary>The passage between a room and the one before it.</summary>
    static void Strip(SKCanvas canvas, int room, float x, float y, bool joined)
    {
        var r = RoomAt(room, x, y); // it lies before a = 0, or in mirrored rooms before the same edge
        new Blocks(r).Box(-1.05f, 1.5f, -16, 1.1f, 3, 16, joined ? Palette.Wood : Palette.Stone)
            .OnTop(-1, 1.5f, 0, p =>
                { for (var i = 1; i < 4; i++) Paper.Line(p, i * 10, 4, i * 10, 116, Palette.Shade(joined ? Palette.Wood : Palette.Stone, .12f), 2.5f); }).Draw(canvas, 4);
    }

    public static void Room(SKCanvas canvas, int room, Iso r, Furnishing style, IEnumerable<Somebody> people)
    {
        var s = new Scene(r, style, Looks[room - 1]);
        FloorAndWalls(canvas, s, room);
        Furnish(s, room);
        foreach (var p in people)
            s.Add(p.A + p.B, k =>
            {
                var foot = r.At(p.A, p.B, p.Lift);
                if (p.Pose == "asleep")
                {
                    Asleep(k, p, r);
                    return;
                }
                if (p.Lift == 0)
                    Paper.Fill(k, $"O{foot.X + 3} {foot.Y} 21 7", Palette.Ink.WithAlpha(45));
                if (p.Look == "president")
                    Controls.President(k, foot.X - 30, foot.Y - 28, .5f);
                else
                    People.Draw(k, p.Look, p.View, p.Pose, foot.X, foot.Y, Person, p.Flip, mood: p.Mood);
                p.Extra?.Invoke(k, foot);
            });
        s.Draw(canvas);
    }

    /// <summary>A head on a pillow; the blanket comes over it later.</summary>
    static void Asleep(SKCanvas canvas, Somebody p, Iso r)
    {
        var at = r.At(p.A, p.B, 30);
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.RotateDegrees(r.Mirrored ? -58 : 58);
        Portraits.Draw(canvas, p.Look, 0, 8, 52, 58, Frame.None, "sad");
        canvas.Restore();
        p.Extra?.Invoke(canvas, at);
    }

    /// <summary>Where a room's tag is pinned: on its outer wall, in room 1 on the left one.</summary>
    public static SKPoint TagOf(int room) => room == 1 ? RoomAt(1).At(0, 3, 60) : RoomAt(room).At(3, 0, 60);

    static void FloorAndWalls(SKCanvas canvas, Scene s, int room)
    {
        var (r, look) = (s.At, s.Look);
        var floor = s.Pick(Palette.Mix(look.Floor, Palette.Stone, .25f), look.Floor, Palette.Shade(look.Floor, .04f));
        using var f = r.Shape((0, 0, 0), (Size, 0, 0), (Size, Size, 0), (0, Size, 0));
        Paper.Fill(canvas, f, floor);
        canvas.Save();
        canvas.ClipPath(f, SKClipOperation.Intersect, true);
        canvas.Concat(r.Floor(0, 0));
        FloorPattern(canvas, s, room, floor);
        canvas.Restore();
        Paper.Stroke(canvas, f, Palette.Ink, 4);
        Raise(canvas, s, room, true);
        if (room == 1)
            Raise(canvas, s, room, false);
    }

    static void FloorPattern(SKCanvas canvas, Scene s, int room, SKColor floor)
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
        if (s.Style == Furnishing.Cheap)
        {
            Paper.Box(canvas, new(150, 150, 196, 190), 3, Palette.Tint(Palette.Manila, .2f));
            Paper.Line(canvas, 146, 148, 200, 192, Palette.Shade(Palette.Manila, .1f), 8);
            return;
        }
        if (room == 6 && s.Style == Furnishing.Normal)
            return;
        var rug = new SKRect(64, 76, 214, 206);
        var k2 = s.Look.Rug;
        Paper.Box(canvas, rug, 6, Palette.Ink);
        rug.Inflate(-4, -4);
        Paper.Box(canvas, rug, 4, k2);
        rug.Inflate(-10, -10);
        Paper.Stroke(canvas, $"B{rug.Left} {rug.Top} {rug.Width} {rug.Height} 4", s.Style == Furnishing.Splendid ? Palette.Yellow : Palette.Tint(k2), 5);
        if (s.Style == Furnishing.Splendid)
            Paper.Fill(canvas, $"X{rug.MidX} {rug.MidY} 36 24 8", Palette.Yellow);
    }

    /// <summary>A wall with its panelling; main: along a, otherwise along b.</summary>
    static void Raise(SKCanvas canvas, Scene s, int room, bool main)
    {
        var r = s.At;
        var (wall, panel) = (s.Look.Wall, s.Look.Panel);
        if (s.Style == Furnishing.Cheap)
        {
            wall = Palette.Mix(wall, Palette.PaperShade, .5f);
            panel = Palette.Mix(panel, Palette.Stone, .4f);
        }
        var side = main == r.Mirrored ? .0f : .08f;
        wall = Palette.Shade(wall, side);
        panel = Palette.Shade(panel, side);
        const float thick = .16f;
        var b = new Blocks(r);
        if (main)
            b.Box(-thick, -thick, 0, Size + thick, thick, Wall, wall).OnAlong(0, 0, Wall, 240, Inside);
        else
            b.Box(-thick, 0, 0, thick, Size, Wall, wall).OnAcross(0, 0, Wall, 240, Inside);
        b.Draw(canvas, 4);
        void Inside(SKCanvas k)
        {
            Paper.Box(k, new(0, 0, 240, Wall), 0, wall);
            if (s.Style == Furnishing.Splendid)
                for (var i = 0; i < 12; i++)
                    Paper.Box(k, new(i * 20 + 5, 0, i * 20 + 13, Wall), 0, Palette.Tint(wall, .4f));
            Paper.Box(k, new(0, Wall - 34, 240, Wall), 0, panel);
            Paper.Box(k, new(0, Wall - 36, 240, Wall - 31), 0, s.Style == Furnishing.Splendid ? Palette.Yellow : Palette.Tint(panel));
            for (var i = 1; i < 12; i++)
                Paper.Line(k, i * 20, Wall - 27, i * 20, Wall - 4, Palette.Shade(panel, .1f), 2.5f);
            if (s.Style == Furnishing.Cheap)
            {
                Paper.Box(k, new(176, 12, 214, 32), 2, Palette.Tint(Palette.Manila, .35f));
                Paper.Line(k, 172, 10, 180, 18, Palette.Manila, 7);
                Paper.Line(k, 210, 28, 219, 34, Palette.Manila, 7);
            }
            if (main)
                OnMainWall(k, s, room);
            else
                OnSideWall(k, s);
        }
    }
}
