namespace Bake.Art;

/// <summary>What stands and hangs in the six rooms, in three furnishings.</summary>
public static partial class Floorplan
{
    // ---------- walls: 240 wide, 104 high, panelling from 70 down ----------

    static void Hang(SKCanvas canvas, string thing, float x, float y, float scale = .72f)
    {
        var t = Things.Get("office/" + thing);
        t.Draw(canvas, x - t.Bounds.Left * scale, y - t.Bounds.Top * scale, scale, 3.5f);
    }

    static void Window(SKCanvas canvas, float x, float y, float w, float h, Furnishing style)
    {
        Paper.Box(canvas, new(x - 4, y - 4, x + w + 4, y + h + 4), 3, Palette.Ink);
        Paper.Box(canvas, new(x - 1, y - 1, x + w + 1, y + h + 1), 2, style == Furnishing.Splendid ? Palette.Yellow : Palette.Card);
        Paper.Box(canvas, new(x + 3, y + 3, x + w - 3, y + h - 3), 1, Palette.Tint(Palette.Sky, .2f));
        Paper.Fill(canvas, $"M{x + 6} {y + h - 8}h{w * .45f}q2 -8 -8 -8q-6 -8 -14 0q-8 0 -8 8z", Palette.Card);
        Paper.Line(canvas, x + w / 2, y + 2, x + w / 2, y + h - 2, style == Furnishing.Splendid ? Palette.Yellow : Palette.Card, 4);
        if (style == Furnishing.Cheap)
            Paper.Line(canvas, x + w * .6f, y + 8, x + w * .9f, y + h * .6f, Palette.Manila, 6);
        if (style != Furnishing.Splendid)
            return;
        foreach (var q in new[] { x - 8, x + w - 4 })
            Paper.Piece(canvas, $"M{q} {y - 6}h12q4 {h * .6f} 0 {h + 10}h-12z", Palette.Brick, 3, 0);
    }

    static void Door(SKCanvas canvas, float x, SKColor k)
    {
        Paper.Box(canvas, new(x - 4, 16, x + 42, Wall), 3, Palette.Ink);
        Paper.Box(canvas, new(x, 20, x + 38, Wall), 2, k);
        Paper.Box(canvas, new(x + 6, 27, x + 32, 54), 2, Palette.Tint(Palette.Sky, .3f));
        Paper.Fill(canvas, $"O{x + 31} 66 3.5", Palette.Yellow);
    }

    static void OnMainWall(SKCanvas canvas, Scene s, int room)
    {
        var st = s.Style;
        switch (room)
        {
            case 1:
                Window(canvas, 24, 14, 46, 40, st);
                Hang(canvas, "notice", 92, 14);
                Door(canvas, 186, Palette.Brick);
                Chain(canvas);
                break;
            case 2:
                Window(canvas, 22, 14, 46, 40, st);
                Hang(canvas, "eye-chart", 88, 12);
                if (st != Furnishing.Cheap)
                    Hang(canvas, "clock", 132, 14, .9f);
                Door(canvas, 186, Palette.Green);
                break;
            case 3:
                Hang(canvas, "whiteboard", 20, 12, st == Furnishing.Cheap ? .55f : .78f);
                Hang(canvas, "notes", 132, 14);
                if (st == Furnishing.Splendid)
                    Hang(canvas, "darts", 182, 18);
                else
                    Window(canvas, 190, 14, 38, 38, st);
                break;
            case 4:
                if (st != Furnishing.Cheap)
                    Window(canvas, 98, 12, 42, 40, st);
                Hang(canvas, "clock", 190, 18, .9f);
                break;
            case 5:
                Hang(canvas, "profit", 18, 16, .75f);
                Window(canvas, 88, 14, 42, 40, st);
                Hang(canvas, "calendar", 152, 20, .85f);
                Door(canvas, 192, Palette.Bark);
                break;
            case 6:
                Window(canvas, 186, 12, 38, 26, st);
                break;
        }
    }

