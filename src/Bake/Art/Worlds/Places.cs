/*
 * Paints the backdrops of the named places on a canvas 640 wide, as layers of cut paper shapes,
 * icons and props. A name looked up in All gives the painter of one layer. The layers only fit
 * together from back to front: the plain name first, then the host, then "-front", because later
 * paint covers earlier. Shrine, fountain, middle and boss have a "-host" painter here, while shop,
 * inn, witch and draw have none and only leave room for a figure. The painters build on shared
 * helpers such as Room, Carpet, Counter and Lair, and agree with each other only through matching
 * coordinates, so moving something in one layer often means moving it in its partner.
 */
namespace Bake.Art;

/// <summary>
/// The places that squares lead to, the same in all worlds: y 78 to 884 of the screen. Their hosts move, so each is drawn in two layers,
/// what lies behind the host and what stands before; the host's feet are named at the place.
/// </summary>
static class Places
{
    /// <summary>
    /// Painters overdraw this box on purpose, with paths from -10 to 650 and down to Foot + 20, so
    /// that the outlines of cut edges fall outside it.
    /// </summary>
    public static readonly SKRect Box = new(0, 78, 640, 884);

    /// <summary>By name; "-front" lies before the host.</summary>
    public static readonly Dictionary<string, Action<SKCanvas>> All = new()
    {
        ["shop"] = ShopBack, ["shop-front"] = ShopFront, ["inn"] = InnBack, ["inn-front"] = InnFront, ["witch"] = WitchBack,
        ["witch-front"] = WitchFront,
        ["draw"] = DrawBack, ["draw-front"] = DrawFront, ["shrine"] = ShrineBack,
        ["shrine-host"] = ShrineCat, ["shrine-front"] = ShrineFront,
        ["fountain"] = FountainBack, ["fountain-host"] = Cooler, ["fountain-front"] = FountainFront,
        ["middle"] = MiddleBack, ["middle-host"] = MiddleShadow, ["middle-front"] = MiddleFront,
        ["boss"] = BossBack, ["boss-host"] = BossShadow, ["boss-front"] = BossFront,
    };

    /// <summary>
    /// Top and Foot repeat the upper and lower edge of Box and have to change with it. Ground is
    /// the line where wall meets floor, and the indoor helpers measure from it.
    /// </summary>
    const float Top = 78, Ground = 440, Foot = 884;

    /// <summary>
    /// Stands a cut with its middle at x and its lowest edge at foot. The ink is divided by the
    /// scale so that outlines come out 4 wide at any size: at 1.5 it asks for 2.67, which grows
    /// back to 4. A scale of zero has no meaning here.
    /// </summary>
    static void Thing(SKCanvas c, string cut, float x, float foot, float scale = 1, bool flip = false) =>
        Drawing.Read(cut).Stand(c, x, foot, scale, 4 / scale, flip: flip);

    /// <summary>Wall with stripes, floor with boards that run towards the door behind the viewer.</summary>
    static void Room(SKCanvas c, SKColor wall, SKColor floor)
    {
        // The order matters: stripes lie on the wall, boards on the floor, and the skirting comes
        // last to cover the seam between them.
        Paper.Box(c, new(0, Top, 640, Ground), 0, wall);
        for (var x = 20; x < 640; x += 60)
            Paper.Box(c, new(x, Top, x + 26, Ground), 0, Palette.Shade(wall, .035f));
        Paper.Box(c, new(0, Ground, 640, Foot), 0, floor);
        // The boards are 62 apart at the wall and 120 apart at the foot, which gives the depth.
        // Board 3 runs from x 506 to x 680. The count goes past both edges so that the corners at
        // the wall are filled too.
        for (var i = -8; i <= 8; i++)
            Paper.Line(c, 320 + i * 62, Ground, 320 + i * 120, Foot, Palette.Shade(floor, .08f), 4);
        // The skirting takes the lowest 18 of the wall, 422 to 440. DrawBack clips its rays at the
        // same height, so the two belong together.
        Paper.Piece(c, $"M-10 {Ground - 18}H650V{Ground}H-10z", Palette.Shade(wall, .22f), 4, 0);
        Paper.Box(c, new(0, Ground + 2, 640, Ground + 12), 0, Palette.Ink.WithAlpha(40));
    }

