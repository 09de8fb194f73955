/*
 * Furnish picks by room number and style what stands where, and calls one builder per thing. A
 * builder draws nothing yet: it adds to the scene a floor rectangle, a drawing action and, where
 * the thing is used, a Use. Room then sorts these pieces by Depth, so the actions run later, from
 * back to front. OnMainWall and OnSideWall differ in that they draw at once, on the wall's own
 * plane, while the wall piece is being drawn. Floor places count in cells, prints on faces in
 * units of 40 to a cell. Desk, Chair and VendingMachine draw single things outside a room, placed
 * so that their user's feet are at 0, 0.
 */
namespace Bake.Art;

/// <summary>What stands and hangs in the six rooms, in three furnishings.</summary>
public static partial class Floorplan
{
    // ---------- walls: 240 wide, 104 high, panelling from 70 down ----------

    static void Hang(SKCanvas canvas, string thing, float x, float y, float scale = .72f)
    {
        // The bounds of a drawing need not begin at 0, so their scaled left and top are taken off,
        // which makes x, y the corner of what is seen. With Bounds.Left = 10 and scale .72 the
        // drawing moves 7.2 to the left.
        var drawing = Things.Get("office/" + thing);
        drawing.Draw(canvas, x - drawing.Bounds.Left * scale, y - drawing.Bounds.Top * scale, scale, 3.5f);
    }

    static void Window(SKCanvas canvas, float x, float y, float w, float h, Furnishing style)
    {
        // x, y, w and h measure the opening, and the frame reaches 4 beyond it all round: a window
        // at x = 24 that is 46 wide covers 20 to 74.
        Paper.Box(canvas, new(x - 4, y - 4, x + w + 4, y + h + 4), 3, Palette.Ink);
        Paper.Box(canvas, new(x - 1, y - 1, x + w + 1, y + h + 1), 2, style == Furnishing.Splendid ? Palette.Yellow : Palette.Card);
        Paper.Box(canvas, new(x + 3, y + 3, x + w - 3, y + h - 3), 1, Palette.Tint(Palette.Sky, .2f));
        Paper.Fill(canvas, $"M{x + 6} {y + h - 8}h{w * .45f}q2 -8 -8 -8q-6 -8 -14 0q-8 0 -8 8z", Palette.Card);
        Paper.Line(canvas, x + w / 2, y + 2, x + w / 2, y + h - 2, style == Furnishing.Splendid ? Palette.Yellow : Palette.Card, 4);
        if (style == Furnishing.Cheap)
            Paper.Line(canvas, x + w * .6f, y + 8, x + w * .9f, y + h * .6f, Palette.Manila, 6);
        if (style != Furnishing.Splendid)
            return;
        // Both curtains are 12 wide and straddle the frame's edges, from x − 8 to x + 4 and from x
        // + w − 4 to x + w + 8. They come last to cover the frame, and need 4 more room on either
        // side than it does.
        foreach (var q in new[] { x - 8, x + w - 4 })
            Paper.Piece(canvas, $"M{q} {y - 6}h12q4 {h * .6f} 0 {h + 10}h-12z", Palette.Brick, 3, 0);
    }

    static void Door(SKCanvas canvas, float x, SKColor colour)
    {
        // The door runs down to Wall, the floor line, and so covers the panelling that Raise has
        // painted before. Its leaf has its middle at x + 19, and the Exit in Furnish must agree
        // with that: 186 + 19 = 205, at 40 to a cell 5.125, next to the exit at 5.15.
        Paper.Box(canvas, new(x - 4, 16, x + 42, Wall), 3, Palette.Ink);
        Paper.Box(canvas, new(x, 20, x + 38, Wall), 2, colour);
        Paper.Box(canvas, new(x + 6, 27, x + 32, 54), 2, Palette.Tint(Palette.Sky, .3f));
        Paper.Fill(canvas, $"O{x + 31} 66 3.5", Palette.Yellow);
    }