    /// <summary>Paper chains of a year-end party that one person thinks is still on.</summary>
    static void Chain(SKCanvas canvas)
    {
        SKColor[] k = [Palette.Red, Palette.Yellow, Palette.Mint, Palette.Pink, Palette.Sky];
        for (var i = 0; i < 30; i++)
        {
            var x = 4 + i * 8f;
            var y = 7 + 10 * MathF.Abs(MathF.Sin(i / 30f * MathF.PI * 3));
            Paper.Stroke(canvas, $"O{x} {y} 5 3.5", k[i % 5], 3);
        }
    }

    static void OnSideWall(SKCanvas canvas, Scene s)
    {
        Chain(canvas);
        Window(canvas, 22, 14, 46, 40, s.Style);
        Hang(canvas, "calendar", 92, 18, .85f);
        Hang(canvas, "stamps", 140, 34, .8f);
        if (s.Style == Furnishing.Splendid)
        {
            Paper.Box(canvas, new(140, 8, 186, 30), 2, Palette.Ink);
            Paper.Box(canvas, new(143, 11, 183, 27), 1, Palette.Yellow);
        }
    }

    // ---------- things on the floor ----------

    /// <summary>One desk by itself. Whoever works there sits behind it, or in front with their back to us; their feet are at 0, 0.</summary>
    public static void Desk(SKCanvas canvas, Iso at, Furnishing style, bool behind = true, bool isChief = false)
    {
        var s = new Scene(at, style, Looks[0]);
        if (isChief)
            ChiefDesk(s, -1.2f, behind ? .35f : -1.5f);
        else
            Worktop(s, -1, behind ? .35f : -1.4f, Palette.Pink);
        s.Things.Single().Draw(canvas);
    }

    /// <summary>The chair of somebody who shows their back, seen over their feet at 0, 0.</summary>
    public static void Chair(SKCanvas canvas, Iso at, Furnishing style)
    {
        var k = new Scene(at, style, Looks[0]).Pick(Carton, Palette.Green, Palette.Red);
        Reflect(canvas, at, r =>
        {
            new Blocks(r).Box(-.08f, .02f, 0, .16f, .16f, 12, Palette.Char).Draw(canvas, 2.6f);
            new Blocks(r).Box(-.3f, -.1f, 11, .6f, .36f, 5, k).Box(-.3f, .2f, 14, .6f, .08f, 20, k).Draw(canvas, 2.6f);
        });
    }

    /// <summary>How far before the middle of a vending machine its customers stand.</summary>
    const float Before = .95f;

    /// <summary>The vending machine by itself; its customer's feet are at 0, 0.</summary>
    public static void VendingMachine(SKCanvas canvas, Iso at, Furnishing style)
    {
        var s = new Scene(at, style, Looks[0]);
        Vendor(s, -.5f, -.4f - Before);
        s.Things.Single().Draw(canvas);
    }

    /// <summary>What Sumi says to most of what lies on her desk.</summary>
    public static (float Width, Action<SKCanvas> Draw) Rejection => Sign(Inscriptions.Get("Rejected"), Palette.Red);

    /// <summary>Over somebody asleep.</summary>
    public static (float Width, Action<SKCanvas> Draw) Snore => Sign("Zzz", Palette.Ink);

    /// <summary>A word over somebody's head, 40 high with its tip.</summary>
    static (float Width, Action<SKCanvas> Draw) Sign(string word, SKColor colour)
    {
        var style = new TextStyle(20, FontWeight.Black) { Colour = colour };
        float width = MathF.Ceiling(Lettering.Width(word, style)) + 20;
        return (width, Draw);

        void Draw(SKCanvas canvas)
        {
            Paper.Piece(canvas, $"M10 2h{width - 20}a8 8 0 0 1 8 8v12a8 8 0 0 1 -8 8h{42 - width}l-10 8l2 -8h-14a8 8 0 0 1 -8 -8v-12a8 8 0 0 1 8 -8z",
                Palette.Card, 3, 0);
            Lettering.Line(canvas, word, width / 2, 16, style);
        }
    }

