using Bake.Art;

namespace Bake.Maps;

/// <summary>
/// The ground under the roads, which shows from afar where they lead: slabs or planks side by side, or sheets that lie over each other like
/// cut paper.
/// </summary>
sealed class Floors(StagePlan plan, Terrain land, IReadOnlyList<GridPoint> squares)
{
    /// <summary>Squares that a slab covers.</summary>
    const int Wide = 3, High = 2;

    /// <summary>How far they reach beyond the squares.</summary>
    static readonly Dictionary<string, float> Slabs = new() { ["paving"] = 1.5f, ["boardwalk"] = 1.1f };

    /// <summary>At full size a sheet covers at least so much to either side, in cells.</summary>
    const float SheetWide = 1.7f, SheetHigh = 1.3f;

    readonly List<(SKPoint At, float Scale)> _sheets = [];
    readonly HashSet<GridPoint> _slabs = [];

    public static bool IsSlabs(string floor) => Slabs.ContainsKey(floor);

    /// <summary>In the harbour there is water around planks and sand; a dark floor there is deep water itself.</summary>
    public bool IsDry(SKPoint at) => plan.World != 5 || IsOnSlabs(at) || plan.Ground.Colour.Red > World.Of(plan.World).Ground.Red
        && _sheets.Exists(sheet => new SKPoint((at.X - sheet.At.X) / SheetWide, (at.Y - sheet.At.Y) / SheetHigh).Length < sheet.Scale);

    public bool IsOnSlabs(SKPoint at) => _slabs.Contains(new((int)(at.X / Wide), (int)(at.Y / High)));

    /// <summary>Lays slabs before anything else gets its place. Sheets have no corners to fill, and come later.</summary>
    public void LaySlabs()
    {
        if (!Slabs.TryGetValue(plan.Ground.Floor, out float reach))
            return;
        foreach (var square in squares)
            for (int x = (int)((square.X + 0.5f - reach) / Wide); x <= (int)((square.X + 0.5f + reach) / Wide); x++)
                for (int y = (int)((square.Y + 0.5f - reach) / High); y <= (int)((square.Y + 0.5f + reach) / High); y++)
                    _slabs.Add(new(x, y));
        for (int i = 0; i < 3; i++)
            FillGaps();
        foreach (var slab in _slabs)
            land.Put(LandLayer.Floor, AddressOf(plan), new((slab.X + 0.5f) * Wide, (slab.Y + 0.5f) * High));
    }

    /// <summary>One or two slabs missing in a row would look like a jigsaw.</summary>
    void FillGaps()
    {
        foreach (var slab in _slabs.ToArray())
            foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(1, 0), (0, 1)])
                for (int gap = 1; gap <= 2; gap++)
                    if (_slabs.Contains(new(slab.X + x * (gap + 1), slab.Y + y * (gap + 1))))
                        for (int i = 1; i <= gap; i++)
                            _slabs.Add(new(slab.X + x * i, slab.Y + y * i));
    }

    /// <summary>Lays sheets under every second square, and a wide one under each landmark.</summary>
    public void LaySheets(IEnumerable<SKPoint> landmarks)
    {
        if (IsSlabs(plan.Ground.Floor))
            return;
        for (int i = 0; i < squares.Count; i += 2)
            Lay(Terrain.Middle(squares[i]) + new SKPoint(land.Dicer.Next(-0.5f, 0.5f), land.Dicer.Next(-0.5f, 0.5f)), land.Dicer.Next(0.8f, 1));
        foreach (var at in landmarks)
            Lay(at + new SKPoint(0, 0.4f), 1.15f);
    }

    void Lay(SKPoint at, float scale)
    {
        _sheets.Add((at, scale));
        int number = 1 + land.Dicer.Int(Worlds.Sheets);
        if (land.Dicer.Next() < 0.5f)
            scale = -scale;
        land.Put(LandLayer.FloorEdge, $"{AddressOf(plan)}-{number}-edge", at, scale);
        land.Put(LandLayer.Floor, $"{AddressOf(plan)}-{number}", at, scale);
    }

    static string AddressOf(StagePlan plan) => $"board/{plan.World}/floor-{plan.Stage}";

    /// <summary>The pictures of a stage's floor.</summary>
    public static void Bake(Output output, StagePlan plan)
    {
        const float Scale = 1.5f;
        var (colour, floor) = (plan.Ground.Colour, plan.Ground.Floor);
        if (IsSlabs(floor))
        {
            var slab = Worlds.OnGround(plan.World, floor, colour);
            output.Picture(AddressOf(plan), new SKRect(0, 0, Wide * Worlds.Column, High * Worlds.Row), canvas => slab.Draw(canvas, 0, 0, ink: 0),
                reach: 24, scale: Scale);
            return;
        }
        for (int i = 1; i <= Worlds.Sheets; i++)
        {
            var (box, number) = (new SKRect(-200, -128, 200, 128), i);
            output.Picture($"{AddressOf(plan)}-{i}", box, canvas => Worlds.Sheet(canvas, plan.World, colour, number), reach: 60, scale: 1);
            output.Picture($"{AddressOf(plan)}-{i}-edge", box, canvas => Worlds.SheetEdge(canvas, plan.World, colour, number), reach: 60, scale: 1);
        }
    }
}
