namespace Q8206.OfficeTop;

/// <summary>An employee's five places for workers, side by side: taken, free, or not yet open. One opens with each title.</summary>
public sealed class WorkerRow : Node
{
    readonly WorkerPlace[] _workerItems;

    /// <param name="size">Of a place.</param>
    /// <param name="step">From one to the next.</param>
    public WorkerRow(float size, float step)
    {
        Size = new(step * (Define.MaxWorkerEachCharacter - 1) + size, size);
        _workerItems =
        [
            .. Enumerable.Range(0, Define.MaxWorkerEachCharacter)
                .Select(i => Add(new WorkerPlace { Bounds = SKRect.Create(i * step, 0, size, size) })),
        ];
    }

    public void Show(HomeTables tables, UserCharacterData employee) =>
        Show(employee.CareerCount, [.. employee.WorkerIds.Select(id => tables.WorkerMaster.GetValueOrDefault(id)?.IconName)]);

    /// <param name="open">Places.</param>
    /// <param name="icons">Of those who sit there; null for somebody whom nobody knows.</param>
    public void Show(int open, IReadOnlyList<string?> icons)
    {
        foreach (var (i, place) in _workerItems.Index())
            if (i >= open)
                place.Show("ui/icon/lock", isOpen: false);
            else if (icons.ElementAtOrDefault(i) is { } icon)
                place.ShowWorker(icon);
            else
                place.Show("ui/icon/plus", isOpen: true);
    }
}
