/*
 * Furnishes a board's land once, in the constructor, and paints it in Draw. Ponds come first, then
 * the rare things, then the clumps; each step rolls from the one dicer and keeps clear of what
 * earlier steps entered in taken. Everything placed also keeps clear of the squares, which IsFree
 * tests apart from taken. Draw rolls nothing from that dicer, so a map can be drawn again with its
 * things in the same places.
 */
using SkiaSharp;

namespace Bake.Art;

/// <summary>A square of a board, by column and row.</summary>
public sealed record BoardCell(float Column, float Row, string? Icon = null, CellState State = CellState.Normal);

/// <summary>Furnishes the land around a board's squares by itself: ponds, clumps of what grows here, every other thing once in a while.</summary>
public sealed class BoardMap
{
    /// <summary>
    /// One row for each world, read at world - 1, with three names because PlaceClumps takes them
    /// in turn by clumps % 3. PlaceRareProps treats a world's other props as rare, so a name moved
    /// in or out here changes both steps.
    /// </summary>
    static readonly string[][] Common =
    [
        ["pencil-tree", "bush", "shaving-flower"], ["pin-cactus", "dune", "cartons"], ["white-fir", "snow-heap", "tape-drift"], ["blossom", "confetti", "peony"],
        ["nib", "barrel", "paper-boat"], ["note-tree", "note-pine", "leaf-heap"], ["case-grave", "candles", "bare-tree"], ["cogs", "keys", "chimney"],
        ["fold-cloud", "fold-tree", "paper-stack"], ["brazier", "nib-fence", "red-files"],
    ];

    sealed record Standing(string Name, float X, float Foot, float Scale, bool Flip);

    readonly int world, seed;
    readonly SKRect sky, land;
    readonly (SKPoint At, BoardCell Cell)[] squares;
    /// <summary>
    /// Whole boxes for ponds, but only the feet for props, so a tall thing may hide a pond behind
    /// it.
    /// </summary>
    readonly List<SKRect> taken = [];
    readonly List<SKPath> ponds = [];
    readonly List<Standing> props = [];
    /// <summary>
    /// One roll more or less in any step shifts everything placed after it.
    /// </summary>
    Dicer dicer;

    /// <param name="origin">The middle of the square in column 0, row 0.</param>
    /// <param name="horizon">Height of sky and skyline above the land; boards that are walked on have none.</param>
    public BoardMap(int world, SKRect r, IEnumerable<BoardCell> cells, SKPoint origin, int seed = 1, float horizon = 0)
    {
        (this.world, this.seed, sky) = (world, seed, r with { Bottom = r.Top + horizon });
        // With horizon 0 the sky has no height and the land is all of r.
        land = r with { Top = sky.Bottom };
        dicer = new(seed * 101 + world * 7);
        squares = [.. cells.Select(cell => (new SKPoint(origin.X + cell.Column * Worlds.Column, origin.Y + cell.Row * Worlds.Row), cell)).OrderBy(s => s.Item1.Y)];
        PlacePonds();
        PlaceRareProps();
        PlaceClumps();
    }

    public void Draw(SKCanvas canvas)
    {
        canvas.Save();
        canvas.ClipRect(SKRect.Union(sky, land));
        Worlds.Ground(canvas, world, land, seed);
        if (sky.Height > 0)
            Worlds.View(canvas, world, sky, seed);
        foreach (var pond in ponds)
            Worlds.Water(canvas, world, pond);
        foreach (var (at, cell) in squares)
            Worlds.Cell(canvas, world, at.X, at.Y, cell.Icon, cell.State);
        foreach (var prop in props.OrderBy(p => p.Foot))
            Worlds.DrawProp(canvas, world, prop.Name, prop.X, prop.Foot, prop.Scale, prop.Flip);
        canvas.Restore();
    }

    /// <summary>The land in units of 600 × 700; so often stands every rare thing.</summary>
    float Share => land.Width * land.Height / (600 * 700);

    bool IsFree(SKRect box, float gap) => squares.All(s => !box.IntersectsWith(new(s.At.X - 52 - gap, s.At.Y - 44 - gap, s.At.X + 52 + gap, s.At.Y + 59 + gap)));

