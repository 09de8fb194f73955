using Q8206.Definition;

namespace Q8206.World.Sugoroku;

/// <summary>What the relics that the team wears do on the board. The rules say when one could act; those that are not worn do nothing.</summary>
public interface IHiddenTreasures
{
    /// <summary>All relics whose moment this is, by the table: the trip begins, a turn ends, an item has been used.</summary>
    Task OnActivateHiddenTreasure(PhaseStatus phase);

    /// <summary>A single one.</summary>
    /// <param name="value">What it reacts to: a loss of life, drive that was gained, the number of a die.</param>
    Task EventsHiddenTreasure(HiddenTreasureEvent treasure, float value = 0);
}

/// <summary>Relics that are merely worn.</summary>
public sealed class RestingTreasures : IHiddenTreasures
{
    public Task OnActivateHiddenTreasure(PhaseStatus phase) => Task.CompletedTask;
    public Task EventsHiddenTreasure(HiddenTreasureEvent treasure, float value = 0) => Task.CompletedTask;
}