    /// <summary>
    /// A runner that widens towards the viewer, from 148 at the wall end to 264 at the foot. It
    /// needs the floor of Room beneath it and goes down before anything that stands on it.
    /// </summary>
    static void Carpet(SKCanvas c, SKColor colour)
    {
        Paper.Piece(c, $"M246 {Ground + 20}H394L452 {Foot + 20}H188z", colour, 4, 0);
        // The trim keeps inside the edges, by 14 at the far end (246 to 260) and by 20 at the near
        // end (188 to 208), so it widens with the carpet.
        Paper.Stroke(c, $"M260 {Ground + 20}L208 {Foot + 20}M380 {Ground + 20}L432 {Foot + 20}", Palette.Tint(colour, .5f), 4, 14, 12);
    }

    /// <summary>A board on the wall with things on it.</summary>
    static void Shelf(SKCanvas c, float x, float y, float width, float size, params string[] icons)
    {
        // Each icon is centred in an equal share of the width. With x 16, width 150 and two icons
        // of 64 the left edges are 21.5 and 96.5. Icons overlap once width / count is less than
        // size. They reach 4 below y, which the board then covers.
        for (var i = 0; i < icons.Length; i++)
            Icons.Draw(c, icons[i], x + (i + .5f) * width / icons.Length - size / 2, y - size + 4, size);
        Paper.Piece(c, $"B{x - 6} {y} {width + 12} 14 3", Palette.Wood, 4, 0, 5);
    }

    /// <summary>
    /// The y is the upper edge of the top board, and the whole is 108 high. Things meant to stand
    /// on it get a foot about 4 below y, so that no gap shows.
    /// </summary>
    static void Counter(SKCanvas c, float x, float y, float width, SKColor front)
    {
        Paper.Piece(c, $"B{x + 10} {y + 16} {width - 20} 92 5", front, 4, 6, 8);
        // Three grooves divide the front into quarters. For x 166 and width 308 they fall at 248,
        // 320 and 392.
        for (var i = 1; i < 4; i++)
            Paper.Line(c, x + 10 + (width - 20) * i / 4, y + 32, x + 10 + (width - 20) * i / 4, y + 96, Palette.Shade(front, .16f), 4);
        // Drawn last because it hides the upper 10 of the front, which starts at y + 16 while this
        // board ends at y + 26.
        Paper.Piece(c, $"B{x} {y} {width} 26 6", Palette.Tint(Palette.Wood, .2f), 4, 5);
    }

    /// <summary>
    /// Flags on a sagging string, coloured in turn. At least one colour is needed, since the
    /// remainder by a length of zero throws.
    /// </summary>
    static void Zigzag(SKCanvas c, float y, params SKColor[] colours)
    {
        // The control point at y + 30 pulls the middle of the string down to only y + 8, halfway
        // between it and the ends at y - 14.
        Paper.Stroke(c, $"M-10 {y - 14}Q320 {y + 30} 650 {y - 14}", Palette.Ink, 4);
        for (var i = 0; i < 11; i++)
        {
            var x = 8f + i * 60;
            // The same parabola as the string, set 1 to 2 lower, so flags hang from it without a
            // gap. For y 118 the flag at x 308 starts at about 127, where the string is at about
            // 126. Change the two curves together.
            var d = y - 12 + 21 * (1 - MathF.Pow((x + 24 - 320) / 330, 2));
            Paper.Piece(c, $"M{x} {d}H{x + 44}L{x + 22} {d + 40}z", colours[i % colours.Length], 4, 4, 3);
        }
    }

    /// <summary>Sells you back what you lost. The goat is the shop's extra figure. Host at 320 440, 214 high.</summary>
    static void ShopBack(SKCanvas c)
    {
        Room(c, Palette.Mix(Palette.Manila, Palette.Paper, .45f), Palette.Mix(Palette.Wood, Palette.Paper, .45f));
        Carpet(c, Palette.Green);
        Shelf(c, 16, 236, 150, 64, "item-1", "equip-8");
        Shelf(c, 16, 330, 150, 64, "item-103", "item-42");
        Shelf(c, 474, 236, 150, 64, "item-43", "item-29");
        Shelf(c, 474, 330, 150, 64, "equip-43", "item-22");
    }