    static void OnMainWall(SKCanvas canvas, Scene scene, int room)
    {
        var style = scene.Style;
        switch (room)
        {
            case 1:
                Window(canvas, 24, 14, 46, 40, style);
                Hang(canvas, "notice", 92, 14);
                Door(canvas, 186, Palette.Brick);
                // Drawn last, so that the chain hangs in front of the window frame and the door,
                // whose tops at 10 and 16 it crosses.
                Chain(canvas);
                break;
            case 2:
                Window(canvas, 22, 14, 46, 40, style);
                Hang(canvas, "eye-chart", 88, 12);
                if (style != Furnishing.Cheap)
                    Hang(canvas, "clock", 132, 14, .9f);
                Door(canvas, 186, Palette.Green);
                break;
            case 3:
                Hang(canvas, "whiteboard", 20, 12, style == Furnishing.Cheap ? .55f : .78f);
                Hang(canvas, "notes", 132, 14);
                // The darts take the window's place; both would begin at about 184, so only one of
                // them can hang there.
                if (style == Furnishing.Splendid)
                    Hang(canvas, "darts", 182, 18);
                else
                    Window(canvas, 190, 14, 38, 38, style);
                break;
            case 4:
                if (style != Furnishing.Cheap)
                    Window(canvas, 98, 12, 42, 40, style);
                Hang(canvas, "clock", 190, 18, .9f);
                break;
            case 5:
                Hang(canvas, "profit", 18, 16, .75f);
                Window(canvas, 88, 14, 42, 40, style);
                Hang(canvas, "calendar", 152, 20, .85f);
                // This room is mirrored, and the door's middle at 211 is 29 short of the wall's
                // right end. 29 / 40 = .725 agrees with the exit at .75 in Furnish; move the two
                // together.
                Door(canvas, 192, Palette.Bark);
                break;
            case 6:
                Window(canvas, 186, 12, 38, 26, style);
                break;
        }
    }

    /// <summary>Paper chains of a year-end party that one person thinks is still on.</summary>
    static void Chain(SKCanvas canvas)
    {
        SKColor[] k = [Palette.Red, Palette.Yellow, Palette.Mint, Palette.Pink, Palette.Sky];
        for (var i = 0; i < 30; i++)
        {
            // Rings are 8 apart and 10 wide, so neighbours overlap by 2 and look linked. Thirty of
            // them reach from 4 to 236 on the wall's 240.
            var x = 4 + i * 8f;
            // The absolute sine over three half turns gives three swags: the chain is held up at y
            // = 7 for i = 0, 10 and 20, and sags to 17 for i = 5, 15 and 25.
            var y = 7 + 10 * MathF.Abs(MathF.Sin(i / 30f * MathF.PI * 3));
            Paper.Stroke(canvas, $"O{x} {y} 5 3.5", k[i % 5], 3);
        }
    }

    static void OnSideWall(SKCanvas canvas, Scene scene)
    {
        // Here the chain comes first, so the window frame covers it, the other way round than on
        // the main wall.
        Chain(canvas);
        Window(canvas, 22, 14, 46, 40, scene.Style);
        Hang(canvas, "calendar", 92, 18, .85f);
        Hang(canvas, "stamps", 140, 34, .8f);
        if (scene.Style == Furnishing.Splendid)
        {
            // The plate ends at 30 because the stamps begin at 34 right below it.
            Paper.Box(canvas, new(140, 8, 186, 30), 2, Palette.Ink);
            Paper.Box(canvas, new(143, 11, 183, 27), 1, Palette.Yellow);
        }
    }

    // ---------- things on the floor ----------

    /// <summary>One desk by itself. Whoever works there sits behind it, or in front with their back to us; their feet are at 0, 0.</summary>
    public static void Desk(SKCanvas canvas, Iso at, Furnishing style, bool behind = true, bool isChief = false)
    {
        // A scene made just to reuse the room's builders. It needs some Look, but neither desk
        // reads it, so the first one does for any room.
        var scene = new Scene(at, style, Looks[0]);
        // The offsets undo those in the builders' Use, which puts the feet at 0, 0: behind, −1.2 +
        // 1.2 and .35 − .35; in front of a worktop, −1 + 1 and −1.4 + 1.4. The flag only moves the
        // desk and is not passed on, so no chair is drawn here.
        if (isChief)
            ChiefDesk(scene, -1.2f, behind ? .35f : -1.5f);
        else
            Worktop(scene, -1, behind ? .35f : -1.4f, Palette.Pink);
        // Single throws unless the builder has added exactly one piece, so the chief's desk and
        // the worktop must each stay one piece. Its floor and its Use are not needed here.
        scene.Things.Single().Draw(canvas);
    }