    static readonly SKColor Carton = SKColor.Parse("#CFA06E");

    static void Shadow(SKCanvas canvas, Iso r, float a, float b, float w, float d)
    {
        using var s = r.Shape((a, b, 0), (a + w, b, 0), (a + w, b + d, 0), (a, b + d, 0));
        canvas.Save();
        canvas.Translate(7, 5);
        Paper.Fill(canvas, s, Palette.Ink.WithAlpha(45));
        canvas.Restore();
    }

    /// <summary>
    /// Draws a thing that is mirrored as the other's mirror image, light included: whoever uses it brings a picture of it along, which is
    /// mirrored with them, and the two must not differ.
    /// </summary>
    static void Reflect(SKCanvas canvas, Iso at, Action<Iso> draw)
    {
        canvas.Save();
        if (at.Mirrored)
            canvas.Scale(-1, 1);
        draw(at.Mirrored ? new(-at.X, at.Y) : at);
        canvas.Restore();
    }

    static SKRect Cells(float a, float b, float w, float d) => SKRect.Create(a, b, w, d);

    /// <summary>A desk 2 × 1 whose owner sits behind it at a + 1, b − 0.35, or before it at a + 1, b + 1.4.</summary>
    static void Worktop(Scene s, float a, float b, SKColor paper, bool screen = true, bool behind = true) => s.Add(Cells(a, b, 2, 1),
        canvas => Reflect(canvas, s.At, r =>
    {
        Shadow(canvas, r, a, b, 2, 1);
        var k = new Blocks(r);
        if (s.Style == Furnishing.Cheap)
            k.Box(a + .1f, b + .1f, 0, .6f, .8f, 28, Carton).Box(a + 1.3f, b + .1f, 0, .6f, .8f, 28, Carton)
                .Box(a, b, 28, 2, 1, 5, Palette.PaperShade);
        else
            k.Box(a + .08f, b + .08f, 0, 1.84f, .84f, 28, s.Pick(Palette.Wood, Palette.Wood, Palette.Bark)).Box(a, b, 28, 2, 1, 6,
                s.Pick(Palette.Wood, Palette.Manila, Palette.Brick));
        if (s.Style == Furnishing.Splendid)
            k.OnAlong(a + .2f, b + .92f, 24, 64, p => { Paper.Stroke(p, "B3 2 26 18 2B36 2 26 18 2", Palette.Yellow, 3); });
        else
            if (s.Style == Furnishing.Normal)
                k.OnAlong(a + .2f, b + .92f, 24, 64, p =>
                    {
                        Paper.Stroke(p, "B3 2 26 18 2B36 2 26 18 2", Palette.Shade(Palette.Wood, .18f), 3);
                        Paper.Line(p, 12, 9, 20, 9, Palette.Yellow,
                    4);
                        Paper.Line(p, 45, 9, 53, 9, Palette.Yellow, 4);
                    });
        k.OnTop(a + .2f, b + .35f, s.Style == Furnishing.Cheap ? 33 : 34, p =>
            {
                Paper.Box(p, new(0, 0, 20, 18), 1, Palette.Card);
                Paper.Box(p, new(4, -5, 24, 13), 1, paper);
                Paper.Line(p, 8, 0, 20, 0,
            Palette.Ink.WithAlpha(120), 2);
                Paper.Line(p, 8, 6, 16, 6, Palette.Ink.WithAlpha(120), 2);
            });
        k.Draw(canvas);
        if (screen)
            new Blocks(r).Box(a + 1.5f, b + .3f, 34, .12f, .5f, 20, s.Pick(Palette.Stone, Palette.Char, Palette.Yellow)).Draw(canvas, 2.6f);
        if (!behind)
            Chair(canvas, r.Move(a + 1, b + 1.4f), s.Style);
    }), new(OfficeObjectType.Seat, s.Facing(behind), new(a + 1, behind ? b - .35f : b + 1.4f),
        Cells(a + .3f, behind ? b - .8f : b + 1, 1.4f, .8f)));

