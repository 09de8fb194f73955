/*
 * Paints the pictures of one comic page with code instead of image files. Parts is the way in: a
 * caller looks up a name and gets a method that paints on the canvas handed to it. The frames go
 * through Comic.Panel, which clips to a hand-cut outline, runs the painting code and inks the edge
 * afterwards; star, beer and noteEF are painted without that clip, so they may cross a panel's
 * edge. Nothing is kept between calls. Within a method the order of calls is the order of depth:
 * what comes later covers what came before.
 */
namespace Bake.Art;

/// <summary>The party is over, for everybody but one.</summary>
static class ComicPage1
{
    /// <summary>
    /// The entries are set through the indexer, so a name used twice would silently replace the
    /// earlier method instead of throwing.
    /// </summary>
    public static readonly Dictionary<string, Action<SKCanvas>> Parts = new()
    {
        ["frame01"] = NightTown, ["star"] = FallingPin, ["frame02"] = EmptyChairs, ["frame03"] = Toast, ["beer"] = Mug,
        ["frame04"] = Song, ["noteEF"] = Note, ["frame05"] = Rings, ["frame06"] = LockerOpens,
    };

    // ---------- 1: one window is still lit ----------

    static void NightTown(SKCanvas c) => Comic.Panel(c, "M20 20H620V266L20 280z", c =>
    {
        // The gradient spans the panel's full height, 20 to 280; the clip then cuts it along the
        // lower edge, which rises from 280 on the left to 266 on the right.
        Comic.Sky(c, new(20, 20, 620, 280), SKColor.Parse("#262A57"), SKColor.Parse("#8A7DB0"));
        Paper.Fill(c, "O92 82 38", Palette.Paper);
        Paper.Stroke(c, "M68 94a27 27 0 1 1 42 8", Palette.PaperShade, 7);
        foreach (var (x, y, r) in new[] { (176, 50, 5), (150, 118, 3), (40, 150, 3), (392, 44, 4), (356, 110, 3), (588, 150, 4),
            (500, 160, 3), (34, 40, 4),
            (460, 56, 3) })
            Paper.Fill(c, $"X{x} {y} {r * 1.9f} {r * .6f} 4", Palette.Paper);
        // Place, width and height of pale houses in the distance. Their boxes end at 290, below
        // the slanting edge, so no gap shows under them: (10, 70, 60) covers 10 to 80 across and
        // 220 to 290 down, and the clip takes its first 10 pixels.
        foreach (var (x, w, h) in new[] { (10, 70, 60), (84, 54, 92), (330, 66, 84), (402, 50, 64), (470, 84, 90), (560, 70, 66) })
            Paper.Box(c, new(x, 280 - h, x + w, 290), 3, SKColor.Parse("#6A649A"));
        // The last number is the contour before scaling, so it must grow when the scale shrinks.
        // Their product stays near 4 in this street: .86 * 4.6 = 3.96, .7 * 5.7 = 3.99.
        Comic.Prop("house").Stand(c, 58, 290, .86f, 4.6f);
        Comic.Prop("tower").Stand(c, 132, 290, .7f, 5.7f);
        Comic.Prop("house").Stand(c, 364, 290, .82f, 4.8f);
        Comic.Prop("tower").Stand(c, 438, 292, .74f, 5.4f, flip: true);
        Comic.Prop("house").Stand(c, 510, 290, .78f, 5, flip: true);
        Comic.Prop("tower").Stand(c, 584, 290, .86f, 4.6f);
        Office(c, 174, 80);
    });

    /// <summary>Soup below, dispatch above.</summary>
    static void Office(SKCanvas c, float x, float y)
    {
        // From here on places count from the building's own corner. Its wall ends at 210, which is
        // 290 on the page when y is 80, level with the neighbours.
        c.Save();
        c.Translate(x, y);
        Paper.Piece(c, "M0 22H144V210H0z", SKColor.Parse("#7A6FA3"), 5, 9);
        Paper.Piece(c, "M-8 6H152V26H-8z", SKColor.Parse("#5A5488"), 5, 4);
        Creatures.Draw(c, "president", "idle", 112, 4, 30);
        // the lit window
        Paper.Fill(c, "M12 36H104V110H12z", Palette.Ink);
        // Lies 5 inside the ink on all four sides, which leaves a window frame 5 thick.
        Paper.Fill(c, "M17 41H99V105H17z", Palette.Yellow);
        Paper.Fill(c, "M17 41H99V62Q58 84 17 62z", SKColor.Parse("#FFE9A8"));
        c.Save();
        // The chain runs from 12 to 104 and the man is placed at 134, below the sill at 105.
        // Without this clip both would spill over the frame and the wall.
        c.ClipRect(new(17, 41, 99, 105));
        Comic.Chain(c, 12, 42, 104, 42, 9, 6);
        People.Draw(c, "chief", View.Front, "toast", 54, 134, 74, flip: true);
        c.Restore();
        Paper.Fill(c, "M112 40H134V100H112z", SKColor.Parse("#3C4072"));
        Paper.Stroke(c, "M112 40H134V100H112z", Palette.Ink, 5);
        // the soup shop
        Paper.Fill(c, "M10 138H134V200H10z", SKColor.Parse("#4A4578"));
        Drawing.Read("green M0 0H144L152 22H-8z;.card M16 0h22l-2 22h-26zM62 0h18l2 22h-22zM106 0h22l6 22h-24z").Draw(c, 0, 114, 1, 5);
        Drawing.Read("card O20 22 20 5;red M2 22h36c0 12 -8 20 -18 20s-18 -8 -18 -20z;.card 4 M12 12c-4 -5 4 -7 0 -13M26 12c-4 -5 4 -7 0 -13")
            .Draw(c, 52, 148, 1, 4);
        c.Restore();
    }