    /// <summary>The chair of somebody who shows their back, seen over their feet at 0, 0.</summary>
    public static void Chair(SKCanvas canvas, Iso at, Furnishing style)
    {
        var colour = new Scene(at, style, Looks[0]).Pick(Carton, Palette.Green, Palette.Red);
        Reflect(canvas, at, iso =>
        {
            // The leg is drawn by itself beforehand, so that the seat covers its upper end.
            new Blocks(iso).Box(-.08f, .02f, 0, .16f, .16f, 12, Palette.Char).Draw(canvas, 2.6f);
            new Blocks(iso).Box(-.3f, -.1f, 11, .6f, .36f, 5, colour).Box(-.3f, .2f, 14, .6f, .08f, 20, colour).Draw(canvas, 2.6f);
        });
    }

    /// <summary>How far before the middle of a vending machine its customers stand.</summary>
    const float Before = .95f;

    /// <summary>The vending machine by itself; its customer's feet are at 0, 0.</summary>
    public static void VendingMachine(SKCanvas canvas, Iso at, Furnishing style)
    {
        var scene = new Scene(at, style, Looks[0]);
        // Vendor puts the customer at a + .5, b + .4 + Before; with these values both sums are 0.
        Vendor(scene, -.5f, -.4f - Before);
        scene.Things.Single().Draw(canvas);
    }

    static readonly SKColor Carton = SKColor.Parse("#CFA06E");

    static void Shadow(SKCanvas canvas, Iso iso, float a, float b, float w, float d)
    {
        // The shape lies flat on the floor at height 0. It has to be drawn before the thing, which
        // would otherwise be darkened by it.
        using var shape = iso.Shape((a, b, 0), (a + w, b, 0), (a + w, b + d, 0), (a, b + d, 0));
        canvas.Save();
        // The shift is in canvas units, after projection, so the shadow falls to the lower right
        // in mirrored rooms too. Only inside Reflect does it turn with the canvas and fall to the
        // left.
        canvas.Translate(7, 5);
        Paper.Fill(canvas, shape, Palette.Ink.WithAlpha(45));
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
        // The canvas is flipped about x = 0, so the place is negated to land where it was: X = 100
        // is drawn at −100 and flipped back to 100. The action must use the Iso it is given; with
        // the mirrored one it would be turned twice. Lettering drawn in here would come out
        // reversed.
        draw(at.Mirrored ? new(-at.X, at.Y) : at);
        canvas.Restore();
    }

    /// <summary>
    /// Create takes width and depth, whereas the constructor of SKRect takes the right and bottom
    /// edges.
    /// </summary>
    static SKRect Cells(float a, float b, float w, float d) => SKRect.Create(a, b, w, d);