    /// <summary>Something upright from the kit, drawn as a cut-out that stands on the floor.</summary>
    static void Stand(Scene s, string thing, float a, float b, float scale) => s.Add(Cells(a - .25f, b - .25f, .5f, .5f), canvas =>
    {
        var p = s.At.At(a, b);
        var t = Things.Get("office/" + thing);
        var w = t.Bounds.Width * scale;
        Paper.Fill(canvas, $"O{p.X + 6} {p.Y - 1} {w * .5f} {MathF.Min(9, w * .16f)}", Palette.Ink.WithAlpha(45));
        t.Stand(canvas, p.X, p.Y, scale, 3.4f / scale, flip: s.At.Mirrored);
    });

    /// <summary>Shelves against the main wall, w cells long.</summary>
    static void Shelf(Scene s, float a, float w, float high, SKColor wood, SKColor[] files, float b = .05f) => s.Add(Cells(a, b, w, .7f), canvas =>
    {
        Shadow(canvas, s.At, a, b, w, .7f);
        var px = w * 40;
        new Blocks(s.At).Box(a, b, 0, w, .7f, high, wood).OnAlong(a, b + .7f, high, px, p =>
        {
            var rows = (int)(high / 28);
            var h = (high - 5) / rows;
            var d = new Dicer((int)(a * 7 + high));
            for (var i = 0; i < rows; i++)
            {
                var y = 4 + i * h;
                Paper.Box(p, new(5, y, px - 5, y + h - 5), 1, Palette.Shade(wood, .45f));
                for (var x = 7f; x < px - 13;)
                {
                    var q = d.Next(6, 11);
                    var t = d.Next(.55f, .88f) * (h - 5);
                    if (d.Next() > .16f)
                        Paper.Box(p, new(x, y + h - 5 - t, x + q - 1, y + h - 5), 1, files[d.Int(files.Length)]);
                    x += q;
                }
            }
        }).Draw(canvas);
    });

    static void Sofa(Scene s, float a, float b, SKColor k, float w = 2) => s.Add(Cells(a, b, w, 1), canvas =>
    {
        Shadow(canvas, s.At, a, b, w, 1);
        if (s.Style == Furnishing.Cheap)
        {
            new Blocks(s.At).Box(a, b, 0, w, 1, 18, Carton).Box(a, b, 18, w, .25f, 16, Carton).Draw(canvas);
            return;
        }
        new Blocks(s.At).Box(a, b, 8, w, .3f, 32, k).Box(a, b + .2f, 6, w, .85f, 14, Palette.Tint(k, .2f))
            .Box(a - .22f, b, 4, .25f, 1.05f, 25, k).Box(a + w,
            b, 4, .25f, 1.05f, 25, k).Draw(canvas);
    }, new(OfficeObjectType.RestArea, s.Facing(us: true), new(a + w / 2, b + .6f), default));

    static void Vendor(Scene s, float a, float b) => s.Add(Cells(a, b, 1, .8f), canvas => Reflect(canvas, s.At, r =>
    {
        Shadow(canvas, r, a, b, 1, .8f);
        new Blocks(r).Box(a, b, 0, 1, .8f, 88, Palette.Red).OnAlong(a, b + .8f, 88, 40, p =>
        {
            Paper.Box(p, new(4, 6, 36, 46), 2, Palette.Card);
            SKColor[] cans = [Palette.Orange, Palette.Green, Palette.Yellow, Palette.Blue];
            for (var i = 0; i < 8; i++)
                Paper.Box(p, new(7 + i % 4 * 7, 10 + i / 4 * 17, 12 + i % 4 * 7, 22 + i / 4 * 17), 1.5f, cans[(i * 3 + i / 4) % 4]);
            Paper.Box(p, new(8, 62, 32, 74), 2, Palette.Ink);
            Paper.Box(p, new(28, 50, 33, 57), 1, Palette.Yellow);
        }).Draw(canvas);
    }), new(OfficeObjectType.Vending, s.Facing(us: true), new(a + .5f, b + .4f + Before), default));