    static void ShopFront(SKCanvas c)
    {
        // The counter top at 392 hides the feet of a host standing at 440, so only what is above
        // it shows.
        Counter(c, 166, 392, 308, Palette.Red);
        Thing(c, "card B0 0 54 40 3;.green B0 0 54 10 3;.ink 3 M9 18h36M9 26h28", 226, 396, .9f);
        // Both coins end at 396 (352 + 44 and 358 + 38), the same foot as the card beside them and
        // just inside the counter top.
        Icons.Draw(c, "gold", 392, 352, 44);
        Icons.Draw(c, "gold", 420, 358, 38);
        // Eight strips of 48 make the awning, from 128 to 512. The beam drawn next reaches 12
        // further on both sides and covers their straight upper edges.
        for (var i = 0; i < 8; i++)
            Paper.Piece(c, $"M{128 + i * 48} 128h48v54a24 24 0 0 1 -48 0z", i % 2 == 0 ? Palette.Red : Palette.Card, 4, 4, 0);
        Paper.Piece(c, "B116 104 408 30 6", Palette.Wood, 4, 5);
        Paper.Piece(c, "O320 116 46", Palette.Card, 4, 5, 4);
        Icons.Draw(c, "sq-shop", 286, 80, 68);
        Creatures.Draw(c, "4", "idle", 548, 604, 120);
        Thing(c, "wood B0 30 74 54 3;.wood B0 30 74 12;.card B30 30 14 54;bark M0 30l10 -14h54l10 14z", 96, 620, 1.15f);
        Icons.Draw(c, "equip-7", 74, 486, 70);
    }

    /// <summary>Beds are drawers. Nobody is related to the shopkeeper. Host at 320 446, 196 high.</summary>
    static void InnBack(SKCanvas c)
    {
        Room(c, Palette.Night, Palette.Mix(Palette.Plum, Palette.Night, .5f));
        Carpet(c, Palette.Blue);
        Paper.Piece(c, "O320 176 62", Palette.Shade(Palette.Night, .3f), 6, 0);
        Paper.Fill(c, "O336 164 26", Palette.Yellow);
        // A circle in the colour of the window, laid over the yellow one, leaves a crescent. Both
        // have to use the same shade as the pane.
        Paper.Fill(c, "O348 156 22", Palette.Shade(Palette.Night, .3f));
        foreach (var (x, y) in new[] { (292f, 150f), (300f, 200f), (352f, 208f), (284f, 178f) })
            Paper.Fill(c, $"X{x} {y} 6 2 4", Palette.Paper);
        // The bars span the pane exactly, 176 and 320 plus or minus its radius of 62, and come
        // after moon and stars so that they lie in front.
        Paper.Line(c, 320, 114, 320, 238, Palette.Bark, 6);
        Paper.Line(c, 258, 176, 382, 176, Palette.Bark, 6);
        // Three drawers on the left from top to bottom, then three on the right. Guest 4 lands at
        // x 470, y 208. The empty name at index 2 leaves the lowest drawer on the left without a
        // sleeper.
        string[] guests = ["worker12", "worker33", "", "worker58", "19", "worker71"];
        for (var i = 0; i < 6; i++)
            Drawer(c, i < 3 ? 104 : 470, 96 + i % 3 * 112, guests[i], Quilts[i]);
    }

    static void InnFront(SKCanvas c)
    {
        // Narrow enough to stand between the two stacks of drawers, though it laps 16 over the
        // left one, which ends at 250.
        Counter(c, 234, 394, 172, Palette.Blue);
        Thing(c, "yellow M16 0c8 10 6 18 0 20c-6 -2 -8 -10 0 -20z;card B8 18 16 34 3;steel O16 54 20 6", 372, 398);
        Lettering.Line(c, "z", 262.7f, 136, new(34, FontWeight.Black) { Colour = Palette.Lilac });
        Lettering.Line(c, "Z", 282.1f, 104, new(46, FontWeight.Black) { Colour = Palette.Lilac });
        Thing(c, "plum M4 30c0 -20 30 -26 44 -12l26 8c6 4 4 12 -2 12h-60c-6 0 -8 -4 -8 -8z;.lilac O22 20 12 5", 148, 606, .9f);
        Thing(c, "plum M4 30c0 -20 30 -26 44 -12l26 8c6 4 4 12 -2 12h-60c-6 0 -8 -4 -8 -8z;.lilac O22 20 12 5", 160, 640, .9f);
    }
    /// <summary>
    /// Shares its index with the guests in InnBack, so there must be at least as many quilts as
    /// drawers.
    /// </summary>
    static readonly SKColor[] Quilts = [Palette.Green, Palette.Red, Palette.Yellow, Palette.Plum, Palette.Blue, Palette.Orange];