    /// <summary>A desk 2 × 1 whose owner sits behind it at a + 1, b − 0.35, or before it at a + 1, b + 1.4.</summary>
    static void Worktop(Scene scene, float a, float b, SKColor paper, bool screen = true, bool behind = true) => scene.Add(Cells(a, b, 2, 1),
        canvas => Reflect(canvas, scene.At, iso =>
    {
        Shadow(canvas, iso, a, b, 2, 1);
        var blocks = new Blocks(iso);
        // Both kinds carry the top at 28, but the cheap board is 5 thick and the others 6, hence
        // 33 or 34 for the papers below.
        if (scene.Style == Furnishing.Cheap)
            blocks.Box(a + .1f, b + .1f, 0, .6f, .8f, 28, Carton).Box(a + 1.3f, b + .1f, 0, .6f, .8f, 28, Carton)
                .Box(a, b, 28, 2, 1, 5, Palette.PaperShade);
        else
            blocks.Box(a + .08f, b + .08f, 0, 1.84f, .84f, 28, scene.Pick(Palette.Wood, Palette.Wood, Palette.Bark))
                .Box(a, b, 28, 2, 1, 6, scene.Pick(Palette.Wood, Palette.Manila, Palette.Brick));
        // The print lies on the front of the body, whose depth ends at .08 + .84 = .92. It is 64
        // wide, which is 1.6 cells, and so leaves .2 free at either end of the top.
        if (scene.Style != Furnishing.Cheap)
            blocks.OnAlong(a + .2f, b + .92f, 24, 64, print =>
            {
                // The default is never drawn, since cheap desks do not get here.
                Paper.Stroke(print, "B3 2 26 18 2B36 2 26 18 2", scene.Pick(default, Palette.Shade(Palette.Wood, .18f), Palette.Yellow), 3);
                if (scene.Style != Furnishing.Normal)
                    return;
                Paper.Line(print, 12, 9, 20, 9, Palette.Yellow, 4);
                Paper.Line(print, 45, 9, 53, 9, Palette.Yellow, 4);
            });
        blocks.OnTop(a + .2f, b + .35f, scene.Style == Furnishing.Cheap ? 33 : 34, print =>
        {
            Paper.Box(print, new(0, 0, 20, 18), 1, Palette.Card);
            Paper.Box(print, new(4, -5, 24, 13), 1, paper);
            Paper.Line(print, 8, 0, 20, 0, Palette.Ink.WithAlpha(120), 2);
            Paper.Line(print, 8, 6, 16, 6, Palette.Ink.WithAlpha(120), 2);
        });
        // The whole desk is one piece at depth a + b + 1.5. Somebody behind it is at a + b + .65
        // and is covered by it; somebody before it is at a + b + 2.4 and covers it, chair
        // included.
        blocks.Draw(canvas);
        if (screen)
            new Blocks(iso).Box(a + 1.5f, b + .3f, 34, .12f, .5f, 20, scene.Pick(Palette.Stone, Palette.Char, Palette.Yellow)).Draw(canvas, 2.6f);
        // The chair gets the iso from Reflect, not scene.At: Chair reflects by itself, and would
        // turn a mirrored one a second time.
        if (!behind)
            Chair(canvas, iso.Move(a + 1, b + 1.4f), scene.Style);
    }), new(OfficeObjectType.Seat, scene.Facing(behind), new(a + 1, behind ? b - .35f : b + 1.4f),
        Cells(a + .3f, behind ? b - .8f : b + 1, 1.4f, .8f)));

    /// <summary>Something upright from the kit, drawn as a cut-out that stands on the floor.</summary>
    static void Stand(Scene scene, string thing, float a, float b, float scale) => scene.Add(Cells(a - .25f, b - .25f, .5f, .5f), canvas =>
    {
        // a, b is the foot of the cut-out. The floor it blocks is half a cell square around that,
        // whatever the size of the drawing.
        var place = scene.At.At(a, b);
        var drawing = Things.Get("office/" + thing);
        var w = drawing.Bounds.Width * scale;
        // The shadow grows with the drawing, but its half height stops at 9: a width of 50 gives
        // 8, a width of 100 gives 9 instead of 16.
        Paper.Fill(canvas, $"O{place.X + 6} {place.Y - 1} {w * .5f} {MathF.Min(9, w * .16f)}", Palette.Ink.WithAlpha(45));
        // Dividing by scale makes up for the scaling of the outline: at .5 the width is 6.8, which
        // at half size is 3.4 again. A cut-out has no sides to project, so in a mirrored room it
        // is flipped instead.
        drawing.Stand(canvas, place.X, place.Y, scale, 3.4f / scale, flip: scene.At.Mirrored);
    });

    /// <summary>Shelves against the main wall, w cells long.</summary>
    static void Shelf(Scene scene, float a, float w, float high, SKColor wood, SKColor[] files) => scene.Add(Cells(a, .05f, w, .7f), canvas =>
    {
        // Must equal the b in Cells above, or people would walk around another place than the one
        // drawn.
        const float b = .05f;
        Shadow(canvas, scene.At, a, b, w, .7f);
        var px = w * 40;
        new Blocks(scene.At).Box(a, b, 0, w, .7f, high, wood).OnAlong(a, b + .7f, high, px, print =>
        {
            // One row for every full 28 of height: 92 gives three rows of 29, 78 gives two of
            // 36.5. A shelf lower than 28 would get no rows and stay a plain block.
            var rows = (int)(high / 28);
            var h = (high - 5) / rows;
            // The seed comes from place and height alone, so a shelf does not depend on what was
            // drawn before it, and the two in room 4 get different files: seeds 92 and 106.
            var dicer = new Dicer((int)(a * 7 + high));
            for (var i = 0; i < rows; i++)
            {
                var y = 4 + i * h;
                Paper.Box(print, new(5, y, px - 5, y + h - 5), 1, Palette.Shade(wood, .45f));
                for (var x = 7f; x < px - 13;)
                {
                    var q = dicer.Next(6, 11);
                    var t = dicer.Next(.55f, .88f) * (h - 5);
                    // A low roll leaves a gap among the files; x moves on all the same. Files
                    // stand on the row's bottom edge and fill at most .88 of its height.
                    if (dicer.Next() > .16f)
                        Paper.Box(print, new(x, y + h - 5 - t, x + q - 1, y + h - 5), 1, files[dicer.Int(files.Length)]);
                    x += q;
                }
            }
        }).Draw(canvas);
    });

