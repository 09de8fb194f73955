namespace Q8206.Shop;

/// <summary>A card on which seals, funds or talent points are piled up: the more there are, the higher.</summary>
/// <param name="icon">A single piece.</param>
/// <param name="heap">From 0, one piece, to 4, a full crate.</param>
public sealed class HeapCard(string icon, int heap, SKColor ground, PriceTag tag) : ShopCard(1, tag)
{
    /// <summary>Size of a piece, pieces in each row from below, and width of the crate under them.</summary>
    static readonly (float Piece, int[] Rows, float Crate)[] Heaps =
        [(84, [1], 0), (54, [2, 1], 0), (42, [3, 2, 1], 0), (38, [3, 2], 112), (33, [4, 3, 2], 150)];

    public string Amount { get; init; } = "";

    /// <summary>A line over the amount.</summary>
    public string Note { get; init; } = "";

    /// <summary>The text of a ribbon across the upper edge; without a text there is no ribbon.</summary>
    public string Ribbon { get; init; } = "";

    protected override void OnWake()
    {
        float low = Note == "" ? 124 : 112;
        Add(new Drawn((sketch, box) => sketch.Box(box, 10, Palette.Tint(ground, .68f))) { Bounds = new(12, 12, 178, low) });
        AddHeap(Heaps[heap], low - 4);
        if (Ribbon != "")
            Add(new Drawn(DrawRibbon) { Bounds = new(3, -7, 187, 27) })
                .Write(Ribbon, new SKRect(12, 0, 172, 34), Lettering.Word with { Size = 22 });
        if (Note != "")
            this.Write(Note, new SKRect(8, 112, 182, 144), Lettering.Word with { Size = 21, Colour = Palette.Char });
        this.Write(Amount, Note == "" ? new SKRect(12, 134, 178, 182) : new(12, 142, 178, 184), Lettering.Number with
        {
            Size = Note == "" ? 36 : 31,
            Align = Align.Centre,
        });
    }

    void AddHeap((float Piece, int[] Rows, float Crate) heap, float foot)
    {
        const float Middle = 95;
        var (piece, rows, crate) = heap;
        float floor = crate > 0 ? foot - 26 : foot;
        // From the top, so that lower rows stand in front.
        for (int row = rows.Length - 1; row >= 0; row--)
            for (int i = 0; i < rows[row]; i++)
                this.Icon(icon, Middle + (i - rows[row] / 2f) * piece * .86f, floor - piece - row * piece * .5f, piece);
        if (crate > 0)
            Add(new Drawn(DrawCrate) { Bounds = SKRect.Create(Middle - crate / 2, foot - 36, crate, 36) });
    }

    static void DrawCrate(Sketch sketch, SKRect box)
    {
        sketch.Piece(box, 3, 1, Palette.Wood, shade: 0);
        sketch.Stroke($"M4 18H{box.Right - 4}M{box.Right / 4} 2v32M{box.Right * .75f} 2v32", Palette.Bark, 3);
    }

    static void DrawRibbon(Sketch sketch, SKRect box) =>
        sketch.Piece($"M0 0H{box.Right}L{box.Right - 8} {box.MidY}L{box.Right} {box.Bottom}H0L8 {box.MidY}z", Palette.Yellow, shade: 0, drop: 3);
}