    void PlacePonds()
    {
        // Gives up after 60 tries, so a crowded board may end with one pond or none.
        for (var tries = 0; tries < 60 && ponds.Count < 2; tries++)
        {
            var (wide, high) = (dicer.Next(60, 110), dicer.Next(36, 60));
            var (x, y) = (dicer.Next(land.Left, land.Right), dicer.Next(land.Top + 60, land.Bottom));
            // Blob moves its corners out by up to .13, so 1.15 holds them: at wide 100 they reach
            // 113 and the box 115.
            var box = new SKRect(x - wide * 1.15f, y - high * 1.15f, x + wide * 1.15f, y + high * 1.15f);
            if (!IsFree(box, 14) || taken.Exists(t => t.IntersectsWith(box)))
                continue;
            ponds.Add(Worlds.Blob(x, y, wide, high, dicer.Int(9999), 8, .13f));
            taken.Add(box);
        }
    }

    void PlaceRareProps()
    {
        // Goes round by round through the names, so each has had its turn before space runs short.
        // Land of 1200 × 1400 has Share 4 and gets four rounds; a Share of .3 rounds to 0 and
        // still gets one.
        foreach (var name in Enumerable.Repeat(Worlds.Props(world).Except(Common[world - 1]), Math.Max(1, (int)MathF.Round(Share))).SelectMany(names => names))
        {
            for (var tries = 0; tries < 40; tries++)
            {
                if (TryPlace(name, dicer.Next(land.Left + 40, land.Right - 40), dicer.Next(land.Top + 30, land.Bottom - 6), .9f, 26))
                    break;
            }
        }
    }

    /// <summary>Common things stand in threes, a large one between two smaller ones.</summary>
    void PlaceClumps()
    {
        for (int tries = 0, clumps = 0; tries < 300 && clumps < 9 * Share; tries++)
        {
            // Counts clumps, not tries: a name that found no room is tried again elsewhere, which
            // keeps the three kinds even.
            var name = Common[world - 1][clumps % 3];
            var (x, y) = (dicer.Next(land.Left, land.Right), dicer.Next(land.Top + 30, land.Bottom + 40));
            if (!TryPlace(name, x, y, dicer.Next(.82f, .95f), 16))
                continue;
            clumps++;
            if (name is "nib-fence")
                continue;
            var width = Worlds.Prop(world, name).Bounds.Width * .8f;
            // One small thing in front to the right, one behind to the left, each only if its feet
            // find room. For a thing 100 wide the middles lie 64 to 80 apart, while scales of .85
            // and .65 need 75.
            TryPlace(name, x + width * dicer.Next(.8f, 1), y + dicer.Next(18, 40), dicer.Next(.62f, .8f), 0);
            TryPlace(name, x - width * dicer.Next(.8f, 1), y - dicer.Next(18, 40), dicer.Next(.62f, .8f), 0);
        }
    }

    /// <summary>
    /// x is the middle and y the foot. A refusal leaves the lists and the dicer untouched, so
    /// callers may simply try again.
    /// </summary>
    bool TryPlace(string name, float x, float y, float scale, float gap)
    {
        var size = Worlds.Prop(world, name).Bounds;
        var box = new SKRect(x - size.Width * scale / 2, y - size.Height * scale, x + size.Width * scale / 2, y);
        // Only feet need room: what stands in front may cover what stands behind.
        var foot = new SKRect(box.Left, MathF.Max(box.Top, y - 46), box.Right, y + 6);
        var around = SKRect.Inflate(foot, gap, gap * .7f);
        // The whole box must clear the squares, so that nothing hides one, but only the feet must
        // clear what is taken.
        if (y < land.Top + 30 || !IsFree(box, 3) || taken.Exists(t => t.IntersectsWith(around)))
            return false;
        // Entered without the gap, which therefore counts only from the newcomer's side.
        taken.Add(foot);
        props.Add(new(name, x, y, scale, Worlds.MayFlip(name) && dicer.Next() < .4f));
        return true;
    }
}