    static void Sofa(Scene scene, float a, float b, SKColor colour, float w = 2) => scene.Add(Cells(a, b, w, 1), canvas =>
    {
        Shadow(canvas, scene.At, a, b, w, 1);
        if (scene.Style == Furnishing.Cheap)
        {
            // The cheap one is two cartons, seat and back, without arms.
            new Blocks(scene.At).Box(a, b, 0, w, 1, 18, Carton).Box(a, b, 18, w, .25f, 16, Carton).Draw(canvas);
            return;
        }
        // The arms stick out of the floor rectangle by almost a quarter cell on either side, so
        // leave that much beside a sofa. Whoever sits there is at b + .6, just before the sofa's
        // middle at b + .5, and is therefore sorted in front of it.
        new Blocks(scene.At).Box(a, b, 8, w, .3f, 32, colour).Box(a, b + .2f, 6, w, .85f, 14, Palette.Tint(colour, .2f))
            .Box(a - .22f, b, 4, .25f, 1.05f, 25, colour).Box(a + w, b, 4, .25f, 1.05f, 25, colour).Draw(canvas);
    }, new(OfficeObjectType.RestArea, scene.Facing(us: true), new(a + w / 2, b + .6f), default));

    static void Vendor(Scene scene, float a, float b) => scene.Add(Cells(a, b, 1, .8f), canvas => Reflect(canvas, scene.At, iso =>
    {
        Shadow(canvas, iso, a, b, 1, .8f);
        new Blocks(iso).Box(a, b, 0, 1, .8f, 88, Palette.Red).OnAlong(a, b + .8f, 88, 40, print =>
        {
            Paper.Box(print, new(4, 6, 36, 46), 2, Palette.Card);
            SKColor[] cans = [Palette.Orange, Palette.Green, Palette.Yellow, Palette.Blue];
            // Two rows of four. The term i / 4 shifts the colours of the second row by one, so no
            // two cans above each other are alike: the first column has cans[0] over cans[1], the
            // second cans[3] over cans[0].
            for (var i = 0; i < 8; i++)
                Paper.Box(print, new(7 + i % 4 * 7, 10 + i / 4 * 17, 12 + i % 4 * 7, 22 + i / 4 * 17), 1.5f, cans[(i * 3 + i / 4) % 4]);
            Paper.Box(print, new(8, 62, 32, 74), 2, Palette.Ink);
            Paper.Box(print, new(28, 50, 33, 57), 1, Palette.Yellow);
        }).Draw(canvas);
    }), new(OfficeObjectType.Vending, scene.Facing(us: true), new(a + .5f, b + .4f + Before), default));

    static void Rack(Scene scene, float a, float w) => scene.Add(Cells(a, .05f, w, .8f), canvas =>
    {
        Shadow(canvas, scene.At, a, .05f, w, .8f);
        var blocks = new Blocks(scene.At);
        var post = scene.Pick(Palette.Stone, Palette.Steel, Palette.Yellow);
        // Seeded by place, so that the boxes come out the same whenever this rack is drawn. The
        // rolls follow in a fixed order, width, height, colour; another roll in between changes
        // all boxes after it.
        var dicer = new Dicer((int)a + 3);
        SKColor[] boxes = [Carton, Palette.Manila, Palette.Wood, Palette.Blue, Palette.Green, Palette.Red];
        // Boards are 32 apart. A board of 4 and a box of up to 25 make 29, so boxes stay below the
        // next board.
        foreach (var h in new[] { 4f, 36, 68 })
        {
            blocks.Box(a, .05f, h, w, .8f, 4, post);
            for (var x = a + .06f; x < a + w - .4f;)
            {
                var q = dicer.Next(.42f, .72f);
                // Cheap racks choose among the first three colours only, so the plain ones must
                // stay at the front of the array.
                blocks.Box(x, .15f, h + 4, q, .6f, dicer.Next(13, 25), boxes[dicer.Int(scene.Style == Furnishing.Cheap ? 3 : 6)]);
                x += q + .04f;
            }
        }
        blocks.Draw(canvas);
    });