    static void Rack(Scene s, float a, float w) => s.Add(Cells(a, .05f, w, .8f), canvas =>
    {
        Shadow(canvas, s.At, a, .05f, w, .8f);
        var k = new Blocks(s.At);
        var post = s.Pick(Palette.Stone, Palette.Steel, Palette.Yellow);
        var d = new Dicer((int)a + 3);
        SKColor[] boxes = [Carton, Palette.Manila, Palette.Wood, Palette.Blue, Palette.Green, Palette.Red];
        foreach (var h in new[] { 4f, 36, 68 })
        {
            k.Box(a, .05f, h, w, .8f, 4, post);
            for (var x = a + .06f; x < a + w - .4f;)
            {
                var q = d.Next(.42f, .72f);
                k.Box(x, .15f, h + 4, q, .6f, d.Next(13, 25), boxes[d.Int(s.Style == Furnishing.Cheap ? 3 : 6)]);
                x += q + .04f;
            }
        }
        k.Draw(canvas);
    });

    /// <summary>Where somebody does what only they do.</summary>
    static void Spot(Scene s, float a, float b) =>
        s.Places.Add(new(OfficeObjectType.SpecialPoint, s.Facing(us: true), new(a, b), Cells(a - .3f, b - .3f, .6f, .6f)));

    /// <summary>Where people come in and leave, before a door that hangs in the main wall.</summary>
    static void Exit(Scene s, float a) => s.Places.Add(new(OfficeObjectType.Door, s.Facing(us: true), new(a, .4f), default));