    /// <summary>A golden drawing pin. It falls 113 to the left and 48 down to this place.</summary>
    static void FallingPin(SKCanvas c)
    {
        // Both wedges narrow to the upper right, back along the fall: this one goes 138 across and
        // 64 up, close to the slope of 48 to 113. If the fall changes, they have to turn with it.
        Paper.Fill(c, "M408 122L546 58L422 144z", Palette.Tint(Palette.Yellow, .6f));
        Paper.Fill(c, "M414 126L500 84L422 138z", Palette.Card);
        c.Save();
        c.Translate(404, 138);
        // The needle is drawn pointing straight down; a turn of 58 degrees clockwise makes it lead
        // to the lower left.
        c.RotateDegrees(58);
        Drawing.Read("steel M-3 10h6v24l-3 8l-3 -8z;yellow M-16 -22h32l-5 9v12l11 13h-44l11 -13v-12z;.#FFE9A8 M-10 -19h7v17h-5v-10z")
            .Draw(c, 0, 0, .8f, 5);
        c.Restore();
    }

    // ---------- 2: paper chains, empty chairs ----------

    static void EmptyChairs(SKCanvas c) => Comic.Panel(c, "M20 294L300 287L288 560H20z", c =>
    {
        // Clear respects the clip, so it fills just the panel. Called outside Comic.Panel it would
        // wipe the whole canvas.
        c.Clear(SKColor.Parse("#EFCF92"));
        Paper.Box(c, new(20, 470, 300, 560), 0, SKColor.Parse("#D9AE70"));
        // Two chains share the point 166, 304 and so look like one that is pinned up in the
        // middle. Their outer ends lie beyond the clip. This one has (int)(152 / 12.5) = 12 steps,
        // hence 13 rings.
        Comic.Chain(c, 14, 312, 166, 304, 30, 10);
        Comic.Chain(c, 166, 304, 310, 308, 24, 10);
        Comic.Prop("chair").Stand(c, 72, 520, .92f, 5);
        Comic.Prop("chair").Stand(c, 160, 520, .92f, 5);
        Comic.Prop("ficus").Stand(c, 244, 512, .95f, 5);
        // The first two hats have the x of the two chairs, 72 and 160, so they float where heads
        // would be. Move a chair and its hat together.
        Comic.Turned(c, Comic.Prop("party-hat"), 72, 368, .62f, -12);
        Comic.Turned(c, Comic.Prop("party-hat"), 160, 368, .62f, 10);
        Comic.Turned(c, Comic.Prop("party-hat"), 234, 378, .62f, -16);
        // The table comes after the chairs and hides their feet, and before the cake and glasses,
        // which stand at 506 to 508, a little in front of its rear edge at 494. It is wider than
        // the panel, so its sides are never seen.
        Paper.Piece(c, "M10 494H310V580H10z", Palette.Card, 5, 0);
        // The hem is one curve of 37 and seven that mirror it, bulging down and up in turn: 8 * 37
        // = 296 leads from 10 to 306, past the panel's right edge.
        Paper.Fill(c, "M10 520q18 16 37 0t37 0t37 0t37 0t37 0t37 0t37 0t37 0v50H10z", Palette.PaperShade);
        Comic.Prop("cake").Stand(c, 116, 508, .8f, 5);
        Comic.Prop("soda").Stand(c, 48, 506, .62f, 6);
        Comic.Prop("soda").Stand(c, 190, 506, .62f, 6);
        Comic.Prop("soda").Stand(c, 246, 506, .62f, 6);
    });

    // ---------- 3: cheers, nobody ----------