    /// <summary>Where somebody does what only they do.</summary>
    static void Spot(Scene scene, float a, float b) =>
        scene.Places.Add(new(OfficeObjectType.SpecialPoint, scene.Facing(us: true), new(a, b), Cells(a - .3f, b - .3f, .6f, .6f)));

    /// <summary>Where people come in and leave, before a door that hangs in the main wall.</summary>
    static void Exit(Scene scene, float a) => scene.Places.Add(new(OfficeObjectType.Door, scene.Facing(us: true), new(a, .4f), default));

    /// <summary>
    /// A strip comes in at a = 0, b = 2 to 4, and the next one leaves from the middle of the front, so there and between stays free, as does a
    /// cell beside each chair. The walls of the room below hide the foremost corner, where nobody should sit.
    /// </summary>
    static void Furnish(Scene scene, int room)
    {
        var fancy = scene.Style == Furnishing.Splendid;
        SKColor[] files = [Palette.Red, Palette.Blue, Palette.Green, Palette.Manila, Palette.Yellow];
        // The order of calls hardly matters, as Room sorts by Depth; it decides only between equal
        // depths. Spot and Exit write to Places directly and do not exchange coordinates, so give
        // them the plain scene, not the turned one.
        switch (room)
        {
            case 1: // General Affairs: the chief's desk before the window, three desks, the vending machine, the stairs down to the soup
                ChiefDesk(scene, .8f, 1.1f);
                Worktop(scene, 0, 5, Palette.Pink);
                // Turned shares its lists with the scene but exchanges a and b. Asked for at 4, 3,
                // this desk covers a = 3 to 4 and b = 4 to 6, and its owner sits at 2.65, 5.
                Worktop(scene.Turned, 4, 3, Palette.Sky);
                Worktop(scene, 4, 4, Palette.Mint);
                Sofa(scene.Turned, 2.2f, .05f, Palette.Green, 1.6f);
                Vendor(scene, 3.1f, .1f);
                Stand(scene, "plant", .45f, 1.5f, scene.Pick(.5f, .8f, 1));
                if (scene.Style != Furnishing.Cheap)
                    Stand(scene, "copier", .5f, .6f, .7f);
                Spot(scene, 4.5f, 1.5f);
                Exit(scene, 5.15f);
                break;
            case 2: // Infirmary: two beds, medicine, desks for the nurse and whoever helps
                Bed(scene, .1f, .1f);
                Bed(scene, 1.9f, .1f);
                if (scene.Style != Furnishing.Cheap)
                    Shelf(scene, 3.15f, 1, 78, Palette.Card, [Palette.Sky, Palette.Green, Palette.Pink]);
                Worktop(scene, 4, 3, Palette.Mint);
                Worktop(scene.Turned, 4, 4, Palette.Pink);
                // Turned, it covers a = .05 to 1.05 and b = 4.2 to 5.8, and so keeps clear of the
                // way in at b = 2 to 4.
                Sofa(scene.Turned, 4.2f, .05f, Palette.Green, 1.6f);
                Stand(scene, "scale", 4.45f, .6f, .7f);
                Spot(scene, 1.5f, 2.6f);
                Exit(scene, 5.15f);
                break;
            case 3: // Planning: a round table for many ideas
                Table(scene, 3.15f, 1);
                Worktop(scene.Turned, 0, 0, Palette.Yellow, behind: false);
                Worktop(scene.Turned, 0, 5, Palette.Mint);
                Worktop(scene, 0, 5, Palette.Sky);
                Worktop(scene.Turned, 4, 4, Palette.Yellow);
                Stand(scene, "plant", 5.5f, 2.5f, scene.Pick(.5f, .8f, 1));
                if (fancy)
                    Stand(scene, "globe", 1.5f, 3.5f, .9f);
                Spot(scene, 5.5f, 3.5f);
                break;
            case 4: // Records: shelves up to the ceiling
                Shelf(scene, .1f, 1.85f, 92, Palette.Bark, files);
                if (scene.Style == Furnishing.Cheap)
                    Stand(scene, "box-pile", 3.5f, .6f, .8f);
                else
                    Shelf(scene, 2.05f, 1.85f, 92, Palette.Bark, files);
                // The ladder leans before the second shelf by a narrow margin: its depth is 2.5 +
                // .9 = 3.4, the shelf's 2.975 + .4 = 3.375. At b = .85 the shelf would be drawn
                // over it.
                Stand(scene, "ladder", 2.5f, .9f, .8f);
                Worktop(scene, 4, 0, Palette.Lilac, behind: false);
                Worktop(scene, 4, 3, Palette.Lilac);
                Worktop(scene, 0, 5, Palette.Sky);
                Worktop(scene.Turned, 4, 4, Palette.Pink);
                if (fancy)
                    Stand(scene, "globe", 1.5f, 3.5f, .9f);
                Spot(scene, 1.5f, 1.5f);
                break;
            case 5: // Accounts: a counter, the safe, a pig
                Safe(scene, 4.1f, .1f);
                Worktop(scene.Turned, 0, 3, Palette.Yellow);
                Worktop(scene, 0, 5, Palette.Pink);
                Worktop(scene.Turned, 4, 4, Palette.Mint);
                Sofa(scene, 4.2f, 2, Palette.Orange, 1.6f);
                Stand(scene, scene.Style == Furnishing.Cheap ? "coins" : "piggy", 4.6f, 1.5f, fancy ? 1.1f : .75f);
                Spot(scene, 1.5f, 1.5f);
                Exit(scene, .75f);
                break;
            // Only room 6 gets here from Room, which looks up Looks[room - 1] first and throws for
            // numbers outside 1 to 6.
            default: // Storeroom
                Rack(scene, .1f, 1.85f);
                Vendor(scene, 2.1f, .1f);
                Stand(scene, "chest", 3.5f, .6f, fancy ? 1 : .75f);
                Worktop(scene, 4, 0, Palette.Sky, behind: false);
                Worktop(scene.Turned, 2, 5, Palette.Mint);
                // The bare false is screen, not behind: a desk without a screen, whose owner still
                // sits behind it.
                Worktop(scene, 0, 5, Palette.Sky, false);
                Worktop(scene, 4, 5, Palette.Pink);
                Stand(scene, "trolley", 2.5f, 4.5f, .8f);
                Stand(scene, "box-pile", 2.5f, 5.5f, .8f);
                Spot(scene, .5f, 1.5f);
                break;
        }
    }