    /// <summary>A filing drawer with somebody asleep in it; empty: made up for the next guest.</summary>
    static void Drawer(SKCanvas c, float x, float y, string guest, SKColor quilt)
    {
        // At 108 high and a step of 112 in InnBack, stacked drawers keep a gap of 4.
        Paper.Piece(c, $"B{x} {y} 146 108 5", Palette.Steel, 4, 5, 4);
        Paper.Piece(c, $"B{x + 10} {y + 8} 126 66 4", Palette.Shade(Palette.Night, .5f), 4, 0);
        c.Save();
        // Pillow, sleeper and quilt are larger than the opening. The clip lies 2 inside the dark
        // box, so its rim stays visible and nothing spills over the steel.
        c.ClipRect(new(x + 12, y + 10, x + 134, y + 72));
        Paper.Piece(c, $"B{x + 16} {y + 34} 62 44 16", Palette.Card, 4, 5);
        // The name decides who draws it: "19" is a creature, any other name a portrait, and an
        // empty one draws nobody. A further creature as guest needs a case of its own here, or it
        // would be looked up as a portrait.
        if (guest == "19")
            Creatures.Draw(c, "19", "idle", x + 52, y + 134, 128);
        else if (guest != "")
            Portraits.Draw(c, guest, x + 48, y + 36, 62, 66, Frame.None, "happy");
        // Comes after the guest to tuck them in, and is still inside the clip because it is wider
        // than the opening.
        Paper.Piece(c, $"M{x + 8} {y + 70}c30 -14 90 -20 134 -12v30H{x + 8}z", quilt, 4, 4);
        c.Restore();
        // The drawer front is wider than the clip, so it has to wait for Restore. It hides the
        // lower edge of the quilt from y + 70 on.
        Paper.Piece(c, $"B{x + 4} {y + 70} 138 34 4", Palette.Tint(Palette.Steel, .25f), 4, 4, 3);
        Paper.Piece(c, $"B{x + 22} {y + 78} 40 17 2", Palette.Card, 3, 0);
        Paper.Piece(c, $"B{x + 82} {y + 80} 40 12 5", Palette.Char, 3, 0);
    }

    /// <summary>A cat with a box. It belongs to the picture and sits on 320 400.</summary>
    static void ShrineBack(SKCanvas c)
    {
        // The view ends at 420 and the ground begins at 418. The overlap of 2 keeps a seam from
        // showing between them.
        Worlds.View(c, 6, new(0, Top, 640, 420), 5);
        Worlds.Ground(c, 6, new(0, 418, 640, Foot), 4);
        Paper.Piece(c, $"M236 470H404L470 {Foot + 20}H170z", Palette.Mix(Palette.Stone, Palette.Paper, .5f), 4, 0);
        // Each line across the path is 12 longer at both ends than the one before, to keep up with
        // the widening path: the first runs from 232 to 408, the last from 172 to 468.
        for (var i = 0; i < 6; i++)
            Paper.Line(c, 232 - i * 12, 508 + i * 62, 408 + i * 12, 508 + i * 62, Palette.Mix(Palette.Stone, Palette.Paper, .2f), 5);
        // The outer two trees are larger and stand lower, so they seem nearer. The names must
        // exist in the tables of world 6, as Worlds.Prop throws for an unknown one.
        foreach (var x in new[] { 60f, 150f, 490f, 580f })
            Worlds.DrawProp(c, 6, x is 60 or 580 ? "note-tree" : "note-pine", x, x is 60 or 580 ? 478 : 440, x is 60 or 580 ? 1.3f : 1);
        Paper.Piece(c, "B150 430 340 40 6", Palette.Stone, 4, 6, 8);
        // The upper step starts at 396, so that the cat with its foot at 400 rests on it. Move
        // both together.
        Paper.Piece(c, "B176 396 288 38 6", Palette.Tint(Palette.Stone, .25f), 4, 6);
    }

    static void ShrineCat(SKCanvas c) =>
        Thing(c, """
            card M52 292C14 262 26 176 78 152h108c52 24 64 110 26 140z
            card M186 170c26 -22 34 -62 30 -96c-2 -32 48 -32 50 0c4 52 -14 108 -52 136z
            card M46 118c-14 -42 -10 -86 2 -104l40 26c24 -8 60 -8 84 0l40 -26c12 18 16 62 2 104c-14 48 -154 48 -168 0z
            .orange M48 14l40 26c-14 14 -30 20 -46 22c-2 -20 0 -38 6 -48z
            .pink M204 26l-20 14l18 12z
            .ink 7 M78 92c6 -16 26 -16 32 0M150 92c6 -16 26 -16 32 0M114 118c4 12 16 8 16 -2c0 10 12 14 16 2
            .pink O72 114 13 8O188 114 13 8
            .ink 4 M30 100l-24 -6M32 114l-26 4M230 100l20 -4
            .red M62 150c34 18 102 18 136 0l6 14c-36 20 -112 20 -148 0z
            .pink O241 62 11 9
            yellow M98 196c0 -40 64 -40 64 0v44c0 40 -64 40 -64 0z
            .#C58E20 5 M116 196h28M116 214h28M116 232h28
            yellow O130 174 14
            .ink O130 178 4
            """, 326, 400, .98f);

