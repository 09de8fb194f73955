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
        Show(employee.CareerCount, [.. employee.WorkerIds.Select(id => new WorkerLook(tables.WorkerMaster.GetValueOrDefault(id)?.IconName))]);

    /// <param name="open">Places.</param>
    /// <param name="workers">Those who sit there.</param>
    public void Show(int open, IReadOnlyList<WorkerLook> workers)
    {
        foreach (var (i, place) in _workerItems.Index())
            if (i >= open)
                place.Show("ui/icon/lock", isOpen: false);
            else if (workers.ElementAtOrDefault(i) is { Icon: { } icon } worker)
                place.ShowWorker(icon, worker.Ground);
            else
                place.Show("ui/icon/plus", isOpen: true);
    }
}

/// <summary>A worker in his place.</summary>
/// <param name="Icon">The name that the tables give to his head; null for somebody whom nobody knows.</param>
/// <param name="Ground">What is behind it, if it is not the same for all.</param>
public readonly record struct WorkerLook(string? Icon, SKColor? Ground = null);
