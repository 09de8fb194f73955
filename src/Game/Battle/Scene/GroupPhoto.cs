namespace Q8206.World.Battle;

/// <summary>
/// After a victory ours stand as for a photograph: side by side in their rows, so that each face is seen. Only the picture knows; in the fight
/// everybody stays where he is, or where the last blow still throws him.
/// </summary>
sealed class GroupPhoto
{
    /// <summary>From one to the next, in people, and how little that becomes when many want to be in the picture.</summary>
    const float Gap = 0.85f, Closest = 0.35f;

    /// <summary>The staff stands in front, from here on up the rows of all others.</summary>
    const float Front = -0.3f, RowGap = 0.68f;

    const int FrontRow = 2;

    /// <summary>Seconds until everybody has found his place.</summary>
    const float Seconds = 0.5f;

    readonly List<(UnitView View, float Aside, float Up)> _people = [];
    readonly float _middle;
    float _passed;

    /// <param name="middle">Of the picture, along the field.</param>
    /// <param name="width">That it has room for.</param>
    public GroupPhoto(List<UnitView> people, float middle, float width)
    {
        _middle = middle;
        foreach (var row in people.GroupBy(RowOf))
        {
            float gap = Math.Clamp(width / row.Count(), Closest, Gap);
            // Whoever stands behind looks through between two in front.
            float first = -(row.Count() / 2 - (row.Key + 1) % 2 / 2f) * gap, up = Front + (FrontRow - row.Key) * RowGap;
            foreach (var (i, view) in row.OrderBy(static view => view.Position.X).Index())
            {
                view.SortOrder = new Row(row.Key).SortOrder(i);
                _people.Add((view, first + i * gap, up - view.Up));
            }
        }
    }

    /// <summary>Helpers stand behind, unless they have won alone.</summary>
    static int RowOf(UnitView view) =>
        !view.IsOfCrowd ? FrontRow : view.IsHelper ? view.Row.Number % FrontRow : FrontRow - view.Row.Number % FrontRow;

    /// <param name="seconds">That have passed on the field.</param>
    /// <param name="unit">How much of a person has room on a unit of the field.</param>
    public void Step(float seconds, float unit)
    {
        _passed = MathF.Min(_passed + seconds, Seconds);
        foreach (var (view, aside, up) in _people)
            view.Stepped = new Vector2(_middle + aside / unit - view.Stand.X, up) * Ease.InOutQuad.At(_passed / Seconds);
    }
}
