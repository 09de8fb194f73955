namespace Q8206.Drawers;

/// <summary>
/// Sorts a list by rarity. Each tap changes the order: the rarest first, the commonest first, unsorted. Equal ones keep their order.
/// </summary>
[NothingLeadsHere]
public sealed class SortButton : IconButton
{
    enum Way { None, Most, Fewest }

    Way _way;

    public SortButton(Action changed) : base("sort", ScriptLocalization.Office.Worker_Sort)
    {
        Name = "Sort";
        SetClick(() =>
        {
            _way = _way is Way.Fewest ? Way.None : _way + 1;
            changed();
        });
    }

    public IEnumerable<T> Sort<T>(IEnumerable<T> all, Func<T, int> rarity) => _way switch
    {
        Way.Most => all.OrderByDescending(rarity),
        Way.Fewest => all.OrderBy(rarity),
        _ => all,
    };
}
