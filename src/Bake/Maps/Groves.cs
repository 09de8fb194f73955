using Bake.Art;

namespace Bake.Maps;

/// <summary>
/// What grows in groups: groves frame the road and stand scattered in the country, with calm land between them. In the clearings stands one
/// rare thing each.
/// </summary>
sealed class Groves(StagePlan plan, Terrain land, IReadOnlyList<CreatedMapInfo> routes)
{
    /// <summary>Beside every so many squares stands one, so many cells off, on either side by turns.</summary>
    const int Step = 3;
    const float Near = 2.2f, Off = 5;

    /// <summary>The grid of those far from the road, and how far they may stray from it.</summary>
    const int Apart = 12, Stray = 6;
    const float Country = 5;

    /// <summary>Rows of a grove, and steps in a row as a share of what stands there.</summary>
    const float Row = 0.62f, Pace = 0.74f;

    const float RareNear = 4.5f, RareFar = 10, Far = 7;

    readonly string[] _grows = plan.Land.Grows is { Length: > 0 } grows ? grows : [.. Worlds.Props(plan.World).Take(3)];
    int _kind;

    public void Grow()
    {
        int side = 1;
        foreach (var road in routes.Select(route => route.RouteList))
            for (int i = 2; i + 1 < road.Count; i += Step)
            {
                var (at, next) = (Terrain.Middle(road[i].Pos), Terrain.Middle(road[i + 1].Pos));
                side = -side;
                float off = land.Dicer.Next(Near, Off) * side;
                Grow(at + new SKPoint((next.Y - at.Y) * off, (at.X - next.X) * off), land.Dicer.Next(1.1f, 1.9f));
            }
        for (int x = 0; x < Define.BlockSize; x += Apart)
            for (int y = 0; y < Define.BlockSize; y += Apart)
            {
                var at = new SKPoint(x + land.Dicer.Next(0, Stray), y + land.Dicer.Next(0, Stray));
                if (land.FromRoad(at) > Country)
                    Grow(at, land.Dicer.Next(1.6f, 2.8f));
            }
    }

    /// <summary>An ellipse of one kind, the tallest in its middle, and another kind at its foot.</summary>
    /// <param name="half">Of its width; it is half as deep.</param>
    void Grow(SKPoint middle, float half)
    {
        string kind = _grows[_kind++ % _grows.Length], foot = _grows[_kind % _grows.Length];
        float width = Worlds.Prop(plan.World, kind).Bounds.Width / Worlds.Column * Pace;
        for (float y = half / 2; y > -half / 2; y -= Row)
        {
            float reach = half * MathF.Sqrt(1 - 4 * y * y / (half * half));
            for (float x = -reach + land.Dicer.Next(0, width); x <= reach; x += width)
            {
                float size = 1.05f - 0.3f * MathF.Min(1, new SKPoint(x, 2 * y).Length / half);
                land.Stand(kind, middle + new SKPoint(x, y + land.Dicer.Next(-0.12f, 0.12f)), size, 0.14f);
            }
        }
        for (int i = 0; i < 3; i++)
        {
            var before = new SKPoint(land.Dicer.Next(-half, half), -half / 2 - land.Dicer.Next(0.2f, 0.6f));
            land.Stand(foot, middle + before, land.Dicer.Next(0.7f, 0.85f), 0.14f);
        }
    }

    /// <summary>Stands everything that does not grow here where there is room around it, once in a while.</summary>
    public void StandRareThings()
    {
        string[] rare = [.. Worlds.Props(plan.World).Except(_grows)];
        List<SKPoint> stood = [];
        for (int i = 0; i < 6000; i++)
        {
            var at = land.Somewhere();
            float apart = land.FromRoad(at) > Far ? RareFar : RareNear;
            if (stood.Exists(other => SKPoint.Distance(other, at) < apart) || !land.IsFree(new(at.X - 1.2f, at.Y - 0.9f, at.X + 1.2f, at.Y + 0.9f)))
                continue;
            if (land.Stand(rare[stood.Count % rare.Length], at, 0.95f, 0.3f))
                stood.Add(at);
        }
    }
}