    static void Toast(SKCanvas c) => Comic.Panel(c, "M312 287L620 280V560H300z", c =>
    {
        c.Clear(Palette.Yellow);
        Comic.Rays(c, 450, 470, 14, Palette.Tint(Palette.Yellow, .55f));
        Comic.Prop("chair").Stand(c, 352, 560, 1.15f, 4.4f);
        Comic.Turned(c, Comic.Prop("party-hat"), 352, 378, .62f, -8);
        // Placed at 640, 80 below the panel's lower edge, so the clip cuts him off and he seems to
        // stand close to the viewer.
        People.Draw(c, "chief-free", View.Front, "toast", 462, 640, 330, flip: true, mood: "happy");
    });

    /// <summary>Melon soda; pops up over the edge of panel 3.</summary>
    static void Mug(SKCanvas c)
    {
        c.Save();
        c.Translate(560, 352);
        c.RotateDegrees(12);
        // Degrees with y pointing down, so negative angles point upwards: -160 is left and
        // slightly up, -64 is up and to the right. They make four short dashes around the foam.
        foreach (var a in new[] { -160, -128, -96, -64 })
        {
            var (x, y) = (MathF.Cos(a * MathF.PI / 180), MathF.Sin(a * MathF.PI / 180));
            // Ink 13 wide under card 6 wide leaves a contour of 3.5 on either side; the order must
            // stay.
            Paper.Line(c, x * 62, y * 62 - 8, x * 78, y * 78 - 8, Palette.Ink, 13);
            Paper.Line(c, x * 62, y * 62 - 8, x * 78, y * 78 - 8, Palette.Card, 6);
        }
        Drawing.Read("steel 9 M-30 0h-12a13 13 0 0 0 0 28h12;#A9C957 M-32 -16h64l-5 60h-54z;.#CFE48C M-24 -8h9l4 44h-8z;.card O4 14 4O14 26 3O-2 30 3;card M-38 -14c-8 -16 6 -26 16 -22c4 -14 24 -14 28 -2c12 -10 30 0 28 12c10 2 8 18 -4 18c-4 8 -14 6 -16 0c-6 10 -16 8 -18 0c-8 6 -28 8 -34 -6z;red O16 -40 8").Draw(c, 0, 0, 1, 5);
        // A drawing of its own because its contour is 4, not 5, and because it has to lie over the
        // mug's right side.
        Drawing.Read("#F8CFAC O30 8 14 8;#F8CFAC O29 22 14 8;#F8CFAC O27 36 13 7").Draw(c, 0, 0, 1, 4);
        c.Restore();
    }

    // ---------- 4: a song for a stapler ----------

    static void Song(SKCanvas c) => Comic.Panel(c, "M20 572H330L342 820L20 830z", c =>
    {
        c.Clear(Palette.Plum);
        // The beam starts above the panel and ends below it, so neither its tip nor its foot
        // shows. It and the pool of light come before the singer, who would otherwise be tinted by
        // them.
        Paper.Fill(c, "M196 560L330 840H20z", Palette.Tint(Palette.Plum, .3f));
        Paper.Fill(c, "O170 822 130 22", Palette.Tint(Palette.Yellow, .5f));
        People.Draw(c, "chief-singing", View.Side, "sing", 140, 824, 232);
        Creatures.Draw(c, "president", "hurt", 292, 818, 66);
    });

    /// <summary>Swings by 20 degrees to both sides around its upper end.</summary>
    static void Note(SKCanvas c) => Drawing.Read("yellow M14 8L54 0V52a14 11 0 1 1 -11 -10V20L25 24V60a14 11 0 1 1 -11 -10z").Draw(c, 268, 590, 1, 5);

    // ---------- 5: the order ----------