    /// <summary>
    /// A strip comes in at a = 0, b = 2 to 4, and the next one leaves from the middle of the front, so there and between stays free, as does a
    /// cell beside each chair. The walls of the room below hide the foremost corner, where nobody should sit.
    /// </summary>
    static void Furnish(Scene s, int room)
    {
        var fancy = s.Style == Furnishing.Splendid;
        SKColor[] files = [Palette.Red, Palette.Blue, Palette.Green, Palette.Manila, Palette.Yellow];
        switch (room)
        {
            case 1: // General Affairs: the chief's desk before the window, three desks, the vending machine, the stairs down to the soup
                ChiefDesk(s, .8f, 1.1f);
                Worktop(s, 0, 5, Palette.Pink);
                Worktop(s.Turned, 4, 3, Palette.Sky);
                Worktop(s, 4, 4, Palette.Mint);
                Sofa(s.Turned, 2.2f, .05f, Palette.Green, 1.6f);
                Vendor(s, 3.1f, .1f);
                Stand(s, "plant", .45f, 1.5f, s.Pick(.5f, .8f, 1));
                if (s.Style != Furnishing.Cheap)
                    Stand(s, "copier", .5f, .6f, .7f);
                Spot(s, 4.5f, 1.5f);
                Exit(s, 5.15f);
                break;
            case 2: // Infirmary: two beds, medicine, desks for the nurse and whoever helps
                Bed(s, .1f, .1f);
                Bed(s, 1.9f, .1f);
                if (s.Style != Furnishing.Cheap)
                    Shelf(s, 3.15f, 1, 78, Palette.Card, [Palette.Sky, Palette.Green, Palette.Pink]);
                Worktop(s, 4, 3, Palette.Mint);
                Worktop(s.Turned, 4, 4, Palette.Pink);
                Sofa(s.Turned, 4.2f, .05f, Palette.Green, 1.6f);
                Stand(s, "scale", 4.45f, .6f, .7f);
                Spot(s, 1.5f, 2.6f);
                Exit(s, 5.15f);
                break;
            case 3: // Planning: a round table for many ideas
                Table(s, 3, 1);
                Worktop(s.Turned, 0, 1, Palette.Yellow);
                Worktop(s.Turned, 0, 5, Palette.Mint);
                Worktop(s, 0, 5, Palette.Sky);
                Worktop(s.Turned, 4, 4, Palette.Yellow);
                Stand(s, "plant", 5.5f, 2.5f, s.Pick(.5f, .8f, 1));
                if (fancy)
                    Stand(s, "globe", 1.5f, 3.5f, .9f);
                Spot(s, 5.5f, 3.5f);
                break;
            case 4: // Records: shelves up to the ceiling
                Shelf(s, .1f, 1.85f, 92, Palette.Bark, files);
                if (s.Style == Furnishing.Cheap)
                    Stand(s, "box-pile", 3.5f, .6f, .8f);
                else
                    Shelf(s, 2.05f, 1.85f, 92, Palette.Bark, files);
                Stand(s, "ladder", 2.5f, .9f, .8f);
                Worktop(s, 4, 0, Palette.Lilac, behind: false);
                Worktop(s, 4, 3, Palette.Lilac);
                Worktop(s, 0, 5, Palette.Sky);
                Worktop(s.Turned, 4, 4, Palette.Pink);
                if (fancy)
                    Stand(s, "globe", 1.5f, 3.5f, .9f);
                Spot(s, 1.5f, 1.5f);
                break;
            case 5: // Accounts: a counter, the safe, a pig
                Safe(s, 4.1f, .1f);
                Worktop(s.Turned, 0, 3, Palette.Yellow);
                Worktop(s, 0, 5, Palette.Pink);
                Worktop(s.Turned, 4, 4, Palette.Mint);
                Sofa(s, 4.2f, 2, Palette.Orange, 1.6f);
                Stand(s, s.Style == Furnishing.Cheap ? "coins" : "piggy", 4.6f, 1.5f, fancy ? 1.1f : .75f);
                Spot(s, 1.5f, 1.5f);
                Exit(s, .75f);
                break;
            default: // Storeroom
                Rack(s, .1f, 1.85f);
                Vendor(s, 2.1f, .1f);
                Stand(s, "chest", 3.5f, .6f, fancy ? 1 : .75f);
                Worktop(s, 4, 0, Palette.Sky, behind: false);
                Worktop(s.Turned, 2, 5, Palette.Mint);
                Worktop(s, 0, 5, Palette.Sky, false);
                Worktop(s, 4, 5, Palette.Pink);
                Stand(s, "trolley", 2.5f, 4.5f, .8f);
                Stand(s, "box-pile", 2.5f, 5.5f, .8f);
                Spot(s, .5f, 1.5f);
                break;
        }
    }

    /// <summary>The chief sits behind it at a + 1.2, b − 0.35: mug, telephone, a name plate, nothing to read.</summary>
    static void ChiefDesk(Scene s, float a, float b) => s.Add(Cells(a, b, 2.4f, 1.1f), canvas =>
    {
        Shadow(canvas, s.At, a, b, 2.4f, 1.1f);
        var k = s.Pick(Carton, Palette.Bark, Palette.Brick);
        new Blocks(s.At).Box(a + .08f, b + .08f, 0, 2.24f, .94f, 31, k).Box(a, b, 31, 2.4f, 1.1f, 7, Palette.Tint(k, .15f))
            .OnAlong(a + .2f, b + 1.02f, 27, 80, p =>
                {
                    if (s.Style != Furnishing.Cheap)
                        Paper.Stroke(p, "B2 2 76 20 3", Palette.Yellow, 3);
                    Paper.Box(p, new(24, 5, 56, 19), 2,
                Palette.Yellow);
                    Paper.Line(p, 30, 12, 50, 12, Palette.Ink, 3);
                })
            .OnTop(a + .25f, b + .4f, 38, p =>
            {
                Paper.Box(p, new(0, 0, 30, 20), 2, Palette.Green);
                Paper.Box(p, new(5, 3, 25, 17), 1, Palette.Card);
            }).Draw(canvas);
        var phone = s.At.At(a + 2, b + .5f, 38);
        Paper.Piece(canvas, $"M{phone.X - 12} {phone.Y + 4}l3 -12h18l3 12z", Palette.Red, 3, 3);
        Paper.Piece(canvas, $"B{phone.X - 14} {phone.Y - 15} 28 8 4", Palette.Red, 3, 0);
    }, new(OfficeObjectType.SectionChief, s.Facing(us: true), new(a + 1.2f, b - .35f), Cells(a + .4f, b - .8f, 1.6f, .8f)));

