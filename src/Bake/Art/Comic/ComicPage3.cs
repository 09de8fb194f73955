/*
 * Paints the comic page of the landing: a flight seen from above, a crash into the grass, and a
 * meadow where somebody hides. Parts again gives out methods by name, but the meadow is split up:
 * trees, leaves, slime and the woman behind the bush are separate pictures to be laid over
 * frame03. Their places are those of the whole page and have to be kept in step with Meadow's.
 * Tree and the leaf lambdas reuse one prop at several places and sizes.
 */
namespace Bake.Art;

/// <summary>Starter Plains, somewhat from above.</summary>
static class ComicPage3
{
    public static readonly Dictionary<string, Action<SKCanvas>> Parts = new()
    {
        ["frame01"] = FromAbove, ["frame02"] = Landed, ["surprisedEF"] = Surprise, ["frame03"] = Meadow,
        ["tree1"] = c => Tree(c, 90, 920, 1.1f), ["tree2"] = c => Tree(c, 262, 850, .66f), ["tree3"] = c => Tree(c, 546, 924, 1.25f),
        ["leaf1"] = c => Comic.Turned(c, Comic.Prop("shaving"), 172, 760, 1, -20),
        ["leaf2"] = c => Comic.Turned(c, Comic.Prop("shaving"), 320, 716, .8f, 30),
        ["leaf3"] = c => Comic.Turned(c, Comic.Prop("shaving"), 452, 764, 1.1f, 70),
        ["slime"] = Slime, ["frame03_Main"] = BehindTheBush,
    };

    /// <summary>
    /// Set after Parts, as static fields are filled in the order they are written. That does no
    /// harm, since the methods in Parts read it when they are called, not when they are listed.
    /// </summary>
    static readonly World Plains = World.Of(1);

    static void FromAbove(SKCanvas c) => Comic.Panel(c, "M20 20H620V292L20 314z", c =>
    {
        Worlds.Ground(c, 1, new(20, 20, 620, 320), 4);
        // Begins left of the panel and leaves through its lower edge, so the clip hides both ends.
        // The path is needed only for this call and is freed right after it.
        using (var river = Outline.Read("M-10 206Q90 176 150 220T320 256T470 336H380Q300 296 230 292T90 256T-10 268z"))
            Worlds.Water(c, 1, river);
        Paper.Stroke(c, "M640 120Q520 150 470 90T330 10", Plains.Path, 22);
        foreach (var (x, y, r) in new[] { (66, 84, 36), (140, 128, 28), (132, 54, 26), (548, 196, 38), (486, 244, 28), (590, 262, 30),
            (404, 190, 24) })
            PencilFromAbove(c, x, y, r);
        // he comes down slowly, the delivery faster
        foreach (var (x, y, s, turn) in new[] { (210, 70, .5f, 20), (352, 56, .45f, -30), (216, 176, .42f, 70), (366, 132, .4f, 10) })
            Comic.Form(c, x, y, s, turn);
        // The shadow lies 28 right of the umbrella and 46 below it; this distance is what shows
        // that he is still in the air.
        Paper.Fill(c, "O312 158 36 32", Palette.Ink.WithAlpha(60));
        Drawing.Read("char M-46 18l-22 8l4 12l26 -8zM-40 34l-16 16l10 8l18 -18z;blue X0 0 46 41 8;.#5C8AC8 M0 0L0 -46L32 -30zM0 0L41 4L32 32zM0 0L-14 42L-36 26zM0 0L-42 -6L-30 -32z;wood O0 0 5").Draw(c, 284, 112, 1, 5);
    });

    /// <summary>The shadow tells what it is.</summary>
    static void PencilFromAbove(SKCanvas c, float x, float y, float r)
    {
        c.Save();
        c.Translate(x, y);
        c.RotateDegrees(38);
        // Drawn along the x axis and turned 38 degrees to the lower right. For r = 30 it is 20.4
        // wide, runs straight for 60 and ends in a tip at 81, the outline of a pencil. The crown
        // comes later and covers its root.
        Paper.Fill(c, $"M0 {-r * .34f}H{r * 2}L{r * 2.7f} 0L{r * 2} {r * .34f}H0z", Palette.Ink.WithAlpha(50));
        c.Restore();
        // The number made from the place, such as 66 + 84 = 150, is the same on each run and
        // differs between these trees.
        using (var leaves = Worlds.Blob(x, y, r, r, (int)(x + y), 8, .16f))
            Paper.Piece(c, leaves, Plains.Leaf, 5, 5);
        Paper.Stroke(c, $"M{x - r * .62f} {y - r * .1f}q{r * .1f} {-r * .44f} {r * .5f} {-r * .5f}", Palette.Tint(Plains.Leaf), 4);
        Drawing.Read("yellow M-7 -12H7L14 0L7 12H-7L-14 0z;.paper M-4 -7H4L8 0L4 7H-4L-8 0z;.ink O0 0 3").Draw(c, x, y, r / 30, 4);
    }