    /// <summary>The slip lies sideways: its head is on the left, its lines run downwards. Held upright, the rings would read otherwise.</summary>
    static void Rings(SKCanvas c) => Comic.Panel(c, "M342 572H620V812L354 820z", c =>
    {
        c.Clear(Palette.Wood);
        for (var y = 596; y < 830; y += 44)
            Paper.Line(c, 340, y, 620, y + 6, Palette.Shade(Palette.Wood, .12f), 4);
        c.Save();
        // The slip is laid out straight and turned as a whole around a point close to its middle,
        // so it tilts without wandering off.
        c.RotateDegrees(-4, 480, 720);
        Paper.Piece(c, "B362 648 244 148 4", Palette.Paper, 5, 5, 7);
        Paper.Box(c, new(370, 656, 390, 788), 3, Palette.Mint);
        Paper.Line(c, 400, 658, 400, 786, Palette.Sky, 4);
        // A nested state keeps the quarter turn to the icon; after its Restore the tilt of the
        // slip is still in force for the card field.
        c.Save();
        c.Translate(442, 690);
        c.RotateDegrees(90);
        Icons.Draw(c, "attack", 0, 0, 36);
        c.Restore();
        Paper.Piece(c, "B446 666 146 110 6", Palette.Card, 4, 0);
        c.Restore();
        // Drawn after the tilt is undone, in places of the page. The rings lie side by side, 452
        // to 514 and 512 to 574; a quarter turn of the slip would put one above the other, so they
        // must stay on a level.
        Paper.Stroke(c, "M514 716a31 29 0 1 0 0 5M512 718a31 29 0 1 0 62 -3a31 29 0 1 0 -62 3", SKColor.Parse("#8FBF5A"), 11);
        Paper.Stroke(c, "M462 702q6 -12 18 -12M526 698q6 -10 18 -11", SKColor.Parse("#CFE48C"), 4);
        Paper.Fill(c, "O452 756 5O582 744 4O446 690 3", SKColor.Parse("#8FBF5A"));
        // the mug that made them, and the stamp on its way down
        Drawing.Read("steel 9 M62 24h14a13 13 0 0 1 0 30h-14;#A9C957 M4 -20h60l-4 92h-52z;.#CFE48C M12 -20h9l2 84h-8z").Draw(c, 344, 560, .9f, 5);
        // The stamp's shadow, see-through and apart from the stamp, shows that it has not touched
        // the paper yet.
        Paper.Box(c, new(520, 672, 606, 688), 8, Palette.Ink.WithAlpha(60));
        Icons.Get("seal").Draw(c, 496, 572, 2.1f, 2.4f);
        Drawing.Read("card M56 -30h60v40h-60z;#F8CFAC M20 6c-10 0 -14 12 -8 18c-6 6 -2 16 6 18c2 8 12 10 18 8h26c14 0 20 -10 20 -24v-28h-40c-12 0 -20 2 -22 8z;.#E0A98A 4 M14 24h22M20 42h18").Draw(c, 530, 566, 1, 5);
    });

    // ---------- 6: behind him ----------

    static void LockerOpens(SKCanvas c) => Comic.Panel(c, "M20 842L620 824V1116H20z", c =>
    {
        c.Clear(SKColor.Parse("#6E6496"));
        Paper.Box(c, new(20, 1050, 620, 1116), 0, SKColor.Parse("#574E7C"));
        // Counts down so that a locker covers the edge of its right neighbour: i = 9 stands at
        // 590, i = 1 at 142. Place 86, for i = 0, is left free for the open one, which is painted
        // by hand below.
        for (var i = 9; i > 0; i--)
            Comic.Prop("locker").Stand(c, 86 + i * 56, 1062, 1.34f, 3.7f);
        Comic.Chain(c, 200, 850, 400, 842, 16, 9);
        Comic.Chain(c, 400, 842, 630, 836, 20, 9);
        // locker one: a bright day behind the door
        Paper.Fill(c, "M100 880L470 1120H70z", Palette.Tint(Palette.Yellow, .5f).WithAlpha(140));
        Paper.Piece(c, "B54 890 62 172 4", SKColor.Parse("#FFF3B8"), 5, 0);
        Drawing.Read("leaf M0 40C0 20 4 8 10 0C12 14 12 28 10 40zM12 40C14 24 20 16 28 12C26 24 24 34 20 40z;yellow M26 40V8l4 -8l4 8v32z;.paper M26 8l4 -8l4 8z").Draw(c, 80, 1022, 1, 4);
        // The door shares the opening's left side, 54 from 890 to 1062, as its hinge. Its free
        // edge is taller, 878 to 1078, and so seems to swing towards the viewer. It comes last to
        // cover part of the bright inside.
        Paper.Piece(c, "M54 890L88 878V1078L54 1062z", Palette.Tint(Palette.Stone, .25f), 5, 0);
        Paper.Fill(c, "M62 904L80 898V922L62 926z", Palette.Card);
        Paper.Stroke(c, "M63 944L80 939M63 954L80 949M63 964L80 959", Palette.Shade(Palette.Stone), 4);
        Paper.Line(c, 80, 984, 80, 1000, Palette.Yellow, 6);
        // locker ten: back in five minutes
        Paper.Piece(c, "M568 954L606 951L608 992L570 995z", Palette.Yellow, 4, 0);
        Paper.Line(c, 577, 966, 598, 964, Palette.Ink, 3.5f);
        Paper.Line(c, 578, 978, 591, 977, Palette.Ink, 3.5f);
        // Placed far below the panel's edge; the table that follows hides him from 1072 down, so
        // he seems to sit behind it.
        People.Draw(c, "chief", View.Front, "sip", 330, 1186, 256, mood: "happy");
        Paper.Piece(c, "M206 1072H580V1130H206z", Palette.Wood, 5, 6);
        Comic.Prop("sheet").Stand(c, 420, 1082, .6f, 6);
        Icons.Get("seal").Stand(c, 420, 1070, .8f, 4.6f);
        Creatures.Draw(c, "president", "idle", 508, 1074, 70);
    });
}