    /// <summary>The chief sits behind it at a + 1.2, b − 0.35: mug, telephone, a name plate, nothing to read.</summary>
    static void ChiefDesk(Scene scene, float a, float b) => scene.Add(Cells(a, b, 2.4f, 1.1f), canvas =>
    {
        Shadow(canvas, scene.At, a, b, 2.4f, 1.1f);
        var colour = scene.Pick(Carton, Palette.Bark, Palette.Brick);
        // Body and top add up to 31 + 7 = 38, the height at which the pad and the telephone are
        // placed below; change them together.
        new Blocks(scene.At).Box(a + .08f, b + .08f, 0, 2.24f, .94f, 31, colour).Box(a, b, 31, 2.4f, 1.1f, 7, Palette.Tint(colour, .15f))
            .OnAlong(a + .2f, b + 1.02f, 27, 80, print =>
            {
                if (scene.Style != Furnishing.Cheap)
                    Paper.Stroke(print, "B2 2 76 20 3", Palette.Yellow, 3);
                Paper.Box(print, new(24, 5, 56, 19), 2, Palette.Yellow);
                Paper.Line(print, 30, 12, 50, 12, Palette.Ink, 3);
            })
            .OnTop(a + .25f, b + .4f, 38, print =>
            {
                Paper.Box(print, new(0, 0, 30, 20), 2, Palette.Green);
                Paper.Box(print, new(5, 3, 25, 17), 1, Palette.Card);
            }).Draw(canvas);
        // The telephone is flat paper around a projected point, not a block, so it is drawn after
        // the desk and keeps its shape in a mirrored room.
        var phone = scene.At.At(a + 2, b + .5f, 38);
        Paper.Piece(canvas, $"M{phone.X - 12} {phone.Y + 4}l3 -12h18l3 12z", Palette.Red, 3, 3);
        Paper.Piece(canvas, $"B{phone.X - 14} {phone.Y - 15} 28 8 4", Palette.Red, 3, 0);
    }, new(OfficeObjectType.SectionChief, scene.Facing(us: true), new(a + 1.2f, b - .35f), Cells(a + .4f, b - .8f, 1.6f, .8f)));