    static void Landed(SKCanvas c) => Comic.Panel(c, "M20 328L620 306V618L20 650z", c =>
    {
        c.Clear(Plains.Water);
        // Rays in the full circle around the point of impact; the ground that follows covers most
        // of the lower ones.
        Comic.Rays(c, 230, 560, 20, Palette.Tint(Plains.Water, .5f));
        Paper.Fill(c, "M0 566Q260 520 640 556V660H0z", Plains.Ground);
        Paper.Stroke(c, "M0 566Q260 520 640 556", Palette.Tint(Plains.Ground, .5f), 5);
        Worlds.DrawProp(c, 1, "shaving-flower", 70, 604, 1.1f, ink: 5);
        Worlds.DrawProp(c, 1, "bush", 566, 566, 1, ink: 5);
        Drawing.Read("blue M0 0Q60 74 126 70Q190 66 232 -4Q196 14 176 0Q146 20 118 4Q88 22 62 2Q30 18 0 0z;wood M112 2h8v-70h-8z;wood 7 M116 -66q0 -20 14 -20t14 16").Draw(c, 352, 510, .9f, 5.5f);
        c.Save();
        c.Translate(214, 586);
        // Nearly upside down: the point 0, 210 where he is placed lands near 199, 377 on the page,
        // so his feet are in the air and his head is down by the grass.
        c.RotateDegrees(176);
        People.Draw(c, "chief-landed", View.Side, "landed", 0, 210, 236);
        c.Restore();
        // Nine tufts from 130 to 306, painted after him to hide where his head meets the ground. x
        // % 4 is 2 and 0 in turn, so they stand at 600 and 606 alternately.
        for (var x = 130; x < 310; x += 22)
            Drawing.Read("foliage M0 0L4 -26L9 -6L16 -30L18 -4L26 -20L28 0z", Plains.Dyes).Stand(c, x, 606 - x % 4 * 3, 1, 0);
    });

    static void Surprise(SKCanvas c)
    {
        Drawing.Read("yellow X0 0 70 46 13").Draw(c, 356, 398, 1, 6);
        Comic.Startled(c, 352, 418, 62, 8, "red");
    }

    static void Meadow(SKCanvas c) => Comic.Panel(c, "M20 664L620 640V1116H20z", c =>
    {
        Worlds.View(c, 1, new(20, 640, 620, 800), 5);
        Worlds.Ground(c, 1, new(20, 800, 620, 1116), 3, .8f);
        // The path begins at 872 between 352 and 410, just where the locker stands, and the locker
        // then covers its start.
        Paper.Fill(c, "M352 872Q420 920 300 960T40 1050L20 1116H200Q220 1060 350 990T410 872z", Plains.Path);
        // the way back, for whoever finds it
        Comic.Prop("locker").Stand(c, 380, 880, .66f, 7.5f);
        Paper.Fill(c, "M370 804H390V874H370z", SKColor.Parse("#FFF3B8"));
        Comic.Form(c, 420, 800, .36f, -20);
        Comic.Form(c, 340, 812, .3f, 30, true);
        Worlds.DrawProp(c, 1, "ruler-fence", 500, 884, .6f, ink: 4);
        Worlds.DrawProp(c, 1, "eraser", 66, 1086, 1, ink: 5);
        Worlds.DrawProp(c, 1, "shaving-flower", 262, 1080, .9f, ink: 5);
    });

    static void Tree(SKCanvas c, float x, float y, float scale) => Worlds.DrawProp(c, 1, "pencil-tree", x, y, scale, ink: 5);

    /// <summary>Hops seven times, each 134 to the left and 123 down, from (738, 345); drawn in its fifth hop.</summary>
    static void Slime(SKCanvas c) => Creatures.Draw(c, "1", "walk:.3", 202, 1000, 100);

    static void BehindTheBush(SKCanvas c)
    {
        c.Save();
        // Without Comic.Panel this method needs its own clip: she is placed at 1210 and the bush
        // at 1122, both below the panel's edge at 1116. She comes first so that the bush hides her
        // lower half.
        c.ClipRect(new(20, 640, 620, 1116));
        People.Draw(c, "norma", View.Front, "show", 452, 1210, 250);
        Worlds.DrawProp(c, 1, "bush", 452, 1122, 3.1f, ink: 6);
        c.Restore();
        // The bush covers the inner half of the frame's lower line, so it is drawn again, after
        // Restore, to get its full width of 6.
        Paper.Line(c, 20, 1116, 620, 1116, Palette.Ink, 6);
    }
}
