namespace Q8206.OfficeTop;

/// <summary>An employee's five places for workers, side by side: taken, free, or not yet open. One opens with each title.</summary>
public sealed class WorkerRow : Node
{
    readonly WorkerPlace[] _workerItems;

    /// <param name="size">The size of a place.</param>
    /// <param name="step">The distance from one place to the next.</param>
    public WorkerRow(float size, float step)
    {
        Size = new(step * (Define.MaxWorkerEachCharacter - 1) + size, size);
        _workerItems =
        [
            .. Enumerable.Range(0, Define.MaxWorkerEachCharacter)
                .Select(i => Add(new WorkerPlace { Bounds = SKRect.Create(i * step, 0, size, size) })),
        ];
    }

    /// <summary>Whether a plus stands in free places: only where a tap on them does something.</summary>
    public bool HasPlus { get; init; } = true;

    public void Show(HomeTables tables, UserCharacterData employee) =>
        Show(employee.CareerCount, [.. employee.WorkerIds.Select(id => new WorkerLook(tables.WorkerMaster.GetValueOrDefault(id)?.IconName))]);

    /// <param name="open">How many places are open.</param>
    /// <param name="workers">The workers in them.</param>
    public void Show(int open, IReadOnlyList<WorkerLook> workers)
    {
        foreach (var (i, place) in _workerItems.Index())
            if (i >= open)
                place.Show("ui/icon/lock", isOpen: false);
            else if (workers.ElementAtOrDefault(i) is { Icon: { } icon } worker)
                place.ShowWorker(icon, worker.Ground);
            else
                place.Show(HasPlus ? "ui/icon/plus" : null, isOpen: true);
    }
}

/// <summary>How a worker is drawn in his place.</summary>
/// <param name="Icon">The name of his icon in the tables; null for somebody who is not in them.</param>
/// <param name="Ground">The colour behind him, if he has one of his own.</param>
public readonly record struct WorkerLook(string? Icon, SKColor? Ground = null);