    static void Bed(Scene scene, float a, float b) => scene.Add(Cells(a, b, 1.1f, 2.1f), canvas =>
    {
        Shadow(canvas, scene.At, a, b, 1.1f, 2);
        var colour = scene.Pick(Carton, Palette.Steel, Palette.Yellow);
        // From the floor up: a head end 34 high, the frame from 8 to 17, the mattress on it up to
        // 24 and the pillow up to 29.
        new Blocks(scene.At).Box(a, b, 0, 1.1f, .12f, 34, colour).Box(a, b + .1f, 8, 1.1f, 2, 9, colour)
            .Box(a + .03f, b + .12f, 17, 1.04f, 1.95f, 7, Palette.Card).Box(a + .2f, b + .2f, 24, .7f, .4f, 5, Palette.White).Draw(canvas);
        var blanket = scene.Pick(Palette.PaperShade, Palette.Mint, Palette.Pink);
        // Drawn separately so that it lies over the mattress. It is slightly wider, 1.08 against
        // 1.04, starts below the mattress's top and thus hangs over its edges.
        new Blocks(scene.At).Box(a + .01f, b + .8f, 20, 1.08f, 1.3f, 9, blanket).Draw(canvas, 2.6f);
    });

    /// <summary>A round one, its middle at a, b.</summary>
    static void Table(Scene scene, float a, float b) => scene.Add(Cells(a - .9f, b - .9f, 1.8f, 1.8f), canvas =>
    {
        // Blocks have straight edges, so the round table is drawn in canvas units around its
        // projected middle, from the bottom up: shadow, leg, rim, top, papers.
        var place = scene.At.At(a, b);
        var colour = scene.Pick(Carton, Palette.Wood, Palette.Brick);
        Paper.Fill(canvas, $"O{place.X + 6} {place.Y + 4} 56 24", Palette.Ink.WithAlpha(45));
        Paper.Piece(canvas, $"B{place.X - 12} {place.Y - 26} 24 30 4", Palette.Shade(colour, .2f), 3.2f, 0);
        // The rim is the lower half of the same 58 by 26 ellipse as the top, 7 deeper; change both
        // or a gap opens between them.
        Paper.Piece(canvas, $"M{place.X - 58} {place.Y - 32}v7a58 26 0 0 0 116 0v-7z", Palette.Shade(colour, .15f), 3.2f, 0);
        Paper.Piece(canvas, $"O{place.X} {place.Y - 32} 58 26", Palette.Tint(colour, .3f), 3.2f, 0);
        Paper.Fill(canvas, $"M{place.X - 30} {place.Y - 36}l18 -7l12 6l-18 8z", Palette.Card);
        Paper.Fill(canvas, $"M{place.X + 6} {place.Y - 24}l18 -7l12 6l-18 8z", Palette.Yellow);
    });

    static void Safe(Scene scene, float a, float b) => scene.Add(Cells(a, b, 1.5f, 1), canvas =>
    {
        Shadow(canvas, scene.At, a, b, 1.5f, 1);
        var colour = scene.Pick(Palette.Stone, Palette.Char, Palette.Yellow);
        // The door's print covers the whole front: 1.5 cells at 40 are 60 wide, and it hangs from
        // the top edge at 66.
        new Blocks(scene.At).Box(a, b, 0, 1.5f, 1, 66, colour).OnAlong(a, b + 1, 66, 60, print =>
        {
            Paper.Stroke(print, "B7 7 46 52 4", Palette.Shade(colour, .3f), 4);
            Paper.Fill(print, "O31 33 14", Palette.Steel);
            Paper.Fill(print, "O31 33 9", Palette.Ink);
            Paper.Line(print, 31, 21, 31, 45, Palette.Card, 4);
            Paper.Line(print, 19, 33, 43, 33, Palette.Card, 4);
        }).Draw(canvas);
    });
}
