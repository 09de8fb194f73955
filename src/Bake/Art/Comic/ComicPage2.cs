/*
 * Paints a comic page on which a wind full of forms pulls a man into a locker. Parts gives out
 * four clipped panels and three loose forms; the loose ones are lambdas that place the same prop
 * by Comic.Form and have no panel to cut them off. The panels are built from back to front: a
 * ground colour, scenery, then figures and flying paper. The moor behind the locker comes from
 * Worlds, by the number 1, so it follows changes to that world.
 */
namespace Bake.Art;

/// <summary>The delivery takes him along.</summary>
static class ComicPage2
{
    public static readonly Dictionary<string, Action<SKCanvas>> Parts = new()
    {
        ["frame01"] = HeTurns, ["frame02"] = InTheLocker, ["frame03"] = PaperFlies, ["frame04"] = HeadFirst,
        ["paperEF1"] = c => Comic.Form(c, 86, 790, 1.2f, -14), ["paperEF2"] = c => Comic.Form(c, 138, 926, 1.15f, 12, true),
        ["paperEF3"] = c => Comic.Form(c, 88, 1048, 1.1f, -24),
    };

    static void HeTurns(SKCanvas c) => Comic.Panel(c, "M20 20H322L292 372L20 386z", c =>
    {
        c.Clear(Palette.Plum);
        // The rays start 140 away from the centre, leaving a calm disc behind the head. Of the 360
        // / 26 = 13.8 degrees for one ray, .45 is painted, about 6.2.
        Comic.Rays(c, 160, 210, 26, Palette.Tint(Palette.Plum, .55f), 140, .45f);
        // Height 500 means a scale of 2.5; CloseUp divides the contour by it, 6 / 2.5 = 2.4, so it
        // comes out 6 thick like the panel's edge. Placed at 596, he is cut off by the panel's
        // lower edge.
        Comic.CloseUp(c, "chief-stunned", "stand", 152, 596, 500, -5);
        Comic.Startled(c, 262, 104, 62, 12);
    });

    /// <summary>Wind, sky, a far moor. The moor is the first world.</summary>
    static void InTheLocker(SKCanvas c) => Comic.Panel(c, "M334 20H620V356L304 371z", c =>
    {
        c.Clear(SKColor.Parse("#6D7890"));
        Paper.Fill(c, "M300 10H372L384 40V380H300zM640 10H592L580 40V380H640z", SKColor.Parse("#8E9AAF"));
        var inside = new SKRect(384, 40, 580, 380);
        Worlds.View(c, 1, new(inside.Left, inside.Top, inside.Right, 250), 3);
        // Path, trees and ground are held within the door opening by this clip. It has to end
        // before the frame is stroked, or the outer half of that line would be lost.
        c.Save();
        c.ClipRect(inside);
        Worlds.Ground(c, 1, new(inside.Left, 250, inside.Right, 380), 2, .6f);
        Paper.Fill(c, "M474 252Q500 276 456 300T500 384H408Q420 330 444 306T466 252z", World.Of(1).Path);
        Worlds.DrawProp(c, 1, "pencil-tree", 416, 306, .62f);
        Worlds.DrawProp(c, 1, "pencil-tree", 548, 336, .8f);
        Worlds.DrawProp(c, 1, "bush", 506, 288, .5f);
        c.Restore();
        Paper.Stroke(c, "M384 380V40H580V380", Palette.Ink, 6);
        // what the wind brings out
        Comic.Prop("curl").Draw(c, 372, 112, 1, 0);
        Comic.Prop("curl").Draw(c, 316, 222, 1.1f, 0);
        Comic.Prop("curl").Draw(c, 452, 196, .8f, 0);
        Comic.Turned(c, Comic.Prop("shaving"), 352, 166, 1, -20);
        Comic.Turned(c, Comic.Prop("shaving"), 336, 316, 1.3f, 30);
        Comic.Turned(c, Comic.Prop("shaving"), 470, 150, .8f, 60);
    });

    /// <summary>Held by nothing but an umbrella.</summary>
    static void PaperFlies(SKCanvas c) => Comic.Panel(c, "M20 398L620 368V680L20 706z", c =>
    {
        c.Clear(SKColor.Parse("#EFD39B"));
        Paper.Box(c, new(20, 640, 620, 710), 0, SKColor.Parse("#C99F68"));
        foreach (var (x, y, s) in new[] { (30, 430, 1.1f), (240, 420, 1.3f), (60, 560, 1f), (470, 540, 1.1f) })
            Comic.Prop("curl").Draw(c, x, y, s, 0);
        // Desks come before what lies on them. Tray and lamp stand at 600, 76 above this desk's
        // feet; move them along with it.
        Comic.Prop("desk").Stand(c, 104, 676, 1, 5);
        Comic.Prop("tray").Stand(c, 72, 600, .9f, 5);
        Comic.Prop("desk-lamp").Stand(c, 142, 600, .74f, 6);
        Comic.Prop("desk").Stand(c, 526, 664, 1, 5);
        Comic.Form(c, 522, 592, .9f, 0);
        People.Draw(c, "chief-umbrella", View.Side, "brace", 262, 688, 216);
        foreach (var (x, y, s, turn) in new[] { (110, 500, .7f, -20), (196, 442, .6f, 16), (452, 420, .8f, -12), (560, 470, .7f, 24),
            (60, 440, .6f, 30) })
            Comic.Form(c, x, y, s, turn);
        Comic.Turned(c, Comic.Prop("party-hat"), 380, 408, .6f, 50);
        Creatures.Draw(c, "president", "idle", 520, 592, 84); // sits on the only form that stays
    });

    /// <summary>The game zooms into the middle of this panel until all is white.</summary>
    static void HeadFirst(SKCanvas c) => Comic.Panel(c, "M250 708L620 692V1116H206z", c =>
    {
        c.Clear(SKColor.Parse("#3B4270"));
        string[] rings = ["#4F5E96", "#6F8FC0", "#A9D3E3", "#D8ECDC", "#FFF3B8", "#FFFFFF"];
        for (var i = 0; i < rings.Length; i++)
        {
            c.Save();
            c.Translate(452, 872);
            c.RotateDegrees(i * 9 - 20);
            // Shrinks from 1 to .225 over six sheets, the largest first and the white one last, on
            // top in the middle. A seventh colour would still get .07, an eighth a negative size.
            var s = 1 - i * .155f;
            Paper.Piece(c, $"B{-190 * s} {-230 * s} {380 * s} {460 * s} {26 * s}", SKColor.Parse(rings[i]), 0, 0, 0);
            c.Restore();
        }
        foreach (var (x, y, s, turn) in new[] { (300, 770, .8f, -30), (566, 760, .6f, 30), (580, 1010, .8f, 60), (500, 1060, .6f, -10),
            (420, 742, .4f, 10) })
            Comic.Form(c, x, y, s, turn);
        People.Draw(c, "chief-umbrella", View.Side, "dive", 352, 1044, 236);
    });
}