    static void ShrineFront(SKCanvas c)
    {
        Paper.Piece(c, "B244 424 152 76 6", Palette.Red, 4, 6, 6);
        Paper.Piece(c, "B258 440 124 12 5", Palette.Ink, 0, 0);
        Icons.Draw(c, "star", 300, 452, 42);
        Icons.Draw(c, "gold", 268, 404, 30);
        // These come from the tables of world 4, although the scenery is that of world 6. The
        // right one is mirrored, which suits only props that read the same either way.
        foreach (var x in new[] { 110f, 536f })
            Worlds.DrawProp(c, 4, "paper-lantern", x, 560, 1.2f, x > 300);
        Thing(c, "card M6 52c-6 -18 0 -34 12 -38l-2 -12l10 7h10l10 -7l-2 12c12 6 16 22 10 38z;.ink 3 M20 20c2 -4 6 -4 8 0M34 20c2 -4 6 -4 8 0;.red M16 32h30v5h-30z", 180, 620, .9f);
        Thing(c, "char M6 52c-6 -18 0 -34 12 -38l-2 -12l10 7h10l10 -7l-2 12c12 6 16 22 10 38z;.card 3 M20 20c2 -4 6 -4 8 0M34 20c2 -4 6 -4 8 0;.yellow M16 32h30v5h-30z", 470, 640, .9f, true);
    }

    /// <summary>Reads the future in blots. It is blotty. Host at 320 508, 236 high.</summary>
    static void WitchBack(SKCanvas c)
    {
        var dark = Palette.Shade(Palette.Plum, .45f);
        Room(c, dark, Palette.Shade(Palette.Night, .25f));
        Paper.Piece(c, $"M150 {Ground + 60}H490L600 {Foot + 20}H40z", Palette.Mix(Palette.Plum, Palette.Night, .3f), 4, 0);
        Paper.Stroke(c, $"M168 {Ground + 74}L72 {Foot + 10}M472 {Ground + 74}L568 {Foot + 10}", Palette.Yellow, 4, 4, 14);
        // The middle card hangs 12 lower than its neighbours. Card, pin and blot each add the same
        // i % 2 * 12, so a change of the offset has to reach all three.
        for (var i = 0; i < 3; i++)
        {   // all three are the same blot
            var x = 186 + i * 96f;
            Paper.Piece(c, $"B{x} {124 + i % 2 * 12} 76 96 3", Palette.Card, 4, 4, 4);
            Paper.Piece(c, $"O{x + 38} {126 + i % 2 * 12} 6", Palette.Red, 3, 0);
            // Half a blot, drawn once as it is and once mirrored about the middle of the card. The
            // half begins and ends at x -1, so the two overlap by 2 and no line shows at the fold.
            foreach (var side in new[] { 1, -1 })
            {
                // Saved for each half, because otherwise the shift and the mirroring would add up
                // from one to the next.
                c.Save();
                c.Translate(x + 38, 176 + i % 2 * 12);
                c.Scale(side, 1);
                Paper.Fill(c, "M-1 -30c8 2 6 12 14 8s16 4 10 14s-2 10 4 16s-8 16 -14 10s-6 12 -14 14z", Palette.Ink);
                c.Restore();
            }
        }
        foreach (var flip in new[] { false, true })
        {
            c.Save();
            if (flip)
            {
                // Shift first, then mirror: together they turn x into 640 - x, so the curtain edge
                // at 176 also appears at 464. In the other order the copy would land left of the
                // screen.
                c.Translate(640, 0);
                c.Scale(-1, 1);
            }
            Paper.Piece(c, $"M-10 {Top}H176C150 190 120 300 60 380C40 430 66 500 76 {Ground + 80}H-10z", Palette.Plum, 5, 6, 8);
            Paper.Stroke(c, $"M40 {Top}C40 200 20 300 10 380M92 {Top}C84 200 60 290 30 380M140 {Top}C124 210 90 300 46 384",
                Palette.Shade(Palette.Plum, .22f), 5);
            Paper.Piece(c, "M-10 372C20 392 50 396 72 374l8 20C50 420 10 418 -10 400z", Palette.Yellow, 4, 4);
            c.Restore();
        }
    }

