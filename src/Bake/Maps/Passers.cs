namespace Bake.Maps;

/// <summary>Somebody who minds his own business beside the road: each world has a kind of its own, which needs room to go.</summary>
sealed class Passers(StagePlan plan, Terrain land, IReadOnlyList<GridPoint> squares)
{
    static readonly string[] Kinds =
        ["shaving-snail", "tumble-tape", "clip-skater", "punch-moth", "bottle-post", "urgent-snail", "reading-ghost", "coin-cart", "crane", "thumper"];

    /// <summary>One for so many squares, so far off.</summary>
    const int Squares = 7;
    const float Nearest = 1.9f, Farthest = 3.6f;

    /// <summary>Cells that one crosses, from where it is drawn to the right.</summary>
    const float Way = 2.3f;

    public void Send()
    {
        string kind = Kinds[plan.World - 1];
        for (int i = Squares / 2; i < squares.Count; i += Squares)
            for (int attempt = 0; attempt < 40; attempt++)
            {
                var (sin, cos) = MathF.SinCos(land.Dicer.Next(0, MathF.Tau));
                var at = Terrain.Middle(squares[i]) + new SKPoint(cos * Farthest, sin * Farthest);
                var way = new SKRect(at.X - 0.5f, at.Y - 0.2f, at.X + Way + 0.5f, at.Y + 0.8f);
                if (land.FromRoad(at) is < Nearest or > Farthest || !land.IsOffRoads(way, 0) || !land.IsFree(way) || !land.Stand(kind, at, 1, 0.1f))
                    continue;
                land.Take(way);
                break;
            }
    }
}
