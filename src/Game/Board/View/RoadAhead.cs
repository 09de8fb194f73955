using System.Numerics;

namespace Q8206.World.Sugoroku.UI;

/// <summary>
/// The part of the board that matters now: the team's square and those to which a die can lead from there, on every way. The exit of a warp
/// is one of them when it lies no farther off than one can walk.
/// </summary>
public sealed class RoadAhead(DataManager data)
{
    const int HighestNumber = 6;

    (int Route, int Index)? _from;
    Vector2 _least, _most;
    (Vector2 Least, Vector2 Most)? _ends;

    /// <summary>So many squares it reaches from the team to the left and down, and to the right and up.</summary>
    public (Vector2 Least, Vector2 Most) Extent
    {
        get
        {
            if (_from != (data.RouteListNum, data.RouteListIndex))
                Survey();
            return (_least, _most);
        }
    }

    /// <summary>The nearest place to look at that does not lie beyond the ends of the road.</summary>
    public Vector2 Hold(Vector2 place)
    {
        _ends ??= data.Square.GetAllPos().Aggregate((Least: new Vector2(float.MaxValue), Most: Vector2.Zero), static (ends, pos) =>
            (Vector2.Min(ends.Least, new(pos.X, pos.Y)), Vector2.Max(ends.Most, new(pos.X + 1, pos.Y + 1))));
        return Vector2.Clamp(place, _ends.Value.Least, _ends.Value.Most);
    }

    void Survey()
    {
        _from = (data.RouteListNum, data.RouteListIndex);
        (_least, _most) = (default, default);
        var team = data.Square.GetSquarePos(data.RouteListNum, data.RouteListIndex);
        for (int number = 1; number <= HighestNumber; number++)
            foreach (var (pos, _, _) in data.Square.GetSquareInfoAheadList(number, data.RouteListNum, data.RouteListIndex))
            {
                var way = new Vector2(pos.X - team.X, pos.Y - team.Y);
                if (MathF.Abs(way.X) + MathF.Abs(way.Y) > HighestNumber)
                    continue;
                (_least, _most) = (Vector2.Min(_least, way), Vector2.Max(_most, way));
            }
    }
}
