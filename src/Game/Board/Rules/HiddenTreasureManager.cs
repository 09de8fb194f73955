using Q8206.Definition;

namespace Q8206.World.Sugoroku;

using static HiddenTreasureKind;

/// <summary>
/// The relics that the team wears. The rules say when one could act; those that are not worn do nothing. What each does stands in
/// <see cref="Relics"/>.
/// </summary>
public sealed class HiddenTreasureManager(EventManager events)
{
    /// <summary>All relics whose moment this is, in their order: the trip begins, a turn ends, an item has been used.</summary>
    public Task OnActivateHiddenTreasure(PhaseStatus phase)
    {
        HiddenTreasureKind[] kinds = phase switch
        {
            PhaseStatus.HiddenTreasure_Initial => [InitialItem, InitialBuff, InitialOther],
            PhaseStatus.HiddenTreasure_TurnEnd => [TurnEnd, TurnEndOrUsedItem],
            _ => [TurnEndOrUsedItem],
        };
        return Act(0, [.. events.Data.Tables.HiddenTreasureMaster.Values.Where(relic => kinds.Contains(relic.Kind))
            .Select(relic => (HiddenTreasureEvent)relic.Id)]);
    }

    /// <summary>A single one.</summary>
    /// <param name="value">What it reacts to: a loss of life, drive that was gained, the number of a die.</param>
    public Task EventsHiddenTreasure(HiddenTreasureEvent treasure, float value = 0) => Act(value, treasure);

    /// <summary>What they change at once is changed before the first of them shows anything.</summary>
    async Task Act(float value, params HiddenTreasureEvent[] treasures)
    {
        List<(RelicEffect Effect, RelicMoment At)> acting = [];
        foreach (var treasure in treasures)
            if (events.Data.IsEquippedHiddenTreasure(treasure) && Relics.All.TryGetValue(treasure, out var effect))
                acting.Add((effect, new(events, treasure, value)));
        foreach (var (effect, at) in acting)
            effect.AtOnce?.Invoke(at);
        foreach (var (effect, at) in acting)
            if (effect.Then is { } then)
                await then(at);
    }
}