    static void WitchFront(SKCanvas c)
    {
        // The cloth rises to about 450 in the middle and covers the feet of a host at 508. All
        // that stands on the table has to be drawn after it.
        Paper.Piece(c, "M176 470C200 444 440 444 464 470L500 590C420 622 220 622 140 590z", Palette.Blue, 5, 7, 10);
        Paper.Stroke(c, "M152 574C230 604 410 604 488 574", Palette.Yellow, 6);
        foreach (var (x, y) in new[] { (214f, 520f), (270f, 552f), (372f, 552f), (428f, 520f) })
            Paper.Fill(c, $"X{x} {y} 12 4 4", Palette.Yellow);
        Icons.Get("sq-fortune").Draw(c, 254, 366, 2.05f, 2.2f);
        Thing(c, "yellow M16 0c8 10 6 18 0 20c-6 -2 -8 -10 0 -20z;card B8 18 16 40 3;steel O16 60 18 6", 212, 486);
        Icons.Draw(c, "item-118", 408, 424, 62);
        Thing(c, "char M10 70c-12 -20 -4 -46 14 -50l-2 -18l14 10h12l14 -10l-2 18c16 6 24 30 12 50c14 4 24 -6 18 -20c14 10 6 34 -18 32h-44c-8 0 -14 -4 -18 -12z;.yellow O32 28 5 7O52 28 5 7;.ink O32 28 2 6O52 28 2 6", 560, 640, 1.05f);
    }

    /// <summary>The host hopes for you, visibly. Host at 320 456, 226 high.</summary>
    static void DrawBack(SKCanvas c)
    {
        Room(c, Palette.Yellow, Palette.Mix(Palette.Wood, Palette.Paper, .35f));
        c.Save();
        // The rays reach 600 from their centre, far below the wall. The clip ends them at the
        // upper edge of the skirting that Room has drawn.
        c.ClipRect(new(0, Top, 640, Ground - 18));
        // Twenty-four rays, one each 15 degrees. Each is .13 wide in radians, about half the step
        // of .26, so rays and gaps look equal. The length of 600 is enough for the farthest corner
        // of the wall, about 407 away.
        for (var i = 0; i < 24; i++)
        {
            var a = i * MathF.PI / 12;
            Paper.Fill(c,
                $"M320 330L{320 + 600 * MathF.Cos(a)} {330 + 600 * MathF.Sin(a)}L{320 + 600 * MathF.Cos(a + .13f)} {330 + 600 * MathF.Sin(a + .13f)}z", Palette.Tint(Palette.Yellow, .5f));
        }
        c.Restore();
        Carpet(c, Palette.Red);
        // For each stand, its middle and its prizes: "|" parts the steps from top to bottom, a
        // space parts the prizes on one. The loop reads three steps, so fewer would fail on the
        // index.
        foreach (var (x, prizes) in new[] { (112f, "item-66|item-82 item-89|item-61 item-62 item-84"),
            (528f, "item-56|item-85 item-76|item-83 item-74 item-79") })
            for (var i = 0; i < 3; i++)
            {   // three steps under one cloth, the best on top
                var row = prizes.Split('|')[i].Split(' ');
                var w = 82f + i * 56;
                var y = 296 + i * 66f;
                // Every step goes down to 480 whatever its start: widths 82, 138 and 194 begin at
                // 296, 362 and 428. Wider ones are drawn later and so stand in front of the
                // narrower.
                Paper.Piece(c, $"B{x - w / 2} {y} {w} {Ground + 40 - y} 4", i == 1 ? Palette.Card : Palette.Red, 4, 6, 4);
                Paper.Piece(c, $"B{x - w / 2} {y} {w} 14 4", i == 1 ? Palette.PaperShade : Palette.Shade(Palette.Red, .2f), 4, 0);
                // Prizes are centred in equal shares of the step and reach 8 below its upper edge,
                // so they seem to stand on the tread. Three on the widest step are about 65 apart,
                // enough for icons of 54.
                for (var k = 0; k < row.Length; k++)
                    Icons.Draw(c, row[k], x - w / 2 + w * (k + .5f) / row.Length - 27, y - 46, 54);
            }
        Paper.Piece(c, "M232 452H408L420 486H220z", Palette.Red, 4, 5, 6);
        // The podium top is centred at 452, so a host with feet at 456 stands on it.
        Paper.Piece(c, "O320 452 92 16", Palette.Card, 4, 4);
    }

