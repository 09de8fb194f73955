namespace Q8206.Drawers;

/// <summary>Keeps the things that were chosen, in their order. When all places are taken, further choices are ignored.</summary>
[NothingLeadsHere]
public sealed class Choice(int places, IEnumerable<int> ids)
{
    readonly List<int> _ids = [.. ids];

    public IReadOnlyList<int> Ids => _ids;

    /// <summary>Takes something, or puts it back. False when there is no place for it.</summary>
    public bool Change(int id)
    {
        if (_ids.Remove(id))
            return true;
        if (_ids.Count >= places)
            return false;
        _ids.Add(id);
        return true;
    }

    /// <summary>Forgets what was chosen, and takes these.</summary>
    public void Set(IEnumerable<int> ids)
    {
        _ids.Clear();
        _ids.AddRange(ids.Take(places));
    }
}