    static void Bed(Scene s, float a, float b) => s.Add(Cells(a, b, 1.1f, 2.1f), canvas =>
    {
        Shadow(canvas, s.At, a, b, 1.1f, 2);
        var k = s.Pick(Carton, Palette.Steel, Palette.Yellow);
        new Blocks(s.At).Box(a, b, 0, 1.1f, .12f, 34, k).Box(a, b + .1f, 8, 1.1f, 2, 9, k).Box(a + .03f, b + .12f, 17, 1.04f, 1.95f, 7,
            Palette.Card).Box(a + .2f, b + .2f, 24, .7f, .4f, 5, Palette.White).Draw(canvas);
        new Blocks(s.At).Box(a + .01f, b + .8f, 20, 1.08f, 1.3f, 9, s.Pick(Palette.PaperShade, Palette.Mint, Palette.Pink)).Draw(canvas, 2.6f);
    });

    /// <summary>A round one, its middle at a, b.</summary>
    static void Table(Scene s, float a, float b) => s.Add(Cells(a - .9f, b - .9f, 1.8f, 1.8f), canvas =>
    {
        var p = s.At.At(a, b);
        var k = s.Pick(Carton, Palette.Wood, Palette.Brick);
        Paper.Fill(canvas, $"O{p.X + 6} {p.Y + 4} 56 24", Palette.Ink.WithAlpha(45));
        Paper.Piece(canvas, $"B{p.X - 12} {p.Y - 26} 24 30 4", Palette.Shade(k, .2f), 3.2f, 0);
        Paper.Piece(canvas, $"M{p.X - 58} {p.Y - 32}v7a58 26 0 0 0 116 0v-7z", Palette.Shade(k, .15f), 3.2f, 0);
        Paper.Piece(canvas, $"O{p.X} {p.Y - 32} 58 26", Palette.Tint(k, .3f), 3.2f, 0);
        Paper.Fill(canvas, $"M{p.X - 30} {p.Y - 36}l18 -7l12 6l-18 8z", Palette.Card);
        Paper.Fill(canvas, $"M{p.X + 6} {p.Y - 24}l18 -7l12 6l-18 8z", Palette.Yellow);
    });

    static void Safe(Scene s, float a, float b) => s.Add(Cells(a, b, 1.5f, 1), canvas =>
    {
        Shadow(canvas, s.At, a, b, 1.5f, 1);
        var k = s.Pick(Palette.Stone, Palette.Char, Palette.Yellow);
        new Blocks(s.At).Box(a, b, 0, 1.5f, 1, 66, k).OnAlong(a, b + 1, 66, 60, p =>
        {
            Paper.Stroke(p, "B7 7 46 52 4", Palette.Shade(k, .3f), 4);
            Paper.Fill(p, "O31 33 14", Palette.Steel);
            Paper.Fill(p, "O31 33 9", Palette.Ink);
            Paper.Line(p, 31, 21, 31, 45, Palette.Card, 4);
            Paper.Line(p, 19, 33, 43, 33, Palette.Card, 4);
        }).Draw(canvas);
    });
}