    static void DrawFront(SKCanvas c)
    {
        Zigzag(c, 118, Palette.Red, Palette.Card, Palette.Green, Palette.Blue);
        // The third number picks both the colour and the last value of the shape, so it has to
        // stay within 0 to 3.
        foreach (var (x, y, k) in new[] { (130f, 560f, 0), (90f, 640f, 1), (540f, 580f, 2), (500f, 700f, 3), (580f, 760f, 1), (60f, 770f, 2),
            (160f, 700f, 3) })
            Paper.Fill(c, $"X{x} {y} 11 8 4 {k * 30}", new[] { Palette.Red, Palette.Green, Palette.Blue, Palette.Yellow }[k]);
    }

    /// <summary>A water cooler that nobody can turn off. It stands on 320 430.</summary>
    static void FountainBack(SKCanvas c)
    {
        Worlds.View(c, 1, new(0, Top, 640, 420), 3);
        Worlds.Ground(c, 1, new(0, 418, 640, Foot), 2);
        Paper.Piece(c, $"M236 520H404L470 {Foot + 20}H170z", Palette.Mix(Palette.Stone, Palette.Paper, .5f), 4, 0);
        Paper.Piece(c, "O320 452 246 66", Palette.Stone, 5, 8, 8);
        // The water lies inside the basin, 32 narrower on each side. The jets of Cooler end at 440
        // and at most 142 from the middle, well within its 214.
        Paper.Piece(c, "O320 444 214 48", Palette.Sky, 4, 0);
    }

    static void Cooler(SKCanvas c)
    {
        Thing(c, """
            card B20 132 120 170 10
            sky M34 132c-14 -30 -20 -96 4 -116h84c24 20 18 86 4 116z
            .card 6 M44 40c-8 24 -8 50 0 74
            .steel B40 168 80 44 6
            red B50 176 18 12 4
            blue B92 176 18 12 4
            """, 320, 430);
        // Two jets to each side, a low near one and a high far one. The control point of the far
        // one is at y 50, above the box, but the curve itself rises only to about 130.
        foreach (var side in new[] { 1, -1 })
            foreach (var (reach, high) in new[] { (76f, 170f), (142f, 230f) })
                Paper.Stroke(c, $"M{320 + side * 24} 150Q{320 + side * reach * .8f} {150 - (high - 130)} {320 + side * reach} 440", Palette.Tint(Palette.Sky, .35f), 12);
    }

    static void FountainFront(SKCanvas c)
    {
        // The near rim follows the lower half of the basin ellipse in FountainBack: it starts at
        // 74, which is 320 - 246, with the same radii 246 and 66. If one changes, so must the
        // other.
        Paper.Piece(c, "M74 452a246 66 0 0 0 492 0l-10 44c-40 56 -432 56 -472 0z", Palette.Tint(Palette.Stone, .2f), 5, 8, 8);
        foreach (var (x, y) in new[] { (196f, 440f), (268f, 462f), (392f, 456f) })
            Icons.Draw(c, "gold", x, y, 34);
        foreach (var x in new[] { 70f, 570f })
            Thing(c, "bark B10 60 12 50;.green O16 44 34;.leaf O24 36 16", x, 640, 1.5f);
    }

    // Somebody waits behind frosted glass: one who can stop the team behind one door, the last one behind two.

    const float Door = 176;

    /// <summary>
    /// Paints the room and the lit glass, 320 plus or minus half wide. The front layer has to pass
    /// the same half to DoorFrame, or frame and glass no longer meet.
    /// </summary>
    static void Lair(SKCanvas c, SKColor wall, SKColor carpet, float half)
    {
        Room(c, wall, Palette.Mix(Palette.Wood, Palette.Night, .35f));
        Carpet(c, carpet);
        Paper.Box(c, new(320 - half, Door, 320 + half, Ground), 4, Palette.Tint(Palette.Yellow, .35f));
    }

    /// <summary>The frame around the glass, with a bar across each wing.</summary>
    static void DoorFrame(SKCanvas c, float half, int wings, SKColor colour)
    {
        // One outline goes around the outside and back along the inside, so the opening stays
        // unpainted and the shadow behind it remains visible.
        Paper.Piece(c, $"M{320 - half - 26} {Ground + 10}V{Door - 28}H{320 + half + 26}V{Ground + 10}H{320 + half}V{Door}H{320 - half}V{Ground + 10}z", colour, 5, 6, 6);
        for (var i = 0; i < wings; i++)
        {
            // The opening is shared out equally. A half of 164 with two wings gives 156 to 320 and
            // 320 to 484. At least one wing is expected.
            float left = 320 - half + i * 2 * half / wings, right = left + 2 * half / wings;
            Paper.Piece(c, $"B{left} 352 {right - left} {Ground + 6 - 352} 2", Palette.Tint(colour, .12f), 4, 5);
            // With two wings the knobs meet in the middle, at 298 and 342. A single wing has its
            // knob on the left, at 250 for a half of 92.
            Paper.Piece(c, $"O{(i == 0 && wings > 1 ? right - 22 : left + 22)} 336 11", Palette.Yellow, 4, 3);
            Paper.Stroke(c, $"M{left + 26} {Door + 70}L{left + 66} {Door + 22}M{left + 30} {Door + 104}L{left + 92} {Door + 30}", Palette.Card.WithAlpha(150), 7);
        }
        // Only seams between wings get a line, so one wing has none and two have one at 320.
        for (var i = 1; i < wings; i++)
            Paper.Line(c, 320 - half + i * 2 * half / wings, Door, 320 - half + i * 2 * half / wings, Ground, Palette.Ink, 6);
    }

    /// <summary>
    /// The 92 is repeated in MiddleFront and has to stay equal to it.
    /// </summary>
    static void MiddleBack(SKCanvas c) => Lair(c, Palette.Mix(Palette.Steel, Palette.Paper, .3f), Palette.Blue, 92);

    /// <summary>
    /// Nothing clips the figure to the glass, so its outline must stay between 228 and 412 to be
    /// framed by the door.
    /// </summary>
    static void MiddleShadow(SKCanvas c) =>
        Shadow(c, "M236 440C232 350 262 318 290 308C258 276 266 204 320 204S382 276 350 308C378 318 408 350 404 440z", 298, 250, 9);

    static void MiddleFront(SKCanvas c)
    {
        DoorFrame(c, 92, 1, Palette.Wood);
        Paper.Piece(c, "B254 102 132 44 5", Palette.Card, 4, 4, 4);
        Icons.Draw(c, "sq-middle-boss", 295, 99, 50);
        foreach (var x in new[] { 96f, 544f })
            Thing(c, "steel B10 40 12 60;steel B50 40 12 60;red B0 34 72 20 8", x, 520, 1.5f);
    }

    /// <summary>
    /// The 164 is repeated in BossFront, and the figure of BossShadow has to fit between 156 and
    /// 484.
    /// </summary>
    static void BossBack(SKCanvas c) => Lair(c, Palette.Shade(Palette.Red, .45f), Palette.Red, 164);

    static void BossShadow(SKCanvas c) => Shadow(c,
        "M176 440C170 350 216 324 268 314C238 290 232 264 238 244C200 240 190 212 200 190C212 212 232 220 252 218C282 194 358 194 388 218C408 220 428 212 440 190C450 212 440 240 402 244C408 264 402 290 372 314C424 324 470 350 464 440z",
        288, 256, 12);

    static void BossFront(SKCanvas c)
    {
        DoorFrame(c, 164, 2, Palette.Shade(Palette.Wood, .3f));
        // The crown is centred on the door, 262 to 378, and its base at 154 overlaps the lintel
        // that starts at 148. It therefore follows DoorFrame.
        Paper.Piece(c, "M262 154V104l32 22l26 -34l26 34l32 -22v50z", Palette.Yellow, 5, 5, 5);
        foreach (var x in new[] { 66f, 574f })
            Thing(c, "char B22 60 16 130;char B4 186 52 12 4;yellow M30 0c18 20 16 44 0 50c-18 -6 -16 -30 0 -50z;.orange M30 22c8 10 8 20 0 24c-8 -4 -8 -14 0 -24z", x, 560, 1.15f);
    }

    /// <summary>Dark against the light, with eyes that are not.</summary>
    static void Shadow(SKCanvas c, string shape, float eye, float y, float size)
    {
        Paper.Fill(c, shape, Palette.Mix(Palette.Night, Palette.Yellow, .25f));
        // The second eye mirrors the first about the middle of the screen: 288 gives 352. Shapes
        // should be centred on 320 for the eyes to sit evenly.
        foreach (var x in new[] { eye, 640 - eye })
            Paper.Fill(c, $"O{x} {y} {size}", Palette.Paper);
    }
}
